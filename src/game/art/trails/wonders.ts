import type { TrailArt } from './trailArt.ts'

/** Planets, runes and what else is no part of everyday life. */
export const wonders = {} satisfies Record<string, TrailArt>
