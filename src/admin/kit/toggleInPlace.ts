import type { MouseEvent } from 'react'
import { flushSync } from 'react-dom'
import { isDoublePress } from '#shell/kit/doublePress.ts'
import { scrollToElement } from '#shell/kit/scrollToElement.ts'

/** When a card was last opened or closed, in `performance.now()` time. */
let toggledAt = Number.NEGATIVE_INFINITY

/**
 * Opens or closes a card in a list after a press on its button. `toggle` changes the state. The card stays where it is
 * on the screen, even if another one closes above it, and moves only if it would be cut off. The second half of a
 * double press does nothing: it may land on another card.
 */
export function toggleInPlace(press: MouseEvent, toggle: () => void): void {
  if (isDoublePress(press, toggledAt)) return
  toggledAt = performance.now()
  const button = press.currentTarget
  const { top } = button.getBoundingClientRect()
  flushSync(toggle)
  window.scrollBy({ top: button.getBoundingClientRect().top - top, behavior: 'instant' })
  scrollToElement(button.closest('li'))
}
