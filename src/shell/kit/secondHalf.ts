import type { MouseEvent } from 'react'

/** A mouse counts its clicks. With fingers and keys, what follows faster than this is the second half of one press. */
const doublePressMs = 400

/** The press belongs to the one before, which was at that time. */
export function isSecondHalf({ detail, isTrusted, nativeEvent }: MouseEvent, before: number): boolean {
  const isMouse = (nativeEvent as PointerEvent).pointerType === 'mouse'
  return detail > 1 || (isTrusted && !isMouse && performance.now() - before < doublePressMs)
}
