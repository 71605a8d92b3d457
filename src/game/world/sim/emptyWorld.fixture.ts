import { platformWidthMul, powersFromCards } from '#game/model/cards/runPowers.ts'
import type { Enemy } from './obstacleWaves.ts'
import type { Platform, PlatformKind, WorldEvent } from './types.ts'
import { WorldSim } from './worldSim.ts'

interface Situation {
  /** A Classic run when there are neither cards nor relics, unless told. */
  adventure?: boolean
  cards?: Record<string, number>
  relics?: string[]
}

/** A run under way, high up, with nothing there but what the test brings. It keeps its events. */
export class EmptyWorld extends WorldSim {
  readonly events: WorldEvent[] = []

  constructor({ cards = {}, relics = [], adventure }: Situation = {}) {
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
    // No row is due for as long as a test lasts.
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

  /** Lets the hero come down on it, some units off its centre. */
  landOn(platform: Platform, offCentre = 0): void {
    this.bx = platform.x + platform.w / 2 + offCentre
    this.targetX = this.bx
    this.by = platform.y - 1
    this.vy = 300
    this.step(1 / 60)
  }

  /** An enemy beside the hero's centre. */
  meet(changes: Partial<Enemy> = {}): Enemy {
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

  /** Lets some seconds pass while the hero hovers where he is. */
  wait(seconds: number): void {
    const { by } = this
    for (let i = Math.round(seconds * 60); i > 0; i -= 1) {
      this.by = by
      this.vy = 0
      this.step(1 / 60)
    }
  }
}
