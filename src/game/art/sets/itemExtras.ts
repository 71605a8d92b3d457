import { fillCircle, fillGlow, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import type { Cell } from './setArt.ts'

export type ItemExtras = ReturnType<typeof itemExtras>

/**
 * Returns functions that draw objects floating around a set's accessory. `y` is the height at which the accessory is
 * worn.
 */
export function itemExtras(
  ctx: CanvasRenderingContext2D,
  time: number,
  pixel: boolean,
  cell: Cell,
  y: number,
) {
  return { ctx, time, pixel, cell, y, glowAt, orbitAround, streamParticles, sparkleAt, dotAt }

  /** Draws a soft glow. Does nothing in pixel art. */
  function glowAt(glowX: number, glowY: number, radius: number, colour: string) {
    if (!pixel) fillGlow(ctx, glowX, glowY, radius, colour)
  }

  /**
   * Calls `paint` for each of `count` objects that circle (cx, cy). `isInFront` is true while the object is in front of
   * the hero.
   */
  function orbitAround(
    count: number,
    rx: number,
    ry: number,
    speed: number,
    cy: number,
    paint: (x: number, y: number, index: number, isInFront: boolean) => void,
    cx = 0,
  ) {
    for (let index = 0; index < count; index++) {
      const angle = time * speed + (2 * Math.PI * index) / count
      paint(cx + rx * Math.cos(angle), cy + ry * Math.sin(angle), index, Math.sin(angle) > 0)
    }
  }

  /** Calls `paint` for each of `count` particles that fall through a box. With a negative `height`, they rise. */
  function streamParticles(
    count: number,
    left: number,
    width: number,
    top: number,
    height: number,
    speed: number,
    paint: (x: number, y: number, index: number, phase: number) => void,
  ) {
    for (let index = 0; index < count; index++) {
      const phase = (time * speed + index / count) % 1
      const sway = 1.5 * Math.sin(6 * phase + index)
      paint(left + (((37 * index) % 100) / 100) * width + sway, top + phase * height, index, phase)
    }
  }

  function sparkleAt(x: number, middle: number, size: number, colour: string) {
    if (pixel) {
      cell(x, middle - 1, colour, 1, 3)
      cell(x - 1, middle, colour, 3, 1)
      return
    }
    fillRectColor(ctx, x - size, middle - 0.35, 2 * size, 0.7, colour)
    fillRectColor(ctx, x - 0.35, middle - size, 0.7, 2 * size, colour)
  }

  function dotAt(x: number, middle: number, radius: number, colour: string) {
    if (pixel) {
      const side = Math.max(1, Math.round(2 * radius))
      cell(x - Math.floor(radius), middle - Math.floor(radius), colour, side, side)
    } else fillCircle(ctx, x, middle, radius, colour)
  }
}
