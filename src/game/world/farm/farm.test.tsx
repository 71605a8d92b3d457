/*
 * Checks the farm's drawing on recording canvases: that props and decor paint what they should and
 * leave the context's settings as they were, and that caching neither changes the look nor
 * repaints needlessly. The caching tests depend on the order of frames: they first draw enough
 * frames to fill the caches, then start spying and draw again. Repainting is detected indirectly,
 * through new canvases, gradients, stretched pictures or the time of the last painting.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { Pen } from '#game/art/paint/pen.ts'
import { lastPaintedAt } from '#game/art/paint/picture.ts'
import { createRecordingCanvas } from '#game/art/paint/recordingCanvas.fixture.ts'
import { farmScenePalette } from '#game/model/farm/palette.ts'
import { setFarmSeasons } from '#game/model/farm/seasons.ts'
import { drawFarmBackdrop } from './farmBackdrop.ts'
import { FARM_SEASON_DECOR } from './farmDecor.data.ts'
import { drawFarmDecor } from './farmDecor.ts'
import { FarmPainter } from './farmPainter.ts'
import type { Phase } from './farmScene.ts'
import { drawFarmProp, drawFarmPropPixel, FARM_PROP_KINDS } from './props/farmProps.ts'
import { drawKeyProp, drawKeyPropPixel } from './props/keyProps.ts'

const seasons = Object.keys(FARM_SEASON_DECOR)

// The chosen seasons and the spies on shared prototypes outlive a test, so both are reset here.
// Otherwise one test's decor and call counts would leak into the next.
afterEach(() => {
  vi.restoreAllMocks()
  setFarmSeasons([])
})

test('draws every prop of every season at any moment, in both styles', () => {
  const faults: unknown[] = []
  for (const { props, c } of Object.values(FARM_SEASON_DECOR)) {
    for (const kind of props) {
      for (const time of [0, 0.7, 3.3, 61]) {
        for (const pixel of [false, true]) {
          const { ctx, unrestoredSettings, brokenCalls, paintedBox } = createRecordingCanvas()
          // Makes the same choice as the decor code: kinds missing from `FARM_PROP_KINDS` are
          // drawn by the key prop functions, which take the season's colours as arguments.
          const isKey = !FARM_PROP_KINDS.includes(kind)
          const box = (x: number, y: number, w: number, h: number, colour: string) => {
            ctx.fillStyle = colour
            ctx.fillRect(x, y, w, h)
          }
          const blob = (x: number, y: number, r: number, colour: string) =>
            box(x - r, y - r, 2 * r, 2 * r, colour)
          if (isKey && pixel) drawKeyPropPixel(kind, 0, 0, 1, c[0], c[1], c[2], 2, { box, blob, time })
          else if (isKey) drawKeyProp(ctx, kind, 0, 0, 1, c[0], c[1], c[2], 2, time)
          else (pixel ? drawFarmPropPixel : drawFarmProp)(ctx, kind, 0, 0, time, -1)
          // If nothing was painted, these defaults fail the check below, so an invisible prop
          // counts as a fault.
          const { top = 0, bottom = 99 } = paintedBox() ?? {}
          // The prop's foot is at y = 0 and up is negative. It must rise more than 10 units above
          // its foot, and its lowest point must lie between 14 units above the foot and 9 below.
          const stands = top < -10 && bottom > -14 && bottom < 9
          if (!stands || brokenCalls().length > 0 || Object.keys(unrestoredSettings()).length > 0) {
            faults.push({ kind, time, pixel, top, bottom, broken: brokenCalls(), left: unrestoredSettings() })
          }
        }
      }
    }
  }
  expect(faults).toEqual([])
})

test('alternates between seasons, and skips unknown ones', () => {
  const look = (ids: readonly string[], pass: 'back' | 'front' = 'front') => {
    const { ctx, calls } = createRecordingCanvas(600, 300)
    drawFarmDecor({ ctx, b: 100, x0: -300, width: 600, t: 1, pixel: false, seasons: ids, pass })
    return calls.flatMap(([name, colour]) =>
      name === 'fillStyle' && typeof colour === 'string' ? [colour] : [],
    )
  }
  const [, mat] = FARM_SEASON_DECOR.natal.c
  const [, otherMat] = FARM_SEASON_DECOR.verao.c
  // Every object inherits `constructor`, so a careless lookup would take this id for a season.
  expect(look(['constructor', 'unknown'])).toEqual([])
  expect(look(['natal'])).toContain(mat)
  expect(look(['natal'])).not.toContain(otherMat)
  // The unknown id is dropped before places are shared out, so the two real seasons still
  // alternate.
  const both = look(['unknown', 'natal', 'verao'])
  expect(both).toEqual(expect.arrayContaining([mat, otherMat]))
  // In the back pass this season has white snowflakes as confetti. White isn't one of its own
  // three colours.
  expect(look(['natal'], 'back')).toContain('#ffffff')
})

/**
 * Creates a canvas with its own painter. Returns a function that draws the middle of the farm and returns the pixels.
 */
