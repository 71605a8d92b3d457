import { progressEvents } from '#game/model/announce.ts'
import { createObservable } from '#shell/observable.ts'
import { useObservable } from '#shell/useObservable.ts'

/**
 * Returns what a function reads from the player's progress, such as `useStored(readWardrobe)`. Every component gets the
 * same object until progress changes. For other stored things, add their window event:
 * `useStored(getFxLevels, screenFxEvent)`. Don't create the function while rendering, or it reads storage on every
 * render.
 */
export function useStored<T>(read: () => T, ...events: readonly string[]): Readonly<T> {
  for (const event of [...progressEvents, ...events]) listenTo(event)
  const known = useObservable(results)
  if (!known.has(read)) known.set(read, read())
  return known.get(read) as T
}

/** The results of reading functions since the last change. */
const results = createObservable(new WeakMap<() => unknown, unknown>())
const listenedTo = new Set<string>()

/** Listens for as long as the page lives, so that no change is missed between rendering and mounting. */
function listenTo(event: string): void {
  if (listenedTo.has(event) || typeof window === 'undefined') return
  listenedTo.add(event)
  window.addEventListener(event, () => results.set(new WeakMap()))
}
