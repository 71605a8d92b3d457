import type { FaqItem } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'
import { testDataUse } from './testDataUse.data.ts'

/** Keep the questions in the same order in every language: the home page picks some of them by index. */
export const siteFaq = trilingual<readonly FaqItem[]>(
  [
    {
      q: 'O teste de velocidade é grátis?',
      a: 'Sim. O teste de velocidade e todas as outras ferramentas do site são gratuitos.',
    },
    {
      q: 'Preciso criar uma conta?',
      a: 'Não. É só abrir a página e começar. O histórico dos testes fica apenas no navegador deste aparelho. Ele aparece abaixo do resultado quando você testa de novo, e ali você pode apagá-lo.',
    },
    {
      q: 'O teste funciona no celular?',
      a: `Funciona, no Android e no iPhone, nos navegadores mais comuns e sem instalar nada. No 4G e no 5G, o teste gasta os dados do seu plano e pode passar de 100 MB em conexões rápidas: ${testDataUse.pt}. Se a franquia está no fim, prefira o Wi-Fi.`,
    },
    {
      q: 'O Wi-Fi muda o resultado?',
      a: 'Muda, e às vezes muito. Paredes, distância do roteador e redes vizinhas baixam a velocidade e fazem o ping variar mais.',
    },
    {
      q: 'É melhor testar com cabo?',
      a: 'Para saber o que a operadora entrega, sim: o cabo tira o Wi-Fi da conta. Para saber como é o seu dia a dia, teste também no Wi-Fi, no lugar onde você usa a internet. A diferença entre os dois é o que se perde dentro de casa.',
    },
    {
      q: 'Por que cada teste dá um resultado diferente?',
      a: 'Porque a internet é compartilhada. O horário, os outros aparelhos da casa, o caminho até o servidor e o Wi-Fi mudam o tempo todo. Faça alguns testes em horários diferentes e olhe o conjunto, não um número só.',
    },
    {
      q: 'O que é ping?',
      a: 'É o tempo que um pedido leva para chegar ao servidor e voltar, contado em milissegundos (ms). Quanto menor, mais rápida é a resposta.',
    },
    {
      q: 'O que é jitter?',
      a: 'É o quanto o ping varia de uma medição para a outra. Com jitter alto, os dados chegam fora do ritmo: a voz picota nas chamadas e o jogo fica travando.',
    },
    {
      q: 'O que é perda de pacotes?',
      a: 'É quando uma parte dos dados se perde no caminho. O navegador não enxerga cada pacote, por isso o teste faz uma estimativa: conta os pedidos que não voltam a tempo.',
    },
    {
      q: 'Quantos Mbps são suficientes?',
      a: 'Depende do uso. Para uma pessoa que assiste a vídeos em HD, de 15 a 25 Mbps bastam. Uma casa com várias telas em 4K ao mesmo tempo pode precisar de 200 Mbps ou mais.',
    },
    {
      q: 'Por que a velocidade medida é diferente da contratada?',
      a: 'O Wi-Fi, o aparelho, quem mais está usando a internet e o caminho até o servidor baixam o resultado. Para comparar com o plano, ligue o computador ao roteador com um cabo, pause todo o resto e teste de novo.',
    },
    {
      q: 'O servidor escolhido muda o resultado?',
      a: 'Muda. A distância, a rota e a capacidade do servidor contam. Por isso mostramos sempre qual servidor foi usado.',
    },
    {
      q: 'Qual é a diferença entre Mbps e MB/s?',
      a: 'Mbps são megabits por segundo, a unidade dos planos de internet. MB/s são megabytes por segundo, a unidade que aparece quando você baixa um arquivo. Como 1 byte tem 8 bits, 100 Mbps equivalem a cerca de 12,5 MB/s.',
    },
  ],
  [
    {
      q: 'Is the speed test free?',
      a: 'Yes. The speed test and every other tool on the site are free.',
    },
    {
      q: 'Do I need an account?',
      a: 'No. Just open the page and start. Your test history stays only in this device’s browser. It appears below the result when you test again, and you can erase it there.',
    },
    {
      q: 'Does the test work on a phone?',
      a: `It does, on Android and iPhone, in the common browsers and with nothing to install. On 4G and 5G the test uses data from your plan and can go over 100 MB on fast connections: ${testDataUse.en}. If your allowance is running low, use Wi-Fi instead.`,
    },
    {
      q: 'Does Wi-Fi affect the result?',
      a: 'Yes, sometimes a lot. Walls, distance from the router and neighboring networks lower the speed and make your ping vary more.',
    },
    {
      q: 'Is it better to test with a cable?',
      a: 'To find out what your provider delivers, yes: a cable takes Wi-Fi out of the picture. To find out what your everyday internet is like, test over Wi-Fi too, in the spot where you use it. The difference between the two is what gets lost inside your home.',
    },
    {
      q: 'Why does every test give a different result?',
      a: 'Because the internet is shared. The time of day, the other devices at home, the route to the server and the Wi-Fi change all the time. Run a few tests at different times and look at them together, not at a single number.',
    },
    {
      q: 'What is ping?',
      a: 'It is the time a request takes to reach the server and come back, counted in milliseconds (ms). The lower it is, the faster the response.',
    },
    {
      q: 'What is jitter?',
      a: 'It is how much your ping varies from one measurement to the next. With high jitter, data arrives out of rhythm: voices break up in calls and games stutter.',
    },
    {
      q: 'What is packet loss?',
      a: 'It is when part of your data gets lost along the way. A browser can’t see individual packets, so the test makes an estimate: it counts the requests that don’t come back in time.',
    },
    {
      q: 'How many Mbps are enough?',
      a: 'It depends on what you do. For one person watching HD video, 15 to 25 Mbps will do. A home with several 4K screens running at once may need 200 Mbps or more.',
    },
    {
      q: 'Why is the measured speed different from the one I pay for?',
      a: 'Wi-Fi, your device, other devices online at the same time and the route to the server all lower the result. To compare it with your plan, connect a computer to the router with a cable, pause everything else and test again.',
    },
    {
      q: 'Does the chosen server affect the result?',
      a: 'It does. Distance, route and the server’s capacity all count. That is why we always show which server was used.',
    },
    {
      q: 'What is the difference between Mbps and MB/s?',
      a: 'Mbps means megabits per second, the unit of internet plans. MB/s means megabytes per second, the unit you see while a file downloads. Since 1 byte has 8 bits, 100 Mbps is about 12.5 MB/s.',
    },
  ],
  [
    {
      q: '¿La prueba de velocidad es gratis?',
      a: 'Sí. La prueba de velocidad y todas las demás herramientas del sitio son gratuitas.',
    },
    {
      q: '¿Necesito crear una cuenta?',
      a: 'No. Solo abre la página y empieza. El historial de pruebas queda únicamente en el navegador de este dispositivo. Aparece debajo del resultado cuando haces otra prueba, y ahí puedes borrarlo.',
    },
    {
      q: '¿La prueba funciona en el celular?',
      a: `Sí, en Android y en iPhone, en los navegadores más comunes y sin instalar nada. Con 4G y 5G, la prueba gasta los datos de tu plan y puede pasar de 100 MB en conexiones rápidas: ${testDataUse.es}. Si te quedan pocos datos, mejor usa Wi-Fi.`,
    },
    {
      q: '¿El Wi-Fi afecta el resultado?',
      a: 'Sí, y a veces mucho. Las paredes, la distancia al router y las redes vecinas bajan la velocidad y hacen que el ping varíe más.',
    },
    {
      q: '¿Es mejor hacer la prueba con cable?',
      a: 'Para saber lo que entrega tu proveedor, sí: el cable deja el Wi-Fi fuera de la ecuación. Para saber cómo es tu día a día, haz la prueba también por Wi-Fi, en el lugar donde usas internet. La diferencia entre las dos es lo que se pierde dentro de casa.',
    },
    {
      q: '¿Por qué cada prueba da un resultado distinto?',
      a: 'Porque internet es compartida. La hora, los otros dispositivos de la casa, el camino hasta el servidor y el Wi-Fi cambian todo el tiempo. Haz algunas pruebas a distintas horas y mira el conjunto, no un solo número.',
    },
    {
      q: '¿Qué es el ping?',
      a: 'Es el tiempo que tarda una solicitud en llegar al servidor y volver, contado en milisegundos (ms). Cuanto menor es, más rápida es la respuesta.',
    },
    {
      q: '¿Qué es el jitter?',
      a: 'Es cuánto varía el ping de una medición a la siguiente. Con un jitter alto, los datos llegan fuera de ritmo: la voz se entrecorta en las llamadas y el juego va a tirones.',
    },
    {
      q: '¿Qué es la pérdida de paquetes?',
      a: 'Es cuando una parte de los datos se pierde en el camino. El navegador no ve cada paquete, por eso la prueba hace una estimación: cuenta las solicitudes que no vuelven a tiempo.',
    },
    {
      q: '¿Cuántos Mbps son suficientes?',
      a: 'Depende del uso. Para una persona que ve videos en HD, bastan de 15 a 25 Mbps. Una casa con varias pantallas en 4K a la vez puede necesitar 200 Mbps o más.',
    },
    {
      q: '¿Por qué la velocidad medida es distinta de la contratada?',
      a: 'El Wi-Fi, el dispositivo, otros equipos conectados a la vez y el camino hasta el servidor bajan el resultado. Para compararlo con tu plan, conecta la computadora al router con un cable, pausa todo lo demás y repite la prueba.',
    },
    {
      q: '¿El servidor elegido afecta el resultado?',
      a: 'Sí. Cuentan la distancia, la ruta y la capacidad del servidor. Por eso siempre mostramos qué servidor se usó.',
    },
    {
      q: '¿Cuál es la diferencia entre Mbps y MB/s?',
      a: 'Mbps son megabits por segundo, la unidad de los planes de internet. MB/s son megabytes por segundo, la unidad que ves cuando descargas un archivo. Como 1 byte tiene 8 bits, 100 Mbps equivalen a unos 12,5 MB/s.',
    },
  ],
)
