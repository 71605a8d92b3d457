/*
 * Paints the things that the hero carries or rides, and a medal, each in a smooth version and in a
 * version made of whole cells. A `front` method turns `time`, `rise` and `vy` into a pose, then
 * draws it directly or hands it to one of the paint functions below. Most poses go through
 * `withTransform`, so those shapes are laid out around an origin of their own; the cell versions
 * of the whisk, watering can, skateboard and medal use the hero's coordinates instead. Nothing is
 * remembered between frames, and shapes are painted from back to front.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  curve,
  ellipse,
  fill,
  fillStroke,
  inkedLine,
  line,
  plotOn,
  polygon,
  roundedBox,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'
import { clamp } from '#game/model/numbers.ts'
import type { AccessoryArt } from './accessoryArt.ts'

/** Accessories that the hero holds or rides, and the winner's medal. */
export const handhelds = {
  magnifier: {
    front(ctx, time, _rise, pixel) {
      const bob = 0.8 * Math.sin(2.5 * time)
      if (pixel) {
        // The bob is rounded and the rotation left at 0 so that the cells stay on whole units: a
        // bob of 0.8 becomes 1, which puts the lens at y = -13.
        withTransform(ctx, 14, -14 + Math.round(bob), 0, () => paintMagnifierCells(ctx, time))
        return
      }
      // The origin is the centre of the lens, and the handle lies straight below it; the rotation
      // is what swings the handle to the lower left.
      withTransform(ctx, 14, -14 + bob, 0.35, () => {
        fillStroke(roundedBox(ctx, -1.2, 4.4, 2.4, 7.6, 1.1), '#7a4a28')
        fillRectColor(ctx, -1.2, 4.6, 2.4, 1.4, '#c99a3a')
        fillStroke(ellipse(ctx, 0, 0, 4.4), '#c99a3a')
        fill(ellipse(ctx, 0, 0, 3.3), 'rgba(191,232,242,.85)')
        const glint = 1.5 * time
        line(ellipse(ctx, 0, 0, 2.3, 2.3, 0, glint, glint + 0.9), '#ffffff', 0.9)
      })
    },
  },

  /** A whisk with batter on it. */
  whisk: {
    front(ctx, time, rise, pixel) {
      // The whisk turns faster as the hero rises: the rate is 4 at a rise of 0 and 14 at a rise of
      // 1.
      const phase = time * (4 + 10 * rise)
      if (pixel) {
        const plot = plotOn(ctx)
        plot(-15, -8, 2, 6, '#ff6f9a')
        plot(-15, -3, 2, 1, '#c94672')
        // Ranges from 1 to 5. At 3, the outer wires stand at x = -18 and -11, and the bar below
        // them covers -17 to -12, exactly the cells between them.
        const reach = 3 + Math.round(2 * Math.sin(phase))
        for (const x of [-15 - reach, -14 + reach]) plot(x, -16, 1, 5, '#9aa0b0')
        plot(-14 - reach, -11, 2 * reach, 1, '#9aa0b0')
        plot(-15, -18, 1, 10, '#c8ccd8')
        plot(-14, -18, 1, 10, '#9aa0b0')
        // The batter comes last because it covers the upper ends of the middle wires.
        plot(-17, -18, 6, 3, '#fff4e0')
        plot(-16, -20, 4, 2, '#fff4e0')
        plot(-15, -21, 1, 1, '#fff4e0')
        return
      }
      withTransform(ctx, -14, -2, -0.2, () => {
        for (let loop = 0; loop < 4; loop++) {
          // Four loops set an eighth of a turn apart look like a spinning cage. At phase 0 the
          // widths are 4.6, 3.25, 0 and -3.25: a loop seen edge-on is a straight line, and a
          // negative width bulges to the left.
          const width = 4.6 * Math.cos(phase + (loop * Math.PI) / 4)
          const wire = curve(ctx, [0, -6], [[width, -9, 1.2 * width, -17, 0, -17]], false)
          inkedLine(wire, '#9aa0b0', 0.7)
        }
        const batter = curve(
          ctx,
          [-3.4, -14.6],
          [
            [-4.4, -17.4, -1.8, -17.8],
            [-1, -20.4, 1, -20],
            [0.4, -18.6, 2, -17.8],
            [4.4, -17.2, 3.4, -14.6],
            [2.4, -12.8, 1.2, -14.4],
            [0, -12, -1.2, -14.2],
            [-2.6, -12.8, -3.4, -14.6],
          ],
        )
        strokeFill(batter, '#fff4e0')
        // The handle reaches up to y = -6.4, so it must follow the wires to cover the point at y =
        // -6 where they meet.
        strokeFill(roundedBox(ctx, -1.4, -6.4, 2.8, 6.4, 1.3), '#ff6f9a')
        fillRectColor(ctx, -0.7, -5, 0.7, 3.4, '#ffc2d8')
      })
    },
  },

  /** A teddy bear that the hero hugs. */
  teddy: {
    front(ctx, time, _rise, pixel) {
      const bob = 0.6 * Math.sin(3 * time)
      // Both versions share one origin, so they hang in the same place. Rounded, the bob of at
      // most 0.6 moves the cells by one unit near its extremes and otherwise not at all.
      if (pixel) withTransform(ctx, 11, -9 + Math.round(bob), 0, () => paintTeddyCells(ctx))
      else withTransform(ctx, 11, -9 + bob, 0, () => paintTeddy(ctx))
    },
  },

  /** A watering can, which pours as the hero shoots up. */
  wateringcan: {
    front(ctx, time, rise, pixel) {
      if (pixel) {
        paintWateringCanCells(ctx, time, rise)
        return
      }
      // The angle goes from -0.25 at rest to -0.6 at a rise of 1. A negative angle turns
      // anticlockwise, which lowers the spout on the left.
      withTransform(ctx, -14, -6, -0.25 - 0.35 * rise, () => {
        inkedLine(ellipse(ctx, 4, 0, 2.6, 3, 0, -1.5, 1.5), '#2c6a72', 1.2)
        inkedLine(ellipse(ctx, 0, -3.5, 2.6, 2.6, 0, Math.PI, 2 * Math.PI), '#2c6a72', 1.2)
        // The spout and the handles are painted before the body, which then covers the ends that
        // reach into it.
        fillStroke(polygon(ctx, [-3, 2.6, -8.4, -4, -7, -5.4, -3, -0.6]), '#8fd8dc')
        fillStroke(polygon(ctx, [-9.8, -3.4, -7, -6.6, -6.2, -5.4, -8.6, -2.8]), '#2c6a72')
        fillStroke(roundedBox(ctx, -3.5, -3.5, 7, 7, 1), '#4fa0a8')
        fillRectColor(ctx, -3.1, -3.1, 6.2, 1.6, '#8fd8dc')
        for (let petal = 0; petal < 5; petal++) {
          const angle = (petal * 2 * Math.PI) / 5
          fillCircle(ctx, 1.2 * Math.sin(angle), 1 - 1.2 * Math.cos(angle), 0.8, '#ffcf3a')
        }
        fillCircle(ctx, 0, 1, 0.7, '#2c6a72')
      })
      // The drops are drawn outside the transform above, so they fall straight down however far
      // the can is tilted.
      if (rise <= 0.2) return
      for (let drop = 0; drop < 3; drop++) {
        // The fraction of the fall that is done, from 0 up to but not including 1. The drops are a
        // third apart: at time 0 they are at 0, 1/3 and 2/3, so at y = -9, -5.7 and -2.3.
        const fall = (2.2 * time + drop / 3) % 1
        const [x, y] = [-24 + drop, -9 + 10 * fall]
        fill(
          curve(
            ctx,
            [x, y - 1.6],
            [
              [x + 1.6, y + 1.4, x, y + 1.4],
              [x - 1.6, y + 1.4, x, y - 1.6],
            ],
          ),
          '#9fe0ff',
        )
      }
    },
  },

  /** A skateboard that tilts one way as the hero rises, and the other way as he falls. */
  skateboard: {
    front(ctx, time, _rise, pixel, vy) {
      if (pixel) {
        paintSkateboardCells(ctx, time, vy)
        return
      }
      // The part that follows the speed stops growing at a `vy` of 528 either way, since 528 /
      // 2400 = 0.22. The wobble is added after the clamp, so the whole tilt can reach 0.25.
      const tilt = clamp(vy / 2400, -0.22, 0.22) + 0.03 * Math.sin(2.2 * time)
      withTransform(ctx, 0, 3, tilt, () => paintSkateboard(ctx, time, vy))
    },
  },

  /** The winner's medal. */
  medal: {
    front(ctx, time, _rise, pixel, vy) {
      // The sway is centred on -0.08 or 0.08, depending on `vy`, so the lean stays between -0.2
      // and 0.2. A `vy` of 0 counts with the negative speeds.
      const lean = 0.12 * Math.sin(5 * time) + (vy > 0 ? -0.08 : 0.08)
      if (pixel) {
        const plot = plotOn(ctx)
        // The sign is flipped because a positive rotation moves whatever hangs below the pivot to
        // the left. A lean of 0.2 gives -1.4, rounded to -1, so the medal shifts by one cell at
        // most.
        const swing = Math.round(-7 * lean)
        for (let row = 0; row < 5; row++) {
          // Spreads the shift over the ribbon's five rows: for a swing of 1, the rows move by 0,
          // 0, 0, 1 and 1. Both ribbons meet at this x; their first row is 3 cells wide and the
          // rest 2.
          const x = Math.round((swing * row) / 5)
          plot(x - 3 + Math.min(row, 1), -10 + row, 3 - Math.min(row, 1), 1, '#16a6a0')
          plot(x, -10 + row, 3 - Math.min(row, 1), 1, '#ff3d6e')
        }
        // Two crossed blocks, 5 by 7 and 7 by 5, make a disc with its corners cut off.
        plot(swing - 2, -5, 5, 7, '#f5c22e')
        plot(swing - 3, -4, 7, 5, '#f5c22e')
        plot(swing - 2, -4, 2, 1, '#fff3b0')
        plot(swing, -4, 1, 5, '#a8730c')
        plot(swing - 1, -3, 1, 1, '#a8730c')
        return
      }
      // The origin is the top of the ribbon, so the medal swings from there and not around its own
      // centre.
      withTransform(ctx, 0, -9.5, lean, () => {
        fillStroke(polygon(ctx, [-3.4, -0.6, 0, -0.6, 0, 5, -1.6, 5]), '#16a6a0')
        fillStroke(polygon(ctx, [0, -0.6, 3.4, -0.6, 1.6, 5, 0, 5]), '#ff3d6e')
        const gold = ctx.createRadialGradient(-0.9, 6.4, 0.2, 0, 7.4, 3)
        gold.addColorStop(0, '#fff3b0')
        gold.addColorStop(0.5, '#f5c22e')
        gold.addColorStop(1, '#a8730c')
        strokeFill(ellipse(ctx, 0, 7.4, 2.8), gold)
        ctx.fillStyle = '#a8730c'
        ctx.font = 'bold 3.4px sans-serif'
        ctx.textAlign = 'center'
        ctx.fillText('1', 0, 8.6)
      })
    },
  },
} satisfies Record<string, AccessoryArt>

