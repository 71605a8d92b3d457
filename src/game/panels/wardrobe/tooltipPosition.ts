const gap = 8

/** Returns a tip's position in pixels: below its button, or above it if there is no room, and inside the window. */
export function getTooltipPosition(
  button: Pick<DOMRect, 'top' | 'right' | 'bottom'>,
  tip: Pick<DOMRect, 'width' | 'height'>,
  windowWidth: number,
  windowHeight: number,
): { left: number; top: number } {
  const below = button.bottom + gap
  const fitsBelow = below + tip.height <= windowHeight - gap
  const top = fitsBelow ? below : button.top - tip.height - gap
  return {
    left: within(button.right - tip.width, windowWidth - tip.width),
    top: within(top, windowHeight - tip.height),
  }
}

function within(place: number, room: number): number {
  return Math.min(Math.max(gap, place), room - gap)
}
