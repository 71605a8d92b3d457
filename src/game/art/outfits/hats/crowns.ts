/*
 * Paints crowns, circlets and flowers, each once with canvas paths and once with plotted cells.
 * Where a hat consists of repeated parts, a helper at the end works out their positions and
 * colours and hands them to a callback, so both styles share one layout and differ only in how
 * they paint a part. All movement is computed from `time` alone, and nothing is remembered between
 * frames.
 */
import type { HatArt } from '#game/art/outfits/outfitArt.ts'
import { fillCircle, fillRectColor, fillStarPath } from '#game/art/paint/artPrimitives.ts'
import {
  atOpacity,
  curve,
  ellipse,
  fill,
  fillPatterned,
  fillStroke,
  line,
  polygon,
} from '#game/art/paint/paths.ts'

/** Crowns, circlets and flowers. */
export const crowns = {
  /** An imperial diadem with gems and pearls. */
  diadem: {
    vector(ctx, { h, hl, hd }, time) {
      // A function and not a finished path, because `fillPatterned` takes the outline as something
      // it can build itself.
      const crown = () =>
        curve(
          ctx,
          [-11, -30],
          [
            [-13, -40, -5, -44],
            [0, -49, 5, -44],
            [13, -40, 11, -30],
            [0, -32.5, -11, -30],
          ],
        )
      fillPatterned(ctx, crown, h, () => {
        // The rays fan out from (0, -30) up to y = -50, past the crown's top at -46.5. The pattern
        // therefore has to stay within the crown's outline.
        for (let ray = -4; ray <= 4; ray++) line(polygon(ctx, [0, -30, 3.4 * ray, -50]), hd, 0.6)
        fill(ellipse(ctx, -4, -40, 2, 4, -0.3), hl)
      })

      ctx.lineWidth = 0.9
      fillStroke(
        curve(
          ctx,
          [0, -43],
          [
            [3, -39.5, 0, -36.5],
            [-3, -39.5, 0, -43],
          ],
        ),
        '#2a4ab8',
      )
      // Multiplying each x by `side` mirrors the gem, so one set of numbers serves both sides.
      for (const side of [-1, 1]) {
        const gem = curve(
          ctx,
          [6 * side, -38],
          [
            [8 * side, -36, 6 * side, -34],
            [4 * side, -36, 6 * side, -38],
          ],
        )
        fillStroke(gem, '#e0303c')
      }
      for (let pearl = -4; pearl <= 4; pearl++) {
        fillCircle(ctx, 2.5 * pearl, -31 - 0.15 * Math.abs(pearl), 0.85, '#ffffff')
      }
      // Clamping at 0 keeps the opacity from going negative. The star fades in and out during one
      // half of each cycle and is invisible during the other.
      atOpacity(ctx, Math.max(0, Math.sin(3 * time)), () => {
        ctx.fillStyle = '#ffffff'
        fillStarPath(ctx, 0, -40, 1.4, 0.4)
      })
    },
    pixel(plot, { h, hl, hd }, time) {
      for (let y = -47; y <= -31; y++) {
        // `rise` reaches its limit of 1 near y = -33, so the crown widens from a half width of 4
        // at the top to 11 and then keeps its sides upright.
        const rise = Math.min(1, (1.15 * (y + 47)) / 16)
        const half = Math.round(4 + 7 * Math.sin(0.55 * Math.PI * rise))
        plot(-half, y, 2 * half, 1, h)
        plot(-half, y, 1, 1, hl)
        plot(half - 1, y, 1, 1, hd)
        // Puts dots in every third row, from -45 to -33. They start two cells in and stop before
        // the dark edge, so both edges stay unbroken.
        if (y % 3 === 0) for (let x = -half + 2; x < half - 1; x += 3) plot(x, y, 1, 1, hd)
      }
      plot(-4, -42, 2, 4, hl)
      plot(-1, -43, 2, 1, '#2a4ab8')
      plot(-2, -42, 4, 3, '#2a4ab8')
      plot(-1, -39, 2, 1, '#2a4ab8')
      plot(-1, -42, 1, 1, '#9ab4ff')
      plot(-7, -37, 2, 3, '#e0303c')
      plot(5, -37, 2, 3, '#e0303c')
      for (let x = -10; x <= 10; x += 2) plot(x, -31, 1, 1, '#ffffff')
      // The sparkle is either on or off here, where the vector version fades it.
      if (Math.sin(3 * time) > 0.6) {
        plot(-1, -45, 1, 1, '#ffffff')
        plot(0, -44, 1, 1, '#ffffff')
      }
    },
  },

  /** A circlet with a gem, and two rings of runes that circle the hero's ears. */
  runecirclet: {
    vector(ctx, { h }, time) {
      // Draws only the lower half of the ellipse, the part that passes across the forehead.
      line(ellipse(ctx, 0, -29, 12.6, 2.6, 0, 0, Math.PI), h, 2.4)
      ctx.lineWidth = 1
      fillStroke(polygon(ctx, [0, -33.5, 2.2, -30.5, 0, -27.5, -2.2, -30.5]), '#5ff6ff')
      // `runeOrbits` is declared further down. That works because it is read only when a painter
      // runs, after the module has loaded.
      for (const orbit of runeOrbits) {
        const { y, radiusX, radiusY } = orbit
        line(ellipse(ctx, 0, y, radiusX, radiusY), 'rgba(95,246,255,.45)', 0.6)
        forEachRune(orbit, time, (x, runeY, isBefore, isCyan) => {
          // A rune on the far side is faded but not hidden by the hat, since the runes are painted
          // last.
          atOpacity(ctx, isBefore ? 1 : 0.45, () =>
            fillRectColor(ctx, x - 1, runeY - 1, 2, 2, isCyan ? '#5ff6ff' : '#ffb070'),
          )
        })
      }
    },
    pixel(plot, { h, hl, hd }, time) {
      plot(-12, -30, 24, 2, h)
      plot(-12, -30, 24, 1, hl)
      plot(-12, -29, 2, 1, hd)
      plot(-1, -33, 2, 1, '#5ff6ff')
      plot(-2, -32, 4, 2, '#5ff6ff')
      plot(-1, -30, 2, 1, '#5ff6ff')
      for (const orbit of runeOrbits) {
        forEachRune(orbit, time, (x, y, isBefore, isCyan) => {
          // Uses darker colours for the far side in place of opacity.
          const [cyan, copper] = isBefore ? ['#5ff6ff', '#ffb070'] : ['#2f8e94', '#8a4418']
          plot(Math.round(x) - 1, Math.round(y) - 1, 2, 2, isCyan ? cyan : copper)
        })
      }
    },
  },

  /** A crown of three points with a star. */
  crown: {
    vector(ctx, { h, hl, a }) {
      fillStroke(polygon(ctx, [-11, -31, -12, -39, -6, -35, 0, -42, 6, -35, 12, -39, 11, -31]), h)
      fillRectColor(ctx, -10, -33, 20, 1.5, hl)
      ctx.fillStyle = a
      fillStarPath(ctx, 0, -36, 2, 1)
    },
    pixel(plot, { h, hl, a }) {
      plot(-11, -34, 22, 3, h)
      plot(-10, -32, 20, 1, hl)
      for (const [x, top] of [
        [-11, -39],
        [-1, -42],
        [9, -39],
      ] as const) {
        // The height ends each point at row -33, whatever its top: -39 gives 7 cells and -42 gives
        // 10. The points overlap the band, so no gap shows.
        plot(x, top, 3, -32 - top, h)
        plot(x, top, 1, -32 - top, hl)
      }
      plot(-1, -36, 3, 2, a)
    },
  },

  /** Seven flowers across the top of the hero's head. */
  flowers: {
    vector(ctx, { h, hl, hd }, time) {
      forEachFlower(h, hl, (x, y, colour, centre) => {
        for (let petal = 0; petal < 5; petal++) {
          // 1.257 is about a fifth of a full turn, which spaces the five petals evenly. Adding
          // `time` spins the flower; the pixel version stays still.
          const angle = 1.257 * petal + time
          fillCircle(ctx, x + 1.8 * Math.cos(angle), y + 1.8 * Math.sin(angle), 1.5, colour)
        }
        fillCircle(ctx, x, y, 1.1, centre)
      })
      for (const side of [-1, 1]) fill(ellipse(ctx, 9 * side, -31.5, 2.2, 1, 0.6 * side), hd)
    },
    pixel(plot, { h, hl, hd }) {
      forEachFlower(h, hl, (exactX, exactY, colour, centre) => {
        // Rounds the centre once, so that all three parts of the flower shift together. The two
        // crossed blocks make a square of five cells without its corners.
        const [x, y] = [Math.round(exactX), Math.round(exactY)]
        plot(x - 2, y - 1, 5, 3, colour)
        plot(x - 1, y - 2, 3, 5, colour)
        plot(x, y, 1, 1, centre)
      })
      plot(-11, -31, 3, 1, hd)
      plot(9, -31, 3, 1, hd)
    },
  },
} satisfies Record<string, HatArt>

