import type { PointerEvent, SyntheticEvent } from 'react'

/** Returns whether a press on a canvas begins a stroke. On a Mac, Ctrl+click is a right click. */
export function beginsStroke({ button, ctrlKey }: PointerEvent): boolean {
  return button === 0 && !ctrlKey
}

const preventDefault = (event: SyntheticEvent) => event.preventDefault()

/** Props for a canvas to draw on. They stop the browser from interrupting strokes. */
export const drawingCanvasProps = {
  // A context menu would swallow the button's release, and in WebKit also the next press.
  onContextMenu: preventDefault,
  // While the page's text is selected, the browser would drag the selection instead.
  onDragStart: preventDefault,
}
