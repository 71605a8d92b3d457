import type { KeyboardEvent } from 'react'

/**
 * Lets the arrow keys move the focus among the buttons of a grid. Give one of them `tabIndex` 0 and the others −1, so
 * that the grid is a single stop on the way through the page.
 */
export function moveInGrid(event: KeyboardEvent<HTMLElement>): void {
  const buttons = [...event.currentTarget.querySelectorAll('button')]
  const at = buttons.indexOf(event.target as HTMLButtonElement)
  const columns = buttons.filter(({ offsetTop }) => offsetTop === buttons[0]?.offsetTop).length
  const steps = new Map([
    ['ArrowLeft', -1],
    ['ArrowRight', 1],
    ['ArrowUp', -columns],
    ['ArrowDown', columns],
  ])
  const step = steps.get(event.key)
  if (at < 0 || !step) return
  event.preventDefault()
  buttons[at + step]?.focus()
}
