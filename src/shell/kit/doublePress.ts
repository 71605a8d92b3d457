/** Touchscreens and keyboards don't report double clicks, so two presses within this time count as a double press. */
const doublePressMs = 400
/** How many pixels apart the two halves of a double press may be: as far as the smallest buttons are wide. */
const doublePressReach = 44

/**
 * Ignores further quick presses in the same place, even if something else has moved beneath the pointer. Call it with a
 * press that people may double by habit, if its second half would repeat it, undo it or press something else.
 */
export function ignoreSecondPress({ clientX, clientY }: Pick<MouseEvent, 'clientX' | 'clientY'>): void {
  let before = performance.now()
  const check = (press: MouseEvent) => {
    // `timeStamp` is when the person pressed, even if the page was too busy to react.
    const { isTrusted, pointerType, detail, timeStamp } = press as PointerEvent
    // Browsers only send clicks for the first finger, so the game dispatches them for the others, with a pointer type.
    // Other scripted clicks have no pointer type, and are never ignored.
    if (!isTrusted && !pointerType) return
    const isQuick = detail > 1 || (pointerType !== 'mouse' && timeStamp - before < doublePressMs)
    const isNear = Math.hypot(press.clientX - clientX, press.clientY - clientY) < doublePressReach
    if (!isQuick || !isNear) return removeEventListener('click', check, true)
    before = timeStamp
    press.preventDefault()
    press.stopPropagation()
  }
  addEventListener('click', check, true)
}
