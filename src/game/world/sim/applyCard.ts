import { cardFigures } from '#game/model/cards/cardFigures.data.ts'
import { findCard } from '#game/model/cards/cards.ts'
import { platformWidthMul, powersFromCards } from '#game/model/cards/runPowers.ts'
import { gemKinds } from '#game/model/cost.ts'
import { addShield, enemyFreq, figureOf, lv, refreshEnemies, shieldCap, shieldCount } from './cardRules.ts'
import { largestSafeGap } from './spawn.ts'
import type { RunReward } from './types.ts'
import { announce, clearEnemies, emit, keepOffWalls, pad, spend } from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

/**
 * The highest level that `applyCard` allows, except for refills and treasures. Most cards stop earlier, because they
 * are no longer offered once they reach their own `max`.
 */
const maxLevel = 9

/** Adds one level of a card to the run. */
export function applyCard(world: WorldSim, id: string): void {
  const card = findCard(id)
  const isLimited = card?.refill || card?.treasure
  setCardLevel(world, id, Math.min(isLimited ? card.max : maxLevel, (world.cards[id] ?? 0) + 1))
  applyImmediateEffects(world, id)
  refreshEnemies(world)
  world.obstacles.jam = figureOf(world, 'jammer', 'secondsOfScent')
  world.obstacles.freq = enemyFreq(world)

  // Adds a safe platform below the hero, on which he lands when the run continues.
  pad(world, 60)
  if (world.vy > 0) world.vy = -200
  world.targetX = world.bx
  world.draftReady = false
}

/** Sets a card's level and the resulting powers, without the immediate effects of taking the card. */
export function setCardLevel(world: WorldSim, id: string, level: number): void {
  if (!world.cardOrder.includes(id)) world.cardOrder.push(id)
  world.cards[id] = level
  world.P = powersFromCards(world.cards)
  world.widthMul = platformWidthMul(world.cards)
}

/** Returns whether a refill or treasure card may be offered now. */
export function canOffer(world: WorldSim, id: string): boolean {
  switch (id) {
    case 'shield':
      return lv(world, 'thorns') < 3 && shieldCount(world) < shieldCap(world)
    case 'rocket':
      return lv(world, id) === 0 || world.revived
    case 'supernova':
      return lv(world, id) === 0 || world.novaUsed
    case 'dice':
      return world.rerolls < cardFigures.dice.maxRerolls
    case 'grimoire':
      return !world.grimoire
    default:
      return true
  }
}

function applyImmediateEffects(world: WorldSim, id: string): void {
  switch (id) {
    case 'siphon':
      world.siphonAt = world.orangeCollected + figureOf(world, 'siphon', 'every')
      break
    case 'thorns':
      world.shieldN = Math.min(world.shieldN, shieldCap(world))
      if (shieldCap(world) === 1 && !world.cosmic.shield) {
        addShield(world)
        world.thornsAt = 0
      }
      break
    case 'feet':
      widenPlatforms(world)
      break
    case 'gravity':
      closeWideGaps(world)
      break
    case 'rocket':
      world.revived = false
      break
    case 'supernova':
      world.novaUsed = false
      break
    case 'bag':
    case 'chest':
    case 'vault':
      pay(world, cardFigures[id].pays)
      break
    case 'pact':
      world.pactN += 1
      world.starPts += cardFigures.pact.points
      announce(world, 90, `+${cardFigures.pact.points / 4}`, 1.4, '#c8a6ff')
      pay(world, cardFigures.pact.pays)
      break
    case 'seismic':
      world.seisMark = -999
      break
    case 'bastion':
      spend(world, cardFigures.bastion.costs)
      break
    // The cards `charge`, `blaster` and `wings` start fully charged.
    case 'charge':
      world.cjMark = world.t - figureOf(world, 'charge', 'seconds')
      break
    case 'blaster':
      world.gunMark = world.t - figureOf(world, 'blaster', 'seconds')
      break
    case 'wings':
      world.wingsMark = world.t - figureOf(world, 'wings', 'seconds')
      break
    case 'shield':
      if (lv(world, 'vortex') >= 2) clearEnemies(world)
      addShield(world)
      break
    case 'dice':
      world.rerolls += 1
      break
    case 'grimoire':
      world.grimoire = true
      break
  }
}

/** Widens the landing area of the existing platforms. Their solid part keeps its width. */
function widenPlatforms(world: WorldSim): void {
  for (const platform of world.plats) {
    if (platform.gone || platform.y === 0) continue
    const w = Math.min(220, platform.w + cardFigures.feet.widthPerLevel)
    const x = keepOffWalls(platform.x + (platform.w - w) / 2, { w }, world.worldWidth)
    const moved = x - platform.x
    platform.x = x
    platform.w = w
    // An orbit platform's `x` swings around `ox`.
    platform.ox =
      platform.kind === 'orbit' ? keepOffWalls(platform.ox + moved, platform, world.worldWidth) : x
  }
}

/** Lowers existing rows that would be out of reach now that the gravity card has made the hero's jumps weaker. */
function closeWideGaps(world: WorldSim): void {
  const longest = largestSafeGap(world)
  let below = world.by
  let drop = 0
  for (const platform of world.plats) {
    if (platform.alt !== undefined) continue
    platform.y += drop
    let height = platform.oy === undefined ? platform.y : platform.oy + drop
    const excess = below - height - longest
    if (!platform.branch && height < world.by && excess > 0) {
      drop += excess
      platform.y += excess
      height += excess
    }
    if (platform.oy !== undefined) platform.oy = height
    if (!platform.branch) below = height
  }
  world.topY += drop
}

function pay(world: WorldSim, reward: RunReward): void {
  world.bonusCoins += reward.orange
  for (const gem of gemKinds) world.gems[gem] += reward[gem]
  world.onReward?.(reward)
  emit(world, 'star')
}
