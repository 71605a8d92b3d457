import { localStore } from '#shell/storage.ts'

/**
 * The maximum length of a copy in local storage. Longer ones could leave too little space for the player's progress.
 */
const maxStoredLength = 1_000_000
const cacheName = 'zorbo-live-config'

/** Returns the configuration cached in local storage, if there is one. */
export function readCachedConfig(key: string): unknown {
  return localStore.readJson(key)
}

/** Resolves with the cached configuration if it was too long for local storage. */
export async function readLargeCachedConfig(key: string): Promise<unknown> {
  const cache = await caches.open(cacheName)
  return (await cache.match(pathOf(key)))?.json()
}

export async function cacheConfig(key: string, config: object): Promise<void> {
  const text = JSON.stringify(config)
  const isLarge = text.length > maxStoredLength
  if (isLarge) localStore.remove(key)
  else localStore.write(key, text)
  const cache = await caches.open(cacheName)
  if (isLarge) await cache.put(pathOf(key), new Response(text))
  else await cache.delete(pathOf(key))
}

function pathOf(key: string): string {
  return `/${encodeURIComponent(key)}`
}
