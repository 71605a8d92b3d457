import type { GemKind } from '#game/model/cost.ts'
import type { Enemy } from './obstacleWaves.ts'

/**
 * The types in this file describe the state of a run. Positions are in world units: x counts from 0 at the left wall, y
 * downwards from 0 at the ground, so it is negative during the climb. Speeds are in units per second, times in seconds.
 * A metre is 40 world units, or 4 altitude units.
 *
 * Create records with all their properties, even undefined ones: the simulation is faster if all records of a kind have
 * the same shape.
 */
export type PlatformKind = 'normal' | 'moving' | 'boost' | 'double' | 'orbit' | 'gold' | 'sling' | 'warp'

/** A Classic power-up placed on a platform. Shields and rockets are placed as cosmic rewards instead. */
export type PlacedPowerUp = 'magnet' | 'gun' | 'chaos' | 'life'
export type PowerUpKind = PlacedPowerUp | 'shield' | 'rocket'

export interface Platform {
  /** The x of the left edge. */
  x: number
  /** The y of the surface. */
  y: number
  /** The width on which the hero can land. */
  w: number
  /** The width of the part that is drawn solid, in the middle of `w`. */
  coreW: number
  kind: PlatformKind
  /** The sideways speed of a moving platform; 0 for all others. */
  vx: number
  /** How far a moving platform travels to either side of its starting position. */
  range?: number
  /** The original x. An orbit platform's `x` swings around it. */
  ox: number
  /** Whether the platform has faded out. All rules ignore it from then on. */
  gone: boolean
  /** Whether the hero has landed on the platform before. */
  used: boolean
  /** Whether a golden platform has given its rescue bounce. */
  used2: boolean
  /**
   * Set after the platform's last use: falls from 1 to 0 while the platform fades. The hero can no longer land on it.
   */
  spent?: number
  /** The number of landings left on a double or orbit platform; 2 if absent. */
  left?: number
  carrot: CarrotSlot | null
  star: boolean
  /** The power-up placed on the platform. Still set after the hero has taken it. */
  pu?: PlacedPowerUp
  puTaken: boolean
  ground: boolean
  /** Whether this is an extra platform beside a row's main one. The next row isn't placed relative to it. */
  branch: boolean
  /**
   * Only set on platforms that were put under the hero: rises from 0 to 1 while they fade in. The next row isn't placed
   * relative to such platforms. Compare `alt` with `undefined`, since it starts at 0.
   */
  alt?: number
  /**
   * For orbit platforms, which move along an ellipse: the y of its centre (`oy`), its radii (`rx`, `ry`) and the
   * platform's current angle (`ph`).
   */
  oy?: number
  rx?: number
  ry?: number
  ph?: number
}

export interface CarrotSlot {
  /** The horizontal offset from the platform's centre. */
  dx: number
  /** Whether nothing is left to collect. */
  taken: boolean
  /** The kind of gem; absent for orange carrots. */
  gem?: GemKind
  /** The number of carrots; 1 if absent. */
  n?: number
  /** A bit mask of the orange carrots already collected: bit i for carrot i of the layout. */
  got?: number
}

export interface Popup {
  x: number
  y: number
  text: string
  /** Seconds until the popup disappears. */
  t: number
  /** A CSS colour, or `iris` for the rainbow. */
  color: string
}

export interface Spark {
  x: number
  y: number
  vx: number
  vy: number
  /** Seconds until the spark disappears. */
  t: number
  hue?: number
}

/** A carrot, gem or star flying to the hero. */
export interface FlyingPickup {
  x: number
  y: number
  vx: number
  vy: number
  /** Seconds since the pickup began to fly. */
  t: number
  gem?: GemKind
  star?: boolean
}

export interface NovaParticle {
  x: number
  y: number
  vx: number
  vy: number
  /** A CSS colour. */
  c: string
}

export interface Shot {
  x: number
  y: number
  /** The point at which the shot is aimed. */
  tx: number
  ty: number
  /** Seconds since the shot was fired; -1 once its flight has ended. */
  t: number
  /** The enemy that the shot will hit; an empty object if it is going to miss. */
  target: Partial<Enemy>
}

/** The x at which the ground cracked or broke, and the run time at which it happened. */
export interface GroundBreak {
  x: number
  t: number
}

/** A flight from a sling platform to its target. */
export interface SlingFlight {
  /** The flight leads from `x0` to `x1`. */
  x0: number
  x1: number
  /** The flight's duration in seconds. `e` is the time elapsed. */
  T: number
  e: number
  /** The target platform. */
  t: Platform
}

/** A trip from a warp platform to its target. */
export interface WarpTransit {
  /** Seconds since the trip began. */
  e: number
  /** The trip leads from (x0, y0) to (x1, y1). */
  x0: number
  y0: number
  x1: number
  y1: number
  /** The target platform. */
  t: Platform
  /** The value of `camY` at the start of the trip. */
  c0: number
  arrived: boolean
}

export interface RunStats {
  /** The height reached, in metres. */
  height: number
  /** The number of different platforms landed on, excluding the ground. */
  platforms: number
  /** Orange carrots collected, minus carrots spent. */
  carrots: number
  perfects: number
  /** The PERFECT multiplier, 1 to 5. */
  mult: number
  score: number
  /** The run's duration in whole seconds. */
  time: number
  /** The longest chain of PERFECT landings. */
  bestStreak: number
}

/** Counts for achievements and goals, by counter name. */
export type AchCounters = Record<string, number>

export type WorldEvent =
  | 'jump'
  | 'boost'
  | 'perfect'
  | 'fever'
  | 'land'
  | 'carrot'
  | 'star'
  | PlacedPowerUp
  | 'rocket'
  | 'rocketEnd'
  | 'shieldOn'
  | 'shieldBreak'
  | 'hit'
  | 'reward'
  | 'sling'
  | 'warp'
  | 'warpIn'
  | 'record'
  | 'milestone'
  | 'over'

/** What a card pays. */
export interface RunReward {
  /** The number of coins. */
  orange: number
  ruby: number
  emerald: number
  diamond: number
}

/** A cooldown ring in the run's display. */
export interface CooldownEntry {
  id: string
  /** How full the ring is, from 0 to 1. */
  k: number
  /** The number shown in the ring. */
  n?: number
}

/** The pose of the camera and the hero in the lobby and the intro. */
export interface PresentationPose {
  zoom?: number
  cameraX?: number
  cameraY?: number
  hop?: number
  time?: number
  progress?: number
  relics?: readonly string[]
  squash?: number
}