/**
 * Draws around the centre of the lens, where the caller has put the origin. The rim's eight blocks
 * approximate a circle, and the two crossed blocks of glass fit inside without covering them.
 */
function paintMagnifierCells(ctx: CanvasRenderingContext2D, time: number) {
  const plot = plotOn(ctx)
  plot(-3, 4, 2, 3, '#c99a3a')
  plot(-4, 6, 2, 3, '#7a4a28')
  plot(-5, 8, 2, 3, '#7a4a28')
  for (const [x, y, w, h] of [
    [-2, -5, 5, 1],
    [-2, 4, 5, 1],
    [-5, -2, 1, 4],
    [5, -2, 1, 4],
    [-4, -4, 2, 2],
    [3, -4, 2, 2],
    [-4, 2, 2, 2],
    [3, 2, 2, 2],
  ] as const) {
    plot(x, y, w, h, '#c99a3a')
  }
  plot(-2, -4, 5, 8, '#bfe8f2')
  plot(-4, -2, 9, 4, '#bfe8f2')
  // The glint jumps clockwise through four places, three times per unit of time: at time 1, 3 % 4
  // picks the last, at the lower left. `time` mustn't be negative, because a negative remainder
  // finds no entry and the destructuring would throw.
  const [x, y] = [
    [-2, -3],
    [1, -3],
    [1, 1],
    [-2, 1],
  ][Math.floor(3 * time) % 4]!
  plot(x!, y!, 2, 2, '#ffffff')
}

