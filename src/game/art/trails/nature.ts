import type { TrailArt } from './trailArt.ts'

/** What grows, falls, burns and flies. */
export const nature = {} satisfies Record<string, TrailArt>
