/*
 * Paints one particle per call, with the shape or colour varied by `serial`. Painters that fade
 * multiply the opacity first, then move or rotate the context, and only then paint, since neither
 * change affects pixels already drawn. Popcorn and prism bubbles switch to a second drawing at a
 * fixed age. Nothing is remembered between calls, so a particle's look follows from the arguments
 * alone.
 */
import { fillCircle, fillHeart, fillRectColor, fillStar } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, line, polygon, roundedBox } from '#game/art/paint/paths.ts'
import { TRAIL_COLOR_LISTS } from '#game/model/sets/trails.data.ts'
import { colourInTurn } from './colourInTurn.ts'
import type { TrailArt } from './trailArt.ts'

/** Playful trails, such as coins, popcorn and soap bubbles. */
export const treats = {
  /** Falling coins that spin, with a crown on each face. */
  trail_royalcoins(ctx, size, serial, time, age) {
    // Imitates a spin by squeezing the coin: 1 is face-on, 0 is edge-on.
    const width = Math.abs(Math.cos(6 * time + serial))
    // Squaring the age keeps the coin bright for longer: at half its life it still has 75% of its
    // opacity.
    ctx.globalAlpha *= 1 - age * age
    ctx.translate(0, 9 * age)
    // The minimum of 0.15 keeps a sliver visible when the coin is edge-on, where its width would
    // otherwise be 0. Narrow coins get the darker colour, as if the rim were showing.
    fill(
      ellipse(ctx, 0, 0, 1.2 * size * Math.max(0.15, width), 1.2 * size),
      width > 0.3 ? '#f5c22e' : '#a8730c',
    )
    if (width <= 0.5) return
    const [x, y] = [0.6 * size * width, size]
    fill(polygon(ctx, [-x, 0.3 * y, -x, -0.4 * y, 0, 0, x, -0.4 * y, x, 0.3 * y]), '#fff3b0')
  },

  /** Question marks and a suspect's footprints. */
  trail_clues(ctx, size, serial, _time, age) {
    ctx.globalAlpha *= 1 - age
    ctx.translate(0, -6 * age)
    if (serial % 2) {
      // Depends on `serial` alone, so each question mark keeps one tilt for life.
      ctx.rotate(0.4 * Math.sin(serial))
      ctx.fillStyle = '#d8a83a'
      // Small particles still get 4-pixel text: size 1 would give only 2.6.
      ctx.font = `bold ${Math.max(4, 2.6 * size)}px serif`
      ctx.textAlign = 'center'
      ctx.fillText('?', 0, size)
      return
    }
    fill(ellipse(ctx, 0, 0, 0.7 * size, size, 0.3), '#7a2232')
    for (const x of [-0.7, 0, 0.7]) fillCircle(ctx, x * size, -1.3 * size, 0.3 * size, '#7a2232')
  },

  trail_sprinkles(ctx, size, serial, _time, age) {
    ctx.globalAlpha *= 1 - age * age
    ctx.translate(0, 8 * age)
    // Comes after the shift, so the sprinkle tumbles around its own centre and still falls
    // straight down. Rotating first would turn the direction of the fall too.
    ctx.rotate(1.3 * serial + 5 * age)
    const colour = colourInTurn(['#ff6f9a', '#9ed6a0', '#ffd23a', '#ffffff', '#8a5cff'], serial)
    fill(roundedBox(ctx, -size, -0.3 * size, 2 * size, 0.6 * size, 0.3 * size), colour)
  },

  /** Blots of paint that spatter and drip. */
  trail_spray(ctx, size, serial, _time, age) {
    ctx.globalAlpha *= 0.9 * (1 - age)
    const colour = serial % 2 ? '#ff7a1a' : '#3ab0ff'
    fillCircle(ctx, 0, 0, size * (0.8 + 0.6 * age), colour)
    // Drops start at 1.4 times `size` and end at 2.9, staying ahead of the blot, whose radius
    // grows from 0.8 to 1.4.
    const distance = size * (1.4 + 1.5 * age)
    for (let drop = 0; drop < 4; drop++) {
      // Steps of 1.6 radians are close to a quarter turn, so four drops surround the blot;
      // `serial` turns the whole pattern.
      const angle = 2.1 * serial + 1.6 * drop
      fillCircle(ctx, distance * Math.cos(angle), distance * Math.sin(angle), 0.25 * size, colour)
    }
    if (serial % 3 === 0) fillRectColor(ctx, -0.15 * size, 0, 0.3 * size, size * (1 + 3 * age), colour)
  },

  /** Floating Zs and stars. */
  trail_zzz(ctx, size, serial, _time, age) {
    ctx.globalAlpha *= 1 - age
    ctx.translate(3 * Math.sin(6 * age + serial), -12 * age)
    if (serial % 3 === 0) {
      ctx.beginPath()
      // Alternating long and short radii over 16 corners gives a star with eight points. The first
      // `lineTo` on an empty path only sets the starting point.
      for (let corner = 0; corner < 16; corner++) {
        const angle = (corner * Math.PI) / 8
        const radius = corner % 2 ? 0.35 * size : size
        ctx.lineTo(radius * Math.cos(angle), radius * Math.sin(angle))
      }
      fill(ctx, '#ffd65a')
      return
    }
    const half = size * (0.9 + 0.4 * (serial % 2))
    ctx.lineJoin = 'round'
    line(
      polygon(ctx, [-half, -half, half, -half, -half, half, half, half], false),
      serial % 2 ? '#c8cdf5' : '#f6ecd2',
      1.3,
    )
  },

  /** Hurdles between the lines of a running track. */
  trail_track(ctx, size, serial, _time, age) {
    ctx.globalAlpha *= 1 - age
    if (serial % 2) {
      fillRectColor(ctx, -1.6 * size, -0.35 * size, 3.2 * size, 0.7 * size, '#ff3d6e')
      fillRectColor(ctx, -0.3 * size, -0.35 * size, 0.6 * size, 0.7 * size, '#ffffff')
      return
    }
    // The right end draws back with age, so the line shrinks from four times `size` to two.
    line(polygon(ctx, [-2 * size, 0, 2 * size * (1 - age), 0], false), '#16a6a0', 1.1)
  },

  trail_music(ctx, size, serial, time) {
    ctx.rotate(0.3 * Math.sin(3 * time + serial))
    const colour = colourInTurn(TRAIL_COLOR_LISTS.music, serial)
    fill(ellipse(ctx, -0.4 * size, size, size, 0.65 * size, -0.3), colour)
    // Odd notes get a flag; for even ones the empty list leaves a bare stem.
    const flag = serial % 2 ? [[2.5 * size, -size, 1.3 * size, 0]] : []
    line(curve(ctx, [0.4 * size, size], [[0.4 * size, -2 * size], ...flag], false), colour, 1)
  },

  /** Kernels that pop. */
  trail_popcorn(ctx, size, serial, _time, age) {
    // Negative or zero while the kernel is whole, then grows to 0.45 at the end of its life. The
    // puff therefore starts at 0.7 of `size` and ends at 1.42.
    const popped = age - 0.55
    if (popped <= 0) {
      ctx.rotate(serial)
      fill(ellipse(ctx, 0, 0, 0.65 * size, 0.9 * size), serial % 2 ? '#f2c230' : '#e0a51c')
      fill(ellipse(ctx, -0.2 * size, -0.35 * size, 0.18 * size, 0.3 * size), '#fff0a0')
      return
    }
    ctx.translate(0, -10 * popped)
    const puff = size * (0.7 + 1.6 * popped)
    // The darker, lower lobes go first, so that the light ones painted next cover their tops and
    // leave a shadow below.
    for (const [x, y] of [
      [-0.6, 0.2],
      [0.6, 0.2],
      [0, 0.5],
    ] as const) {
      fillCircle(ctx, x * puff, y * puff, 0.62 * puff, '#e8dcc0')
    }
    for (const [x, y] of [
      [-0.5, -0.1],
      [0.5, -0.1],
      [0, -0.45],
    ] as const) {
      fillCircle(ctx, x * puff, y * puff, 0.55 * puff, '#fffaf0')
    }
    fill(ellipse(ctx, 0.1 * puff, 0.25 * puff, 0.3 * puff, 0.16 * puff, 0.4), '#f2c230')
  },

  trail_hearts(ctx, size, serial) {
    fillHeart(ctx, 0, 0, 1.1 * size, serial % 2 ? '#ff5c8a' : '#ffa3c2')
  },

  trail_bubbles(ctx, size, serial, _time, age) {
    // Keeps tiny bubbles at a radius of at least 2: size 1 would start at 1.2.
    const radius = Math.max(2, 1.2 * size + 2 * age)
    fill(ellipse(ctx, 0, 0, radius), serial % 2 ? 'rgba(165,243,252,.28)' : 'rgba(240,171,252,.28)')
    line(ctx, serial % 2 ? '#a5f3fc' : '#f0abfc', 1.5)
    // Rounds to a whole unit for the one-unit glint: a radius of 3 gives -1.5, which rounds to -1.
    const glint = Math.round(-0.5 * radius)
    fillRectColor(ctx, glint, glint, 1, 1, '#ffffff')
  },

  /** Soap bubbles that burst. */
  trail_prism(ctx, size, serial, _time, age) {
    const radius = size * (1 + 0.8 * age)
    const colour = serial % 2 ? '#7ee8e3' : '#f4a5db'
    if (age <= 0.72) {
      fill(ellipse(ctx, 0, 0, radius), 'rgba(209,245,255,.18)')
      line(ctx, colour, 1)
      const shine = -0.15 * radius
      // Only the quarter from left to top is stroked, as a highlight, because canvas angles run
      // clockwise from the right.
      line(ellipse(ctx, shine, shine, 0.6 * radius, 0.6 * radius, 0, Math.PI, 1.5 * Math.PI), '#fff4fc', 1)
      return
    }
    // The factor is 1 at age 0.72, so the drops set out from the bubble's rim without a jump. By
    // age 1 they are about 4.8 times `size` away.
    const distance = radius * (1 + 6 * (age - 0.72))
    for (let drop = 0; drop < 4; drop++) {
      const angle = serial + (drop * Math.PI) / 2
      line(ellipse(ctx, distance * Math.cos(angle), distance * Math.sin(angle), 0.7), colour, 1)
    }
  },

  trail_rainbow(ctx, size, serial) {
    fillCircle(ctx, 0, 0, size, colourInTurn(TRAIL_COLOR_LISTS.rainbow, serial))
  },

  trail_unicorn(ctx, size, serial) {
    // Two dots follow each star, as only multiples of three are stars.
    if (serial % 3 === 0) fillStar(ctx, 0, 0, 1.3 * size, '#fff7c2')
    else fillCircle(ctx, 0, 0, 0.9 * size, colourInTurn(TRAIL_COLOR_LISTS.pastel, serial))
  },
} satisfies Record<string, TrailArt>
