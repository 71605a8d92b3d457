import { lastWardrobeInput } from '#game/kit/wardrobeInput.ts'
import type { CarouselSelection } from './CarouselSelection.ts'

/**
 * Notifies `selection` when a press on the panel starts or ends, and when the keyboard moves the focus to a tile.
 * Returns a function that stops listening.
 */
export function watchInput(list: HTMLElement, selection: CarouselSelection): () => void {
  const panel = list.closest<HTMLElement>('[role="dialog"]') ?? list
  const watching = new AbortController()
  const passive = { passive: true, signal: watching.signal }
  const recordInput = () => {
    lastWardrobeInput.at = performance.now()
  }
  const hold = () => {
    recordInput()
    selection.hold()
  }
  list.addEventListener('scroll', recordInput, passive)

  // Browsers end a finger's pointer events as soon as it scrolls, but touch events still report when it is lifted.
  const releaseAfterLastTouch = ({ touches }: TouchEvent) => touches.length === 0 && selection.release()
  panel.addEventListener('touchstart', hold, passive)
  panel.addEventListener('touchend', releaseAfterLastTouch, passive)
  panel.addEventListener('touchcancel', releaseAfterLastTouch, passive)
  panel.addEventListener('pointerdown', ({ pointerType }) => pointerType !== 'touch' && hold(), passive)
  // The mouse may be released anywhere on the page.
  for (const type of ['pointerup', 'pointercancel'] as const) {
    window.addEventListener(
      type,
      ({ pointerType }) => pointerType !== 'touch' && selection.release(),
      passive,
    )
  }

  list.addEventListener(
    'focusin',
    ({ target }) => {
      const tile = target as HTMLElement
      if (tile.matches(':focus-visible')) selection.focused(tile)
    },
    passive,
  )
  // When the player leaves the page, choose the tile that is still moving to the middle, as when the panel closes.
  window.addEventListener('pagehide', () => selection.finish(), passive)
  return () => watching.abort()
}
