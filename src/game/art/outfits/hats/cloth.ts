/*
 * Paints soft hats and bands, each in two independent ways: `vector` strokes and fills canvas
 * paths, while `pixel` puts down rows of cells through `plot`. Both use head coordinates in which
 * more negative y is higher, and both take their main colours from the outfit's recipe. They share
 * no shapes, so a change to a hat's form has to be made in both. Parts are painted from back to
 * front, so the order of the calls decides what stays visible.
 */
import { hatDome } from '#game/art/outfits/hatDome.ts'
import type { HatArt } from '#game/art/outfits/outfitArt.ts'
import { fillRectColor, SET_OUTLINE_COLOR } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import {
  curve,
  ellipse,
  fill,
  fillStroke,
  line,
  polygon,
  strokeFill,
  withTransform,
} from '#game/art/paint/paths.ts'

/** Soft hats and bands. */
export const cloth = {
  /** A tilted beret with sprinkles. */
  beret: {
    vector(ctx, { h, hl, hd }) {
      // Tilts the beret around the point (2, -30). The translation that follows moves the origin
      // back down, so that the shapes inside can use normal head heights.
      withTransform(ctx, 2, -30, 0.14, () => {
        ctx.translate(0, 30)
        fillStroke(ellipse(ctx, 0, -33, 14, 5.5), h)
        fill(ellipse(ctx, -4, -35, 6, 2, -0.2), hl)
        strokeFill(ellipse(ctx, 0, -28.8, 10, 1.6), hd)
        line(polygon(ctx, [0, -38.5, 0.6, -41]), SET_OUTLINE_COLOR, 1.2)
        for (const [x, y, colour] of [
          [-7, -33, '#ffffff'],
          [5, -35, '#9ed6a0'],
          [-1, -31.5, '#ffd23a'],
          [8, -32, '#ffffff'],
        ] as const) {
          // The x position also sets the angle, so each sprinkle lies differently: -7 gives -2.1
          // radians and 5 gives 1.5.
          withTransform(ctx, x, y, 0.3 * x, () => fillRectColor(ctx, -1, -0.35, 2, 0.7, colour))
        }
      })
    },
    pixel(plot, { h, hl, hd }) {
      for (let y = -38; y <= -30; y++) {
        // The sine makes the beret bulge above its rim: `half` is 9 at y = -38, 15 at y = -33 and
        // 13 at y = -30. The rows are centred on x = 3, which is why the right shade starts at
        // `half + 1`.
        const half = Math.round(9 + 6 * Math.sin((0.8 * Math.PI * (y + 38)) / 8))
        plot(3 - half, y, 2 * half, 1, h)
        plot(3 - half, y, 2, 1, hl)
        plot(half + 1, y, 2, 1, hd)
      }
      plot(-10, -30, 22, 2, hd)
      plot(1, -40, 2, 2, hd)
      plot(-6, -36, 2, 1, '#ffffff')
      plot(5, -34, 2, 1, '#ffffff')
      plot(-1, -33, 2, 1, '#ffffff')
    },
  },

  /** An athlete's sweatband. */
  sweatband: {
    outlineWidth: 1,
    vector(ctx, { h, hl }, _time, _sway, frontVisible) {
      const band = curve(
        ctx,
        [-12.6, -27],
        [
          [0, -33.5, 12.6, -27],
          [12.4, -23.5],
          [0, -30, -12.4, -23.5],
        ],
      )
      strokeFill(band, h)
      // The ribs follow the band's curve. `sag` lowers each one by the square of its distance from
      // the middle: 0 at x = 0, and 2.5 at x = 10.
      for (let x = -10; x <= 10; x += 2) {
        const sag = (x * x) / 40
        line(polygon(ctx, [x, -28.8 + sag, x, -26.8 + sag]), hl, 0.6)
      }
      line(curve(ctx, [-12.2, -23.9], [[0, -30.3, 12.2, -23.9]], false), '#ff3d6e', 0.9)
      // Only this white mark depends on the front being visible. The band, ribs and stripe are
      // painted either way.
      if (frontVisible) line(curve(ctx, [-3, -28.6], [[0, -27, 4, -30]], false), '#ffffff', 1.1)
    },
    pixel(plot, { h, hl, hd }) {
      plot(-12, -30, 24, 4, h)
      plot(-12, -30, 24, 1, hl)
      plot(-12, -27, 24, 1, hd)
      // The ribs fill only rows -29 and -28, which keeps the light row above and the dark row
      // below unbroken.
      for (let x = -11; x <= 11; x += 2) plot(x, -29, 1, 2, shadeColor(h, 0.18))
      plot(-12, -26, 24, 1, '#ff3d6e')
      // These three steps form the white mark. They share rows with the ribs, so they must come
      // after them.
      plot(-3, -29, 2, 1, '#ffffff')
      plot(-1, -28, 3, 1, '#ffffff')
      plot(2, -29, 2, 1, '#ffffff')
    },
  },

  /** A chef's hat. */
  toque: {
    vector(ctx, { h, hd }) {
      fillStroke(polygon(ctx, [-9, -29.5, -9.5, -36, 9.5, -36, 9, -29.5]), h)
      ctx.beginPath()
      // Canvas joins consecutive arcs with straight lines, so the three puffs become one outline
      // without inner edges. The last arc ends at a smaller angle than it starts, which makes it
      // wrap clockwise through zero. The closing line lies near y = -35.2, just below the top of
      // the band at -36, so the puffs cover that edge.
      ctx.arc(-6, -40, 5, 0.6 * Math.PI, 1.75 * Math.PI)
      ctx.arc(0, -43, 6, 1.1 * Math.PI, 1.9 * Math.PI)
      ctx.arc(6, -40, 5, 1.25 * Math.PI, 0.4 * Math.PI)
      ctx.closePath()
      fillStroke(ctx, h)
      for (const x of [-4, 0, 4]) line(polygon(ctx, [x, -35.5, 1.1 * x, -39]), hd, 0.8)
    },
    pixel(plot, { h, hl, hd }) {
      plot(-9, -36, 18, 6, h)
      plot(-9, -31, 18, 1, hd)
      plot(-9, -36, 2, 6, hl)
      for (const [x, y, radius] of [
        [-6, -40, 5],
        [0, -43, 6],
        [6, -40, 5],
      ] as const) {
        // Builds each puff as a disc, row by row, from the circle equation. With radius 5, row 3
        // has a half width of √(25 − 9) = 4. Rows more than half a radius below the centre take
        // the dark colour.
        for (let row = -radius; row <= radius; row++) {
          const half = Math.round(Math.sqrt(radius * radius - row * row))
          plot(x - half, y + row, 2 * half, 1, row > radius / 2 ? hd : h)
        }
      }
      // Fills the gap between the hat's puffs, where the sky would show through.
      plot(-2, -37, 4, 1, hd)
      plot(-4, -36, 1, 4, hd)
      plot(3, -36, 1, 4, hd)
      plot(-7, -44, 3, 2, '#ffffff')
    },
  },

  /** A knitted cap with a folded cuff and a patch. */
  beanie: {
    vector(ctx, { h, hl, hd }) {
      const dome = curve(
        ctx,
        [-12.5, -26],
        [
          [-13, -39, 0, -39],
          [13, -39, 12.5, -26],
        ],
      )
      fillStroke(dome, h)
      // The cuff reaches from -29.5 to -25 and so hides the dome's lower edge at -26. It has to be
      // painted after the dome.
      fillStroke(polygon(ctx, [-13, -29.5, 13, -29.5, 13, -25, -13, -25]), hd)
      for (let x = -10; x <= 10; x += 2.5) line(polygon(ctx, [x, -25.5, x, -29]), hl, 0.7)
      fillRectColor(ctx, -4, -34.5, 3, 3, '#ffd34d')
      fillRectColor(ctx, -3.3, -33.8, 1.6, 1.6, SET_OUTLINE_COLOR)
    },
    pixel(plot, recipe) {
      const { hd } = recipe
      hatDome(plot, recipe, -39, -29, 13)
      // For a negative odd x, `x % 2` is -1, which still counts as true, so the stripes alternate
      // evenly on both sides of zero.
      for (let x = -13; x <= 12; x++) plot(x, -29, 1, 4, x % 2 ? hd : shadeColor(hd, 0.15))
      plot(-4, -35, 3, 3, '#ffd34d')
      plot(-3, -34, 1, 1, '#1a1030')
    },
  },

  /** A hood around the hero's face, with three leaves on top. */
  hood: {
    vector(ctx, { h, hd }, time) {
      ctx.beginPath()
      ctx.arc(0, -21, 14.5, 0.8 * Math.PI, 2.2 * Math.PI)
      // Closes the hood with a curve below the chin. A straight line would cross the mouth.
      ctx.quadraticCurveTo(0, -4, 14.5 * Math.cos(0.8 * Math.PI), -21 + 14.5 * Math.sin(0.8 * Math.PI))
      // Moves to the point where the ellipse starts. Without this, a line would join the hood's
      // outer edge to the face opening.
      ctx.moveTo(10.4, -19.5)
      ctx.ellipse(0, -19.5, 10.4, 9.4, 0, 0, 2 * Math.PI)
      ctx.fillStyle = h
      // Both outlines run clockwise, so the default fill rule would paint over the face. The
      // even-odd rule leaves it open.
      ctx.fill('evenodd')
      ctx.stroke()
      for (const x of [-8, 8]) line(polygon(ctx, [1.3 * x, -30, 1.35 * x, -27]), hd, 0.9)
      ctx.lineWidth = 1.4
      for (const [x, tilt] of [
        [-3, -0.5],
        [0, 0],
        [3, 0.5],
      ] as const) {
        // Adding x to the phase keeps the leaves from swinging in step.
        withTransform(ctx, 0.6 * x, -35, tilt + 0.15 * Math.sin(4 * time + x), () =>
          fillStroke(ellipse(ctx, 0, -4, 1.8, 4.5), '#5ac34a'),
        )
      }
    },
    pixel(plot, { h, hl, hd }, time) {
      for (let y = -36; y <= -14; y++) {
        // `share` runs from 0 at the top row to 1 at the chin. The hood starts at 45% of its full
        // width, reaches all of it about a third of the way down, and narrows to nothing after
        // `share` passes 0.55.
        const share = (y + 36) / 22
        const below = Math.max(0, (share - 0.55) / 0.45)
        const half = Math.round(
          15 * Math.sqrt(Math.max(0, 1 - below * below)) * Math.min(1, 0.45 + 1.6 * share),
        )
        // Half the width of the face opening, or 0 in the rows above it. In the last row `half` is
        // 0 and `face` is 9, so the two strips run from 0 to -9 and from 9 to 0, and the row is
        // solid.
        const face = y > -30 ? Math.round(10.5 * Math.sqrt(Math.max(0, 1 - ((y + 19.5) / 10) ** 2))) : 0
        if (face === 0) {
          plot(-half, y, 2 * half, 1, h)
          plot(-half, y, 2, 1, hl)
          plot(half - 2, y, 2, 1, hd)
        } else {
          // Near the chin, the face is wider than the hood, so `half - face` is negative. The cells then extend the
          // other way, which closes the hood.
          plot(-half, y, half - face, 1, h)
          plot(face, y, half - face, 1, hd)
          plot(-half, y, 1, 1, hl)
        }
      }
      for (const [x, height] of [
        [-3, 5],
        [0, 7],
        [3, 5],
      ] as const) {
        // The sign moves the outer leaves one cell outwards, so the two-cell leaves mirror each
        // other: at rest they start at -5, -1 and 3. The rounded sine shifts a leaf by one cell at
        // most.
        const left = x + Math.sign(x) + Math.round(0.6 * Math.sin(4 * time + x)) - 1
        plot(left, -36 - height, 2, height, '#5ac34a')
        plot(left, -36 - height, 1, height, '#8ae06a')
      }
    },
  },

  /** A headband, and sunglasses as wide as the face. */
  band: {
    vector(ctx, { h, hl, a, c }, _time, _sway, frontVisible) {
      ctx.beginPath()
      ctx.ellipse(0, -29.5, 12.3, 2.6, 0, Math.PI, 2 * Math.PI)
      ctx.lineTo(12.3, -27.5)
      ctx.ellipse(0, -27.5, 12.3, 2.6, 0, 0, Math.PI)
      ctx.closePath()
      fillStroke(ctx, h)
      fillRectColor(ctx, -8, -29.6, 16, 1, hl)
      if (!frontVisible) return
      const shades = [-10, -24.5, 10, -24.5, 8.5, -19.5, 1, -20.5, 0, -21.5, -1, -20.5, -8.5, -19.5]
      fillStroke(polygon(ctx, shades), '#1a1030')
      // The gradient is vertical and set in head coordinates, so both lenses can share it.
      const lens = ctx.createLinearGradient(0, -24, 0, -20)
      lens.addColorStop(0, a)
      lens.addColorStop(1, c)
      ctx.fillStyle = lens
      ctx.fillRect(-8.5, -23.6, 6.5, 2.4)
      ctx.fillRect(2, -23.6, 6.5, 2.4)
    },
    pixel(plot, { h, hl, a, c }) {
      plot(-12, -31, 24, 3, h)
      plot(-12, -31, 24, 1, hl)
      plot(-10, -25, 20, 4, '#1a1030')
      // Here each lens has one flat colour, `a` on the left and `c` on the right, where the vector
      // version blends the two from top to bottom.
      plot(-9, -24, 7, 2, a)
      plot(2, -24, 7, 2, c)
      plot(-9, -24, 2, 1, '#ffffff')
      plot(-1, -24, 2, 1, '#1a1030')
    },
  },
} satisfies Record<string, HatArt>
