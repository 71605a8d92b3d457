import { DEFAULT_POWERS, type Powers } from '#game/model/powers.ts'
import type { CardLevels } from './cards.ts'
import { applyCustomCards } from './customCards.ts'

/** The powers of a Roguelike run that holds these cards. */
export function powersFromCards(levels: CardLevels): Powers {
  const level = (id: string) => levels[id] ?? 0
  const spring = level('spring')
  const legs = level('legs')
  const time = level('time')
  const slingshot = level('slingshot')
  const magnet = level('magnet')
  const carrots = 1 + Math.min(2, level('harvest'))
  const powers: Powers = {
    ...DEFAULT_POWERS,
    jumpMul: 1 + 0.05 * spring,
    springMul: ([1, 1.12, 1.25, 1.4][spring] ?? 1) * ([1, 1.2, 1.35][slingshot] ?? 1),
    airMul: (1 + 0.15 * legs) * 0.95 ** spring * 0.92 ** time,
    enemySlow: 0.85 ** level('emp'),
    // The third damper softens no push: it throws the attacker.
    recoilMul: ([1, 0.6, 0.3][level('damper')] ?? 1) * 1.1 ** legs,
    magnet: 12 * magnet,
    carrotMul: carrots,
    coinMul: carrots,
    starMul: (1 + 0.75 * level('stars')) * (magnet > 0 ? 0.85 : 1) * ([1, 0.75, 0.55][level('siphon')] ?? 1),
    revive: level('rocket') > 0,
    fallMul: ([1, 0.78][time] ?? 0.66) * (spring >= 3 ? 1.05 : 1),
    perfectMul: (1 + 0.15 * time) * (slingshot > 0 ? 1.3 : 1),
  }
  return applyCustomCards(powers, levels)
}

/** The factor on the width of every platform. */
export function platformWidthMul(levels: CardLevels): number {
  const wings = Math.min(3, levels.wings ?? 0)
  return 0.95 ** (levels.gemfinder ?? 0) * [1, 1, 0.9, 0.8][wings]!
}

// What the world does with a card, by the card's level; entry 0 stands for a card not held.

/** Seconds between blaster charges. A charge holds as many shots as the level. */
export const blasterRecharge: readonly number[] = [0, 30, 25, 23]
/** The chance that a blaster shot misses. */
export const levelChanceTable: readonly number[] = [0, 0.05, 0.15, 0.2]
/** Sideways recoil of a blaster shot on the hero. */
export const levelRecoilTable: readonly number[] = [0, 0, 40, 90]

/** Seconds between automatic wing flaps. */
export const wingsRecharge: readonly number[] = [0, 36, 30, 25]
/** The fall factor while the wings recharge. */
export const wingsFallMul: readonly number[] = [1, 1.1, 1.1, 1.5]
/** Strength of one flap: the two or three flaps of the higher levels rise 1.5 and 2 times as high together. */
export const levelScaleTable: readonly number[] = [0, 1, Math.sqrt(0.75), Math.sqrt(2 / 3)]

/** Seconds between charged jumps. */
export const chargeRecharge: readonly number[] = [0, 30, 20]
export const chargeJumpMul: readonly number[] = [1, 1.4, 1.6]
/** The fall factor from a charged jump to the next landing. */
export const chargeHeavyFall: readonly number[] = [1, 1.15, 1.3]

/** The most carrots on one platform. */
export const feastCarrots: readonly number[] = [1, 3, 4, 5]
/** Seconds untouchable after jumping off a platform. */
export const phaseImmunity: readonly number[] = [0, 0.6, 1]
/** Enemy speed added by the harvest. */
export const harvestEnemySpeed: readonly number[] = [0, 0.08, 0.18, 0.18]
