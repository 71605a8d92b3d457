/*
 * Paints a coat decorated with a burst and a rocket, and surrounds the hero with fireworks. The
 * larger fireworks are left to shared helpers, while the small bursts are computed here. Most
 * bursts follow a phase that climbs from 0 to 1 and restarts; it drives their reach, colour or
 * opacity, so no particles have to be stored.
 */
import { fillCircle } from '#game/art/paint/artPrimitives.ts'
import { fireworkBurst, fireworksTrio } from '#game/art/paint/fireworks.ts'
import { atOpacity, fill, line, polygon } from '#game/art/paint/paths.ts'
import { mirrorPlot } from '#game/art/sets/mirrorPlot.ts'
import type { SetArt } from '#game/art/sets/setArt.ts'
import { coloursOfSet } from '#game/art/sets/setKit.ts'

const { lc, d, a, b } = coloursOfSet('fireworks')

export const fireworks: SetArt = {
  front(ctx, time) {
    const phase = (0.8 * time) % 1
    atOpacity(ctx, 1 - 0.6 * phase, () => {
      for (let ray = 0; ray < 10; ray++) {
        const [dx, dy] = [Math.cos((ray * Math.PI) / 5), Math.sin((ray * Math.PI) / 5)]
        // The inner ends stay 1.2 from the centre while the outer ones grow from 2.2 to 5.2, as
        // the opacity falls from 1 to 0.4.
        const end = 2.2 + 3 * phase
        line(polygon(ctx, [-4 + 1.2 * dx, -5 + 1.2 * dy, -4 + end * dx, -5 + end * dy], false), a, 0.6)
      }
    })
    fillCircle(ctx, -4, -5, 0.9, b)
    for (const y of [-6, -2]) {
      fillCircle(ctx, 0.6, y, 0.7, a)
      fillCircle(ctx, 0.6, y, 0.3, '#ffffff')
    }
    line(polygon(ctx, [4.6, -3, 4.6, 0], false), '#c8964a', 0.7)
    fill(polygon(ctx, [3.2, -7, 6, -7, 6, -2.4, 3.2, -2.4]), '#ffffff')
    fill(polygon(ctx, [3.2, -5.4, 6, -6.2, 6, -4.8, 3.2, -4]), b)
    fill(polygon(ctx, [2.6, -7, 4.6, -10, 6.6, -7]), a)
    for (const side of [-1, 1]) fill(polygon(ctx, [3 * side, -2, 10 * side, -2, 8 * side, 3]), d)
  },

  pixFront(plot, time) {
    const reach = 1 + (Math.floor(4 * time) % 3)
    for (const dx of [-1, 0, 1]) {
      // Covers the eight directions and the centre; only the centre, where both offsets are 0,
      // gets the second colour.
      for (const dy of [-1, 0, 1]) plot(-4 + reach * dx, -9 + reach * dy, 1, 1, dx || dy ? a : b)
    }
    plot(3, -10, 1, 1, a)
    plot(2, -9, 3, 1, a)
    plot(2, -8, 3, 4, '#ffffff')
    plot(2, -6, 3, 1, b)
    plot(3, -4, 1, 2, '#c8964a')
    plot(-6, -2, 4, 2, d)
    plot(2, -2, 4, 2, d)
  },

  sil() {
    // Draws nothing: the fireworks above the hero's head are enough.
  },

  pixSil(plot, time, facing) {
    const { pt } = mirrorPlot(plot, facing)
    for (const [burst, [x, y, colour]] of (
      [
        [-11, -16, a],
        [0, -24, b],
        [11, -14, lc],
      ] as const
    ).entries()) {
      // Offsets of a third of a cycle make the three bursts go off in turn.
      const phase = (0.7 * time + burst / 3) % 1
      // Skips just this burst, which leaves a dark pause for the last 15% of its cycle.
      if (phase > 0.85) continue
      const reach = 2 + Math.round(8 * phase)
      for (let ray = 0; ray < 8; ray++) {
        const [dx, dy] = [reach * Math.cos((ray * Math.PI) / 4), reach * Math.sin((ray * Math.PI) / 4)]
        pt(x + dx, y + dy, phase > 0.6 ? '#ffffff' : colour)
        // Adds an inner ring at 60% of the reach. At phase 0.5 the reach is 6, so the rings lie at
        // 6 and 3.6.
        pt(x + 0.6 * dx, y + 0.6 * dy, colour)
      }
    }
  },

  /** The coat's two flapping tails. */
  emblem(ctx, time) {
    const kick = Math.sin(3 * time)
    // `kick` has opposite signs at the two tips, so one tail drops as the other lifts.
    fill(polygon(ctx, [-6, -4, -3, 6 + kick, 0, -2, 3, 6 - kick, 6, -4]), d)
  },

  pixEmblem(plot) {
    plot(-4, -2, 3, 5, d)
    plot(1, -2, 3, 5, d)
  },

  item(ctx, time, pixel) {
    fireworksTrio(ctx, time, pixel)
  },

  extras({ time, orbitAround, sparkleAt }) {
    orbitAround(10, 14, 6, 0.3, -16, (x, y, index) => {
      const phase = (2 * time + 0.3 * index) % 1
      // Hides the sparkle for half of the cycle and also keeps the size below positive: it shrinks
      // from 1.6 towards 0 at phase 0.5.
      if (phase >= 0.5) return
      sparkleAt(x, y, 1.6 * (1 - 2 * phase), ['#ff5a8a', '#ffd23a', '#5ad8ff'][index % 3]!)
    })
  },

  trail(ctx, x, y, _size, serial, _time, age, pixel) {
    // Only every third particle bursts. For serials 0, 3, 6, 9 and 12 the varying number is 9, 12,
    // 10, 13 and 11.
    if (serial % 3 === 0) fireworkBurst(ctx, x, y, 9 + (serial % 5), age, serial, pixel)
  },
}
