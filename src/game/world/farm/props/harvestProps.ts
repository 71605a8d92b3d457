/*
 * Paints the autumn and June props round an origin on the ground, with negative y pointing up.
 * Each painter builds its picture from back to front with the tools in p and keeps nothing between
 * calls. Rising things such as bubbles and sparks take their progress from p.phase, with an offset
 * for each one, and swaying things use p.swing. Code that changes the context directly has to set
 * its own path and fill colour.
 */
import { atOpacity, ellipse, polygon, strokeFill } from '#game/art/paint/paths.ts'
import { PROP_INK, type PropPainter } from './propTools.ts'

/** Props for Halloween, Thanksgiving and the June festival. */
export const harvestProps = {
  cauldron(p) {
    p.shadow(11)
    p.glow(0, -16, 12, '#7dff6a')
    p.line([-6, -2, -7, 0], PROP_INK, 1.6)
    p.line([6, -2, 7, 0], PROP_INK, 1.6)
    p.oval(0, -8, 10, 8, p.ball(0, -8, 10, '#3a3a46'))
    p.oval(0, -14, 10, 2.6, '#6cff4f')
    for (let bubble = 0; bubble < 3; bubble += 1) {
      // The offsets of a third spread the bubbles out. At a rise of 0.5, the middle bubble is at
      // (0, -20) with radius 1.2, so it shrinks as it climbs.
      const rise = p.phase(0.8, bubble / 3)
      p.dot(4 * bubble - 4, -15 - 10 * rise, 2 - 1.6 * rise, '#b6ff8f')
    }
    // The rim covers the front of the green liquid and the place where the bubbles start, so they
    // seem to come out of the pot.
    p.box(-11, -15, 22, 2.4, 1, '#2a2a33')
    p.highlight(-5, -9, 1.6, 3)
  },
  ghost(p) {
    // The shadow is drawn outside the floating frame, so it stays on the ground while the ghost
    // moves.
    atOpacity(p.ctx, 0.2, () => {
      p.ctx.beginPath()
      p.ctx.ellipse(0, 0, 6, 1.4, 0, 0, 2 * Math.PI)
      p.ctx.fillStyle = '#000000'
      p.ctx.fill()
    })
    atOpacity(p.ctx, 0.92, () =>
      p.frame(0, -18 + p.swing(2.5, 2), 0, () => {
        // Runs from right to left in four steps of 3.5, from x = 7 to -7, where the body's outline
        // began. Even scallops bulge down and odd ones up, each with its own phase, so the hem
        // ripples.
        const hem = [0, 1, 2, 3].map((scallop) => {
          const right = 7 - 3.5 * scallop
          const dip = (scallop % 2 ? -2 : 3) + p.swing(0.8, 4, scallop)
          return [right - 1.75, 6 + dip, right - 3.5, 6]
        })
        const dome = [
          [-7, -13, 0, -13],
          [7, -13, 7, -3],
        ]
        p.body([-7, 6], [[-7, -3], ...dome, [7, 6], ...hem], p.ball(0, -4, 11, '#f4f1ff'))
        // In small drawings the eyes grow, and the mouth is left out by the return below.
        for (const side of [-1, 1]) p.dot(2.6 * side, -3, p.isSmall ? 1.8 : 1.4, PROP_INK)
        if (p.isSmall) return
        p.ctx.beginPath()
        p.ctx.ellipse(0, 1, 1.4, 1.9, 0, 0, 2 * Math.PI)
        p.ctx.fillStyle = PROP_INK
        p.ctx.fill()
      }),
    )
  },
  turkey(p) {
    p.shadow(10)
    for (const foot of [-2.5, 2.5]) p.line([foot, -3, foot, 0, foot + 2, 0], '#f2a53a', 1.2)
    const feathers = ['#8a3b12', '#c8692a', '#f2c14e', '#c8692a', '#8a3b12']
    feathers.forEach((colour, feather) => {
      // Turns each feather round (0, -10), from -0.84 to 0.84 in steps of 0.42. The swing is the
      // same for all five, so the tail moves as one fan. The body then hides the roots.
      p.frame(0, -10, (feather - 2) * 0.42 + p.swing(0.03, 2), () =>
        p.oval(0, -9, 3.4, 9, p.slope(-18, 0, colour)),
      )
    })
    p.oval(0, -8, 6.5, 6, p.ball(0, -8, 6.5, '#7a4422'))
    p.disc(0, -15, 3.6, p.ball(0, -15, 3.6, '#8a5230'))
    for (const eye of [-1.4, 1.4]) p.dot(eye, -16, 0.7, PROP_INK)
    // Draws the outline first. On such small shapes, it would otherwise cover the fill.
    strokeFill(ellipse(p.ctx, 1.2, -11.4, 1.3, 2.4, -0.15), '#e23b3b')
    strokeFill(polygon(p.ctx, [-1.7, -15, 1.7, -15, 0, -12]), '#f2a53a')
  },
  gourd(p) {
    p.shadow(11)
    // The middle lobe comes last, so that it overlaps both side lobes.
    for (const [x, radius] of [
      [-5, 5.5],
      [5, 5.5],
      [0, 6.2],
    ] as const) {
      p.oval(x, -7, radius, 7, p.ball(x, -7, 7, '#e8822e'))
    }
    for (const rib of [-2.5, 2.5]) p.bend([rib, -13], [[1.8 * rib, -7, rib, -1]], '#b85e1a', 0.8)
    p.body(
      [-1.2, -13.5],
      [
        [-0.5, -17, 1.5, -19.5],
        [3, -18.5],
        [1.2, -16, 1.4, -13.5],
      ],
      '#6b4a22',
    )
    p.body(
      [1.5, -15],
      [
        [5, -20, 10, -16],
        [6, -13, 1.5, -15],
      ],
      '#6f9a2c',
    )
    p.bend(
      [-1, -15],
      [
        [-5, -19, -7, -15],
        [-8, -12, -5, -13],
      ],
      '#5b7a2a',
      0.9,
    )
    p.highlight(-3, -10, 1.3, 2.6)
  },
  haybale(p) {
    p.shadow(13)
    p.box(-12, -14, 24, 14, 3, p.slope(-14, 0, '#e7bf5a'))
    for (let x = -10; x <= 10; x += 3) p.line([x, -12, x + 0.8, -2], '#b8892e', 0.7)
    for (const y of [-10, -5]) p.line([-12, y, 12, y], '#8a5a2b', 1.2)
    for (const [x, lean] of [
      [-5, -3],
      [4, 2],
    ] as const) {
      p.line([x, -14, x + lean, -24], '#c9a043', p.thinLineWidth(0.9))
      p.dot(x + lean, -24.8, 1.2, '#f2c14e')
    }
  },
  bonfire(p) {
    p.shadow(13)
    p.glow(0, -10, 18, '#ffb02e')
    for (const turn of [-0.5, 0.5]) {
      // The same log is drawn twice, turned by opposite angles round (0, -3), which makes a cross.
      p.frame(0, -3, turn, () => p.box(-11, -2, 22, 4, 2, p.slope(-2, 2, '#8a5a2b')))
    }
    // Starts and ends at the tip and is widest at about two fifths of its height. Only the tip and
    // the sides depend on the height, so a flickering flame keeps its base. With height 16, the
    // tip is at y = -20.
    const flame = (x: number, height: number, width: number, colour: string) =>
      p.body(
        [x, -4 - height],
        [
          [x + width, -4 - 0.4 * height, x + 0.7 * width, -5],
          [x, -2, x - 0.7 * width, -5],
          [x - width, -4 - 0.4 * height, x, -4 - height],
        ],
        colour,
      )
    // A factor around 1. The number and the seed shift its phase, so neither the flames nor
    // neighbouring fires move together.
    const flicker = (j: number) => 1 + p.swing(0.15, 8, 2 * j + p.seed)
    flame(-4.5, 12 * flicker(0), 4.5, '#e63946')
    flame(4.5, 12 * flicker(2), 4.5, '#e63946')
    // The inner flames follow the red ones, with the bright core on top.
    flame(0, 16 * flicker(1), 5.5, '#ff7a1a')
    flame(0, 8 * (1 + p.swing(0.1, 9, 0)), 2.8, '#ffe066')
    for (let spark = 0; spark < 3; spark += 1) {
      const rise = p.phase(0.9, spark / 3)
      p.dot(p.swing(4, 1, 3 * spark), -16 - 14 * rise, 1.2 - 0.8 * rise, '#ffcc33')
    }
  },
  bunting(p) {
    for (const x of [-14, 14]) p.frame(x, 0, 0, () => p.pole(28))
    p.bend([-14, -27], [[0, -11, 14, -27]], '#5a3a1a', p.thinLineWidth(0.9))
    const colours = ['#e63946', '#ffcc33', '#2a9d8f', '#3a6ee8', '#ff8fab', '#7cb342']
    const { lineWidth } = p.ctx
    // Gives the small pennants a finer outline. The old width is put back after the loop, because
    // a width set on the context would also affect later lines.
    p.ctx.lineWidth = 0.5
    colours.forEach((colour, pennant) => {
      const share = (pennant + 0.5) / 6
      const x = -14 + 28 * share
      // This is the exact curve of the rope above, written out as a formula. For pennant 0 the
      // share is 1/12, which gives (-11.7, -24.6). If the rope's points change, x and y here must
      // change too, or the pennants come off it.
      const y = -27 + 32 * share * (1 - share)
      const flutter = p.swing(0.8, 3, pennant + p.seed)
      // Only the lower tip flutters. The two upper corners stay on the rope.
      p.shape([x - 2, y, x + 2, y, x + 0.3 * flutter, y + 6 + flutter], colour)
    })
    p.ctx.lineWidth = lineWidth
  },
  strawhat(p) {
    p.shadow(10)
    p.pole(12)
    p.frame(0, -14, p.swing(0.05, 1), () => {
      p.oval(0, 0, 11, 3, p.slope(-3, 3, '#e8c66a'))
      for (const x of [-8, -5, 5, 8]) p.line([x, 0.3, 1.15 * x, 1.4], '#b8892e', 0.7)
      // The crown covers the middle of the brim, and the ribbon and patch must follow it to be
      // seen.
      p.body(
        [-6, -0.5],
        [
          [-6, -8.5, 0, -8.5],
          [6, -8.5, 6, -0.5],
          [0, 1.5, -6, -0.5],
        ],
        p.slope(-8, 1, '#f0d27a'),
      )
      p.bend([-5.8, -1.6], [[0, 0.4, 5.8, -1.6]], '#e63946', 1.9)
      p.patch(1.5, -6.5, 3, 2.6, '#2a9d8f', 0.4)
    })
  },
} satisfies Record<string, PropPainter>
