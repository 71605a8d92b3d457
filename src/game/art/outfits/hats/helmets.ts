/*
 * Paints helmets and headsets, each once with canvas paths and once with plotted cells. Blinking
 * lights and the moving visor light are computed from `time`, and the antennas also bend with
 * `sway`, so no state is kept between frames. The painters that read `facingAngle` do so each time
 * they paint, which lets parts disappear during a turn. Shells come first, and visors, stickers
 * and lights go on top.
 */
import { hatDome } from '#game/art/outfits/hatDome.ts'
import type { HatArt } from '#game/art/outfits/outfitArt.ts'
import { fillCircle, fillRectColor, fillStarPath, SET_OUTLINE_COLOR } from '#game/art/paint/artPrimitives.ts'
import {
  atOpacity,
  curve,
  ellipse,
  fill,
  fillStroke,
  line,
  polygon,
  roundedBox,
  strokeFill,
} from '#game/art/paint/paths.ts'
import { facingAngle } from '#game/model/sets/facing.ts'

/** Helmets and headsets. */
export const helmets = {
  /** A skater's helmet with stickers. */
  helmet: {
    vector(ctx, { h, hl }) {
      const shell = curve(
        ctx,
        [-14, -25],
        [
          [-15, -41, 0, -41.5],
          [15, -41, 14, -25],
          [11, -26.5],
          [0, -29, -11, -26.5],
        ],
      )
      fillStroke(shell, h)
      fill(ellipse(ctx, -6, -36, 4, 1.6, -0.5), hl)
      // The vents sit lower towards the sides, following the shell: y is -37.25 at x = 3 and -36
      // at x = 8.
      for (const x of [-8, -3, 3, 8]) fill(ellipse(ctx, x, -38 + Math.abs(x) / 4, 1, 0.6), '#1e1e2a')
      fill(polygon(ctx, [-9, -32, -5, -34, -6, -30]), '#ff7a1a')
      fillCircle(ctx, 6, -33, 2.2, '#3ab0ff')
      ctx.fillStyle = '#ffffff'
      fillStarPath(ctx, 6, -33, 1.4, 0.6)
      for (const side of [-1, 1]) line(polygon(ctx, [12 * side, -25, 9 * side, -12]), '#1e1e2a', 1)
    },
    pixel(plot, recipe) {
      hatDome(plot, recipe, -40, -27, 14)
      plot(-14, -28, 28, 2, recipe.hd)
      for (const x of [-9, -3, 3, 9]) plot(x, -38 + Math.round(Math.abs(x) / 4), 2, 1, '#1e1e2a')
      plot(-8, -34, 4, 3, '#ff7a1a')
      plot(-7, -33, 2, 1, '#ffffff')
      plot(4, -35, 4, 4, '#3ab0ff')
      plot(5, -34, 2, 2, '#ffffff')
      plot(-13, -26, 2, 6, '#1e1e2a')
      plot(11, -26, 2, 6, '#1e1e2a')
    },
  },

  /** An astronaut's glass bubble with a blinking antenna. */
  bubble: {
    vector(ctx, { h }, time, sway) {
      ctx.lineWidth = 1.3
      // Only the glass is faded. The outline is drawn separately afterwards, so it keeps its full
      // strength.
      atOpacity(ctx, 0.28, () => fill(ellipse(ctx, 0, -22, 14.3), h))
      ellipse(ctx, 0, -22, 14.3).stroke()
      const glare = 'rgba(255,255,255,.9)'
      line(ellipse(ctx, 0, -22, 12.5, 12.5, 0, 1.1 * Math.PI, 1.45 * Math.PI), glare, 1.6)
      line(ellipse(ctx, 0, -22, 12.5, 12.5, 0, 1.52 * Math.PI, 1.6 * Math.PI), glare, 0.9)
      ctx.lineWidth = 1.2
      fillStroke(ellipse(ctx, 0, -10, 9.6, 2.1), '#f5c22e')
      // Sway moves only the tip; the antenna's foot stays at (10, -36). The light uses the same
      // `tip`, so the two cannot come apart.
      const tip = 13 + 0.5 * sway
      polygon(ctx, [10, -36, tip, -44]).stroke()
      fillStroke(ellipse(ctx, tip, -45, 1.6), Math.sin(5 * time) > 0 ? '#ff3d6e' : '#ffd23a')
    },
    pixel(plot, { hl, hd }, time, sway) {
      // Half the width of a circle with radius 14 (196 is its square), `rise` rows from the
      // centre. The clamp matters for the rim, which asks for the row beyond the circle and would
      // otherwise get the root of a negative number.
      const halfAt = (rise: number) => Math.round(Math.sqrt(Math.max(0, 196 - rise ** 2)))
      for (let y = -36; y <= -9; y++) {
        const half = halfAt(y + 22)
        // Skips the top row, y = -36, where the half width is 0.
        if (half < 1) continue
        // Makes the rim wide enough to touch the next row. Otherwise it would have gaps near the top.
        const rim = Math.max(2, half - halfAt(Math.abs(y + 22) + 1))
        // In the row y = -35, `half` is 5 and the next row outwards has 0, so the rim is 5 wide
        // and the two sides meet. Near the middle the rim falls to its minimum of 2.
        plot(-half, y, rim, 1, hd)
        plot(half - rim, y, rim, 1, hd)
      }
      plot(-7, -32, 3, 1, hl)
      plot(-9, -31, 2, 1, hl)
      plot(-10, -30, 1, 3, hl)
      plot(-9, -11, 18, 2, '#f5c22e')
      plot(-9, -11, 18, 1, '#fff3b0')
      plot(-8, -9, 16, 1, '#a8730c')
      for (let step = -4; step <= 7; step++) {
        // Sway is multiplied by `step`, so the antenna bends more towards its tip and its middle
        // stays attached to the glass.
        plot(10 + Math.round(0.4 * step + (sway * step) / 16), -36 - step, 1, 1, '#9aa2b2')
      }
      plot(12 + sway, -46, 3, 3, Math.sin(5 * time) > 0 ? '#ff3d6e' : '#ffd23a')
    },
  },

  /** A cyber helmet with fins and a light that scans the visor. */
  visorhelm: {
    vector(ctx, { h, hl, hd }, time, _sway, frontVisible) {
      // The helmet's lining: without it, the sky would show above the forehead.
      const lining = curve(
        ctx,
        [-10.4, -26],
        [
          [-10.4, -36, 0, -36.8],
          [10.4, -36, 10.4, -26],
        ],
      )
      fill(lining, hd)
      const shell = curve(
        ctx,
        [-13.5, -22],
        [
          [-14.5, -40, 0, -40.5],
          [14.5, -40, 13.5, -22],
          [10, -22],
          [10, -36, 0, -36.5],
          [-10, -36, -10, -22],
        ],
      )
      fillStroke(shell, h)
      fillRectColor(ctx, -8, -39, 16, 1, hl)
      // Leaves out the fins while the hero turns: they stick out so far that `drawTurned` would tear them apart.
      for (const side of facingAngle ? [] : [-1, 1]) {
        strokeFill(polygon(ctx, [13 * side, -31, 18 * side, -36, 14 * side, -27]), '#e8ecf2')
      }
      // Everything below belongs to the visor, which is painted only when the front is visible.
      if (!frontVisible) return
      fillStroke(roundedBox(ctx, -12.6, -28, 25.2, 10, 3), '#16181e')
      const x = 8 * Math.sin(3 * time)
      // The glow has a radius of 5 and its centre moves up to 8 from the middle, so it can reach
      // 13. The rectangle ends at 11.5 and cuts it off inside the visor. Its outer colour is the
      // same pink with no opacity, so it fades without a dark edge.
      const light = ctx.createRadialGradient(x, -24, 0, x, -24, 5)
      light.addColorStop(0, '#ff2fb0')
      light.addColorStop(1, 'rgba(255,47,176,0)')
      ctx.fillStyle = light
      ctx.fillRect(-11.5, -27, 23, 8)
      fillRectColor(ctx, x - 0.6, -24.6, 1.2, 1.2, '#ffffff')
    },
    pixel(plot, recipe, time) {
      hatDome(plot, recipe, -40, -22, 14)
      plot(-8, -39, 16, 1, recipe.hl)
      // Each step goes one cell outwards and one up, and is one cell taller, so every column ends
      // at row -31 and only the upper edge slants.
      for (const step of facingAngle ? [] : [0, 1, 2, 3, 4]) {
        plot(-15 - step, -32 - step, 2, 2 + step, '#e8ecf2')
        plot(13 + step, -32 - step, 2, 2 + step, '#c8ccd8')
      }
      plot(-12, -28, 24, 11, '#16181e')
      // Rounds the position once, so that the light and its darker sides move as one. At the
      // extremes, -8 and 8, they cover -12 to -5 and 4 to 11, which just fits the visor. A wider
      // swing would leave it.
      const x = Math.round(8 * Math.sin(3 * time))
      plot(x - 2, -25, 4, 2, '#ff2fb0')
      plot(x, -25, 1, 1, '#ffffff')
      plot(x - 4, -25, 2, 2, '#8a1860')
      plot(x + 2, -25, 2, 2, '#8a1860')
    },
  },

  /** A diver's cap with a crest. */
  diver: {
    vector(ctx, { h, hl, hd }) {
      const dome = curve(
        ctx,
        [-12, -29],
        [
          [-14, -41, 0, -42],
          [14, -41, 12, -29],
        ],
      )
      fillStroke(dome, h)
      // The light band covers the dome's lower edge, and the crest ends where the band would begin
      // to be crossed.
      fillRectColor(ctx, -11, -31, 22, 2, hl)
      fillRectColor(ctx, -1, -42, 2, 10, hd)
    },
    pixel(plot, recipe) {
      hatDome(plot, recipe, -41, -30, 13)
      plot(-12, -31, 24, 2, recipe.hl)
      plot(0, -42, 1, 10, recipe.hd)
    },
  },

  /** A samurai's helmet with a crest of two horns. */
  kabuto: {
    vector(ctx, { h, hl, a }) {
      const bowl = curve(
        ctx,
        [-13.5, -25],
        [
          [-14, -36, 0, -37.5],
          [14, -36, 13.5, -25],
          [10, -28],
          [0, -31, -10, -28],
        ],
      )
      fillStroke(bowl, h)
      // Both ridges are open curves whose middle is higher than their ends. The first runs from y
      // = -30 at the sides to -32 in the centre.
      for (const y of [-33, -30]) line(curve(ctx, [-11, y + 3], [[0, y - 1, 11, y + 3]], false), hl, 0.8)
      ctx.lineWidth = 1.6
      const crest = curve(
        ctx,
        [-1, -36],
        [
          [-10, -40, -9, -48],
          [-5, -41, 0, -39],
          [5, -41, 9, -48],
          [10, -40, 1, -36],
        ],
      )
      strokeFill(crest, a)
      // Painted last, because it covers the place where the crest meets the bowl.
      strokeFill(ellipse(ctx, 0, -36.5, 1.6), '#b8202e')
    },
    pixel(plot, recipe) {
      const { hl, hd } = recipe
      hatDome(plot, recipe, -37, -26, 14)
      plot(-13, -30, 26, 1, hl)
      plot(-14, -27, 4, 3, hd)
      plot(10, -27, 4, 3, hd)
      // Builds the horns from overlapping squares of two cells. Each step goes one cell outwards
      // and one up, so the diagonal has no gaps.
      for (let step = 0; step <= 5; step++) {
        plot(-2 - step, -39 - step, 2, 2, '#f2c14e')
        plot(1 + step, -39 - step, 2, 2, '#f2c14e')
      }
      plot(-8, -45, 2, 1, '#fff2b0')
      plot(7, -45, 2, 1, '#fff2b0')
      plot(-1, -38, 2, 2, '#d0283a')
    },
  },

  /** A robot's headset with a blinking antenna. */
  antenna: {
    vector(ctx, { h, hd }, time, sway) {
      const band = curve(
        ctx,
        [-12.5, -24],
        [
          [-13, -34.5, 0, -34.5],
          [13, -34.5, 12.5, -24],
          [10.5, -24],
          [10, -31.5, 0, -31.5],
          [-10, -31.5, -10.5, -24],
        ],
      )
      fillStroke(band, h)
      for (const x of [-12.5, 12.5]) fillStroke(ellipse(ctx, x, -22, 2.8), hd)
      const tip = 0.6 * sway
      // The light comes after the rod and hides its end.
      line(polygon(ctx, [0, -34.5, tip, -42]), SET_OUTLINE_COLOR, 1.4)
      strokeFill(ellipse(ctx, tip, -43, 2), antennaLight(time))
    },
    pixel(plot, { h, hl, hd }, time, sway) {
      plot(-12, -33, 24, 2, h)
      plot(-12, -33, 24, 1, hl)
      plot(-13, -31, 2, 8, h)
      plot(11, -31, 2, 8, hd)
      plot(-14, -24, 4, 5, hd)
      plot(10, -24, 4, 5, hd)
      plot(-13, -23, 1, 2, hl)
      plot(0, -40, 1, 7, hd)
      // Sway is rounded so that the light stays on whole cells. The rod itself does not move in
      // this version.
      plot(-1 + Math.round(sway / 2), -43, 3, 3, antennaLight(time))
    },
  },
} satisfies Record<string, HatArt>

/**
 * Both styles take the colour from here, so they blink at the same moments. The sine is positive
 * for half of each cycle, so each colour lasts π/6, about 0.52, in units of `time`.
 */
function antennaLight(time: number): string {
  return Math.sin(6 * time) > 0 ? '#ff4a5a' : '#3ff0ff'
}
