/*
 * Holds the questions and answers about the radar as three complete lists, in the order
 * Portuguese, English, Spanish. The answers describe how the radar behaves, so they depend on its
 * code: the times are those of requests to the URLs in `radarTargets`, and a service counts as not
 * available if its warm-up fails or fewer than three of five probes succeed while the connection
 * isn't considered down. A change to those rules has to be carried over to these texts by hand.
 */
import type { FaqItem } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'

/**
 * Here `trilingual` wraps whole lists instead of single texts, so only its position ties a
 * question to its translations. The type accepts lists of different lengths or orders, which means
 * that an entry must be added, removed or moved in all three. The 40 ms in the first answer is
 * also the limit of the best rating in `latencyLabels`, but is written out here and doesn't follow
 * it.
 */
export const radarFaq = trilingual<readonly FaqItem[]>(
  [
    {
      q: 'Qual é um bom ping para Valorant, CS2 e LoL?',
      a: 'Até cerca de 40 ms o jogo responde com conforto, mesmo em partidas competitivas. Acima de 100 ms o atraso já aparece: você atira e o servidor registra depois.',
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
      a: "No. It measures how long each company's site or delivery network takes to answer your browser, not the match server. The figure usually sits a few milliseconds above the ping shown inside the game.",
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
      a: 'Hasta unos 40 ms el juego responde con comodidad, incluso en partidas competitivas. Por encima de 100 ms el retraso ya se nota: disparas y el servidor lo registra después.',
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
