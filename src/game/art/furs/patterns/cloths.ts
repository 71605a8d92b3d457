/*
 * Computes cloth and paper patterns one point at a time: each function takes the fur's colours and
 * a position, and returns the colour there. Some also use the time in seconds to move. Randomness
 * comes from hashes of cell numbers, so the same input gives the same colour. Colours missing from
 * a fur's list mostly default to white.
 */
import {
  accent,
  cellHash,
  cycle,
  fastHypot,
  fbmNoise,
  linearRamp,
  mixRgb,
  type PatternArt,
  type Rgb,
  smoothStep,
  white,
} from '#game/art/furs/patternKit.ts'
import { fraction } from '#game/model/numbers.ts'

const black: Rgb = [0, 0, 0]

/** Patterns from cloth and paper: stripes, checks and flags. */
export const cloths = {
  houndstooth([ground = white, tooth = white, glint = white], x, y) {
    const [u, v] = [4 * fraction(x / 4), 4 * fraction(y / 4)]
    // Compares with 0 rather than 1, because `%` gives -1 for negative odd numbers.
    const isOdd = (Math.floor(x / 4) + Math.floor(y / 4)) % 2 !== 0
    // An odd square is a tooth above its diagonal; an even one has a small corner square and a
    // slanted stripe. In an even square, u 3 and v 1 differ by 2, so that point is in the stripe.
    const isTooth = isOdd ? u + v < 4 : (u < 2 && v < 2) || (u - v > 1 && u - v < 2.2)
    if (isTooth) return tooth
    return u + v > 6.4 ? glint : ground
  },

  diagonal([upper = white, lower = white, seam = white], x, y) {
    // The seam is where this is 0, for example at x 0 and y -20.
    const side = x + 0.6 * y + 12
    if (Math.abs(side) < 0.8) return seam
    return side > 0 ? lower : upper
  },

  /** Paper squares that rise and blink. */
  confetti(colours, x, y, time) {
    // Adding time to y moves the squares up, by 6 units per second.
    const [column, row] = [Math.floor(x / 2.6), Math.floor((y + 6 * time) / 2.6)]
    const chance = cellHash(column, row)
    // The hash also sets the phase, so squares blink out of step, each shown for 45% of its cycle.
    if (fraction(7 * chance + 0.9 * time) < 0.45) {
      return accent(colours, Math.floor(chance * (colours.length - 1)))
    }
    return mixRgb(colours[0] ?? white, white, 0.5 * smoothStep(0.97, 1, cellHash(3 * column, row)))
  },

  /** Rows of pennants that slide back and forth. */
  bunting(colours, x, y, time) {
    const place = (y + 50) / 7
    const row = Math.floor(place)
    // Odd rows slide left and even rows slide right.
    const pennant = (x + (row % 2 ? 6 : -6) * time) / 5
    const down = place - row
    // A pennant is widest at the top of its row and narrows to a point at 0.85, which leaves a gap
    // below.
    const isPennant = down < 0.85 && 2 * Math.abs(fraction(pennant) - 0.5) < 1 - down / 0.85
    return isPennant ? accent(colours, Math.floor(pennant) + row) : (colours[0] ?? white)
  },

  /** A waving flag with stripes and stars. */
  flag([red = white, pale = white, canton = white], x, y, time) {
    const wind = 0.4 * x - 4 * time
    const height = y + 1.6 * Math.sin(wind)
    let colour = Math.floor(height / 3) % 2 ? red : pale
    if (x < -1 && height < -30) {
      colour = cellHash(Math.floor(x / 2.5), Math.floor(height / 2.5)) > 0.6 ? white : canton
    }
    // The brightness follows the wave, between 0.7 and 1.
    return mixRgb(black, colour, 0.85 + 0.15 * Math.sin(wind + 1.2))
  },

  /** A yellow diamond on green, with a blue disc in it. */
  rhombus([field = white, diamond = white, disc = white], x, y, time) {
    const size = 1 + 0.08 * Math.sin(2 * time)
    const height = y + 19
    // The disc lies inside the diamond, so it has to be tested first.
    if (fastHypot(x, height) < 6) {
      return Math.abs(height - 1.5 * Math.sin(0.4 * x + 1.5 * time)) < 0.9 ? white : disc
    }
    return Math.abs(x) / (11 * size) + Math.abs(height) / (16 * size) < 1 ? diamond : field
  },

  /** Wavy ribbons that rise. */
  ribbon(colours, x, y, time) {
    // The time term lifts the ribbons by 1.8 units per second, since one ribbon is 4 units tall.
    const place = (y + 1.6 * Math.sin(0.7 * x + 3 * time)) / 4 + 0.45 * time
    return fraction(place) < 0.14 ? white : cycle(colours, Math.floor(place))
  },

  /** Pinstriped velvet with a sheen. */
  velvet([dark = white, nap = white, gold = white], x, y, time) {
    const cloth = mixRgb(dark, nap, 0.5 * fbmNoise(0.5 * x, 0.5 * y))
    const striped = fraction(x / 4) < 0.1 ? mixRgb(cloth, gold, 0.7) : cloth
    // This peaks at 0.5 once every 60 units. Only values above 0.44 shine, which makes a band 7.2
    // units wide that moves right at 9 units per second.
    const sheen = Math.abs(fraction((x + 0.3 * y - 9 * time) / 60) - 0.5)
    return mixRgb(striped, gold, 0.7 * smoothStep(0, 0.06, sheen - 0.44))
  },

  // The first colour lies at y -44 and above, the last at y 2 and below.
  ombre: (colours, _x, y) => linearRamp(colours, (y + 44) / 46),

  polka(colours, x, y) {
    const row = Math.floor(y / 5)
    // Odd rows shift by half a cell, so the dots are staggered.
    const place = (row % 2 ? x + 2.5 : x) / 5
    const isDot = fastHypot(5 * fraction(place) - 2.5, 5 * fraction(y / 5) - 2.5) < 1.5
    return isDot ? accent(colours, (Math.floor(place) + row) & 1) : (colours[0] ?? white)
  },

  checker([odd = white, even = white], x, y) {
    return (Math.floor(x / 4) + Math.floor(y / 4)) % 2 ? odd : even
  },

  stripesV: (colours, x) => cycle(colours, Math.floor((x + 40) / 3)),

  // Bands are 1.8 units wide and repeat every 6; a single band is a 60% blend, and the full third
  // colour appears just where two cross.
  plaid([ground = white, band = white, crossing = white], x, y) {
    const [isAcross, isDown] = [fraction(x / 6) < 0.3, fraction(y / 6) < 0.3]
    if (isAcross && isDown) return crossing
    return isAcross || isDown ? mixRgb(ground, band, 0.6) : ground
  },

  // The halves blend over 1.6 units around the middle.
  split: ([left = white, right = white], x) => mixRgb(left, right, smoothStep(-0.8, 0.8, x)),

  /** A turkey's wavy bands. */
  bands: (colours, x, y) => cycle(colours, Math.floor((y + 50) / 4 + 0.6 * Math.sin(0.5 * x))),

  // x + y is constant along a diagonal, so the stripes slant; each colour takes half of every 6
  // units.
  candystripe: ([pale = white, stripe = white], x, y) => (fraction((x + y) / 6) < 0.5 ? pale : stripe),
} satisfies Record<string, PatternArt>
