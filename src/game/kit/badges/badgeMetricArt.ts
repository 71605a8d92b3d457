/*
 * Picks the motif for a metric: first from a fixed table, then from a table of functions that take
 * the stage, and otherwise a book drawn for that stage.
 */
import { artBook } from './artShapes.ts'
import type { BadgeArt } from './badgeArt.ts'
import { artPoly, artRoundRect, figures } from './figures.ts'
import { BADGE_LEVEL_ART } from './levelArt.ts'
import { BADGE_STATIC_ART } from './staticArt.ts'

export function badgeMetricArt(subject: string, stage: number): BadgeArt {
  return BADGE_STATIC_ART[subject] ?? BADGE_LEVEL_ART[subject]?.(stage) ?? fallbackArt(stage)
}

/** Returns the motif for metrics that don't have their own: a book. */
function fallbackArt(stage: number): BadgeArt {
  // Stage 0 gives one bar at x 21; from stage 5 on, six bars end at x 41.
  const bars = Array.from({ length: Math.min(stage, 5) + 1 }, (_, n) => artRoundRect(21 + 4 * n, 38, 2, 6))
  return {
    c: 'violet',
    p: figures(artBook, artPoly(32, 16, 37, 25, 32, 34, 27, 25)),
    detail: figures(...bars),
  }
}
