/*
 * Paints four suits, each in two styles: the `vector` methods fill shapes on a canvas at
 * fractional positions, while the `pixel` methods put down rectangles of whole cells through
 * `plot`. Each method paints one layer from the outfit's colours and, where something moves, the
 * time. Nothing is stored between calls, because movement comes from sines and remainders of
 * `time`. Later shapes cover earlier ones, so the order of the lines matters.
 */
import type { BodyArt } from '#game/art/outfits/outfitArt.ts'
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import { atOpacity, curve, ellipse, fill, line, polygon } from '#game/art/paint/paths.ts'
import { cells, dots, stars } from './trimmings.ts'

const unlit = '#9aa2b2'
const screen = '#30343e'
const cursorBlue = '#5ff6ff'

/** Armour, robot suits and space suits. */
export const suits = {
  /** A cyber exosuit with a pulsing core and lights that scan along its hem. */
  exosuit: {
    vector: {
      front(ctx, { d, a, b }, time) {
        fillRectColor(ctx, -7, -15, 14, 0.7, d)
        fillRectColor(ctx, -8, -9, 16, 0.6, d)
        fillRectColor(ctx, -7, -4, 14, 0.6, d)
        fill(hexagon(ctx, 3.2), b)
        // The sine is squeezed into 0.5 to 1, so the core dims to half opacity but never goes out.
        // The wider hexagon in `b` is filled first and stays visible as its rim.
        atOpacity(ctx, 0.5 + 0.5 * (0.5 + 0.5 * Math.sin(6 * time)), () => fill(hexagon(ctx, 2), a))
        fillRectColor(ctx, -7, -2.2, 14, 0.8, b)
        // The light is 3 wide and its left edge runs from -8.5 to 5.5, so its centre crosses the
        // whole strip, -7 to 7, before it jumps back. At time 0.5 the remainder is 0.75 and the
        // left edge is at 2.
        fillRectColor(ctx, 14 * ((1.5 * time) % 1) - 8.5, -2.2, 3, 0.8, a)
        fillRectColor(ctx, -8, -14, 2, 1.2, a)
        fillRectColor(ctx, 6, -14, 2, 1.2, a)
      },
      back(ctx, { a, b }, time) {
        fillRectColor(ctx, -4.5, -14, 9, 9, b)
        for (let bar = 0; bar < 3; bar++) {
          // Adding 1.2 instead of 1 keeps the level above zero: it runs from about 0.09 to 1,
          // which makes a bar 0.64 to 7 wide. Adding `bar` puts the three bars out of step.
          const level = (Math.sin(4 * time + bar) + 1.2) / 2.2
          fillRectColor(ctx, -3.5, -12.5 + 2.6 * bar, 7 * level, 1, a)
        }
      },
    },
    pixel: {
      coat(plot, { d, a, b }, time) {
        plot(-7, -10, 14, 1, d)
        plot(-7, -5, 14, 1, d)
        plot(-7, -2, 14, 1, b)
        plot(Math.floor((6 * time) % 14) - 7, -2, 2, 1, a)
      },
      front(plot, { d, a, b }, time) {
        plot(-6, -12, 12, 1, d)
        plot(-2, -10, 4, 4, b)
        // The cutoff below zero keeps the core lit for about 63% of each cycle. The cells switch
        // between two shades instead of fading.
        const isLit = Math.sin(6 * time) > -0.4
        plot(-1, -9, 2, 2, isLit ? a : shadeColor(a, -0.4))
        if (isLit) plot(-1, -9, 1, 1, '#ffffff')
        plot(-5, -4, 10, 1, b)
        plot(Math.floor((8 * time) % 10) - 5, -4, 2, 1, a)
        plot(-6, -11, 2, 1, a)
        plot(4, -11, 2, 1, a)
      },
      back(plot, { a, b }, time) {
        plot(-3, -11, 6, 6, b)
        for (let bar = 0; bar < 3; bar++) {
          plot(-2, -10 + 2 * bar, Math.round(2 + 2 * (Math.sin(4 * time + bar) + 1)), 1, a)
        }
      },
    },
  },

  /** An astronaut's suit: a panel with blinking lights, a mission patch and an air hose. */
  spacesuit: {
    vector: {
      front(ctx, { d, a, b }, time) {
        fillRectColor(ctx, -4.5, -14, 9, 6, a)
        fillRectColor(ctx, -4.5, -14, 9, 0.8, '#ffffff')
        panelLights(time).forEach((light, at) => {
          fillCircle(ctx, 2.6 * (at - 1), -12, 0.75, light)
        })
        fillRectColor(ctx, -3.5, -10.5, 7, 1.2, screen)
        // The cursor travels 5 units because the screen is 7 wide and the cursor 2, so its right
        // edge gets no further than the screen's, at 3.5.
        fillRectColor(ctx, -3.5 + 5 * ((3 * time) % 1), -10.5, 2, 1.2, cursorBlue)
        fillCircle(ctx, -6.5, -4, 2, b)
        stars(ctx, 1.3, 0.5, '#ffffff', [-6.5, -4])
        line(ellipse(ctx, -6.5, -4, 2.4, 0.8, -0.4), a, 0.4)
        line(curve(ctx, [4.5, -8], [[8, -6, 4, -2, 7.5, 0]], false), d, 1.2)
        fillRectColor(ctx, -11, -2.5, 22, 2.5, d)
        fillRectColor(ctx, -11, -2.5, 22, 0.6, a)
      },
      back(ctx, { a, b }) {
        fillRectColor(ctx, -5, -15, 10, 11, a)
        fillRectColor(ctx, -4, -13, 3, 7, b)
        fillRectColor(ctx, 1, -13, 3, 7, b)
      },
    },
    pixel: {
      coat(plot, { d, a }) {
        plot(-7, -3, 14, 2, d)
        plot(-7, -3, 14, 1, a)
      },
      front(plot, { d, a, b }, time) {
        plot(-3, -11, 6, 4, a)
        plot(-3, -11, 6, 1, '#ffffff')
        panelLights(time).forEach((light, at) => {
          plot(-2 + 2 * at, -10, 1, 1, light)
        })
        plot(-2, -8, 4, 1, screen)
        plot(-2 + (Math.floor(4 * time) % 4), -8, 1, 1, cursorBlue)
        plot(-6, -5, 3, 3, b)
        plot(-5, -4, 1, 1, '#ffffff')
        plot(4, -6, 1, 1, d)
        plot(5, -5, 1, 2, d)
        plot(4, -3, 1, 1, d)
      },
      back(plot, { a, b }) {
        plot(-4, -11, 8, 8, a)
        plot(-3, -10, 2, 6, b)
        plot(1, -10, 2, 6, b)
        plot(-3, -10, 1, 1, '#7a9aff')
      },
    },
  },

  /** Plate armour with a gorget, a round boss and a buckled belt. */
  armor: {
    vector: {
      trims(ctx, { d, a }) {
        for (const y of [-11, -7.5, -4]) {
          fillRectColor(ctx, -11, y, 22, 0.9, a)
          fillRectColor(ctx, -11, y + 0.9, 22, 0.6, d)
        }
      },
      front(ctx, { c, a, b }) {
        fill(polygon(ctx, [-5, -16, 5, -16, 3, -11, -3, -11]), b)
        fillCircle(ctx, 0, -9, 2.4, a)
        fillCircle(ctx, 0, -9, 1.1, c)
        fillRectColor(ctx, -7, -3.5, 14, 2, b)
        fillRectColor(ctx, -1.2, -3.8, 2.4, 2.6, a)
      },
    },
    pixel: {
      coat(plot, { d, a }) {
        for (const y of [-10, -7, -4]) {
          plot(-7, y, 14, 1, a)
          plot(-7, y + 1, 14, 1, d)
        }
      },
      front(plot, { c, a, b }) {
        plot(-4, -12, 8, 2, b)
        plot(-1, -9, 3, 3, a)
        plot(0, -8, 1, 1, c)
        plot(-5, -3, 10, 1, b)
        plot(-1, -3, 2, 1, a)
      },
    },
  },

  /** A robot's chassis with rivets and a glowing core. */
  mech: {
    vector: {
      front(ctx, { d, a, b }, time) {
        fillRectColor(ctx, -6, -14, 12, 0.8, d)
        fillRectColor(ctx, -0.4, -14, 0.8, 13, d)
        dots(ctx, 1, d, [-5, -12.5, 5, -12.5, -5.5, -3, 5.5, -3])
        // Each glint sits 0.3 to the left of and 0.3 above its rivet in the list before, so the
        // two lists must change together.
        dots(ctx, 0.45, '#ffffff', [-5.3, -12.8, 4.7, -12.8, -5.8, -3.3, 5.2, -3.3])
        fillCircle(ctx, 0, -8, 3.4, b)
        atOpacity(ctx, 0.5 + 0.5 * (0.6 + 0.4 * Math.sin(5 * time)), () => fillCircle(ctx, 0, -8, 2.3, a))
        fillCircle(ctx, -0.7, -8.8, 0.7, '#ffffff')
      },
      back(ctx, { a, b }) {
        fillRectColor(ctx, -4, -13, 8, 6, b)
        fillRectColor(ctx, -3, -12, 2, 1, a)
        fillRectColor(ctx, 1, -10, 2, 1, a)
      },
    },
    pixel: {
      front(plot, { d, a, b }, time) {
        plot(0, -12, 1, 11, d)
        cells(plot, d, [-5, -11, 4, -11, -5, -3, 4, -3])
        plot(-2, -9, 4, 4, b)
        const isLit = Math.sin(5 * time) > -0.3
        plot(-1, -8, 2, 2, isLit ? a : shadeColor(a, -0.4))
        if (isLit) plot(-1, -8, 1, 1, '#ffffff')
      },
      back(plot, { a, b }) {
        plot(-3, -10, 6, 4, b)
        cells(plot, a, [-2, -9, 1, -8])
      },
    },
  },
} satisfies Record<string, BodyArt>

/**
 * Traces the path round the fixed centre (0, -9.5) and hands on the result of `polygon` for
 * `fill`. Only the radius varies, which keeps both layers of the core concentric.
 */
function hexagon(ctx: CanvasRenderingContext2D, radius: number) {
  const corners = Array.from({ length: 6 }, (_, corner) => {
    // In radians, about 30 degrees plus 60 for each further corner, so one corner points straight
    // up and one straight down. At radius 3.2 corner 0 lies near (2.78, -7.91).
    const angle = 0.52 + 1.047 * corner
    return [radius * Math.cos(angle), -9.5 + radius * Math.sin(angle)]
  })
  return polygon(ctx, corners.flat())
}

/** Returns the colours of the three lights on an astronaut's chest, which blink at different times. */
function panelLights(time: number): string[] {
  // The step of 1.7 keeps the lights out of phase. At time 0 the sines are 0, 0.99 and about
  // -0.26, so only the second light is on; exactly 0 counts as off.
  return ['#ff3d6e', '#3aff8a', '#ffd23a'].map((lit, at) => (Math.sin(4 * time + 1.7 * at) > 0 ? lit : unlit))
}
