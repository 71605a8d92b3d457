import { clamp } from '#game/model/numbers.ts'
import type { Enemy } from '#game/world/sim/obstacleWaves.ts'

/** The moving parts of an enemy. */
export interface EnemyPose {
  blinks: boolean
  /** How much of the rotor's width shows, from 0 to 1. */
  rotor: number
  /** How far the sniffer looks to the side, up to 3 units. */
  gaze: number
  /** How tall the satellite's panels are, from -1 (shortest) to 1 (tallest). */
  breath: number
  /** How far the `noise` enemy, a lightning bolt, has shrunk (down to -1) or grown (up to 1). */
  pulse: number
  /** The enemy's tilt in radians. */
  sway: number
}

export function enemyPose({ age, phase, vx }: Enemy, reducedMotion: boolean): EnemyPose {
  const gaze = clamp(vx / 20, -3, 3)
  if (reducedMotion) return { blinks: false, rotor: 0.6, gaze, breath: 0, pulse: 0, sway: 0 }
  return {
    blinks: Math.sin(2 * age + phase) > 0.98,
    rotor: Math.abs(Math.sin(30 * age)),
    gaze,
    breath: Math.sin(3 * age),
    pulse: Math.sin(4 * age),
    sway: 0.12 * Math.sin(3 * age + phase),
  }
}

/** Returns an enemy's opacity. Enemies that can no longer hit the hero look like ghosts. */
export function enemyAlpha({ hit }: Enemy): number {
  return hit ? 0.35 : 1
}

/**
 * The colour of the edge around every enemy that can still hit the hero. Nothing else in the climb has such an edge.
 */
export const DANGER_COLOUR = '#ff2f45'
