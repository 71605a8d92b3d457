import { allAchievements, rebuildActiveAchievements } from '#game/model/achievements/table.ts'
import { announce } from '#game/model/announce.ts'
import { EVENT_CALENDAR, isEventDecorActive } from '#game/model/calendar/events.ts'
import { cardCategories, cardTable } from '#game/model/cards/cards.ts'
import { loadCustomCards } from '#game/model/cards/customCards.ts'
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { setCustomCatalog } from '#game/model/catalog/customCreations.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import { loadCustomContent } from '#game/model/custom/elements.ts'
import { farmColours } from '#game/model/farm/palette.data.ts'
import { type FarmEvent, type FarmOverrides, setFarmPalette } from '#game/model/farm/palette.ts'
import { setFarmSeasons } from '#game/model/farm/seasons.ts'
import { setCurrentFur } from '#game/model/furs/currentFur.ts'
import { loadCustomMissions } from '#game/model/missions/customMissions.ts'
import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import { asList, asRecord, isHexColour } from '#game/model/rawData.ts'
import { changedCarrots, changedCost } from '#game/model/shop/changedPrices.ts'
import { setSpriteOverrides } from '#game/model/sprites/overrides.ts'
import { isPixelSprite, type PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { override } from './baseValues.ts'
import { type BuilderContent, type LiveConfig, setCurrentLiveConfig } from './state.ts'

/** Dispatched on the window whenever a configuration is applied. */
export const liveConfigEvent = 'zorbo-live-config'

/**
 * Writes operators' changes into the game's tables, replacing those applied before. Restores the built-in value of
 * anything that the configuration doesn't change.
 */
export function applyLiveConfig(config?: LiveConfig | null): void {
  // A new object, so that components notice when the same configuration is applied again.
  const applied: LiveConfig = { ...asRecord(config) }
  const builder: BuilderContent = {
    ...asRecord(applied.builder),
    sprites: readSprites(applied.builder?.sprites),
  }
  setCurrentLiveConfig(applied)
  for (const step of steps) {
    try {
      step(applied, builder)
    } catch {
      // Ignored: if one part of the configuration is invalid, players must still get the others.
    }
  }
  announce(liveConfigEvent)
}

/** Returns the base texts with all non-blank overrides applied. */
export function mergeTextOverrides<T extends object>(base: T, texts: unknown): T {
  const nonBlank = Object.entries(asRecord(texts)).filter(
    ([, text]) => typeof text === 'string' && text.trim(),
  )
  return { ...base, ...Object.fromEntries(nonBlank) }
}

type Step = (config: LiveConfig, builder: BuilderContent) => void

/** The order matters: custom cards must be loaded before card texts, which may change them. */
const steps: readonly Step[] = [
  applyPrices,
  applyAchievements,
  applyColours,
  applyFarm,
  (_, { sprites }) => setSpriteOverrides(sprites),
  (_, { missions }) => loadCustomMissions(missions),
  (_, { customCards }) => loadCustomCards(customCards),
  (_, { elements, sprites }) => setCustomCatalog(elements, sprites),
  // Put the fur on again: the previous step may have added or changed its palette.
  () => setCurrentFur(readWardrobe().color),
  (_, { elements, sprites }) => loadCustomContent(withNewestLook(elements, sprites)),
  applyCardTexts,
]

function applyPrices({ items }: LiveConfig): void {
  for (const item of CATALOG) {
    const change = items?.[item.id]
    override(item, ['price'], (base) => changedCarrots(change) ?? base)
    const cost = changedCost(change)
    if (cost) item.cost = cost
    // Delete the built-in `cost`. Otherwise, players would pay it instead of `price`, which the panel shows.
    else delete item.cost
  }
  for (const row of [...relicTable, ...skinCatalog]) {
    override(row, ['cost'], (base) => changedCost(items?.[row.id]) ?? base)
  }
}

function applyAchievements({ ach, achCustom }: LiveConfig): void {
  for (const row of allAchievements) {
    override(row, ['name', 'rule'], (base, field) => mergeTextOverrides(base, ach?.[row.id]?.[field]))
  }
  rebuildActiveAchievements(ach, achCustom)
}

function applyColours(_: LiveConfig, { cards, skins }: BuilderContent): void {
  for (const [id, category] of Object.entries(cardCategories)) {
    override(category, ['L', 'M', 'D'], (base, shade) => readColour(cards?.[id]?.[shade]) ?? base)
  }
  for (const skin of skinCatalog) {
    override(skin, ['L', 'T', 'D', 'K', 'H'], (base, shade) => readColour(skins?.[skin.id]?.[shade]) ?? base)
  }
}

/** Sets the farm's colours and decorations. Events in season take precedence over those switched on by operators. */
function applyFarm({ seasons }: LiveConfig, { farm, farmEvents }: BuilderContent): void {
  const decorated = EVENT_CALENDAR.map(({ id }) => id).filter((id) => isEventDecorActive(id, seasons))
  const inSeason = decorated.filter((id) => isEventDecorActive(id))
  setFarmSeasons([...new Set([...inSeason, ...decorated])])
  setFarmPalette(readFarmColours(farm), asList(farmEvents).flatMap(readFarmEvent))
}

function applyCardTexts({ cards }: LiveConfig): void {
  for (const card of cardTable) {
    const texts = cards?.[card.id]
    override(card, ['name', 'desc'], (base, field) => mergeTextOverrides(base, texts?.[field]))
    override(card, ['bad'], (base) => base && mergeTextOverrides(base, texts?.bad))
  }
}

function readColour(raw: unknown): string | undefined {
  return typeof raw === 'string' && raw ? raw : undefined
}

function readFarmColours(raw: unknown): FarmOverrides {
  const entries = Object.entries(asRecord(raw))
  return Object.fromEntries(
    // Drop invalid colours: they would make drawing fail on every frame.
    entries.filter(([colour, value]) => Object.hasOwn(farmColours, colour) && isHexColour(value)),
  )
}

function readFarmEvent(raw: unknown): FarmEvent[] {
  const event = asRecord(raw) as Partial<FarmEvent>
  if (typeof event.endsAt !== 'string') return []
  return [{ ...(event as FarmEvent), colors: readFarmColours(event.colors) }]
}

function readSprites(raw: unknown): Record<string, PixelSprite> {
  return Object.fromEntries(
    Object.entries(asRecord(raw)).filter((entry): entry is [string, PixelSprite] => isPixelSprite(entry[1])),
  )
}

/** Replaces each element's drawing with the newer one in `sprites`, if there is one. */
function withNewestLook(elements: unknown, sprites: BuilderContent['sprites']): unknown[] {
  return asList(elements).map((raw) => {
    const { id, pixel, ...element } = asRecord(raw)
    const drawn = typeof id === 'string' && Object.hasOwn(sprites ?? {}, id) ? sprites?.[id] : undefined
    return { ...element, id, pixel: drawn ?? pixel }
  })
}
