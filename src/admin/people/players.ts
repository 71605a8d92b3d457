import { readAdminCache } from '#admin/cache/adminCache.ts'
import { adminFunctionIds } from '#admin/functionIds.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import type { PlayerRecord } from './playerRecord.ts'

/** Calls a server function as the signed-in operator. */
export function callAsAdmin<Result>(name: keyof typeof adminFunctionIds, payload?: object): Promise<Result> {
  return callServerFunction<Result>(adminFunctionIds[name], payload, { session: true })
}

export type ListMode = 'active' | 'trash'

export interface PlayerList {
  list: PlayerRecord[]
}

export function playersKey(mode: ListMode, query: string): string {
  return `players:${mode}:${query.trim().toLowerCase()}`
}

export async function fetchPlayers(mode: ListMode, query: string): Promise<PlayerList> {
  const q = query.trim() ? query : undefined
  return { list: await callAsAdmin<PlayerRecord[]>('listPlayers', { q, trash: mode === 'trash' }) }
}

/** Searches the last saved list of all; null without one. */
export async function searchSavedPlayers(mode: ListMode, query: string): Promise<PlayerRecord[] | null> {
  const saved = await readAdminCache(playersKey(mode, ''))
  if (!saved) return null
  const wanted = query.trim().toLowerCase()
  const { list } = saved.data as PlayerList
  return list.filter(({ short, key, email, device, user_id, country }) =>
    [short, key, email, device, user_id, country].some((text) => text?.toLowerCase().includes(wanted)),
  )
}
