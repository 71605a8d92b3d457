import { cameraAnchorY } from '#game/model/altitude.ts'
import { clamp } from '#game/model/numbers.ts'
import { effectSeconds } from './effectSeconds.data.ts'
import { minWorldWidth } from './worldOps.ts'

export type EnemyKind = 'sniffer' | 'packet' | 'noise' | 'satellite'

export interface Enemy {
  kind: EnemyKind
  /** Whether this is the orbital variant of the sniffer, drawn with a ring around it. */
  orbital: boolean
  /** The position of the enemy's centre. */
  x: number
  y: number
  vx: number
  vy: number
  /** Seconds since the enemy appeared. */
  age: number
  phase: number
  /** Whether the enemy has hit the hero or was made harmless by a card. It flies on, but can't hit him again. */
  hit: boolean
  /** For this many more seconds, the enemy can't hit the hero, because a seismic wave has repelled it. */
  repel: number
  /** If a card has thrown this enemy at another one, the enemy that it is flying towards. Otherwise null. */
  seek: Enemy | null
  /** Seconds until the enemy bursts; 0 if it won't. */
  fuse: number
}

type WavePhase = 'waiting' | 'warning' | 'wave' | 'clearing' | 'rest'

/** The platform properties that enemies use to aim. */
interface TargetPlatform {
  x: number
  y: number
  w: number
  gone: boolean
}

export const ENEMY_CONFIG = {
  /** From this altitude, all kinds of enemies steer towards the hero, not only sniffers. */
  startHeight: 4000,
  /** Enemies younger than this, in seconds, neither move nor hit the hero. */
  warning: 0,
  /** Seconds of immunity after a hit. */
  immunity: 1.5,
  /** The initial sideways speed of a knockback. `damping` is how quickly it decays. */
  impulse: 290,
  damping: 3.5,
  /** The hero's maximum upward speed right after a knockback. */
  verticalCap: 380,
  /** How long the view shakes after a hit, in seconds. */
  shake: effectSeconds.hitShake,
} as const

/** In seconds: the warning before a wave, and the gap between two of its enemies. */
export const WAVE_TIMING = { warning: 3.5, gap: 3.2 } as const

/**
 * The waves by altitude, highest first. `size` is the number of enemies in a wave, `cap` how many can be alive at the
 * same time.
 */
const waveRows = [
  { from: 14000, cap: 5, size: 20 },
  { from: 10000, cap: 4, size: 16 },
  { from: 6000, cap: 3, size: 12 },
  { from: 4000, cap: 2, size: 9 },
  { from: 2000, cap: 1, size: 6 },
] as const
const firstWaveAltitude = 2000
/** From this altitude, each wave begins with an orbital sniffer, and satellites appear. */
const orbitAltitude = 6800

export function waveActiveCap(altitude: number): number {
  return waveRows.find(({ from }) => altitude >= from)?.cap ?? 0
}

export function waveSize(altitude: number): number {
  return waveRows.find(({ from }) => altitude >= from)?.size ?? 0
}

/** Returns the pause in seconds between the end of a wave and the next warning. */
export function waveRestTime(altitude: number): number {
  return 20 + clamp(waveSize(altitude), 6, 20)
}

/** Returns an enemy's vertical position for drawing and collision detection. */
export function enemyDrawY(enemy: Enemy, reducedMotion: boolean): number {
  return reducedMotion ? enemy.y : enemy.y + Math.sin(enemy.age * 3 + enemy.phase) * 4
}

const hitWidths: Readonly<Record<EnemyKind, number>> = { sniffer: 22, packet: 26, noise: 26, satellite: 32 }
const hitHeight = 27

const noiseTurnSeconds = 0.8

/** Announces waves of enemies, adds and moves the enemies, and detects their hits on the hero. */
export class ObstacleWaves {
  worldWidth = minWorldWidth
  /** The enemies in order of appearance. Cards and other rules may change or remove them. */
  items: Enemy[] = []
  /** Seconds until the next enemy of the wave. */
  cooldown = -1
  /**
   * For this many more seconds, only enemies created by operators can hit the hero. Other code can extend this time,
   * but never shortens it.
   */
  immunity = 0
  /** Seconds of immunity after a hit; 0 for the default. */
  hitImmunity = 0
  /** The kind of the enemy that last hit the hero. */
  lastKind: EnemyKind | null = null
  lastOrbital = false
  /** The age in seconds at which sniffers stop tracking the hero; 0 if they never stop. */
  jam = 0
  /** How many enemies may be alive in addition to the altitude's normal limit. */
  extraCap = 0
  /** A factor for the enemies' speed. */
  speed = 1
  /** A factor for the time between two enemies. */
  freq = 1
  wavePhase: WavePhase = 'waiting'
  /** Seconds left in the current phase. */
  waveLeft = 0
  waveRemaining = 0
  waveSpawned = 0
  /** The altitude at which the wave began. It determines the number and kinds of enemies for the whole wave. */
  waveHeight = 0

