import { type RefObject, useEffect, useRef } from 'react'
import { watchScrollers } from './watchScrollers.ts'

/** Gives everything that scrolls inside the game a scrollbar in the game's style. */
export function CustomScrollbars({ root }: { root: RefObject<HTMLElement | null> }) {
  const layer = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (root.current && layer.current) return watchScrollers(root.current, layer.current)
  }, [root])
  return <div ref={layer} className="zorbo-scroll-layer" />
}
