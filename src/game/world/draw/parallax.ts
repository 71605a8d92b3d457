import { heroLine } from '#game/model/altitude.ts'
import { clamp } from '#game/model/numbers.ts'

/** How far x has come from a (0) to b (1). */
export function ramp(x: number, a: number, b: number): number {
  return clamp((x - a) / (b - a), 0, 1)
}

/**
 * Where something stands that moves down the view at a share of the climb's speed, and comes back at 0 when it has
 * passed the range. So a few things fill an endless sky.
 */
export function parallaxWrap(base: number, cameraOffset: number, factor: number, range: number): number {
  const place = (base + cameraOffset * factor) % range
  return place < 0 ? place + range : place
}

/** The camera's offset when the hero has reached an altitude, in a view of this height. */
export function cameraOffsetAt(altitude: number, viewHeight: number): number {
  return 10 * altitude + heroLine * viewHeight
}

/** What moves down the view as the camera climbs. */
interface Landmark {
  /** The altitude at which it stands at its place. */
  altitude: number
  /** Its place then, as a share of the view's height. */
  place: number
  /** The share of the climb's speed. */
  factor: number
  /** How far above and below the view it travels before it comes back. */
  above: number
  below: number
}

/** The height at which a landmark stands now. */
export function landmarkY(
  { altitude, place, factor, above, below }: Landmark,
  cameraOffset: number,
  viewHeight: number,
): number {
  const climbed = cameraOffset - cameraOffsetAt(altitude, viewHeight)
  return parallaxWrap(place * viewHeight + above, climbed, factor, above + viewHeight + below) - above
}

/**
 * Draws something that moves around in a range at both ends of it while it passes them, so that it never pops up. Give
 * how far it reaches from its place, and what to do with each place at which a part of it can be seen.
 */
export function atBothEnds(place: number, reach: number, range: number, draw: (place: number) => void): void {
  draw(place)
  if (place - reach < 0) draw(place + range)
  if (place + reach > range) draw(place - range)
}
