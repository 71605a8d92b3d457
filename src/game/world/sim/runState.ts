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
 * The state that every run starts with.
 *
 * The short names are built from a few parts:
 *
 *     bx, by      where the hero is            …T     seconds left
 *     alt         altitude, four per metre     …Fx    seconds left of a visual effect
 *     cj…         the charged jump             …Mark  the run time at which a recharge began
 *     seis…       the seismic wave             …At    the time or count at which something happens next
 *     nova…       the supernova                …N     how many
 *     pu…         power-ups of Classic runs    …Pts   score points
 *
 * `WorldSim` adds short names for what many rules need: `P`, `lv`, `cd`, `mk` and `L`.
 */
export class RunState {
  // The hero. `bx`, `by` is the point between his feet; he is 30 units tall.
  bx = 180
  by = 0
  /** Every run starts with a jump off the ground. */
  vy = -720
  /** The x to which the player steers the hero. */
  targetX = 180
  /** The steering key that is pressed: -1 left, 0 none, 1 right. */
  keyDir = 0
  /** The remaining sideways speed of a knockback. */
  recoil = 0
  /** How much the hero is squashed: 1 at a landing, then falling to 0. */
  squash = 0
  /** The y at which the current fall began. */
  fallFrom = 0
  /** The run time of the last landing. */
  landT = -9
  /** Where and when the hero's landing cracked the ground. `groundHole` is where and when he later fell through it. */
  groundCrack: GroundBreak | null = null
  groundHole: GroundBreak | null = null
  /** Whether an enemy has knocked the hero back since his last landing. */
  enemyFallPending = false

  // Time and status of the run.
  /** The run's clock, in seconds. */
  t = 0
  /** Added to the run's clock to get the animation time. */
  renderTimeOffset = 0
  over = false
  armed = false

  // Progress of the climb.
  /** The world y that is drawn 62% of the way down the view. */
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
  /** The run time at which the hero reached 150 m; 0 until then. */
  timeAt150 = 0
  /** Metres climbed within the first 90 seconds. */
  heightAt90 = 0

  // Score. The `…Pts` fields count quarters of a point, before the run's score factor (`P.scoreMul`) is applied.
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
  /** Coins in addition to the value of the carrots. Spending can make this negative. */
  bonusCoins = 0
  gems: Record<GemKind, number> = { ruby: 0, emerald: 0, diamond: 0 }
  starsCollected = 0
  /** Carrots collected, including those spent since. */
  orangeCollected = 0
  gemsCollected = 0
  /** The number of PERFECT landings that count towards the next FEVER. */
  streak = 0
  /** The length of the current chain of PERFECT landings. */
  streakShow = 0
  /** Seconds of FEVER left. */
  fever = 0
  /** How many times the current FEVER has been extended. */
  feverN = 0

  // Platforms, particles and other objects in the world.
  plats: Platform[] = []
  popups: Popup[] = []
  flying: FlyingPickup[] = []
  sparks: Spark[] = []
  splash: SplashParticle[] = []
  /** The strength of the carrot splash, from 0 to 1. */
  splashK = 0
  shots: Shot[] = []
  novaParts: NovaParticle[] = []

  /** The levels of the run's cards, by id. */
  cards: Record<string, number> = {}
  /** The ids of the cards, in the order in which they were first picked. */
  cardOrder: string[] = []
  relics: string[] = []
  /** The altitude of the next card draft. `prevDraft` is that of the previous one. */
  nextDraft = firstCardPickAltitude
  prevDraft = 0
  /** The number of card drafts offered in this run. */
  draftN = 0
  /** Whether a draft is due. The screen then pauses the run until a card is taken. */
  draftReady = false
  /** A factor for the width of new platforms. */
  widthMul = 1
  rerolls = 0
  rerollUsed = 0
  /** Card picks that the player can still make at the start of the run. */
  startPicks = 0
  /** Whether the next pick is from the whole deck. */
  grimoire = false
  /** A factor for all recharge times. */
  cdMul = 1
  /** Whether this is a Classic run in which the hero wears a complete set. */
  classicBonusActive = false
  /** The number of pact cards taken. */
  pactN = 0
  /** The angel card makes enemies faster up to this altitude; 0 if it has no effect. */
  angelUntil = 0
  /** The altitude from which the next row gets a gem from the alchemy card. */
  alchemyAt = 400
  /** The number of collected carrots at which the siphon card takes effect again. */
  siphonAt = 50
  /**
   * For each ability, the real start time of the last recharge that the siphon card shortened. The card shortens a
   * recharge by moving its start back, by `cutAmt` seconds in total.
   */
  cutOrig: Record<string, number> = {}
  cutAmt: Record<string, number> = {}

