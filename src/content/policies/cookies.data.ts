/*
 * Supplies the names of three cookie categories and the sections that explain them, in Portuguese,
 * English and Spanish. The sections take their titles from the category names, so a renamed
 * category changes its heading as well.
 */
import { trilingual } from '#shell/languages.ts'

/**
 * The Spanish adjective is feminine and the Portuguese one masculine, to agree with the word for
 * cookies in each language. Keep that agreement when rewording a label.
 */
export const cookieKinds = {
  needed: trilingual('Necessários', 'Essential', 'Necesarias'),
  analytics: trilingual('Analytics', 'Analytics', 'Analítica'),
  ads: trilingual('Publicidade', 'Advertising', 'Publicidad'),
}

/**
 * The analytics text says that the simple count of visits, tests and games runs whatever the
 * visitor chooses. The privacy policy says the same, so change both together.
 */
export const cookieSections = [
  {
    title: cookieKinds.needed,
    paragraphs: [
      trilingual(
        'Guardam o tema claro ou escuro, o histórico de testes deste aparelho e as suas escolhas de privacidade. Sem eles, o site não funciona como deveria.',
        'They keep the light or dark theme, this device’s test history and your privacy choices. Without them, the site doesn’t work as it should.',
        'Guardan el tema claro u oscuro, el historial de pruebas de este dispositivo y tus preferencias de privacidad. Sin ellas, el sitio no funciona como debería.',
      ),
    ],
  },
  {
    title: cookieKinds.analytics,
    paragraphs: [
      trilingual(
        'Mostram quais ferramentas são mais usadas, sem identificar você diretamente. A contagem simples de visitas, testes e partidas, feita com um número aleatório, não depende desta escolha.',
        'They show which tools are used most, without identifying you directly. The simple count of visits, tests and games, made with a random number, doesn’t depend on this choice.',
        'Muestran qué herramientas se usan más, sin identificarte directamente. El conteo simple de visitas, pruebas y partidas, hecho con un número aleatorio, no depende de esta elección.',
      ),
    ],
  },
  {
    title: cookieKinds.ads,
    paragraphs: [
      trilingual(
        'Permitem os anúncios que mantêm o serviço gratuito. Os parceiros de publicidade podem criar cookies próprios.',
        'They allow the ads that keep the service free. Advertising partners may set cookies of their own.',
        'Permiten los anuncios que mantienen gratis el servicio. Los socios publicitarios pueden crear sus propias cookies.',
      ),
    ],
  },
]
