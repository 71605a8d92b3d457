/*
 * Provides the questions and answers for four tools: the unit calculator, the packet loss test,
 * the ping test and the radar. Here trilingual wraps a whole list per language and not single
 * strings, so nothing ties a question to its translations except its position; add, remove or
 * reorder entries in all three lists together. Only the packet loss answers take numbers from the
 * engine, through two constants computed when the module loads. The other figures are written out
 * in the sentences and don't follow a change in the engine.
 */
import { packetLossRun, pingFigures } from '#engine/figures.ts'
import type { FaqItem } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * The sums use decimal units: 1 GB is 8,000 megabits, which at 100 Mbps takes 80 seconds, the 1
 * minute and 20 seconds of the second answer. The first question says 12 MB/s as a user would read
 * it, while the answer gives the exact 12.5. Portuguese and Spanish write that number with a
 * decimal comma and English with a point, so don't copy it between the lists unchanged.
 */
export const calculatorFaq = trilingual<readonly FaqItem[]>(
  [
    {
      q: 'Por que meu plano de 100 Mbps baixa a só 12 MB/s?',
      a: 'Porque são unidades diferentes. O plano é vendido em megabits (Mbps), e os downloads aparecem em megabytes (MB/s). Um byte tem 8 bits, então divida por 8: 100 ÷ 8 = 12,5 MB/s. Está tudo certo com a sua internet.',
    },
    {
      q: 'Quanto tempo leva para baixar 1 GB com 100 Mbps?',
      a: 'Cerca de 1 minuto e 20 segundos em condições ideais. Na prática costuma demorar um pouco mais, por causa do Wi-Fi, do aparelho e do site de onde vem o arquivo.',
    },
  ],
  [
    {
      q: 'Why does my 100 Mbps plan download at only 12 MB/s?',
      a: 'Because they are different units. Plans are sold in megabits (Mbps), while downloads are shown in megabytes (MB/s). One byte has 8 bits, so divide by 8: 100 ÷ 8 = 12.5 MB/s. There is nothing wrong with your internet.',
    },
    {
      q: 'How long does 1 GB take to download at 100 Mbps?',
      a: 'About 1 minute and 20 seconds under ideal conditions. In practice it usually takes a little longer, because of the Wi-Fi, your device and the site the file comes from.',
    },
  ],
  [
    {
      q: '¿Por qué mi plan de 100 Mbps descarga a solo 12 MB/s?',
      a: 'Porque son unidades distintas. El plan se vende en megabits (Mbps) y las descargas se muestran en megabytes (MB/s). Un byte tiene 8 bits, así que divide entre 8: 100 ÷ 8 = 12,5 MB/s. Tu internet está bien.',
    },
    {
      q: '¿Cuánto tarda en descargarse 1 GB con 100 Mbps?',
      a: 'Cerca de 1 minuto y 20 segundos en condiciones ideales. En la práctica suele tardar un poco más, por el Wi-Fi, el dispositivo y el sitio del que viene el archivo.',
    },
  ],
)

/**
 * Read from the same setting that describes the packet loss run, so the number in the answers
 * follows the engine without an edit to three texts.
 */
const requests = packetLossRun.count
/**
 * Turns milliseconds into the seconds the sentences speak of: 3000 would give 3. The limit comes
 * from the ping figures and not from packetLossRun, so changing the ping timeout also changes this
 * FAQ. A value such as 1500 would be printed as 1.5, with a point in Portuguese and Spanish too,
 * and 1000 would not fit the plural "seconds".
 */
const seconds = pingFigures.timeout / 1000

/**
 * The second answer counts a request as lost when no reply arrives in time, so a very late reply
 * counts the same as a missing one. The request count also sets the finest step of the result:
 * with 200 requests, one missing reply would be 0.5%. The answers with numbers from the engine
 * need backticks; in ordinary quotes, the placeholders would appear as written.
 */
