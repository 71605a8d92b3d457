interface PointerPress {
  /** In the viewport. */
  x: number
  y: number
  /** Milliseconds, by the clock of `performance.now`. */
  t: number
}

/** The latest press anywhere on the page, also one that a control keeps to itself. */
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
