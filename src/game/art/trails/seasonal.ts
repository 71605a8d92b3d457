import type { TrailArt } from './trailArt.ts'

/** The trails of the seasons. */
export const seasonal = {} satisfies Record<string, TrailArt>
