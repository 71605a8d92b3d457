/**
 * The effects of every card. The index in an array is the card's level, and entry 0 applies to runs without the card.
 * The card texts in `cards.data.ts` repeat these numbers, so change both. Values shared by several rules, such as
 * gravity, are defined elsewhere.
 */
export const cardFigures = {
  spring: { jumpPerLevel: 0.05, springs: [1, 1.12, 1.25, 1.4], steeringPerLevel: 0.95, fallAtTop: 1.05 },
  legs: { steeringPerLevel: 0.15, pushPerLevel: 1.1, edge: [12, 12, 12, 6] },
  feet: { widthPerLevel: 10, lostSpringsPerLevel: 0.015 },
  shield: { fall: 1.05 },
  emp: { enemySpeedPerLevel: 0.85, platformSpeedPerLevel: 0.15 },
  // `push` has no value for level 3: the damper then throws the attacker instead of softening the knockback.
  damper: { push: [1, 0.6, 0.3], secondsUntouchable: [0, 1.05, 1.05, 0.05] },
  magnet: { rangePerLevel: 12, stars: 0.85, enemyRange: [0, 0, 200, 230], enemyPull: [0, 0, 24, 60] },
  harvest: { carrots: [1, 2, 3], enemySpeed: [0, 0.08, 0.18, 0.18] },
  dice: { maxRerolls: 3 },
  stars: { starsPerLevel: 0.75, fever: [1, 0.8, 0.65, 0.5] },
  rocket: { coinsKept: 0.5 },
  time: { fall: [1, 0.78, 0.66], perfectPerLevel: 0.15, steeringPerLevel: 0.92 },
  wings: {
    seconds: [0, 36, 30, 25],
    // Multipliers for the speed of each flap. Together, the two flaps of level 2 rise 1.5 times as high as the single
    // flap of level 1, and the three flaps of level 3 twice as high.
    flap: [0, 1, Math.sqrt(0.75), Math.sqrt(2 / 3)],
    fallWhileRecharging: [1, 1.1, 1.1, 1.5],
    platformWidth: [1, 1, 0.9, 0.8],
  },
  // Each charge holds as many shots as the card's level.
  blaster: { seconds: [0, 30, 25, 23], misses: [0, 0.05, 0.15, 0.2], recoil: [0, 0, 40, 90] },
  cloak: {
    pauseBetweenEnemies: [1, 1.35, 1.8, 1.8],
    enemySpeed: [0, 0.1, 0.2, 0.35],
    ghosts: [0, 0, 0, 0.5],
  },
  gemfinder: { gems: [1, 1.4, 1.8, 2.4], platformWidthPerLevel: 0.95 },
  feast: {
    carrotChancePerLevel: 0.08,
    carrotLimit: [1, 3, 4, 5],
    gemPairs: [0, 0, 0, 0.35],
    enemySpeed: [0, 0.06, 0.14, 0.22],
  },
  grimoire: { enemies: 1.2 },
  supernova: {},
  bag: { pays: { orange: 25, ruby: 0, emerald: 0, diamond: 0 } },
  chest: { pays: { orange: 25, ruby: 2, emerald: 1, diamond: 1 } },
  vault: { pays: { orange: 40, ruby: 4, emerald: 6, diamond: 2 } },
  gravity: {
    perfectJump: [0, 0.08, 0.16, 0.25],
    otherJumpLoss: [0, 0.02, 0.035, 0.05],
    feverSeconds: [0, 0, 0, 1],
  },
  phase: { secondsUntouchable: [0, 0.6, 1], moreEnemies: [0, 1, 2] },
  charge: { seconds: [0, 30, 20], jump: [1, 1.4, 1.6], fallAfterwards: [1, 1.15, 1.3] },
  seismic: { seconds: [0, 45, 35], radius: [0, 260, 340], triggerRadius: 170, enemySpeed: [0, 0.15, 0.2] },
  thorns: { maxShields: [3, 2, 2, 1], secondsUntouchable: 7, secondsToReturn: 120 },
  jammer: { secondsOfScent: [0, 2, 1.2], enemySpeed: [0, 0.15, 0.15] },
  bastion: { costs: 100 },
  siphon: { every: [50, 50, 40], burns: [0, 25, 10], secondsCut: [0, 1, 2], stars: [1, 0.75, 0.55] },
  anomaly: { edgePerLevel: 5, enemySpeedPerLevel: 0.1 },
  // `points` is in internal units, four of which are one point of the score that players see.
  pact: { points: 2000, pays: { orange: 10, ruby: 0, emerald: 0, diamond: 0 }, enemySpeedPerPact: 0.05 },
  slingshot: { springs: [1, 1.2, 1.35], sling: [1, 1.2, 1.35], perfect: 1.3, narrowerPerLevel: 0.08 },
  vortex: { moreEnemies: [0, 1, 1] },
  alchemy: { gemEvery: [0, 400, 240], carrotPoints: [1, 0.75, 0.6] },
  angel: { goldChance: [0.35, 0.7], enemySpeed: 0.15, altitudeAfterRescue: 400 },
} as const

export type BuiltInCardId = keyof typeof cardFigures

// Public names for some of the values above. Nothing in this repository uses them.
export const blasterRecharge: readonly number[] = cardFigures.blaster.seconds
export const levelChanceTable: readonly number[] = cardFigures.blaster.misses
export const levelRecoilTable: readonly number[] = cardFigures.blaster.recoil
export const wingsRecharge: readonly number[] = cardFigures.wings.seconds
export const wingsFallMul: readonly number[] = cardFigures.wings.fallWhileRecharging
export const levelScaleTable: readonly number[] = cardFigures.wings.flap
export const chargeRecharge: readonly number[] = cardFigures.charge.seconds
export const chargeJumpMul: readonly number[] = cardFigures.charge.jump
export const chargeHeavyFall: readonly number[] = cardFigures.charge.fallAfterwards
export const feastCarrots: readonly number[] = cardFigures.feast.carrotLimit
export const phaseImmunity: readonly number[] = cardFigures.phase.secondsUntouchable
export const harvestEnemySpeed: readonly number[] = cardFigures.harvest.enemySpeed
export const seismicRecharge: readonly number[] = cardFigures.seismic.seconds
export const seismicRadius: readonly number[] = cardFigures.seismic.radius
/** A landing only triggers the wave if an enemy is closer than this, in world units. */
export const SEISMIC_TRIGGER = cardFigures.seismic.triggerRadius
