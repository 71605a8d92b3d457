import { isEventActive } from '#game/model/calendar/events.ts'
import type { CustomCardDef } from '#game/model/cards/customCards.ts'
import type { CostRecord } from '#game/model/cost.ts'
import type { BuilderElement } from '#game/model/custom/elements.ts'
import type { FarmEvent, FarmOverrides } from '#game/model/farm/palette.ts'
import type { PriceChange } from '#game/model/shop/changedPrices.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import type { LocalizedString } from '#shell/languages.ts'

type ById<T> = Readonly<Record<string, T | undefined>>
type Texts = Partial<LocalizedString>

/**
 * Operators' changes to the game. Missing properties change nothing. Check the type of every property before using it:
 * the configuration may come from any version of the panel.
 */
export interface LiveConfig {
  items?: ById<PriceChange & { off?: boolean }>
  /** Whether each tab of the shop is visible, by tab id. Tabs are visible by default. */
  tabs?: ById<boolean>
  /** Switches an event's collection and decorations on or off, regardless of the date. */
  seasons?: ById<boolean>
  ach?: ById<{ name?: Texts; rule?: Texts; off?: boolean; target?: number }>
  achCustom?: readonly CustomAchievement[]
  cards?: ById<{ name?: Texts; desc?: Texts; bad?: Texts }>
  daily?: {
    on?: boolean
    days?: readonly CostRecord[]
    rotation?: readonly string[]
    duplicate?: CostRecord
  }
  howto?: {
    edit?: ById<{ title?: Texts; text?: Texts; off?: boolean }>
    extra?: readonly { adv: boolean; title: Texts; text: Texts }[]
  }
  /** `until` is an ISO time. */
  notice?: { on: boolean; text: Texts; until?: string }
  builder?: BuilderContent
}

interface CustomAchievement {
  id: string
  category: number
  metric: string
  target: number
  art: number
  name: Texts
  rule: Texts
}

/** Drawings and content made by operators. */
export interface BuilderContent {
  sprites?: Readonly<Record<string, PixelSprite>>
  /** `cards` and `skins` hold colours by shade, for each card category and each outfit. */
  cards?: ById<ById<string>>
  skins?: ById<ById<string>>
  farm?: FarmOverrides
  farmEvents?: readonly FarmEvent[]
  elements?: readonly BuilderElement[]
  missions?: readonly unknown[]
  customCards?: readonly CustomCardDef[]
}

let applied: LiveConfig = {}

export function currentLiveConfig(): LiveConfig {
  return applied
}

/** Only stores the configuration. `applyLiveConfig` also applies it to the game. */
export function setCurrentLiveConfig(config: LiveConfig): void {
  applied = config
}

export function isItemOnSale(id: string): boolean {
  return !applied.items?.[id]?.off
}

export function isShopTabVisible(tab: string): boolean {
  return applied.tabs?.[tab] !== false
}

/** Returns whether the event's pieces are on sale. Always true for pieces that belong to no event. */
export function isSeasonalCollectionLive(eventId: string | null | undefined): boolean {
  return !eventId || isEventActive(eventId, applied.seasons)
}
