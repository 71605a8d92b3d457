import type { MouseEvent } from 'react'
import { isFromPointer, lastPointerDown } from './lastPointerDown.ts'

/** Touchscreens and keyboards don't report double clicks, so two presses within this time count as a double press. */
const doublePressMs = 400
/** How many pixels apart the two halves of a double press may be: as far as the smallest buttons are wide. */
const doublePressReach = 44

/**
 * Returns when a press began. Its click may come much later: the second touch of a trembling finger may last, and a busy
 * page handles clicks late.
 */
function startOf(press: globalThis.MouseEvent): number {
  return isFromPointer(press) && lastPointerDown ? lastPointerDown.t : press.timeStamp
}

/**
 * Returns whether a press is the second half of a double press. `before` is when the previous press was made, in
 * `performance.now()` time. If that press has changed what the next one does, `before` is when people could see it.
 */
export function isDoublePress({ detail, isTrusted, nativeEvent }: MouseEvent, before: number): boolean {
  const { pointerType } = nativeEvent as PointerEvent
  // Browsers only send clicks for the first finger, so the game dispatches them for the others, with a pointer type.
  // Other scripted clicks have no pointer type, and never count as the second half of a double press.
  const isByHand = isTrusted || Boolean(pointerType)
  return detail > 1 || (isByHand && pointerType !== 'mouse' && startOf(nativeEvent) - before < doublePressMs)
}

/**
 * Ignores the second half of a double press on a link or a button if it would press something else: a button that
 * confirms, the next entry of a list, or whatever a closed window had covered. On links, it is always ignored.
 */
export function ignoreSecondHalves(): void {
  addEventListener('click', (press) => {
    const pressed = (press.target as Element).closest('a, button')
    const isInPlace = () => pressed!.contains(document.elementFromPoint(press.clientX, press.clientY))
    if (pressed) ignoreSecondPress(press, () => pressed.matches('button') && isInPlace())
  })
}

/**
 * Ignores the second half of a double press, even if something else has moved beneath the pointer. For buttons after
 * which the page moves. Each ignored press restarts the time limit, so that further rapid presses are ignored too.
 * While `counts` returns true, presses count.
 */
export function ignoreSecondPress(
  { clientX, clientY }: Pick<MouseEvent, 'clientX' | 'clientY'>,
  counts = () => false,
): void {
  let pressedAt = performance.now()
  const ignore = (press: globalThis.MouseEvent) => {
    const { detail, pointerType } = press as PointerEvent
    if (startOf(press) - pressedAt > doublePressMs) return removeEventListener('click', ignore, true)
    const isNear = Math.hypot(press.clientX - clientX, press.clientY - clientY) < doublePressReach
    // Older versions of Safari report no pointer type.
    const isTap = detail === 1 && pointerType !== 'mouse'
    if (!isNear || !(isTap || detail > 1) || counts()) return
    pressedAt = performance.now()
    press.preventDefault()
    press.stopPropagation()
  }
  addEventListener('click', ignore, true)
}
