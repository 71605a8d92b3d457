/*
 * Paints small decorations on a canvas, some of them moving, plus wisps that other painters can
 * reuse. A painter receives tools whose origin is the prop's foot, and layers its shapes from back
 * to front. Movement is computed from the tools' time, so nothing is remembered between frames.
 * Where the tools lack a shape, a painter uses the canvas context directly and must then mind the
 * current path and restore the settings it changed.
 */
import { atOpacity } from '#game/art/paint/paths.ts'
import { PROP_INK, type PropPainter, type PropTools } from './propTools.ts'

/** Draws steam or smoke that rises and waves. */
export function drawWisps(
  p: PropTools,
  places: readonly (readonly [x: number, y: number])[],
  speed: number,
  width: number,
  opacity: number,
): void {
  atOpacity(p.ctx, opacity, () =>
    places.forEach(([x, y], wisp) => {
      // The shift of 2 per wisp keeps neighbours out of step. It replaces the seed, so props with
      // equal time wave alike.
      const wave = 2 * p.swing(1, speed, 2 * wisp)
      // The two curves bend to opposite sides by the same amount, so they join smoothly halfway
      // up. Both ends stay at x; only the middle sways.
      p.bend(
        [x, y],
        [
          [x + wave, y - 3, x, y - 5.5],
          [x - wave, y - 8, x, y - 11],
        ],
        '#ffffff',
        width,
      )
    }),
  )
}

