import { lastWardrobeInput } from '#game/kit/wardrobeInput.ts'
import type { RestingChoice } from './RestingChoice.ts'

/**
 * Tells the choice when a hand rests on the row's panel, and when the keyboard comes to a tile. Answers how to stop.
 */
export function watchHands(list: HTMLElement, choice: RestingChoice): () => void {
  const panel = list.closest<HTMLElement>('[role="dialog"]') ?? list
  const watching = new AbortController()
  const passive = { passive: true, signal: watching.signal }
  const recordInput = () => {
    lastWardrobeInput.at = performance.now()
  }
  const hold = () => {
    recordInput()
    choice.hold()
  }
  list.addEventListener('scroll', recordInput, passive)

  // Browsers call the pointer of a finger off as soon as it scrolls, but still tell when it is lifted.
  const releaseFingers = ({ touches }: TouchEvent) => touches.length === 0 && choice.release()
  panel.addEventListener('touchstart', hold, passive)
  panel.addEventListener('touchend', releaseFingers, passive)
  panel.addEventListener('touchcancel', releaseFingers, passive)
  panel.addEventListener('pointerdown', ({ pointerType }) => pointerType !== 'touch' && hold(), passive)
  // The mouse may be released anywhere.
  for (const type of ['pointerup', 'pointercancel'] as const) {
    window.addEventListener(type, ({ pointerType }) => pointerType !== 'touch' && choice.release(), passive)
  }

  list.addEventListener(
    'focusin',
    ({ target }) => {
      const tile = target as HTMLElement
      if (tile.matches(':focus-visible')) choice.focused(tile)
    },
    passive,
  )
  // A page that goes away chooses like a panel that closes.
  window.addEventListener('pagehide', () => choice.finish(), passive)
  return () => watching.abort()
}
