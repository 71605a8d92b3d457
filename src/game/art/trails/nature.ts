/*
 * Holds the drawing functions for a group of trails, looked up by trail id. Each paints one
 * particle around the origin, because the caller has already moved the canvas there and restores
 * it afterwards; they can therefore shift, rotate and fade freely. Opacity is multiplied, not set,
 * to keep the fade that drawTrail applied before. The age runs from 0 up to 1, and the serial
 * number varies colour, angle or shape between neighbours.
 */
import { fillCircle, fillRectColor, fillStar } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, line, polygon } from '#game/art/paint/paths.ts'
import { TRAIL_COLOR_LISTS } from '#game/model/sets/trails.data.ts'
import { colourInTurn } from './colourInTurn.ts'
import type { TrailArt } from './trailArt.ts'

/** Trails of things that grow, fall, burn or fly. */
export const nature = {
  /** An angel's feathers. */
  trail_feathers(ctx, size, serial, _time, age) {
    const sway = Math.sin(7 * age + serial)
    ctx.globalAlpha *= 1 - age
    // Shifting before rotating keeps the fall vertical; the other way round, the feather would
    // slide along its own tilted axis.
    ctx.translate(4 * sway, 7 * age)
    ctx.rotate(0.7 * sway)
    fill(ellipse(ctx, 0, 0, 0.7 * size, 1.9 * size), serial % 3 ? '#ffffff' : '#ffe7a3')
    line(polygon(ctx, [0, -1.9 * size, 0, 2.3 * size], false), '#e6cf8a', 0.5)
  },

  /** Curls of mist, with an occasional flash of a blade. */
  trail_mist(ctx, size, serial, _time, age) {
    ctx.globalAlpha *= 0.8 * (1 - age)
    if (serial % 4 === 0) {
      // The stroke's right end draws back from 2.5 * size to the middle as the particle ages.
      const end = 2.5 * size * (1 - age)
      line(curve(ctx, [-2.5 * size, size], [[0, -0.6 * size, end, -size]], false), '#f2f4f6', 2)
      return
    }
    const radius = size * (1 + age)
    const turn = 3 * age
    line(
      ellipse(ctx, 0, -4 * age, radius, radius, 0, 0.2 * Math.PI + turn, 1.6 * Math.PI + turn),
      serial % 2 ? '#b4c8d0' : '#7f97a3',
      // Thick enough for pixel art, which drops lines that cover less than half a cell.
      2.6,
    )
  },

  /** Sprouts that grow and bud. */
  trail_sprouts(ctx, size, serial, _time, age) {
    ctx.globalAlpha *= 1 - Math.max(0, age - 0.7) / 0.3
    // The stem is fully grown at age 1 / 2.2, about 0.45. Its foot stays at y = size while the top
    // rises, and the leaves climb with it at 55% of the height.
    const height = 2.6 * size * Math.min(1, 2.2 * age)
    const top = size - height
    line(polygon(ctx, [0, size, 0, top], false), '#4f9a3a', 1)
    for (const side of [-1, 1]) {
      const leaf = ellipse(ctx, 0.6 * size * side, size - 0.55 * height, 0.6 * size, 0.28 * size, -0.6 * side)
      fill(leaf, '#7ac25a')
    }
    // Buds appear on odd serials shortly before the stem is full-grown, and ride up on its top.
    if (serial % 2 && age > 0.4) {
      fillCircle(ctx, 0, top, 0.45 * size, serial % 4 === 1 ? '#ff9a74' : '#ffcf3a')
    }
  },

  trail_dust(ctx, size, serial, _time, age) {
    fillCircle(ctx, 0, -6 * age, size * (1.1 - 0.5 * age), serial % 2 ? '#d8c9a8' : '#b8a880')
  },

  trail_carrots(ctx, size, serial, _time, age) {
    // The serial gives each carrot its own starting angle; ageing turns it 4 radians further.
    ctx.rotate(1.7 * serial + 4 * age)
    line(polygon(ctx, [-size, -2 * size, 0, -size, 0.7 * size, -2.2 * size], false), '#22c55e', 1.1)
    fill(
      curve(
        ctx,
        [-size, -size],
        [
          [0, -1.7 * size, size, -size],
          [0, 1.8 * size],
        ],
      ),
      '#f97316',
    )
  },

  /** Flames that burn down to embers. */
  trail_fire(ctx, size, _serial, _time, age) {
    // The ember has a fixed size, unlike the flame, which scales with the particle.
    if (age > 0.65) {
      fillRectColor(ctx, -0.5, -0.75, 1, 1.5, '#ef4444')
      return
    }
    fill(almond(ctx, -2.4 * size, size, 2 * size), '#f97316')
    fill(ellipse(ctx, 0, 0, 0.45 * size, 0.9 * size), '#fde047')
  },

  trail_leaves(ctx, size, serial, _time, age) {
    ctx.rotate(2 * serial + 5 * age)
    fill(almond(ctx, -2 * size, 1.6 * size, 2 * size), colourInTurn(TRAIL_COLOR_LISTS.autumn, serial))
    line(polygon(ctx, [0, -size, 0, 2 * size], false), '#fff0ba', 0.6)
  },

  trail_ice(ctx, size, serial) {
    fill(polygon(ctx, [0, -2 * size, size, 0, 0, 2 * size, -size, 0]), '#38bdf8')
    fill(polygon(ctx, [0, -2 * size, size, 0, 0, size]), '#e0f2fe')
    if (serial % 3 === 0) fillStar(ctx, -1.4 * size, -size, 0.65 * size, '#ffffff')
  },

  /** Paw prints, alternating between left and right. */
  trail_pawprints(ctx, size, serial) {
    // Three of four particles stay empty, which spaces the prints out. Serial 0 is a left paw, 4 a
    // right one, 8 a left one again. As all are even, a thin trail keeps them.
    if (serial % 4) return
    const isRight = Math.floor(serial / 4) % 2 === 1
    const colour = isRight ? '#f1c6d8' : '#e9b4ca'
    ctx.translate(isRight ? 1.6 * size : -1.6 * size, 0)
    fill(ellipse(ctx, 0, 0, 1.05 * size, 0.8 * size), colour)
    for (const side of [-1, 0, 1]) {
      fillCircle(ctx, 0.85 * size * side, (side ? -1.15 : -1.4) * size, 0.38 * size, colour)
    }
  },

  /** Golden pellets that hop. */
  trail_golden_pellets(ctx, size, serial, _time, age) {
    // Half a sine wave makes one hop: 0 at both ends of the life and 5 units up at its middle.
    ctx.translate(0, -5 * Math.sin(Math.PI * age))
    const radius = 1.05 * size
    fillCircle(ctx, 0, 0, radius, '#8a5a12')
    fillCircle(ctx, -0.15 * radius, -0.15 * radius, 0.8 * radius, '#e0a526')
    // Keeps the highlight at least one unit wide and high. At size 2.72 the height would otherwise
    // be 0.3 * 2.856 = 0.86.
    const [width, height] = [Math.max(1, 0.4 * radius), Math.max(1, 0.3 * radius)]
    fillRectColor(ctx, Math.round(-0.5 * radius), Math.round(-0.55 * radius), width, height, '#fff1b0')
    if (serial % 3) return
    const youth = 1 - age
    // As youth runs out, the star slides from the upper right to the pellet's centre.
    fillStar(ctx, 2 * size * youth, -2.2 * size * youth, 0.75 * size, '#ffe066')
  },

  /** Small blinking hero heads among stars. */
  trail_mini_zorbos(ctx, size, serial, time, age) {
    if (serial % 3 === 1) fillStar(ctx, 0, 0, 0.5 * size, '#fff7d6')
    // Of every three particles, the first is a head, the second a star, and the third stays empty.
    if (serial % 3) return
    ctx.globalAlpha *= 1 - 0.6 * age
    ctx.translate(0, -4 * age)
    const head = 1.25 * size
    const spread = 0.25 + 0.25 * Math.sin(8 * time + serial)
    for (const side of [-1, 1]) {
      const ear = ellipse(ctx, 0.45 * head * side, -1.5 * head, 0.32 * head, 0.9 * head, spread * side)
      fill(ear, '#f6ead6')
    }
    fillCircle(ctx, 0, 0, head, '#f6ead6')
    fillRectColor(ctx, -0.15 * head, 0.15 * head, 0.3 * head, 0.2 * head, '#ff9fb8')
    // Eyes are closed for one step in five. The serial shifts the count, so neighbouring heads
    // blink at different moments.
    const isBlinking = Math.floor(3 * time + serial) % 5 === 0
    // These are left edges, chosen to suit each eye's width: closed eyes span 0.2 to 0.55 on both
    // sides of the middle, open ones 0.26 to 0.48.
    for (const x of isBlinking ? [-0.55, 0.2] : [-0.48, 0.26]) {
      if (isBlinking) {
        fillRectColor(ctx, x * head, -0.15 * head, 0.35 * head, Math.max(0.6, 0.1 * head), '#2b1d2e')
      } else fillRectColor(ctx, x * head, -0.3 * head, 0.22 * head, 0.3 * head, '#2b1d2e')
    }
  },
} satisfies Record<string, TrailArt>

/** Traces the outline of an almond: pointed at `top` and `bottom`, and bulging on both sides. */
function almond(
  ctx: CanvasRenderingContext2D,
  top: number,
  bottom: number,
  reach: number,
): CanvasRenderingContext2D {
  // Goes down the right side and back up the left. `reach` places the control points, and the
  // curve gets only halfway to them: the flame's 2 * size makes it bulge by size on each side.
  return curve(
    ctx,
    [0, top],
    [
      [reach, 0, 0, bottom],
      [-reach, 0, 0, top],
    ],
  )
}
