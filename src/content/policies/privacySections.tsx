/*
 * Builds the privacy policy as an ordered list of titled sections, with every title and paragraph
 * in Portuguese, English and Spanish. Most paragraphs are plain strings; the ones on ads and on
 * legal rights are JSX, because they carry links in the middle of a sentence. Those links come
 * from two small components at the end: one opens the ad pages from adPages in a new tab, the
 * other writes to the contact address from the settings. The list is created once, when the module
 * loads, and the components run later, when a paragraph is rendered.
 */
import type { ReactNode } from 'react'
import type { TextSection } from '#content/TextSections.tsx'
import { trilingual } from '#shell/languages.ts'
import { contactEmail } from '#shell/settings.ts'
import { adPages } from './adPages.ts'

/**
 * Order matters: the section on browser storage mentions counts "explained below", which is the
 * analytics section right after it. The JSX paragraphs name ReactNode as the type, so the three
 * versions are accepted as renderable content and not just as strings. Inside them, {' '} keeps
 * the space before a link that starts a new source line, since JSX drops whitespace containing a
 * line break and the words would run together. The texts separate what happens for everyone, such
 * as basic counts and the ad network's code on public pages, from what needs consent, such as
 * detailed analytics and ad requests; keep that line in all three languages.
 */
export const privacySections: readonly TextSection[] = [
  {
    title: trilingual('Como os testes funcionam', 'How the tests work', 'Cómo funcionan las pruebas'),
    paragraphs: [
      trilingual(
        'Para medir a velocidade e o tempo de resposta, o seu navegador troca dados aleatórios com os servidores de teste. Esses dados não contêm nada sobre você.',
        'To measure speed and response time, your browser exchanges random data with the test servers. That data contains nothing about you.',
        'Para medir la velocidad y el tiempo de respuesta, tu navegador intercambia datos aleatorios con los servidores de prueba. Esos datos no contienen nada sobre ti.',
      ),
    ],
  },
  {
    title: trilingual('Dados técnicos', 'Technical data', 'Datos técnicos'),
    paragraphs: [
      trilingual(
        'Para responder, os servidores recebem informações técnicas, como o endereço IP e o tipo de navegador. O IP é usado só de passagem, para conter abusos, para a página Meu IP e para reconhecer o país e a operadora, e não é guardado com os resultados. Algumas partes do site podem falar direto com outros serviços, que então recebem o seu IP como qualquer site que você abre: as fontes tipográficas, a consulta de provedor da página Meu IP e os serviços que o radar mede.',
        'To answer, the servers receive technical information such as your IP address and the type of browser. The IP is used only in passing, to curb abuse, for the My IP page and to recognize the country and the provider, and it is not stored with your results. Some parts of the site may talk directly to other services, which then receive your IP, as any site you open does: the fonts, the provider lookup of the My IP page and the services that the radar measures.',
        'Para responder, los servidores reciben información técnica, como la dirección IP y el tipo de navegador. La IP se usa solo de paso, para frenar abusos, para la página Mi IP y para reconocer el país y el proveedor, y no se guarda con los resultados. Algunas partes del sitio pueden hablar directamente con otros servicios, que entonces reciben tu IP como cualquier sitio que abres: las fuentes tipográficas, la consulta de proveedor de la página Mi IP y los servicios que mide el radar.',
      ),
    ],
  },
  {
    title: trilingual(
      'O que fica no seu navegador',
      'What stays in your browser',
      'Lo que queda en tu navegador',
    ),
    paragraphs: [
      trilingual(
        'O histórico dos testes, o tema e as escolhas de cookies ficam só no armazenamento local do navegador. Você pode apagar o histórico quando quiser, na tela do resultado. Ali também ficam o idioma, o número aleatório das contagens explicadas abaixo e, se você joga, o seu progresso no Zorbo Climb.',
        'Your test history, theme and cookie choices are kept only in the browser’s local storage. You can erase the history whenever you like, on the result screen. The same storage holds your language, the random number for the counts explained below and, if you play, your progress in Zorbo Climb.',
        'El historial de pruebas, el tema y las preferencias de cookies quedan solo en el almacenamiento local del navegador. Puedes borrar el historial cuando quieras, en la pantalla del resultado. Allí también quedan el idioma, el número aleatorio de los conteos explicados abajo y, si juegas, tu progreso en Zorbo Climb.',
      ),
    ],
  },
  {
    title: trilingual('Analytics e publicidade', 'Analytics and advertising', 'Analítica y publicidad'),
    paragraphs: [
      trilingual(
        'Contamos visitas e ações básicas, como testes e partidas. Cada registro leva um número aleatório, a página e, nas visitas, o site de onde você veio; o IP não é guardado. Essa contagem vale para todos. Registros detalhados de analytics e pedidos de anúncios só acontecem com o seu consentimento, que você muda quando quiser na página de cookies. Os eventos de analytics não levam dados pessoais diretos, como nome ou e-mail.',
        'We count visits and basic actions, such as tests and games. Each record carries a random number, the page and, for visits, the site you came from; the IP is not stored. That count applies to everyone. Detailed analytics records and ad requests happen only with your consent, which you can change at any time on the cookies page. Analytics events carry no direct personal data such as a name or an email address.',
        'Contamos visitas y acciones básicas, como pruebas y partidas. Cada registro lleva un número aleatorio, la página y, en las visitas, el sitio del que vienes; la IP no se guarda. Ese conteo vale para todos. Los registros detallados de analítica y las solicitudes de anuncios solo ocurren con tu consentimiento, que puedes cambiar cuando quieras en la página de cookies. Los eventos de analítica no llevan datos personales directos, como nombre o correo.',
      ),
      trilingual(
        'Com o consentimento de analytics, registramos resultados resumidos dos testes, sessões, país aproximado, tipo de aparelho, sistema, navegador, uso da loja, recompensas e partidas do jogo. Quando disponível, a rede informa o nome da operadora. Não guardamos o IP, o modelo exato do aparelho nem o texto completo de identificação do navegador. Quem abre o jogo tem também um registro de suporte, com ou sem esse consentimento, com o ID de jogador, o tipo de aparelho, saldos e atividade. Contas conectadas têm ainda o e-mail e o progresso na nuvem. Só a administração acessa esses registros.',
        'With your analytics consent we record summarized test results, sessions, approximate country, type of device, system, browser, shop use, rewards and game runs. Where available, the network supplies the name of the provider. We don’t keep the IP, the exact device model or the browser’s full identification text. Anyone who opens the game also has a support record, with or without that consent, with the player ID, type of device, balances and activity. Connected accounts also have their email address and their progress in the cloud. Only the site’s administrators can see these records.',
        'Con tu consentimiento de analítica registramos resultados resumidos de las pruebas, sesiones, país aproximado, tipo de dispositivo, sistema, navegador, uso de la tienda, recompensas y partidas del juego. Cuando está disponible, la red informa el nombre del proveedor. No guardamos la IP, el modelo exacto del dispositivo ni el texto completo de identificación del navegador. Quien abre el juego tiene también un registro de soporte, con o sin ese consentimiento, con el ID de jugador, el tipo de dispositivo, saldos y actividad. Las cuentas conectadas tienen además el correo y el progreso en la nube. Solo los administradores acceden a estos registros.',
      ),
    ],
  },
  {
    title: trilingual('Anúncios do Google AdSense', 'Google AdSense ads', 'Anuncios de Google AdSense'),
    paragraphs: [
      trilingual<ReactNode>(
        <>
          Os anúncios do site vêm do Google AdSense. Fornecedores externos, entre eles o Google, usam cookies
          para mostrar anúncios com base nas suas visitas anteriores a este e a outros sites. O cookie de
          publicidade do Google permite que a empresa e os parceiros façam isso. Quando a publicidade está
          ativa no site, o código da rede vem com as páginas públicas, menos a do jogo, seja qual for a sua
          escolha; os espaços de anúncio só pedem anúncios com o seu consentimento. Para desativar a
          publicidade personalizada, use as{' '}
          <ExternalLink to={adPages.settings}>configurações de anúncios do Google</ExternalLink> ou{' '}
          <ExternalLink to={adPages.optOut} />. Veja também{' '}
          <ExternalLink to={adPages.dataUse}>como o Google usa os dados</ExternalLink>.
        </>,
        <>
          The site’s ads come from Google AdSense. Outside vendors, Google among them, use cookies to serve
          ads based on your earlier visits to this and other sites. Google’s advertising cookie lets it and
          its partners do so. When advertising is active on the site, the network’s code comes with every
          public page except the game’s, whatever you chose; the ad slots request ads only with your consent.
          To turn personalized advertising off, use{' '}
          <ExternalLink to={adPages.settings}>Google’s ad settings</ExternalLink> or{' '}
          <ExternalLink to={adPages.optOut} />. See also{' '}
          <ExternalLink to={adPages.dataUse}>how Google uses data</ExternalLink>.
        </>,
        <>
          Los anuncios del sitio vienen de Google AdSense. Proveedores externos, entre ellos Google, usan
          cookies para mostrar anuncios según tus visitas anteriores a este y a otros sitios. La cookie de
          publicidad de Google permite que Google y sus socios lo hagan. Cuando la publicidad está activa en
          el sitio, el código de la red viene con las páginas públicas, menos la del juego, sea cual sea tu
          elección; los espacios publicitarios solo piden anuncios con tu consentimiento. Para desactivar la
          publicidad personalizada, usa la{' '}
          <ExternalLink to={adPages.settings}>configuración de anuncios de Google</ExternalLink> o{' '}
          <ExternalLink to={adPages.optOut} />. Consulta también{' '}
          <ExternalLink to={adPages.dataUse}>cómo usa Google los datos</ExternalLink>.
        </>,
      ),
    ],
  },
  {
    title: trilingual('Compartilhamento', 'Sharing', 'Compartir'),
    paragraphs: [
      trilingual(
        'Os resultados dos seus testes só são passados adiante quando você mesmo usa os botões de compartilhar. No jogo, uma pontuação enviada ao ranking aparece com o apelido que você escolheu. Avaliações e pedidos de suporte ficam guardados com o ID de jogador e com o contato que você deixar, e só a administração os lê.',
        'Your test results are passed on only when you use the share buttons yourself. In the game, a score sent to the ranking appears with the nickname you chose. Ratings and support requests are stored with the player ID and any contact details you leave, and only the administrators read them.',
        'Los resultados de tus pruebas solo se comparten cuando tú mismo usas los botones de compartir. En el juego, una puntuación enviada al ranking aparece con el apodo que elegiste. Las opiniones y las solicitudes de soporte se guardan con el ID de jugador y con el contacto que dejes, y solo los administradores las leen.',
      ),
    ],
  },
  {
    title: trilingual('Os seus direitos', 'Your rights', 'Tus derechos'),
    paragraphs: [
      trilingual<ReactNode>(
        <>
          Com base na LGPD, a lei brasileira de proteção de dados, você pode pedir informações sobre o
          tratamento dos seus dados pelo e-mail <ContactLink />.
        </>,
        <>
          Under the applicable data-protection law, such as Brazil’s LGPD, you can ask how your data is
          processed by writing to <ContactLink />.
        </>,
        <>
          Según la ley de protección de datos aplicable, como la LGPD de Brasil, puedes pedir información
          sobre el tratamiento de tus datos escribiendo a <ContactLink />.
        </>,
      ),
    ],
  },
]

/** Shows the URL if there are no `children`. */
function ExternalLink({ to, children }: { to: string; children?: ReactNode }) {
  return (
    <a href={to} target="_blank" rel="noopener noreferrer">
      {children ?? to.replace(/^https?:\/\/|\/$/g, '')}
    </a>
  )
}

/**
 * Takes no props, so the same element fits into the middle of the sentence in each language, with
 * the full stop placed right after it by the caller. Like ExternalLink, it has to stay a function
 * declaration while it sits below privacySections: the array refers to both components as soon as
 * the module loads, and only hoisting makes them available by then. As a const arrow function in
 * this position, it would throw a ReferenceError on import. Moving the components above the array
 * would lift that restriction.
 */
function ContactLink() {
  // One setting supplies both the link target and the visible text, so the address a visitor reads
  // is the one the mail program receives, and it needs no translation. The setting must hold a
  // bare address, without a display name or its own mailto: prefix, because the prefix is added
  // here and the value is inserted without encoding. A question mark in it would start the header
  // part of the mail link, and what follows would no longer count as the address. The link opens
  // in place, without the new tab that ExternalLink asks for.
  return <a href={`mailto:${contactEmail}`}>{contactEmail}</a>
}
