import { heroLine } from '#game/model/altitude.ts'
import { clamp } from '#game/model/numbers.ts'

/** Returns how far `x` has come from `a` (0) to `b` (1). */
export function ramp(x: number, a: number, b: number): number {
  return clamp((x - a) / (b - a), 0, 1)
}

/**
 * Returns the position of something that moves down the view at a fraction of the climb's speed, and starts again at
 * 0 after `range`. This way a few things fill an endless sky.
 */
export function parallaxWrap(base: number, cameraOffset: number, factor: number, range: number): number {
  const place = (base + cameraOffset * factor) % range
  return place < 0 ? place + range : place
}

/** Returns the camera's offset when the hero is at this altitude, in a view of this height. */
export function cameraOffsetAt(altitude: number, viewHeight: number): number {
  return 10 * altitude + heroLine * viewHeight
}

/** Something that moves down the view as the camera climbs. */
interface Landmark {
  /** The altitude at which it is at `place`. */
  altitude: number
  /** Its position at that altitude, as a fraction of the view's height. */
  place: number
  /** Its speed, as a fraction of the climb's. */
  factor: number
  /** How far above and below the view it travels before it comes around again. */
  above: number
  below: number
}

/** Returns the current y of a landmark. */
export function landmarkY(
  { altitude, place, factor, above, below }: Landmark,
  cameraOffset: number,
  viewHeight: number,
): number {
  const climbed = cameraOffset - cameraOffsetAt(altitude, viewHeight)
  return parallaxWrap(place * viewHeight + above, climbed, factor, above + viewHeight + below) - above
}

/**
 * Draws something that wraps around within a range. While it crosses one end it is drawn at both, so that it never pops
 * in. `reach` is how far it extends to either side of `place`. `draw` is called with each position at which a part of
 * it may be visible.
 */
export function drawWrapped(
  place: number,
  reach: number,
  range: number,
  draw: (place: number) => void,
): void {
  draw(place)
  if (place - reach < 0) draw(place + range)
  if (place + reach > range) draw(place - range)
}
