import { setChameleonHue } from '#game/art/furs/chameleon.ts'
import { mixColours } from '#game/art/paint/colours.ts'
import { contextOfSize } from '#game/art/paint/sharedCanvas.ts'
import { ramp } from '#game/world/draw/parallax.ts'
import { ditherOrder } from './haze.ts'

/** Each row: altitude, then the sky's colours at the top and the bottom of the view, by day and by night. */
export const SKY_STOPS = [
  [0, '#e3f5e6', '#f6fbef', '#0f2a24', '#16261f'],
  [300, '#cfe8f6', '#eef7fb', '#10283a', '#18303d'],
  [800, '#8fc8ee', '#e4f2fb', '#0e2a4a', '#1a3a55'],
  [1500, '#1c2556', '#4a4f8c', '#0b1030', '#1e2250'],
  [2500, '#04060f', '#151b38', '#020308', '#0b0f22'],
  [4000, '#2b0f4a', '#0f4250', '#1a0830', '#08262e'],
  [4700, '#0c2346', '#2a6a8c', '#071833', '#163f57'],
  [6000, '#12062a', '#3a1452', '#0a0320', '#260c3a'],
  [7500, '#020b16', '#06302e', '#01060c', '#04201f'],
  [9000, '#160f05', '#3d2b0e', '#0d0903', '#2a1d08'],
  [10500, '#000000', '#0b0424', '#000000', '#070218'],
  [12000, '#140a3a', '#3a1f6e', '#0a0526', '#24124a'],
  [13500, '#050203', '#2a0e06', '#020101', '#1a0804'],
  [15000, '#1e1208', '#0e3a38', '#120a04', '#082624'],
  [16500, '#02030a', '#0a1430', '#010206', '#060c20'],
  [18000, '#0e1018', '#262b3c', '#07080e', '#171a26'],
  [19500, '#1a0a2a', '#0a2a3a', '#10061c', '#061c28'],
  [21000, '#06021a', '#1a0838', '#030110', '#100524'],
  [22500, '#1a140a', '#3a2c18', '#100c06', '#261c0e'],
  [24000, '#2a0a06', '#4a1a3a', '#1a0604', '#300f26'],
  [25500, '#1a1404', '#000000', '#100c02', '#000000'],
] as const

/** The altitude range over which the sky blends into its next colours. */
const blendAltitude = 200

/** Returns the sky's colours at the top and the bottom of the view. */
export function skyColours(altitude: number, night: boolean): [top: string, bottom: string] {
  const stop = Math.max(
    0,
    SKY_STOPS.findLastIndex(([from]) => from <= altitude),
  )
  const current = SKY_STOPS[stop]!
  const next = SKY_STOPS[stop + 1] ?? current
  const blend = next === current ? 0 : ramp(altitude, next[0] - blendAltitude, next[0])
  const [top, bottom] = night ? ([3, 4] as const) : ([1, 2] as const)
  const colours: [string, string] = [
    mixColours(current[top], next[top], blend),
    mixColours(current[bottom], next[bottom], blend),
  ]
  setChameleonHue(colours[0])
  return colours
}

/** Identifies the sky painted last. Once it stops changing, `strip` caches a part of it, and `stripSkyKey` its key. */
let lastSkyKey = ''
let strip: CanvasRenderingContext2D | null = null
let stripSkyKey = ''
const stripWidth = 128

/**
 * Fills the canvas with a vertical gradient from y = `from` to y = `to`, dithered in pixel art, which has few colours.
 * The sky seldom changes, and copying a cached strip is faster than painting a gradient.
 */
export function paintSky(
  ctx: CanvasRenderingContext2D,
  colours: readonly [string, string],
  from: number,
  to: number,
  pixel: boolean,
): void {
  const { width, height } = ctx.canvas
  const sky = [...colours, from, to, height, pixel].join()
  const isSame = sky === lastSkyKey
  lastSkyKey = sky
  if (isSame) strip = contextOfSize(strip, stripWidth, height, { alpha: false })
  if (!isSame || !strip) {
    paintGradient(ctx, colours, from, to, pixel)
    return
  }
  if (sky !== stripSkyKey) paintGradient(strip, colours, from, to, pixel)
  stripSkyKey = sky
  for (let x = 0; x < width; x += stripWidth) ctx.drawImage(strip.canvas, x, 0)
}

function paintGradient(
  ctx: CanvasRenderingContext2D,
  [top, bottom]: readonly [string, string],
  from: number,
  to: number,
  pixel: boolean,
): void {
  const gradient = ctx.createLinearGradient(0, from, 0, to)
  gradient.addColorStop(0, top)
  gradient.addColorStop(1, bottom)
  ctx.fillStyle = gradient
  ctx.fillRect(0, 0, ctx.canvas.width, ctx.canvas.height)
  const dots = pixel && createDitherPattern(ctx)
  if (!dots) return
  ctx.save()
  try {
    ctx.globalCompositeOperation = 'lighter'
    ctx.fillStyle = dots
    ctx.fillRect(0, 0, ctx.canvas.width, ctx.canvas.height)
  } finally {
    ctx.restore()
  }
}

let dots: CanvasPattern | null = null

/**
 * Returns a dithering pattern that brightens some pixels by up to one palette level, before all colours are rounded
 * down to the palette.
 */
function createDitherPattern(ctx: CanvasRenderingContext2D): CanvasPattern | null {
  if (dots || typeof document === 'undefined') return dots
  const tile = document.createElement('canvas')
  Object.assign(tile, { width: 4, height: 4 })
  const tileCtx = tile.getContext('2d')
  if (!tileCtx) return null
  ditherOrder.forEach((order, dot) => {
    const light = Math.floor(order / 2)
    tileCtx.fillStyle = `rgb(${light},${light},${light})`
    tileCtx.fillRect(dot % 4, Math.floor(dot / 4), 1, 1)
  })
  dots = ctx.createPattern(tile, 'repeat')
  return dots
}
