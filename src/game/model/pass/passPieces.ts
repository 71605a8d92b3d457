import { passThemes } from './themes.data.ts'

const passOutfits: readonly string[] = passThemes.map(({ pieces }) => pieces.outfit)

export function isPassOutfit(id: string | null | undefined): boolean {
  return passOutfits.includes(id ?? '')
}

/** The accessories of the season pass, also those that aren't worn on the head. */
export const PASS_HEAD_ITEMS: readonly string[] = passThemes.map(({ pieces }) => pieces.accessory)

/** Returns whether the accessory is worn on the head and replaces the outfit's hat. */
export function isPassCrownItem(id: string | null | undefined): boolean {
  return id !== 'pass_dino_fossil' && PASS_HEAD_ITEMS.includes(id ?? '')
}
