/*
 * Paints small animated decorations as vector drawings on a canvas. The painters work in local
 * coordinates with the foot at the origin, so heights are negative. They keep nothing between
 * frames: a pose follows from the time and seed in the tools they receive, mostly through `swing`.
 * Parts are painted from back to front, so the order of calls decides which seams and line ends
 * stay hidden.
 */
import { atOpacity, ellipse, fill } from '#game/art/paint/paths.ts'
import { PROP_INK, type PropPainter } from './propTools.ts'

/**
 * The positions are block centres. The blocks are 10 wide, so the lower two end at y = -0.5, and
 * the upper one ends at -10.5, half a unit above their tops.
 */
const letters = [
  ['Z', -5.5, -5, '#ff4d8d'],
  ['O', 5.5, -5, '#33c3ff'],
  ['R', 0, -15.5, '#ffd23a'],
] as const

/** Props for Children's Day, summer and Carnival. */
export const summerProps = {
  balloon(p) {
    const balloons = [
      ['#ff4d8d', -6, -30],
      ['#33c3ff', 0, -36],
      ['#ffd23a', 6, -30],
    ] as const
    balloons.forEach(([colour, place, y], balloon) => {
      // An explicit shift replaces the default seed, so the seed is added back here. The balloon's
      // index puts the three out of step.
      const x = place + p.swing(1.5, 1.3, balloon + p.seed)
      // The string ends at y + 7.5, inside the knot that is drawn over it next.
      p.bend([0, 0], [[x / 2, -12, x, y + 7.5]], '#7a5a3a', p.thinLineWidth(0.7))
      p.shape([x, y + 6, x - 1.2, y + 8, x + 1.2, y + 8], colour)
      p.oval(x, y, 5, 6.5, p.ball(x, y, 6.5, colour))
      p.highlight(x - 1.8, y - 2.6, 1, 1.9)
    })
  },
  /** Three toy blocks with the first letters of the hero's name. The upper one rocks. */
  blocks(p) {
    p.shadow(12)
    for (const [letter, x, y, colour] of letters) {
      // The block turns around its centre. At the full 0.08 its lowest corner is about 5.4 below
      // the centre, at -10.1, so it still clears the blocks underneath.
      p.frame(x, y, letter === 'R' ? p.swing(0.08, 1) : 0, () => {
        p.box(-5, -5, 10, 10, 1.5, p.slope(-5, 5, colour))
        p.text(letter, 0, 2.5, '#ffffff', 7)
      })
    }
  },
  parasol(p) {
    p.shadow(13)
    p.line([3, -1, 9, -9], '#a8763e', 1.5)
    p.line([13, -1, 5, -8], '#a8763e', 1.5)
    // Slats climb along one slanted line: the first starts at (4, -5), the last at (10, -7.8).
    for (const [slat, colour] of ['#2bb673', '#ffcf4a', '#2bb673'].entries()) {
      p.line([4 + 3 * slat, -5 - 1.4 * slat, 6.5 + 3 * slat, -6.4 - 1.4 * slat], colour, 2)
    }
    p.line([0, 0, -2, -26], '#c9b38a', 1.6)
    // The origin moves to the top of the pole, so the canopy tilts around that point, between
    // -0.15 and -0.09.
    p.frame(-2, -26, -0.12 + p.swing(0.03, 0.8), () => {
      for (let sector = 0; sector < 5; sector += 1) {
        // Canvas angles grow clockwise from the right, so half a turn starting at π covers the
        // upper half. Each of the five sectors spans 36 degrees.
        const from = Math.PI + (sector * Math.PI) / 5
        p.ctx.beginPath()
        p.ctx.moveTo(0, 0)
        p.ctx.arc(0, 0, 15, from, from + Math.PI / 5)
        p.ctx.closePath()
        p.ctx.fillStyle = sector % 2 ? '#ffffff' : '#22b8d6'
        p.ctx.fill()
        p.ctx.stroke()
      }
      p.dot(0, -15, 1.4, '#ffcf4a')
    })
  },
  sandcastle(p) {
    const sand = '#f1cf86'
    p.shadow(13)
    const tower = (x: number, top: number, w: number, h: number) => {
      p.box(x, top, w, h, 0.6, p.slope(top, top + h, sand))
      // The spacing puts the outer merlons flush with the tower's sides: for a width of 8 they
      // start at 0, 3.1 and 6.2. They reach 0.4 into the tower, which leaves no gap.
      for (const merlon of [0, 1, 2]) p.box(x + (merlon * (w - 1.8)) / 2, top - 1.8, 1.8, 2.2, 0.3, sand)
    }
    p.line([0, -20, 0, -29], '#7a5232', p.thinLineWidth(1))
    // The upper edge runs left to right and the lower one back again, so the outline doesn't cross
    // itself. Equal shifts move both edges together, while the flag narrows from 3.5 at the pole
    // to 1.1 at its tip.
    const ripple = [0, 1, 2, 3].map((j) => [2.2 * j, -28 + 0.5 * p.swing(1, 4, j) + 0.4 * j])
    const back = [3, 2, 1, 0].map((j) => [2.2 * j, -24.5 + 0.5 * p.swing(1, 4, j) - 0.4 * j])
    p.shape([...ripple.flat(), ...back.flat()], '#22b8d6')
    tower(-4, -20, 8, 12)
    tower(-11, -16, 7, 9)
    tower(4, -16, 7, 9)
    // Painted after the towers to cover their lower ends.
    p.box(-11, -9, 22, 9, 1, p.slope(-9, 0, sand))
    p.body(
      [-2.4, 0],
      [
        [-2.4, -3],
        [-2.4, -6, 0, -6],
        [2.4, -6, 2.4, -3],
        [2.4, 0],
      ],
      '#8a5a2b',
    )
    p.ctx.beginPath()
    p.ctx.arc(13, 0, 2.4, Math.PI, 2 * Math.PI)
    p.ctx.closePath()
    p.ctx.fillStyle = '#ffb3c6'
    p.ctx.fill()
    p.ctx.stroke()
  },
  fan(p) {
    p.pole(10)
    const colours = ['#b23cff', '#00d1b2', '#ffd400'] as const
    for (let blade = 0; blade < 7; blade += 1) {
      // Blades fan out from -0.96 to 0.96 around a shared pivot, and later ones overlap earlier
      // ones.
      p.frame(0, -12, (blade - 3) * 0.32 + p.swing(0.04, 2, blade + p.seed), () => {
        p.body(
          [0, 0],
          [
            [-4.6, -12, 0, -20],
            [4.6, -12, 0, 0],
          ],
          p.slope(-20, 0, colours[blade % 3]!),
        )
        p.dot(0, -15, 0.9, '#ffffff')
      })
    }
    p.disc(0, -12, 2.6, p.ball(0, -12, 2.6, '#ffd400'))
  },
  drum(p) {
    p.shadow(12)
    p.frame(0, 0, p.swing(0.015, 6), () => {
      p.box(-9, -16, 18, 14, 2, p.slope(-16, -2, '#b23cff'))
      p.line([-8.5, -4, -5, -14, -1.7, -4, 1.7, -14, 5, -4, 8.5, -14], '#ffd400', 1)
      p.oval(0, -16, 9, 2.6, '#fff8e6')
      p.bend([-9, -3.5], [[0, -0.5, 9, -3.5]], '#00d1b2', 1.8)
    })
    // The negative half of the sine is cut off, so the stick rests at -24 half of the time. At its
    // lowest, -20, the tip of radius 1.8 just meets the drumhead, whose upper edge is at -18.6.
    const head = -24 + 4 * Math.max(0, p.swing(1, 6))
    p.line([9, -22, 2, head], '#7a5232', 1.6)
    p.dot(2, head, 1.8, '#ffd400')
  },
  butterfly(p) {
    p.line([0, 0, 0, -11], '#4caf50', p.thinLineWidth(1.2))
    for (let petal = 0; petal < 5; petal += 1) {
      const angle = (2 * Math.PI * petal) / 5
      p.disc(2.2 * Math.sin(angle), -11 - 2.2 * Math.cos(angle), 1.6, '#ffd6a5')
    }
    p.dot(0, -11, 1.5, '#ff8fab')
    const x = 4 * Math.cos(0.9 * p.time + p.seed)
    p.frame(x, -24 + p.swing(3, 1.3), 0, () => {
      // The absolute value gives two beats per sine cycle. The spread stays between 0.35 and 1, so
      // the wings never collapse to nothing.
      const spread = 0.35 + 0.65 * Math.abs(p.swing(1, 9))
      for (const side of [-1, 1]) {
        p.ctx.save()
        // A negative scale mirrors the wings, which are described for the right side only. It is
        // undone before the feelers are drawn, so these don't get squeezed.
        p.ctx.scale(side * spread, 1)
        p.oval(4, 2.6, 2.9, 2.6, p.ball(4, 2.6, 2.9, '#b5a1ff'), 0.5)
        p.oval(4.6, -2, 4.4, 3.6, p.ball(4.6, -2, 4.4, '#ff8fab'), -0.4)
        p.dot(5.4, -2.6, 0.9, '#ffffff')
        p.dot(4.4, 3, 0.6, '#ffffff')
        p.ctx.restore()
        p.bend([0, -3.5], [[0.6 * side, -6, 2 * side, -7]], PROP_INK, 0.7)
      }
      fill(ellipse(p.ctx, 0, 0, 0.9, 4), PROP_INK)
    })
  },
  birdhouse(p) {
    p.pole(14)
    // The box painted later starts at the same height, -14, and hides the upper halves of these
    // discs.
    for (const [x, colour] of [
      [-4, '#b5e48c'],
      [4, '#ff8fab'],
    ] as const) {
      p.disc(x, -14, 1.5, colour)
      p.dot(x, -14, 0.6, '#ffffff')
    }
    p.box(-6, -26, 12, 12, 1, p.slope(-26, -14, '#ffd6a5'))
    p.shape([-8.5, -25, 0, -33, 8.5, -25], p.slope(-33, -25, '#ff8fab'))
    p.disc(0, -20.5, 2.2, '#4a2a1a')
    // The sine is above 0.3 for about 40% of its cycle, so the face shows for some 3.6 of every 9
    // seconds.
    if (p.swing(1, 0.7) > 0.3) {
      p.dot(0, -20.2, 1.7, '#7cc4ff')
      p.dot(0.6, -20.7, 0.4, PROP_INK)
    }
    p.line([0, -16.8, 0, -15.6], '#7a5232', 1.4)
    atOpacity(p.ctx, 0.35, () => p.line([-5, -24.4, -5, -15.4], '#ffffff', 0.8))
  },
} satisfies Record<string, PropPainter>
