import type { GemKind } from '#game/model/cost.ts'
import type { Enemy } from './obstacleWaves.ts'

/**
 * The state of one run is made up of these records. Positions are in world units: x counts from 0 at the left wall, y
 * downwards from 0 at the ground, so that it is negative during the climb. Speeds are units per second, times are
 * seconds. A metre is 40 world units, or 4 altitude units.
 *
 * Create records with all their properties, even undefined ones: the simulation is faster if all records of a kind have
 * the same shape.
 */
export type PlatformKind = 'normal' | 'moving' | 'boost' | 'double' | 'orbit' | 'gold' | 'sling' | 'warp'

/** A Classic power-up placed on a platform. Shields and rockets are placed as cosmic rewards instead. */
export type PlacedPowerUp = 'magnet' | 'gun' | 'chaos' | 'life'
export type PowerUpKind = PlacedPowerUp | 'shield' | 'rocket'

export interface Platform {
  /** The left edge. */
  x: number
  /** The surface. */
  y: number
  /** The width on which the hero can land. */
  w: number
  /** The width of the part that is drawn solid, in the middle of `w`. */
  coreW: number
  kind: PlatformKind
  /** The sideways speed of a moving platform; 0 for all others. */
  vx: number
  /** How far a moving platform travels to either side of its origin. */
  range?: number
  /** The original x. For an orbit platform, the x at the centre of its circle. */
  ox: number
  /** Whether it has faded out. Every rule then ignores it. */
  gone: boolean
  /** Whether the hero has landed on it. */
  used: boolean
  /** Whether a golden platform has given its rescue bounce. */
  used2: boolean
  /** Falls from 1 to 0 while it fades after its last use. The hero can no longer land on it. */
  spent?: number
  /** The number of landings left on a double or orbit platform; 2 if absent. */
  left?: number
  carrot: CarrotSlot | null
  star: boolean
  /** The power-up placed on it. It stays set once taken. */
  pu?: PlacedPowerUp
  puTaken: boolean
  ground: boolean
  /** Whether it is an extra platform beside a row's main one. The next row isn't placed relative to it. */
  branch: boolean
  /**
   * Set only on platforms that were put under the hero: rises from 0 to 1 while they fade in. The next row isn't placed
   * relative to them. Compare it with `undefined`, since it starts at 0.
   */
  alt?: number
  /** For orbit platforms: the y at the centre of the circle, its radii, and the current angle. */
  oy?: number
  rx?: number
  ry?: number
  ph?: number
}

export interface CarrotSlot {
  /** Offset from the platform's centre. */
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
  /** Seconds left. */
  t: number
  /** A CSS colour, or `iris` for the rainbow. */
  color: string
}

export interface Spark {
  x: number
  y: number
  vx: number
  vy: number
  /** Seconds left. */
  t: number
  hue?: number
}

/** A carrot, gem or star flying to the hero. */
export interface FlyingPickup {
  x: number
  y: number
  vx: number
  vy: number
  /** Its age in seconds. */
  t: number
  gem?: GemKind
  star?: boolean
}

export interface NovaParticle {
  x: number
  y: number
  vx: number
  vy: number
  /** Its colour. */
  c: string
}

export interface Shot {
  x: number
  y: number
  /** Where it aims. */
  tx: number
  ty: number
  /** Seconds since it was fired; -1 once its flight has ended. */
  t: number
  /** The enemy that it will hit; an empty object if the shot is going to miss. */
  target: Partial<Enemy>
}

/** Where the ground gave way, and the run time at which it did. */
export interface GroundBreak {
  x: number
  t: number
}

/** A flight from a sling platform to its target. */
export interface SlingFlight {
  /** Start and end. */
  x0: number
  x1: number
  /** The flight's duration and the time elapsed, in seconds. */
  T: number
  e: number
  /** The target. */
  t: Platform
}

/** A trip from a warp platform to its target. */
export interface WarpTransit {
  /** Seconds elapsed. */
  e: number
  /** Start and end. */
  x0: number
  y0: number
  x1: number
  y1: number
  /** The target. */
  t: Platform
  /** The world's `camY` at the start. */
  c0: number
  arrived: boolean
}

export interface RunStats {
  /** Metres. */
  height: number
  /** The number of different platforms landed on, excluding the ground. */
  platforms: number
  /** Orange carrots collected, minus those spent. */
  carrots: number
  perfects: number
  /** The PERFECT multiplier, 1 to 5. */
  mult: number
  score: number
  /** Whole seconds. */
  time: number
  /** The longest chain of PERFECT landings. */
  bestStreak: number
}

/** Counts for achievements and missions, by counter name. */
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

/** The payout of a treasure card. */
export interface RunReward {
  /** Coins. */
  orange: number
  ruby: number
  emerald: number
  diamond: number
}

/** A cooldown ring in the run's display. */
export interface CooldownEntry {
  id: string
  /** From 0 to 1, where 1 is ready or on standby. */
  k: number
  /** The number shown in the ring. */
  n?: number
}

/** The position of the camera and the hero in the lobby and the intro. */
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
