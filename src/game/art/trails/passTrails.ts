import type { TrailArt } from './trailArt.ts'

/** The trails that the season pass gives. */
export const passTrails = {} satisfies Record<string, TrailArt>
