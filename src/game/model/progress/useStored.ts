import { progressEvents } from '#game/model/announce.ts'
import { createObservable } from '#shell/observable.ts'
import { useObservable } from '#shell/useObservable.ts'

/**
 * What a function reads from the player's progress: `useStored(readWardrobe)`. Everybody gets the same object until
 * progress changes. Name the window event of other stored things: `useStored(getFxLevels, screenFxEvent)`. A
 * function that is made while drawing reads anew at every drawing.
 */
export function useStored<T>(read: () => T, ...events: readonly string[]): Readonly<T> {
  for (const event of [...progressEvents, ...events]) hear(event)
  const known = useObservable(answers)
  if (!known.has(read)) known.set(read, read())
  return known.get(read) as T
}

/** What was read since the last change. */
const answers = createObservable(new WeakMap<() => unknown, unknown>())
const heard = new Set<string>()

/** For good, so that nothing is missed between a drawing and its appearance on the page. */
function hear(event: string): void {
  if (heard.has(event) || typeof window === 'undefined') return
  heard.add(event)
  window.addEventListener(event, () => answers.set(new WeakMap()))
}
