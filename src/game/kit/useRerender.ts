import { useEffect, useReducer } from 'react'
import { type Announcement, progressEvents } from '#game/model/announce.ts'
import { onWindow } from '#shell/onWindow.ts'

/**
 * Rerenders a component with time-dependent content: every `everyMs` milliseconds, whenever the player's progress
 * changes, when the page is shown or hidden, and on the given window events.
 */
export function useRerender(everyMs: number, ...events: readonly Announcement[]): void {
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  const names = [...progressEvents, 'visibilitychange', ...events].join(' ')
  useEffect(() => {
    const stopListening = onWindow(names.split(' '), redraw)
    const timer = setInterval(redraw, everyMs)
    return () => {
      stopListening()
      clearInterval(timer)
    }
  }, [everyMs, names])
}
