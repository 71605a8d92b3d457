/*
 * Paints what the hero wears on his face, with one `front` method per accessory, in coordinates
 * relative to the hero where a smaller y is higher up. The glasses and the pixelated sunglasses
 * have a second drawing made of whole cells for the pixel style; the other entries don't look at
 * the style. Movement is computed straight from `time`, so nothing is stored between frames. The
 * path helpers work on the context's current path, so the order of calls decides both what covers
 * what and which shape a bare `ctx` stands for.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import {
  atOpacity,
  curve,
  ellipse,
  fill,
  fillStroke,
  inkedLine,
  line,
  plotOn,
  polygon,
  roundedBox,
  strokeFill,
} from '#game/art/paint/paths.ts'
import type { AccessoryArt } from './accessoryArt.ts'

/** Accessories worn on the face. */
export const eyewear = {
  /** Round glasses. */
  glasses: {
    front(ctx, _time, _rise, pixel) {
      if (pixel) {
        const plot = plotOn(ctx)
        // Each rim is 7 cells wide, so the two cover x from -10 to -4 and from 3 to 9, and the
        // bridge fills the 6 cells between them.
        for (const x of [-10, 3]) {
          plot(x + 1, -23, 5, 1, '#ffd27a')
          plot(x + 1, -18, 5, 1, '#ffd27a')
          plot(x, -22, 1, 4, '#ffd27a')
          plot(x + 6, -22, 1, 4, '#ffd27a')
          plot(x + 1, -23, 2, 1, '#fff4cf')
          plot(x, -22, 1, 1, '#fff4cf')
        }
        plot(-3, -21, 6, 1, '#ffd27a')
        return
      }
      for (const x of [-5, 5]) {
        fill(ellipse(ctx, x, -19.5, 3.8), 'rgba(255,255,255,.25)')
        // With the bare context, this outlines the lens that was just filled, so no other path may
        // be started in between.
        line(ctx, '#7a4a1d', 1.4)
        line(ellipse(ctx, x, -19.5, 2.4, 2.4, 0, 1.1 * Math.PI, 1.5 * Math.PI), 'rgba(255,255,255,.8)', 0.7)
      }
      line(curve(ctx, [-1.3, -20], [[0, -21.2, 1.3, -20]], false), '#7a4a1d', 1.4)
    },
  },

  /** Pixelated black sunglasses. */
  pixel: {
    front(ctx, _time, _rise, pixel) {
      if (pixel) {
        const plot = plotOn(ctx)
        plot(-13, -25, 26, 2, '#16161f')
        for (const x of [-10, 1]) {
          for (const row of [0, 1, 2]) plot(x + row, -23 + 2 * row, 9 - 2 * row, 2, '#16161f')
          plot(x + 2, -23, 5, 2, '#2b3046')
          plot(x + 3, -21, 3, 2, '#2b3046')
          plot(x + 2, -23, 2, 1, '#ffffff')
          plot(x + 3, -22, 1, 1, '#ffffff')
        }
        return
      }
      fillStroke(polygon(ctx, [-10, -22, 10, -22, 10, -20, -10, -20]), '#0b0b0b')
      for (const x of [-5, 5]) {
        const steps = [-4, -20, 4, -20, 4, -18, 2.5, -18, 2.5, -16.5, -2.5, -16.5, -2.5, -18, -4, -18]
        // The list alternates x and y, so just the even places are shifted: for the lens at 5, the
        // first corner (-4, -20) becomes (1, -20).
        const lens = steps.map((value, at) => (at % 2 ? value : value + x))
        fillStroke(polygon(ctx, lens), '#0b0b0b')
        fillRectColor(ctx, x - 2.8, -20.6, 1.4, 1.4, '#ffffff')
        fillRectColor(ctx, x - 1.4, -19.2, 1.4, 1.4, '#ffffff')
      }
    },
  },

  mustache: {
    front(ctx) {
      for (const side of [-1, 1]) fill(ellipse(ctx, 3.6 * side, -13.4, 4, 1.8, 0.35 * side), '#5a3a1e')
    },
  },

  /** Headphones that cycle through all colours, with a microphone. */
  headset: {
    front(ctx, time) {
      inkedLine(ellipse(ctx, 0, -19, 13, 13, 0, 1.05 * Math.PI, 1.95 * Math.PI), '#222222', 2.4)
      line(curve(ctx, [-12, -15], [[-11, -10.5, -5, -10]], false), '#222222', 1.4)
      fillCircle(ctx, -5, -10, 1.5, '#222222')
      for (const x of [-13, 13]) {
        // The hue moves by 140 degrees per unit of time and wraps at 360: at time 3 it is 420 %
        // 360 = 60, a yellow.
        fillStroke(roundedBox(ctx, x - 3, -23, 6, 9, 2.6), `hsl(${(140 * time) % 360}, 90%, 55%)`)
        fillRectColor(ctx, x - 1.5, -20.5, 1.2, 4, 'rgba(255,255,255,.6)')
      }
    },
  },

  /** A dark mask with glowing eye slits and a scanning line. */
  cyber: {
    front(ctx, time) {
      fillStroke(roundedBox(ctx, -9, -26, 18, 7, 3), '#1b1530')
      for (const side of [-1, 1]) {
        fill(polygon(ctx, [2 * side, -23.2, 7 * side, -24.4, 7 * side, -22.4, 2 * side, -21.4]), '#5ff2d0')
      }
      atOpacity(ctx, 0.6 + 0.4 * Math.sin(8 * time), () => fillRectColor(ctx, -8, -21, 16, 1, '#ff2fb0'))
    },
  },

  /** Holographic goggles. */
  vr: {
    front(ctx, time) {
      fillStroke(roundedBox(ctx, -12, -24, 24, 9, 2.5), '#1b1530')
      const lens = ctx.createLinearGradient(-10, 0, 10, 0)
      lens.addColorStop(0, '#5ff2d0')
      // A colour stop outside 0 to 1 makes the canvas throw, so the sine is mapped from -1..1 into
      // that range.
      lens.addColorStop((Math.sin(2 * time) + 1) / 2, '#a78bfa')
      lens.addColorStop(1, '#ff7ad9')
      fill(roundedBox(ctx, -10, -22.5, 20, 6, 1.5), lens)
      // Clips to the lens that was just filled. The bar starts as far right as x = 10 and is 1.5
      // wide, so it would otherwise stick out. Anything drawn after this is clipped too.
      ctx.clip()
      fillRectColor(ctx, -10 + ((30 * time) % 20), -22.5, 1.5, 6, 'rgba(255,255,255,.6)')
    },
  },

  /** A carnival mask with a feather. */
  s_partymask: {
    front(ctx) {
      const feather = curve(
        ctx,
        [8, -23],
        [
          [7, -31, 14, -34],
          [16, -27, 10, -22.5],
        ],
      )
      strokeFill(feather, '#3fd0c8')
      line(curve(ctx, [9, -23], [[10, -29, 13.4, -33]], false), '#d8fffb', 0.7)
      const colours = ctx.createLinearGradient(-11, 0, 11, 0)
      colours.addColorStop(0, '#b84ae0')
      colours.addColorStop(0.5, '#ff5ca8')
      colours.addColorStop(1, '#ffd34d')
      const mask = curve(
        ctx,
        [0, -24],
        [
          [5, -26, 11, -25],
          [11.5, -16.5, 5, -15],
          [1.5, -15, 0, -18],
          [-1.5, -15, -5, -15],
          [-11.5, -16.5, -11, -25],
          [-5, -26, 0, -24],
        ],
      )
      for (const x of [-5, 5]) {
        // Starts a new subpath at the ellipse's first point, its rightmost one; without it, a line
        // would join the eyehole to the shape before it.
        mask.moveTo(x + 3.2, -20.8)
        mask.ellipse(x, -20.8, 3.2, 2.9, 0, 0, 2 * Math.PI)
      }
      ctx.fillStyle = colours
      // A point in an eyehole is enclosed twice, by the mask and by the ellipse, so the even-odd
      // rule leaves it empty. Both shapes run clockwise, so the default rule would fill it.
      ctx.fill('evenodd')
      ctx.stroke()
    },
  },

  /** A ninja's headband with fluttering ends. */
  bandana: {
    front(ctx, time) {
      const flap = 2.5 * Math.sin(12 * time)
      for (const [x, y, share] of [
        [-21, -20, 1],
        [-19, -15, 0.8],
      ] as const) {
        // The root stays fixed at the headband while the bend and the tip move: at a flap of 2.5,
        // the lower tail's tip goes from y = -15 to -13.
        const tail = curve(ctx, [-11, -25], [[-16, -25 + share * flap, x, y + share * flap]], false)
        line(tail, '#1f2937', 2.4)
      }
      // Painted after the tails, to hide their roots.
      fill(ellipse(ctx, 0, -25, 12.3, 3), '#1f2937')
      fill(polygon(ctx, [0, -27.4, 2.6, -25, 0, -22.6, -2.6, -25]), '#e23d4b')
    },
  },
} satisfies Record<string, AccessoryArt>
