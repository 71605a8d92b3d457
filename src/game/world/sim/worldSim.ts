import type { EnemySoundCue } from '#game/audio/enemyVoices.ts'
import { heroLine } from '#game/model/altitude.ts'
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
 * One climb, without a screen: what is there, and every operation on it. The rules themselves are functions in the
 * files beside this one; they call each other directly, everybody else calls the methods here. Those that nothing in
 * this project calls are there for others, too.
 */
export class WorldSim extends RunState {
  // Set by the screen, and kept from run to run.
  language: Lang = 'pt'
  /** A Roguelike run; else a Classic one. */
  adventure = false
  /** The worn accessory and trail. */
  accessory: string | null = null
  trail: string | null = null
  readonly trailPts: TrailPoint[] = []
  /** The height to beat in metres; 0 for none. */
  recordH = 0
  /** Only the ground is drawn. */
  hidePlatforms = false
  /** Fewer particles. */
  lite = false
  pixel = false
  /** Down to here, in units of the view, the page's own controls lie over the picture. */
  controlsBottom = 0
  /** The drawing may use its pixel background of the frame before. */
  bgReuse = false
  reducedMotion = false
  worldWidth = ops.defaultWidth
  /** The height of the world that is visible. */
  viewHeight = 450
  onEvent: ((event: WorldEvent) => void) | null = null
  onReward: ((reward: RunReward) => void) | null = null
  onSpend: ((coins: number) => void) | null = null
  /** Hears of the enemies in every step, also when there are none. */
  enemySounds: ((cues: readonly EnemySoundCue[]) => void) | null = null

  readonly obstacles = new ObstacleWaves()
  readonly cosmic = new CosmicEvents()
  readonly custom = new CustomSpawner()
  /** The run's powers: what the cards or the worn things change. A new run keeps the last one's until it is armed. */
  P: Powers = itemPowers(null)

  constructor() {
    super()
    this.reset()
  }

  /** Begins a fresh run, which waits in the lobby. */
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

  /** Gives the run its powers, relics and opening picks. The first step does it too. */
  arm(): void {
    arm(this)
  }

  /** Advances the run by some seconds, at most 0.033. */
  step(dt: number): void {
    step(this, dt)
  }

  setWorldWidth(width: number): void {
    setWorldWidth(this, width)
  }

  applyCard(id: string): void {
    applyCard(this, id)
  }

  /** Whether a refill or treasure card may be offered now. A plain function, to be handed on. */
  readonly canOffer = (id: string): boolean => canOffer(this, id)

  cooldowns(): CooldownEntry[] {
    return cooldowns(this)
  }

  classicCooldowns(): CooldownEntry[] {
    return classicCooldowns(this)
  }

  /** The clock of everything that is animated. */
  get renderTime(): number {
    return this.t + this.renderTimeOffset
  }

  /** Lets the animations go on from this time. */
  continuePresentation(time: number): void {
    this.renderTimeOffset = time - this.t
  }

  /** Controls are reversed. */
  get inverted(): boolean {
    return this.chaosT > 0
  }

  /** A sling or warp has him, and input is ignored. */
  get locked(): boolean {
    return this.slingF !== null || this.warpS !== null || this.warpFall !== null
  }

  /** Lets the splash after a run fly on. */
  tickSplash(dt: number): void {
    if (this.splash.length > 0) stepCarrotSplash(this.splash, Math.min(0.05, dt))
  }

  /** The hero's feet in canvas pixels, and how many of them a world unit takes. */
  zorboScreen(
    canvasWidth: number,
    canvasHeight: number,
    { zoom = 1, hop = 0, cameraX = 0, cameraY = 0 }: PresentationPose = {},
  ): { x: number; y: number; s: number } {
    const scale = canvasWidth / this.worldWidth
    const s = scale * zoom
    const offset = -this.camY + cameraY + (canvasHeight / scale) * heroLine
    return {
      x: (canvasWidth - this.worldWidth * s) / 2 + (cameraX + this.bx) * s,
      y: canvasHeight * heroLine * (1 - zoom) + s * (this.by - hop + offset),
      s,
    }
  }

  /** The text of the run's language. */
  L(pt: string, en: string, es: string): string {
    return trilingual(pt, en, es)[this.language]
  }

  tick(counter: string, n = 1): void {
    ops.tick(this, counter, n)
  }

  /** Makes a platform, which is not in the world yet. */
  mk(x: number, y: number, w: number, kind: PlatformKind): Platform {
    return ops.mk(this, x, y, w, kind)
  }

  /** Puts a safe platform this far below the hero. */
  pad(dy: number): void {
    ops.pad(this, dy)
  }

  hasSpecialVisible(): boolean {
    return ops.hasSpecialVisible(this)
  }

  /** The Classic reward lies on this platform. */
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

  /** The level at which the run holds a card; 0 for none. */
  lv(card: BuiltInCardId): number {
    return rules.lv(this, card)
  }

  /** How long a recharge of so many seconds really takes. */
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
