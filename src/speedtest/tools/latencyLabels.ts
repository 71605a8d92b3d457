/*
 * Turns a latency in milliseconds into words: a general rating with a level, and a separate label
 * for games. Both tables are searched from the top for the first row whose limit lies above the
 * value, so their rows must stay in ascending order.
 */
import { type Lang, trilingual } from '#shell/languages.ts'

/**
 * Limits are exclusive: 39.9 ms gets level 5, but 40 ms gets level 4. The scale skips level 2.
 */
const ratings = [
  { belowMs: 40, level: 5, label: trilingual('Excelente', 'Excellent', 'Excelente') },
  { belowMs: 80, level: 4, label: trilingual('Boa', 'Good', 'Buena') },
  { belowMs: 150, level: 3, label: trilingual('Regular', 'Fair', 'Regular') },
  { belowMs: Number.POSITIVE_INFINITY, level: 1, label: trilingual('Alta', 'High', 'Alta') },
]

const gameLabels = [
  { belowMs: 40, label: trilingual('Competitivo', 'Competitive', 'Competitivo') },
  { belowMs: 80, label: trilingual('Fluido', 'Smooth', 'Fluido') },
  { belowMs: 150, label: trilingual('Aceitável', 'Playable', 'Aceptable') },
  {
    belowMs: Number.POSITIVE_INFINITY,
    label: trilingual('Desvantagem', 'Disadvantage', 'Desventaja'),
  },
]

export function rateLatency(ms: number, lang: Lang): { label: string; level: number } {
  // The infinite limit of the last row matches any finite latency, which is why `find` can be
  // followed by `!`.
  const { label, level } = ratings.find(({ belowMs }) => ms < belowMs)!
  return { label: label[lang], level }
}

/** Describes how suitable a latency is for competitive games. */
export function gamePingLabel(ms: number, lang: Lang): string {
  return gameLabels.find(({ belowMs }) => ms < belowMs)!.label[lang]
}
