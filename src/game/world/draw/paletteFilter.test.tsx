/*
 * Compares the filters' output on real canvases with `quantizePixel`, and checks when the module
 * reports that it can't use them. The module remembers its first verdict, so each test loads a
 * fresh copy, after setting up any address or mock that the verdict should depend on. Loading also
 * registers the retro filter hook, which is why the cleanup removes it along with the mocks and
 * the changed address.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { quantizePixel, setRetroFilterHook } from '#game/art/paint/quantizer.ts'

const url = location.href

afterEach(() => {
  history.replaceState(null, '', url)
  setRetroFilterHook(null)
  vi.restoreAllMocks()
})

let loaded = 0

/** Loads the module again, as a new page would. */
function load(): Promise<typeof import('./paletteFilter.ts')> {
  // A new query string makes the browser treat the import as a different module, so its remembered
  // state starts empty.
  loaded += 1
  return import(/* @vite-ignore */ `/src/game/world/draw/paletteFilter.ts?${loaded}`)
}

function canvasOf(...colours: string[]) {
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width: colours.length, height: 1 })
  const ctx = canvas.getContext('2d', { willReadFrequently: true })!
  colours.forEach((colour, column) => {
    ctx.fillStyle = colour
    ctx.fillRect(column, 0, 1, 1)
  })
  return ctx
}

const pixelsOf = (ctx: CanvasRenderingContext2D) => {
  const { width, height } = ctx.canvas
  // On little-endian devices this packs red into the lowest byte and alpha into the highest, the
  // order that `quantizePixel` is given here.
  return [...new Uint32Array(ctx.getImageData(0, 0, width, height).data.buffer)]
}

test("gives a canvas the same colours as the slow method, regardless of the context's state", async () => {
  const { applyPaletteFilter, gpuFiltersAvailable } = await load()
  expect(gpuFiltersAvailable()).toBe(true)
  expect(document.querySelectorAll('#zorbo-gpu-pal').length).toBe(1)
  const ctx = canvasOf('#50a0f0', '#0708ff', '#c87828')
  const before = pixelsOf(ctx)
  // Copying with this opacity or offset would change the pixels, so the filter has to ignore both
  // and then restore them.
  ctx.globalAlpha = 0.3
  ctx.translate(1, 0)
  expect(applyPaletteFilter(ctx, 3, 1, false)).toBe(true)
  expect(pixelsOf(ctx)).toEqual(before.map((pixel) => quantizePixel(pixel)))
  expect(ctx.globalAlpha).toBeCloseTo(0.3)
})

test('makes every pixel either opaque or empty, depending on its alpha', async () => {
  const { crispFilterUrl, installPaletteFilters } = await load()
  installPaletteFilters(document)
  installPaletteFilters(document)
  expect(document.querySelectorAll('#zorbo-gpu-crisp').length).toBe(1)
  // The two alphas lie on either side of the threshold of 110.
  const layer = canvasOf(`rgba(0,0,255,${109 / 255})`, `rgba(0,0,255,${110 / 255})`)
  const result = canvasOf('rgba(0,0,0,0)', 'rgba(0,0,0,0)')
  result.filter = crispFilterUrl()
  result.drawImage(layer.canvas, 0, 0)
  expect(pixelsOf(result).map((pixel) => pixel >>> 24)).toEqual([0, 255])
})

test('falls back to the slow method on request, or if a colour comes out wrong', async () => {
  history.replaceState(null, '', '?a=1&gpufx=off')
  const { applyPaletteFilter } = await load()
  expect(applyPaletteFilter(canvasOf('#50a0f0'), 1, 1, false)).toBe(false)

  // Neither a longer parameter name nor a longer value may count as `gpufx=off`.
  history.replaceState(null, '', '?mygpufx=off&gpufx=offer')
  expect((await load()).gpuFiltersAvailable()).toBe(true)

  const real = CanvasRenderingContext2D.prototype.getImageData
  vi.spyOn(CanvasRenderingContext2D.prototype, 'getImageData').mockImplementation(function (
    this: CanvasRenderingContext2D,
    ...area: Parameters<typeof real>
  ) {
    const image = real.apply(this, area)
    // One level of red in the first pixel is enough, because the check of the plain palette has no
    // tolerance.
    image.data[0]! += 1
    return image
  } as typeof real)
  expect((await load()).gpuFiltersAvailable()).toBe(false)
})
