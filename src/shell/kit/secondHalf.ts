import type { MouseEvent } from 'react'

/** A mouse counts its clicks. With fingers and keys, what follows faster than this is the second half of one press. */
const doublePressMs = 400

/** The press belongs to the one before, which was at that time. */
export function isSecondHalf({ detail, isTrusted, nativeEvent }: MouseEvent, before: number): boolean {
  const { pointerType } = nativeEvent as PointerEvent
  // The click that the game makes of a second finger has its pointer. A script's has none, and stands for itself.
  const isByHand = isTrusted || Boolean(pointerType)
  return detail > 1 || (isByHand && pointerType !== 'mouse' && performance.now() - before < doublePressMs)
}
