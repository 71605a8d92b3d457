import { platformWidthMul, powersFromCards } from '#game/model/cards/runPowers.ts'
import type { Enemy } from './obstacleWaves.ts'
import type { Platform, PlatformKind, WorldEvent } from './types.ts'
import { WorldSim } from './worldSim.ts'

interface EmptyWorldOptions {
  /** True for a Roguelike run, false for a Classic one. Defaults to true if there are cards or relics. */
  adventure?: boolean
  cards?: Record<string, number>
  relics?: string[]
}

/** A run in progress, high above the ground, that records its events. The test adds all platforms and enemies. */
export class EmptyWorld extends WorldSim {
  readonly events: WorldEvent[] = []

  constructor({ cards = {}, relics = [], adventure }: EmptyWorldOptions = {}) {
    super()
    this.adventure = adventure ?? Object.keys(cards).length + relics.length > 0
    this.reset()
    this.armed = true
    this.cards = { ...cards }
    this.relics = relics
    this.P = powersFromCards(this.cards)
    this.widthMul = platformWidthMul(this.cards)
    this.plats = []
    this.cosmic.reset()
    // Pretends that rows already exist up to this height, so that no new ones are added during a test.
    this.topY = -1_000_000
    this.stats.platforms = 1
    this.by = -4000
    this.camY = this.by
    this.maxUp = 4000
    this.alt = 400
    this.nextDraft = 10_000
    this.onEvent = (event) => this.events.push(event)
  }

  add(kind: PlatformKind = 'normal', changes: Partial<Platform> = {}): Platform {
    const platform = Object.assign(this.mk(132, this.by + 50, 96, kind), changes)
    this.plats.push(platform)
    return platform
  }

  /** Drops the hero onto a platform, `offCentre` units from its centre. */
  landOn(platform: Platform, offCentre = 0): void {
    this.bx = platform.x + platform.w / 2 + offCentre
    this.targetX = this.bx
    this.by = platform.y - 1
    this.vy = 300
    this.step(1 / 60)
  }

  /** Adds an enemy right beside the hero's centre. */
  addEnemy(changes: Partial<Enemy> = {}): Enemy {
    const enemy: Enemy = {
      kind: 'packet',
      orbital: false,
      x: this.bx + 5,
      y: this.by - 15,
      vx: 0,
      vy: 0,
      age: 1,
      phase: 0,
      hit: false,
      repel: 0,
      seek: null,
      fuse: 0,
      ...changes,
    }
    this.obstacles.items.push(enemy)
    return enemy
  }

  /** Runs the world for this many seconds while the hero hovers in place. */
  wait(seconds: number): void {
    const { by } = this
    for (let i = Math.round(seconds * 60); i > 0; i -= 1) {
      this.by = by
      this.vy = 0
      this.step(1 / 60)
    }
  }
}
