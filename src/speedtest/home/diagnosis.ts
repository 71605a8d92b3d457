import { diagnosisLimits as limits } from '#engine/figures.ts'
import type { SpeedMetrics } from '#engine/score.ts'
import { type Lang, trilingual } from '#shell/languages.ts'
import { type DiagnosisItem, diagnosisTexts } from './diagnosisTexts.data.ts'

const oneDecimal = (value: number) => (Math.round(value * 10) / 10).toFixed(1)
const whole = (value: number) => String(Math.round(value))

/** The limits beyond which a metric is reported as weak, in the order shown to visitors. */
const rules = [
  { metric: 'download', found: (mbps: number) => mbps < limits.download, write: oneDecimal },
  { metric: 'upload', found: (mbps: number) => mbps < limits.upload, write: oneDecimal },
  { metric: 'ping', found: (ms: number) => ms > limits.ping, write: whole },
  { metric: 'jitter', found: (ms: number) => ms > limits.jitter, write: whole },
  { metric: 'packetLoss', found: (percent: number) => percent > limits.packetLoss, write: oneDecimal },
  { metric: 'stability', found: (points: number) => points < limits.stability, write: whole },
] as const

/** Returns likely causes and tips for weak metrics. Metrics that were not measured are skipped. */
export function diagnose(metrics: SpeedMetrics, lang: Lang = 'pt'): DiagnosisItem[] {
  return rules.flatMap(({ metric, found, write }) => {
    const value = metrics[metric]
    if (value === null || !found(value)) return []
    const item = diagnosisTexts[metric][lang]
    return { ...item, text: item.text.replace('{v}', write(value)) }
  })
}

const badges = {
  gaming: trilingual(
    'Conexão gamer competitiva',
    'Competitive gaming connection',
    'Conexión gamer competitiva',
  ),
  video: trilingual('Pronta para 4K', 'Ready for 4K', 'Lista para 4K'),
  calls: trilingual('Boa para chamadas', 'Good for calls', 'Buena para llamadas'),
}

/** Returns praise for the share image, or null if the connection isn't good enough. */
export function resultBadge(metrics: SpeedMetrics, lang: Lang): string | null {
  const download = metrics.download ?? 0
  const ping = metrics.ping ?? Number.POSITIVE_INFINITY
  const jitter = metrics.jitter ?? 99
  if (ping < 40 && jitter < 10 && download >= 25) return badges.gaming[lang]
  if (download >= 25) return badges.video[lang]
  return download >= 5 && ping < 150 ? badges.calls[lang] : null
}
