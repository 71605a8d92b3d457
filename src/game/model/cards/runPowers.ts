/*
 * Turns the levels of a run's cards into the multipliers and flags that the run uses.
 * `powersFromCards` starts from the defaults, overwrites the fields that built-in cards affect and
 * hands the result to `applyCustomCards` last. Platform width is computed separately, from the
 * same levels and figures.
 */
import { DEFAULT_POWERS, type Powers } from '#game/model/powers.ts'
import { type BuiltInCardId, cardFigures } from './cardFigures.data.ts'
import type { CardLevels } from './cards.ts'
import { applyCustomCards } from './customCards.ts'

/** Returns the powers that these cards give a Roguelike run. */
export function powersFromCards(levels: CardLevels): Powers {
  const level = (id: BuiltInCardId) => levels[id] ?? 0
  const spring = level('spring')
  const legs = level('legs')
  const time = level('time')
  const slingshot = level('slingshot')
  const magnet = level('magnet')
  const figures = cardFigures
  const carrots = figures.harvest.carrots[level('harvest')] ?? 3
  // Levels of legs add up, while those of spring and time compound, since their factors are raised
  // to the level.
  const steering =
    (1 + figures.legs.steeringPerLevel * legs) *
    figures.spring.steeringPerLevel ** spring *
    figures.time.steeringPerLevel ** time
  // The fields after the spread replace the defaults instead of multiplying them, so at level 0
  // each formula has to give the default itself.
  const powers: Powers = {
    ...DEFAULT_POWERS,
    jumpMul: 1 + figures.spring.jumpPerLevel * spring,
    springMul: (figures.spring.springs[spring] ?? 1) * (figures.slingshot.springs[slingshot] ?? 1),
    airMul: steering,
    enemySlow: figures.emp.enemySpeedPerLevel ** level('emp'),
    recoilMul: (figures.damper.push[level('damper')] ?? 1) * figures.legs.pushPerLevel ** legs,
    magnet: figures.magnet.rangePerLevel * magnet,
    carrotMul: carrots,
    coinMul: carrots,
    starMul:
      (1 + figures.stars.starsPerLevel * level('stars')) *
      (magnet > 0 ? figures.magnet.stars : 1) *
      (figures.siphon.stars[level('siphon')] ?? 1),
    revive: level('rocket') > 0,
    fallMul: (figures.time.fall[time] ?? 0.66) * (spring >= 3 ? figures.spring.fallAtTop : 1),
    perfectMul: (1 + figures.time.perfectPerLevel * time) * (slingshot > 0 ? figures.slingshot.perfect : 1),
  }
  return applyCustomCards(powers, levels)
}

/** Returns the multiplier that the cards apply to the width of every platform. */
export function platformWidthMul(levels: CardLevels): number {
  const { gemfinder, wings } = cardFigures
  // The assertion relies on the array having entries for levels 0 to 3. Higher levels use entry 3.
  const narrowed = wings.platformWidth[Math.min(3, levels.wings ?? 0)]!
  return gemfinder.platformWidthPerLevel ** (levels.gemfinder ?? 0) * narrowed
}