export const packetLossFaq = trilingual<readonly FaqItem[]>(
  [
    {
      q: 'Quanta perda de pacotes é aceitável?',
      a: 'O ideal é 0%. Até 1%, quase ninguém percebe. Acima de 2% ou 3%, chamadas e jogos já sofrem: a voz corta, a imagem congela, o personagem salta.',
    },
    {
      q: 'Como o navegador mede a perda de pacotes?',
      a: `Ele envia ${requests} pedidos pequenos ao servidor e conta quantos não voltam em até ${seconds} segundos. É uma estimativa: o navegador não enxerga cada pacote da rede.`,
    },
  ],
  [
    {
      q: 'How much packet loss is acceptable?',
      a: 'Ideally 0%. Up to 1%, hardly anyone notices. Above 2% or 3%, calls and games suffer: voices cut out, the picture freezes, your character jumps.',
    },
    {
      q: 'How does a browser measure packet loss?',
      a: `It sends ${requests} small requests to the server and counts how many don’t come back within ${seconds} seconds. That is an estimate: a browser can’t see the network’s individual packets.`,
    },
  ],
  [
    {
      q: '¿Cuánta pérdida de paquetes es aceptable?',
      a: 'Lo ideal es 0%. Hasta 1%, casi nadie lo nota. Por encima de 2% o 3%, las llamadas y los juegos sufren: la voz se corta, la imagen se congela, el personaje salta.',
    },
    {
      q: '¿Cómo mide el navegador la pérdida de paquetes?',
      a: `Envía ${requests} solicitudes pequeñas al servidor y cuenta cuántas no vuelven en ${seconds} segundos. Es una estimación: el navegador no ve cada paquete de la red.`,
    },
  ],
)

/**
 * The bands are up to 20 ms, up to 50, 50 to 100 and above 150; the text gives no verdict between
 * 100 and 150. They are typed into the sentences, so they don't follow pingFigures. The last
 * answer explains why a result can sit a few milliseconds above the ping command: the browser's
 * HTTP requests add time of their own. Comparisons made with the same method still hold.
 */
export const pingFaq = trilingual<readonly FaqItem[]>(
  [
    {
      q: 'Qual é um bom ping?',
      a: 'Até 20 ms é excelente e até 50 ms é ótimo. Entre 50 e 100 ms é aceitável para quase tudo. Acima de 150 ms, o atraso atrapalha jogos e conversas.',
    },
    {
      q: 'Por que o ping no jogo é diferente?',
      a: 'Porque o jogo mede até o servidor dele, que pode ficar em outra cidade ou em outro país. Aqui medimos até o nosso servidor de teste.',
    },
    {
      q: 'O ping do navegador é igual ao do comando ping?',
      a: 'Não. O navegador só consegue fazer pedidos HTTP, que somam alguns milissegundos. Para comparar um dia com outro ou o Wi-Fi com o cabo, ele serve muito bem.',
    },
  ],
  [
    {
      q: 'What is a good ping?',
      a: 'Up to 20 ms is excellent and up to 50 ms is great. Between 50 and 100 ms is acceptable for almost everything. Above 150 ms, the delay gets in the way of games and conversations.',
    },
    {
      q: 'Why is the ping in my game different?',
      a: 'Because the game measures the ping to its own server, which may be in another city or another country. Here we measure the ping to our test server.',
    },
    {
      q: 'Is the browser’s ping the same as the ping command?',
      a: 'No. A browser can only make HTTP requests, which add a few milliseconds. For comparing one day with another, or Wi-Fi with a cable, it works very well.',
    },
  ],
  [
    {
      q: '¿Cuál es un buen ping?',
      a: 'Hasta 20 ms es excelente y hasta 50 ms es muy bueno. Entre 50 y 100 ms es aceptable para casi todo. Por encima de 150 ms, el retraso estorba en juegos y conversaciones.',
    },
    {
      q: '¿Por qué el ping en el juego es distinto?',
      a: 'Porque el juego mide hasta su propio servidor, que puede estar en otra ciudad o en otro país. Aquí medimos hasta nuestro servidor de prueba.',
    },
    {
      q: '¿El ping del navegador es igual al del comando ping?',
      a: 'No. El navegador solo puede hacer solicitudes HTTP, que suman algunos milisegundos. Para comparar un día con otro, o el Wi-Fi con el cable, sirve muy bien.',
    },
  ],
)

