/*
 * Runs the outfit, accessory and trail of each zodiac and holiday set through their drawing
 * functions, over fixed lists of times, facings, ages and serials. `faultsOf` turns whatever goes
 * wrong into text, and the test expects the joined list to be empty, so one run reports the
 * problems of all parts of a set together. Pixel outfits and accessories draw through `wholeCells`
 * or `wholeRects`, whose errors end up in the same list.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import { createRecordingCanvas } from '#game/art/paint/recordingCanvas.fixture.ts'
import { HOLIDAY_SETS } from '#game/model/sets/holidays.ts'
import { ZODIAC_SETS } from '#game/model/sets/zodiac.ts'
import {
  holidayFront,
  holidayItem,
  holidayPixFront,
  holidayPixSil,
  holidaySil,
  holidayTrail,
} from './holidays.ts'
import { zodiacFront, zodiacItem, zodiacPixFront, zodiacPixSil, zodiacSil, zodiacTrail } from './signs.ts'

const times = [0, 0.31, 0.5, 0.77, 1.25, 1.9, 2.6, 3.3, 4.7, 6.1, 7.9, 13.37, 29.6, 59.95, 70]
const facings = [1, 0.2, 0, -0.2, -1]
const ages = [0, 0.1, 0.35, 0.6, 0.76, 0.9, 0.999]
const serials = [0, 1, 2, 3, 4, 5, 71, 720]

// Makes `Math.random` throw, so a drawing that relies on chance shows up as a fault.
beforeEach(() => {
  vi.spyOn(Math, 'random').mockImplementation(() => {
    throw new Error('The drawing differs from one time to the next')
  })
  // Vitest runs a function returned from `beforeEach` as cleanup after the test.
  return () => vi.restoreAllMocks()
})

/**
 * Calls `draw` with each value on the same canvas, and returns the problems: nothing painted, invalid numbers, or
 * settings that weren't restored.
 */
function faultsOf<T>(
  name: string,
  values: readonly T[],
  draw: (ctx: CanvasRenderingContext2D, value: T) => void,
) {
  const canvas = createRecordingCanvas(160, 160)
  const faults = new Set<string>()
  for (const value of values) {
    // A value that throws doesn't stop the rest, so each failing value gets its own message.
    try {
      draw(canvas.ctx, value)
    } catch (error) {
      faults.add(`fails at ${JSON.stringify(value)}: ${error}`)
    }
  }
  // The canvas is shared by all values, so this only reports a drawing that paints nothing at any
  // of them. A blank moment, such as between two blinks, is allowed.
  if (!canvas.paintedBox()) faults.add('is empty')
  for (const call of canvas.brokenCalls()) faults.add(`calls ${call}`)
  for (const left of Object.keys(canvas.unrestoredSettings())) faults.add(`leaves ${left} changed`)
  return [...faults].map((fault) => `${name} ${fault}`)
}

/**
 * Returns a `PixelPlot` that only accepts whole cells, and throws otherwise: fractions would blur, and empty rectangles
 * would leave holes.
 */
function wholeCells(ctx: CanvasRenderingContext2D): PixelPlot {
  return (x, y, w, h, colour) => {
    // NaN and infinity fail `Number.isInteger` too, so broken sums are caught here as well.
    if (![x, y, w, h].every(Number.isInteger) || w === 0 || h === 0) {
      throw new Error(`not whole cells: ${x}, ${y}, ${w} by ${h} in ${colour}`)
    }
    ctx.fillStyle = colour
    ctx.fillRect(x, y, w, h)
  }
}

const turns = times.flatMap((time) => facings.map((facing) => ({ time, facing })))
/**
 * Ties time to age, so a particle of age 0.5 is drawn at time 35.
 */
const particles = ages.flatMap((age) => serials.map((serial) => ({ age, serial, time: 70 * age })))

const sets = [
  ...ZODIAC_SETS.map(({ id }) => ({ id, ids: [`zr_${id}`, `z_${id}`, `trail_z_${id}`] as const })),
  ...HOLIDAY_SETS.map(({ id }) => ({ id, ids: [`hr_${id}`, `h_${id}`, `trail_h_${id}`] as const })),
]

test.each(sets)(
  'draws all of $id at any time, and restores the context',
  ({ ids: [outfit, accessory, trail] }) => {
    const isZodiac = outfit.startsWith('zr_')
    const front = isZodiac ? zodiacFront : holidayFront
    const pixFront = isZodiac ? zodiacPixFront : holidayPixFront
    const sil = isZodiac ? zodiacSil : holidaySil
    const pixSil = isZodiac ? zodiacPixSil : holidayPixSil
    const item = (ctx: CanvasRenderingContext2D, time: number, pixel: boolean) => {
      // Draws both layers, because an accessory may belong to just one of them and would seem
      // empty on the other.
      for (const layer of ['back', 'front'] as const) {
        if (isZodiac) zodiacItem(ctx, accessory, layer, time, 0, pixel)
        else holidayItem(ctx, accessory, layer, time, pixel)
      }
    }
    // Exempts this outfit from the smooth silhouette check only; its pixel silhouette is still
    // tested.
    const hasVectorSilhouette = outfit !== 'hr_fireworks'
    expect([
      ...faultsOf('front', times, (ctx, time) => front(ctx, outfit, time)),
      ...faultsOf('pixel front', times, (ctx, time) => pixFront(wholeCells(ctx), outfit, time)),
      ...(hasVectorSilhouette
        ? faultsOf('silhouette', turns, (ctx, { time, facing }) => sil(ctx, outfit, time, facing))
        : []),
      ...faultsOf('pixel silhouette', turns, (ctx, { time, facing }) =>
        pixSil(wholeCells(ctx), outfit, time, facing, shadeColor),
      ),
      ...faultsOf('accessory', times, (ctx, time) => item(ctx, time, false)),
      ...faultsOf('pixel accessory', times, (ctx, time) => item(wholeRects(ctx), time, true)),
      ...[false, true].flatMap((pixel) =>
        faultsOf(`trail${pixel ? ' in pixels' : ''}`, particles, (ctx, { age, serial, time }) => {
          // Grows from 2.72 at age 0 to about 5.1 at age 0.999. Trails get the plain context even
          // in pixels, so they may use fractions.
          const size = 3.4 * (0.8 + 0.7 * age)
          if (isZodiac) zodiacTrail(ctx, trail, 3.5, -2.5, size, serial, time, age)
          else holidayTrail(ctx, trail, 3.5, -2.5, size, serial, time, age, pixel)
        }),
      ),
    ]).toEqual([])
  },
)

/** Returns a proxy of the context that throws if pixel art does anything other than fill whole cells. */
function wholeRects(ctx: CanvasRenderingContext2D): CanvasRenderingContext2D {
  const plot = wholeCells(ctx)
  return new Proxy(ctx, {
    get(_, name) {
      if (name === 'fillRect') {
        return (x: number, y: number, w: number, h: number) => plot(x, y, w, h, String(ctx.fillStyle))
      }
      // Reading the property is harmless; the error only comes when the returned function is
      // called.
      if (name === 'stroke' || name === 'fill')
        return () => {
          throw new Error(`uses ${name}`)
        }
      // Methods are bound to the real context, since native canvas methods reject a proxy as
      // `this`.
      const property: unknown = Reflect.get(ctx, name)
      return typeof property === 'function' ? property.bind(ctx) : property
    },
    set: (_, name, value) => Reflect.set(ctx, name, value),
  })
}
