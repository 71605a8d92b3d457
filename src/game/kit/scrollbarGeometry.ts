import { clamp } from '#game/model/numbers.ts'

const minThumb = 24

/** Returns where a scrollbar's thumb is, and how far it and the content can move, all in pixels. */
export function scrollbarGeometry(visible: number, content: number, track: number, offset: number) {
  const max = Math.max(0, content - visible)
  const thumb = Math.min(track, Math.max(minThumb, (track * visible) / Math.max(1, content)))
  const travel = Math.max(0, track - thumb)
  const position = max > 0 ? (clamp(offset, 0, max) / max) * travel : 0
  return { max, thumb, travel, position }
}

/** Returns the content's new scroll position after the thumb was dragged by `delta`. */
export function scrollFromThumbDrag(start: number, delta: number, max: number, travel: number): number {
  return clamp(start + (travel > 0 ? (delta * max) / travel : 0), 0, max)
}