/** The two rings of runes. They turn in opposite directions, at speeds in radians per second. */
const runeOrbits = [
  { y: -38, radiusX: 17, radiusY: 4, speed: 1.2 },
  { y: -43, radiusX: 13, radiusY: 3, speed: -1.7 },
]

/**
 * Places four runes a quarter turn apart on an ellipse and calls `paint` for each. A positive sine
 * means the lower half of the ring, which counts as in front of the head. At time 0 on the first
 * ring, rune 1 is in front at about (0, -34), and rune 3 is behind at about (0, -42). Odd runes
 * are cyan.
 */
function forEachRune(
  { y, radiusX, radiusY, speed }: (typeof runeOrbits)[number],
  time: number,
  paint: (x: number, y: number, isBefore: boolean, isCyan: boolean) => void,
) {
  for (let rune = 0; rune < 4; rune++) {
    const angle = speed * time + 1.571 * rune
    const depth = Math.sin(angle)
    paint(radiusX * Math.cos(angle), y + radiusY * depth, depth > 0, rune % 2 === 1)
  }
}

/**
 * Spreads seven flowers over an arc from 1.08π to 1.92π, with the fourth at the top of the head,
 * (0, -33.5). The four colours repeat from the fifth flower on. The centre is `hl`, except on
 * petals of that same colour, where `h` keeps it visible.
 */
function forEachFlower(
  h: string,
  hl: string,
  paint: (x: number, y: number, colour: string, centre: string) => void,
) {
  for (let flower = 0; flower < 7; flower++) {
    const angle = Math.PI * (1.08 + 0.14 * flower)
    const colour = [h, hl, '#ffffff', '#c9a6f0'][flower % 4]!
    paint(12.5 * Math.cos(angle), -21 + 12.5 * Math.sin(angle), colour, colour === hl ? h : hl)
  }
}
