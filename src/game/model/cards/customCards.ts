import { customEntryIdPrefix, isCustomEntryId } from '#game/model/custom/customEntryIds.ts'
import { clamp } from '#game/model/numbers.ts'
import type { Powers } from '#game/model/powers.ts'
import { asList, asRecord, isKeyOf, nearestWhole, readTexts } from '#game/model/rawData.ts'
import { keysOf } from '#shell/keysOf.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import type { CardCategory } from './cards.data.ts'
import { type CardDef, type CardLevels, cardCategories, cardTable, findCard } from './cards.ts'

/** One effect of a card: the power it changes, and by how many percent per level. */
export interface CardEffect {
  power: CustomCardPower
  pct: number
}

/** A card made by operators. It improves one power and may worsen another. */
export interface CustomCardDef {
  id: string
  enabled: boolean
  cat: CardCategory
  max: number
  good: CardEffect
  bad?: CardEffect
  /** The id of the card whose icon is shown. */
  iconFrom: string
  name: LocalizedString
  desc: LocalizedString
  badText?: LocalizedString
}

/**
 * The powers that custom cards can change, with their labels in the card editor. The mode `mul` increases a multiplier,
 * `less` decreases one where lower is better, and `add` increases a radius.
 */
export const customCardPowers = {
  jump: { label: 'Pulo mais alto', field: 'jumpMul', mode: 'mul' },
  spring: { label: 'Molas mais fortes', field: 'springMul', mode: 'mul' },
  air: { label: 'Controle no ar', field: 'airMul', mode: 'mul' },
  perfect: { label: 'Pontos de PERFECT', field: 'perfectMul', mode: 'mul' },
  carrots: { label: 'Cenouras ganhas', field: 'carrotMul', mode: 'mul' },
  stars: { label: 'Chance de estrelas', field: 'starMul', mode: 'mul' },
  score: { label: 'Pontuação', field: 'scoreMul', mode: 'mul' },
  magnet: { label: 'Ímã de cenouras', field: 'magnet', mode: 'add' },
  slowEnemies: { label: 'Inimigos mais lentos', field: 'enemySlow', mode: 'less' },
  softHits: { label: 'Empurrões mais fracos', field: 'recoilMul', mode: 'less' },
  slowFall: { label: 'Queda mais lenta', field: 'fallMul', mode: 'less' },
} as const
type CustomCardPower = keyof typeof customCardPowers

export const maxCustomCards = 30
const maxTextLength = 60

const customCardEffects = new Map<string, Pick<CustomCardDef, 'good' | 'bad'>>()

/** Replaces the custom cards at the end of the deck with the enabled cards in the list. */
export function loadCustomCards(list: unknown): void {
  cardTable.splice(
    0,
    cardTable.length,
    ...cardTable.filter((card) => !card.id.startsWith(customEntryIdPrefix)),
  )
  customCardEffects.clear()
  for (const raw of asList(list).slice(0, maxCustomCards)) {
    const card = normalizeCustomCard(raw)
    if (!card?.enabled) continue
    cardTable.push(toCardDef(card))
    customCardEffects.set(card.id, { good: card.good, bad: card.bad })
  }
}

/** Reads a custom card. Null if its id, its category or its main effect is invalid. */
export function normalizeCustomCard(raw: unknown): CustomCardDef | null {
  const { id, enabled, cat, max, iconFrom, ...card } = asRecord(raw)
  const good = normalizeCardEffect(card.good)
  if (!isCustomEntryId(id) || !isKeyOf(cardCategories, cat) || !good) return null
  const bad = normalizeCardEffect(card.bad)
  return {
    id,
    enabled: Boolean(enabled),
    cat,
    max: nearestWhole(max, 1, 3),
    good,
    bad,
    iconFrom: typeof iconFrom === 'string' ? iconFrom : '',
    name: readTexts(card.name, 'Carta', maxTextLength),
    desc: readTexts(card.desc, 'Poder', maxTextLength),
    badText: bad && readTexts(card.badText, 'Ônus', maxTextLength),
  }
}

/** Applies the effects of the run's custom cards to `powers`, in place. */
export function applyCustomCards(powers: Powers, levels: CardLevels): Powers {
  let isChanged = false
  for (const [id, level] of Object.entries(levels)) {
    const effects = customCardEffects.get(id)
    if (!effects || !(level > 0)) continue
    applyEffect(powers, effects.good, level)
    if (effects.bad) applyEffect(powers, effects.bad, -level)
    isChanged = true
  }
  if (isChanged) clampPowers(powers)
  return powers
}

/**
 * Limits for the effects of custom cards. Beyond these limits, Zorbo couldn't reach the next platform, or a run would
 * use too much memory.
 */
const powerLimits = {
  jumpMul: [0.97, 2.5],
  springMul: [0.8, 2.5],
  airMul: [0.5, Infinity],
  fallMul: [0.1, 3],
} as const

function clampPowers(powers: Powers): void {
  for (const field of keysOf(powerLimits)) {
    const [low, high] = powerLimits[field]
    powers[field] = clamp(powers[field], low, high)
  }
}

/** Returns whether the run used a custom card, which excludes it from the global ranking. */
export function hasCustomCardLevels(levels: CardLevels): boolean {
  return Object.entries(levels).some(([id, level]) => id.startsWith(customEntryIdPrefix) && level > 0)
}

/** Returns a new card with default values for the editor. */
export function newCustomCard(id: string): CustomCardDef {
  return {
    id,
    enabled: true,
    cat: 'move',
    max: 3,
    good: { power: 'jump', pct: 5 },
    bad: { power: 'air', pct: 5 },
    iconFrom: 'spring',
    name: trilingual('Nova carta', 'New card', 'Nueva carta'),
    desc: trilingual('Pulo +5% por nível', 'Jump +5% per level', 'Salto +5% por nivel'),
    badText: trilingual('Controle no ar -5%', 'Air control -5%', 'Control aéreo -5%'),
  }
}

function toCardDef({ id, cat, max, name, desc, badText, iconFrom }: CustomCardDef): CardDef {
  const shown = findCard(iconFrom) ?? cardTable[0]!
  return { id, cat, max, name, desc, bad: badText, icon: shown.icon, iconFrom: shown.iconFrom ?? shown.id }
}

/** Applies an effect to the powers. Pass a negative level for a drawback. */
function applyEffect(powers: Powers, { power, pct }: CardEffect, level: number): void {
  const { field, mode } = customCardPowers[power]
  if (mode === 'add') {
    powers[field] += Math.round(pct * level * 0.5)
  } else {
    const change = (pct / 100) * level
    powers[field] *= Math.max(0.1, mode === 'mul' ? 1 + change : 1 - change)
  }
}

function normalizeCardEffect(raw: unknown): CardEffect | undefined {
  const { power, pct } = asRecord(raw)
  return isKeyOf(customCardPowers, power) ? { power, pct: nearestWhole(pct, 1, 50) } : undefined
}
