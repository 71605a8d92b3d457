import type { MouseEvent } from 'react'
import { isFromPointer, lastPointerDown } from './lastPointerDown.ts'

/**
 * Keyboards, many touchscreens and a mouse in a trembling hand don't report double clicks, so two presses within this time
 * count as a double press.
 */
const doublePressMs = 400
/** How many pixels apart the two halves of a double press may be: less than from one small button to the next. */
const doublePressReach = 40

/**
 * Returns whether a press is the second half of a double press. `before` is when the previous press was made, in
 * `performance.now()` time. If that press has changed what the next one does, `before` is when people could see it.
 */
export function isDoublePress({ detail, isTrusted, nativeEvent }: MouseEvent, before: number): boolean {
  const { pointerType } = nativeEvent as PointerEvent
  // Browsers only send clicks for the first finger, so the game dispatches them for the others, with a pointer type.
  // Other scripted clicks have no pointer type, and never count as the second half of a double press.
  const isByHand = isTrusted || Boolean(pointerType)
  return detail > 1 || (isByHand && startOf(nativeEvent) - before < doublePressMs)
}

/**
 * Returns when a press began. Its click may come much later: the second touch of a trembling finger may last, and a busy
 * page handles clicks late.
 */
function startOf(press: globalThis.MouseEvent): number {
  return isFromPointer(press) && lastPointerDown ? lastPointerDown.t : press.timeStamp
}

interface LatestPress {
  pressed: Element
  /** The group of choices around `pressed`, or `pressed` itself. Quick presses count while it stays in place. */
  place: Element
  /** The value of `aria-expanded` before the press. */
  expanded: string | null
  clientX: number
  clientY: number
  /** When the page first showed the effect of the press. Infinite until then. */
  shownAt: number
}

/**
 * Ignores the second half of a double press if something else has taken the place of what the first half pressed: a
 * button that confirms, the next entry of a list, or whatever a closed window had covered. It doesn't close again what
 * the first half has opened either.
 */
export function ignoreSecondHalves(): void {
  let latest: LatestPress | undefined
  const checkPress = (press: globalThis.MouseEvent) => {
    if (!isFromPointer(press)) return
    if (latest && isSecondHalf(press, latest) && !isMeant(press, latest)) {
      press.preventDefault()
      press.stopPropagation()
    } else latest = describePress(press)
    // Starts the time limit once the effect is visible, which takes a slow phone up to a second. Ignored presses start it
    // again, so that further rapid ones are ignored too.
    const current = latest
    current.shownAt = Number.POSITIVE_INFINITY
    requestAnimationFrame(() =>
      setTimeout(() => {
        current.shownAt = performance.now()
      }),
    )
  }
  addEventListener('click', checkPress, true)
}

function describePress({ target, clientX, clientY }: globalThis.MouseEvent): LatestPress {
  // Browsers also send a label's clicks to its checkbox, which is in another place.
  const pressed = (target as Element).closest('a, button, label') ?? (target as Element)
  const place = pressed.closest('[role="group"]') ?? pressed
  const expanded = pressed.getAttribute('aria-expanded')
  return { pressed, place, expanded, clientX, clientY, shownAt: Number.POSITIVE_INFINITY }
}

function isSecondHalf(press: globalThis.MouseEvent, { clientX, clientY, shownAt }: LatestPress): boolean {
  const isNear = Math.hypot(press.clientX - clientX, press.clientY - clientY) < doublePressReach
  // Not `detail`: on some devices, it also counts taps that are half a second apart.
  return isNear && startOf(press) - shownAt < doublePressMs
}

/**
 * Returns whether a quick press counts: what was pressed before is still in its place, and another press on it would do the
 * same again.
 */
function isMeant({ target }: globalThis.MouseEvent, latest: LatestPress): boolean {
  const { pressed, place, expanded, clientX, clientY } = latest
  // On a link, one press is enough, even if the next page is slow to open.
  if (pressed.contains(target as Element))
    return !pressed.matches('a') && pressed.getAttribute('aria-expanded') === expanded
  return place.contains(document.elementFromPoint(clientX, clientY))
}
