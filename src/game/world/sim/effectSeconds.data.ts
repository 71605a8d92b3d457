/** Durations of effects that the simulation starts and the drawing code animates. */
export const effectSeconds = {
  /** The somersault after a PERFECT landing. */
  spin: 0.55,
  wingFlap: 0.55,
  seismicWave: 0.7,
  /** How long a warp platform's surface flows faster as the hero sinks into it. */
  warpStart: 0.5,
  nova: 1.4,
  hitShake: 0.18,
} as const