/**
 * Builds the bear from back to front: the feet and ears go first so that the body and head overlap
 * them, and the arms follow the belly to lie on top of it. The knot ends the drawing, as it hides
 * the point where the two halves of the bow meet.
 */
function paintTeddy(ctx: CanvasRenderingContext2D) {
  const [fur, dark, ink] = ['#d9a874', '#c89a68', '#1b2236']
  for (const side of [-1, 1]) {
    strokeFill(ellipse(ctx, 2.4 * side, 6, 1.5, 1.2), fur)
    strokeFill(ellipse(ctx, 2.6 * side, -5.6, 1.4), dark)
  }
  strokeFill(ellipse(ctx, 0, 3, 3.2, 3.4), fur)
  fill(ellipse(ctx, 0, 3.6, 1.9, 2.1), '#f6ecd2')
  for (const side of [-1, 1]) strokeFill(ellipse(ctx, 3 * side, 2, 1.2, 1.8, -0.5 * side), fur)
  strokeFill(ellipse(ctx, 0, -3, 3.8, 3.4), fur)
  fill(ellipse(ctx, 0, -1.8, 1.8, 1.3), '#f6ecd2')
  for (const side of [-1, 1]) fillCircle(ctx, 1.7 * side, -3.7, 0.55, ink)
  fill(ellipse(ctx, 0, -2.3, 0.7, 0.5), ink)
  for (const side of [-1, 1]) {
    strokeFill(polygon(ctx, [0, 0.8, 2.6 * side, -0.5, 2.6 * side, 2.1]), '#2c3a7a')
  }
  fillCircle(ctx, 0, 0.8, 0.8, '#ffd65a')
}

