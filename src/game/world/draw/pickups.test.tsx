/*
 * Runs the pickup and cosmic drawing functions on a recording canvas. The `drawings` table wraps
 * them in one common signature, so that a single loop can check both styles for leaked canvas
 * settings, broken calls and empty output. Two further tests cover effects that must paint nothing
 * and pictures that must not depend on time.
 */
import { expect, test } from 'vitest'
import { createRecordingCanvas } from '#game/art/paint/recordingCanvas.fixture.ts'
import { CosmicEvents, CosmicReward } from '#game/world/sim/cosmicEvents.ts'
import { drawCosmicEffects } from './cosmicEffects.ts'
import { drawPickupIcon, drawPowerUpIcon } from './pickupIcons.ts'
import { drawCarrotPixel, drawChaosArrows, drawMagnetRing } from './pickups.ts'
import { WORLD_PALETTE } from './worldPalette.ts'

type Draw = (ctx: CanvasRenderingContext2D, pixel: boolean, time: number) => void

/**
 * Builds new events at each draw, with `change` laid over the defaults, so that one drawing can't
 * alter the state of the next.
 */
function cosmic(change: Partial<CosmicEvents>, reducedMotion = false): Draw {
  return (ctx, pixel, time) => {
    const events = Object.assign(new CosmicEvents(), change)
    drawCosmicEffects(ctx, events, 0, 0, 0, time, reducedMotion, WORLD_PALETTE, true, 360, pixel)
  }
}

const reward = (kind: 'fibre' | 'shield') => new CosmicReward(kind, { x: -30, y: 28, w: 60, gone: false })

/**
 * The platform entries for the shield and the rocket exercise the fallback of `drawPickupIcon` to
 * the lifebuoy. The carrot ignores `pixel` and is drawn the same way in both rounds.
 */
const drawings: Record<string, Draw> = {
  carrot: (ctx) => drawCarrotPixel(ctx, 3.3, 4.4),
  ...Object.fromEntries(
    ['magnet', 'gun', 'chaos', 'life', 'shield', 'rocket'].flatMap((kind): [string, Draw][] => [
      [`${kind} on a platform`, (ctx, pixel, time) => drawPickupIcon(ctx, 3.3, 4.4, kind, time, true, pixel)],
      [`${kind} as an icon`, (ctx, pixel) => drawPowerUpIcon(ctx, kind, pixel)],
    ]),
  ),
  'magnet ring': (ctx, pixel, time) => drawMagnetRing(ctx, 0, 0, time, 1.5, pixel),
  'chaos arrows': (ctx, pixel, time) => drawChaosArrows(ctx, 0, 0, time, 1.5, pixel),
  'rocket to take': cosmic({ reward: reward('fibre') }),
  'shield to take': cosmic({ reward: reward('shield') }),
  'everything at once': cosmic({ shield: true, boost: 2, wind: 1, windDirection: -1 }),
  banner: cosmic({ banner: 0.5, notice: '500 m · Órbita terrestre' }),
}

test('draws pickups and their effects, and leaves the canvas state unchanged', () => {
  for (const [name, draw] of Object.entries(drawings)) {
    for (const pixel of [false, true]) {
      const { ctx, unrestoredSettings, brokenCalls, paintedBox } = createRecordingCanvas(400, 400)
      draw(ctx, pixel, 3)
      // The name and style are part of the compared array only so that a failure shows which
      // drawing caused it.
      expect([name, pixel, unrestoredSettings(), brokenCalls(), paintedBox() !== null]).toEqual([
        name,
        pixel,
        {},
        [],
        true,
      ])
    }
  }
})

test("doesn't draw effects that have run out", () => {
  const { ctx, paintedBox } = createRecordingCanvas()
  drawMagnetRing(ctx, 0, 0, 1, 0)
  // A notice is set here without any `banner` value, so the text alone must not make a banner
  // appear.
  cosmic({ notice: '500 m' })(ctx, false, 1)
  expect(paintedBox()).toBeNull()
})

test('animates nothing for visitors who prefer reduced motion', () => {
  const events = { reward: reward('fibre'), boost: 2, wind: 1 }
  const pictureAt = (time: number, reducedMotion: boolean) => {
    const { ctx } = createRecordingCanvas(300, 500)
    cosmic(events, reducedMotion)(ctx, false, time)
    // As strings, the pixels are compared by value. `toBe` on two arrays would compare their
    // identity and fail even for equal pictures.
    return String(ctx.getImageData(0, 0, 300, 500).data)
  }
  expect(pictureAt(1, true)).toBe(pictureAt(1.3, true))
  // Without this check, the one above would also pass if the effects never moved at all.
  expect(pictureAt(1, false)).not.toBe(pictureAt(1.3, false))
})
