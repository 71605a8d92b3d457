import type { EnemySoundCue } from '#game/audio/enemyVoices.ts'
import { cameraAnchorY } from '#game/model/altitude.ts'
import type { BuiltInCardId } from '#game/model/cards/cardFigures.data.ts'
import { itemPowers } from '#game/model/catalog/catalog.ts'
import type { GemKind } from '#game/model/cost.ts'
import { CustomSpawner } from '#game/model/custom/spawner.ts'
import type { Powers } from '#game/model/powers.ts'
import type { TrailPoint } from '#game/model/sets/trailRecorder.ts'
import { getStudioTryArt } from '#game/world/hero/studioTry.ts'
import { type Lang, trilingual } from '#shell/languages.ts'
import { applyCard, canOffer } from './applyCard.ts'
import { arm } from './arm.ts'
import * as rules from './cardRules.ts'
import { stepCarrotSplash } from './carrotSplash.ts'
import { classicCooldowns, cooldowns } from './cooldowns.ts'
import { CosmicEvents } from './cosmicEvents.ts'
import * as enemyCards from './enemyCards.ts'
import * as launches from './launches.ts'
import { ObstacleWaves } from './obstacleWaves.ts'
import * as pickups from './pickups.ts'
import { RunState } from './runState.ts'
import * as platforms from './spawn.ts'
import { step } from './step.ts'
import type {
  CooldownEntry,
  Platform,
  PlatformKind,
  PresentationPose,
  RunReward,
  WorldEvent,
} from './types.ts'
import * as ops from './worldOps.ts'
import { setWorldWidth } from './worldWidth.ts'

/**
 * Simulates a run without drawing it. The rules are functions in the other files of this folder, which call each other
 * directly. All other code uses the methods of this class. Methods without a caller in this project are part of the
 * public interface, too.
 */
export class WorldSim extends RunState {
  // Settings from the game's screen. New runs keep them.
  language: Lang = 'pt'
  /** Whether this is a Roguelike run, not a Classic one. */
  adventure = false
  /** The id of the hero's accessory. `trail` is the id of his trail. */
  accessory: string | null = null
  trail: string | null = null
  readonly trailPts: TrailPoint[] = []
  /** The height to beat in metres; 0 for none. */
  recordH = 0
  /** Whether to hide all platforms except the ground. */
  hidePlatforms = false
  /** Whether to create fewer particles. */
  lite = false
  pixel = false
  /** How far the page's controls reach down into the view, in world units. */
  controlsBottom = 0
  /** Whether the drawing code may reuse the previous frame's backdrop in pixel art. */
  bgReuse = false
  reducedMotion = false
  worldWidth = ops.minWorldWidth
  /** The visible height of the world. */
  viewHeight = 450
  onEvent: ((event: WorldEvent) => void) | null = null
  onReward: ((reward: RunReward) => void) | null = null
  onSpend: ((coins: number) => void) | null = null
  /** Called in every step with the list of all enemies, even if the list is empty. */
  enemySounds: ((cues: readonly EnemySoundCue[]) => void) | null = null

  readonly obstacles = new ObstacleWaves()
  readonly cosmic = new CosmicEvents()
  readonly custom = new CustomSpawner()
  /**
   * The run's powers, from its cards or from what the hero wears. A new run keeps the previous run's powers until `arm`
   * is called.
   */
  P: Powers = itemPowers(null)

  constructor() {
    super()
    this.reset()
  }

  /** Prepares a new run. It begins when `step` is first called. */
  reset(): void {
    Object.assign(this, new RunState())
    this.bx = this.worldWidth / 2
    this.targetX = this.bx
    this.trailPts.length = 0
    this.custom.reset()
    if (getStudioTryArt()) this.custom.used = true
    this.cosmic.reset()
    this.obstacles.reset()
    this.obstacles.freq = this.adventure ? 0.6 : 1
    this.obstacles.hitImmunity = 0
    this.obstacles.jam = 0
    const ground = this.mk(0, 0, this.worldWidth, 'normal')
    ground.ground = true
    this.plats.push(ground)
    while (this.topY > -1200) this.spawn()
  }

  /** Gives the run its powers, relics and first card picks. If you don't call this, the first step does. */
  arm(): void {
    arm(this)
  }

  /** Advances the run by this many seconds, in steps of at most 0.033. */
  step(dt: number): void {
    step(this, dt)
  }

  setWorldWidth(width: number): void {
    setWorldWidth(this, width)
  }

  applyCard(id: string): void {
    applyCard(this, id)
  }

