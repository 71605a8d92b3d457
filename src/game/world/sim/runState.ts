import { firstCardPickAltitude } from '#game/model/cards/offers.ts'
import type { GemKind } from '#game/model/cost.ts'
import type { SplashParticle } from './carrotSplash.ts'
import type { Enemy } from './obstacleWaves.ts'
import { magnetSeconds } from './pickups.ts'
import type {
  AchCounters,
  FlyingPickup,
  GroundBreak,
  NovaParticle,
  Platform,
  Popup,
  RunStats,
  Shot,
  SlingFlight,
  Spark,
  WarpTransit,
} from './types.ts'

/**
 * State that is reset for every run, with its initial values.
 *
 * Its short names are built from a few parts:
 *
 *     bx, by      where the hero is            …T     seconds left
 *     alt         altitude, four per metre     …Fx    seconds left of a visual effect
 *     cj…         the charged jump             …Mark  the run time at which a recharge began
 *     seis…       the seismic wave             …At    the time or count at which something happens next
 *     nova…       the supernova                …N     how many
 *     pu…         power-ups of Classic runs    …Pts   score points
 *
 * `WorldSim` adds short names for what rules use everywhere: `P`, `lv`, `cd`, `mk` and `L`.
 */
export class RunState {
  // The hero. `bx`, `by` is the point between his feet; he is 30 units tall.
  bx = 180
  by = 0
  /** Every run starts with a jump off the ground. */
  vy = -720
  /** The x to which the player steers him. */
  targetX = 180
  /** The steering keys held: -1 left, 0 none, 1 right. */
  keyDir = 0
  /** Sideways speed of a knockback; it fades. */
  recoil = 0
  /** 1 at a landing, then falling to 0. */
  squash = 0
  /** The y at which the current fall began. */
  fallFrom = 0
  /** The run time of the last landing. */
  landT = -9
  /** The ground carries only the first jump. Where and when it cracked, and where and when he fell through. */
  groundCrack: GroundBreak | null = null
  groundHole: GroundBreak | null = null
  /** Whether an enemy has knocked him back and he hasn't landed since. */
  enemyFallPending = false

  // The run.
  /** The run's clock, in seconds. */
  t = 0
  /** Added to the clock for all animations. */
  renderTimeOffset = 0
  over = false
  armed = false

  // The climb. `camY` is drawn at 62 % of the view's height.
  camY = 0
  /** The highest point reached, in world units. */
  maxUp = 0
  /** The y of the highest row so far. */
  topY = -12
  /** The highest point reached, in altitude units, four per metre. */
  alt = 0
  /** The last milestone passed, in altitude units. */
  lastMark = 0
  recordPassed = false
  /** The run time at which he reached 150 m; 0 until then. */
  timeAt150 = 0
  /** Metres climbed within the first 90 seconds. */
  heightAt90 = 0

  // Score. Four points add 1 to `stats.score`.
  stats: RunStats = {
    height: 0,
    platforms: 0,
    carrots: 0,
    perfects: 0,
    mult: 1,
    score: 0,
    time: 0,
    bestStreak: 0,
  }
  carrotPts = 0
  perfectPts = 0
  starPts = 0
  /** Coins in addition to those for carrots held. Spending can make this negative. */
  bonusCoins = 0
  gems: Record<GemKind, number> = { ruby: 0, emerald: 0, diamond: 0 }
  starsCollected = 0
  /** Carrots collected, including those spent since. */
  orangeCollected = 0
  gemsCollected = 0
  /** PERFECT landings towards the next FEVER. */
  streak = 0
  /** The current chain of PERFECT landings. */
  streakShow = 0
  /** Seconds of FEVER left. */
  fever = 0
  /** How often the current FEVER was extended. */
  feverN = 0

  // Everything in the world.
  plats: Platform[] = []
  popups: Popup[] = []
  flying: FlyingPickup[] = []
  sparks: Spark[] = []
  splash: SplashParticle[] = []
  /** The splash's strength, 0 to 1. */
  splashK = 0
  shots: Shot[] = []
  novaParts: NovaParticle[] = []

