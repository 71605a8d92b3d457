/*
 * Paints an orchid costume in two styles: as canvas paths, and as coloured cells handed to a plot
 * callback. The front shows scallops and a white bloom, the silhouette a fan of five petals over a
 * hanging fringe, and the item a pair of stained-glass wings. Both silhouettes read the same petal
 * angles, while the two wing versions share the glass colours but build their shapes separately.
 * Nothing is stored between calls; motion comes from sines of the time passed in.
 */
import { fillCircle, fillGlow, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  atOpacity,
  curve,
  ellipse,
  fill,
  fillStroke,
  line,
  polygon,
  withTransform,
} from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet } from '#game/art/sets/setKit.ts'

const { c, lc, d, b } = coloursOfSet('orchid')
const glass = ['#ff8a1a', '#ffd23a', '#c84ab8', '#5ad8ff', '#ff5a8a'] as const
const lead = '#1a1020'

/** The directions of the five large petals, fanned out from the nape. */
const petalAngles = [-2, -1, 0, 1, 2].map((place) => -Math.PI / 2 + 0.72 * place)

export const orchid: SetArt = {
  front(ctx, time) {
    for (let row = 0; row < 4; row++) {
      for (let j = -2; j <= 2; j++) {
        // Odd rows shift by 2, half the spacing of 4, so each scallop sits between two of the row
        // above. The arc from 0 to π is the lower half, because y grows downwards.
        const scallop = ellipse(ctx, 4 * j + 2 * (row % 2), -15 + 3.6 * row, 2.6, 2, 0, 0, Math.PI)
        fill(scallop, row % 2 ? lc : c)
        line(ctx, d, 0.3)
      }
    }
    const bloom = [
      [5, -11, 4, -4, 0, -3],
      [-4, -4, -5, -11, 0, -12],
    ]
    fill(curve(ctx, [0, -12], bloom), '#ffffff')
    for (let dot = 0; dot < 5; dot++) fillCircle(ctx, dot - 2, -7 + 0.6 * Math.abs(dot - 2), 0.4, d)
    fill(ellipse(ctx, 0, -9.6, 1, 1.6), b)
    atOpacity(ctx, 0.5 + 0.25 * (1 + Math.sin(2 * time)), () => fillCircle(ctx, 5, -13, 0.8, '#ffffff'))
  },

  pixFront(plot) {
    for (let row = 0; row < 5; row++) {
      for (let j = -3; j <= 3; j++) plot(2 * j + (row % 2) - 1, -12 + 2 * row, 2, 1, row % 2 ? lc : c)
    }
    plot(-2, -9, 4, 6, '#ffffff')
    plot(-1, -9, 2, 2, b)
    plot(-1, -5, 1, 1, d)
    plot(1, -5, 1, 1, d)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    ctx.lineWidth = 1.1
    const breath = 1 + 0.06 * Math.sin(1.5 * time)
    for (const angle of petalAngles) {
      withTransform(ctx, 0, -18, 0, () => {
        // The squeeze for the facing comes before the rotation so that it acts along the screen's
        // x axis. After the rotation it would squash each petal along its own axis instead.
        ctx.scale(sc, 1)
        // The petal is modelled pointing straight up, which is the angle -π/2, so adding π/2 makes
        // the middle petal's rotation zero.
        ctx.rotate(angle + Math.PI / 2)
        ctx.scale(breath, breath)
        const petal = ctx.createLinearGradient(0, 0, 0, -20)
        petal.addColorStop(0, d)
        petal.addColorStop(0.5, c)
        petal.addColorStop(1, lc)
        const sides = [
          [9, -6, 7, -18, 0, -21],
          [-7, -18, -9, -6, 0, 0],
        ]
        fillStroke(curve(ctx, [0, 0], sides), petal)
        line(polygon(ctx, [0, -2, 0, -18], false), 'rgba(255,255,255,.5)', 0.5)
      })
    }
    for (let k = 0; k < 7; k++) {
      const x = (-12 + 4 * k) * sc
      const length = 7 + 3 * (k % 2) + 0.6 * Math.sin(2 * time + k)
      // A quadratic curve reaches halfway to its control point. With a length of 10 the control
      // point lies at y 12, so the scallop hangs down to y 5.
      const scallop = [[x, -2 + 1.4 * length, x + 2.4 * sc, -2]]
      fillStroke(curve(ctx, [x - 2.4 * sc, -2], scallop), k % 2 ? lc : c)
    }
  },

  pixSil(plot, time, facing, shade) {
    const { pt } = mirrorPlot(plot, facing)
    const dark = shade(c, -0.3)
    const longest = 18 + Math.round(Math.sin(1.5 * time))
    for (const angle of petalAngles) {
      const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
      for (let along = 3; along <= longest; along++) {
        // The width follows half a sine wave: 1 at step 3, 3 at step 9 and 0 at step 19. The
        // divisor equals the greatest value of `longest`, so a petal at full stretch ends in a
        // single cell.
        const half = Math.round(3 * Math.sin((Math.PI * along) / 19))
        const colour = along > 14 ? lc : along > 7 ? c : dark
        for (let j = -half; j <= half; j++) {
          // Steps sideways along the perpendicular (-sin, cos). A step of 0.8, less than a cell,
          // leaves fewer holes in slanted petals.
          pt(along * cos - 0.8 * j * sin, -18 + along * sin + 0.8 * j * cos, colour)
        }
      }
    }
    for (let k = 0; k < 7; k++) {
      const length = 5 + 3 * (k % 2)
      for (let n = 0; n < length; n++) {
        const colour = k % 2 || n === length - 1 ? lc : c
        // The strand tapers by one cell every two rows: a length of 5 gives the widths 3, 3, 2, 2,
        // 1.
        pt(-12 + 4 * k, -2 + n, colour, Math.max(1, 3 - Math.floor(n / 2)))
      }
    }
  },

  itemPlacement: { py: -16, s: 1.25 },

  item(ctx, time, pixel, plot) {
    const spread = 0.75 + 0.25 * Math.abs(Math.sin(2.5 * time))
    if (pixel) {
      drawPixelWings(plot, Math.round(14 * spread))
      return
    }
    for (const side of [-1, 1]) {
      withTransform(ctx, 3 * side, -20, 0, () => {
        // A negative x scale mirrors the wing, so `wings` needs to describe the right side only.
        // The spread stays between 0.75 and 1, so the wings never fold shut.
        ctx.scale(side * spread, 1)
        for (const wing of wings) drawGlass(ctx, wing)
        for (const [x, y] of [
          [17, -11],
          [15, -15],
          [11, 11],
        ] as const) {
          fillCircle(ctx, x, y, 0.7, '#ffffff')
        }
      })
    }
    fillGlow(ctx, 0, -22, 10, `rgba(255,220,150,${0.25 + 0.1 * Math.sin(2 * time)})`)
  },

  trail(ctx, x, y, size, serial, time, age) {
    const beat = Math.abs(Math.sin(10 * time + serial))
    const colour = ['#ff8a1a', '#c84ab8', '#5ad8ff'][serial % 3]!
    withTransform(ctx, x + 4 * Math.sin(4 * age + serial), y - 6 * age, 0, () => {
      for (const side of [-1, 1]) {
        const reach = size * beat
        // The extra 0.2 keeps a sliver of wing visible when the beat passes through zero.
        const upper = ellipse(ctx, 0.8 * side * reach, -0.3 * size, 0.8 * reach + 0.2, 0.9 * size, 0.4 * side)
        fill(upper, colour)
        fill(ellipse(ctx, 0.6 * side * reach, 0.6 * size, 0.5 * reach + 0.2, 0.5 * size), colour)
      }
      fillRectColor(ctx, -0.3, -0.8 * size, 0.6, 1.8 * size, lead)
    })
  },
}

