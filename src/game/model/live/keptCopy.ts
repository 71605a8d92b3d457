import { localStore } from '#shell/storage.ts'

/** A longer text would take the room in local storage that the player's progress needs. */
const maxStoredLength = 1_000_000
const cacheName = 'zorbo-live-config'

/** The configuration that the device kept, when it was short enough to be at hand. */
export function readCopy(key: string): unknown {
  return localStore.readJson(key)
}

/** The configuration that the device kept elsewhere because of its length. */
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
