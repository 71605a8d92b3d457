import { effectSeconds } from '#game/world/sim/effectSeconds.data.ts'

/** How the hero is drawn, apart from what he wears. */
export interface HeroPose {
  /** World units per second, negative upwards. */
  vy: number
  /** 1 right after a landing, then falling to 0. */
  squash: number
  /** In seconds. */
  time: number
  /** Whether the run is over. */
  dead: boolean
  /** Whether a perfect landing is being celebrated. */
  perfect: boolean
  accessory: string | null
}

/** Returns whether to draw speed lines below the hero: when he shoots up without a trail. */
export function hasSpeedLines(vy: number): boolean {
  return vy < -200 && !trailShown
}

let trailShown = false

/** Tells `hasSpeedLines` whether a trail is shown. The world calls this before and after it draws its hero. */
export function setTrailShown(shown: boolean): void {
  trailShown = shown
}

/** Returns how far he has turned in a spin with `left` seconds to go. It slows down towards its end. */
export function heroSpinAngle(left: number, turns: number): number {
  if (left <= 0) return 0
  return turns * 2 * Math.PI * (1 - (left / effectSeconds.spin) ** 2)
}
