const passOutfits: readonly string[] = ['pass_ocean', 'pass_fairy', 'pass_dino', 'pass_rainforest']

export function isPassOutfit(id: string | null | undefined): boolean {
  return passOutfits.includes(id ?? '')
}

/** The accessories of the season pass: two crowns, a horn and a fossil necklace. */
export const PASS_HEAD_ITEMS: readonly string[] = [
  'pass_ocean_crown',
  'pass_fairy_horn',
  'pass_dino_fossil',
  'pass_rainforest_crown',
]

/** Returns whether the accessory is worn on the head and replaces the outfit's hat. */
export function isPassCrownItem(id: string | null | undefined): boolean {
  return id !== 'pass_dino_fossil' && PASS_HEAD_ITEMS.includes(id ?? '')
}
