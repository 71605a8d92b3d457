/*
 * Draws the seasonal emblems in two styles from one table, which pairs a smooth version with a
 * pixel version for each kind. drawKeyProp hands the smooth version to drawProp, which supplies
 * the tools, and drawKeyPropPixel gives the pixel version a pen moved to the prop's place. Both
 * versions can thus use coordinates relative to the foot, with negative y pointing up. The caller
 * chooses the three colours and the bob, a vertical shift that some emblems ignore. Nothing is
 * stored between calls, so time, bob and seed fully decide the movement.
 */
import { atOpacity, curve, ellipse, fill, polygon } from '#game/art/paint/paths.ts'
import type { Pen } from '#game/art/paint/pen.ts'
import { drawProp, PROP_INK, type PropTools } from './propTools.ts'

/** A season's three colours. */
type SeasonColours = readonly [c0: string, c1: string, c2: string]

/**
 * Both versions are required, so a new kind can't appear in one style only. The pixel version gets
 * the seed as an argument because its pen has just the time, whereas the smooth one reads both
 * from its tools.
 */
interface KeyProp {
  vector(p: PropTools, bob: number, colours: SeasonColours): void
  pixel(pen: KeyPropPen, bob: number, colours: SeasonColours, seed: number): void
}

/**
 * Keeps only the members that the pixel versions use, so a plain object can stand in for a full
 * pen.
 */
type KeyPropPen = Pick<Pen, 'box' | 'blob' | 'time'>

/** Draws a season's emblem with its foot at (x, y). Unknown kinds draw nothing. */
export function drawKeyProp(
  ctx: CanvasRenderingContext2D,
  kind: string,
  x: number,
  y: number,
  bob: number,
  c0: string,
  c1: string,
  c2: string,
  seed: number,
  time: number,
): void {
  const prop = keyProps.get(kind)
  if (prop) drawProp(ctx, x, y, time, seed, (tools) => prop.vector(tools, bob, [c0, c1, c2]))
}

/** Draws a season's emblem as pixel art, aligned to the pen's pixels. */
export function drawKeyPropPixel(
  kind: string,
  x: number,
  y: number,
  bob: number,
  c0: string,
  c1: string,
  c2: string,
  seed: number,
  { box, blob, time }: KeyPropPen,
): void {
  // Adds the foot's position to each call and leaves sizes alone. With the foot at (100, 50),
  // box(-1, -17, 3, 4) reaches the real pen as box(99, 33, 3, 4).
  const moved: KeyPropPen = {
    time,
    box: (left, top, w, h, colour) => box(x + left, y + top, w, h, colour),
    blob: (left, top, radius, colour) => blob(x + left, y + top, radius, colour),
  }
  keyProps.get(kind)?.pixel(moved, bob, [c0, c1, c2], seed)
}

/**
 * Spreads count directions evenly over a full turn, starting at 0, which points right. The index
 * should stay below count, as count itself gives the first direction again.
 */
const angleOf = (index: number, count: number) => (2 * Math.PI * index) / count
const each = (count: number, draw: (index: number) => void) => {
  for (let index = 0; index < count; index += 1) draw(index)
}

