import { effectSeconds } from '#game/world/sim/effectSeconds.data.ts'

/** The hero's pose, mood and accessory, but not his outfit or fur. */
export interface HeroPose {
  /** World units per second, negative upwards. */
  vy: number
  /** How much the hero is squashed: 1 right after a landing, then falling to 0. */
  squash: number
  /** In seconds. */
  time: number
  /** Whether the run is over. */
  dead: boolean
  /** Whether a perfect landing is being celebrated. */
  perfect: boolean
  accessory: string | null
}

/** Returns whether to draw speed lines below the hero. True while he rises fast and no trail is shown. */
export function hasSpeedLines(vy: number): boolean {
  return vy < -200 && !trailShown
}

let trailShown = false

/**
 * Sets whether a trail is shown, for `hasSpeedLines`. The flag applies to every hero on the page, so reset it after
 * drawing.
 */
export function setTrailShown(shown: boolean): void {
  trailShown = shown
}

/** Returns how far the hero has turned in a spin that has `left` seconds to go. Spins slow down towards the end. */
export function heroSpinAngle(left: number, turns: number): number {
  if (left <= 0) return 0
  return turns * 2 * Math.PI * (1 - (left / effectSeconds.spin) ** 2)
}