  // Cards and relics.
  cards: Record<string, number> = {}
  /** In the order they were first picked. */
  cardOrder: string[] = []
  relics: string[] = []
  /** Altitudes of the next card draft and of the one before. */
  nextDraft = firstCardPickAltitude
  prevDraft = 0
  /** Drafts so far. */
  draftN = 0
  /** Whether a draft is due. The screen then pauses the run until a card is taken. */
  draftReady = false
  /** Factor on the width of new platforms. */
  widthMul = 1
  rerolls = 0
  rerollUsed = 0
  /** Opening picks left. */
  startPicks = 0
  /** Whether the next pick is from the whole deck. */
  grimoire = false
  /** Factor on every recharge. */
  cdMul = 1
  /** Whether this is a Classic run with a complete set worn. */
  classicBonusActive = false
  /** Pacts made. */
  pactN = 0
  /** The angel card makes enemies faster up to this altitude; 0 for none. */
  angelUntil = 0
  /** The altitude from which a row gets the next alchemy gem. */
  alchemyAt = 400
  /** The siphon acts next at this number of carrots. */
  siphonAt = 50
  /** By ability: the recharge mark last seen by the siphon, and the seconds it has cut from that recharge. */
  cutOrig: Record<string, number> = {}
  cutAmt: Record<string, number> = {}

  // Abilities.
  /** Shots left in the Classic gun. */
  gunAmmo = 0
  /** Seconds until the gun or the blaster can fire again. */
  gunCd = 0
  /** The blaster card's shots left, and when its recharge began. */
  blastAmmo = 0
  gunMark = 0
  magnetT = 0
  /** The magnet's full duration, for its ring. */
  magnetCap = magnetSeconds
  /** Seconds of reversed controls left. */
  chaosT = 0
  /** Seconds until another chaos flap is possible. */
  chaosFlap = 0
  /** Whether the life power-up is waiting for a fall. */
  lifeline = false
  wingsMark = 0
  /** Flaps still to come after the first. */
  wingFlaps = 0
  // Rescues already used: supernova, hourglass, second chance, bastion.
  novaUsed = false
  hourUsed = false
  revived = false
  bastionUsed = false
  /** Seconds until a rescue's flight ends. */
  rescueT = 0
  /** Shield layers, 0 to 3. While this is 0, a raised shield counts as one. */
  shieldN = 0
  /** The number of shields that the prism has made. */
  prismMarks = 0
  prismMark = 0
  /** Whether the accessory's guard is charged. */
  charge = false
  chargeMark = 0
  /** Whether the guard against the run's first hit is still unused. */
  cyberLeft = false
  cjMark = 0
  /** Whether his last jump was a charged one. He then falls faster. */
  cjHeavy = false
  /** When the thorns' shield returns; 0 if none is due. */
  thornsAt = 0
  /** The wave is ready from the start. */
  seisMark = -999
  seisFx = 0
  /** Where the wave began, and its radius. */
  seisX = 0
  seisY = 0
  seisR = 260
  /** Whether this fall's chance of a golden platform has been used. */
  goldRolled = false
  /** The altitude above which the next golden platform may appear. */
  goldNext = 0
  /** The height, in world units, from which the next power-up of each kind may be placed. */
  puNext: { life?: number; chaos?: number } = {}
  /** The current flight off a sling, and the current trip through a warp. */
  slingF: SlingFlight | null = null
  warpS: WarpTransit | null = null
  /** The platform onto which he drops after a warp. */
  warpFall: Platform | null = null
  /** The target of a sling or warp. Landing on it is always PERFECT. */
  forcePerfect: Platform | null = null
  /** Whether that target belongs to a sling, not to a warp. */
  slingAim = false
  /** Counters for achievements and missions. */
  ach: AchCounters = {}
  /** The enemies for which the cloak has already rolled. */
  ghostChecked = new WeakSet<Enemy>()

  // Effects, in seconds left unless noted.
  perfectFlash = 0
  /** The somersault after a PERFECT landing, and its number of turns. */
  spin = 0
  spinTurns = 1
  shake = 0
  /** The flap of the wings. */
  infFlap = 0
  /** The racing surface of a warp platform. */
  warpFx = 0
  novaT = 0
  /** The centre of the nova. */
  novaX = 0
  novaY = 0
}