/**
 * Follows the same back-to-front order as `paintTeddy`. Widths are mostly odd so that the bear is
 * symmetrical around the column at x = 0: a row 9 cells wide runs from -4 to 4.
 */
function paintTeddyCells(ctx: CanvasRenderingContext2D) {
  const plot = plotOn(ctx)
  const [fur, dark, ink] = ['#d9a874', '#c89a68', '#1b2236']
  plot(-4, -7, 2, 1, dark)
  plot(3, -7, 2, 1, dark)
  for (const x of [-5, 3]) plot(x, -6, 3, 2, dark)
  plot(-2, -6, 5, 1, fur)
  plot(-3, -5, 7, 5, fur)
  plot(-4, -4, 9, 3, fur)
  plot(-1, -3, 3, 2, '#f6ecd2')
  plot(-2, -4, 1, 1, ink)
  plot(2, -4, 1, 1, ink)
  plot(0, -3, 1, 1, ink)
  plot(-3, 0, 7, 5, fur)
  plot(-4, 1, 9, 2, fur)
  plot(-1, 2, 3, 3, '#f6ecd2')
  plot(-3, 5, 2, 2, fur)
  plot(2, 5, 2, 2, fur)
  plot(-2, 0, 5, 1, '#2c3a7a')
  plot(0, 0, 1, 1, '#ffd65a')
}

function paintWateringCanCells(ctx: CanvasRenderingContext2D, time: number, rise: number) {
  const plot = plotOn(ctx)
  // In pixel art, the watering can doesn't tilt: only its spout moves down.
  const sink = Math.round(3 * rise)
  plot(-10, -9, 2, 1, '#2c6a72')
  plot(-9, -8, 1, 4, '#2c6a72')
  plot(-10, -4, 2, 1, '#2c6a72')
  plot(-16, -11, 4, 1, '#2c6a72')
  plot(-17, -10, 1, 1, '#2c6a72')
  plot(-12, -10, 1, 1, '#2c6a72')
  // Each step of the spout takes a larger share of the sink, and the last takes all of it, so the
  // spout stays joined to its head. With a sink of 3, the four steps move down by 1, 2, 2 and 3.
  for (let step = 0; step < 4; step++) {
    plot(-19 - step, -5 - step + Math.round((sink * (step + 1)) / 4), 2, 2, '#8fd8dc')
  }
  plot(-24, -11 + sink, 2, 4, '#2c6a72')
  plot(-18, -9, 7, 7, '#4fa0a8')
  plot(-18, -9, 7, 2, '#8fd8dc')
  plot(-15, -6, 1, 3, '#ffcf3a')
  plot(-16, -5, 3, 1, '#ffcf3a')
  if (rise <= 0.2) return
  for (let drop = 0; drop < 3; drop++) {
    // The drops go through seven rows, two rows apart: at time 0.5 they are at 5, 0 and 2. Row 0
    // is the cell right under the spout's head, which sinks by the same amount.
    const fall = (Math.floor(10 * time) + 2 * drop) % 7
    plot(-25 + drop, -7 + sink + fall, 1, 1, '#9fe0ff')
  }
}

