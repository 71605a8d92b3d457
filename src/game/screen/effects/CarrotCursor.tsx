/*
 * Renders an SVG carrot and hands its element to `followPointer`, which works on it directly
 * rather than through React state. The element starts out hidden, and the effect connects it to
 * the root only when a fine pointer, such as a mouse, is available. The drawing itself comes from
 * one of two sets of paths.
 */
import { type RefObject, useEffect, useRef } from 'react'
import { followPointer } from './followPointer.ts'

/** A carrot in place of the mouse pointer. Its leaf swings as it moves. */
export function CarrotCursor({
  root,
  hidden,
  pixel,
}: {
  /** The element in which a carrot replaces the mouse pointer. */
  root: RefObject<HTMLElement | null>
  /**
   * Changing this reruns the effect, which first ends the previous following.
   */
  hidden: boolean
  pixel: boolean
}) {
  const cursor = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const section = root.current
    // The media query is read only when the effect runs, so a mouse plugged in later isn't noticed
    // until `root` or `hidden` changes.
    if (!section || !cursor.current || hidden || !matchMedia('(any-pointer: fine)').matches) return
    // The result is handed to React as the effect's cleanup.
    return followPointer(section, cursor.current)
  }, [root, hidden])
  // Only the paths change with the style; the element stays the same, so the effect needn't depend
  // on `pixel`.
  const { carrot, light, leaf, leafFace } = shapes[pixel ? 'pixel' : 'smooth']
  return (
    <div ref={cursor} hidden aria-hidden="true" className="zorbo-carrot-cursor">
      <svg
        aria-hidden="true"
        viewBox="0 0 36 38"
        width={36}
        height={38}
        shapeRendering={pixel ? 'crispEdges' : undefined}
      >
        <path className="cursor-carrot-shadow" d={carrot} />
        <g data-leaf="">
          <path className="cursor-leaf-shadow" d={leaf} />
          <path className="cursor-leaf-face" d={leafFace} />
        </g>
        <path className="cursor-carrot-face" d={carrot} />
        <path className="cursor-carrot-light" d={light} />
      </svg>
    </div>
  )
}

/** The carrot's tip, at the top left, is the pointer's position. */
const shapes = {
  smooth: {
    carrot: 'M2 2Q14 3 22 9.5Q28 15 24.5 20.5Q20 27 14 21.5Q5 14 2 2Z',
    light: 'M7 6.5Q15 8 19.5 12M11 13.5l3-2M15.5 18.5l3-2.5',
    leaf: 'M21 17Q30 10 34 15Q32 20 26 20Q34 22 33 28Q26 30 20 20Z',
    leafFace: 'M22 17Q29 12 32 15.5Q30 18.5 25 18.7Q32 22 31 26.5Q26 27 22 20Z',
  },
  pixel: {
    carrot: 'M2 2h6v2h6v2h4v2h4v4h2v8h-2v2h-2v2h-6v-2h-2v-2h-2v-4h-2v-4h-2v-4h-2v-4h-2z',
    light: 'M6 4h6v2h4v2h-6v-2h-4zM12 12h4v2h-4zM14 18h4v2h-4z',
    leaf: 'M22 14h4v-2h6v2h2v4h-4v2h4v8h-6v-2h-2v-4h-4z',
    leafFace: 'M24 16h4v-2h4v2h-4v2h-4zM26 20h4v2h2v4h-2v-4h-4z',
  },
}
