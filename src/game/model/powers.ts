/** Everything that can make a run differ from the plain game: factors, amounts and abilities. */
export interface Powers {
  /** Every jump's speed. */
  jumpMul: number
  /** The boost platform's jump. */
  springMul: number
  /** Gravity while falling. */
  fallMul: number
  /** Sideways speed and steering. */
  airMul: number
  /** Width of the PERFECT landing window. */
  perfectMul: number
  /** Extra pickup radius, in world units. */
  magnet: number
  /** Points of a PERFECT landing. */
  platMul: number
  scoreMul: number
  /** Carrots credited as coins after the run. */
  coinMul: number
  /** Points of a star. */
  starMul: number
  /** PERFECT landings in a row that start FEVER. */
  feverNeed: number
  feverMul: number
  /** Seconds added to FEVER. */
  feverPlus: number
  /** Enemy speed: below 1 is slower. */
  enemySlow: number
  /** Knockback of hits. */
  recoilMul: number
  /** Points of a carrot. */
  carrotMul: number
  /** The run's first hit is ignored. */
  cyber: boolean
  /** A guard that smashes an enemy, and recharges in 30 seconds. */
  viking: boolean
  /** Enemies hit while rising are smashed. */
  smash: boolean
  /** One revival per run. */
  revive: boolean
  startShield: boolean
  /** Seconds in which the guard against a hit recharges; 0 for no guard. */
  auraEvery: number
}

/** Powers that change nothing. Copy the record before changing a value. */
export const DEFAULT_POWERS: Readonly<Powers> = Object.freeze({
  jumpMul: 1,
  springMul: 1,
  fallMul: 1,
  airMul: 1,
  perfectMul: 1,
  magnet: 0,
  platMul: 1,
  scoreMul: 1,
  coinMul: 1,
  starMul: 1,
  feverNeed: 5,
  feverMul: 1,
  feverPlus: 0,
  enemySlow: 1,
  recoilMul: 1,
  carrotMul: 1,
  cyber: false,
  viking: false,
  smash: false,
  revive: false,
  startShield: false,
  auraEvery: 0,
})
