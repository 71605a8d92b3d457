import { keysOf } from '#shell/keysOf.ts'
import { minScoredMetrics, scoreFigures } from './figures.ts'

/** A test's measurements. Metrics that couldn't be measured are null. */
export interface SpeedMetrics {
  /** Megabits per second. */
  download: number | null
  upload: number | null
  /** Milliseconds. */
  ping: number | null
  jitter: number | null
  /** Percent. */
  packetLoss: number | null
  /** From 0 to 100. */
  stability: number | null
}

/**
 * Returns one score for the whole connection, from 0 to 100. The weight of missing metrics is shared among the others.
 */
export function computeScore(metrics: SpeedMetrics): number | null {
  let measured = 0
  let points = 0
  let weights = 0
  for (const key of keysOf(scoreFigures)) {
    const value = metrics[key]
    if (value === null) continue
    const { weight, worst, best, logarithmic } = scoreFigures[key]
    const scale = logarithmic ? (rate: number) => Math.log10(Math.max(rate, 1)) : (amount: number) => amount
    const part = (scale(value) - scale(worst)) / (scale(best) - scale(worst))
    measured += 1
    points += weight * Math.min(1, Math.max(0, part))
    weights += weight
  }
  return measured < minScoredMetrics ? null : Math.round((100 * points) / weights)
}

/**
 * Returns whether the connection as a whole can be graded, which requires both speeds. One may be missing because the
 * connection is very slow or a filter blocks the test, and the score without it could be too high.
 */
export function isGradable({ download, upload }: SpeedMetrics): boolean {
  return download !== null && upload !== null
}