const keyProps: ReadonlyMap<string, KeyProp> = new Map<string, KeyProp>([
  [
    'pumpkin',
    {
      vector(p, _bob, [c0, , c2]) {
        p.shadow(11)
        // The outer lobes come first and the middle one covers their inner edges.
        for (const [x, radius] of [
          [-5, 5.5],
          [5, 5.5],
          [0, 6],
        ] as const) {
          p.oval(x, -8, radius, 8, p.ball(x, -8, 8, c0))
        }
        p.body(
          [-1, -15],
          [
            [-0.5, -19, 3, -21],
            [3.5, -19],
            [1, -18, 1.5, -15],
          ],
          '#5b7a2a',
        )
        p.bend([2, -17], [[7, -22, 10, -17, 7, -15]], c2)
        // The glow goes under the face. Drawn later, it would tint the eyes and mouth.
        p.glow(0, -8, 10, '#ffd24a', 0.45, 0.15)
        const face = '#ffe066'
        // Mirrors one triangle by its sign: the right eye has its corners at (5, -10), (2, -12)
        // and (2, -9).
        for (const side of [-1, 1]) fill(polygon(p.ctx, [5 * side, -10, 2 * side, -12, 2 * side, -9]), face)
        // The first entry is the curved lower lip. The short ones run back along the top as teeth,
        // and filling closes the gap to the start.
        fill(
          curve(
            p.ctx,
            [-5, -6],
            [
              [0, -1, 5, -6],
              [3, -5],
              [2, -6],
              [0, -4.5],
              [-2, -6],
              [-3, -5],
            ],
          ),
          face,
        )
      },
      pixel({ box, blob }, _bob, [c0, c1, c2]) {
        blob(0, -7, 8, c0)
        box(-1, -17, 3, 4, c2)
        box(-4, -9, 2, 2, c1)
        box(2, -9, 2, 2, c1)
        box(-3, -5, 6, 1.5, c1)
      },
    },
  ],
  [
    'kite',
    {
      vector(p, bob, [c0, c1, c2]) {
        // The upper end follows the bob while the lower end stays on the ground. It stops just
        // inside the kite's lower tip, at -27 + bob, so the string stays attached.
        p.bend([0, 0], [[-4, -10, 4, -20, 0, -28 + bob]], '#7a5a3a', 0.7)
        // Moves and tilts the kite round its own middle, so the three shapes in it can ignore the
        // bob.
        p.frame(0, -36 + bob, p.swing(0.15, 1.6), () => {
          p.shape([0, -9, 7, 0, 0, 9, -7, 0], c0)
          fill(polygon(p.ctx, [0, -9, 7, 0, 0, 0]), c1)
          fill(polygon(p.ctx, [0, 9, -7, 0, 0, 0]), c2)
        })
      },
      pixel({ box }, bob, [c0, c1, c2]) {
        box(0, -30 + bob, 1, 30, '#7a5a3a')
        // Builds the upper half from rows that are 1, 3, 5 and up to 13 wide, all centred on the
        // string. The next line narrows again from 13 to 1, with its last row at y = -31, just
        // above the string.
        each(7, (row) => box(-row, -44 + row + bob, 2 * row + 1, 1, row < 4 ? c0 : c1))
        each(7, (row) => box(-6 + row, -37 + row + bob, 13 - 2 * row, 1, c2))
      },
    },
  ],
  [
    'tag',
    {
      vector(p, _bob, [c0, c1, c2]) {
        // The pivot is the foot of the pole, so pole and tag sway together round a constant lean
        // of -0.12.
        p.frame(0, 0, -0.12 + p.swing(0.06, 1.2), () => {
          p.pole(10)
          p.shape([-9, -10, 5, -10, 11, -18, 5, -26, -9, -26], p.slope(-26, -10, c0))
          p.disc(6, -18, 1.6, '#ffffff')
          p.patch(-8, -24, 11, 4, c2, 1)
          p.text('%', -2.5, -13, c1, 7)
          // The shine lies over the text and keeps an opacity of at least 0.25.
          atOpacity(p.ctx, 0.25 + 0.25 * Math.max(0, p.swing(1, 2.5)), () =>
            fill(polygon(p.ctx, [-7, -26, -3, -26, -9, -10, -9, -14]), '#ffffff'),
          )
        })
      },
      pixel({ box }, _bob, [c0, c1, c2]) {
        box(-7, -16, 14, 12, c1)
        box(-7, -16, 14, 2, c2)
        box(-4, -12, 8, 1.5, c0)
        box(-4, -9, 5, 1.5, c0)
        box(-1, -4, 2, 4, c0)
      },
    },
  ],
  [
    'tree',
    {
      vector(p, _bob, [c0, c1, c2]) {
        p.shadow(11)
        p.box(-2, -6, 4, 6, 0.5, '#6b4423')
        // The tiers go from bottom to top. The lowest has its tip at y = -16, and the next one,
        // with its base at -13, covers it.
        for (const [y, half] of [
          [-6, 11],
          [-13, 8.5],
          [-19, 6],
        ] as const) {
          p.body(
            [-half, y],
            [
              [0, y + 2, half, y],
              [0, y - 10],
            ],
            p.slope(y - 10, y, c0),
          )
        }
        p.bend([-8, -9], [[0, -5, 7, -12]], c2, 0.8)
        p.bend([-5, -16], [[1, -13, 5, -18]], c2, 0.8)
        const baubles = [
          [-5, -8, c1],
          [4, -11, c2],
          [-2, -15, c1],
          [3, -19, c1],
          [-6, -11, '#4ab3ff'],
        ] as const
        baubles.forEach(([x, y, colour], bauble) => {
          p.disc(x, y, 1.4, p.ball(x, y, 1.6, colour))
          // The lights step on twice a second, and every third bauble glows. At time 0 these are
          // baubles 0 and 3, half a second later bauble 2, then 1 and 4.
          if ((Math.floor(2 * p.time) + bauble) % 3 === 0) p.glow(x, y, 3.5, '#fff6a0', 0.45, 0.15)
        })
        p.glow(0, -30, 6, c2, 0.45, 0.15)
        p.star(0, -30, 3.6, 1.5, p.ball(0, -30, 4, c2))
      },
      pixel({ box }, _bob, [c0, c1, c2]) {
        // Each row is 1.1 wider than the one above and starts 0.55 further left, so the triangle
        // stays centred at x = 0.5.
        each(18, (row) => box(-0.55 * row, -24 + row, 1.1 * row + 1, 1, c0))
        box(-1.5, -6, 3, 6, '#6b4423')
        box(-1, -27, 2, 3, c2)
        box(-4, -15, 2, 2, c1)
        box(3, -11, 2, 2, c2)
        box(-2, -9, 2, 2, c1)
      },
    },
  ],
  [
    'rocket',
    {
      vector(p, bob, [c0, c1, c2]) {
        p.pole(14)
        const middle = -32 + bob
        // The rays start 2 units from the middle and end at this changing distance, so the burst
        // grows and shrinks while its core stays put.
        const reach = 7 + p.swing(2.5, 3)
        each(10, (ray) => {
          // The seed turns the whole burst, so neighbours with different seeds don't show the same
          // pattern of rays.
          const angle = angleOf(ray, 10) + p.seed
          const [x, y] = [Math.cos(angle), Math.sin(angle)]
          p.line([2 * x, middle + 2 * y, reach * x, middle + reach * y], ray % 2 ? c0 : c2, 1.4)
          p.dot(reach * x, middle + reach * y, 1, c1)
        })
        p.glow(0, middle, 10, c0, 0.45, 0.15)
        p.dot(0, middle, 2, '#ffffff')
      },
      pixel({ box, time }, bob, [c0, c1, c2], seed) {
        box(0, -16, 1, 16, '#8a6a4a')
        // Swings between 4 and 8 units, and the seed shifts the rhythm as well as the direction of
        // the sparks.
        const reach = 6 + 2 * Math.sin(3 * time + seed)
        each(8, (spark) => {
          const angle = angleOf(spark, 8) + seed
          const [x, y] = [reach * Math.cos(angle), reach * Math.sin(angle)]
          box(x, -34 + y + bob, 2, 2, spark % 2 ? c0 : c2)
        })
        box(-1, -35 + bob, 3, 3, c1)
      },
    },
  ],
  [
    'palm',
    {
      vector(p, _bob, [c0, c1]) {
        p.shadow(10)
        p.body(
          [-2, 0],
          [
            [-1, -14, 2, -27],
            [4, -27],
            [1.5, -14, 2, 0],
          ],
          p.slope(-27, 0, '#a8763e'),
        )
        // One leaf is drawn pointing right and turned round the top of the trunk. Negative angles
        // turn it upwards, so -2.6 points up and to the left. The coconuts follow, to cover the
        // place where the leaves meet.
        for (const angle of [-2.6, -2, -1.2, -0.5, 0.1]) {
          p.frame(3, -27, angle + p.swing(0.05, 1), () =>
            p.body(
              [0, 0],
              [
                [7, -4, 14, 1],
                [7, 0, 0, 0],
              ],
              p.slope(-4, 1, c0),
            ),
          )
        }
        for (const x of [1.5, 4.5]) p.disc(x, -26, 1.7, '#6b4423')
        // Angles from half a turn to a full turn give the upper half of the ellipse.
        const dome = ellipse(p.ctx, 11, -3, 4, 3, 0, Math.PI, 2 * Math.PI)
        // Adds the flat lower edge. Filling would close the shape anyway, but the stroke below
        // would leave its base open.
        dome.closePath()
        fill(dome, c1)
        p.ctx.stroke()
      },
      pixel({ box, blob }, bob, [c0, c1, c2]) {
        box(-1, -26, 3, 26, '#9a6a3a')
        for (const side of [-1, 1]) {
          // Both sides use the same arch, which is highest at leaf 3. Without bob, y goes from
          // -26.2 at the trunk up to -28 and down to -24.4 at the end.
          each(10, (leaf) => box(side * leaf, -28 + 0.6 * Math.abs(leaf - 3) + 0.3 * bob, 2, 2, c0))
        }
        blob(0, -27, 2.5, '#6b4423')
        blob(9, -4, 4, c2)
        blob(9, -4, 1.5, c1)
      },
    },
  ],
  [
    'mask',
    {
      vector(p, bob, [c0, c1, c2]) {
        p.pole(14)
        p.frame(0, -22 + bob, 0, () => {
          // The feathers come before the face, which then covers their roots. The side flips x
          // only, so the two match in shape.
          for (const [side, colour] of [
            [-1, c1],
            [1, c2],
          ] as const) {
            p.body(
              [9 * side, -3],
              [
                [9 * side, -12, 15 * side, -16],
                [15.5 * side, -8, 9 * side, -3],
              ],
              colour,
            )
          }
          // Four curves, the last of which ends at (-10, -2), where the body starts. The middle of
          // the lower edge rises to make room for a nose.
          const outline = [
            [-9, 5, -4, 5],
            [0, 2.5, 4, 5],
            [9, 5, 10, -2],
            [0, -6, -10, -2],
          ]
          p.body([-10, -2], outline, p.slope(-5, 5, c0))
          // The sign also flips the tilt, so the eye holes slant as mirror images.
          for (const side of [-1, 1]) fill(ellipse(p.ctx, 4.5 * side, 0, 2.6, 1.6, 0.3 * side), PROP_INK)
          for (const [x, y] of [
            [-7, -2.6],
            [-2, -3.4],
            [2, -3.4],
            [7, -2.6],
          ] as const) {
            p.dot(x, y, 0.8, c1)
          }
        })
      },
      pixel({ box }, bob, [c0, c1, c2]) {
        box(0, -14, 1, 14, '#6b4423')
        box(-8, -24 + bob, 16, 7, c0)
        box(-5, -22 + bob, 3, 2, '#111111')
        box(2, -22 + bob, 3, 2, '#111111')
        box(-9, -26 + bob, 3, 3, c1)
        box(6, -26 + bob, 3, 3, c2)
      },
    },
  ],
  [
    'egg',
    {
      vector(p, _bob, [c0, c1, c2]) {
        p.shadow(8)
        // Two curves, down the right side and back up the left. Both pull wider near the ground
        // than near the top, which gives the egg its shape.
        const shell = [
          [7, -15, 8, -1, 0, 0],
          [-8, -1, -7, -15, 0, -15],
        ]
        p.body([0, -15], shell, p.ball(0, -7, 9, c0))
        // Halfway down, the shell reaches about 5.6 to each side. The zigzag ends at 4.6, so it
        // stays inside even with its line width.
        p.line([-4.6, -8, -2.4, -10, 0, -8, 2.4, -10, 4.6, -8], c1, 1.6)
        p.bend([-4.8, -4], [[0, -2, 4.8, -4]], c2, 1.6)
        for (const [x, y] of [
          [-2.4, -12],
          [2.4, -12],
          [0, -5.5],
        ] as const) {
          p.dot(x, y, 0.9, c1)
        }
        p.highlight(-2.5, -11, 1.4, 2.4, 0.55)
      },
      pixel({ box, blob }, _bob, [c0, c1, c2]) {
        blob(0, -7, 6, c0)
        box(-5, -8, 10, 2, c1)
        box(-4, -4, 8, 1.5, c2)
        blob(10, -4, 4, c1)
      },
    },
  ],
  [
    'heart',
    {
      vector(p, bob, [c0]) {
        p.pole(14)
        p.frame(0, -22 + bob, 0, () => {
          const beat = 1 + p.swing(0.06, 4)
          // Scales round the frame's origin, in the middle of the heart, so it beats in place. It
          // has to come before the body and the highlight, which both use it.
          p.ctx.scale(beat, beat)
          const shape = [
            [-11, -1, -7, -10, 0, -5],
            [7, -10, 11, -1, 0, 7],
          ]
          p.body([0, 7], shape, p.ball(0, -1, 9, c0))
          p.highlight(-4, -4, 1.6, 2.4, 0.55)
        })
      },
      pixel({ box, blob }, bob, [c0, c1]) {
        box(0, -16, 1, 16, '#5a3a3a')
        blob(-3, -26 + bob, 4, c0)
        blob(3, -26 + bob, 4, c0)
        // Fills the heart below its two round lobes with rows that shrink from 13 to 3. Without
        // bob, the last one is box(-1, -20, 3, 1).
        each(6, (row) => box(-6 + row, -25 + row + bob, 13 - 2 * row, 1, c0))
        box(-4, -28 + bob, 2, 2, c1)
      },
    },
  ],
  [
    'star',
    {
      vector(p, bob, [c0, c1]) {
        p.pole(16)
        p.frame(0, -22 + bob, p.swing(0.1, 1), () => {
          // The glow comes first, so that it lies behind the star and doesn't wash out its
          // colours.
          p.glow(0, 0, 10, c1, 0.45, 0.15)
          p.star(0, 0, 7, 3, p.ball(0, 0, 7, c0))
          atOpacity(p.ctx, 0.35, () => fill(polygon(p.ctx, [0, -6, 0, 0, 5.5, -2]), '#ffffff'))
        })
      },
      pixel({ box }, bob, [c0, c1, c2]) {
        box(0, -18, 1, 18, '#6b4423')
        each(5, (point) => {
          // The quarter turn back puts the first point at the top, since angle 0 points right.
          // Without bob, its box is at (-1, -30).
          const angle = angleOf(point, 5) - Math.PI / 2
          box(5 * Math.cos(angle) - 1, -25 + 5 * Math.sin(angle) + bob, 3, 3, point % 2 ? c0 : c2)
        })
        box(-1, -25 + bob, 3, 3, c1)
      },
    },
  ],
  [
    'snow',
    {
      vector(p, _bob, [, c1]) {
        const [white, coal] = ['#f6faff', '#23262f']
        p.shadow(9)
        p.disc(0, -7, 7.5, p.ball(0, -7, 8, white))
        p.disc(0, -18, 5.2, p.ball(0, -18, 6, white))
        p.box(2.5, -13, 2.5, 6, 0.8, c1)
        // The scarf's loop comes after both balls and its hanging end, so it covers the neck and
        // the top of that end.
        p.body(
          [-5, -14.5],
          [
            [0, -11.5, 5, -14.5],
            [5, -12.5],
            [0, -9.5, -5, -12.5],
          ],
          c1,
        )
        for (const side of [-1, 1]) p.dot(1.8 * side, -19.5, 0.8, PROP_INK)
        for (const y of [-8.5, -5]) p.dot(0, y, 0.8, PROP_INK)
        fill(polygon(p.ctx, [0, -18, 5, -17, 0, -16.6]), '#ff8a3a')
        // The brim and then the hat cover the top of the head, so both must follow it.
        p.box(-5.5, -23.5, 11, 1.8, 0.6, coal)
        p.box(-3.5, -29, 7, 5.6, 0.8, coal)
      },
      pixel({ box, blob }, _bob, [, c1]) {
        const [white, coal] = ['#f6faff', '#23262f']
        blob(0, -6, 7, white)
        blob(0, -16, 5, white)
        box(-2, -18, 1.5, 1.5, coal)
        box(1, -18, 1.5, 1.5, coal)
        box(0, -16, 3, 1, '#ff8a3a')
        box(-5, -13, 10, 2, c1)
        box(-5, -21, 10, 1.5, coal)
        box(-3, -25, 6, 4, coal)
      },
    },
  ],
  [
    'flower',
    {
      vector(p, bob, [c0, , c2]) {
        p.bend([0, 0], [[-2, -7, 0, -13]], '#3f8f3a', 1.5)
        p.oval(-3, -5, 3, 1.3, '#5cb85c', -0.6)
        // The head turns steadily, once in about 21 seconds, starting from an angle set by the
        // seed. The stem and leaf are outside the frame and stay still.
        p.frame(0, -14 + 0.3 * bob, 0.3 * p.time + p.seed, () => {
          each(6, (petal) =>
            p.frame(0, 0, angleOf(petal, 6), () => p.oval(0, -3.6, 2, 3.4, p.ball(0, -3.6, 3.4, c0))),
          )
          p.disc(0, 0, 2, p.ball(0, 0, 2, c2))
        })
      },
      pixel({ box, blob, time }, bob, [c0, c1, c2]) {
        box(0, -12, 1, 12, '#4caf50')
        each(5, (petal) => {
          // Only the positions of the petals go round. A blob needs no turning of its own.
          const angle = angleOf(petal, 5) + 0.3 * time
          blob(3 * Math.cos(angle), -14 + 3 * Math.sin(angle) + 0.3 * bob, 2.2, c0)
        })
        blob(0, -14, 1.6, c2)
        blob(8, -4, 3, c1)
      },
    },
  ],
  [
    'cake',
    {
      vector(p, _bob, [c0, c1, c2]) {
        p.shadow(10)
        p.box(-8, -10, 16, 10, 2, p.slope(-10, 0, c0))
        p.box(-6, -17, 12, 7, 2, p.slope(-17, -10, c1))
        // Four arcs of icing, each 4 wide, join end to end from x = -8 to 8. The first bends
        // towards (-6, -5) and ends at (-4, -9), so it hangs down to y = -7 at its middle.
        const scallops = [0, 1, 2, 3].map((scallop) => {
          const x = -8 + 4 * scallop
          return [x + 2, -5, x + 4, -9]
        })
        p.bend([-8, -9], scallops, c2, 1.6)
        for (const x of [-3, 0, 3]) {
          p.box(x - 0.7, -21, 1.4, 4, 0.5, '#ffffff')
          p.glow(x, -22.5, 3, '#ffe08a', 0.45, 0.15)
          // Only the height of the flame flickers. The candle's x shifts the phase, so the three
          // flames don't move together.
          fill(ellipse(p.ctx, x, -22.5, 0.9, 1.6 * (1 + p.swing(0.2, 9, x))), '#ffb02e')
        }
      },
      pixel({ box }, bob, [c0, c1, c2]) {
        box(-7, -10, 14, 10, c0)
        box(-7, -10, 14, 2, c2)
        box(-5, -16, 10, 6, c1)
        for (const x of [-3, 0, 3]) {
          box(x, -20, 1, 4, '#ffffff')
          // The bob moves just the flames, at less than half its strength. The cake stands still.
          box(x, -22 + 0.4 * bob, 1, 2, '#ffb02e')
        }
      },
    },
  ],
])