  // Abilities.
  /** Shots left in the Classic gun. */
  gunAmmo = 0
  /** Seconds until the gun or the blaster can fire again. */
  gunCd = 0
  /** The blaster card's remaining shots. `gunMark` is the time at which its recharge began. */
  blastAmmo = 0
  gunMark = 0
  magnetT = 0
  /** The magnet's full duration, for its cooldown ring. */
  magnetCap = magnetSeconds
  /** Seconds of reversed controls left. */
  chaosT = 0
  /** Seconds until the chaos power-up can save the hero from another fall. */
  chaosFlap = 0
  /** Whether the life power-up will save the hero from his next fall. */
  lifeline = false
  wingsMark = 0
  /** The number of wing flaps still to come in the current rescue. */
  wingFlaps = 0
  // Rescues already used: supernova, hourglass, second chance, bastion.
  novaUsed = false
  hourUsed = false
  revived = false
  bastionUsed = false
  /** Seconds left of the rocket sound that a rescue plays. */
  rescueT = 0
  /** The number of shield layers, 0 to 3. While this is 0, an active shield counts as one. */
  shieldN = 0
  /** The number of shields that the prism has made. */
  prismMarks = 0
  prismMark = 0
  /** Whether the rechargeable guard is charged, so that it will absorb the next hit. */
  charge = false
  chargeMark = 0
  /** Whether the guard that absorbs the run's first hit is still unused. */
  cyberLeft = false
  cjMark = 0
  /** Whether the hero's last jump was a charged one. He then falls faster. */
  cjHeavy = false
  /** The run time at which the thorns card restores its shield; 0 if none is due. */
  thornsAt = 0
  /** The run time of the last seismic wave. Initially long before the run, so that the next wave is already charged. */
  seisMark = -999
  seisFx = 0
  /** The centre (`seisX`, `seisY`) and radius (`seisR`) of the seismic wave. */
  seisX = 0
  seisY = 0
  seisR = 260
  /** Whether the current fall has already had its one chance of a golden platform. */
  goldRolled = false
  /** The altitude above which the next golden platform may appear. */
  goldNext = 0
  /** The height, in world units, from which the next power-up of each kind may be placed. */
  puNext: { life?: number; chaos?: number } = {}
  /** The current flight from a sling platform. `warpS` is the current trip through a warp. */
  slingF: SlingFlight | null = null
  warpS: WarpTransit | null = null
  /** The platform onto which the hero drops after a warp. */
  warpFall: Platform | null = null
  /** The target of a sling or warp. Landing on it is always PERFECT. */
  forcePerfect: Platform | null = null
  /** Whether the platform in `forcePerfect` is the target of a sling, not of a warp. */
  slingAim = false
  /** Counters for achievements and goals. */
  ach: AchCounters = {}
  /** Enemies that have already had their one random chance of being made harmless by the cloak card. */
  ghostChecked = new WeakSet<Enemy>()

  // Visual effects: seconds left, unless stated otherwise.
  perfectFlash = 0
  /** Seconds left of the somersault after a PERFECT landing. `spinTurns` is its number of turns. */
  spin = 0
  spinTurns = 1
  shake = 0
  /** Seconds left of the wing flap animation. */
  infFlap = 0
  /** For this many more seconds, the surface of warp platforms flows faster. */
  warpFx = 0
  novaT = 0
  /** The centre of the nova's flash. */
  novaX = 0
  novaY = 0
}