  /** Resets the waves. The world sets the remaining fields for each run. */
  reset(): void {
    this.items = []
    this.cooldown = -1
    this.immunity = 0
    this.extraCap = 0
    this.wavePhase = 'waiting'
    this.waveLeft = 0
    this.waveRemaining = 0
    this.waveSpawned = 0
    this.waveHeight = 0
  }

  /**
   * Moves the enemies and advances the wave. `x` and `y` are the position of the hero's feet. Returns the sideways
   * speed of a knockback, or 0. A protected hero isn't knocked back, but every hit restarts the immunity.
   */
  step(
    dt: number,
    alt: number,
    x: number,
    y: number,
    camY: number,
    viewHeight: number,
    reducedMotion: boolean,
    invulnerable = false,
    platforms: readonly TargetPlatform[] = [],
  ): number {
    this.immunity = Math.max(0, this.immunity - dt)
    let impulse = 0
    for (const enemy of this.items) {
      enemy.age += dt
      if (enemy.age < ENEMY_CONFIG.warning) continue
      this.moveEnemy(enemy, dt, x)
      if (enemy.kind !== 'sniffer' && !enemy.hit) steer(enemy, dt * this.speed, alt, x, y - 15)
      if (enemy.repel > 0) enemy.repel -= dt
      else if (this.canHit(enemy) && touches(enemy, x, y - 15, reducedMotion)) {
        const side = Math.sign(x - enemy.x) || (enemy.vx > 0 ? 1 : -1)
        if (!invulnerable) impulse = side * ENEMY_CONFIG.impulse
        enemy.hit = true
        this.lastKind = enemy.kind
        this.lastOrbital = enemy.orbital
        this.immunity = this.hitImmunity || ENEMY_CONFIG.immunity
      }
    }
    const top = camY - cameraAnchorY * viewHeight
    this.removeLost(top - 100, top + viewHeight + 80)
    if (alt >= firstWaveAltitude && this.advanceWave(dt, alt)) {
      this.items.push(
        this.waveSpawned === 0 ? this.createFirstEnemy(x, top) : this.createNextEnemy(x, y, top, platforms),
      )
      this.waveRemaining--
      this.waveSpawned++
      this.cooldown = WAVE_TIMING.gap * clamp(this.freq, 0.75, 1.5)
      if (this.waveRemaining <= 0) this.wavePhase = 'clearing'
    }
    return impulse
  }

  private canHit(enemy: Enemy): boolean {
    return !enemy.hit && !enemy.seek && this.immunity <= 0
  }

  private moveEnemy(enemy: Enemy, dt: number, heroX: number): void {
    const s = dt * this.speed
    switch (enemy.kind) {
      case 'sniffer': {
        const isLost = enemy.repel > 0 || (this.jam > 0 && enemy.age > this.jam)
        if (!isLost) {
          const wanted = clamp((heroX - enemy.x) * 2.8, -165, 165)
          enemy.vx += clamp(wanted - enemy.vx, -340 * s, 340 * s)
        }
        enemy.x += enemy.vx * s
        enemy.y += enemy.vy * s
        break
      }
      case 'noise': {
        // The turns depend on age, not on distance, so that slow enemies turn as often as fast ones.
        const turnsBefore = Math.floor(Math.max(0, enemy.age - dt) / noiseTurnSeconds)
        if (Math.floor(enemy.age / noiseTurnSeconds) > turnsBefore) enemy.vx = -enemy.vx
        enemy.vy = Math.min(155, enemy.vy + 40 * s)
        enemy.x += enemy.vx * s
        enemy.y += enemy.vy * s
        if (enemy.x < 20 || enemy.x > this.worldWidth - 20) {
          enemy.vx = -enemy.vx
          enemy.x = clamp(enemy.x, 20, this.worldWidth - 20)
        }
        break
      }
      case 'satellite': {
        const middle = this.worldWidth / 2
        const nearness = 1 - Math.min(1, Math.abs(enemy.x - middle) / middle)
        enemy.x += enemy.vx * (0.6 + 1.1 * nearness) * s
        enemy.y += enemy.vy * s
        break
      }
      case 'packet':
        enemy.x += enemy.vx * s
        enemy.y += (enemy.vy + 22 * Math.cos(5 * enemy.age + enemy.phase)) * s
        break
      default:
        enemy.kind satisfies never
    }
  }

  private removeLost(top: number, bottom: number): void {
    let kept = 0
    for (const enemy of this.items) {
      const isYoung = enemy.age < (enemy.kind === 'sniffer' ? 14 : 12)
      const isNear = enemy.x > -50 && enemy.x < this.worldWidth + 50 && enemy.y > top && enemy.y < bottom
      if (isYoung && isNear) this.items[kept++] = enemy
    }
    this.items.length = kept
  }

