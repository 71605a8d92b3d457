import { readAdminCache } from '#admin/cache/adminCache.ts'
import { adminFunctionIds } from '#admin/functionIds.ts'
import type { Platform } from '#admin/shell/sections.ts'
import { isOffline, withTimeout } from '#shell/network.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import type { PlayerRecord } from './playerRecord.ts'

/** Calls a server function as the signed-in operator. */
export function callAsAdmin<Result>(
  name: keyof typeof adminFunctionIds,
  payload?: object,
  signal?: AbortSignal,
): Promise<Result> {
  return callServerFunction<Result>(adminFunctionIds[name], payload, { session: true, signal })
}

const callTimeoutMs = 20_000

/**
 * Like `callAsAdmin`, but with a timeout, so that the button that started the call can be pressed again. The timeout
 * also aborts the request, so that it can't be sent after it was reported as failed. Offline, nothing is sent.
 */
export async function callWithTimeout<Result>(
  name: keyof typeof adminFunctionIds,
  payload?: object,
): Promise<Result> {
  // Because of its `status`, `isResponseLost` treats this error like a refusal.
  if (isOffline()) throw Object.assign(new Error('offline'), { status: 503 })
  const call = callAsAdmin<Result>(name, payload, AbortSignal.timeout(callTimeoutMs))
  return withTimeout(call, callTimeoutMs)
}

export type ListMode = 'active' | 'trash'

export interface PlayerList {
  list: PlayerRecord[]
}

/** Which players to list. */
export interface PlayerSearch {
  mode: ListMode
  query: string
  platform: Platform
}

export function playersKey({ mode, query, platform }: PlayerSearch): string {
  return `players:${mode}${platform === 'all' ? '' : `@${platform}`}:${query.trim().toLowerCase()}`
}

export async function fetchPlayers({ mode, query, platform }: PlayerSearch): Promise<PlayerList> {
  const q = query.trim() ? query : undefined
  const channel = platform === 'all' ? undefined : platform
  return { list: await callAsAdmin<PlayerRecord[]>('listPlayers', { q, trash: mode === 'trash', channel }) }
}

/** Searches the cached list of all players, if there is one. */
export async function searchSavedPlayers({ mode, query }: PlayerSearch): Promise<PlayerList | undefined> {
  const saved = await readAdminCache(playersKey({ mode, query: '', platform: 'all' }))
  if (!saved) return undefined
  const wanted = query.trim().toLowerCase()
  const { list } = saved.data as PlayerList
  const found = list.filter(({ short, key, email, device, user_id, country }) =>
    [short, key, email, device, user_id, country].some((text) => text?.toLowerCase().includes(wanted)),
  )
  return { list: found }
}
