/*
 * Explains packet loss in three languages, plus Portuguese-only extras, and exports the result as
 * a single constant object. The explanation rests on a distinction the wording has to keep: what
 * gets counted is HTTP requests without a valid answer, which hints at lost packets but does not
 * count them. Run sizes and the minimum sample come from the engine's figures, and a small helper
 * turns a run size into the weight of one failure. Everything is evaluated once at load, with the
 * helper defined before the object that calls it, since a const arrow function cannot be used
 * earlier.
 */
import type { GuideText } from '#content/guides/guideText.ts'
import { lossFigures, packetLossRun, pingFigures } from '#engine/figures.ts'
import { trilingual } from '#shell/languages.ts'

/** Returns how many percentage points one failed request adds to the packet loss. */
const percentOf = (requests: number) => 100 / requests

/**
 * The second section depends on percentOf. A run of 20 requests would give 100 / 20 = 5, so one
 * failure reads as 5%, while a run of 200 would give 0.5; that contrast is why readers are told to
 * confirm a result with the other test. Results go into the text unrounded, with a dot as decimal
 * mark in every language: a count of 3 would print 33.333333333333336, and a count of 0 would
 * print Infinity. Prefer counts that divide 100 neatly. The two-second deadline in the third
 * section is typed in words, so a changed timeout does not reach it.
 */
