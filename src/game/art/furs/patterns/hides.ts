/*
 * Works out one colour for one point of the fur, and draws nothing itself. The tiled patterns
 * first find the row or cell around the point, then use the distance from its middle to blend or
 * choose colours. Others compare a wave, an ellipse or a cell's hash with a limit. No pattern
 * keeps state between calls, so points can be computed in any order; `chameleon` alone also
 * depends on an imported hue.
 */
import { chameleonHue } from '#game/art/furs/chameleon.ts'
import {
  cellHash,
  cycle,
  fastHypot,
  fbmNoise,
  headPolar,
  hslToRgb,
  mixRgb,
  type PatternArt,
  ramp,
  smoothStep,
  voronoiEdge,
  white,
} from '#game/art/furs/patternKit.ts'
import { fraction } from '#game/model/numbers.ts'

/** Patterns such as scales, feathers and spots. */
export const hides = {
  /** A mermaid's scales in mother-of-pearl, with a light that glides over them. */
  pearlsea([deep = white, teal = white, pearl = white, violet = white], x, y, time) {
    const place = (y + 48) / 5
    // Odd rows shift by 3, half a scale's width, so that the scales interlock. At y = -43 the row
    // is 1, and x = 0 gives 0, the middle of a scale; at y = -48 the row is 0, and the same x
    // gives -3, its edge.
    const across = 6 * fraction((Math.floor(place) % 2 ? x + 3 : x) / 6) - 3
    const radius = fastHypot(0.85 * across, 1.25 * 5 * fraction(place))
    const shimmer = ramp([teal, pearl, violet], 0.18 * radius + 0.08 * time)
    const scale = mixRgb(deep, shimmer, smoothStep(3.2, 0.2, radius))
    const rimmed = mixRgb(scale, pearl, 0.8 * smoothStep(0.35, 0.05, Math.abs(radius - 2.8)))
    const light = (x - 8 * Math.sin(0.7 * time)) ** 2 + (y + 25) ** 2
    return mixRgb(rimmed, white, 0.45 * Math.exp(-light / 18))
  },

  /** Waving strands in pastel colours, with a twinkle here and there. */
  unicornmane([, ...strands], x, y, time) {
    const [column, row] = [Math.floor(x / 4), Math.floor(y / 4)]
    // Swapping the arguments gives a second hash, so that the twinkling cells don't all flash
    // together.
    if (cellHash(column, row) > 0.94 && Math.sin(4 * time + 8 * cellHash(row, column)) > 0.45) {
      return white
    }
    const strand = 0.22 * x + 0.055 * y + 0.32 * Math.sin(0.2 * y + 1.4 * time) + 0.08 * time
    // The shine is computed from `strand`, so its fine lines bend along with the colours.
    const shine = 0.28 * (0.5 + 0.5 * Math.sin(25 * strand + 2 * time))
    return mixRgb(ramp(strands, strand), white, shine)
  },

  /** A reptile's plates. The glowing seams between them pulse at different times. */
  fossilhide([dark = white, green = white, light = white, seam = white], x, y, time) {
    const { edge, id } = voronoiEdge(x + 0.4 * Math.sin(0.4 * time), y, 7)
    const grain = fbmNoise(0.3 * x, 0.3 * y)
    const plate = mixRgb(mixRgb(dark, green, 0.25 + 0.65 * grain), light, 0.35 * smoothStep(0.55, 0.9, grain))
    // The plate's id shifts the phase. The factor stays between 0.6 and 0.9, so a seam dims but
    // never goes out.
    return mixRgb(plate, seam, smoothStep(0.85, 0.12, edge) * (0.75 + 0.15 * Math.sin(1.5 * time + 5 * id)))
  },

  /** Rows of feathers with pale shafts. */
  macaw(colours, x, y, time) {
    const [, , gold = white, red = white] = colours
    const place = (y + 50) / 4
    const row = Math.floor(place)
    const feather = (row % 2 ? x + 2.5 : x) / 5
    const across = 5 * fraction(feather) - 2.5
    const down = 4 * fraction(place)
    const radius = fastHypot(0.8 * across, 1.4 * (down - 1.2))
    // Only the gaps between feathers turn red, and only in every fifth row. This must come before
    // the vane's colour is chosen.
    if (radius > 2.2 && row % 5 === 0) return red
    const vane = cycle(colours.slice(0, 4), Math.floor(feather) + row)
    const colour = mixRgb(vane, gold, 0.25 * smoothStep(2.5, 0, radius))
    const isShaft = Math.abs(across - 0.35 * Math.sin(2 * down + 2 * time)) < 0.18
    return isShaft ? mixRgb(colour, white, 0.45) : colour
  },

  /** Blotches in the colour of the sky. */
  chameleon(_colours, x, y, time) {
    const mottle = fbmNoise(0.12 * x + 0.3 * time, 0.12 * y)
    // A mottle of 0.5 keeps the hue as it is; 0.75 adds 15 degrees and gives a lightness of 74.5.
    return hslToRgb(chameleonHue + 60 * (mottle - 0.5), 55, 58 + 22 * mottle)
  },

  /** A fish's scales, whose colours run down the rows. */
  scales([one = white, two = white, three = white, gap = white], x, y, time) {
    const row = Math.floor(y / 3.4)
    const across = row % 2 ? x + 2.2 : x
    const middle = 4.4 * Math.round(across / 4.4)
    // Each scale is centred on the bottom edge of its row, so the gap colour appears in the upper
    // corners, up to about 4 units away.
    const distance = fastHypot(across - middle, y - 3.4 * row - 3.4)
    const colour = ramp([one, two, three], 0.08 * row + 0.35 * time + 0.02 * middle)
    return distance > 3.2
      ? mixRgb(colour, gap, 0.6)
      : mixRgb(colour, white, 0.25 * smoothStep(2.5, 0, distance))
  },

  /** Freckles, most of them on the cheeks. */
  freckles([pale = white, freckle = white, warm = white], x, y) {
    const cheek = Math.exp(-((Math.abs(x) - 7) ** 2 + (y + 16) ** 2) / 18)
    // The limit drops from 0.93 to 0.58 at the middle of a cheek, (±7, -16), so more cells pass
    // there.
    return cellHash(Math.floor(1.2 * x), Math.floor(1.2 * y)) > 0.93 - 0.35 * cheek
      ? freckle
      : mixRgb(pale, warm, 0.5 * smoothStep(-2, 4, y))
  },

  /** Dark feet, flanks and top of the head. */
  socks([pale = white, dark = white], x, y) {
    // Taking the maximum keeps overlapping areas from adding up to more than the full dark colour.
    const share = Math.max(smoothStep(-5, -1, y), smoothStep(-36, -42, y), smoothStep(9, 13, Math.abs(x)))
    return mixRgb(pale, dark, share)
  },

  /** A fawn's spots. */
  spots([coat = white, spot = white, dark = white], x, y) {
    const [column, row] = [Math.floor(x / 5), Math.floor(y / 5)]
    const chance = cellHash(column, row)
    // With hashes from 0 to 1, the middle lies 1.5 to 3.5 units into the cell. A spot's radius is
    // 1.3, so it stays inside its cell and the neighbours needn't be checked.
    const distance = fastHypot(
      x - 5 * (column + 0.3 + 0.4 * chance),
      y - 5 * (row + 0.3 + 0.4 * cellHash(row, column)),
    )
    return distance < 1.3 && chance > 0.25 && y > -40 ? spot : mixRgb(coat, dark, 0.4 * smoothStep(-14, 0, y))
  },

  // Bends upright stripes with a slow sine over y. The limit of 0.45 leaves about 35% of each wave
  // to the stripe.
  zebra([coat = white, stripe = white], x, y) {
    return Math.sin(0.7 * x + 2.2 * Math.sin(0.3 * y) + 0.15 * y) > 0.45 ? stripe : coat
  },

  /** A large orchid on the hero's head. */
  petals([pale = white, petal = white, heart = white], x, y) {
    const { angle, radius } = headPolar(x, y)
    // Test the heart first: between two petals the outline shrinks to 2.6, which is less than the
    // heart's radius of 4.
    if (radius < 4) return heart
    return radius < 13 * (0.6 + 0.4 * Math.cos(5 * angle)) ? mixRgb(petal, pale, radius / 13) : pale
  },

  /** A dark coat with a white breast. */
  tuxedo([coat = white, breast = white, trousers = white], x, y) {
    // Two overlapping ellipses. The lower one reaches y = 0, so it has to be tested before the
    // trousers, which start at -2.
    const isBreast = (x / 5.5) ** 2 + ((y + 8) / 8) ** 2 < 1 || (x / 6) ** 2 + ((y + 16) / 4) ** 2 < 1
    if (isBreast) return breast
    return y > -2 ? trousers : coat
  },
} satisfies Record<string, PatternArt>
