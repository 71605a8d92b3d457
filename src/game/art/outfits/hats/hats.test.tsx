/*
 * Checks the hats by painting them on a recording canvas and examining what was recorded. The
 * first test runs the chosen outfits through both styles at several times and speeds, and gathers
 * every fault in one list, so a single failure names them all. The second compares the number of
 * paint calls with and without the front visible.
 */
import { expect, test } from 'vitest'
import { hatArt } from '#game/art/outfits/hatArt.ts'
import { drawOutfitHat } from '#game/art/outfits/outfitHat.ts'
import { drawOutfitPixel } from '#game/art/outfits/pixelOutfit.ts'
import { OUTFIT_RECIPES } from '#game/art/outfits/recipes.ts'
import { createRecordingCanvas } from '#game/art/paint/recordingCanvas.fixture.ts'

/** One outfit per hat, and all season-pass outfits. */
const outfits = [...OUTFIT_RECIPES].filter(
  ([, { hat }], at, all) =>
    hat !== 'none' && (hat === 'pass' || all.findIndex(([, other]) => other.hat === hat) === at),
)

const moments = [0, 0.37, 1.9, 1234.5]

test("draws every hat on the hero's head at any time, and restores the context", () => {
  const faults: string[] = []
  const look = (name: string, paint: (ctx: CanvasRenderingContext2D) => void) => {
    const canvas = createRecordingCanvas(128, 128)
    paint(canvas.ctx)
    const box = canvas.paintedBox()
    // An empty canvas has no box, so this must be checked before the limits. Negative y lies above
    // the origin, and the hat may reach 60 up and 24 to either side.
    if (!box) faults.push(`${name} is empty`)
    else if (box.top < -60 || box.bottom > 0 || box.left < -24 || box.right > 24) {
      faults.push(`${name} is off his head: ${JSON.stringify(box)}`)
    }
    faults.push(...canvas.brokenCalls().map((call) => `${name}: ${call}`))
    faults.push(...Object.keys(canvas.unrestoredSettings()).map((left) => `${name} leaves ${left}`))
  }
  for (const [id, { hat }] of outfits) {
    if (!hatArt.has(hat)) faults.push(`${hat} is missing`)
    for (const time of moments) {
      for (const vy of [0, 300]) {
        const when = `at ${time}, speed ${vy}`
        look(`vector ${id} ${when}`, (ctx) => drawOutfitHat(ctx, id, time, vy, true))
        look(`pixel ${id} ${when}`, (ctx) => drawOutfitPixel(ctx, id, 'hat', time, vy))
      }
    }
  }
  expect(faults).toEqual([])
})

test.each(['synthwave', 'r_cyber', 'r_atleta'])('%s has details that only show from the front', (id) => {
  const painted = (frontVisible: boolean) => {
    const { ctx, calls } = createRecordingCanvas()
    drawOutfitHat(ctx, id, 0, 0, frontVisible)
    // The anchored pattern counts only calls that put paint down, not those that build a path.
    return calls.filter(([name]) => /^(fill|stroke|fillRect)$/.test(name)).length
  }
  expect(painted(false)).toBeLessThan(painted(true))
})
