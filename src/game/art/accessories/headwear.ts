/*
 * Paints what the hero wears on his head, sitting around y = -28 with smaller values higher up.
 * Most hats are a fixed stack of shapes from back to front, while the helmet, horn, crown and
 * pumpkin also use `time` to blink, twinkle or glow. Just the festival hat and the helmet look at
 * the pixel flag. `dome` supplies the outline for the cap and the viking helmet, and
 * `paintStrawHat` is the whole of one hat and the base of another.
 */
import { fillCircle, fillRectColor, fillStarPath } from '#game/art/paint/artPrimitives.ts'
import {
  atOpacity,
  curve,
  ellipse,
  fill,
  fillStroke,
  inkedLine,
  line,
  polygon,
  roundedBox,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import type { AccessoryArt } from './accessoryArt.ts'
import { sparkle } from './sparkle.ts'

/** Hats, and other things worn on the head. */
export const headwear = {
  /** A tiara with a large star. */
  daily_comet: {
    front(ctx) {
      inkedLine(ellipse(ctx, 0, -25, 11, 11, 0, Math.PI, 2 * Math.PI), '#76def5', 3)
      // Sets the width of the star's outline, since `strokeFill` is given none. It comes after the
      // band, whose own width is passed as an argument.
      ctx.lineWidth = 3
      // `fillStarPath` leaves the star as the current path, which `strokeFill` then outlines.
      fillStarPath(ctx, 0, -34.3, 7.7, 3.4)
      strokeFill(ctx, '#ffe477')
    },
  },

  /** A wreath of leaves with one flower. */
  daily_leaf: {
    front(ctx) {
      inkedLine(ellipse(ctx, 0, -29, 12, 4), '#278866', 2)
      for (let leaf = 0; leaf <= 6; leaf++) {
        // Leaf 3 is the highest and stands upright; the others drop by one unit per step and lean
        // outwards. Leaf 0 is at (-10, -28), turned by -0.75, and leaf 6 mirrors it at nearly x =
        // 10.
        withTransform(ctx, -10 + 3.3 * leaf, -31 + Math.abs(3 - leaf), 0.25 * (leaf - 3), () => {
          const blade = curve(
            ctx,
            [0, 3],
            [
              [2.6, 0, 0, -4.5],
              [-2.6, 0, 0, 3],
            ],
          )
          fill(blade, leaf % 2 ? '#86e597' : '#42ba88')
        })
      }
      fillCircle(ctx, 7, -31, 2.4, '#ff9ab8')
      fillCircle(ctx, 7, -31, 0.9, '#fff4c9')
    },
  },

  /** A tennis player's visor. */
  visor: {
    front(ctx) {
      // The brim's control point is at y = -18.6, but a quadratic curve gets just halfway there,
      // so the brim ends at -21.7. The band painted next covers its straight upper edge.
      fillStroke(curve(ctx, [-10.5, -24.8], [[0, -18.6, 10.5, -24.8]]), '#14b8a6')
      fillStroke(roundedBox(ctx, -11.5, -28.5, 23, 4.2, 1.2), '#ffffff')
      strokeFill(ellipse(ctx, 0, -26.4, 1.7), '#f97316')
    },
  },

  /** A cap worn backwards. */
  cap: {
    front(ctx) {
      fillStroke(ellipse(ctx, -12, -26.5, 7, 2.2), '#2458c4')
      // Painted over the peak, so that the peak seems to come out from behind the head.
      fillStroke(dome(ctx, 10), '#2f6fe0')
      // The seams start at y = -36, the top of a dome with a radius of 10, and the button painted
      // last covers the point where they meet.
      for (const x of [-6, 6]) line(curve(ctx, [0, -36], [[x, -34, x, -26.6]], false), '#2458c4', 0.8)
      fill(ellipse(ctx, -4, -32.5, 2.6, 1.1, -0.6), '#6f9ff2')
      fillStroke(ellipse(ctx, 0, -36, 1.4), '#ffffff')
    },
  },

  tophat: {
    front(ctx) {
      fillStroke(ellipse(ctx, 0, -29, 12, 2.6), '#151515')
      line(ellipse(ctx, 0, -29, 10.8, 1.7, 0, 0.3, Math.PI - 0.3), '#45454f', 0.7)
      // The crown follows the brim to hide the brim's far side, and its rounded foot follows the
      // curve of the near side.
      fillStroke(
        curve(
          ctx,
          [-7, -45],
          [
            [7, -45],
            [7, -29.8],
            [0, -28.2, -7, -29.8],
          ],
        ),
        '#151515',
      )
      fillRectColor(ctx, -7, -33, 14, 2.5, '#e23d4b')
      fillRectColor(ctx, -5.2, -43.5, 1.4, 9.5, '#45454f')
    },
  },

  straw: { front: paintStrawHat },

  /** The straw hat for the June festivals, with two patches. */
  s_junina: {
    front(ctx, _time, _rise, pixel) {
      paintStrawHat(ctx)
      // Set once the hat is finished, so that the brown can't reach the hat's own lines. In the
      // pixel style, the stroke colour is left as it is.
      if (!pixel) ctx.strokeStyle = '#8a5a10'
      strokeFill(polygon(ctx, [-5, -35, -1, -35, -1, -32, -5, -32]), '#c43b2e')
      strokeFill(polygon(ctx, [10, -30, 14, -30, 14, -27.5, 10, -27.5]), '#3a6fd0')
    },
  },

  /** An astronaut's open helmet with a blinking antenna. */
  astro: {
    front(ctx, time, _rise, pixel) {
      // Only in the smooth style: in pixel art, the glass would become opaque.
      if (!pixel) fill(ellipse(ctx, 0, -21, 13), 'rgba(170,215,255,.2)')
      line(polygon(ctx, [9, -32, 12.5, -38], false), '#8a98ac', 1.2)
      // The light is red for one half of the sine's period and pale for the other, and a full
      // blink takes about 1.26 units of time.
      fillStroke(ellipse(ctx, 12.5, -38.6, 1.7), Math.sin(5 * time) > 0 ? '#ff4d6d' : '#ffb3c0')
      line(ellipse(ctx, 0, -21, 14), '#5a6a80', 3.6)
      // Goes over the same circle with a thinner line, 2.2 instead of 3.6, which leaves a dark
      // edge of 0.7 on both sides of the white ring.
      line(ellipse(ctx, 0, -21, 14), '#eef3f8', 2.2)
      line(ellipse(ctx, 0, -21, 11, 11, 0, 1.1 * Math.PI, 1.4 * Math.PI), '#ffffff', 1.4)
      fillCircle(ctx, 8, -29, 1, '#ffffff')
      // The collar comes after the ring because it covers the ring's lowest part.
      fillStroke(roundedBox(ctx, -9, -9.5, 18, 3.6, 1.5), '#dfe6ee')
      fillRectColor(ctx, -8, -8.2, 16, 1, '#ff8a2a')
    },
  },

  unicorn: {
    front(ctx, time) {
      const shine = ctx.createLinearGradient(0, -28, 0, -44)
      shine.addColorStop(0, '#ff9bd5')
      shine.addColorStop(1, '#ffe27a')
      strokeFill(polygon(ctx, [-3, -28, 3, -28, 0, -44]), shine)
      line(polygon(ctx, [-2.2, -31, 1.9, -33], false), '#ffffff', 1)
      line(polygon(ctx, [-1.5, -35.2, 1.2, -37], false), '#ffffff', 1)
      // The last argument swings between 0 and 1, so the twinkle at the tip comes and goes; the
      // crown's goes no higher than 0.8.
      sparkle(ctx, 4, -44, 2.6, 0.5 + 0.5 * Math.sin(6 * time))
    },
  },

  viking: {
    front(ctx) {
      // `side` mirrors the x values, so one outline serves for both horns. They come before the
      // dome, which hides most of their inner edges.
      for (const side of [-1, 1]) {
        const horn = curve(
          ctx,
          [8 * side, -34],
          [
            [14 * side, -34, 17 * side, -41],
            [20 * side, -29.5, 9 * side, -28.5],
          ],
        )
        strokeFill(horn, '#f3ead8')
      }
      fillStroke(dome(ctx, 11), '#9aa4ad')
      fill(ellipse(ctx, -4.5, -33, 2.6, 1.2, -0.7), '#c9d1d8')
      fillStroke(polygon(ctx, [-1.2, -37, 1.2, -37, 1.2, -28, -1.2, -28]), '#c9a14a')
      // Covers the dome's flat base at y = -26 and the lower end of the nose guard. The rivets at
      // y = -27.3 sit on the band's middle line.
      fillStroke(roundedBox(ctx, -11.4, -29, 22.8, 3.4, 1), '#c9a14a')
      for (const x of [-8, -4, 0, 4, 8]) fillCircle(ctx, x, -27.3, 0.6, '#fff0c4')
    },
  },

  crown: {
    front(ctx, time) {
      fillStroke(polygon(ctx, [-9, -28, -9, -36, -4.5, -32, 0, -38, 4.5, -32, 9, -36, 9, -28]), '#f5c518')
      fillRectColor(ctx, -8.3, -29.6, 16.6, 1, '#fff0a0')
      fillStroke(ellipse(ctx, 0, -32, 1.6), '#e23d4b')
      for (const x of [-6, 6]) fillStroke(ellipse(ctx, x, -31.6, 1.2), '#2f6fe0')
      sparkle(ctx, 0, -38, 3, 0.4 + 0.4 * Math.sin(5 * time))
    },
  },

  /** A pumpkin that glows from within. */
  s_pumpkinhat: {
    front(ctx, time) {
      // The stem starts at y = -39.5, just inside the pumpkin, whose top is at -40.5, so the
      // pumpkin has to be painted over it.
      fillStroke(
        curve(
          ctx,
          [-1.6, -39.5],
          [
            [-1.5, -42, 0.5, -44],
            [2.8, -43],
            [1.4, -41.5, 1.6, -39.5],
          ],
        ),
        '#3a8a1a',
      )
      fillStroke(ellipse(ctx, 0, -33, 11, 7.5), '#f5891f')
      // Narrower ellipses around the same centre look like the ribs of a round body.
      for (const radius of [3.4, 7.4]) line(ellipse(ctx, 0, -33, radius, 7), '#c85f10', 0.9)
      // The eyes and mouth are drawn in one callback so that they pulse together, between half and
      // full opacity.
      atOpacity(ctx, 0.75 + 0.25 * Math.sin(6 * time), () => {
        const glow = 'rgb(255,220,90)'
        for (const x of [-4.5, 4.5]) fill(polygon(ctx, [x, -37, x + 2.2, -33.4, x - 2.2, -33.4]), glow)
        fill(
          polygon(
            ctx,
            [
              -6, -31.5, -3, -30.6, -1.5, -31.6, 0, -30.4, 1.5, -31.6, 3, -30.6, 6, -31.5, 3, -27.8, -3,
              -27.8,
            ],
          ),
          glow,
        )
      })
    },
  },

  s_santahat: {
    front(ctx) {
      const cap = curve(
        ctx,
        [-10, -29],
        [
          [-8, -43, 2, -44],
          [10, -45, 13, -40],
          [8, -40, 10, -29],
        ],
      )
      fillStroke(cap, '#e02a36')
      fill(ellipse(ctx, -3.5, -38.5, 2.8, 1.2, -0.7), '#f4707a')
      fillStroke(ellipse(ctx, 13, -40, 2.6), '#ffffff')
      // The fur band follows the cap to hide its lower edge at y = -29.
      fillStroke(roundedBox(ctx, -11, -31, 22, 4, 2), '#ffffff')
    },
  },
} satisfies Record<string, AccessoryArt>

/** Traces the outline of a dome over the hero's head. */
function dome(ctx: CanvasRenderingContext2D, radius: number): CanvasRenderingContext2D {
  // Replaces the current path with the upper half of a circle, closed by a flat base at y = -26; a
  // radius of 10 puts the top at -36. Nothing is painted here: the context is returned so that the
  // call can be handed straight to `fillStroke`, before another path replaces this one.
  ctx.beginPath()
  ctx.arc(0, -26, radius, Math.PI, 2 * Math.PI)
  ctx.closePath()
  return ctx
}

/**
 * Works from the brim up: the brim, two rings of braid on it, the crown, then the red band, which
 * covers the crown's lower edge.
 */
function paintStrawHat(ctx: CanvasRenderingContext2D) {
  fillStroke(ellipse(ctx, 0, -28.5, 17, 3.6), '#e8c063')
  for (const radius of [11, 14]) {
    // The factor 0.21 is about the brim's own ratio, 3.6 / 17, so the rings look like circles
    // lying flat on it. The angles cover just the near side, as the crown stands in front of the
    // rest.
    line(ellipse(ctx, 0, -28.5, radius, 0.21 * radius, 0, 0.1, Math.PI - 0.1), '#c3963a', 0.6)
  }
  ctx.beginPath()
  ctx.ellipse(0, -32, 8, 5.5, 0, Math.PI, 2 * Math.PI)
  ctx.lineTo(8, -29.5)
  ctx.lineTo(-8, -29.5)
  ctx.closePath()
  fillStroke(ctx, '#e8c063')
  fillRectColor(ctx, -8, -31.5, 16, 2, '#e23d4b')
}
