import { clamp } from '#game/model/numbers.ts'

/**
 * How a carousel's tiles recede towards its ends. `turn`, `push`, `shrink` and `fade` apply per tile of distance from
 * the middle.
 */
export interface CarouselDepth {
  /** The rotation about the vertical axis, in degrees. */
  turn: number
  /** The distance away from the viewer, in pixels. */
  push: number
  /**
   * How much smaller a tile gets, as a fraction of its size, up to `maxShrink`. `fade` and `maxFade` do the same for
   * its opacity.
   */
  shrink: number
  maxShrink: number
  fade: number
  maxFade: number
  /**
   * The number of steps per tile of distance. Between two steps, a tile's transform stays the same, which saves
   * redrawing it.
   */
  steps: number
}

/** Pixels between two tiles. */
export const carouselGap = 8

/** Returns a tile's appearance at this distance from the middle, in tiles. Negative distances are to the left. */
export function carouselTileStyle(distance: number, depth: CarouselDepth) {
  const away = clamp(distance, -1.8, 1.8)
  const place = Math.abs(away) < 0.02 ? 0 : Math.round(away * depth.steps) / depth.steps
  const far = Math.abs(place)
  const scale = 1 - Math.min(depth.maxShrink, depth.shrink * far)
  return {
    isCentred: Math.abs(away) < 0.45,
    transform:
      place === 0
        ? ''
        : `perspective(600px) rotateY(${-depth.turn * place}deg) translateZ(${-depth.push * far}px) scale(${scale})`,
    opacity: 1 - Math.min(depth.maxFade, depth.fade * Math.abs(away)),
  }
}
