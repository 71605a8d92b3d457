import { type MouseEvent, type PointerEvent, useRef } from 'react'

/**
 * Returns the handlers that close a layer when the player presses outside its content. They wait until the press ends:
 * if the layer closed earlier, the same touch would also press whatever is below.
 */
export function useClickOutside(onClose: () => void) {
  const beganInside = useRef(false)
  return {
    onPointerDown({ target, currentTarget }: PointerEvent) {
      beganInside.current = target !== currentTarget
    },
    onClick({ target, currentTarget }: MouseEvent) {
      if (target === currentTarget && !beganInside.current) onClose()
    },
  }
}
