import { clamp } from '#game/model/numbers.ts'
import type { Enemy } from '#game/world/sim/obstacleWaves.ts'

/** What moves on an enemy. */
export interface EnemyPose {
  blinks: boolean
  /** How much of its width the sniffer's rotor shows. */
  rotor: number
  /** How far to the side the sniffer looks, up to 3 units. */
  gaze: number
  /** How far the satellite's panels are open, from -1 to 1. */
  breath: number
  /** How far the bolt has swollen, from -1 to 1. */
  pulse: number
  /** Radians. */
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

/** One that has hit, or can't any more, is only a ghost. */
export function enemyAlpha({ hit }: Enemy): number {
  return hit ? 0.35 : 1
}

/** Every enemy that can still hit has an edge in this colour, and nothing else in the climb has one. */
export const DANGER = '#ff2f45'
