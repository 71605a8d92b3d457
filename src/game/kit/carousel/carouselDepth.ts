import { clamp } from '#game/model/numbers.ts'

/** How the tiles of a carousel step back towards its ends. All but `steps` are for one tile's way from the middle. */
export interface CarouselDepth {
  /** Degrees about the upright axis. */
  turn: number
  /** Pixels. */
  push: number
  /** Shares of its size and of its opacity that a tile loses, and the most it loses. */
  shrink: number
  maxShrink: number
  fade: number
  maxFade: number
  /** Into so many places a tile's way is divided: between them it is not drawn anew. */
  steps: number
}

/** Between two tiles, in pixels. */
export const carouselGap = 8

/** How a tile looks that is so many tiles away from the middle; below 0 to the left. */
export function carouselLook(distance: number, depth: CarouselDepth) {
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
