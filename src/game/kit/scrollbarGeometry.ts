import { clamp } from '#game/model/numbers.ts'

const minThumb = 24

/** Where the thumb of a scrollbar lies, and how far it and the content can move. All in pixels. */
export function scrollbarGeometry(visible: number, content: number, track: number, offset: number) {
  const max = Math.max(0, content - visible)
  const thumb = Math.min(track, Math.max(minThumb, (track * visible) / Math.max(1, content)))
  const travel = Math.max(0, track - thumb)
  const position = max > 0 ? (clamp(offset, 0, max) / max) * travel : 0
  return { max, thumb, travel, position }
}

/** How far the content is scrolled once the thumb was dragged by `delta`. */
export function scrollFromThumbDrag(start: number, delta: number, max: number, travel: number): number {
  return clamp(start + (travel > 0 ? (delta * max) / travel : 0), 0, max)
}
