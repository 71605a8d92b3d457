import { progressEvents } from '#game/model/announce.ts'
import { createObservable } from '#shell/observable.ts'
import { useObservable } from '#shell/useObservable.ts'

/**
 * Returns part of the player's progress, read by the given function: `useStored(readWardrobe)`. All components share
 * the same object until the progress changes. For other stored data, add the event that reports changes:
 * `useStored(getFxLevels, screenFxEvent)`. Pass the same function on every render, or storage is read each time.
 */
export function useStored<T>(read: () => T, ...events: readonly string[]): Readonly<T> {
  for (const event of [...progressEvents, ...events]) listenTo(event)
  const known = useObservable(results)
  if (!known.has(read)) known.set(read, read())
  return known.get(read) as T
}

/** Caches the result of each reading function until the next change. */
const results = createObservable(new WeakMap<() => unknown, unknown>())
const listenedTo = new Set<string>()

/**
 * Clears the cached results whenever the event is sent. Never removes the listener, so that no change is missed between
 * rendering and mounting.
 */
function listenTo(event: string): void {
  if (listenedTo.has(event) || typeof window === 'undefined') return
  listenedTo.add(event)
  window.addEventListener(event, () => results.set(new WeakMap()))
}
