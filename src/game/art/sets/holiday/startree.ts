/*
 * Paints a decorated pine as the costume, with a star floating above the head. The helper tier
 * traces one jagged layer, and front and sil stack three of them from the top down, each covering
 * the lower edge of the one before. The pixel methods build the same three layers from rows of
 * cells. Lights are drawn after the branches, and time decides which of them are lit. item and
 * extras both centre on a height of -40, so the star and its glow have to be moved together.
 */
import { fillCircle, fillRectColor, fillStarPath } from '#game/art/paint/artPrimitives.ts'
import { ellipse, fill, fillStroke, line, polygon, withTransform } from '#game/art/paint/paths.ts'
import { facingFactors, mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet } from '#game/art/sets/setKit.ts'

const { c, lc, d, a, b } = coloursOfSet('startree')
const garland = ['#ffd23a', '#ff6a8a', '#8ad8ff'] as const
const unlit = '#2a4a3a'
const gold = '#ffd23a'

/** Traces the outline of one tier of the pine: its tip, and a jagged lower edge from `-half` to `half`. */
function tier(ctx: CanvasRenderingContext2D, top: number, base: number, half: number, jag: number, sc = 1) {
  // Seven points run along the lower edge in steps of a third of half, and the odd ones hang lower
  // by jag. With half = 6 and sc = 1, x goes -6, -4, -2, 0, 2, 4, 6. Since sc multiplies x alone,
  // the tier narrows without losing height.
  const edge = Array.from({ length: 7 }, (_, point) => [
    sc * half * (point / 3 - 1),
    base + (point % 2 ? jag : 0),
  ])
  return polygon(ctx, [0, top, ...edge.flat()])
}