/**
 * Expects the caller to have moved and tilted the context, so the streaks under the board lean
 * with it. The axles and wheels come before the deck, and the deck covers the tops of the axles.
 */
function paintSkateboard(ctx: CanvasRenderingContext2D, time: number, vy: number) {
  for (const x of [-8.5, 8.5])
    fillStroke(polygon(ctx, [x - 2.6, 1, x + 2.6, 1, x + 1.4, 4, x - 1.4, 4]), '#a8aebc')
  for (const x of [-11, -6, 6, 11]) {
    fillStroke(ellipse(ctx, x, 5, 2), '#3ab0ff')
    // Half of a spoke; drawing it to both sides of the hub gives a full diameter, which shows the
    // wheel turning.
    const [across, down] = [1.3 * Math.cos(14 * time), 1.3 * Math.sin(14 * time)]
    line(polygon(ctx, [x - across, 5 - down, x + across, 5 + down], false), '#ffffff', 0.6)
  }
  const paint = ctx.createLinearGradient(-16, 0, 16, 0)
  paint.addColorStop(0, '#ff5a1a')
  paint.addColorStop(0.5, '#ffb03a')
  paint.addColorStop(1, '#ff5a1a')
  const deck = curve(
    ctx,
    [-17.5, -4.2],
    [
      [-15.4, -1.4, -12, -1.4],
      [12, -1.4],
      [15.4, -1.4, 17.5, -4.2],
      [18.6, -2.6],
      [16, 1.8, 12, 1.8],
      [-12, 1.8],
      [-16, 1.8, -18.6, -2.6],
    ],
  )
  fillStroke(deck, paint)
  line(
    curve(
      ctx,
      [-16.2, -2.4],
      [
        [-14.4, -0.9, -12, -0.9],
        [12, -0.9],
        [14.4, -0.9, 16.2, -2.4],
      ],
      false,
    ),
    '#30343e',
    1,
  )
  for (const x of [-5, 3]) {
    fill(
      polygon(ctx, [
        x,
        -0.2,
        x + 3,
        -0.2,
        x + 1.9,
        0.5,
        x + 3.4,
        0.5,
        x - 0.4,
        1.6,
        x + 0.7,
        0.8,
        x - 0.8,
        0.8,
      ]),
      '#ffd23a',
    )
  }
  // The streaks appear just below a `vy` of -200; at exactly -200 there are none.
  if (vy >= -200) return
  for (const x of [-14, 14]) line(polygon(ctx, [x, 8, x, 15], false), 'rgba(255,210,58,.7)', 1.2)
}

function paintSkateboardCells(ctx: CanvasRenderingContext2D, time: number, vy: number) {
  const plot = plotOn(ctx)
  const lean = vy < -250 ? 1 : vy > 150 ? -1 : 0
  plot(-14, 2, 28, 3, '#14141c')
  // Recolours the middle one of the three dark rows, which leaves a dark edge above and below. The
  // yellow marks then go on top of this stripe.
  plot(-14, 3, 28, 1, '#ff7a1a')
  for (const x of [-8, -1, 6]) plot(x, 3, 2, 1, '#ffd23a')
  plot(-16, 1 - lean, 2, 3, '#14141c')
  plot(14, 1 + lean, 2, 3, '#14141c')
  // A cell this small can't show a turning spoke, so the hub changes colour ten times per unit of
  // time instead.
  const hub = Math.floor(10 * time) % 2 ? '#8fd4ff' : '#3ab0ff'
  for (const x of [-11, -6, 4, 9]) {
    plot(x, 5, 3, 3, '#2a7ab8')
    plot(x + 1, 6, 1, 1, hub)
  }
}
