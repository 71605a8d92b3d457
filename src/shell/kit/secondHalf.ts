import type { MouseEvent } from 'react'

/**
 * A mouse reports double clicks itself. With fingers and keys, a press this soon after another is the second half of
 * a double press.
 */
const doublePressMs = 400

/**
 * When a second finger taps, the game sends a click with a pointer type. A script's click has none, and always
 * counts.
 */
export function isSecondHalf({ detail, isTrusted, nativeEvent }: MouseEvent, before: number): boolean {
  const { pointerType } = nativeEvent as PointerEvent
  // The click that the game makes of a second finger has its pointer. A script's has none, and stands for itself.
  const isByHand = isTrusted || Boolean(pointerType)
  return detail > 1 || (isByHand && pointerType !== 'mouse' && performance.now() - before < doublePressMs)
}
