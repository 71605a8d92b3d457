/*
 * Builds the texts and links with which a result is shared. The formatted figures and the score
 * label are also used by the picture, so text and picture agree.
 */
import type { SpeedTestResult } from '#engine/runSpeedTest.ts'
import { formatMetric } from '#shell/format.ts'
import { shareImageDate, siteName } from '#shell/heads.ts'
import { type Lang, localizePath, trilingual } from '#shell/languages.ts'
import { chatShareUrl, siteUrl } from '#shell/settings.ts'

export const scoreLabel = trilingual('Pontuação ZorboTest', 'ZorboTest Score', 'Puntuación ZorboTest')
const shareInviteLabel = trilingual('Teste a sua', 'Test yours', 'Prueba la tuya')

type SharedResult = Pick<SpeedTestResult, 'download' | 'upload' | 'ping' | 'jitter' | 'score'>

/** Returns the four figures, formatted for both the shared text and the shared picture. */
export function sharedMetrics({ download, upload, ping, jitter }: SharedResult, lang: Lang) {
  // The picture uses these keys as its row labels, in this order, so renaming or moving one
  // changes the picture too.
  return {
    Download: formatMetric(download, 'Mbps', undefined, lang),
    Upload: formatMetric(upload, 'Mbps', undefined, lang),
    Ping: formatMetric(ping, 'ms', 0, lang),
    Jitter: formatMetric(jitter, 'ms', 0, lang),
  }
}

export function buildShareText(result: SharedResult, verdictTitle: string, lang: Lang = 'pt'): string {
  const metrics = sharedMetrics(result, lang)
  // A missing score leaves an empty string, which `filter(Boolean)` drops before the lines are
  // joined.
  return [
    `${siteName}: ${verdictTitle}`,
    `⬇️ Download: ${metrics.Download}`,
    `⬆️ Upload: ${metrics.Upload}`,
    `📶 Ping: ${metrics.Ping} · Jitter: ${metrics.Jitter}`,
    result.score === null ? '' : `${scoreLabel[lang]}: ${result.score}/100`,
    `${shareInviteLabel[lang]}: ${shareUrl(lang)}`,
  ]
    .filter(Boolean)
    .join('\n')
}

/**
 * Falls back from the configured address to the page's origin, and to a bare path where there is
 * no `location`.
 */
export function shareUrl(lang: Lang = 'pt', base = siteUrl || globalThis.location?.origin || ''): string {
  // The localized path brings its own slash, so one at the end of the base is removed.
  return `${base.replace(/\/$/, '')}${localizePath('/', lang)}?ref=share&v=${shareImageDate}`
}

export function whatsAppShareLink(text: string): string {
  // Encoding keeps line breaks, and the `&` in the link, inside the `text` parameter.
  return `${chatShareUrl}?text=${encodeURIComponent(text)}`
}
