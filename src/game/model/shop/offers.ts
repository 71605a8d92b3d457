import { isItemOnSale, isSeasonalCollectionLive } from '#game/model/live/state.ts'

/** The properties that determine whether an item is on sale. All catalogs have them. */
interface SaleTerms {
  id: string
  /** Only won as a reward, never sold. */
  daily?: true
  season?: string
}

/** Returns whether the item is on sale now. */
export function isOffered({ id, daily, season }: SaleTerms): boolean {
  return !daily && isItemOnSale(id) && isSeasonalCollectionLive(season)
}