function createFarmRenderer(width: number, pixel = false) {
  const { ctx } = createRecordingCanvas(width, 400)
  const painter = new FarmPainter()
  const colours = farmScenePalette(false)
  return (phase: Phase, zoom: number, groundY = 245, time = 0): Uint8ClampedArray => {
    advanceFrame()
    ctx.setTransform(1, 0, 0, 1, 0, 0)
    ctx.clearRect(0, 0, width, 400)
    // Zooms around the point (width / 2, 250), which stays in place. At a zoom of 2.6, ground at y
    // = 245 appears at 250 - 5 × 2.6 = 237.
    ctx.setTransform(zoom, 0, 0, zoom, (width / 2) * (1 - zoom), 250 * (1 - zoom))
    painter.draw(ctx, pixel, time, { phase, groundY, height: 400, width, left: 0, colours })
    return ctx.getImageData(0, 0, width, 400).data
  }
}

/**
 * Never reset, so the faked clock keeps rising from one test to the next. Each drawn frame adds 16
 * ms, however long the drawing really takes.
 */
let now = 1000

function advanceFrame(): void {
  now += 16
  vi.spyOn(performance, 'now').mockReturnValue(now)
}

/**
 * Returns the share of colour channel values, not of pixels, that differ by more than 40 out of
 * 255. Slight differences, such as softer edges, don't count.
 */
const changed = (one: Uint8ClampedArray, other: Uint8ClampedArray) =>
  one.filter((value, at) => Math.abs(value - other[at]!) > 40).length / one.length

test('looks the same with cached pictures, in the lobby, during the flight and in the climb', () => {
  for (const pixel of [false, true]) {
    const draw = createFarmRenderer(360, pixel)
    // Each frame caches one more part of the farm, so the last frame is drawn from cached pictures.
    const climb = Array.from({ length: 30 }, () => draw('climb', 1))
    expect(changed(climb[0]!, climb.at(-1)!)).toBeLessThan(0.01)
    const lobby = Array.from({ length: 30 }, () => draw('lobby', 2.6))
    expect(changed(lobby[0]!, lobby.at(-1)!)).toBeLessThan(0.01)
    // Compares a frame from the filled caches with the first frame of a new painter. At the same
    // zoom, flight and lobby should look nearly alike.
    expect(changed(draw('flight', 2), createFarmRenderer(360, pixel)('lobby', 2))).toBeLessThan(0.03)
  }
})

test('repaints nothing while two canvases show the farm at the same time', () => {
  const [lobby, climb] = [createFarmRenderer(360), createFarmRenderer(380)]
  const drawBoth = () => [lobby('lobby', 2.6), climb('climb', 1)]
  // `time` stays 0 in all these frames, so no movement gives a reason to repaint. The two widths
  // differ, so the canvases can't simply share pictures made for one size.
  for (let frame = 0; frame < 60; frame += 1) drawBoth()
  const before = lastPaintedAt()
  const fills = vi.spyOn(CanvasRenderingContext2D.prototype, 'createLinearGradient')
  for (let frame = 0; frame < 5; frame += 1) drawBoth()
  expect(fills).not.toHaveBeenCalled()
  expect(lastPaintedAt()).toBe(before)
})

test('paints the whole farm before the opening lobby shows it, so that the climb can begin at any time', () => {
  setFarmSeasons(['natal'])
  const draw = createFarmRenderer(340)
  // With the ground at 1200, the farm lies far below the canvas, which is 400 high. These 90
  // frames must therefore prepare pictures that aren't visible yet.
  for (let frame = 0; frame < 90; frame += 1) draw('lobby', 2.6, 1200)
  const newCanvas = vi.spyOn(document, 'createElement')
  for (let frame = 1; frame <= 60; frame += 1) {
    // Goes from 1 to 0 over the flight. Halfway, at 0.5, the zoom is 1.8 and the ground is at 724;
    // the last frame is the climb, with a zoom of 1 and the ground at 248.
    const left = 1 - frame / 60
    draw(left > 0 ? 'flight' : 'climb', 1 + 1.6 * left, 248 + 952 * left)
  }
  expect(newCanvas.mock.calls.length).toBeLessThan(3)
})

test('sharpens everything soon after the view has zoomed, although the props keep moving', () => {
  setFarmSeasons(['halloween', 'natal', 'julho4'])
  const stretch = vi.spyOn(Pen.prototype, 'stretch')
  for (const width of [360, 1300]) {
    const draw = createFarmRenderer(width)
    for (let frame = 0; frame < 120; frame += 1) {
      // The zoom changes at frame 60. Stretched pictures are accepted for 30 frames after that,
      // but not in the last 30, while `time` still moves the props.
      if (frame === 90) stretch.mockClear()
      draw('lobby', frame < 60 ? 2.6 : 1.8, 245, frame / 30)
    }
    expect(stretch).not.toHaveBeenCalled()
  }
})