  /** Advances the wave's phases. Returns whether the next enemy may be added now. */
  private advanceWave(dt: number, alt: number): boolean {
    if (this.wavePhase === 'waiting') {
      this.startPhase('warning', WAVE_TIMING.warning)
      return false
    }
    if (this.wavePhase === 'clearing') {
      if (this.items.length === 0) this.startPhase('rest', waveRestTime(this.waveHeight))
      return false
    }
    if (this.wavePhase !== 'wave') {
      this.waveLeft = Math.max(0, this.waveLeft - dt)
      if (this.waveLeft > 0) return false
      if (this.wavePhase === 'rest') {
        this.startPhase('warning', WAVE_TIMING.warning)
        return false
      }
      this.waveHeight = alt
      this.waveRemaining = waveSize(alt)
      this.waveSpawned = 0
      this.cooldown = 0
      this.startPhase('wave', WAVE_TIMING.gap * this.waveRemaining + 6)
    }
    this.waveLeft -= dt
    if (this.waveLeft <= 0 || this.waveRemaining <= 0) {
      this.wavePhase = 'clearing'
      return false
    }
    this.cooldown -= dt
    return this.cooldown <= 0 && this.items.length < waveActiveCap(this.waveHeight) + this.extraCap
  }

  private startPhase(phase: WavePhase, seconds: number): void {
    this.wavePhase = phase
    this.waveLeft = seconds
  }

  /** Creates the sniffer that starts a wave. It comes down from above, beside the hero. */
  private createFirstEnemy(heroX: number, top: number): Enemy {
    const x = heroX + randomSide() * (60 + 60 * Math.random())
    return newEnemy({
      kind: 'sniffer',
      orbital: this.waveHeight >= orbitAltitude,
      x: clamp(x, 40, this.worldWidth - 40),
      y: top - 80,
      vy: 115,
      phase: 6 * Math.random(),
    })
  }

  private createNextEnemy(
    heroX: number,
    heroY: number,
    top: number,
    platforms: readonly TargetPlatform[],
  ): Enemy {
    const isNoise = Math.random() < 0.3
    const inward = Math.random() < 0.5 ? 1 : -1
    const isSatellite = !isNoise && this.waveHeight >= orbitAltitude && Math.random() < 0.45
    const target = randomTarget(platforms, heroY)
    const aimX = target ? target.x + target.w / 2 : heroX
    const aimY = target ? target.y - 45 : heroY - 100 - 40 * Math.random()
    if (isNoise) {
      return newEnemy({
        kind: 'noise',
        x: clamp(aimX + (Math.random() * 2 - 1) * 40, 30, this.worldWidth - 30),
        y: top - 60,
        vx: 80 * randomSide(),
        vy: 115,
      })
    }
    const speed = isSatellite ? 95 : 115 + 30 * Math.random()
    const dives = !isSatellite && Math.random() < 0.5
    // Starts the enemy at most 80 units above the view, even if its target is farther up, because enemies that are too
    // far above the view are removed.
    const y = Math.max(top - 80, dives ? Math.min(aimY - 90, top + 30) : aimY)
    return newEnemy({
      kind: isSatellite ? 'satellite' : 'packet',
      x: inward > 0 ? -35 : this.worldWidth + 35,
      y,
      vx: inward * speed,
      // A diving enemy reaches its target's height after flying 400 units sideways.
      vy: dives ? Math.max(45, (aimY - y) / (400 / speed)) : 0,
    })
  }
}

function newEnemy(start: Pick<Enemy, 'kind' | 'x' | 'y' | 'vy'> & Partial<Enemy>): Enemy {
  return {
    kind: start.kind,
    orbital: start.orbital ?? false,
    x: start.x,
    y: start.y,
    vx: start.vx ?? 0,
    vy: start.vy,
    age: 0,
    phase: start.phase ?? 2 * Math.PI * Math.random(),
    hit: false,
    repel: 0,
    seek: null,
    fuse: 0,
  }
}

/** Steers enemies other than sniffers towards the hero's centre, at high altitudes. */
function steer(enemy: Enemy, s: number, alt: number, x: number, centreY: number): void {
  if (alt < ENEMY_CONFIG.startHeight) return
  const strength = clamp((alt - ENEMY_CONFIG.startHeight) / 3000, 0, 1)
  if (enemy.kind === 'packet') {
    enemy.y += clamp((centreY - enemy.y) / 45, -1, 1) * (50 + 20 * strength) * s
    return
  }
  enemy.x += clamp((x - enemy.x) / 45, -1, 1) * (45 + 25 * strength) * s
  if (enemy.kind === 'satellite') {
    enemy.y += clamp((centreY - enemy.y) / 60, -1, 1) * (35 + 20 * strength) * s
  }
}

function touches(enemy: Enemy, x: number, centreY: number, reducedMotion: boolean): boolean {
  return (
    Math.abs(x - enemy.x) < hitWidths[enemy.kind] &&
    Math.abs(centreY - enemyDrawY(enemy, reducedMotion)) < hitHeight
  )
}

/** Picks one of the platforms that the hero may jump to next. */
function randomTarget(platforms: readonly TargetPlatform[], heroY: number): TargetPlatform | undefined {
  const targets = platforms.filter(({ y, gone }) => !gone && y > heroY - 280 && y < heroY - 60)
  return targets[Math.floor(Math.random() * targets.length)]
}

function randomSide(): 1 | -1 {
  return Math.random() < 0.5 ? -1 : 1
}
