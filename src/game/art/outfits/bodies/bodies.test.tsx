/*
 * Runs the painters of the selected outfits on a recording canvas, and checks what they painted
 * and which settings they left behind. The facing angle is shared by the whole module graph, so
 * the painters read it from there while the tests set it. The wings get their angle as an argument
 * instead.
 */
import { afterEach, expect, test } from 'vitest'
import { bodyArt } from '#game/art/outfits/bodies.ts'
import type { BodyArt } from '#game/art/outfits/outfitArt.ts'
import { OUTFIT_RECIPES } from '#game/art/outfits/recipes.ts'
import { plotOn } from '#game/art/paint/paths.ts'
import { createRecordingCanvas } from '#game/art/paint/recordingCanvas.fixture.ts'
import { setFacingAngle } from '#game/model/sets/facing.ts'
import { drawPassBackPiece } from './passBackPieces.ts'

// Otherwise the last angle would leak into the next test.
afterEach(() => setFacingAngle(0))

/** One outfit per body style, and all season-pass outfits. The sets have their own tests. */
const outfits = [...OUTFIT_RECIPES].filter(
  ([id, { body }], at, all) =>
    !/^[hz]r_/.test(id) && (body === 'pass' || all.findIndex(([, other]) => other.body === body) === at),
)

test('paints every part of every coat at any time, and restores the context', () => {
  // Faults are collected, so that one run reports all of them and not just the first.
  const faults: string[] = []
  const look = (name: string, paint: (ctx: CanvasRenderingContext2D, time: number) => void) => {
    for (const [time, angle] of [
      [0, 0],
      [0.37, 1],
      [1.9, Math.PI],
      [1234.5, -2],
    ] as const) {
      // A new canvas for each paint, so that neither paint nor settings of an earlier part can
      // hide a fault.
      const canvas = createRecordingCanvas(112, 112)
      setFacingAngle(angle)
      paint(canvas.ctx, time)
      if (!canvas.paintedBox()) faults.push(`${name} is empty at ${time}`)
      faults.push(...canvas.brokenCalls().map((call) => `${name}: ${call}`))
      faults.push(...Object.keys(canvas.unrestoredSettings()).map((left) => `${name} leaves ${left}`))
    }
  }
  for (const [id, recipe] of outfits) {
    // A style that is missing from the map gets no parts here, and is then reported below as
    // having no front.
    const { vector = {}, pixel = {} }: BodyArt = bodyArt.get(recipe.body) ?? {}
    for (const [part, paint] of Object.entries(vector)) {
      look(`vector ${part} of ${id}`, (ctx, time) => paint(ctx, recipe, time, id))
    }
    for (const [part, paint] of Object.entries(pixel)) {
      look(`pixel ${part} of ${id}`, (ctx, time) => paint(plotOn(ctx), recipe, time, id))
    }
    if (!pixel.front && !vector.front) faults.push(`${id} has no front`)
  }
  expect(faults).toEqual([])
})

test('flaps both wings alike, and narrows them as the hero turns', () => {
  const boxOf = (time: number, facing: number) => {
    const canvas = createRecordingCanvas()
    canvas.ctx.scale(3, 3)
    drawPassBackPiece(canvas.ctx, 'pass_fairy', time, facing)
    return canvas.paintedBox()!
  }
  for (const time of [0, 0.4, 1.1]) {
    // The box is symmetrical around x = 0 when its edges add up to 0. The tolerance of 1 is a
    // third of a unit, because the canvas is scaled by 3.
    const { left, right } = boxOf(time, 1)
    expect(Math.abs(left + right)).toBeLessThanOrEqual(1)
  }
  expect(boxOf(0, 0.2).right).toBeLessThan(0.4 * boxOf(0, 1).right)
})
