import { effectSeconds } from '#game/world/sim/effectSeconds.data.ts'

/** How the hero is drawn, apart from what he wears. */
export interface HeroPose {
  /** World units a second, negative upwards. */
  vy: number
  /** 1 right after a landing, 0 when it has worn off. */
  squash: number
  /** Seconds. */
  time: number
  /** The run is over. */
  dead: boolean
  /** A perfect landing is being celebrated. */
  perfect: boolean
  accessory: string | null
}

/** Lines under a hero who shoots up, unless a trail shows it already. */
export function hasSpeedLines(vy: number): boolean {
  return vy < -200 && !trailShown
}

let trailShown = false

/** Set by the world around the drawing of its hero. */
export function setTrailShown(shown: boolean): void {
  trailShown = shown
}

/** How far a spin has got that has `left` seconds to go. It slows down towards its end. */
export function heroSpinAngle(left: number, turns: number): number {
  if (left <= 0) return 0
  return turns * 2 * Math.PI * (1 - (left / effectSeconds.spin) ** 2)
}
