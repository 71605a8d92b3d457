import { isItemOnSale, isSeasonalCollectionLive } from '#game/model/live/state.ts'

/** What decides whether something is sold: any row of a catalog has it. */
interface Ware {
  id: string
  /** Won, never sold. */
  daily?: true
  season?: string
}

/** Whether the shop sells it now. */
export function isOffered({ id, daily, season }: Ware): boolean {
  return !daily && isItemOnSale(id) && isSeasonalCollectionLive(season)
}
