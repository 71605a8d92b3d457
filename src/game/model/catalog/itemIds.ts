/** These functions recognise items by their ids. Outfit ids follow no pattern: look them up in `skinCatalog`. */

type Id = string | null | undefined

/** The categories of the items in `CATALOG`. Outfits and relics have tables of their own. */
export type ItemCategory = 'colors' | 'accessories' | 'trails'

export function itemCategory(id: string): ItemCategory {
  if (isFurId(id)) return 'colors'
  return isTrailId(id) ? 'trails' : 'accessories'
}

export function isFurId(id: Id): boolean {
  return Boolean(id?.startsWith('fur_'))
}

/** Returns whether `trail_` is at the beginning of the id or follows an underscore: `trail_dust`, `s_trail_snow`. */
export function isTrailId(id: Id): boolean {
  return /(^|_)trail_/.test(id ?? '')
}

/** Returns whether the id belongs to a fur, accessory or outfit made by operators. */
export function isCustomCreationId(id: Id): boolean {
  return /^(fur_)?custom_[0-9a-f]{32}$/.test(id ?? '')
}
