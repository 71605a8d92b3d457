/*
 * Describes the guides as plain data: how each is addressed, named and summarized, which tool it
 * sends the reader to, and which guides come next. The slug ties everything together, since a
 * record identifies itself with it and names its neighbors by it, and the compiler rejects a
 * reference to a slug outside the union. Texts for readers hold all three languages at once, and a
 * single one is chosen only when they are shown. That is why the same record serves a page before
 * and after a change of language.
 */
import { type LocalizedString, trilingual } from '#shell/languages.ts'

/**
 * A slug is part of the guide's public address, so renaming one breaks existing links to it, even
 * if the code still compiles. The words are Portuguese in English and Spanish addresses too: the
 * English page of the ping guide is /en/guias/o-que-e-ping. A new guide needs its slug here, a
 * record in guideCards, and an entry in guideSourceIds, because the guide page reads the length of
 * that entry while rendering and would throw if there were none. The slug is also the React key in
 * lists of guides and the value by which openings are reported, so a renamed guide is counted
 * under a new name.
 */
export type GuideSlug =
  | 'como-saber-se-minha-internet-e-boa'
  | 'como-testar-a-velocidade-da-internet'
  | 'o-que-e-ping'
  | 'o-que-e-jitter'
  | 'o-que-e-perda-de-pacotes'
  | 'por-que-minha-internet-esta-lenta'
  | 'wifi-ou-cabo'
  | '24-ghz-ou-5-ghz'
  | 'quantos-mbps-para-netflix-4k'
  | 'quantos-mbps-para-jogar'
  | 'qual-internet-preciso-home-office'
  | 'por-que-a-velocidade-varia'
  | 'por-que-a-internet-fica-lenta-a-noite'
  | 'como-melhorar-o-wifi'
  | 'mbps-x-mb-s'
  | 'dns-o-que-e'

/**
 * The guide data used in links, in lists and in the page's `<head>`. The text is loaded only when the guide is opened.
 */
export interface GuideCard {
  /** The path segment after `/guias/`, the same in every language. */
  slug: GuideSlug
  /**
   * Appears as the main heading and the end of the breadcrumb on the guide's page, and as the link
   * text in the index and under related guides. It therefore has to make sense alone, without the
   * description, which the related links leave out. The page's test follows the link to the jitter
   * guide by its full English title and then expects the same words as the heading, so a change to
   * that title has to be made in the test as well.
   */
  title: LocalizedString
  /** Used as the introduction, in the list of guides, and as the meta description. */
  description: LocalizedString
  /**
   * The link at the end of the guide. The label belongs to the guide and not to the target, since
   * guides with the same target invite the reader in different words: three lead to /teste-ping,
   * with the English labels "Measure my ping", "Measure ping and jitter" and "Test ping for
   * gaming". The page adds an arrow after the label, so the label itself has none. The target is
   * limited to the paths in GuideTarget, so a link to another page first needs its path added
   * there; a misspelt path doesn't compile.
   */
  cta: { to: GuideTarget; label: LocalizedString }
  /**
   * The tuple type demands exactly three guides, so two or four don't compile, and the row of
   * three columns on the guide's page is always filled. The three must differ from each other,
   * because their slugs are the React keys of that row, and from the guide's own slug, which would
   * link the page to itself. The relation goes one way and isn't completed automatically: the DNS
   * guide names the ping guide, but the ping guide doesn't name it back. A guide that should be
   * reachable from another has to be entered in that other guide's record.
   */
  related: readonly [GuideSlug, GuideSlug, GuideSlug]
}

/** The path of a page to which guides link, without language prefix. */
type GuideTarget =
  | '/'
  | '/teste-ping'
  | '/teste-perda-pacotes'
  | '/teste-estabilidade'
  | '/qual-internet-preciso'
  | '/calculadora-mbps'

/**
 * Each slug of GuideSlug has one record here, in the same order as in the union. The array type
 * checks the slugs it finds but not that all are present or that none occurs twice, so both lists
 * must be extended together. The three versions of a text state the same facts, and a changed
 * figure, such as the 15 Mbps per screen, has to be changed in each. Number formats follow the
 * language: 2,4 GHz in Portuguese and Spanish, 2.4 GHz in English, and plain 24 in the slug. By
 * the rule in the Mbps guide, 100 Mbps divided by 8 gives 12.5 MB/s.
 */
