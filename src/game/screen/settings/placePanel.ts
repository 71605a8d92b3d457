interface Box {
  top: number
  bottom: number
  right: number
}
interface Size {
  width: number
  height: number
}

/** Minimum distance from the edges of the window. */
const margin = 8
const gap = 6

/** Places the panel below its button if it fits there, otherwise above it, and always inside the window. */
export function placePanel(button: Box, panel: Size, window: Size): { left: number; top: number } {
  const lowest = window.height - margin - panel.height
  const below = button.bottom + gap
  const above = button.top - gap - panel.height
  return {
    left: Math.max(margin, Math.min(button.right - panel.width, window.width - margin - panel.width)),
    top: Math.max(margin, below <= lowest ? below : Math.min(above, lowest)),
  }
}
