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

/**
 * Returns whether a pointer made the click, so that a `pointerdown` preceded it. Clicks from the keyboard have a `detail`
 * of 0, and those from a screen reader in Firefox an empty pointer type. In older versions of Safari, it is undefined, as
 * it is for the clicks of browser extensions that press links and buttons for people who use no mouse.
 */
export function isFromPointer(click: MouseEvent): boolean {
  return click.detail > 0 && Boolean((click as Partial<PointerEvent>).pointerType ?? click.isTrusted)
}
