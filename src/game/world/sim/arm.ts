/*
 * Prepares a world for its run, once. A Classic run takes its powers from the equipment worn,
 * while an adventure run takes them from its cards and then adds the active relics. The powers
 * must be set first, because the guard, the starting shield and the enemies' speed are derived
 * from them.
 */
import { cardTable } from '#game/model/cards/cards.ts'
import { powersFromCards } from '#game/model/cards/runPowers.ts'
import { itemPowers } from '#game/model/catalog/catalog.ts'
import { currentSkin } from '#game/model/catalog/skins.ts'
import { currentFurId } from '#game/model/furs/currentFur.ts'
import { activeSet, applySetBonus } from '#game/model/sets/equipmentSets.ts'
import { activeRelics } from '#game/model/wallet/gemWallet.ts'
import { setCardLevel } from './applyCard.ts'
import { enemyBoost, hasRelic, refreshEnemies } from './cardRules.ts'
import type { WorldSim } from './worldSim.ts'

/** Gives the run its powers, relics and first card picks. Does nothing after the first call in a run. */
export function arm(world: WorldSim): void {
  if (world.armed) return
  world.armed = true
  const { adventure, accessory, trail, cosmic, obstacles } = world
  const worn = { skin: currentSkin()?.id ?? null, color: currentFurId(), acc: accessory, trail }
  world.classicBonusActive = !adventure && activeSet(worn) !== undefined
  world.P = adventure ? powersFromCards(world.cards) : applySetBonus(itemPowers(accessory), worn)
  const { P } = world
  world.cyberLeft = P.cyber
  world.charge = P.viking || P.auraEvery > 0
  world.chargeMark = 0
  if (P.startShield) cosmic.shield = true
  if (adventure) {
    applyRelics(world)
    // Has to follow the relics: the prism relic changes the hit immunity, and the star relic
    // replaces `world.P`, from which the enemies' speed is calculated.
    refreshEnemies(world)
  } else {
    obstacles.speed = P.enemySlow * enemyBoost(world)
  }
}

function applyRelics(world: WorldSim): void {
  world.relics = activeRelics()
  if (hasRelic(world, 'relic_dice')) world.rerolls += 1
  if (hasRelic(world, 'relic_amulet')) world.cosmic.shield = true
  // A recharge of 40 seconds takes 30 with this factor, but `cd` never goes below 15.
  if (hasRelic(world, 'relic_hourglass')) world.cdMul = 0.75
  world.startPicks = hasRelic(world, 'relic_heart') ? 2 : 1
  if (hasRelic(world, 'relic_star')) {
    const moves = cardTable.filter(({ cat }) => cat === 'move')
    // Sets the level directly instead of calling `applyCard`, so the card's immediate effects are
    // skipped and no platform is added below the hero.
    setCardLevel(world, moves[Math.floor(Math.random() * moves.length)]!.id, 1)
  }
}
