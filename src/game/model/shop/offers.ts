import { isItemOnSale, isSeasonalCollectionLive } from '#game/model/live/state.ts'

/** The properties that decide whether something is on sale. Every row of a catalog has them. */
interface Ware {
  id: string
  /** Won, never sold. */
  daily?: true
  season?: string
}

/** Whether the shop sells the item now. */
export function isOffered({ id, daily, season }: Ware): boolean {
  return !daily && isItemOnSale(id) && isSeasonalCollectionLive(season)
}
