import { type LocalizedString, trilingual } from '#shell/languages.ts'

/** What the game keeps of its players and why, in short: a title and a paragraph each. */
export const privacySummary: readonly (readonly [title: LocalizedString, text: LocalizedString])[] = [
  [
    trilingual('Quem somos', 'Who we are', 'Quiénes somos'),
    trilingual(
      'Zorbo Climb é um jogo gratuito do ZorboTest. Este resumo segue a lei brasileira de proteção de dados (LGPD, Lei 13.709/2018) e vale junto com a política de privacidade completa do site.',
      'Zorbo Climb is a free game by ZorboTest. This summary follows Brazil’s data protection law (LGPD, Law 13,709/2018) and applies together with the site’s full privacy policy.',
      'Zorbo Climb es un juego gratuito de ZorboTest. Este resumen sigue la ley brasileña de protección de datos (LGPD, Ley 13.709/2018) y vale junto con la política de privacidad completa del sitio.',
    ),
  ],
  [
    trilingual('Dados no seu aparelho', 'Data on your device', 'Datos en tu dispositivo'),
    trilingual(
      'Recordes, moedas, itens e configurações ficam no navegador; a sincronização é opcional. Para o suporte, guardamos um registro privado com o ID de jogador, país aproximado, tipo de aparelho, navegador, saldos e atividade, sem endereço IP e sem o modelo exato do aparelho. Você joga sem conta.',
      'Records, currencies, items and settings stay in the browser; syncing is optional. For support we keep a private record with the player ID, approximate country, kind of device, browser, balances and activity, without an IP address and without the exact device model. You can play without an account.',
      'Récords, monedas, objetos y ajustes quedan en el navegador; la sincronización es opcional. Para el soporte guardamos un registro privado con el ID de jugador, país aproximado, tipo de dispositivo, navegador, saldos y actividad, sin dirección IP y sin el modelo exacto del dispositivo. Puedes jugar sin cuenta.',
    ),
  ],
  [
    trilingual(
      'Salvar com Google (opcional)',
      'Save with Google (optional)',
      'Guardar con Google (opcional)',
    ),
    trilingual(
      'Ao conectar, guardamos o seu e-mail e uma cópia do progresso para sincronizar seus aparelhos. A base legal é o seu consentimento, que você pode retirar quando quiser.',
      'When you connect, we store your email address and a copy of your progress to sync your devices. The legal basis is your consent, which you can withdraw at any time.',
      'Al conectarte, guardamos tu correo y una copia del progreso para sincronizar tus dispositivos. La base legal es tu consentimiento, que puedes retirar cuando quieras.',
    ),
  ],
  [
    trilingual('Ranking global', 'Global ranking', 'Ranking global'),
    trilingual(
      'Enviar um resultado publica o apelido escolhido, a altura, os pontos e o visual da partida. Você pode apagar a sua entrada no próprio ranking.',
      'Sending a result publishes the nickname you chose, the height, the points and the look of that run. You can delete your entry in the ranking itself.',
      'Enviar un resultado publica el apodo elegido, la altura, los puntos y el aspecto de la partida. Puedes borrar tu entrada en el propio ranking.',
    ),
  ],
  [
    trilingual('Métricas anônimas', 'Anonymous metrics', 'Métricas anónimas'),
    trilingual(
      'Contamos eventos básicos com um ID aleatório e sem IP. Com o seu consentimento para análises, registramos sessões, partidas, moedas, prêmios e o uso da loja para melhorar o jogo. Anúncios dependem do consentimento para publicidade.',
      'We count basic events with a random ID and without an IP address. With your consent to analytics, we record sessions, runs, currencies, rewards and shop activity to improve the game. Ads depend on your consent to advertising.',
      'Contamos eventos básicos con un ID aleatorio y sin IP. Con tu consentimiento para análisis, registramos sesiones, partidas, monedas, premios y el uso de la tienda para mejorar el juego. Los anuncios dependen del consentimiento para publicidad.',
    ),
  ],
  [
    trilingual('Seus direitos', 'Your rights', 'Tus derechos'),
    trilingual(
      'Você pode pedir acesso aos seus dados ou uma correção pelo suporte e apagar tudo em “Excluir dados do jogo”, nas configurações. Com uma conta conectada, a exclusão apaga também a conta e o salvamento na nuvem, sem volta. Nunca vendemos nem compartilhamos os dados.',
      'You can ask support to show or correct your data, and delete it all with “Delete game data” in the settings. With a connected account, this erases the account and the cloud save as well, for good. We never sell or share the data.',
      'Puedes pedir al soporte ver o corregir tus datos, y borrarlo todo en “Eliminar datos del juego”, en los ajustes. Con una cuenta conectada, también se borran la cuenta y lo guardado en la nube, sin vuelta atrás. Nunca vendemos ni compartimos los datos.',
    ),
  ],
  [
    trilingual('Uso justo', 'Fair play', 'Juego limpio'),
    trilingual(
      'Os resultados são verificados no servidor. Trapaças, automação e apelidos ofensivos podem ser removidos do ranking.',
      'Results are verified on the server. Cheating, automation and offensive nicknames may be removed from the ranking.',
      'Los resultados se verifican en el servidor. Las trampas, la automatización y los apodos ofensivos pueden eliminarse del ranking.',
    ),
  ],
]
