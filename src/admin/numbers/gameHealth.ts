import type { DatedRow } from '#admin/cache/readRows.ts'

/** A run as stored in the ranking. */
export interface RankedRun extends DatedRow {
  height: number
  style: string | null
  relics: unknown
  /** Whether it was a Roguelike run, not a Classic one. */
  adv: boolean
}

/** How many runs of each ranking are read, the newest first. */
export const maxRuns = 5000

type LabelledCounts = (readonly [label: string, count: number])[]

/** The lower limits of the height bands, in metres. The last band has no upper limit. */
const HEIGHT_BANDS = [0, 100, 250, 500, 1000, 2000, 4000, 7000]

const styleLabels = [
  ['off', 'Padrão (vetor)'],
  ['pixel', 'Pixel art'],
  ['crt', 'Pixel + CRT'],
  ['vcrt', 'Padrão + CRT'],
] as const

export function medianHeight(runs: readonly RankedRun[]): number {
  const heights = runs.map(({ height }) => height).sort((a, b) => a - b)
  return heights[Math.floor(heights.length / 2)] ?? 0
}

export function runsByBand(runs: readonly RankedRun[]): LabelledCounts {
  return HEIGHT_BANDS.map((low, band) => {
    const high = HEIGHT_BANDS[band + 1]
    const inBand = runs.filter(({ height }) => height >= low && (high === undefined || height < high))
    return [high === undefined ? `${low}+ m` : `${low}–${high} m`, inBand.length]
  })
}

/** Compares the modes over the same time: if a ranking has `maxRuns`, older runs of the other one don't count. */
export function runsByMode(runs: readonly RankedRun[]): LabelledCounts {
  const starts = [false, true].map((mode) => runs.filter(({ adv }) => adv === mode)[maxRuns - 1]?.created_at)
  const compared = runs.filter(({ created_at }) => starts.every((start = '') => created_at >= start))
  const roguelike = compared.filter(({ adv }) => adv).length
  return [
    ['Clássico', compared.length - roguelike],
    ['Roguelike', roguelike],
  ]
}

export function runsByStyle(runs: readonly RankedRun[]): LabelledCounts {
  return styleLabels.map(([id, label]) => [label, runs.filter(({ style }) => (style || 'off') === id).length])
}

/** Returns how many runs used each relic, the most popular relic first. */
export function runsByRelic(runs: readonly RankedRun[]): LabelledCounts {
  const counts = new Map<string, number>()
  for (const { relics } of runs) {
    for (const id of Array.isArray(relics) ? relics : []) {
      const label = String(id).replace(/^relic_/, '')
      counts.set(label, (counts.get(label) ?? 0) + 1)
    }
  }
  return [...counts].sort(([, a], [, b]) => b - a)
}
