/*
 * Paints a sceptre, a lyre, a spell book and a drone, each in a smooth version and one made of
 * whole cells. The `front` methods work out the pose from `time` alone, round it for the pixel
 * style, and leave the larger drawings to the paint functions below. The smooth lyre and book are
 * laid out around their own origin, while their cells are laid out in the hero's coordinates, so
 * there the transform carries just the bob. Repeating effects run on a fraction that goes from 0
 * to 1 and starts over, so no state is kept.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  atOpacity,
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
import type { AccessoryArt } from './accessoryArt.ts'

/** A sceptre, a lyre, a book of spells and a drone. */
export const instruments = {
  /** A golden staff with a blue orb, in the hand on the right. */
  scepter: {
    front(ctx, time, _rise, pixel) {
      if (pixel) {
        const plot = plotOn(ctx)
        plot(14, -20, 1, 19, '#f5c22e')
        plot(15, -20, 1, 19, '#a8730c')
        // Marks the rows -18, -14, -10 and -6 on the staff's light column.
        for (let y = -18; y < -2; y += 4) plot(14, y, 1, 1, '#fff3b0')
        plot(16, -19, 2, 1, '#a8122e')
        // Just the length of the ribbon changes, between 2 and 4 cells, which suggests fluttering
        // without leaving the grid.
        plot(17, -18, 2, Math.round(3 + Math.sin(3 * time)), '#a8122e')
        plot(12, -20, 5, 1, '#f5c22e')
        plot(13, -25, 3, 5, '#2a4ab8')
        plot(12, -24, 5, 3, '#2a4ab8')
        plot(13, -24, 2, 1, '#9ab4ff')
        plot(14, -29, 1, 4, '#f5c22e')
        plot(13, -28, 3, 1, '#f5c22e')
        return
      }
      // The origin is the foot of the staff, so the orb sways the most. The angle stays between
      // 0.04 and 0.2, so the staff keeps leaning to the right.
      withTransform(ctx, 14, -2, 0.12 + 0.08 * Math.sin(2.4 * time), () => {
        const curl = Math.sin(3 * time)
        // The ribbon comes before the staff, which hides the end where it is attached.
        inkedLine(
          curve(ctx, [0.6, -17], [[5, -18 + curl, 4.4, -14, 3, -11, 6.4 + curl, -9]], false),
          '#a8122e',
          1.6,
        )
        strokeFill(roundedBox(ctx, -1.1, -19, 2.2, 19, 1), '#f5c22e')
        for (const y of [-13, -6]) fillRectColor(ctx, -1.1, y, 2.2, 1.3, '#fff3b0')
        strokeFill(
          polygon(
            ctx,
            [
              -0.8, -24, -0.8, -26, -2, -26, -2, -27.4, -0.8, -27.4, -0.8, -29, 0.8, -29, 0.8, -27.4, 2,
              -27.4, 2, -26, 0.8, -26, 0.8, -24,
            ],
          ),
          '#f5c22e',
        )
        const orb = ctx.createRadialGradient(-1, -23, 0.3, 0, -22, 3)
        orb.addColorStop(0, '#9ab4ff')
        orb.addColorStop(1, '#1a2a8a')
        // The orb hides the foot of the cross above it, and the collar painted next hides the
        // bottom of the orb.
        strokeFill(ellipse(ctx, 0, -22, 3), orb)
        strokeFill(roundedBox(ctx, -2.4, -20, 4.8, 1.8, 0.8), '#f5c22e')
      })
    },
  },

  /** A golden lyre that plays by itself. */
  harp: {
    front(ctx, time, _rise, pixel) {
      const bob = 1.5 * Math.sin(1.8 * time)
      if (pixel) {
        withTransform(ctx, 0, Math.round(bob), 0, () => paintHarpCells(ctx, time))
        return
      }
      withTransform(ctx, -16, -20 + bob, 0, () => paintHarp(ctx, time))
    },
  },

  /** An open book of spells whose pages turn. */
  grimoire: {
    front(ctx, time, _rise, pixel) {
      const bob = 1.4 * Math.sin(2.2 * time)
      // How far the page has turned. A new page starts every 1 / 1.2 units of time, about 0.83.
      const turn = (1.2 * time) % 1
      if (pixel) {
        withTransform(ctx, 0, Math.round(bob), 0, () => paintGrimoireCells(ctx, turn))
        return
      }
      withTransform(ctx, -17, -22 + bob, -0.15, () => paintGrimoire(ctx, turn))
    },
  },

  /** A small drone that circles the hero's head. */
  drone: {
    front(ctx, time, _rise, pixel) {
      const x = 15 * Math.cos(1.6 * time)
      const y = -30 + 2 * Math.sin(3.2 * time)
      // The cosine moves the drone sideways, so the sine of the same angle serves as its depth. On
      // most of the far half of the circle, the drone fades to 0.55 to look farther away; it is
      // still painted at the same point in the drawing.
      atOpacity(ctx, Math.sin(1.6 * time) > -0.2 ? 1 : 0.55, () => {
        if (pixel) withTransform(ctx, Math.round(x), Math.round(y), 0, () => paintDroneCells(ctx, time))
        else withTransform(ctx, x, y, 0, () => paintDrone(ctx, time))
      })
    },
  },
} satisfies Record<string, AccessoryArt>

