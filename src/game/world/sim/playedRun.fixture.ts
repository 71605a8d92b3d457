import { cardPickAltitude, drawCardOffer, pickableCards, rerollCost } from '#game/model/cards/offers.ts'
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { itemCategory } from '#game/model/catalog/itemIds.ts'
import { loadCustomContent, newContentEntry } from '#game/model/custom/elements.ts'
import { gemsKey } from '#game/model/progress/keys.ts'
import { seededRandom } from '#game/model/seededRandom.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { keySteeringSpeed } from './motion.ts'
import type { Platform } from './types.ts'
import { deathLine, gravity } from './worldOps.ts'
import { WorldSim } from './worldSim.ts'

/** A run with a simulated player. The same plan always produces the same run. */
export interface RunPlan {
  seed: number
  adventure: boolean
  width: number
  viewHeight: number
  /** 0 for almost random steering, 1 for an expert. */
  skill: number
  /** Whether to steer with keys instead of a finger. */
  keys?: boolean
  /** The altitude at which the run begins. */
  altitude?: number
  relics?: readonly string[]
  accessory?: string | null
  /** Cards taken before the start, one level each. */
  cards?: readonly string[]
  /** How many random cards to pick before the start. */
  picks?: number
  /**
   * Whether to add disturbances: resized windows, changed settings, late frames, and operators' enemies and
   * collectibles.
   */
  disturbances?: boolean
  /** How long the run may last, in simulated seconds. */
  seconds?: number
}

/** Checks the world after a step. Returns a description of the first fault, or undefined. */
export type Check = (world: WorldSim) => string | undefined

interface PlayedRun {
  world: WorldSim
  fault?: string
}

/** Runs the action with `random` in place of `Math.random`. */
export function withRandom<T>(random: () => number, action: () => T): T {
  const original = Math.random
  Math.random = random
  try {
    return action()
  } finally {
    Math.random = original
  }
}

/** Gives the player these relics. The game reads them from `localStorage`, so this replaces it with a mock. */
export function storeRelics(relics: readonly string[]): void {
  const wallet = JSON.stringify({ relics })
  const storage = {
    getItem: (key: string) => (key === gemsKey ? wallet : null),
    setItem() {},
    removeItem() {},
  }
  Object.defineProperty(globalThis, 'localStorage', { value: storage, configurable: true })
}

const accessories = CATALOG.filter(({ id }) => itemCategory(id) === 'accessories').map(({ id }) => id)
const relicIds = relicTable.map(({ id }) => id)

/** Returns a random plan. Plans vary as much as the runs of real players. */
export function randomPlan(seed: number): RunPlan {
  const random = seededRandom(seed)
  const one = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)]!
  const adventure = random() < 0.6
  return {
    seed,
    adventure,
    width: random() < 0.5 ? 360 : Math.round(360 + random() * 1140),
    viewHeight: Math.round(320 + random() * 640),
    skill: random(),
    keys: random() < 0.5,
    altitude: random() < 0.4 ? 0 : Math.round(random() ** 2 * 16_000),
    relics: random() < 0.3 ? relicIds : relicIds.filter(() => random() < 0.3),
    accessory: random() < 0.7 ? one(accessories) : null,
    picks: random() < 0.5 ? Math.floor(random() * 40) : 0,
    disturbances: random() < 0.3,
    seconds: 120,
  }
}

/** Plays the plan, and stops at the first fault. */
export function playRun(plan: RunPlan, check?: Check): PlayedRun {
  return withRandom(seededRandom(plan.seed), () => {
    const { disturbances = false, seconds = 120 } = plan
    storeRelics(plan.relics ?? [])
    loadCustomContent(
      disturbances ? [newContentEntry('enemy', 'e'), newContentEntry('collectible', 'c')] : [],
    )
    const world = startRun(plan)
    const player = new Player(plan)
    while (!world.over && world.t < seconds) {
      player.act(world)
      if (disturbances) disturb(world)
      world.step(disturbances && Math.random() < 0.1 ? Math.random() * 0.05 - 0.005 : 1 / 60)
      const fault = check?.(world)
      if (fault) return { world, fault }
    }
    return { world }
  })
}

function startRun(plan: RunPlan): WorldSim {
  const world = new WorldSim()
  world.setWorldWidth(plan.width)
  world.viewHeight = plan.viewHeight
  world.adventure = plan.adventure
  world.reset()
  world.accessory = plan.accessory ?? null
  world.trail = 'trail_fire'
  world.recordH = 100
  world.arm()
  for (const card of plan.cards ?? []) world.applyCard(card)
  for (let i = 0; plan.adventure && i < (plan.picks ?? 0) + world.startPicks; i += 1) pickCard(world)
  if (plan.altitude) liftTo(world, plan.altitude)
  return world
}

