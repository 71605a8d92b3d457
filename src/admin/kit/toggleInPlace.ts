import type { MouseEvent } from 'react'
import { flushSync } from 'react-dom'
import { scrollToElement } from '#shell/kit/scrollToElement.ts'

/**
 * Opens or closes a card in a list after a press on its button. `toggle` changes the state. The card stays where it is
 * on the screen, even if another one closes above it, and moves only if it would be cut off.
 */
export function toggleInPlace(press: MouseEvent, toggle: () => void): void {
  const button = press.currentTarget
  const { top } = button.getBoundingClientRect()
  flushSync(toggle)
  window.scrollBy({ top: button.getBoundingClientRect().top - top, behavior: 'instant' })
  scrollToElement(button.closest('li'))
}
