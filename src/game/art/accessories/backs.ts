/*
 * Paints what the hero carries on his back, purely from the arguments: motion comes from sines and
 * remainders of `time`, so nothing is kept between frames. Coordinates centre on x = 0, with y
 * negative upwards. The two capes share one painter and differ in colour. The katana and the
 * jetpack have separate drawings for pixel art, made of whole cells, while the wings keep their
 * shape and change only opacity and lines.
 */
import { fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import {
  atOpacity,
  curve,
  ellipse,
  fill,
  fillPatterned,
  fillStroke,
  inkedLine,
  line,
  plotOn,
  polygon,
  roundedBox,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import type { AccessoryArt } from './accessoryArt.ts'

/** Accessories worn on the back. */
export const backs = {
  cape: {
    back: (ctx, time, rise) => paintCape(ctx, time, rise, '#e23d4b'),
  },

  /** A navy cape, and a lightning bolt above the hero's head. */
  bolt: {
    back: (ctx, time, rise) => paintCape(ctx, time, rise, '#2b3a8f'),
    front(ctx, time) {
      withTransform(ctx, 0, -36 + 1.5 * Math.sin(4 * time), 0, () => {
        strokeFill(polygon(ctx, [-2, -6, 4, -6, 1, -1, 5, -1, -3, 7, -1, 1, -5, 1]), '#f5c518')
        fill(polygon(ctx, [-1.2, -5, 0.6, -5, -1.6, -0.2, -3.2, -0.2]), '#ffe98a')
      })
    },
  },

  /** Two beating wings of light. */
  wings: {
    back(ctx, time, _rise, pixel) {
      // `side` mirrors the x coordinates and the rotation, so both wings beat together. The angle
      // swings between -0.05 and 0.65 radians, and the minus sign makes a larger angle lift both
      // tips.
      for (const side of [-1, 1]) {
        withTransform(ctx, 11 * side, -16, -side * (0.3 + 0.35 * Math.sin(10 * time)), () => {
          const glow = ctx.createLinearGradient(0, 0, 22 * side, -10)
          glow.addColorStop(0, 'rgba(95,242,208,.9)')
          // More opaque in pixel art, which drops faint pixels.
          glow.addColorStop(1, `rgba(120,140,255,${pixel ? 0.6 : 0.3})`)
          const wing = curve(
            ctx,
            [0, 0],
            [
              [22 * side, -18, 24 * side, -4],
              [14 * side, 2, 18 * side, 8],
              [8 * side, 6, 0, 0],
            ],
          )
          fill(wing, glow)
          // Strokes the path that was just filled, so no other path may be started in between.
          if (!pixel) line(ctx, 'rgba(255,255,255,.7)', 1.2)
          const veins = [
            [13 * side, -8, 20.5 * side, -5],
            [9 * side, -1, 14.5 * side, 3.5],
          ]
          for (const vein of veins) {
            line(curve(ctx, [2.5 * side, -0.6], [vein], false), 'rgba(255,255,255,.65)', pixel ? 1 : 0.8)
          }
        })
      }
    },
  },

  /** A sheathed sword across the back, with its handle over the right shoulder. */
  katana: {
    back(ctx, time, _rise, pixel) {
      if (pixel) paintKatanaCells(ctx, time)
      else withTransform(ctx, 1, -17, katanaTilt, () => paintKatana(ctx, time))
    },
  },

  /** Two tanks with flames, which get longer the faster the hero rises. */
  jetpack: {
    back(ctx, time, rise, pixel) {
      // Ranges from about 2 units just above the burning threshold to 13.2 at full rise; the sine
      // adds a flicker of up to 1.2 either way.
      const flame = 3 + 9 * rise + 1.2 * Math.sin(30 * time)
      const isBurning = rise > 0.05
      if (pixel) {
        const plot = plotOn(ctx)
        for (const x of [-15, 11]) {
          plot(x, -15, 4, 10, '#c8ccd8')
          plot(x, -15, 1, 10, '#ffffff')
          plot(x + 3, -15, 1, 10, '#7a808e')
          plot(x, -13, 4, 1, '#ff8a3a')
          plot(x + 1, -5, 2, 1, '#30343e')
          if (!isBurning) continue
          // Whole cells are needed here. At a rise of 0.5 without flicker, 7.5 rounds to 8: yellow
          // fills 8 rows, then orange covers the lower 4.
          const length = Math.round(flame)
          const half = Math.round(length / 2)
          plot(x + 1, -4, 2, length, '#ffd23a')
          plot(x + 1, -4 + half, 2, half, '#ff8a3a')
        }
        plot(-11, -12, 22, 2, '#7a808e')
        return
      }
      for (const x of [-12.5, 12.5]) {
        fillStroke(roundedBox(ctx, x - 2.6, -16, 5.2, 11, 2.4), '#c8ccd8')
        fill(polygon(ctx, [x - 2.6, -13, x + 2.6, -13, x + 2.6, -11.8, x - 2.6, -11.8]), '#ff8a3a')
        fill(polygon(ctx, [x - 1.8, -5, x + 1.8, -5, x + 1.2, -3.5, x - 1.2, -3.5]), '#30343e')
        if (!isBurning) continue
        const heat = ctx.createLinearGradient(0, -3.5, 0, -3.5 + flame)
        heat.addColorStop(0, '#fff3b0')
        heat.addColorStop(0.5, '#ffd23a')
        heat.addColorStop(1, 'rgba(255,138,58,0)')
        // A quadratic curve gets only halfway to its control point, so the visible tip lies 0.6 *
        // `flame` below the nozzle, within the gradient.
        fill(curve(ctx, [x - 1.3, -3.5], [[x, -3.5 + 1.2 * flame, x + 1.3, -3.5]]), heat)
      }
      // Painted last, so that the strap covers the inner edges of both tanks.
      fill(polygon(ctx, [-12, -12.5, 12, -12.5, 12, -10.5, -12, -10.5]), '#7a808e')
    },
  },
} satisfies Record<string, AccessoryArt>

/** Paints a cape that billows in the wind, and gets longer as the hero shoots up. */
function paintCape(ctx: CanvasRenderingContext2D, time: number, rise: number, colour: string) {
  const wind = 3 * Math.sin(9 * time)
  const drop = 8 * rise
  // Chosen so that the cape's sides pass through (±15, 0) when there is no wind.
  const bulge = 19 + 1.5 * wind
  const cape = () =>
    curve(
      ctx,
      [-9, -14],
      [
        [9, -14],
        [bulge, 3, 13 + wind, 8 + drop],
        [6, 5.5 + drop, 0, 8.5 + drop],
        [-6, 11 + drop, -13 - wind, 9 + drop],
        [-bulge, 3, -9, -14],
      ],
    )
  fillPatterned(ctx, cape, colour, () => {
    const [shade, light] = [shadeColor(colour, -0.28), shadeColor(colour, 0.22)]
    for (const [top, hem, paint] of [
      [-5, -9, shade],
      [-1, -2, light],
      [2, 4, shade],
      [6, 10, light],
    ] as const) {
      // Spreads the folds in proportion to the cape, whose sides are 15 wide in still air. With a
      // wind of 3, the sides move to about 18 and a fold at 10 moves to 12. The folds end at 12 +
      // `drop`, lower than the hem's corners, so they don't stop short of it.
      const x = hem * (1 + wind / 15)
      fill(
        curve(
          ctx,
          [top, -14],
          [
            [top + 0.4 * hem, 0, x + 1.8, 12 + drop],
            [x - 1.8, 12 + drop],
            [top, 0, top, -14],
          ],
        ),
        paint,
      )
    }
  })
}

/**
 * Radians, about 41° anticlockwise. `paintKatana` undoes the same angle for the cord, so both uses
 * must share this value.
 */
const katanaTilt = -0.72

/** Paints the sword along the x axis, with its handle to the right. */
function paintKatana(ctx: CanvasRenderingContext2D, time: number) {
  // The cord hangs straight down, regardless of the sword's angle.
  withTransform(ctx, -6, 1.5, -katanaTilt, () => {
    const swing = 1.5 * Math.sin(3 * time)
    for (const [x, length] of [
      [0, 8],
      [1.6, 6.5],
    ] as const) {
      inkedLine(curve(ctx, [0, 0], [[x, 0.6 * length, x + swing, length]], false), '#c8283a', 1.1)
      fill(ellipse(ctx, x + swing, length + 0.6, 1, 1.5), '#c8283a')
    }
  })
  const lacquer = ctx.createLinearGradient(0, -2.4, 0, 2.4)
  lacquer.addColorStop(0, '#4a5aa0')
  lacquer.addColorStop(0.5, '#22243a')
  lacquer.addColorStop(1, '#0e0e16')
  fillStroke(roundedBox(ctx, -27, -2.4, 36, 4.8, 1), lacquer)
  fillStroke(roundedBox(ctx, -29, -2.4, 4, 4.8, 1.4), '#f2c14e')
  fill(polygon(ctx, [-7.2, -2.4, -4.8, -2.4, -4.8, 2.4, -7.2, 2.4]), '#c8283a')

  fillStroke(roundedBox(ctx, 11.6, -2, 13, 4, 0.8), '#14141c')
  // Seven points zigzag along the grip from x = 12.4 to 23.8. The six dots below sit halfway
  // between neighbouring points, starting at 13.35, on alternating sides.
  const wrap = Array.from({ length: 7 }, (_, turn) => [12.4 + 1.9 * turn, turn % 2 ? 1.5 : -1.5]).flat()
  line(polygon(ctx, wrap, false), '#f2f4f6', 0.9)
  for (let dot = 0; dot < 6; dot++)
    fill(ellipse(ctx, 13.35 + 1.9 * dot, dot % 2 ? -0.9 : 0.9, 0.55), '#c8283a')
  fillStroke(roundedBox(ctx, 24.4, -2.2, 3, 4.4, 1.2), '#f2c14e')
  // The guard bridges the gap between the scabbard, which ends at x = 9, and the grip, which
  // starts at 11.6, so it comes after both.
  fillStroke(ellipse(ctx, 10, 0, 1.6, 4.6), '#f2c14e')

  // Runs from 0 to 1 about every 1.4 seconds. The glint shows during the first quarter and fades
  // from 0.9 to 0, so it ends without a jump. Because of the early return, anything painted on
  // each frame belongs above this.
  const glint = (0.7 * time) % 1
  if (glint >= 0.25) return
  atOpacity(ctx, 0.9 - 3.6 * glint, () => fill(ellipse(ctx, 10, -2.4, 0.9, 1.7), '#ffffff'))
}

function paintKatanaCells(ctx: CanvasRenderingContext2D, time: number) {
  const plot = plotOn(ctx)
  const swing = Math.round(1.5 * Math.sin(3 * time))
  // Builds the slanted scabbard column by column, from (-22, 2) up to (7, -30), each with a light
  // top, a body and a dark bottom edge.
  for (let step = 0; step < 30; step++) {
    const [x, y] = [-22 + step, 2 - Math.round(1.1 * step)]
    const isCap = step < 3
    plot(x, y - 3, 1, 1, isCap ? '#fff3b0' : '#4a5aa0')
    plot(x, y - 2, 1, 3, isCap ? '#f2c14e' : '#22243a')
    plot(x, y + 1, 1, 1, isCap ? '#f2c14e' : '#0e0e16')
  }
  plot(-6, -18, 2, 5, '#c8283a')
  // The top row stays attached while lower rows shift more: with a swing of 1, rows 0 to 2 stay
  // put and rows 3 to 6 move one cell.
  for (let row = 0; row < 7; row++) plot(-5 + Math.round((swing * row) / 6), -13 + row, 2, 1, '#c8283a')
  for (let step = 0; step < 10; step++) {
    plot(11 + step, -35 - step, 1, 4, step % 2 ? '#f2f4f6' : '#c8283a')
  }
  plot(20, -46, 3, 3, '#f2c14e')
  for (let cell = 0; cell < 5; cell++) plot(7 + cell, -33 + cell, cell < 4 ? 2 : 1, 1, '#f2c14e')
  // Lights one cell of the guard for half a second in every two seconds.
  if (Math.floor(2 * time) % 4 === 0) fillRectColor(ctx, 9, -34, 1, 1, '#ffffff')
}