export const startree: SetArt = {
  front(ctx, time) {
    for (let at = 0; at < 3; at++) {
      // The tips lie at -17, -11.5 and -6 and the bases at -11, -5.5 and 0, so each tier starts
      // half a unit above the previous base and no gap opens between them.
      fill(tier(ctx, -17 + 5.5 * at, -11 + 5.5 * at, 6 + 2 * at, 1.4), at === 1 ? lc : c)
    }
    for (let light = 0; light < 9; light++) {
      const along = light / 8
      const isLit = Math.sin(5 * time + 1.3 * light) > 0
      // The sine winds the garland from side to side on its way down, and the growing factor
      // widens its swings along with the tree.
      const x = Math.sin(9 * along) * (4 + 6 * along)
      fillCircle(ctx, x, -15 + 14 * along, 0.65, isLit ? garland[light % 3]! : unlit)
    }
    for (const [x, y, colour] of [
      [-5, -6, b],
      [4, -10, a],
      [6, -2, '#4a8ae8'],
    ] as const) {
      fillCircle(ctx, x, y, 1.3, colour)
      fillCircle(ctx, x - 0.4, y - 0.4, 0.4, '#ffffff')
    }
  },

  pixFront(plot, time) {
    for (let at = 0; at < 3; at++) plot(-2 - 2 * at, -12 + 4 * at, 4 + 4 * at, 4, at === 1 ? lc : c)
    const frame = Math.floor(4 * time)
    for (let light = 0; light < 7; light++) {
      const x = Math.round(Math.sin(1.3 * light) * (2 + 0.6 * light))
      // Colour and blinking both repeat every three lights, so lights of one colour go dark
      // together: at frame 0 these are 0, 3 and 6.
      const isLit = (frame + light) % 3 !== 0
      plot(x, Math.round(-11 + 1.5 * light), 1, 1, isLit ? garland[light % 3]! : unlit)
    }
    plot(-4, -5, 2, 2, b)
    plot(3, -8, 2, 2, a)
  },

  sil(ctx, time, facing) {
    const { sc } = facingFactors(facing)
    for (let at = 0; at < 3; at++) {
      const half = 10 + 4 * at
      fillStroke(tier(ctx, -24 + 8 * at, -14 + 8 * at, half, 1.5, sc), at === 1 ? lc : c)
      for (let light = 0; light < 4; light++) {
        // The four lights are spread evenly, ending 2 units inside the tier's corners and one unit
        // above its base. For the first tier, where half is 10, x is -8, -2.67, 2.67 and 8 before
        // sc is applied.
        const [x, y] = [sc * (half - 2) * ((2 * light) / 3 - 1), -15 + 8 * at]
        const isLit = Math.sin(5 * time + light + 2 * at) > 0
        fillCircle(ctx, x, y, 1.8, isLit ? [a, b, '#68ddff', '#fff4c8'][light]! : d)
        if (isLit) fillCircle(ctx, x - 0.45, y - 0.45, 0.65, '#ffffff')
      }
    }
  },

  pixSil(plot, time, facing, shade) {
    const { row, pt } = mirrorPlot(plot, facing)
    for (let at = 0; at < 3; at++) {
      const top = -18 + 6 * at
      // Tiers are 6 rows apart but 7 rows high, so the last row of one shares its height with the
      // first row of the next. The narrow tip drawn there leaves the darker row visible on both
      // sides, as a shadow.
      for (let y = 0; y < 7; y++) {
        // The test for the middle tier comes first, so that tier keeps one colour and gets no dark
        // last row.
        const colour = at === 1 ? lc : y === 6 ? shade(c, -0.25) : c
        row(top + y, 2 + Math.round(y * (1.4 + 0.4 * at)), colour)
      }
      for (const light of [-1, 0, 1]) {
        const isLit = Math.sin(5 * time + light + 2 * at) > 0
        // The middle light, 0, is falsy and takes b when lit, while the two outer ones take a.
        pt(light * (5 + 3 * at), top + 5, isLit ? (light ? a : b) : '#5a3a1a', 2)
      }
    }
  },

  item(ctx, time, pixel, plot) {
    const y = -40 + 1.2 * Math.sin(2 * time)
    if (pixel) {
      plot(-1, y - 5, 3, 3, gold)
      plot(-5, y - 2, 11, 3, gold)
      plot(-3, y + 1, 7, 2, gold)
      plot(-4, y + 3, 3, 2, gold)
      plot(2, y + 3, 3, 2, gold)
      plot(0, y - 1, 1, 1, '#ffffff')
      const twinkles = [
        [-7, 0],
        [7, 0],
        [0, -8],
        [0, 6],
      ] as const
      // The twinkle visits the four points in turn, one per frame. This relies on time not being
      // negative, because a negative remainder would find no entry in the table.
      const [aside, above] = twinkles[Math.floor(4 * time) % 4]!
      plot(aside, y + above, 1, 1, '#ffffff')
      return
    }
    for (let ray = 0; ray < 8; ray++) {
      // Eight rays stand an eighth of a turn apart and rotate together. They begin at radius 6,
      // just outside the star's points at 5.5.
      const angle = 0.8 * time + (ray * Math.PI) / 4
      const [dx, dy] = [Math.cos(angle), Math.sin(angle)]
      line(polygon(ctx, [6 * dx, y + 6 * dy, 9.5 * dx, y + 9.5 * dy], false), 'rgba(255,230,120,.6)', 0.6)
    }
    ctx.fillStyle = gold
    fillStarPath(ctx, 0, y, 5.5, 2.4)
    // This outlines the large star, whose path is still current, so it must come before the
    // smaller highlight replaces that path.
    ctx.stroke()
    ctx.fillStyle = '#fff6c0'
    fillStarPath(ctx, -0.5, y - 0.5, 2.6, 1.1)
  },

  extras({ time, glowAt, orbitAround, sparkleAt }) {
    const pulse = 0.5 + 0.5 * Math.sin(3 * time)
    glowAt(0, -40, 9 + 3 * pulse, 'rgba(255,230,120,.55)')
    // pulse runs from 0 to 1, so the ring breathes between 9 and 11 in time with the glow.
    const ring = 9 + 2 * pulse
    orbitAround(8, ring, ring, 0.4, -40, (x, y) => sparkleAt(x, y, 1, '#fff6c0'))
  },

  trail(ctx, x, y, size, serial, time, age) {
    // Every fourth parcel is gold itself, so it gets a ribbon in b; a gold ribbon would vanish on
    // it.
    const isYellow = serial % 4 === 3
    const ribbon = isYellow ? b : gold
    withTransform(ctx, x, y + 8 * age, 0.4 * Math.sin(2 * time + serial), () => {
      // After this scaling the parcel is drawn in its own units, from -1 to 1, and size needs no
      // further mention.
      ctx.scale(size, size)
      fillRectColor(ctx, -1, -1, 2, 2, [b, lc, '#4a8ae8', gold][serial % 4]!)
      fillRectColor(ctx, -0.2, -1, 0.4, 2, ribbon)
      fillRectColor(ctx, -1, -0.2, 2, 0.4, ribbon)
      for (const side of [-1, 1]) fill(ellipse(ctx, 0.5 * side, -1.2, 0.5, 0.3, -0.4 * side), ribbon)
    })
  },
}
