import { catalogItem } from '#game/model/catalog/catalog.ts'
import { isHatAccessory } from '#game/model/catalog/hatAccessories.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'

/** The ids of what the hero wore in a run. */
export interface RunLook {
  skin?: string | null
  accessory?: string | null
  trail?: string | null
  color?: string | null
}

/** Accessories that also count as headwear, although they don't replace an outfit's hat. */
const HEADWEAR_IDS: ReadonlySet<string> = new Set([
  'daily_comet',
  'daily_leaf',
  'daily_crystal',
  'bow_blue',
  'bow',
  'bandana',
  'glasses',
  'pixel',
  'headset',
  'mustache',
  'unicorn',
  'kungfu',
  'halo',
  'vr',
  's_partymask',
])

export function isHeadwear(accessory: string | null | undefined): boolean {
  return isHatAccessory(accessory) || HEADWEAR_IDS.has(accessory ?? '')
}

/** Returns whether the hero wears any piece that belongs to the event. */
export function wearsSeasonPiece(look: RunLook, season: string | undefined): boolean {
  if (!season) return false
  return [look.skin, look.accessory, look.trail, look.color].some((id) => seasonOf(id) === season)
}

function seasonOf(id: string | null | undefined): string | undefined {
  return (skinCatalog.find((skin) => skin.id === id) ?? catalogItem(id))?.season
}
