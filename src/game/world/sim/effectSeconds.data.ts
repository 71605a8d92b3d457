/** How long effects last that the rules begin and the drawing follows to their end. */
export const effectSeconds = {
  /** A somersault after a PERFECT landing. */
  spin: 0.55,
  wingFlap: 0.55,
  seismicWave: 0.7,
  /** The rush on a warp platform as he sinks into it. */
  warpStart: 0.5,
  nova: 1.4,
  hitShake: 0.18,
} as const
