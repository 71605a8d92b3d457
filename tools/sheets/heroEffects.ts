/*
 * Describes a contact sheet of effects on the hero, with four animation times in pixel art and
 * then in vector art. Each cell's row name picks the effect and its layer. The splash row shows
 * fixed pieces, without the hero or the time.
 */
import { drawHeroPixel, drawHeroVector } from '#game/world/hero/hero.ts'
import { drawCarrotSplash, drawFeverAura, drawWingFlap } from '#game/world/hero/heroEffects.ts'
import type { DescribeSheet, SheetColumn } from './sheet.ts'

/** Carrot splashes, the fever's aura and wing flaps around the hero, at four animation times in both styles. */
const describe: DescribeSheet = () => ({
  rows: ['splash', 'fever', 'flap'],
  columns: [true, false].flatMap((pixel) =>
    [0.05, 0.3, 0.6, 0.85].map(
      (time, at): SheetColumn => ({
        title: `${pixel ? 'pixel' : 'vector'} ${time}`,
        width: 120,
        height: 100,
        origin: [60, 76],
        scale: 2,
        background: at % 2 ? 'night' : 'day',
        draw(ctx, effect) {
          if (effect === 'splash') {
            drawCarrotSplash(ctx, splash, 0, pixel)
            return
          }
          // Drawn before the hero, so that he covers the wings where they overlap; the aura comes
          // after him.
          if (effect === 'flap') drawWingFlap(ctx, 0, -20, time, pixel)
          ;(pixel ? drawHeroPixel : drawHeroVector)(ctx, 0, 0, -300, 0, time, false, effect === 'fever')
          if (effect === 'fever') drawFeverAura(ctx, 0, 0, time, pixel)
        },
      }),
    ),
  ),
})
export default describe

/**
 * One line per kind and one column per rotation: kind 2 at the last rotation lies at x = -42 + 78
 * = 36, y = -60 + 52 = -8.
 */
const splash = ([0, 1, 2] as const).flatMap((kind) =>
  [0, 1.2, 2.5, 4].map((rot, at) => ({
    x: -42 + 26 * at,
    y: -60 + 26 * kind,
    vx: 0,
    vy: 0,
    rot,
    vr: 0,
    kind,
    s: 1,
  })),
)