function paintHarp(ctx: CanvasRenderingContext2D, time: number) {
  ctx.strokeStyle = '#a8730c'
  for (const x of [-2.4, -0.8, 0.8, 2.4]) {
    // Each string's x shifts its phase, so the strings don't all swing as one. The control point
    // moves by twice the bend because the middle of a quadratic curve follows it by half.
    const bend = 0.25 * Math.sin(30 * time + 3 * x)
    line(curve(ctx, [x, -4.4], [[x + 2 * bend, 0, x, 4.6]], false), '#fff6dc', 0.4)
  }
  for (const side of [-1, 1]) {
    const arm = curve(ctx, [1.6 * side, 5], [[5.6 * side, 3.4, 2.6 * side, -1.4, 4.2 * side, -5.6]], false)
    inkedLine(arm, '#f5c22e', 1.5)
    fillStroke(ellipse(ctx, 4.2 * side, -5.6, 1.1), '#f5c22e')
  }
  // The two bars come after the strings and arms, to cover their ends.
  fillStroke(roundedBox(ctx, -4, -5.2, 8, 1.5, 0.7), '#f5c22e')
  fillStroke(roundedBox(ctx, -2.8, 4.2, 5.6, 1.9, 0.9), '#f5c22e')

  // The note goes from (5, -6) to (8, -14) and fades as it rises, so it is already invisible when
  // it jumps back to the start.
  const drift = (0.8 * time) % 1
  atOpacity(ctx, 1 - drift, () => {
    const [x, y] = [5 + 3 * drift, -6 - 8 * drift]
    fill(ellipse(ctx, x, y, 1.3, 1, -0.3), '#fff3b0')
    line(polygon(ctx, [x + 1, y, x + 1, y - 4, x + 2.4, y - 3], false), '#fff3b0', 0.7)
  })
}

function paintHarpCells(ctx: CanvasRenderingContext2D, time: number) {
  const plot = plotOn(ctx)
  // Moves the middle string between x = -16 and -15, which keeps it clear of its neighbours at -18
  // and -14.
  const pluck = Math.floor(12 * time) % 2
  for (const x of [-18, -16 + pluck, -14]) plot(x, -24, 1, 8, '#fff6dc')
  for (const x of [-20, -13]) plot(x, -24, 1, 8, '#f5c22e')
  plot(-21, -26, 1, 3, '#f5c22e')
  plot(-12, -26, 1, 3, '#f5c22e')
  plot(-20, -25, 8, 1, '#f5c22e')
  plot(-19, -16, 6, 1, '#f5c22e')
  plot(-18, -15, 4, 1, '#a8730c')
  if (Math.floor(2 * time) % 2) plot(-12, -28, 1, 1, '#ffffff')
}

