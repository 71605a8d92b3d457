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
 * Everything that begins anew with every run, with the values it begins with.
 *
 * Its short names are built from few parts:
 *
 *     bx, by      where the hero is            …T     seconds left
 *     alt         altitude, four a metre       …Fx    seconds left of something that is only seen
 *     cj…         the charged jump             …Mark  the run time from which a recharge counts
 *     seis…       the seismic wave             …At    when, or at how many, something happens next
 *     nova…       the supernova                …N     how many
 *     pu…         power-ups of Classic runs    …Pts   score points
 *
 * What rules ask for everywhere is as short: `P`, `lv`, `cd`, `mk` and `L`, all in `WorldSim`.
 */
export class RunState {
  // The hero. `bx`, `by` is the middle of his feet; he is 30 units tall.
  bx = 180
  by = 0
  /** Every run starts with a jump off the ground. */
  vy = -720
  /** Where the player steers him to. */
  targetX = 180
  /** The steering keys held: -1 left, 0 none, 1 right. */
  keyDir = 0
  /** Sideways speed of a knockback, which dies away. */
  recoil = 0
  /** 1 at a landing, then down to 0. */
  squash = 0
  /** Where the current fall began. */
  fallFrom = 0
  /** The run time of the last landing. */
  landT = -9
  /** The ground bears only the first jump: where and when it cracked under him, and where he fell through it. */
  groundCrack: GroundBreak | null = null
  groundHole: GroundBreak | null = null
  /** An enemy's knockback has not been followed by a landing yet. */
  enemyFallPending = false

  // The run.
  /** Its clock. */
  t = 0
  /** Added to the clock for everything that is animated. */
  renderTimeOffset = 0
  over = false
  armed = false

  // The climb. The camera line is drawn at 62 % of the view's height.
  camY = 0
  /** The greatest climb, in world units. */
  maxUp = 0
  /** The highest row made so far. */
  topY = -12
  /** The greatest climb in altitude units, four a metre. */
  alt = 0
  /** The last milestone passed, in altitude units. */
  lastMark = 0
  recordPassed = false
  /** When 150 m were reached; 0 until then. */
  timeAt150 = 0
  /** Metres reached within the first 90 seconds. */
  heightAt90 = 0

  // Score. Four points make one unit of it.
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
  /** Coins beyond those of the carrots held; below 0 after spending. */
  bonusCoins = 0
  gems: Record<GemKind, number> = { ruby: 0, emerald: 0, diamond: 0 }
  starsCollected = 0
  /** Carrots collected, also those spent since. */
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

  // What is there.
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
  /** In the order in which they were first taken. */
  cardOrder: string[] = []
  relics: string[] = []
  /** Altitudes of the next card draft and of the one before. */
  nextDraft = firstCardPickAltitude
  prevDraft = 0
  /** Drafts so far. */
  draftN = 0
  /** A draft is due: the screen offers cards and steps no further until one is taken. */
  draftReady = false
  /** The factor on the width of new platforms. */
  widthMul = 1
  rerolls = 0
  rerollUsed = 0
  /** Opening picks left. */
  startPicks = 0
  /** The next pick is from the whole deck. */
  grimoire = false
  /** Factor on every recharge. */
  cdMul = 1
  /** A Classic run in a complete set. */
  classicBonusActive = false
  /** Pacts made. */
  pactN = 0
  /** Until this altitude the angel's enemies are faster; 0 for none. */
  angelUntil = 0
  /** The row altitude of the next alchemy gem. */
  alchemyAt = 400
  /** The count of carrots at which the siphon acts next. */
  siphonAt = 50
  /** By ability: the recharge mark that the siphon saw last, and the seconds it has cut from that recharge. */
  cutOrig: Record<string, number> = {}
  cutAmt: Record<string, number> = {}

  // Abilities.
  /** Shots of the Classic gun. */
  gunAmmo = 0
  /** Seconds until the next shot, of gun or blaster. */
  gunCd = 0
  /** Shots of the blaster card, and its recharge. */
  blastAmmo = 0
  gunMark = 0
  magnetT = 0
  /** The magnet's full length, for its ring. */
  magnetCap = magnetSeconds
  /** Seconds of reversed controls left. */
  chaosT = 0
  /** Seconds until the next chaos flap. */
  chaosFlap = 0
  /** The life power-up waits for a fall. */
  lifeline = false
  wingsMark = 0
  /** Flaps that still follow the first. */
  wingFlaps = 0
  // What saved him already: the supernova, the hourglass, a second chance, the bastion.
  novaUsed = false
  hourUsed = false
  revived = false
  bastionUsed = false
  /** Seconds until a rescue's flight ends. */
  rescueT = 0
  /** Shields held, 0 to 3. A raised shield without a count is one. */
  shieldN = 0
  /** Shields that the prism has made. */
  prismMarks = 0
  prismMark = 0
  /** The accessory's guard is charged. */
  charge = false
  chargeMark = 0
  /** The guard against the run's first hit is still there. */
  cyberLeft = false
  cjMark = 0
  /** He falls faster after a charged jump. */
  cjHeavy = false
  /** When the thorns' shield returns; 0 when none is due. */
  thornsAt = 0
  /** Ready from the start. */
  seisMark = -999
  seisFx = 0
  /** Where the wave began, and how far it reaches. */
  seisX = 0
  seisY = 0
  seisR = 260
  /** A golden platform was rolled for in this fall. */
  goldRolled = false
  /** The altitude from which the next golden platform may come. */
  goldNext = 0
  /** The height in world units from which the next power-up of its kind may lie. */
  puNext: { life?: number; chaos?: number } = {}
  /** The flight off a sling, and the way through a warp, while they last. */
  slingF: SlingFlight | null = null
  warpS: WarpTransit | null = null
  /** The platform on which he drops out of a warp. */
  warpFall: Platform | null = null
  /** The target of a sling or warp: landing there is PERFECT. */
  forcePerfect: Platform | null = null
  /** That landing ends a sling; else a warp. */
  slingAim = false
  /** What achievements and missions read. */
  ach: AchCounters = {}
  /** The enemies for which the cloak has rolled. */
  ghostChecked = new WeakSet<Enemy>()

  // Effects, in seconds left unless noted.
  perfectFlash = 0
  /** The somersault after a PERFECT landing, and its turns. */
  spin = 0
  spinTurns = 1
  shake = 0
  /** The stroke of the wings. */
  infFlap = 0
  /** The rush on a warp platform. */
  warpFx = 0
  novaT = 0
  /** Where the nova is. */
  novaX = 0
  novaY = 0
}
