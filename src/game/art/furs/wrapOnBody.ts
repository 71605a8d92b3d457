import { clamp } from '#game/model/numbers.ts'

const head = { middle: -21, halfHeight: 11.5, radius: 12 }
const body = { middle: -7, halfHeight: 8, radius: 10 }

/**
 * Returns which x coordinate of the fur's pattern is visible at (x, y) when the hero has turned by this angle. The y
 * coordinate doesn't change.
 */
export function wrapOnBody(x: number, y: number, angle: number): number {
  const { middle, halfHeight, radius } = y < -11 ? head : body
  const around = radius * Math.sqrt(Math.max(0.08, 1 - ((y - middle) / halfHeight) ** 2))
  const turned = Math.asin(clamp(x / Math.max(0.001, around), -1, 1)) - angle
  return around * (turned - 2 * Math.PI * Math.ceil(turned / (2 * Math.PI) - 0.5))
}
