/** Where the hero was, for the particles of its trail. */
export interface TrailPoint {
  x: number
  y: number
  /** Seconds on the clock of whoever keeps the list. */
  t: number
  /** Tells the particles apart: it rises with every point of every trail. */
  n: number
}

/** Seconds after which a point is dropped. */
export const TRAIL_LIFETIME = 1.3
const maxPoints = 90

let serial = 0

/** Records the hero's place in the list, oldest first, and drops what is too old or too much. */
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
