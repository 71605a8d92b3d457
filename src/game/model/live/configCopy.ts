import { localStore } from '#shell/storage.ts'

/** A longer string would take up local storage that the player's progress needs. */
const maxStoredLength = 1_000_000
const cacheName = 'zorbo-live-config'

/** Returns the device's copy of the configuration, if it was short enough for local storage. */
export function readCopy(key: string): unknown {
  return localStore.readJson(key)
}

/** Resolves with the device's copy of a configuration that was too long for local storage. */
export async function readLargeCopy(key: string): Promise<unknown> {
  const cache = await caches.open(cacheName)
  return (await cache.match(pathOf(key)))?.json()
}

export async function keepCopy(key: string, config: object): Promise<void> {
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