/** The outlines of the right forewing and hindwing, which start and end at the shoulder. */
const wings = [
  [
    [6, -18, 20, -20, 19, -10],
    [18, -4, 8, -1, 0, 0],
  ],
  [
    [10, 1, 16, 8, 12, 13],
    [8, 16, 2, 8, 0, 0],
  ],
] as const

/** Draws a wing that looks like a stained-glass window. */
function drawGlass(ctx: CanvasRenderingContext2D, wing: (typeof wings)[number]) {
  ctx.save()
  curve(ctx, [0, 0], wing).clip()
  atOpacity(ctx, 0.85, () => {
    for (let i = 0; i < 5; i++) {
      for (let j = 0; j < 5; j++) {
        // The colour index rises by 1 per column and by 2 per row, modulo 5, so panes that touch
        // along an edge differ in colour, even with odd columns set 2 lower.
        fillRectColor(ctx, 4.4 * i - 1, -22 + 8 * j + 2 * (i % 2), 4.4, 8, glass[(i + 2 * j) % 5]!)
      }
    }
  })
  for (let vein = 0; vein < 6; vein++) {
    const angle = -1.4 + 0.5 * vein
    line(polygon(ctx, [0, 0, 24 * Math.cos(angle), 24 * Math.sin(angle)], false), lead, 0.8)
  }
  ctx.restore()
  // The outline is stroked after the clip is gone, since the clip would cut off the outer half of
  // its width. The panes and veins have replaced the path, so it is built again.
  line(curve(ctx, [0, 0], wing), lead, 1.4)
}

function drawPixelWings(plot: Parameters<SetArt['pixFront']>[0], span: number) {
  for (let y = -36; y <= -9; y++) {
    const isFore = y < -20
    const bow = Math.sin((Math.PI * (isFore ? y + 36 : y + 20)) / (isFore ? 16 : 12))
    const extent = Math.round((isFore ? 1 : 0.7) * span * bow)
    for (let k = 1; k <= extent; k++) {
      // For rows above zero k + y is negative, and a multiple of 5 then leaves -0, which still
      // equals 0, so the diagonal lead lines continue.
      const isLead = k === extent || (k + y) % 5 === 0
      const pane = (Math.floor(k / 4) + Math.floor((y + 36) / 5)) % 5
      const colour = isLead ? lead : glass[pane]!
      plot(3 + k, y, 1, 1, colour)
      // Mirrors about the boundary between cells -1 and 0, hence the -4 opposite the 3: k = 1
      // paints cells 4 and -5.
      plot(-4 - k, y, 1, 1, colour)
    }
  }
}
