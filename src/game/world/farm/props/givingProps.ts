/*
 * Paints each holiday prop round the origin, with the ground at y = 0 and negative y pointing up.
 * Later calls cover earlier ones, so the order of the calls is part of each picture. Movement
 * comes from p.swing, and parts that turn are drawn inside p.frame, in coordinates relative to
 * their pivot. The painters keep no state between calls. The two flag painters serve smooth
 * drawing only, since drawFarmPropPixel takes its flags from flagSprites.ts.
 */
import { atOpacity, curve, fill } from '#game/art/paint/paths.ts'
import { PROP_INK, type PropPainter } from './propTools.ts'
import { drawWisps } from './winterProps.ts'

/** The position of a flag's cloth on its pole. */
const cloth = { left: 1, top: -29, width: 18 }

/** Props for Easter, Valentine's Day, Black Friday and the independence days of the USA and Brazil. */
export const givingProps = {
  // Works from back to front: handle, eggs, basket, grass. The eggs reach down to about y = -5.6,
  // and the basket, whose top is at -9, hides their lower ends.
  basket(p) {
    p.shadow(12)
    p.bend(
      [-8, -8],
      [
        [-8, -21, 0, -21],
        [8, -21, 8, -8],
      ],
      '#a8763e',
      1.8,
    )
    for (const [x, y, colour] of [
      [-4.5, -10, '#ffb3d1'],
      [4.5, -10, '#a6e3ff'],
      [0, -11.5, '#fff1a8'],
    ] as const) {
      p.oval(x, y, 3.4, 4.4, p.ball(x, y, 4.4, colour))
    }
    p.shape([-10, -9, 10, -9, 7.5, 0, -7.5, 0], p.slope(-9, 0, '#c99256'))
    for (const y of [-6, -3]) p.line([-9 - y / 8, y, 9 + y / 8, y], '#8a5a2b', 0.8)
    // The staves lean inwards by the factor 0.85, following the narrower bottom. The one at x = 5
    // ends at 4.25.
    for (const x of [-5, 0, 5]) p.line([x, -8, 0.85 * x, -0.8], '#8a5a2b', 0.8)
    for (let x = -9; x <= 9; x += 2) p.line([x, -8.4, x + (x % 4 ? 0.8 : -0.8), -11], '#7cb342', 1)
  },
  chick(p) {
    p.shadow(8)
    // The clamp drops the negative half of the swing, so the chick rests between hops and never
    // sinks below y = -11.
    const hop = 1.5 * Math.max(0, p.swing(1, 3))
    const y = -11 - hop
    p.bend([0, y - 5], [[-1, y - 8, -2.2, y - 7.6]], '#e0b800', 1)
    p.bend([0.4, y - 5], [[0.8, y - 8, 2.2, y - 7.4]], '#e0b800', 1)
    p.disc(0, y, 5.5, p.ball(0, y, 5.5, '#ffe14a'))
    for (const eye of [-2, 2]) p.dot(eye, y - 0.8, 0.8, PROP_INK)
    p.shape([-1.3, y + 0.6, 1.3, y + 0.6, 0, y + 2.6], '#ff9a2e')
    // The jagged edge of the broken shell. Points of two numbers make straight teeth, while the
    // longer entries added below round off the shell's bottom.
    const rim = [
      [-4.6, -9.6],
      [-2.3, -6.6],
      [0, -9.6],
      [2.3, -6.6],
      [4.6, -9.6],
      [7, -7],
    ]
    // The shell comes last and doesn't use y, so it stays on the ground and hides the chick's
    // lower part while the chick hops.
    p.body([-7, -7], [...rim, [6.6, 0, 0, 0], [-6.6, 0, -7, -7]], p.ball(0, -5, 8, '#fffaf0'))
  },
  rose(p) {
    p.bend([0, 0], [[-1, -10, 0, -20]], '#2f7a32', p.thinLineWidth(1.5))
    p.body(
      [-0.4, -8],
      [
        [-5, -13, -7, -9],
        [-4, -6, -0.4, -8],
      ],
      '#4caf50',
    )
    p.body(
      [-0.4, -12],
      [
        [4, -17, 6.5, -13.5],
        [4, -10, -0.4, -12],
      ],
      '#4caf50',
    )
    // The pivot is the top end of the stem. The head therefore sways without coming loose from it.
    p.frame(0, -20, p.swing(0.06, 1), () => {
      p.body(
        [-5.5, -7],
        [
          [-6, 1, 0, 1],
          [6, 1, 5.5, -7],
          [3, -11, 0, -10],
          [-3, -11, -5.5, -7],
        ],
        p.ball(0, -5, 6.5, '#d6193f'),
      )
      p.bend([-4, -6], [[0, -2, 4, -6]], '#8a0f2a', 0.9)
      p.bend(
        [-2, -7.5],
        [
          [0.5, -10, 2, -7],
          [1, -4.6, -1, -6],
        ],
        '#8a0f2a',
        0.9,
      )
    })
  },
  letter(p) {
    p.shadow(10)
    p.pole(8)
    // The swing lifts and lowers the whole letter, while its tilt stays at -0.1.
    p.frame(0, -16 + p.swing(1, 2), -0.1, () => {
      p.box(-9, -6, 18, 12, 1, p.slope(-6, 6, '#fff4f6'))
      p.line([-8.4, -5.4, 0, 1.6, 8.4, -5.4], '#e7a3b3', 1)
      // The outline starts and ends at the lower tip (0, 3.4), with one curve for each half.
      const heart = [
        [-5, -0.2, -2.8, -3.6, 0, -1.3],
        [2.8, -3.6, 5, -0.2, 0, 3.4],
      ]
      fill(curve(p.ctx, [0, 3.4], heart), '#ff3b6b')
    })
  },
  bag(p) {
    p.shadow(9)
    p.frame(0, 0, p.swing(0.04, 1), () => {
      p.bend(
        [-4, -15.5],
        [
          [-4, -21, 0, -21],
          [4, -21, 4, -15.5],
        ],
        PROP_INK,
        1.6,
      )
      p.shape([-8, -16, 8, -16, 9, 0, -9, 0], p.slope(-16, 0, '#151515'))
      p.patch(-7.8, -14.4, 15.6, 2.2, '#ffd400')
      p.text('-70%', 0, -5, '#ffd400', 6)
      // The shine never fades below an opacity of 0.3, because the negative half of the swing is
      // cut off.
      atOpacity(p.ctx, 0.3 + 0.3 * Math.max(0, p.swing(1, 2)), () => {
        p.ctx.beginPath()
        p.ctx.moveTo(-6, -15.5)
        // These corners make a slanted strip two units wide. Filling closes it, so the first
        // corner needn't be repeated.
        for (const [x, y] of [
          [-4, -15.5],
          [-6, -0.6],
          [-8, -0.6],
        ] as const) {
          p.ctx.lineTo(x, y)
        }
        p.ctx.fillStyle = '#ffffff'
        p.ctx.fill()
      })
    })
  },
  // The goods are drawn before the wires, so that they seem to lie inside the cart.
  cart(p) {
    p.shadow(12)
    p.box(-6, -17, 6, 6, 0.6, '#ff2d55')
    p.box(0.5, -18.5, 5, 7.5, 0.6, '#ffd400')
    p.box(6, -15.5, 4.5, 4.5, 0.6, '#ffffff')
    // A single line of six points makes the handle, the front, the bottom, the back and the rim.
    p.line([-13, -19, -10, -19, -7, -6, 9, -6, 12, -14, -8.6, -14], '#2a2a2a', 1.8)
    for (let x = -5; x < 10; x += 3.5) p.line([x, -13.4, x, -6.6], '#2a2a2a', 0.7)
    for (const x of [-5, 8]) {
      p.disc(x, -2.5, 2.2, '#333333')
      p.dot(x, -2.5, 0.8, '#ffd400')
    }
  },
  usflag(p) {
    p.pole(30)
    p.dot(0, -31, 1.4, '#e8c45a')
    // Takes the distance from the pole, not the position on the canvas. All strips share it, so
    // stripes, stars and blue field ride the same wave.
    const wave = (x: number) => p.swing(1.2, 3, 0.45 * x + p.seed)
    /** Fills a wavy strip of the flag's cloth. */
    const strip = (right: number, y: number, h: number, colour: string) => {
      const steps = 6
      p.ctx.beginPath()
      // Runs along the upper edge to the right, and the next loop returns along the lower edge, so
      // the outline doesn't cross itself. The first lineTo of a new path acts as a moveTo.
      for (let at = 0; at <= steps; at += 1) {
        const x = (right * at) / steps
        p.ctx.lineTo(cloth.left + x, y + wave(x))
      }
      for (let at = steps; at >= 0; at -= 1) {
        const x = (right * at) / steps
        p.ctx.lineTo(cloth.left + x, y + h + wave(x))
      }
      p.ctx.closePath()
      p.ctx.fillStyle = colour
      p.ctx.fill()
    }
    strip(cloth.width, cloth.top, 11.2, '#ffffff')
    // Must directly follow the white strip, whose path is still the current one. After another
    // strip, the outline would surround that strip instead of the whole cloth.
    p.ctx.stroke()
    // Only the even stripes are painted, and the white cloth shows through between them. Seven
    // stripes of 1.6 make up the height of 11.2.
    for (let stripe = 0; stripe < 7; stripe += 2) strip(cloth.width, cloth.top + 1.6 * stripe, 1.6, '#d62828')
    strip(8, cloth.top, 5.6, '#1d4ed8')
    for (const row of [0, 1]) {
      for (const x of [1.6, 4, 6.4])
        p.dot(cloth.left + x, cloth.top + 1.6 + 2.4 * row + wave(x), 0.55, '#ffffff')
    }
  },
  brflag(p) {
    p.pole(30)
    p.dot(0, -31, 1.4, '#e8c45a')
    const wave = (x: number) => p.swing(1.2, 3, 0.45 * (x - cloth.left) + p.seed)
    // Expects x and y in turn. Each y moves by the wave at the x before it, and each x stays as it
    // is.
    const waved = (points: readonly number[]) =>
      points.map((value, at) => (at % 2 ? value + wave(points[at - 1]!) : value))
    const edge = [0, 3, 6, 9, 12, 15, 18].map((x) => cloth.left + x)
    const upper = edge.flatMap((x) => [x, cloth.top])
    // The lower edge runs backwards so that the two edges join into one ring. The copy is needed
    // because reverse changes its array in place.
    const lower = [...edge].reverse().flatMap((x) => [x, cloth.top + 12])
    p.shape(waved([...upper, ...lower]), '#009b3a')
    p.ctx.beginPath()
    // Each side has an extra point in its middle. With only the four corners, the sides would stay
    // straight while the cloth bends.
    const rhombus = waved([
      2.5, -23, 6.25, -25.5, 10, -28, 13.75, -25.5, 17.5, -23, 13.75, -20.5, 10, -18, 6.25, -20.5,
    ])
    for (let at = 0; at < rhombus.length; at += 2) p.ctx.lineTo(rhombus[at]!, rhombus[at + 1]!)
    p.ctx.closePath()
    p.ctx.fillStyle = '#ffdf00'
    p.ctx.fill()
    // The globe and its band move as one piece with the wave at the flag's middle, so they keep
    // their shape.
    const middle = -23 + wave(10)
    p.dot(10, middle, 3, '#002776')
    p.bend([7.3, middle - 0.8], [[10, middle - 2, 12.7, middle + 0.9]], '#ffffff', 0.6)
  },
  grill(p) {
    p.shadow(11)
    drawWisps(
      p,
      [
        [-3, -19],
        [4, -20],
      ],
      1.2,
      1.6,
      0.35,
    )
    // The legs start at y = -9, inside the bowl, which is drawn next and covers their tops.
    for (const foot of [-6, 0, 6]) p.line([0.6 * foot, -9, foot, 0], '#333333', p.thinLineWidth(1.4))
    p.body(
      [-9.5, -15],
      [
        [-9, -6.5, 0, -6.5],
        [9, -6.5, 9.5, -15],
      ],
      p.slope(-15, -6.5, '#d62828'),
    )
    p.oval(0, -15, 9.5, 2.2, '#555555')
    for (const x of [-5, 0, 5]) {
      p.box(x - 2.2, -17.2, 4.4, 2.2, 1.1, '#8a3b12')
      p.line([x - 0.7, -16.8, x - 0.2, -15.4], '#5a2208', 0.7)
      p.line([x + 0.7, -16.8, x + 1.2, -15.4], '#5a2208', 0.7)
    }
  },
  toucan(p) {
    p.pole(12)
    p.line([-8, -12, 8, -12], '#7a5232', 1.6)
    // The pivot is on the perch, so the bird rocks while its perch stays still. The tail comes
    // first and the body covers its root.
    p.frame(0, -12, p.swing(0.05, 1.5), () => {
      p.shape([-3, -2, -7, 4, -4, 5, 0, -1], '#009b3a')
      p.oval(0, -6, 4.6, 6.4, p.ball(0, -6, 6.4, '#1e2a24'), 0.2)
      fill(
        curve(
          p.ctx,
          [1.5, -10.5],
          [
            [5, -8, 3.6, -4],
            [0, -5, 1.5, -10.5],
          ],
        ),
        '#ffdf00',
      )
      p.body(
        [2.8, -11.6],
        [
          [9, -13.5, 11.5, -8],
          [7, -8.6, 3, -8.4],
        ],
        p.slope(-13, -8, '#ff9a2e'),
      )
      p.dot(10.7, -8.9, 0.9, PROP_INK)
      p.dot(1.3, -10.4, 1.5, '#7cd6ff')
      p.dot(1.5, -10.4, 0.7, PROP_INK)
    })
  },
  rosette(p) {
    p.shadow(7)
    p.pole(12)
    p.frame(0, -20, p.swing(0.08, 1), () => {
      p.shape([-1, 3, -6, 12, -3.6, 11.4, -2.2, 13.4, 1, 4], '#009b3a')
      p.shape([1, 3, 6, 12, 3.6, 11.4, 2.2, 13.4, -1, 4], '#002776')
      for (let petal = 0; petal < 12; petal += 1) {
        // Twelve petals stand 30 degrees apart. Petal 3 lands at (0, 5), straight below the
        // middle, and is green because its number is odd. Neighbours overlap, and the centre disc
        // then covers their inner ends.
        const angle = (petal * Math.PI) / 6
        p.disc(5 * Math.cos(angle), 5 * Math.sin(angle), 2.1, petal % 2 ? '#009b3a' : '#ffdf00')
      }
      p.disc(0, 0, 3, p.ball(0, 0, 3, '#ffdf00'))
      p.dot(0, 0, 1.2, '#002776')
    })
  },
} satisfies Record<string, PropPainter>
