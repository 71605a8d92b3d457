import { type LocalizedString, trilingual } from '#shell/languages.ts'

/** What the game stores about its players and why: a title and a short paragraph for each topic. */
export const privacySummary: readonly (readonly [title: LocalizedString, text: LocalizedString])[] = [
  [
    trilingual('Quem somos', 'Who we are', 'Quiénes somos'),
    trilingual(
      'Zorbo Climb é um jogo gratuito do ZorboTest. Este resumo segue a lei brasileira de proteção de dados (LGPD, Lei 13.709/2018) e vale junto com a política de privacidade completa do site.',
      'Zorbo Climb is a free game by ZorboTest. This summary follows Brazil’s data protection law (LGPD, Law 13,709/2018) and applies together with the site’s full privacy policy.',
      'Zorbo Climb es un juego gratuito de ZorboTest. Este resumen sigue la ley brasileña de protección de datos (LGPD, Ley 13.709/2018) y se aplica junto con la política de privacidad completa del sitio.',
    ),
  ],
  [
    trilingual('Dados no seu aparelho', 'Data on your device', 'Datos en tu dispositivo'),
    trilingual(
      'Recordes, cenouras, gemas, estrelas, itens e configurações ficam no navegador; a sincronização é opcional. Para o suporte, guardamos um registro privado com o ID de jogador, o país aproximado, o tipo de aparelho, o navegador, os saldos e a atividade, mas sem o endereço IP nem o modelo exato do aparelho. Você não precisa de conta para jogar.',
      'Records, carrots, gems, stars, items and settings stay in your browser; syncing is optional. For support, we keep a private record with your player ID, approximate country, type of device, browser, balances and activity, but not your IP address or exact device model. You don’t need an account to play.',
      'Los récords, las zanahorias, las gemas, las estrellas, los objetos y los ajustes se quedan en el navegador; la sincronización es opcional. Para el soporte, guardamos un registro privado con el ID de jugador, el país aproximado, el tipo de dispositivo, el navegador, los saldos y la actividad, pero sin la dirección IP ni el modelo exacto del dispositivo. No necesitas una cuenta para jugar.',
    ),
  ],
  [
    trilingual(
      'Salvar com Google (opcional)',
      'Save with Google (optional)',
      'Guardar con Google (opcional)',
    ),
    trilingual(
      'Quando você conecta a sua conta, guardamos o seu e-mail e uma cópia do progresso para sincronizar os seus aparelhos. A base legal é o seu consentimento, que você pode retirar quando quiser.',
      'When you connect your account, we store your email address and a copy of your progress to sync your devices. The legal basis is your consent, which you can withdraw at any time.',
      'Cuando conectas tu cuenta, guardamos tu correo y una copia del progreso para sincronizar tus dispositivos. La base legal es tu consentimiento, que puedes retirar cuando quieras.',
    ),
  ],
  [
    trilingual('Ranking global', 'Global ranking', 'Ranking global'),
    trilingual(
      'Ao enviar um resultado, você publica o apelido escolhido, a altura, os pontos e o visual da partida. Você pode excluir o seu registro no próprio ranking.',
      'When you submit a result, you publish your chosen nickname, the height, the points and your look in that run. You can delete your entry right in the ranking.',
      'Al enviar un resultado, publicas el apodo elegido, la altura, los puntos y el aspecto de la partida. Puedes eliminar tu registro en el propio ranking.',
    ),
  ],
  [
    trilingual('Métricas anônimas', 'Anonymous metrics', 'Métricas anónimas'),
    trilingual(
      'Contamos eventos básicos com um ID aleatório e sem IP. Com o seu consentimento para analytics, registramos também sessões, partidas, cenouras, gemas, estrelas, prêmios e o uso da loja, para melhorar o jogo. Os anúncios dependem do seu consentimento para publicidade.',
      'We count basic events with a random ID and no IP address. With your consent to analytics, we also record sessions, runs, carrots, gems, stars, rewards and shop activity to improve the game. Ads depend on your consent to advertising.',
      'Contamos eventos básicos con un ID aleatorio y sin IP. Con tu consentimiento para la analítica, también registramos sesiones, partidas, zanahorias, gemas, estrellas, premios y el uso de la tienda, para mejorar el juego. Los anuncios dependen de tu consentimiento para la publicidad.',
    ),
  ],
  [
    trilingual('Seus direitos', 'Your rights', 'Tus derechos'),
    trilingual(
      'Pelo suporte, você pode pedir acesso aos seus dados ou a correção deles. Para apagar o seu progresso, use “Excluir dados do jogo”, nas configurações. Se houver uma conta conectada, ela e o progresso salvo na nuvem também serão apagados, sem volta. Nunca vendemos nem compartilhamos os seus dados.',
      'You can ask support to show you your data or to correct it. To delete your progress, use “Delete game data” in the settings. If an account is connected, this also erases the account and its cloud save for good. We never sell or share your data.',
      'Puedes pedirle al soporte que te muestre tus datos o que los corrija. Para borrar tu progreso, usa “Eliminar datos del juego”, en los ajustes. Si hay una cuenta conectada, también se borran la cuenta y el progreso guardado en la nube, sin vuelta atrás. Nunca vendemos ni compartimos tus datos.',
    ),
  ],
  [
    trilingual('Uso justo', 'Fair play', 'Juego limpio'),
    trilingual(
      'Os resultados são verificados no servidor. Resultados obtidos com trapaça ou automação e apelidos ofensivos podem ser removidos do ranking.',
      'Results are verified on the server. Results from cheating or automation and offensive nicknames may be removed from the ranking.',
      'Los resultados se verifican en el servidor. Los resultados obtenidos con trampas o automatización y los apodos ofensivos pueden eliminarse del ranking.',
    ),
  ],
]
