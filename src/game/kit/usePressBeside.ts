import { type MouseEvent, type PointerEvent, useRef } from 'react'

/**
 * What a layer needs to close when it is pressed beside what lies on it. It waits for the end of the press: if the layer
 * went with its beginning, a finger would press what appears beneath.
 */
export function usePressBeside(onClose: () => void) {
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
