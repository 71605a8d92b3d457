import {
  fbmNoise,
  linearRamp,
  mixRgb,
  type PatternArt,
  smoothStep,
  white,
} from '#game/art/furs/patternKit.ts'

/** Fire, water, plants and stone. */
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
} satisfies Record<string, PatternArt>