export const guideCards: readonly GuideCard[] = [
  {
    slug: 'como-saber-se-minha-internet-e-boa',
    title: trilingual(
      'Como saber se minha internet é boa?',
      'How do I know if my internet is good?',
      '¿Cómo saber si mi internet es buena?',
    ),
    description: trilingual(
      'Boa é a internet que aguenta a sua rotina. Veja quais números olhar e como tirar uma conclusão.',
      'Good internet is internet that keeps up with your day. See which numbers to read and how to decide.',
      'Buena es la internet que aguanta tu rutina. Mira qué números leer y cómo sacar una conclusión.',
    ),
    cta: {
      to: '/',
      label: trilingual('Fazer o teste completo', 'Run the full test', 'Hacer la prueba completa'),
    },
    related: ['o-que-e-ping', 'qual-internet-preciso-home-office', 'por-que-a-velocidade-varia'],
  },
  {
    slug: 'como-testar-a-velocidade-da-internet',
    title: trilingual(
      'Como testar a velocidade da internet do jeito certo',
      'How to test your internet speed the right way',
      'Cómo medir bien la velocidad de tu internet',
    ),
    description: trilingual(
      'O teste leva menos de meio minuto. O segredo está em preparar o aparelho e comparar direito.',
      'The test takes under half a minute. The secret lies in preparing the device and comparing fairly.',
      'La prueba dura menos de medio minuto. El secreto está en preparar el dispositivo y comparar bien.',
    ),
    cta: { to: '/', label: trilingual('Testar agora', 'Test now', 'Probar ahora') },
    related: ['wifi-ou-cabo', 'por-que-a-velocidade-varia', 'mbps-x-mb-s'],
  },
  {
    slug: 'o-que-e-ping',
    title: trilingual(
      'O que é ping e qual valor é bom?',
      'What is ping, and what is a good value?',
      '¿Qué es el ping y qué valor es bueno?',
    ),
    description: trilingual(
      'Ping é o tempo que um pedido leva para ir e voltar. Saiba que valores são bons e como baixar o seu.',
      'Ping is how long a request takes to get there and back. Learn what is good and how to lower yours.',
      'El ping es lo que tarda una solicitud en ir y volver. Aprende qué valores son buenos y cómo bajar el tuyo.',
    ),
    cta: { to: '/teste-ping', label: trilingual('Medir meu ping', 'Measure my ping', 'Medir mi ping') },
    related: ['o-que-e-jitter', 'quantos-mbps-para-jogar', 'o-que-e-perda-de-pacotes'],
  },
  {
    slug: 'o-que-e-jitter',
    title: trilingual(
      'O que é jitter e por que ele estraga chamadas?',
      'What is jitter, and why does it ruin calls?',
      '¿Qué es el jitter y por qué arruina las llamadas?',
    ),
    description: trilingual(
      'Jitter é o ping que não para quieto. Faça a conta com cinco números e descubra de onde ele vem.',
      'Jitter is ping that won’t sit still. Do the math with five numbers and find out where it comes from.',
      'El jitter es un ping que no se queda quieto. Haz la cuenta con cinco números y descubre de dónde viene.',
    ),
    cta: {
      to: '/teste-ping',
      label: trilingual('Medir ping e jitter', 'Measure ping and jitter', 'Medir ping y jitter'),
    },
    related: ['o-que-e-ping', 'o-que-e-perda-de-pacotes', 'como-melhorar-o-wifi'],
  },
  {
    slug: 'o-que-e-perda-de-pacotes',
    title: trilingual('O que é perda de pacotes?', 'What is packet loss?', '¿Qué es la pérdida de paquetes?'),
    description: trilingual(
      'Quando parte dos dados não chega, a voz corta e o jogo pula. Veja como medir e onde procurar a falha.',
      'When some data never arrives, voices cut out and games skip. See how to measure it and where to look.',
      'Cuando parte de los datos no llega, la voz se corta y el juego salta. Mira cómo medirlo y dónde buscar.',
    ),
    cta: {
      to: '/teste-perda-pacotes',
      label: trilingual('Testar perda de pacotes', 'Test packet loss', 'Medir la pérdida de paquetes'),
    },
    related: ['o-que-e-jitter', 'o-que-e-ping', 'wifi-ou-cabo'],
  },
  {
    slug: 'por-que-minha-internet-esta-lenta',
    title: trilingual(
      'Por que minha internet está lenta?',
      'Why is my internet slow?',
      '¿Por qué mi internet está lenta?',
    ),
    description: trilingual(
      'É só um aparelho ou a casa inteira? Essa pergunta corta metade das causas. Siga o resto da investigação.',
      'Is it one device or the whole home? That question rules out half the causes. Follow the trail from there.',
      '¿Es un solo dispositivo o toda la casa? Esa pregunta descarta la mitad de las causas. Sigue la pista.',
    ),
    cta: {
      to: '/',
      label: trilingual('Diagnosticar minha internet', 'Diagnose my internet', 'Diagnosticar mi internet'),
    },
    related: ['como-melhorar-o-wifi', 'por-que-a-internet-fica-lenta-a-noite', 'wifi-ou-cabo'],
  },
  {
    slug: 'wifi-ou-cabo',
    title: trilingual(
      'Wi-Fi ou cabo: qual é melhor?',
      'Wi-Fi or cable: which is better?',
      'Wi-Fi o cable: ¿cuál es mejor?',
    ),
    description: trilingual(
      'O cabo dá constância; o Wi-Fi, liberdade. Saiba quais aparelhos merecem um fio e como comparar os dois.',
      'Cable brings consistency; Wi-Fi brings freedom. Learn which devices deserve a wire and how to compare.',
      'El cable da constancia; el Wi-Fi, libertad. Descubre qué dispositivos merecen un cable y cómo comparar.',
    ),
    cta: {
      to: '/teste-estabilidade',
      label: trilingual('Comparar estabilidade', 'Compare stability', 'Comparar la estabilidad'),
    },
    related: ['24-ghz-ou-5-ghz', 'como-melhorar-o-wifi', 'quantos-mbps-para-jogar'],
  },
  {
    slug: '24-ghz-ou-5-ghz',
    title: trilingual(
      'Wi-Fi de 2,4 GHz ou 5 GHz: qual usar?',
      '2.4 GHz or 5 GHz Wi-Fi: which should you use?',
      'Wi-Fi de 2,4 GHz o 5 GHz: ¿cuál usar?',
    ),
    description: trilingual(
      'Uma faixa atravessa paredes, a outra corre mais. Descubra a melhor para cada cômodo e cada aparelho.',
      'One band gets through walls, the other is faster. Find the best one for each room and device.',
      'Una banda atraviesa paredes, la otra es más rápida. Descubre la mejor para cada cuarto y dispositivo.',
    ),
    cta: { to: '/', label: trilingual('Testar cada rede', 'Test each network', 'Probar cada red') },
    related: ['como-melhorar-o-wifi', 'wifi-ou-cabo', 'por-que-minha-internet-esta-lenta'],
  },
  {
    slug: 'quantos-mbps-para-netflix-4k',
    title: trilingual(
      'Quantos Mbps para assistir Netflix em 4K?',
      'How many Mbps do you need for Netflix in 4K?',
      '¿Cuántos Mbps se necesitan para Netflix en 4K?',
    ),
    description: trilingual(
      'O serviço recomenda 15 Mbps por tela. Some o resto da casa e veja por que a imagem pode não ser 4K.',
      'The service recommends 15 Mbps per screen. Add the rest of the household and see what else 4K depends on.',
      'El servicio recomienda 15 Mbps por pantalla. Suma el resto de la casa y mira qué más exige el 4K.',
    ),
    cta: {
      to: '/qual-internet-preciso',
      label: trilingual('Calcular para minha casa', 'Estimate for my household', 'Estimar para mi casa'),
    },
    related: ['mbps-x-mb-s', 'por-que-a-internet-fica-lenta-a-noite', 'como-saber-se-minha-internet-e-boa'],
  },
  {
    slug: 'quantos-mbps-para-jogar',
    title: trilingual(
      'Quantos Mbps preciso para jogar online?',
      'How many Mbps do I need for online gaming?',
      '¿Cuántos Mbps necesito para jugar en línea?',
    ),
    description: trilingual(
      'A partida quase não usa banda; baixar o jogo usa muita. Entenda o que conta em cada situação.',
      'A match uses almost no bandwidth; downloading the game uses plenty. See what counts in each case.',
      'La partida casi no usa ancho de banda; descargar el juego usa mucho. Entiende qué cuenta en cada caso.',
    ),
    cta: {
      to: '/teste-ping',
      label: trilingual('Testar ping para jogos', 'Test ping for gaming', 'Medir el ping para juegos'),
    },
    related: ['o-que-e-ping', 'o-que-e-jitter', 'wifi-ou-cabo'],
  },
  {
    slug: 'qual-internet-preciso-home-office',
    title: trilingual(
      'Qual internet preciso para home office?',
      'What internet do I need to work from home?',
      '¿Qué internet necesito para el teletrabajo?',
    ),
    description: trilingual(
      'Reunião sem congelar depende mais de upload e constância do que de um plano enorme. Faça a sua conta.',
      'Meetings that don’t freeze need upload and consistency more than a huge plan. Work out your own number.',
      'Una reunión sin cortes pide más subida y constancia que un plan enorme. Haz tu propia cuenta.',
    ),
    cta: {
      to: '/',
      label: trilingual('Testar para home office', 'Test for remote work', 'Medir mi conexión'),
    },
    related: ['o-que-e-jitter', 'wifi-ou-cabo', 'como-saber-se-minha-internet-e-boa'],
  },
  {
    slug: 'por-que-a-velocidade-varia',
    title: trilingual(
      'Por que a velocidade da internet varia?',
      'Why does internet speed vary?',
      '¿Por qué varía la velocidad de internet?',
    ),
    description: trilingual(
      'Dois testes seguidos quase nunca dão o mesmo número. Saiba separar a oscilação normal do defeito.',
      'Two tests in a row almost never give the same number. Learn to tell normal swings from a fault.',
      'Dos pruebas seguidas casi nunca dan el mismo número. Aprende a distinguir lo normal de una falla.',
    ),
    cta: {
      to: '/teste-estabilidade',
      label: trilingual('Medir a variação', 'Measure the variation', 'Medir la variación'),
    },
    related: [
      'por-que-a-internet-fica-lenta-a-noite',
      'como-testar-a-velocidade-da-internet',
      'wifi-ou-cabo',
    ],
  },
  {
    slug: 'por-que-a-internet-fica-lenta-a-noite',
    title: trilingual(
      'Por que a internet fica lenta à noite?',
      'Why does the internet get slow at night?',
      '¿Por qué internet se pone lenta de noche?',
    ),
    description: trilingual(
      'À noite o bairro inteiro se conecta ao mesmo tempo. Veja como confirmar se é isso e a quem recorrer.',
      'In the evening the whole neighborhood goes online at once. See how to confirm it and whom to call.',
      'De noche todo el barrio se conecta a la vez. Mira cómo confirmar si es eso y a quién acudir.',
    ),
    cta: {
      to: '/',
      label: trilingual('Testar agora e comparar', 'Test now and compare', 'Probar ahora y comparar'),
    },
    related: ['por-que-a-velocidade-varia', 'por-que-minha-internet-esta-lenta', 'como-melhorar-o-wifi'],
  },
  {
    slug: 'como-melhorar-o-wifi',
    title: trilingual(
      'Como melhorar o Wi-Fi de casa',
      'How to improve your home Wi-Fi',
      'Cómo mejorar el Wi-Fi de tu casa',
    ),
    description: trilingual(
      'Mude o roteador de lugar antes de comprar outro. Um roteiro que começa pelo que é de graça.',
      'Move the router before you buy a new one. A step-by-step plan that starts with what costs nothing.',
      'Mueve el router antes de comprar otro. Un plan paso a paso que empieza por lo que es gratis.',
    ),
    cta: {
      to: '/',
      label: trilingual('Testar antes e depois', 'Test before and after', 'Probar antes y después'),
    },
    related: ['24-ghz-ou-5-ghz', 'wifi-ou-cabo', 'por-que-minha-internet-esta-lenta'],
  },
  {
    slug: 'mbps-x-mb-s',
    title: trilingual(
      'Mbps x MB/s: qual é a diferença?',
      'Mbps vs MB/s: what is the difference?',
      'Mbps vs MB/s: ¿cuál es la diferencia?',
    ),
    description: trilingual(
      'Um byte tem 8 bits. Divida os Mbps por 8 e descubra quanto tempo o seu download vai levar.',
      'A byte has 8 bits. Divide Mbps by 8 and find out how long your download is going to take.',
      'Un byte tiene 8 bits. Divide los Mbps entre 8 y descubre cuánto va a tardar tu descarga.',
    ),
    cta: {
      to: '/calculadora-mbps',
      label: trilingual('Abrir a calculadora', 'Open the calculator', 'Abrir la calculadora'),
    },
    related: [
      'quantos-mbps-para-netflix-4k',
      'como-testar-a-velocidade-da-internet',
      'como-saber-se-minha-internet-e-boa',
    ],
  },
  {
    slug: 'dns-o-que-e',
    title: trilingual(
      'DNS: o que é e quando vale a pena trocar?',
      'DNS: what is it, and when is it worth changing?',
      'DNS: qué es y cuándo vale la pena cambiarlo',
    ),
    description: trilingual(
      'O DNS acha o endereço dos sites, mas não deixa o plano mais rápido. Veja quando a troca resolve.',
      'DNS finds the addresses of websites but won’t make your plan faster. See when a change helps.',
      'El DNS encuentra la dirección de los sitios, pero no acelera tu plan. Descubre cuándo conviene cambiarlo.',
    ),
    cta: {
      to: '/',
      label: trilingual('Testar minha conexão', 'Test my connection', 'Probar mi conexión'),
    },
    related: ['por-que-minha-internet-esta-lenta', 'o-que-e-ping', 'como-melhorar-o-wifi'],
  },
]
