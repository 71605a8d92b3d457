import { type MouseEvent, type PointerEvent, useRef } from 'react'

/**
 * Returns handlers that close a layer when the player clicks outside its content. The layer closes only when the press
 * ends; otherwise, the same touch would also press whatever is below.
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
