/*
 * Builds the home page's head for one language. `buildHead` receives the title and description in
 * all three languages, but the questions only in the requested one. Two blocks of structured data
 * are then added to the `scripts` of the object it returned, and that same object goes back to the
 * caller.
 */
import { homeFaq } from '#content/faq.ts'
import { absoluteUrl, buildHead, jsonLd, type PageHead, publicSiteUrl, siteName } from '#shell/heads.ts'
import { type Lang, localizePath, trilingual } from '#shell/languages.ts'

const title = trilingual(
  'Teste de velocidade de internet sem cadastro | ZorboTest',
  'Internet speed test with no sign-up | ZorboTest',
  'Prueba de velocidad de internet sin registro | ZorboTest',
)
const description = trilingual(
  'Meça velocidade, ping, jitter e estabilidade e veja se sua internet serve para jogos, streaming, chamadas e home office. Sem cadastro, com histórico local.',
  'Measure speed, ping, jitter and stability and see whether your internet is good for gaming, streaming, calls and remote work. No sign-up, with local history.',
  'Mide velocidad, ping, jitter y estabilidad y descubre si tu internet sirve para juegos, streaming, llamadas y teletrabajo. Sin registro, con historial local.',
)

export function homeHead(lang: Lang): PageHead {
  const head = buildHead({ title, description, path: '/', faq: homeFaq(lang) }, lang)
  // Only Portuguese gets a region: 'pt' becomes 'pt-BR', while the other languages go out as they
  // are.
  const inLanguage = lang === 'pt' ? 'pt-BR' : lang
  // The site and the organization keep this one URL in every language, whereas the application's
  // URL below follows `lang`.
  const site = `${publicSiteUrl}/`
  head.scripts.push(
    jsonLd({
      '@type': 'WebApplication',
      name: siteName,
      url: absoluteUrl(localizePath('/', lang)),
      applicationCategory: 'UtilitiesApplication',
      operatingSystem: 'Any',
      inLanguage,
      offers: { '@type': 'Offer', price: '0', priceCurrency: 'BRL' },
    }),
    jsonLd([
      { '@type': 'WebSite', name: siteName, url: site, inLanguage },
      { '@type': 'Organization', name: siteName, url: site, logo: `${publicSiteUrl}/icon-512.png` },
    ]),
  )
  return head
}
