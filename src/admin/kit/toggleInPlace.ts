import type { MouseEvent } from 'react'
import { flushSync } from 'react-dom'
import { isDoublePress } from '#shell/kit/doublePress.ts'
import { scrollToElement } from '#shell/kit/scrollToElement.ts'

/** The button that last opened or closed a card, and when, in `performance.now()` time. */
let latest: { button: Element; toggledAt: number } | undefined

/**
 * Opens or closes a card in a list after a press on its button. `toggle` changes the state. The card stays where it is
 * on the screen, even if another one closes above it, and moves only if it would be cut off. A double press doesn't close
 * it again.
 */
export function toggleInPlace(press: MouseEvent, toggle: () => void): void {
  const button = press.currentTarget
  if (button === latest?.button && isDoublePress(press, latest.toggledAt)) return
  latest = { button, toggledAt: performance.now() }
  const { top } = button.getBoundingClientRect()
  flushSync(toggle)
  window.scrollBy({ top: button.getBoundingClientRect().top - top, behavior: 'instant' })
  scrollToElement(button.closest('li'))
}