function paintGrimoire(ctx: CanvasRenderingContext2D, turn: number) {
  for (const [x, y] of [
    [-0.9, 6.4],
    [0.9, 5],
  ] as const) {
    line(polygon(ctx, [x, 1.6, x, y], false), '#2f8e94', 1.3)
  }
  strokeFill(roundedBox(ctx, -6, 0, 12, 2.4, 0.8), '#8a4418')
  // Outlines one page; `side` is -1 or 1 and mirrors it around the spine at x = 0, where both
  // pages share their inner edge.
  const page = (side: number) =>
    curve(
      ctx,
      [0, 0.6],
      [
        [2.6 * side, -1.6, 5.4 * side, 0],
        [5.4 * side, -5],
        [2.6 * side, -6.8, 0, -4.4],
      ],
    )
  strokeFill(page(-1), '#f6ecd2')
  strokeFill(page(1), '#e8dcc0')
  for (const y of [-3.6, -2.2]) {
    line(polygon(ctx, [-4.4, y, -1.4, y - 0.4], false), '#a89468', 0.5)
    line(polygon(ctx, [1.4, y - 0.4, 4.4, y], false), '#a89468', 0.5)
  }
  // The free edge of the turning leaf goes from 5 through 0 to -5, while the lift rises from 0 to
  // 2.4 and falls back. Halfway, the leaf stands upright; at both ends it lies nearly flat on a
  // page.
  const edge = 5 * Math.cos(Math.PI * turn)
  const lift = 2.4 * Math.sin(Math.PI * turn)
  fill(polygon(ctx, [0, 0.6, edge, -0.4 - lift, edge, -5.2 - lift, 0, -4.4]), '#ffffff')
  // Outlines the leaf that was just filled, so it has to follow that call directly.
  line(ctx, 'rgba(168,148,104,.8)', 0.4)

  // The rune climbs from y = -8 to -14 and has faded out by the time the next page starts to turn.
  atOpacity(ctx, 1 - turn, () => {
    const y = -8 - 6 * turn
    line(polygon(ctx, [0, y - 2.2, 1.9, y, 0, y + 2.2, -1.9, y]), '#5ff6ff', 0.9)
    line(polygon(ctx, [0, y - 2.2, 0, y + 2.2], false), '#5ff6ff', 0.9)
  })
}

function paintGrimoireCells(ctx: CanvasRenderingContext2D, turn: number) {
  const plot = plotOn(ctx)
  plot(-21, -20, 9, 2, '#8a4418')
  plot(-18, -18, 1, 3, '#2f8e94')
  plot(-16, -18, 1, 2, '#2f8e94')
  for (const [x, paper] of [
    [-21, '#f6ecd2'],
    [-16, '#e8dcc0'],
  ] as const) {
    plot(x, -26, 4, 6, paper)
    for (const y of [-24, -22]) plot(x + 1, y, 2, 1, '#8a7448')
  }
  plot(-17, -25, 1, 5, '#8a4418')
  // Goes from 4 to -4, so the leaf's edge moves from x = -13, the right page's outer column,
  // across the spine at -17 to the left page's at -21.
  const edge = Math.round(4 * Math.cos(Math.PI * turn))
  plot(-17 + edge, -27, 1, 6, '#ffffff')
  // The cells don't fade: the rune simply disappears for the last quarter of the turn. The leaf is
  // plotted before this, so it still finishes its way.
  if (turn >= 0.75) return
  const y = -30 - Math.round(6 * turn)
  plot(-17, y - 1, 1, 3, '#5ff6ff')
  plot(-18, y, 3, 1, '#5ff6ff')
}

function paintDrone(ctx: CanvasRenderingContext2D, time: number) {
  // The changing width makes the rotors look like they spin. The 0.4 added below keeps them from
  // vanishing when the cosine is 0: their half-width runs from 0.4 to 3.
  const blur = 2.6 * Math.abs(Math.cos(30 * time))
  for (const side of [-1, 1]) {
    inkedLine(polygon(ctx, [2.4 * side, -0.6, 5.2 * side, -2.2], false), '#30343e', 0.8)
    fill(ellipse(ctx, 5.2 * side, -3, 0.4 + blur, 0.6), 'rgba(154,162,178,.7)')
    fillCircle(ctx, 5.2 * side, -2.6, 0.7, '#30343e')
  }
  strokeFill(roundedBox(ctx, -3.2, -1.5, 6.4, 3, 1.4), '#e8ecf2')
  fillCircle(ctx, 0, 0.1, 1.1, '#ff2fb0')
  fillCircle(ctx, -0.3, -0.2, 0.35, '#ffffff')
}

function paintDroneCells(ctx: CanvasRenderingContext2D, time: number) {
  const plot = plotOn(ctx)
  // Shifts both rotors by one cell and back, twenty steps per unit of time, while their arms stay
  // in place.
  const spin = Math.floor(20 * time) % 2
  plot(-3, -1, 6, 3, '#e8ecf2')
  plot(-1, 0, 2, 1, '#ff2fb0')
  for (const x of [-5, 3]) plot(x, -2, 2, 1, '#30343e')
  for (const x of [-6, 3]) plot(x + spin, -3, 2, 1, '#9aa2b2')
}
