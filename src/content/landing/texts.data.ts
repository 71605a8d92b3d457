/*
 * Holds the wording of a landing page for a climbing game, as plain data built once when the
 * module loads. Every text goes through trilingual, with Portuguese first, English second and
 * Spanish third, so a reader has to pick a language before there is a string to show. The single
 * texts, the feature cards and the ways to play are separate exports that don't refer to one
 * another. Facts they share, such as playing offline or the Vector look, are repeated as prose and
 * have to be changed by hand in each place and each language.
 */
import { trilingual } from '#shell/languages.ts'

/**
 * The three arguments are all strings, so swapping two languages still compiles and only shows up
 * as the wrong text on the page. Keep the order Portuguese, English, Spanish. Some texts state
 * facts about the game, such as seven days of rewards and an optional sign-in used only for saving
 * to the cloud. They are fixed sentences, so a change to those rules in the game has to be copied
 * here, in three languages.
 */
export const landingTexts = {
  invitation: trilingual(
    'Ajude o Zorbo a subir da fazenda até o espaço, um pulo certeiro de cada vez. Quanto mais alto você chega, mais rápido o céu muda e mais inimigos aparecem.',
    'Help Zorbo climb from the farm to outer space, one precise jump at a time. The higher you get, the faster the sky changes and the more enemies show up.',
    'Ayuda a Zorbo a subir de la granja al espacio exterior, con un salto preciso tras otro. Cuanto más alto llegas, más rápido cambia el cielo y más enemigos aparecen.',
  ),
  challenge: trilingual('Aceitar o desafio', 'Take the challenge', 'Aceptar el desafío'),
  vector: trilingual('Vetor', 'Vector', 'Vector'),
  extras: trilingual(
    'Conquistas, metas diárias e semanais, sete dias de recompensas e uma trilha sonora chiptune completam a subida. Jogue sem conta; entre com o Google só se quiser salvar na nuvem.',
    'Achievements, daily and weekly goals, seven days of rewards and a chiptune soundtrack complete the climb. Play without an account; sign in with Google only if you want to save to the cloud.',
    'Logros, metas diarias y semanales, siete días de recompensas y una banda sonora chiptune completan la subida. Juega sin cuenta; entra con Google solo si quieres guardar en la nube.',
  ),
  choose: trilingual('Escolha como jogar', 'Choose how to play', 'Elige cómo jugar'),
}

/**
 * The array order is the only order these entries have, since they carry no id or rank. Title is a
 * set of three translations and not a string, so code that needs a text or a key from it must
 * choose a language first. Perfect and Fever stay untranslated in the first entry, which keeps the
 * terms the same in all three languages. The third entry tells players that scores are verified on
 * the server; it is only a statement, and nothing here performs that check.
 */
export const features = [
  {
    title: trilingual('Modo Clássico', 'Classic mode', 'Modo Clásico'),
    text: trilingual(
      'Escalada de precisão. Encadeie pulos Perfect, entre em Fever e desvie de drones, satélites e pacotes de dados. Cada metro conta no ranking.',
      'Precision climbing. Chain Perfect jumps, trigger Fever and dodge drones, satellites and data packets. Every meter counts in the ranking.',
      'Escalada de precisión. Encadena saltos Perfect, activa Fever y esquiva drones, satélites y paquetes de datos. Cada metro cuenta en el ranking.',
    ),
  },
  {
    title: trilingual('Modo Roguelike', 'Roguelike mode', 'Modo Roguelike'),
    text: trilingual(
      'Um roguelike de cartas. Escolha poderes enquanto sobe, cada um com uma pequena desvantagem, monte a sua combinação e vá mais longe a cada partida.',
      'A card roguelike. Pick powers on the way up, each with a small drawback, build your combination and get further every run.',
      'Un roguelike de cartas. Elige poderes mientras subes, cada uno con una pequeña desventaja, arma tu combinación y llega más lejos en cada partida.',
    ),
  },
  {
    title: trilingual('Ranking mundial', 'Global leaderboard', 'Ranking mundial'),
    text: trilingual(
      'As melhores partidas entram no ranking com o visual que você estava usando. Os pontos são conferidos no servidor: só a habilidade conta.',
      'The best runs enter the ranking with the look you were wearing. Scores are verified on the server, so only skill counts.',
      'Las mejores partidas entran en el ranking con el aspecto que llevabas. El servidor verifica los puntos: solo cuenta la habilidad.',
    ),
  },
  {
    title: trilingual('Visual e coleção', 'Style and collection', 'Estilo y colección'),
    text: trilingual(
      'Roupas temáticas, pelagens lendárias animadas, acessórios e rastros que riscam o céu. Jogue em Vetor, em Pixel Art ou com um filtro CRT de fliperama.',
      'Themed outfits, animated legendary furs, accessories and trails across the sky. Play in Vector, in Pixel Art or with an arcade CRT filter.',
      'Trajes temáticos, pelajes legendarios animados, accesorios y estelas que cruzan el cielo. Juega en Vector, en Pixel Art o con un filtro CRT de sala de juegos.',
    ),
  },
]

/**
 * Unlike the features, these entries are reached by name, so renaming web, app or android breaks
 * the code that reads them. An entry holds only a button label in action and no URL; the target
 * has to be supplied where the entry is used. Keep the offline promises apart: the web app needs
 * one visit first, while the Android app works from its first launch because the game ships inside
 * it. The curly apostrophes and quotes matter too, as a straight apostrophe would end the
 * single-quoted string.
 */
export const waysToPlay = {
  web: {
    title: trilingual('Jogar na web', 'Play on the web', 'Jugar en la web'),
    text: trilingual(
      'Abre na hora no computador, no tablet ou no celular. Nada para baixar.',
      'Opens right away on your PC, tablet or phone. Nothing to download.',
      'Se abre al instante en la computadora, la tablet o el celular. Nada que descargar.',
    ),
    action: trilingual('Jogar agora', 'Play now', 'Jugar ahora'),
  },
  app: {
    title: trilingual('Web app', 'Web app', 'Web app'),
    text: trilingual(
      'Abra o jogo e use “Adicionar à tela inicial” no navegador, ou o botão de instalar do próprio jogo. Ocupa pouco espaço, se atualiza sozinho e funciona sem internet depois da primeira visita.',
      'Open the game and use “Add to home screen” in your browser, or the game’s own install button. It takes up little space, updates itself and works offline after the first visit.',
      'Abre el juego y usa “Añadir a pantalla de inicio” en el navegador, o el botón de instalar del propio juego. Ocupa poco espacio, se actualiza solo y funciona sin conexión después de la primera visita.',
    ),
    action: trilingual('Abrir e instalar', 'Open and install', 'Abrir e instalar'),
  },
  android: {
    title: trilingual('App Android (APK)', 'Android app (APK)', 'App Android (APK)'),
    text: trilingual(
      'O jogo completo vem dentro do app e roda sem internet desde a primeira vez. O ranking sincroniza quando há conexão, e as atualizações chegam pelo próprio app. Na instalação, talvez o celular peça para permitir apps de fora da loja.',
      'The full game ships inside the app and plays offline from the first launch. The ranking syncs when there is a connection, and updates arrive through the app itself. To install it, you may have to allow apps from outside your phone’s store.',
      'El juego completo viene dentro de la app y funciona sin conexión desde el primer inicio. El ranking se sincroniza cuando hay conexión y las actualizaciones llegan por la propia app. Al instalarla, quizá el celular pida permitir apps de fuera de su tienda.',
    ),
    action: trilingual('Baixar APK', 'Download APK', 'Descargar APK'),
  },
}
