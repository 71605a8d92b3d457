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

/** The latest press by a pointer. */
interface LatestPress {
  pressed: Element
  clientX: number
  clientY: number
  /** When the page first showed the effect of the press, or ignored another one. Infinite until then. */
  shownAt: number
}

/**
 * Ignores the second half of a double press if something else has taken the place of what the first half pressed: a
 * button that confirms, the next entry of a list, or whatever a closed window had covered. After a press on a link, it is
 * always ignored, because the next page may already be there.
 */
export function ignoreSecondHalves(): void {
  let latest: LatestPress | undefined
  const isSecondHalf = (press: globalThis.MouseEvent) => {
    if (!latest || startOf(press) - latest.shownAt > doublePressMs) return false
    const isNear =
      Math.hypot(press.clientX - latest.clientX, press.clientY - latest.clientY) < doublePressReach
    // Older versions of Safari report no pointer type.
    return isNear && (press.detail > 1 || (press as PointerEvent).pointerType !== 'mouse')
  }
  const isInPlace = ({ pressed, clientX, clientY }: LatestPress) =>
    !pressed.matches('a') && pressed.contains(document.elementFromPoint(clientX, clientY))

  const checkPress = (press: globalThis.MouseEvent) => {
    if (!isFromPointer(press)) return
    if (latest && isSecondHalf(press) && !isInPlace(latest)) {
      // Further rapid presses are ignored too.
      latest.shownAt = performance.now()
      press.preventDefault()
      press.stopPropagation()
      return
    }
    const { target, clientX, clientY } = press
    const pressed = (target as Element).closest('a, button') ?? (target as Element)
    const current = { pressed, clientX, clientY, shownAt: Number.POSITIVE_INFINITY }
    latest = current
    // A slow phone takes up to a second to show the effect.
    requestAnimationFrame(() =>
      setTimeout(() => {
        current.shownAt = performance.now()
      }),
    )
  }
  addEventListener('click', checkPress, true)
}