  /**
   * Returns whether a refill or treasure card may be offered now. This is an arrow function, so that it can be passed
   * as a callback.
   */
  readonly canOffer = (id: string): boolean => canOffer(this, id)

  cooldowns(): CooldownEntry[] {
    return cooldowns(this)
  }

  classicCooldowns(): CooldownEntry[] {
    return classicCooldowns(this)
  }

  /** The clock for all animations, in seconds. */
  get renderTime(): number {
    return this.t + this.renderTimeOffset
  }

  /** Makes the animations of a new run continue from this time. */
  continuePresentation(time: number): void {
    this.renderTimeOffset = time - this.t
  }

  /** Whether the controls are reversed. */
  get inverted(): boolean {
    return this.chaosT > 0
  }

  /** Whether a sling or warp is carrying the hero. Input is then ignored. */
  get locked(): boolean {
    return this.slingF !== null || this.warpS !== null || this.warpFall !== null
  }

  /** Animates the carrots that splash up at the end of a run. */
  tickSplash(dt: number): void {
    if (this.splash.length > 0) stepCarrotSplash(this.splash, Math.min(0.05, dt))
  }

  /** Returns the position of the hero's feet in canvas pixels, and the number of pixels per world unit. */
  zorboScreen(
    canvasWidth: number,
    canvasHeight: number,
    { zoom = 1, hop = 0, cameraX = 0, cameraY = 0 }: PresentationPose = {},
  ): { x: number; y: number; s: number } {
    const scale = canvasWidth / this.worldWidth
    const s = scale * zoom
    const offset = -this.camY + cameraY + (canvasHeight / scale) * cameraAnchorY
    return {
      x: (canvasWidth - this.worldWidth * s) / 2 + (cameraX + this.bx) * s,
      y: canvasHeight * cameraAnchorY * (1 - zoom) + s * (this.by - hop + offset),
      s,
    }
  }

  /** Returns the text in the run's language. */
  L(pt: string, en: string, es: string): string {
    return trilingual(pt, en, es)[this.language]
  }

  tick(counter: string, n = 1): void {
    ops.tick(this, counter, n)
  }

  /** Creates a platform without adding it to the world. */
  mk(x: number, y: number, w: number, kind: PlatformKind): Platform {
    return ops.mk(this, x, y, w, kind)
  }

  /** Adds a safe platform `dy` units below the hero, unless that is too close to the ground. */
  pad(dy: number): void {
    ops.pad(this, dy)
  }

  hasSpecialVisible(): boolean {
    return ops.hasSpecialVisible(this)
  }

  /** Returns whether the current cosmic reward is on this platform. */
  cosmicOn(platform: Platform): boolean {
    return this.cosmic.reward?.plat === platform
  }

  clearEnemies(): void {
    ops.clearEnemies(this)
  }

  runCoins(): number {
    return ops.runCoins(this)
  }

  spend(coins: number): number {
    return ops.spend(this, coins)
  }

  /** Returns a card's level in this run; 0 if it hasn't been taken. */
  lv(card: BuiltInCardId): number {
    return rules.lv(this, card)
  }

  /** Returns how long a recharge of `seconds` takes with the run's relics. */
  cd(seconds: number): number {
    return rules.cd(this, seconds)
  }

  shieldCap(): number {
    return rules.shieldCap(this)
  }

  enemyBoost(): number {
    return rules.enemyBoost(this)
  }

  enemyFreq(): number {
    return rules.enemyFreq(this)
  }

  refreshEnemies(): void {
    rules.refreshEnemies(this)
  }

  chargeEvery(): number {
    return rules.chargeEvery(this)
  }

  shave(key: string, mark: number, recharge: number, seconds: number): number {
    return rules.shave(this, key, mark, recharge, seconds)
  }

  spawn(): void {
    platforms.spawn(this)
  }

  fillWideRow(platform: Platform): void {
    platforms.fillWideRow(this, platform)
  }

  grabCarrot(x: number, y: number): void {
    pickups.grabCarrot(this, x, y)
  }

  grabGem(x: number, y: number, gem: GemKind): void {
    pickups.grabGem(this, x, y, gem)
  }

  grabStar(x: number, y: number): void {
    pickups.grabStar(this, x, y)
  }

  special(platform: Platform): void {
    launches.special(this, platform)
  }

  stepWarp(dt: number): void {
    launches.stepWarp(this, dt)
  }

  stepEnemyCards(dt: number): void {
    enemyCards.stepEnemyCards(this, dt)
  }

  updateShots(dt: number): void {
    enemyCards.updateShots(this, dt)
  }

  damperSeek(): void {
    enemyCards.damperSeek(this)
  }
}
