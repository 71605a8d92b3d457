/*
 * Supplies the text that presents the site: what it offers, what its results mean, and how it
 * treats data and missing measurements. It is a static list of titled sections, each with its
 * paragraphs, and has no logic. Each title and paragraph is wrapped by trilingual on its own,
 * which keeps the three versions of a passage side by side and gives every language the same
 * number of paragraphs. Several passages describe how other parts of the site behave, so they have
 * to be kept in step with those parts.
 */
import { trilingual } from '#shell/languages.ts'

/**
 * Sections and paragraphs are listed in reading order. Unlike the guides, which use h and p,
 * entries here use title and paragraphs, and paragraphs is always an array. The constant has no
 * type annotation, so TypeScript infers its shape from these literals, and a misspelled key shows
 * up only where the list is used. The statements are promises to the reader: tests without an
 * account, history kept in the browser and erasable, an optional account for the game, and no
 * invented value when a measurement is missing. A change to any of those behaviours means
 * rewriting the passage in all three languages.
 */
export const aboutSections = [
  {
    title: trilingual('Da medição à decisão', 'From measurement to decision', 'De la medición a la decisión'),
    paragraphs: [
      trilingual(
        'Um número sozinho não explica por que a videochamada travou, o jogo deu lag ou o download não anda. Por isso o ZorboTest reúne testes de velocidade, de resposta e de estabilidade, ferramentas de diagnóstico e guias em linguagem simples. A ideia é que você saia daqui sabendo o que fazer, e não só com um resultado na tela.',
        'A single number doesn’t explain why your video call froze, your game lagged or your download crawls. That is why ZorboTest brings together tests of speed, response and stability, diagnostic tools and guides in plain language. The idea is that you leave knowing what to do, not just with a figure on the screen.',
        'Un solo número no explica por qué se congeló la videollamada, el juego tuvo lag o la descarga no avanza. Por eso ZorboTest reúne pruebas de velocidad, de respuesta y de estabilidad, herramientas de diagnóstico y guías en lenguaje simple. La idea es que te vayas sabiendo qué hacer, y no solo con un resultado en la pantalla.',
      ),
      trilingual(
        'O teste de internet é gratuito e não pede cadastro. O Zorbo Climb, nosso jogo de pulos, é coisa à parte: ninguém precisa abri-lo para testar a conexão.',
        'The internet test is free and needs no account. Zorbo Climb, our jumping game, is separate: you don’t have to open it to test your connection.',
        'La prueba de internet es gratis y no pide registro. Zorbo Climb, nuestro juego de saltos, es algo aparte: nadie tiene que abrirlo para probar su conexión.',
      ),
    ],
  },
  {
    title: trilingual(
      'O que os resultados representam',
      'What the results represent',
      'Qué representan los resultados',
    ),
    paragraphs: [
      trilingual(
        'Cada medição é uma troca de pedidos da web (HTTP) entre o seu navegador e o servidor escolhido. Ela mostra esse caminho naquele momento. Não mostra a internet inteira nem certifica o plano que você contratou. O Wi-Fi, os outros aparelhos, uma VPN, o próprio navegador e a capacidade do servidor influenciam o número.',
        'Each measurement is an exchange of web requests (HTTP) between your browser and the selected server. It shows that path at that moment. It doesn’t show the whole internet, and it doesn’t certify the plan you pay for. Wi-Fi, other devices, a VPN, the browser itself and the server’s capacity all influence the figure.',
        'Cada medición es un intercambio de solicitudes web (HTTP) entre tu navegador y el servidor elegido. Muestra ese camino en ese momento. No muestra toda la internet ni certifica el plan que contrataste. El Wi-Fi, los otros dispositivos, una VPN, el propio navegador y la capacidad del servidor influyen en el número.',
      ),
      trilingual(
        'A Pontuação ZorboTest e as avaliações para jogos, streaming e trabalho são indicadores nossos, não medidas oficiais. A página de metodologia abre as fórmulas, os limites e o que fazemos quando falta uma medição.',
        'The ZorboTest Score and the ratings for games, streaming and work are our own indicators, not official measures. The methodology page lays out the formulas, the limits and what we do when a measurement is missing.',
        'La Puntuación ZorboTest y las evaluaciones para juegos, streaming y trabajo son indicadores nuestros, no medidas oficiales. La página de metodología muestra las fórmulas, los límites y qué hacemos cuando falta una medición.',
      ),
    ],
  },
  {
    title: trilingual(
      'Transparência e privacidade',
      'Transparency and privacy',
      'Transparencia y privacidad',
    ),
    paragraphs: [
      trilingual(
        'O histórico dos testes fica no navegador do seu aparelho, e você pode apagá-lo quando quiser. Conectar uma conta ao jogo, para levar o progresso a outros aparelhos, é opcional. A política de privacidade explica cada assunto em separado: o que fica no aparelho, o que é sincronizado, o que registramos sobre o uso do site e como funciona a publicidade.',
        'Your test history stays in your device’s browser, and you can erase it whenever you like. Connecting an account to the game, to take your progress to other devices, is optional. The privacy policy takes each subject in turn: what stays on the device, what is synced, what we record about the use of the site and how advertising works.',
        'El historial de pruebas queda en el navegador de tu dispositivo, y puedes borrarlo cuando quieras. Conectar una cuenta al juego, para llevar el progreso a otros dispositivos, es opcional. La política de privacidad explica cada tema por separado: qué queda en el dispositivo, qué se sincroniza, qué registramos sobre el uso del sitio y cómo funciona la publicidad.',
      ),
      trilingual(
        'Quando uma medição falta, dizemos que falta. Nunca inventamos um valor para preencher o espaço. E nenhuma avaliação promete o desempenho de um serviço específico. Ficou com uma dúvida, achou um erro em um guia ou acha que medimos algo errado? Escreva para o nosso e-mail oficial.',
        'When a measurement is missing, we say so. We never invent a value to fill the gap. And no rating promises how a particular service will perform. Have a question, found a mistake in a guide or think we measured something wrong? Write to our official email address.',
        'Cuando falta una medición, decimos que falta. Nunca inventamos un valor para llenar el espacio. Y ninguna evaluación promete el rendimiento de un servicio en particular. ¿Tienes una duda, encontraste un error en una guía o crees que medimos algo mal? Escribe a nuestro correo oficial.',
      ),
    ],
  },
]
