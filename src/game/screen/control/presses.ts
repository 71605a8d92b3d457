import { isFromPointer } from '#shell/kit/lastPointerDown.ts'
import type { GameController } from './gameController.ts'

/** Makes the game's buttons ignore accidental presses, and react to every finger. */
export function fixButtonPresses(game: GameController, section: HTMLElement, signal: AbortSignal): void {
  ignoreAccidentalPresses(game, section, signal)
  enableMultiTouchClicks(section, signal)
}

/**
 * Ignores clicks on anything that appeared after the press began. Otherwise the finger that pressed Play, or still
 * steers when the run ends, would press whatever appears beneath it.
 */
function ignoreAccidentalPresses(game: GameController, section: HTMLElement, signal: AbortSignal): void {
  const visibleState = () => {
    const { mode, popup, offer } = game.view()
    return { mode, popup, offer: offer?.takesPresses ? offer.id : undefined }
  }
  let pressed = visibleState()
  /** Dialogs that had just appeared when the press began, and didn't accept presses yet. */
  let unready: Element[] = []
  const recordPress = () => {
    pressed = visibleState()
    const windows = [...section.querySelectorAll('[role="dialog"], .zorbo-results-card')]
    unready = windows.filter((window) => getComputedStyle(window).pointerEvents === 'none')
  }
  const checkClick = (event: MouseEvent) => {
    const { mode, popup, offer } = game.view()
    const stateAtPress = isFromPointer(event) ? pressed : visibleState()
    const isUnready = isFromPointer(event) && unready.some((window) => window.contains(event.target as Node))
    const isNew =
      isUnready ||
      stateAtPress.mode !== mode ||
      (popup && stateAtPress.popup !== popup) ||
      (offer && stateAtPress.offer !== offer.id)
    if (isNew) {
      event.stopPropagation()
      event.preventDefault()
    }
  }
  section.addEventListener('pointerdown', recordPress, { signal, capture: true })
  section.addEventListener('click', checkClick, { signal, capture: true })
}

/** Lets every finger press buttons. Browsers only send clicks for the first one, which may be steering. */
function enableMultiTouchClicks(section: HTMLElement, signal: AbortSignal): void {
  const pressed = new Map<number, Element | null>()
  const buttonAt = (target: EventTarget | null) =>
    target instanceof Element ? target.closest('button:not(:disabled), a[href]') : null
  section.addEventListener(
    'pointerdown',
    ({ isPrimary, pointerId, target }) => pressed.set(pointerId, isPrimary ? null : buttonAt(target)),
    { signal },
  )
  section.addEventListener(
    'pointerup',
    ({ pointerId, pointerType, clientX, clientY }) => {
      const button = pressed.get(pointerId)
      pressed.delete(pointerId)
      if (!button || button !== buttonAt(document.elementFromPoint(clientX, clientY))) return
      const place = { clientX, clientY }
      button.dispatchEvent(
        new PointerEvent('click', { ...place, bubbles: true, cancelable: true, detail: 1, pointerType }),
      )
    },
    { signal },
  )
}
