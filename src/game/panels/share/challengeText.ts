import type { RunStats } from '#game/world/sim/types.ts'
import { type Lang, trilingual } from '#shell/languages.ts'
import { parseUrl } from '#shell/parseUrl.ts'
import { isPreviewHost } from '#shell/previewHost.ts'
import { defaultSiteUrl, siteUrl } from '#shell/settings.ts'

const sentences = trilingual(
  'Subi {height} m no Zorbo Climb ({score} pontos){place}! Duvido você bater meu recorde:',
  "I climbed {height} m in Zorbo Climb ({score} points){place}! Bet you can't beat my record:",
  '¡Subí {height} m en Zorbo Climb ({score} puntos){place}! A que no superas mi récord:',
)
const places = trilingual(
  ' e fiquei em #{n} no ranking',
  ' and placed #{n} in the ranking',
  ' y quedé #{n} en el ranking',
)

/** Returns the text that players share together with the picture of their run. */
export function challengeText(
  stats: Pick<RunStats, 'height' | 'score'>,
  lang: Lang,
  place?: number | null,
): string {
  const sentence = sentences[lang]
    .replace('{height}', stats.height.toLocaleString(lang))
    .replace('{score}', stats.score.toLocaleString(lang))
    .replace('{place}', place ? places[lang].replace('{n}', String(place)) : '')
  return `${sentence} ${siteAddress()}`
}

/** Returns a URL where the picture's recipients can play the game. */
export function siteAddress(): string {
  const link = siteUrl || (typeof location === 'undefined' ? '' : location.origin)
  return isPublicUrl(link) ? link : defaultSiteUrl
}

function isPublicUrl(link: string): boolean {
  const url = parseUrl(link)
  return url !== null && !/localhost|127\.0\.0\.1/.test(link) && !isPreviewHost(url.hostname)
}

/** Returns the site's URL without its protocol, `www.` and trailing slash. */
export function siteAddressLabel(): string {
  return siteAddress()
    .replace(/^https?:\/\//, '')
    .replace(/^www\./, '')
    .replace(/\/$/, '')
}
