/*
 * Paints neckwear and belts as canvas paths in hero coordinates, where y grows downwards. Each
 * entry has a `front` painter, and the bow ties and the scarf hand their repeated shapes to the
 * two helpers at the end. Later shapes cover earlier ones, so hanging parts come first and knots
 * last. No state is kept: movement follows from `time` and `rise` alone.
 */
import { fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import {
  curve,
  ellipse,
  fill,
  fillPatterned,
  fillStroke,
  line,
  polygon,
  roundedBox,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import type { AccessoryArt } from './accessoryArt.ts'

/** Accessories tied around the neck or the waist. */
export const neckwear = {
  bowtie: { front: (ctx) => paintBowtie(ctx, '#7c3aed') },

  bowtie_green: { front: (ctx) => paintBowtie(ctx, '#34c06a') },

  /** A striped scarf whose ends flutter. */
  scarf: {
    front(ctx, time, rise) {
      // The sine moves the ends by at most 0.25 either way, and `rise` adds a steady push. With
      // both at 0, the ends rest at an angle of -0.15.
      const swing = 0.25 * Math.sin(8 * time) + 0.5 * rise
      // The first end follows only three quarters of the swing, so the two don't move as one: a
      // swing of 0.2 gives angles of 0 and 0.05.
      paintScarfEnd(ctx, 9.3, -5.5, 8.75, -0.15 + 0.75 * swing)
      paintScarfEnd(ctx, 6.5, -5.5, 11, -0.15 + swing)
      const band = () =>
        curve(
          ctx,
          [-9.5, -8],
          [
            [0, -5.6, 9.5, -8],
            [10.4, -6, 9, -4],
            [0, -1.8, -9, -4],
            [-10.4, -6, -9.5, -8],
          ],
        )
      // The stripes run from y -9 to -1, past both curved edges of the band, so they leave no gap
      // there.
      fillPatterned(ctx, band, '#e23d4b', () => {
        for (const x of [-6.5, -1, 3.6]) fillRectColor(ctx, x, -9, 1.5, 8, '#ffffff')
      })
      fillStroke(ellipse(ctx, 7, -5.3, 2, 1.9), '#e23d4b')
      fill(ellipse(ctx, 6.4, -5.9, 0.7, 0.5), '#f58a94')
    },
  },

  /** A black belt with yellow tips. */
  kungfu: {
    front(ctx, time, rise) {
      const swing = 0.2 * Math.sin(7 * time) + 0.4 * rise
      // The swing has opposite signs here, so the tails close and open like scissors: at 0 the
      // angles are -0.35 and 0.3, at 0.2 they are -0.15 and 0.1.
      for (const [length, angle] of [
        [7, -0.35 + swing],
        [6, 0.3 - swing],
      ] as const) {
        withTransform(ctx, 0, -2.8, angle, () => {
          strokeFill(polygon(ctx, [-1.2, 0, 1.2, 0, 1.2, length, -1.2, length]), '#1a1a1a')
          fillRectColor(ctx, -1.2, length - 2, 2.4, 2, '#f5c518')
        })
      }
      const belt = curve(
        ctx,
        [-9.2, -4.2],
        [
          [0, -2.8, 9.2, -4.2],
          [9, -1.6],
          [0, -0.2, -9, -1.6],
        ],
      )
      strokeFill(belt, '#1a1a1a')
      line(curve(ctx, [-8.4, -3.3], [[0, -2, 8.4, -3.3]], false), '#4c4c55', 0.5)
      // Covers the point (0, -2.8) from which both tails hang, so it must come after them.
      fillStroke(roundedBox(ctx, -1.9, -4.3, 3.8, 3.2, 1), '#1a1a1a')
      fillRectColor(ctx, -1, -3.5, 1.2, 0.7, '#5c5c66')
    },
  },

  /** A bow cut from ice, with a diamond as its knot. */
  daily_crystal: {
    front(ctx) {
      // Multiplying each x by `side` mirrors the wing, which puts the tips at -10 and 10.
      for (const side of [-1, 1]) {
        fillStroke(polygon(ctx, [0, -6, 10 * side, -11, 7.6 * side, -6, 10 * side, -1]), '#9fdfff')
        fill(polygon(ctx, [1.8 * side, -6.4, 8.6 * side, -9.6, 6.8 * side, -6.4]), '#d8f5ff')
        fill(polygon(ctx, [1.8 * side, -5.2, 6.6 * side, -5, 8.4 * side, -2.4]), '#6fbfe8')
      }
      fillStroke(polygon(ctx, [0, -9, 3, -5.5, 0, -2, -3, -5.5]), '#f6ecff')
      fill(polygon(ctx, [0, -3, 2, -5.5, 0, -5.5]), '#cdb6ec')
    },
  },

  s_xmasscarf: {
    front(ctx) {
      // The hanging end starts at y -3, and the band painted over it reaches down to -1.5, which
      // hides the joint.
      fillStroke(roundedBox(ctx, 4, -3, 4, 9, 0.6), '#3fae4a')
      fillRectColor(ctx, 4.4, 3, 3.2, 1.2, '#ffffff')
      const band = () => roundedBox(ctx, -9, -6, 18, 4.5, 2)
      fillPatterned(ctx, band, '#e02a36', () => {
        for (const x of [-7, -2.8, 1.4, 5.6]) fillRectColor(ctx, x, -6, 1.5, 4.5, '#ffffff')
      })
    },
  },
} satisfies Record<string, AccessoryArt>

/**
 * Both wings meet at (0, -9.5), where the knot then covers their points. The other two shades
 * derive from `colour`, so a new bow tie needs just one.
 */
function paintBowtie(ctx: CanvasRenderingContext2D, colour: string) {
  for (const side of [-1, 1]) {
    fillStroke(polygon(ctx, [0, -9.5, 6 * side, -13, 6 * side, -6]), colour)
    fill(polygon(ctx, [1.8 * side, -9.9, 5.2 * side, -11.9, 5.2 * side, -10.6]), shadeColor(colour, 0.35))
  }
  fillStroke(ellipse(ctx, 0, -9.5, 1.6), shadeColor(colour, 0.12))
}

/**
 * Draws downwards from (x, y) as the origin, so the end turns about its top. The threads come
 * first and start 0.1 above the hem, which covers that overlap: with a length of 11, they run from
 * 9.5 to 11 and the cloth stops at 9.6.
 */
function paintScarfEnd(ctx: CanvasRenderingContext2D, x: number, y: number, length: number, angle: number) {
  withTransform(ctx, x, y, angle, () => {
    for (const thread of [-1.3, 0, 1.3]) {
      line(polygon(ctx, [thread, length - 1.5, thread, length], false), '#e23d4b', 0.8)
    }
    fillStroke(polygon(ctx, [-1.6, 0, 1.6, 0, 1.9, length - 1.4, -1.9, length - 1.4]), '#e23d4b')
    fillRectColor(ctx, -1.8, length - 4, 3.6, 1.4, '#ffffff')
  })
}
