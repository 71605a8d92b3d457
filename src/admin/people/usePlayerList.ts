import { adminFreshMarks } from '#admin/cache/adminCache.ts'
import { refetch } from '#admin/cache/cachedFetch.ts'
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

const nobody: PlayerRecord[] = []

/** Returns the players for a search: from the network, from its copy, or from the cached list of all players. */
export function usePlayerList(wanted: PlayerSearch) {
  const { data, error, isLoading, show, reload } = useAdminData<PlayerList>(
    playersKey(wanted),
    () => fetchPlayers(wanted),
    { instead: () => searchSavedPlayers(wanted) },
  )
  const list = data?.list ?? nobody
  const problem = data
    ? 'Sem internet: busca feita na última lista salva.'
    : 'Não foi possível consultar. Tente novamente.'

  /** Reloads the lists after a write. All cached copies count as outdated, including those of other searches. */
  function refetchLists(changed: ListMode[], take: (list: PlayerList) => void) {
    adminFreshMarks.clear()
    const lists = new Map([[playersKey(wanted), wanted]])
    for (const mode of changed) {
      const all: PlayerSearch = { mode, query: '', platform: 'all' }
      lists.set(playersKey(all), all)
    }
    for (const [key, search] of lists) {
      refetch(key, () => fetchPlayers(search)).then(
        ({ data }) => key === playersKey(wanted) && take(data),
        () => {},
      )
    }
  }
  return {
    list,
    isLoading,
    problem: error ? problem : '',
    reload,
    /** Call this after changing something about a player. */
    refetch: () => refetchLists([wanted.mode], show),
    /** Call this after moving a player to the other list. */
    takeOut(record: PlayerRecord) {
      show(without(record, { list }))
      refetchLists(['active', 'trash'], (newest) => show(without(record, newest)))
    },
  }
}

/** Removes a player from a list. A backend with several servers may still name them for a moment after the move. */
function without({ key }: PlayerRecord, { list }: PlayerList): PlayerList {
  return { list: list.filter((entry) => entry.key !== key) }
}
