/*
 * Holds what an event feels like as data, which `haptics.ts` turns into phone vibration and
 * gamepad rumble. The same steps feed both: a phone gets one pulse length worked out from the
 * stronger motor's value, while gamepads get the two strengths unchanged. A step's pause only
 * delays the next one, so every list ends with a pause of 0. The priorities decide whether a new
 * event may replace one that has just begun.
 */
import type { WorldEvent } from '#game/world/sim/types.ts'

/**
 * A new member needs an entry in `HAPTIC_PATTERNS` before the code compiles, but may be left out
 * of `HAPTIC_PRIORITY`.
 */
export type HapticEvent = WorldEvent | 'explosion' | 'claim' | 'ui'

/**
 * Duration in milliseconds, strength of the strong and the weak motor from 0 to 1, and the pause afterwards in
 * milliseconds.
 */
export type HapticStep = readonly [duration: number, strong: number, weak: number, gap: number]

/**
 * On phones, a step of at most 24 ms or with a strength of at least 0.5 stays one pulse, and
 * others split into several. The second step of `hit`, 30 ms at 0.4, becomes 6 ms on, 8 off and 6
 * on.
 */
export const HAPTIC_PATTERNS: Readonly<Record<HapticEvent, readonly HapticStep[]>> = {
  jump: [[10, 0, 0.35, 0]],
  land: [[14, 0.25, 0.2, 0]],
  perfect: [
    [12, 0.2, 0.5, 34],
    [22, 0.55, 0.9, 0],
  ],
  carrot: [
    [9, 0, 0.6, 22],
    [9, 0, 0.8, 0],
  ],
  star: [
    [8, 0, 0.7, 18],
    [8, 0, 0.9, 18],
    [14, 0.2, 1, 0],
  ],
  boost: [
    [40, 1, 0.4, 20],
    [18, 0.4, 0.8, 14],
    [14, 0.2, 0.9, 12],
    [10, 0.1, 1, 0],
  ],
  sling: [
    [12, 0.3, 0.6, 10],
    [14, 0.4, 0.8, 10],
    [16, 0.5, 1, 10],
    [30, 0.9, 1, 0],
  ],
  warp: [
    [30, 0, 0.9, 60],
    [60, 0.7, 0.3, 40],
    [20, 0.2, 0.2, 0],
  ],
  warpIn: [
    [16, 0.1, 0.4, 24],
    [24, 0.3, 0.7, 0],
  ],
  rocket: [
    [60, 0.3, 0.5, 10],
    [80, 0.6, 0.8, 10],
    [140, 1, 1, 0],
  ],
  rocketEnd: [
    [60, 0.5, 0.3, 30],
    [40, 0.2, 0.1, 0],
  ],
  shieldOn: [
    [18, 0, 0.8, 40],
    [50, 0.4, 0.6, 0],
  ],
  shieldBreak: [
    [30, 1, 1, 14],
    [10, 0.2, 0.9, 10],
    [10, 0.1, 0.7, 10],
    [8, 0, 0.5, 0],
  ],
  hit: [
    [70, 1, 0.6, 30],
    [30, 0.4, 0.2, 0],
  ],
  record: [
    [30, 0.4, 0.8, 50],
    [30, 0.5, 0.9, 50],
    [120, 0.9, 1, 0],
  ],
  fever: [
    [25, 0.8, 0.5, 90],
    [25, 0.8, 0.5, 60],
    [25, 0.9, 0.6, 40],
    [80, 1, 1, 0],
  ],
  magnet: [
    [20, 0.1, 0.6, 20],
    [20, 0.1, 0.6, 20],
    [20, 0.1, 0.6, 0],
  ],
  gun: [
    [16, 0.6, 0.8, 30],
    [40, 0.3, 0.9, 0],
  ],
  chaos: [
    [24, 0.7, 0.4, 40],
    [24, 0.4, 0.7, 40],
    [50, 0.8, 0.9, 0],
  ],
  life: [
    [30, 0, 0.5, 80],
    [60, 0.3, 0.7, 0],
  ],
  milestone: [
    [20, 0.3, 0.7, 40],
    [60, 0.6, 0.9, 0],
  ],
  reward: [
    [14, 0, 0.7, 30],
    [14, 0, 0.8, 30],
    [50, 0.5, 1, 0],
  ],
  over: [
    [90, 1, 1, 20],
    [60, 0.85, 0.9, 15],
    [50, 0.65, 0.75, 15],
    [40, 0.45, 0.6, 20],
    [30, 0.3, 0.4, 25],
    [24, 0.15, 0.25, 0],
  ],
  explosion: [
    [120, 1, 1, 10],
    [80, 0.8, 0.7, 10],
    [60, 0.5, 0.5, 20],
    [40, 0.25, 0.3, 0],
  ],
  claim: [
    [16, 0.2, 0.7, 40],
    [16, 0.3, 0.8, 40],
    [90, 0.8, 1, 0],
  ],
  ui: [[6, 0, 0.3, 0]],
}

/**
 * Right after an event begins, events with a lower priority can't interrupt it. Events that aren't listed have priority
 * 0.
 */
export const HAPTIC_PRIORITY: Readonly<Partial<Record<HapticEvent, number>>> = {
  over: 9,
  explosion: 9,
  hit: 8,
  shieldBreak: 7,
  rocket: 6,
  record: 6,
  fever: 6,
  boost: 5,
  sling: 5,
  warp: 5,
}
