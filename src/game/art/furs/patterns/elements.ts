import {
  cellHash,
  cycle,
  fastHypot,
  fbmNoise,
  headPolar,
  linearRamp,
  mixRgb,
  type PatternArt,
  smoothStep,
  voronoiEdge,
  white,
} from '#game/art/furs/patternKit.ts'
import { clamp, fraction } from '#game/model/numbers.ts'

/** Patterns from nature: fire, water, plants and stone. */
export const elements = {
  /** Dark rock, split by veins of lava that rise and pulse. */
  magma([rock = white, shade = white, lava = white, heat = white], x, y, time) {
    const s = y + 1.5 * time
    const vein = Math.abs(
      Math.sin(0.33 * x + 1.8 * Math.sin(0.21 * s)) * Math.sin(0.29 * s - 1.4 * Math.sin(0.17 * x)),
    )
    const pulse = 0.5 + 0.5 * Math.sin(2.6 * time + 0.2 * x)
    const ground = mixRgb(rock, shade, 0.5 + 0.2 * Math.sin(0.11 * x + 0.07 * y))
    return mixRgb(ground, mixRgb(lava, heat, pulse), 1 - smoothStep(0.06, 0.32 + 0.2 * pulse, vein))
  },

  /** Strokes of ink, washed out towards the feet. */
  inkwash([paper = white, ink = white, wash = white], x, y) {
    const stroke = Math.sin(0.8 * y + 5 * fbmNoise(0.15 * x, 0.15 * y))
    return mixRgb(linearRamp([paper, wash], (y + 47) / 60), ink, 0.85 * smoothStep(0.7, 0.95, stroke))
  },

  /** Flames that lick upwards, brightest at the top. */
  flame(colours, x, y, time) {
    return linearRamp(
      colours,
      0.999 * clamp(1.4 * fbmNoise(0.28 * x, 0.16 * y + 3.2 * time) - (y + 47) / 70, 0, 1),
    )
  },

  /** Leaves in drifting waves. */
  verdant(colours, x, y, time) {
    const wave = Math.sin(0.55 * y + 1.8 * Math.sin(0.35 * x + 1.1 * time) - 0.9 * time)
    return linearRamp(colours, 0.5 * (0.5 + 0.5 * wave) + (y + 47) / 120)
  },

  /** Stalks that sway in the wind. */
  wheat(colours, x, y, time) {
    const stalk = Math.sin(0.9 * x + 0.45 * y + 2 * Math.sin(0.18 * y + 2.2 * time))
    return linearRamp(colours, 0.8 * (0.5 + 0.5 * stalk) + (y + 47) / 200)
  },

  /** Dark poison with glowing contours. */
  venom([dark = white, murk = white, glow = white], x, y, time) {
    const depth = fbmNoise(0.14 * x + 0.35 * time, 0.14 * y - 0.25 * time)
    const contour = smoothStep(0.04, 0, Math.abs(depth - 0.52)) * (0.6 + 0.4 * Math.sin(4 * time))
    return mixRgb(mixRgb(dark, murk, depth), glow, contour)
  },

  /** Cracked stone mended with gold, and a light that runs along the cracks. */
  kintsugi([dark = white, stone = white, gold = white], x, y, time) {
    const shine = 0.6 * (0.5 + 0.5 * Math.sin(0.35 * (x + y) - 3.5 * time))
    return mixRgb(
      mixRgb(dark, stone, 0.6 * fbmNoise(0.3 * x, 0.3 * y)),
      mixRgb(gold, white, shine),
      smoothStep(0.9, 0.2, voronoiEdge(x, y, 7).edge),
    )
  },

  /** Waves that roll down, with foam on each. */
  tide([deep = white, shallow = white, foam = white], x, y, time) {
    const wave = fraction((y + 2 * Math.sin(0.42 * x + 2.1 * time)) / 5 - 0.35 * time)
    return wave < 0.12 ? mixRgb(foam, white, 0.6) : mixRgb(deep, shallow, wave)
  },

  /** A frost crystal that grows from the middle of the head every four seconds. */
  crystal([frost = white, rime = white, ice = white], x, y, time) {
    const { angle, radius } = headPolar(x, y)
    const ray = Math.abs(Math.cos(3 * angle))
    const reach = 32 * fraction(time / 4)
    const isArm = ray > 0.92 || (ray > 0.55 && fraction(radius / 3) < 0.25)
    return isArm && radius < reach
      ? mixRgb(ice, white, smoothStep(reach, reach - 4, radius))
      : mixRgb(frost, rime, fbmNoise(0.3 * x, 0.3 * y))
  },

  /** Leaves that sway as they fall. */
  leaves(colours, x, y, time) {
    const [above = white, below = white] = colours
    const fallen = y - 5 * time
    const [column, row] = [Math.floor(x / 6), Math.floor(fallen / 6)]
    const chance = cellHash(column, row)
    if (chance > 0.3) {
      const across = x - 6 * (column + 0.5) - 1.5 * Math.sin(2 * time + 6 * chance)
      const down = fallen - 6 * (row + 0.5)
      const [cos, sin] = [Math.cos(6 * chance), Math.sin(6 * chance)]
      const [along, aside] = [(across * cos - down * sin) / 2.4, (across * sin + down * cos) / 1.2]
      if (along * along + aside * aside < 1) return cycle(colours.slice(2), Math.floor(10 * chance))
    }
    return linearRamp([above, below], (y + 47) / 52)
  },

  /** Wobbling bubbles, one rising in each column. */
  bubbles([above = white, below = white, rim = white], x, y, time) {
    const water = linearRamp([above, below], (y + 47) / 52)
    const column = Math.floor(x / 5)
    const chance = cellHash(column, 11)
    const distance = fastHypot(
      x - 5 * (column + 0.5) - Math.sin(3 * time + 9 * chance),
      y - 4 + 56 * fraction(chance + 0.35 * time),
    )
    const radius = 1.2 + 1.4 * chance
    if (distance >= radius) return water
    return distance > radius - 0.7 ? rim : mixRgb(water, white, 0.4)
  },

  /** Swirls of chocolate with thin veins. */
  marbled([dark = white, cream = white, vein = white], x, y) {
    const swirl = Math.sin(0.35 * x + 0.1 * y + 7 * fbmNoise(0.12 * x, 0.12 * y))
    return Math.abs(swirl) < 0.1 ? vein : mixRgb(dark, cream, smoothStep(-0.4, 0.4, swirl))
  },

  /** A ploughed field. */
  furrows([light = white, soil = white, furrow = white], x, y) {
    const ridge = fraction((y + 0.35 * Math.abs(x)) / 2.6)
    return ridge < 0.35 ? furrow : mixRgb(light, soil, ridge)
  },

  /** Two halves that swirl around each other, each with a dot of the other's colour. */
  duality([one = white, other = white, seam = white], x, y, time) {
    const { angle, radius } = headPolar(x, y)
    const side = Math.sin(angle - 1.1 * time + 1.2 * Math.sin(0.3 * radius))
    const turn = 1.1 * time + 1.57
    const [dotX, dotY] = [6 * Math.cos(turn), 6 * Math.sin(turn)]
    const isDot = fastHypot(x - dotX, y + 21 - dotY) < 2.2 || fastHypot(x + dotX, y + 21 + dotY) < 2.2
    return mixRgb(side > 0 === isDot ? other : one, seam, 0.8 * smoothStep(0.15, 0, Math.abs(side)))
  },

  /** Two halves that swap colours, like the sides of a tipping scale. */
  seesaw([one = white, other = white, post = white], x, _y, time) {
    return Math.abs(x) < 0.6 ? post : mixRgb(one, other, smoothStep(-6, 6, x * Math.sin(1.5 * time)))
  },
} satisfies Record<string, PatternArt>