/** Continues the run as if the hero had just climbed to this altitude. */
export function liftTo(world: WorldSim, altitude: number): void {
  const y = -10 * altitude
  world.by = y
  world.vy = -720
  world.camY = y + 10
  world.maxUp = -y
  world.alt = altitude
  world.fallFrom = y
  world.topY = y + 20
  world.plats = []
  world.pad(0)
  world.stats.platforms = 1
  world.cosmic.reward = null
  world.cosmic.milestone = altitude - (altitude % 2000)
  world.lastMark = altitude - (altitude % 1000)
  while (world.nextDraft <= altitude) {
    world.prevDraft = world.nextDraft
    world.draftN += 1
    world.nextDraft = cardPickAltitude(world.draftN)
  }
  while (world.topY > world.camY - 900) world.spawn()
}

/** Picks a card as a player would on the game's screen. */
export function pickCard(world: WorldSim): void {
  const { cards, canOffer, alt } = world
  if (Math.random() < 0.1 && world.rerolls > 0) {
    world.rerolls -= 1
    world.rerollUsed += 1
  } else if (Math.random() < 0.1 && world.runCoins() >= rerollCost(world.rerollUsed)) {
    world.spend(rerollCost(world.rerollUsed))
    world.rerollUsed += 1
  }
  const offer = world.grimoire
    ? pickableCards(cards, canOffer)
    : drawCardOffer(cards, Math.random, alt, world.relics.includes('relic_prism') ? 4 : 3, canOffer)
  const card = offer[Math.floor(Math.random() * offer.length)]
  world.grimoire = false
  if (card) world.applyCard(card.id)
  else world.draftReady = false
}

function disturb(world: WorldSim): void {
  if (Math.random() < 0.002) world.setWorldWidth(Math.random() < 0.5 ? 360 : 360 + Math.random() * 1140)
  if (Math.random() < 0.002) world.viewHeight = 320 + Math.random() * 640
  if (Math.random() < 0.002) world.lite = !world.lite
  if (Math.random() < 0.002) world.reducedMotion = !world.reducedMotion
}

class Player {
  private readonly plan: RunPlan
  private aim: Platform | undefined
  private aimError = 0
  private nextThought = 0

  constructor(plan: RunPlan) {
    this.plan = plan
  }

  act(world: WorldSim): void {
    if (world.draftReady) pickCard(world)
    const { skill, keys = false } = this.plan
    if (world.t >= this.nextThought || this.aim?.gone || this.aim?.spent !== undefined) {
      this.nextThought = world.t + Math.random() * 0.3 * (1.1 - skill)
      this.aim = Math.random() < 0.5 + skill ? choosePlatform(world, keys) : randomItem(world.plats)
      this.aimError = (Math.random() - 0.5) * (1 - skill) * 1.4
    }
    if (!this.aim || world.locked) {
      world.keyDir = 0
      return
    }
    const x = this.aim.x + this.aim.w * (0.5 + this.aimError)
    if (keys) {
      const distance = x - world.targetX
      const direction = Math.abs(distance) < 4 ? 0 : Math.sign(distance)
      world.keyDir = world.inverted ? -direction : direction
    } else {
      world.keyDir = 0
      const target = world.inverted ? world.worldWidth - x : x
      world.targetX = Math.min(world.worldWidth, Math.max(0, target))
    }
  }
}

/** Returns the highest platform on which the hero can still land. */
export function choosePlatform(world: WorldSim, keys = false): Platform | undefined {
  let best: Platform | undefined
  for (const platform of world.plats) {
    if (platform.gone || platform.spent !== undefined || (best && platform.y >= best.y)) continue
    if (canReach(world, platform, keys)) best = platform
  }
  return best
}

/** Returns whether the hero can still land on the platform if he is steered there, with keys or with a finger. */
export function canReach(world: WorldSim, { x, y, w }: Platform, keys: boolean): boolean {
  const seconds = secondsUntilDown(world.vy, y - world.by)
  if (seconds === undefined || y > deathLine(world)) return false
  // A finger steers the hero directly. Keys move a point that he follows.
  const from = keys ? world.targetX : world.bx
  const distance = Math.max(0, Math.abs(x + w / 2 - from) - w / 2 - 8)
  const ease = 12 * world.P.airMul
  const closing = 1 - Math.exp(-ease * seconds)
  if (!keys) return distance <= closing * world.worldWidth
  return distance <= keySteeringSpeed(world) * (seconds - closing / ease)
}

/**
 * Returns the seconds until the hero falls past a point `below` units under his feet; undefined if he never gets there.
 */
function secondsUntilDown(speed: number, below: number): number | undefined {
  const root = speed ** 2 + 2 * gravity * below
  return root < 0 ? undefined : (Math.sqrt(root) - speed) / gravity
}

function randomItem<T>(list: readonly T[]): T | undefined {
  return list[Math.floor(Math.random() * list.length)]
}
