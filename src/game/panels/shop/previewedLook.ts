import { isTrailId } from '#game/model/catalog/itemIds.ts'
import type { WornLook } from '#game/model/look/wornLook.ts'
import { activeRelics } from '#game/model/wallet/gemWallet.ts'
import type { Choices } from './useShop.ts'
import type { Possessions, ShopTab } from './wares.ts'

/** What the hero wears in the shop's preview. */
export interface PreviewedLook {
  skin: string | null
  fur: string | null
  acc: string | null
  trail: string | null
  relics: readonly string[]
}

/** Returns the look with the selected pieces. Furs are shown without anything else, so that nothing covers them. */
export function previewedLook(
  tab: ShopTab,
  choices: Choices,
  worn: WornLook,
  { wallet }: Possessions,
): PreviewedLook {
  if (tab === 'colors') return { skin: null, fur: choices.colors, acc: null, trail: null, relics: [] }
  return {
    skin: choices.skins,
    fur: worn.color,
    acc: isTrailId(choices.acc) ? null : choices.acc,
    trail: tab === 'trails' ? choices.trails : worn.trail,
    relics: tab === 'relics' ? withRelic(activeRelics(wallet), choices.relics) : [],
  }
}

function withRelic(active: readonly string[], chosen: string | null): readonly string[] {
  return chosen === null || active.includes(chosen) ? active : [...active, chosen]
}
