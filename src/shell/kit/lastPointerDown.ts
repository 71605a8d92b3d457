interface PointerPress {
  /** Position in the viewport. */
  x: number
  y: number
  /** The time of the press, comparable with `performance.now()`. */
  t: number
}

/** The latest press anywhere on the page, even if a control stops the event's propagation. */
export let lastPointerDown: PointerPress | null = null

if (typeof window !== 'undefined') {
  window.addEventListener(
    'pointerdown',
    ({ clientX, clientY, timeStamp }) => {
      lastPointerDown = { x: clientX, y: clientY, t: timeStamp }
    },
    true,
  )
}
