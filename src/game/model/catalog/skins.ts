import type { CostRecord, GemKind } from '#game/model/cost.ts'
import type { SetPalette } from '#game/model/sets/cosmeticSet.ts'
import { HOLIDAY_SETS } from '#game/model/sets/holidays.ts'
import { ZODIAC_SETS } from '#game/model/sets/zodiac.ts'
import type { LocalizedString } from '#shell/languages.ts'
import { piecePrice } from './prices.ts'
import { RETIRED_ITEM_IDS } from './retired.data.ts'
import { type OutfitColours, outfits } from './skins.data.ts'

/** An outfit: a costume that covers the whole hero. */
export interface SkinDef extends OutfitColours {
  id: string
  /** Selects the code that draws the outfit. */
  outfit: string
  /** Only won as a reward, never sold. */
  daily?: true
  /** The event that the outfit belongs to. */
  season?: string
  gem: GemKind
  supreme?: 1 | 2 | 3
  cost: Readonly<CostRecord>
  name: LocalizedString
}

const gemOfTier = { style: 'ruby', epic: 'emerald', legend: 'diamond' } as const

/** Every outfit. Operators' prices and colours are written into the rows, so don't keep copies. */
export const skinCatalog: readonly SkinDef[] = [
  ...outfits.map(({ tier, colours, ...row }) => ({
    ...row,
    outfit: row.id,
    cost: tier ? piecePrice(tier, 'outfit') : {},
    ...colours,
  })),
  ...HOLIDAY_SETS.map((set) => ({
    id: set.pieces.skin,
    outfit: set.pieces.skin,
    season: set.season,
    gem: gemOfTier[set.tier],
    cost: piecePrice(set.tier, 'outfit'),
    name: set.names.outfit,
    ...coloursOf(set),
  })),
  ...ZODIAC_SETS.map((sign) => ({
    id: sign.pieces.skin,
    outfit: sign.pieces.skin,
    daily: true as const,
    gem: 'emerald' as const,
    cost: {},
    name: sign.names.outfit,
    ...coloursOf(sign),
  })),
].filter((skin) => !RETIRED_ITEM_IDS.has(skin.id))

export const skinIds: ReadonlySet<string> = new Set(skinCatalog.map((skin) => skin.id))

let worn: SkinDef | null = null

/** Returns the outfit that the hero is drawn in. */
export function currentSkin(): SkinDef | null {
  return worn
}

/** Changes the outfit that the hero is drawn in, without saving the choice. An unknown id removes the outfit. */
export function setCurrentSkin(id: string | null): void {
  worn = skinCatalog.find((skin) => skin.id === id) ?? null
}

function coloursOf({ lc, c, d, a, b }: SetPalette): OutfitColours {
  return { L: lc, T: c, D: d, K: a, H: b }
}
