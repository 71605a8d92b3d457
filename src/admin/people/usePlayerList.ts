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

/** The list for a search: from the network, from its copy, or picked from the last saved list of all. */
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

  /** After a write, copies would still count as fresh: those of the lists, and of whatever was searched for. */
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
    /** Something about a player has changed. */
    refetch: () => refetchLists([wanted.mode], show),
    /** The player was moved to the other list. */
    takeOut(record: PlayerRecord) {
      show(without(record, { list }))
      refetchLists(['active', 'trash'], (newest) => show(without(record, newest)))
    },
  }
}

/** A backend of several machines may go on naming for a moment who was moved away. */
function without({ key }: PlayerRecord, { list }: PlayerList): PlayerList {
  return { list: list.filter((entry) => entry.key !== key) }
}
