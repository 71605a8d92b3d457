/** A past position of the hero, where his trail's particles are drawn. */
export interface TrailPoint {
  x: number
  y: number
  /** When the hero was at this point, in seconds on the caller's clock. */
  t: number
  /** A serial number, unique across all trails. */
  n: number
}

/** Seconds after which a point is removed. */
export const TRAIL_LIFETIME = 1.3
const maxPoints = 90

let serial = 0

/**
 * Adds the hero's position to the end of the list, unless the last point is too recent. Removes the oldest points if
 * they have expired or there are too many.
 */
export function pushTrailPoint(points: TrailPoint[], x: number, y: number, time: number): void {
  if (isWorthRecording(points.at(-1), x, y, time)) points.push({ x, y, t: time, n: serial++ })
  const firstAlive = points.findIndex((point) => time - point.t <= TRAIL_LIFETIME)
  const expired = firstAlive < 0 ? points.length : firstAlive
  points.splice(0, Math.max(expired, points.length - maxPoints))
}

function isWorthRecording(last: TrailPoint | undefined, x: number, y: number, time: number): boolean {
  if (!last) return true
  const elapsed = time - last.t
  return elapsed > 0.06 || (elapsed > 0.03 && Math.hypot(x - last.x, y - last.y) > 5)
}