/**
 * These limits are for competitive games and so differ from the general ones in pingFaq:
 * comfortable up to about 40 ms, with the delay showing above 100. The second and fourth answers
 * set the limits of the measurement. It times a company's site or delivery network and not the
 * match server, and a service without a result has blocked or ignored the browser, which says
 * nothing about the visitor's connection. Keep both points if the wording changes, or readers may
 * take a radar figure for their in-game ping.
 */
export const radarFaq = trilingual<readonly FaqItem[]>(
  [
    {
      q: 'Qual é um bom ping para Valorant, CS2 e LoL?',
      a: 'Até cerca de 40 ms o jogo responde bem, mesmo em partidas competitivas. Acima de 100 ms o atraso já aparece: você atira e o servidor registra depois.',
    },
    {
      q: 'O radar mostra o ping exato do jogo?',
      a: 'Não. Ele mede quanto o site ou a rede de entrega de cada empresa leva para responder ao seu navegador, e não o servidor da partida. O valor costuma ficar alguns milissegundos acima do ping que o jogo mostra.',
    },
    {
      q: 'Como baixar o ping nos jogos?',
      a: 'Ligue o computador ou o console ao roteador com um cabo, pause downloads e envios na casa e escolha no jogo a região mais próxima de você. Se o ping só piora à noite, vale falar com a operadora.',
    },
    {
      q: 'Por que um serviço aparece como não disponível?',
      a: 'O serviço bloqueou ou ignorou a medição feita pelo navegador. Isso não diz nada sobre a sua conexão: o aplicativo pode estar funcionando normalmente.',
    },
  ],
  [
    {
      q: 'What is a good ping for Valorant, CS2 and LoL?',
      a: 'Up to about 40 ms the game feels comfortable, even in competitive matches. Above 100 ms the delay starts to show: you shoot, and the server notices later.',
    },
    {
      q: 'Does the radar show the exact in-game ping?',
      a: 'No. It measures how long each company’s site or delivery network takes to answer your browser, not the match server. The figure usually sits a few milliseconds above the ping shown inside the game.',
    },
    {
      q: 'How can I lower my ping in games?',
      a: 'Connect your computer or console to the router with a cable, pause downloads and uploads at home, and pick the region closest to you in the game. If your ping only gets worse at night, talk to your provider.',
    },
    {
      q: 'Why does a service show as not available?',
      a: 'The service blocked or ignored the measurement made by your browser. That says nothing about your connection: the app may be working just fine.',
    },
  ],
  [
    {
      q: '¿Cuál es un buen ping para Valorant, CS2 y LoL?',
      a: 'Hasta unos 40 ms el juego responde bien, incluso en partidas competitivas. Por encima de 100 ms el retraso ya se nota: disparas y el servidor lo registra después.',
    },
    {
      q: '¿El radar muestra el ping exacto del juego?',
      a: 'No. Mide cuánto tarda el sitio o la red de distribución de cada empresa en responder a tu navegador, no el servidor de la partida. El valor suele quedar unos milisegundos por encima del ping que muestra el juego.',
    },
    {
      q: '¿Cómo bajar el ping en los juegos?',
      a: 'Conecta la computadora o la consola al router con un cable, pausa las descargas y subidas de la casa y elige en el juego la región más cercana. Si el ping solo empeora de noche, conviene hablar con el proveedor.',
    },
    {
      q: '¿Por qué un servicio aparece como no disponible?',
      a: 'El servicio bloqueó o ignoró la medición hecha por el navegador. Eso no dice nada de tu conexión: la aplicación puede estar funcionando con normalidad.',
    },
  ],
)
