/** Everything that cards, items and sets can change in a run: multipliers, amounts and abilities. */
export interface Powers {
  /** Multiplies the speed of every jump. */
  jumpMul: number
  /** Multiplies jumps from boost platforms. */
  springMul: number
  /** Multiplies gravity while falling. */
  fallMul: number
  /** Multiplies sideways speed and steering. */
  airMul: number
  /** Multiplies the width of the PERFECT landing zone. */
  perfectMul: number
  /** Extra pickup radius, in world units. */
  magnet: number
  /** Multiplies the points for PERFECT landings. */
  platMul: number
  scoreMul: number
  /** Multiplies the carrots credited after the run. */
  coinMul: number
  /** Multiplies the points for stars. */
  starMul: number
  /** The number of PERFECT landings in a row that starts FEVER. */
  feverNeed: number
  feverMul: number
  /** Seconds added to the duration of FEVER. */
  feverPlus: number
  /** Multiplies the speed of enemies. */
  enemySlow: number
  /** Multiplies the knockback from hits. */
  recoilMul: number
  /** Multiplies the points for carrots. */
  carrotMul: number
  /** Ignores the first hit of the run. */
  cyber: boolean
  /** Smashes an enemy that hits the hero, then recharges for 30 seconds. */
  viking: boolean
  /** Smashes enemies that the hero hits while rising. */
  smash: boolean
  /** Revives the hero once per run. */
  revive: boolean
  startShield: boolean
  /** How many seconds the guard against hits takes to recharge. 0 means no guard, unless `viking` provides one. */
  auraEvery: number
}

/** The powers of a run without any effects. Copy this object before changing a value. */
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