/** Props for Christmas, New Year, winter and ZorboTest's birthday. */
export const winterProps = {
  gift(p) {
    p.shadow(11)
    p.box(-9, -14, 18, 14, 1, p.slope(-14, 0, '#e23b3b'))
    p.patch(-1.6, -14, 3.2, 14, '#ffd65a')
    p.box(-10, -17, 20, 4, 1, p.slope(-17, -13, '#c62828'))
    // Inset by 0.4 from the lid's upper and lower edges, so the ribbon leaves most of the lid's
    // outline visible.
    p.patch(-1.6, -16.6, 3.2, 3.2, '#ffd65a')
    for (const side of [-1, 1]) {
      p.body(
        [0, -17],
        [
          [7 * side, -23, 7.5 * side, -18.5],
          [6 * side, -16.5, 0, -17],
        ],
        '#ffd65a',
      )
    }
    p.disc(0, -17.6, 1.7, '#f5b82e')
    p.highlight(-6, -10, 1.1, 2.4)
  },
  candycane(p) {
    p.shadow(7)
    p.frame(0, 0, p.swing(0.03, 1), () => {
      const { ctx } = p
      // This one path is stroked three times below. `save` and `restore` don't affect the path,
      // only the stroke settings, so it must not be replaced before the last stroke.
      ctx.beginPath()
      ctx.moveTo(0, -1.5)
      ctx.lineTo(0, -20)
      ctx.arc(4.5, -20, 4.5, Math.PI, 2 * Math.PI)
      ctx.save()
      // The wide dark stroke goes first. The narrower one on top leaves 0.9 of it on either side
      // as an outline.
      for (const [colour, width] of [
        [PROP_INK, 5.4],
        ['#fffafa', 3.6],
      ] as const) {
        ctx.strokeStyle = colour
        ctx.lineWidth = width
        ctx.stroke()
      }
      // Round caps, as set by `drawProp`, would lengthen each dash by half the line width at both
      // ends, 3.6 in total, and close the gaps of 2.2.
      ctx.lineCap = 'butt'
      ctx.strokeStyle = '#e23b3b'
      ctx.setLineDash([2.2, 2.2])
      ctx.stroke()
      ctx.restore()
      p.body(
        [-0.5, -12],
        [
          [-4, -17, -7, -13],
          [-4, -9.5, -0.5, -12],
        ],
        '#1f8a4c',
      )
      p.dot(-0.3, -11.6, 1.1, '#e23b3b')
    })
  },
  clock(p) {
    p.shadow(7)
    p.pole(12)
    p.glow(0, -21, 12, '#f5d76e', 0.35)
    p.disc(0, -30.5, 1.4, '#e0b84e')
    p.disc(0, -21, 8.5, p.ball(0, -21, 8.5, '#f5d76e'))
    p.disc(0, -21, 6.6, '#fffdf2')
    // Angle 0 points up and angles grow clockwise, as on a dial. A quarter turn with radius 5.4
    // gives (5.4, -21).
    const spoke = (angle: number, radius: number) =>
      [radius * Math.sin(angle), -21 - radius * Math.cos(angle)] as const
    for (let hour = 0; hour < 12; hour += 1) {
      // The remainder is 0 for hours 0, 3, 6 and 9, which get the larger dots.
      p.dot(...spoke((hour * Math.PI) / 6, 5.4), hour % 3 ? 0.4 : 0.75, PROP_INK)
    }
    p.line([0, -21, 0, -24], PROP_INK, 1.4)
    // This hand turns 0.6 radians per second, a round in about 10.5 seconds. The other one stands
    // still.
    p.line([0, -21, ...spoke(0.6 * p.time, 4.6)], PROP_INK, 1)
    p.dot(0, -21, 1.1, '#8a6cff')
  },
  champagne(p) {
    p.shadow(8)
    p.frame(0, 0, 0.18, () => {
      // Steps of two numbers are straight edges; those of four have a control point before the end
      // point. The base from (4, 0) back to the start is left to the closing of the shape.
      const glass = [
        [-4, -10],
        [-4, -14, -1.6, -16.5],
        [-1.6, -24],
        [1.6, -24],
        [1.6, -16.5],
        [4, -14, 4, -10],
        [4, 0],
      ]
      p.body([-4, 0], glass, p.slope(-24, 0, '#1f6b3a'))
      p.patch(-3.5, -9, 7, 5, '#f5d76e', 0.6)
      p.box(-1.9, -26, 3.8, 5.5, 0.8, '#f5d76e')
      p.highlight(-2, -12, 0.7, 2)
    })
    for (let bubble = 0; bubble < 6; bubble += 1) {
      // Shifts of a sixth spread the bubbles evenly over the cycle. They are drawn outside the
      // tilted frame to rise upright, starting near x = 4.7, where the tilt of 0.18 puts the
      // bottle's mouth. On the way up the radius shrinks from 1.8 to 0.4.
      const rise = p.phase(1.1, bubble / 6)
      const x = 4.7 + 7 * rise * Math.sin(2.1 * bubble)
      p.dot(x, -27 - 12 * rise, 1.8 - 1.4 * rise, bubble % 2 ? '#f5d76e' : '#fff7d0')
    }
  },
  sled(p) {
    p.shadow(13)
    // The struts come before the runner and the deck, which cover their ends.
    for (const x of [-8, 6]) p.line([x, -7, x, -3], '#8a96a8', 1.6)
    p.bend(
      [-13, -3],
      [
        [10, -3],
        [14.5, -3.5, 14, -8],
      ],
      '#8a96a8',
      1.8,
    )
    p.box(-12, -10, 23, 3.5, 1, p.slope(-10, -6.5, '#b5713a'))
    for (const x of [-6, 0, 6]) p.line([x, -9.6, x, -7], '#9a5c2c', 0.8)
    p.bend([-4, -10.5], [[1, -13.5, 6, -10.5]], '#7cc4ff', 2.4)
    p.line([5.5, -10.5, 7, -5], '#2b5d8a', 2.4)
    p.dot(-8, -12, 2.2, '#ffffff')
  },
  cocoa(p) {
    p.shadow(8)
    drawWisps(
      p,
      [
        [-3, -16],
        [3, -16],
      ],
      1.4,
      1.4,
      0.55,
    )
    // Drawn before the cup, so that the cup's wall covers the ends of the handle.
    p.arc(7, -7, 3.6, -1.4, 1.4, PROP_INK, 2)
    p.box(-6, -14, 13, 14, 2.5, p.slope(-14, 0, '#2b5d8a'))
    p.oval(0.5, -13.4, 5.6, 1.7, '#6b3a1a')
    p.box(-3.5, -15.6, 3.4, 2.6, 0.8, '#ffffff')
    p.box(0.8, -15.2, 3.4, 2.6, 0.8, '#ffe4ee')
    for (const x of [-3, 0.5, 4]) p.dot(x, -6, 0.9, '#e8f6ff')
  },
  partyhat(p) {
    p.shadow(8)
    p.frame(0, 0, p.swing(0.05, 2), () => {
      const cone = [-7, 0, 0, -22, 7, 0]
      p.shape(cone, p.slope(-22, 0, '#7bdff2'))
      p.ctx.save()
      // `clip` uses the current path, still the cone traced by `shape`, so nothing may be drawn in
      // between. It trims the bands, which are wider than the cone.
      p.ctx.clip()
      for (const [band, y] of [-18, -13, -8, -3].entries()) {
        p.patch(-8, y, 16, 2.4, band % 2 ? '#ff9ecd' : '#fff3b0')
      }
      p.ctx.restore()
      // The bands replaced the path and painted over the inner half of the outline, so the cone is
      // traced and stroked again. The first `lineTo` on an empty path acts as a `moveTo`.
      p.ctx.beginPath()
      for (let at = 0; at < 6; at += 2) p.ctx.lineTo(cone[at]!, cone[at + 1]!)
      p.ctx.closePath()
      p.ctx.stroke()
      p.disc(0, -22.6, 2.6, p.ball(0, -22.6, 2.6, '#ff9ecd'))
    })
    // A shift that grows with each point makes the wave travel along the streamer instead of
    // moving it as a whole.
    const streamer = Array.from({ length: 10 }, (_, j) => [6 + 1.1 * j, -4 + 0.4 * j + p.swing(1.4, 3, j)])
    p.line(streamer.flat(), '#fff3b0', 1.3)
  },
  cupcake(p) {
    p.shadow(8)
    p.shape([-6.5, -9, 6.5, -9, 4.6, 0, -4.6, 0], p.slope(-9, 0, '#7bdff2'))
    // The factors make the folds follow the tapering cup: the one at 3.6 runs from 4.14 down to
    // 3.06.
    for (const x of [-3.6, -1.2, 1.2, 3.6]) p.line([1.15 * x, -8.2, 0.85 * x, -0.8], '#4bb8cf', 0.8)
    p.oval(0, -10, 7.5, 3.4, p.ball(0, -10, 7.5, '#ff9ecd'))
    p.oval(0, -13.6, 5.4, 3, p.ball(0, -13.6, 5.4, '#ff9ecd'))
    p.oval(0, -16.6, 3.1, 2.4, p.ball(0, -16.6, 3.1, '#ff9ecd'))
    const sprinkles = [
      [-4, -10, '#fff3b0'],
      [1, -9, '#7bdff2'],
      [4.5, -11, '#ffffff'],
      [-2, -13.5, '#b5a1ff'],
      [2.5, -14, '#fff3b0'],
    ] as const
    for (const [x, y, colour] of sprinkles) p.line([x, y, x + 1.2, y - 0.7], colour, 1)
    // The stem starts inside the cherry, which is painted afterwards and hides that end.
    p.bend([0.3, -20.5], [[1, -23, 3, -23]], '#4a7a2a', 0.9)
    p.disc(0, -19.6, 2, p.ball(0, -19.6, 2, '#e23b3b'))
  },
} satisfies Record<string, PropPainter>
