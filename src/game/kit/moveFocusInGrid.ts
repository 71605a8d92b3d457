import type { KeyboardEvent } from 'react'

/**
 * Lets the arrow keys move the focus among the buttons of a grid, or of several grids below each other. Give one button
 * `tabIndex` 0 and the others −1, so that they are a single tab stop.
 */
export function moveFocusInGrid(event: KeyboardEvent<HTMLElement>): void {
  const buttons = [...event.currentTarget.querySelectorAll('button')]
  const at = buttons.indexOf(event.target as HTMLButtonElement)
  const next = {
    ArrowLeft: () => buttons[at - 1],
    ArrowRight: () => buttons[at + 1],
    ArrowUp: () => nearestInNextRow(buttons, buttons[at]!, -1),
    ArrowDown: () => nearestInNextRow(buttons, buttons[at]!, 1),
  }[event.key]
  if (at < 0 || !next) return
  event.preventDefault()
  next()?.focus()
}

/** Returns the closest button in the next row above (-1) or below (1). */
function nearestInNextRow(buttons: readonly HTMLElement[], from: HTMLElement, direction: 1 | -1) {
  const here = from.getBoundingClientRect()
  const places = buttons.map((button) => {
    const { top, left } = button.getBoundingClientRect()
    return { button, down: Math.round((top - here.top) * direction), across: Math.abs(left - here.left) }
  })
  const beyond = places.filter(({ down }) => down > 0)
  return beyond.sort((a, b) => a.down - b.down || a.across - b.across)[0]?.button
}
