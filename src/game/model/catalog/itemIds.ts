/** What an id names, told by its form. Outfits have no form of their own: look them up in their catalog. */

type Id = string | null | undefined

export function isFurId(id: Id): boolean {
  return Boolean(id?.startsWith('fur_'))
}

/** `trail_` begins the id or one of its words: `trail_dust`, `s_trail_snow`. */
export function isTrailId(id: Id): boolean {
  return /(^|_)trail_/.test(id ?? '')
}

/** A fur, an accessory or an outfit that operators made. */
export function isCustomCreationId(id: Id): boolean {
  return /^(fur_)?custom_[0-9a-f]{32}$/.test(id ?? '')
}
