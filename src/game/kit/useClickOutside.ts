import { type MouseEvent, type PointerEvent, useRef } from 'react'

/**
 * Returns the handlers that close a layer when it is pressed outside its content. They wait for the end of the press:
 * if the layer disappeared at the beginning, a finger would press whatever is below.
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