test('repaints a pixel prop once the view stops zooming, not at every size in between', () => {
  const { ctx } = createRecordingCanvas(360, 100)
  let time = 20
  const draw = (zoom: number, step = 0) => {
    // A millisecond makes a new moment but keeps the same picture of the animation. A `step` of 1
    // adds a sixth of a second, which leads to the next picture.
    time += 0.001
    ctx.setTransform(zoom, 0, 0, zoom, 0, 0)
    for (const x of [40, 140]) drawFarmPropPixel(ctx, FARM_PROP_KINDS[0]!, x, 60, time + step / 6, 0)
  }
  for (const step of [0, 1]) draw(2.5, step)
  const newCanvas = vi.spyOn(document, 'createElement')
  for (const zoom of [2.4, 2.3, 2.2, 2.1]) draw(zoom)
  expect(newCanvas).not.toHaveBeenCalled()
  // Drawing the same zoom a second time shows that zooming has stopped. Both copies of the prop
  // then share a single new canvas.
  draw(2.1)
  expect(newCanvas).toHaveBeenCalledOnce()
  // The animation's next picture isn't stretched first, or the prop would flicker.
  draw(2.1, 1)
  expect(newCanvas).toHaveBeenCalledTimes(2)
  // The view often zooms through the same sizes again.
  for (const zoom of [2.2, 2.3, 2.4]) draw(zoom)
  expect(newCanvas).toHaveBeenCalledTimes(2)
})

test('never enlarges the small pixel props of the climb to show them in the lobby', () => {
  const { ctx } = createRecordingCanvas(360, 100)
  const drawImage = vi.spyOn(CanvasRenderingContext2D.prototype, 'drawImage')
  let time = 40
  const stretchAt = (zoom: number) => {
    time += 0.001
    ctx.setTransform(zoom, 0, 0, zoom, 0, 0)
    drawFarmPropPixel(ctx, 'ghost', 40, 60, time, 0)
    // Divides the width at which the sprite is drawn by its own width: 1 means unscaled, more than
    // 1 enlarged.
    const [sprite, , , width] = drawImage.mock.lastCall as unknown as [HTMLCanvasElement, ...number[]]
    return width! / sprite.width
  }
  const [lobby, climb] = [1.13, 0.43]
  // The first lobby frame must already be sharp, while the first climb frame after the lobby may
  // shrink the lobby's sprite. Enlarging the climb's sprite instead would give about 1.13 / 0.43 =
  // 2.6.
  expect([climb, lobby, lobby, climb, climb].map(stretchAt)).toEqual([1, 1, 1, expect.any(Number), 1])
  // The flight into the next climb begins with the lobby's sprites.
  expect(stretchAt(1.1)).toBeCloseTo(1.1 / lobby, 1)
})

test('draws the farm at any height of the ground, and fades it as a whole', () => {
  setFarmSeasons(seasons.slice(0, 3))
  for (const pixel of [false, true]) {
    const layer = (groundY: number, opacity: number) => {
      const { ctx, unrestoredSettings, brokenCalls } = createRecordingCanvas(360, 400)
      ctx.setTransform(1, 0, 0, 1, 0, 0)
      ctx.fillStyle = '#ff0000'
      ctx.fillRect(0, 0, 360, 400)
      ctx.globalAlpha = opacity
      // The second frame reuses the cached pictures from the first one.
      for (const time of [0, 1]) drawFarmBackdrop(ctx, groundY, 400, time, 360, false, pixel)
      ctx.globalAlpha = 1
      expect(brokenCalls()).toEqual([])
      // The transform is set by this test itself, and the opacity is put back by hand just before.
      // Any other entry would be a setting that the backdrop left changed.
      expect(Object.keys(unrestoredSettings())).toEqual(['transform'])
      return (x: number, y: number) => ctx.getImageData(x, y, 1, 1).data
    }
    for (const groundY of [248, 600, 1500]) layer(groundY, 1)
    const whole = layer(248, 1)
    expect([...whole(200, 380)]).not.toEqual([255, 0, 0, 255])
    // The ground covers hills at this point. If each part were faded separately, the hills would show through.
    const soil = whole(200, 330)
    const faded = layer(248, 0.5)(200, 330)
    // Two frames at half opacity cover 0.5 + 0.5 × 0.5 = 0.75 of the background. The green channel
    // is compared because the red background has none, so `from` is 0.
    const twice = (from: number, to: number) => from + (to - from) * 0.75
    expect(Math.abs(faded[1]! - twice(0, soil[1]!))).toBeLessThan(4)
  }
})