export const text: GuideText = {
  sections: [
    {
      h: trilingual(
        'Um livro enviado folha por folha',
        'A book mailed page by page',
        'Un libro enviado hoja por hoja',
      ),
      p: trilingual(
        'Perda de pacotes é quando parte dos dados some no caminho. Tudo o que você envia ou recebe viaja em pedaços, os pacotes, como um livro posto no correio folha por folha. Num download, a folha que falta é pedida de novo, e você só nota a demora. Numa chamada ou num jogo não dá tempo: a voz corta, o personagem salta. Uma página no navegador não enxerga pacote por pacote. O que ela conta são pedidos HTTP que ficaram sem resposta válida. É uma boa pista, não uma contagem direta.',
        'Packet loss is when part of your data disappears along the way. Everything you send or receive travels in pieces, called packets, like a book mailed page by page. In a download, the missing page is requested again and all you notice is the wait. In a call or a game there is no time for that: the voice cuts out, the character jumps. A web page can’t see individual packets. What it counts are HTTP requests that never got a valid answer. That is a good clue, not a direct count.',
        'La pérdida de paquetes ocurre cuando parte de los datos desaparece en el camino. Todo lo que envías o recibes viaja en trozos, los paquetes, como un libro mandado por correo hoja por hoja. En una descarga, la hoja que falta se pide otra vez y solo notas la demora. En una llamada o un juego no hay tiempo: la voz se corta, el personaje salta. Una página web no ve cada paquete. Lo que cuenta son solicitudes HTTP que quedaron sin respuesta válida. Es una buena pista, no un conteo directo.',
      ),
    },
    {
      h: trilingual('Como ler a porcentagem', 'How to read the percentage', 'Cómo leer el porcentaje'),
      p: trilingual(
        `Divida os pedidos sem resposta válida pelos pedidos enviados e multiplique por 100: essa é a perda estimada. Com menos de ${lossFigures.minSent} envios, o site nem arrisca um número. O tamanho da amostra muda o peso de cada tropeço. O teste completo envia ${pingFigures.count} pedidos, então uma única falha já aparece como ${percentOf(pingFigures.count)}%. O teste de perda de pacotes envia ${packetLossRun.count}, e cada falha vale ${percentOf(packetLossRun.count)}%. Se o teste completo acusar ${percentOf(pingFigures.count)}%, portanto, não se assuste: confirme no outro. Zero é o normal. Até 1% pode ser um acaso; mais que isso, e repetido, merece investigação.`,
        `Divide the requests without a valid answer by the requests sent and multiply by 100: that is the estimated loss. With fewer than ${lossFigures.minSent} requests, the site won’t venture a number. Sample size changes how much each stumble weighs. The full test sends ${pingFigures.count} requests, so a single failure already shows as ${percentOf(pingFigures.count)}%. The packet-loss test sends ${packetLossRun.count}, and each failure is worth ${percentOf(packetLossRun.count)}%. So if the full test reports ${percentOf(pingFigures.count)}%, don’t panic: confirm it with the other one. Zero is normal. Up to 1% may be chance; more than that, again and again, deserves a closer look.`,
        `Divide las solicitudes sin respuesta válida entre las enviadas y multiplica por 100: esa es la pérdida estimada. Con menos de ${lossFigures.minSent} envíos, el sitio no arriesga un número. El tamaño de la muestra cambia el peso de cada tropiezo. La prueba completa envía ${pingFigures.count} solicitudes, así que un solo fallo ya aparece como ${percentOf(pingFigures.count)}%. La prueba de pérdida de paquetes envía ${packetLossRun.count}, y cada fallo vale ${percentOf(packetLossRun.count)}%. Si la prueba completa marca ${percentOf(pingFigures.count)}%, no te asustes: confírmalo con la otra. Cero es lo normal. Hasta 1% puede ser casualidad; más que eso, y repetido, merece una investigación.`,
      ),
    },
    {
      h: trilingual('Por que um pedido falha', 'Why a request fails', 'Por qué falla una solicitud'),
      p: trilingual(
        'Cada pedido tem dois segundos para voltar. Conta como falha se estoura o prazo, se a conexão cai ou se o servidor responde com erro. Há uma sutileza: um pacote perdido nem sempre vira falha. O TCP, que carrega esses pedidos, reenvia o que faltou, e a resposta apenas chega mais tarde. Uma perda leve pode, então, se disfarçar de ping alto ou de jitter. O inverso também acontece: um servidor sobrecarregado produz falhas sem que nenhum dado tenha sumido.',
        'Each request has two seconds to come back. It counts as failed if time runs out, if the connection drops or if the server replies with an error. There is a subtlety: a lost packet doesn’t always become a failure. TCP, which carries these requests, resends what went missing, and the answer simply arrives later. So light packet loss may disguise itself as high ping or jitter. The reverse happens too: an overloaded server produces failures when no data was lost at all.',
        'Cada solicitud tiene dos segundos para volver. Cuenta como fallo si se agota el plazo, si la conexión se cae o si el servidor responde con un error. Hay una sutileza: un paquete perdido no siempre se vuelve un fallo. TCP, que transporta estas solicitudes, reenvía lo que faltó, y la respuesta solo llega más tarde. Una pérdida leve puede, entonces, disfrazarse de ping alto o de jitter. Lo inverso también pasa: un servidor saturado produce fallos sin que ningún dato haya desaparecido.',
      ),
    },
    {
      h: trilingual('Do sofá até a rua', 'From the couch to the street', 'Del sofá a la calle'),
      p: trilingual(
        'Siga os dados. Meça no lugar do problema, depois encostado no roteador, depois com um cabo. Se a perda some no meio do caminho, você acabou de passar por ela. Ainda está lá no cabo? Troque o próprio fio e a porta do roteador, que falham mais do que parece. Persiste com um só aparelho ligado, e os jogos e chamadas também sofrem? A suspeita sai da sua casa e vai para a linha. Se só o nosso teste falha e o resto anda bem, desconfie do nosso servidor, e conte para a gente.',
        'Follow the data. Measure at the trouble spot, then right beside the router, then over a cable. If the loss vanishes somewhere along that path, you have just walked past it. Still there on the cable? Swap the wire itself and the router port; both fail more often than you’d think. Still there with a single device connected, while games and calls suffer as well? Suspicion leaves your home and moves to the line. If only our test fails and everything else runs fine, suspect our server, and let us know.',
        'Sigue los datos. Mide en el lugar del problema, luego pegado al router, luego con un cable. Si la pérdida desaparece en algún punto del recorrido, acabas de pasar por ella. ¿Sigue ahí con cable? Cambia el propio cable y el puerto del router, que fallan más de lo que parece. ¿Persiste con un solo dispositivo conectado, y los juegos y llamadas también sufren? La sospecha sale de tu casa y pasa a la línea. Si solo falla nuestra prueba y lo demás anda bien, sospecha de nuestro servidor y avísanos.',
      ),
    },
    {
      h: trilingual('O que levar ao suporte', 'What to bring to support', 'Qué llevar a soporte'),
      p: trilingual(
        'Leve três rodadas feitas no cabo, em horários diferentes, com a data e os pedidos enviados e recebidos de cada uma. Conte qual programa falha e como. Muitos jogos e aplicativos de reunião têm uma tela de estatísticas com a perda que eles próprios medem; uma foto dela vale ouro, porque ali são pacotes de verdade. Se a sua internet é de fibra, peça que verifiquem o nível de sinal no modem. Um conector sujo ou um cabo muito dobrado perde dados sem derrubar a conexão.',
        'Bring three rounds run over a cable, at different times, each with its date and the requests sent and received. Say which program fails and how. Many games and meeting apps have a statistics screen with the loss they measure themselves; a photo of it is pure gold, because those are real packets. If you have fiber, ask them to check the signal level at the modem. A dirty connector or a sharply bent cable loses data without ever taking the connection down.',
        'Lleva tres rondas hechas con cable, a distintas horas, cada una con su fecha y las solicitudes enviadas y recibidas. Cuenta qué programa falla y cómo. Muchos juegos y aplicaciones de reuniones tienen una pantalla de estadísticas con la pérdida que ellos mismos miden; una foto de ella vale oro, porque ahí son paquetes de verdad. Si tienes fibra, pide que revisen el nivel de señal en el módem. Un conector sucio o un cable muy doblado pierde datos sin llegar a cortar la conexión.',
      ),
    },
  ],
  extraSectionsPt: [
    {
      h: 'Quanta perda é aceitável?',
      p: [
        'Depende de quem espera pelos dados. Um download chega inteiro de qualquer jeito, só que mais devagar. Um filme tem alguns segundos de reserva. Uma chamada disfarça falhas raras, mas com 2% ou 3% a conversa já cansa. Num jogo competitivo, qualquer perda que se repete incomoda. Fique com esta regra: zero é a meta, 1% de vez em quando passa, e mais que isso, se repetir, pede conserto.',
      ],
    },
    {
      h: 'Onde os pacotes somem',
      p: [
        'No Wi-Fi, quando o sinal chega fraco ou o canal está lotado. No cabo, por causa de um conector frouxo. No roteador, quando a fila enche e ele joga fora o excesso; isso é proposital, porque é assim que os aparelhos percebem que precisam ir mais devagar. Na operadora, em trechos sobrecarregados. E no destino, se o servidor não dá conta. Os três primeiros estão ao seu alcance.',
      ],
    },
    {
      h: 'Isole o problema em dez minutos',
      p: [
        'Faça o teste com a casa em uso normal. Pause tudo e repita. Vá para o lado do roteador e repita. Ligue um cabo e repita. Por fim, use os dados do celular. Se a perda some ao pausar a casa, é fila. Se some no cabo, é o Wi-Fi. Se só some na rede do celular, é a linha fixa. E se aparece até ali, o suspeito é o seu aparelho ou o próprio servidor do teste.',
      ],
    },
  ],
}
