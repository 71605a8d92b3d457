import { adminFreshMarks, writeAdminCache } from '#admin/cache/adminCache.ts'
import { refetch } from '#admin/cache/cachedFetch.ts'
import { cacheUpdatedEvent } from '#admin/cache/refresh.ts'
import { useAdminData } from '#admin/cache/useAdminData.ts'
import type { PlayerRecord } from './playerRecord.ts'
import {
  fetchPlayers,
  type ListMode,
  type PlayerList,
  type PlayerSearch,
  playersKey,
  searchSavedPlayers,
} from './players.ts'

const noPlayers: PlayerRecord[] = []

/**
 * Returns the players that match a search, from the network or the cache. If neither has them, searches the cached list
 * of all players.
 */
export function usePlayerList(wanted: PlayerSearch) {
  const { data, error, isLoading, show, reload } = useAdminData<PlayerList>(
    playersKey(wanted),
    () => fetchPlayers(wanted),
    { fallback: () => searchSavedPlayers(wanted) },
  )
  const list = data?.list ?? noPlayers
  const problem = data
    ? 'Sem internet: busca feita na última lista salva.'
    : 'Não foi possível consultar. Tente novamente.'

  /**
   * Reloads the lists after a write, even if another list is open by now. All cached lists count as outdated, including
   * those of other searches. `moved` is a player who has left the current list. They are removed from the response,
   * because a backend with several servers may still list them for a moment.
   */
  function refetchLists(changed: ListMode[], moved?: PlayerRecord) {
    adminFreshMarks.clear()
    const lists = new Map([[playersKey(wanted), wanted]])
    for (const mode of changed) {
      const all: PlayerSearch = { mode, query: '', platform: 'all' }
      lists.set(playersKey(all), all)
    }
    for (const [key, search] of lists) {
      const read = async () => {
        const newest = await fetchPlayers(search)
        return moved && search.mode === wanted.mode ? withoutPlayer(moved, newest) : newest
      }
      refetch(key, read).then(
        () => window.dispatchEvent(new Event(cacheUpdatedEvent)),
        () => {},
      )
    }
  }
  return {
    list,
    isLoading,
    problem: error ? problem : '',
    reload,
    /** Reloads the current list. Call this after changing a player's data. */
    refetch: () => refetchLists([wanted.mode]),
    /** Removes a player from the current list. Call this after moving them to the other list. */
    removeFromList(record: PlayerRecord) {
      const remaining = withoutPlayer(record, { list })
      show(remaining)
      // Also update the cached copy, which is shown again as soon as any list has been reloaded.
      void writeAdminCache(playersKey(wanted), remaining, Date.now())
      refetchLists(['active', 'trash'], record)
    },
  }
}

function withoutPlayer({ key }: PlayerRecord, { list }: PlayerList): PlayerList {
  return { list: list.filter((entry) => entry.key !== key) }
}
