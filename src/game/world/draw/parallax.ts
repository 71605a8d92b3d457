import { cameraAnchorY } from '#game/model/altitude.ts'
import { clamp } from '#game/model/numbers.ts'

/** Returns the position of `x` between `a` (0) and `b` (1), clamped to that range. */
export function ramp(x: number, a: number, b: number): number {
  return clamp((x - a) / (b - a), 0, 1)
}

/**
 * Returns the position of a backdrop object. It moves down at `factor` times the climb's speed and wraps around after
 * `range`, so that a few objects fill an endless sky.
 */
export function parallaxWrap(base: number, cameraOffset: number, factor: number, range: number): number {
  const place = (base + cameraOffset * factor) % range
  return place < 0 ? place + range : place
}

/** Returns the camera's offset when the hero is at this altitude, in a view of this height. */
export function cameraOffsetAt(altitude: number, viewHeight: number): number {
  return 10 * altitude + cameraAnchorY * viewHeight
}

/** A backdrop object that moves down the view as the camera climbs. */
interface Landmark {
  /** The altitude at which the landmark reaches `place`. */
  altitude: number
  /** The landmark's vertical position at `altitude`, as a fraction of the view's height. */
  place: number
  /** The landmark's speed, as a fraction of the climb's speed. */
  factor: number
  /**
   * How far beyond the view's top edge the landmark can be before it wraps around. `below` is the same for the bottom
   * edge.
   */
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
 * Draws an object that wraps around within a range. While the object crosses one end, it is drawn at both ends, so that
 * it never pops in. `reach` is how far it extends to either side of `place`. `draw` is called with each position.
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
