import type { GemKind } from '#game/model/cost.ts'
import type { Enemy } from './obstacleWaves.ts'

/**
 * The records of one run. Places are world units: x from 0 at the left wall, y downwards from 0 at the ground, so that
 * the climb is negative. Speeds are units a second, times seconds. 40 units are a metre, 4 altitude units too.
 *
 * Whoever makes a record gives it all its fields at once, also the absent ones: records of one shape keep a step fast.
 */
export type PlatformKind = 'normal' | 'moving' | 'boost' | 'double' | 'orbit' | 'gold' | 'sling' | 'warp'

/** A Classic power-up that lies on a platform. Shields and rockets lie there as a cosmic reward. */
export type PlacedPowerUp = 'magnet' | 'gun' | 'chaos' | 'life'
export type PowerUpKind = PlacedPowerUp | 'shield' | 'rocket'

export interface Platform {
  /** The left edge. */
  x: number
  /** The surface. */
  y: number
  /** The width that carries the hero. */
  w: number
  /** The width drawn as solid, centred within `w`. */
  coreW: number
  kind: PlatformKind
  /** Moving platforms only; else 0. */
  vx: number
  /** How far a moving platform travels to each side of where it began. */
  range?: number
  /** Where it began; for an orbit platform the x of its circle's centre. */
  ox: number
  /** Faded out: it counts for nothing any more. */
  gone: boolean
  /** It has carried the hero. */
  used: boolean
  /** A golden platform has given its bounce. */
  used2: boolean
  /** From 1 down to 0 while it fades after its last use. It carries nobody then. */
  spent?: number
  /** Landings left on a double or orbit platform; 2 when absent. */
  left?: number
  carrot: CarrotSlot | null
  star: boolean
  /** The power-up that lies on it, also once it is taken. */
  pu?: PlacedPowerUp
  puTaken: boolean
  ground: boolean
  /** A side platform beside a row: the next row is not placed after it. */
  branch: boolean
  /**
   * Present on platforms that were put under the hero: from 0 to 1 while it fades in. The next row is not placed after
   * it. It begins at 0, so test for its presence.
   */
  alt?: number
  /** An orbit platform's centre height, radii and angle. */
  oy?: number
  rx?: number
  ry?: number
  ph?: number
}

export interface CarrotSlot {
  /** From the platform's centre. */
  dx: number
  /** Nothing is left to collect. */
  taken: boolean
  /** None for orange carrots. */
  gem?: GemKind
  /** How many carrots; 1 when absent. */
  n?: number
  /** The orange ones already collected: bit i for carrot i of the layout. */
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

/** A carrot, gem or star on its way to the hero. */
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
  /** Seconds flown; -1 when it has ended. */
  t: number
  /** An empty record, which is no enemy, when the shot misses. */
  target: Partial<Enemy>
}

/** A place of the ground, and the run time at which it gave way there. */
export interface GroundBreak {
  x: number
  t: number
}

/** The way from a sling platform to its target. */
export interface SlingFlight {
  /** From where to where. */
  x0: number
  x1: number
  /** How many seconds the flight takes, and how many have elapsed. */
  T: number
  e: number
  /** The target. */
  t: Platform
}

/** The way from a warp platform to its target. */
export interface WarpTransit {
  /** Seconds elapsed. */
  e: number
  /** From where to where. */
  x0: number
  y0: number
  x1: number
  y1: number
  /** The target. */
  t: Platform
  /** The camera line when it began. */
  c0: number
  arrived: boolean
}

export interface RunStats {
  /** Metres. */
  height: number
  /** Platforms landed on for the first time, without the ground. */
  platforms: number
  /** Orange carrots held: collected, less those spent. */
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

/** What a run counts for achievements and missions, by the counter's name. */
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

/** What a treasure card pays. */
export interface RunReward {
  /** Coins. */
  orange: number
  ruby: number
  emerald: number
  diamond: number
}

/** One ring of the run's display. */
export interface CooldownEntry {
  id: string
  /** From 0 to 1; 1 is ready, or on standby. */
  k: number
  /** The number in the ring. */
  n?: number
}

/** Where the lobby and the intro put the camera and the hero. */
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
