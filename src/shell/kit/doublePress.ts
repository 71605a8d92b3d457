import type { MouseEvent } from 'react'
import { isFromPointer, lastPointerDown } from './lastPointerDown.ts'

/** Touchscreens and keyboards don't report double clicks, so two presses within this time count as a double press. */
const doublePressMs = 400
/** How many pixels apart the two halves of a double press may be: as far as the smallest buttons are wide. */
const doublePressReach = 44

/**
 * Returns whether a press is the second half of a double press. `before` is when the previous press was made, in
 * `performance.now()` time. If that press has changed what the next one does, `before` is when people could see it.
 */
export function isDoublePress({ nativeEvent }: MouseEvent, before: number): boolean {
  return isSecondHalf(nativeEvent, before)
}

function isSecondHalf(press: globalThis.MouseEvent, before: number): boolean {
  const { detail, isTrusted, pointerType } = press as PointerEvent
  // Browsers only send clicks for the first finger, so the game dispatches them for the others, with a pointer type.
  // Other scripted clicks have no pointer type, and never count as the second half of a double press.
  const isByHand = isTrusted || Boolean(pointerType)
  return detail > 1 || (isByHand && pointerType !== 'mouse' && startOf(press) - before < doublePressMs)
}

/**
 * Returns when a press began. Its click may come much later: the second touch of a trembling finger may last, and a busy
 * page handles clicks late.
 */
function startOf(press: globalThis.MouseEvent): number {
  return isFromPointer(press) && lastPointerDown ? lastPointerDown.t : press.timeStamp
}

/**
 * Ignores the second half of a double press if something else has taken the place of what the first half pressed: a
 * button that confirms, the next entry of a list, or whatever a closed window had covered. After a press on a link, it is
 * always ignored, because the next page may already be there.
 */
export function ignoreSecondHalves(): void {
  /** The latest press by a pointer. `shownAt` is when the page first showed its effect. */
  let latest: { pressed: Element; clientX: number; clientY: number; shownAt: number } | undefined

  const hitsSomethingElse = (press: globalThis.MouseEvent) => {
    if (!latest || !isSecondHalf(press, latest.shownAt)) return false
    const { pressed, clientX, clientY } = latest
    if (Math.hypot(press.clientX - clientX, press.clientY - clientY) > doublePressReach) return false
    // In a group, such as a carousel, the pressed button may only have moved: quick presses choose one after another.
    const expected = pressed.closest('[role="group"]') ?? pressed
    return pressed.matches('a') || !expected.contains(document.elementFromPoint(clientX, clientY))
  }
  const checkPress = (press: globalThis.MouseEvent) => {
    if (!isFromPointer(press)) return
    if (hitsSomethingElse(press)) {
      press.preventDefault()
      press.stopPropagation()
    } else {
      const { clientX, clientY } = press
      const target = press.target as Element
      latest = { pressed: target.closest('a, button, label') ?? target, clientX, clientY, shownAt: 0 }
    }
    // Starts the time limit once the effect is visible, which takes a slow phone up to a second. Ignored presses start it
    // again, so that further rapid ones are ignored too.
    const current = latest!
    current.shownAt = Number.POSITIVE_INFINITY
    requestAnimationFrame(() =>
      setTimeout(() => {
        current.shownAt = performance.now()
      }),
    )
  }
  addEventListener('click', checkPress, true)
}
