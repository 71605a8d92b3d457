import { quantizePixel, type RetroFilter, setRetroFilterHook } from '#game/art/paint/quantizer.ts'

/**
 * Converts a whole canvas to the colours of pixel art, using SVG filters that run on the graphics card. Devices round
 * differently, so a small test picture first checks the colours. If they are wrong, `applyPaletteFilter` returns false,
 * and its caller converts the canvas pixel by pixel.
 */

const filterIds = { palette: 'zorbo-gpu-pal', vivid: 'zorbo-gpu-pal-crt', crisp: 'zorbo-gpu-crisp' } as const
/** Pixels with at least this alpha become opaque, all others transparent. */
const crispThreshold = 110

setRetroFilterHook(applyPaletteFilter)

let available: boolean | undefined

export function gpuFiltersAvailable(): boolean {
  if (available !== undefined) return available
  if (typeof document === 'undefined' || !document.body) return false
  available = false
  if (new URLSearchParams(location.search).get('gpufx') === 'off') return false
  try {
    installPaletteFilters(document)
    available = probePaletteFilters(document)
  } catch {
    // The browser doesn't support these filters.
  }
  return available
}

/** Returns the `filter` value that makes every pixel either opaque or transparent. */
export function crispFilterUrl(): string {
  return filterUrl(filterIds.crisp)
}

function filterUrl(id: string): string {
  return `url(#${id})`
}

const scratches = new WeakMap<HTMLCanvasElement, CanvasRenderingContext2D>()

/**
 * Converts the canvas to the colours of pixel art. Returns false if the browser's filters don't work, and leaves the
 * conversion to the caller.
 */
export function applyPaletteFilter(...[ctx, width, height, vivid]: Parameters<RetroFilter>): boolean {
  const { canvas } = ctx
  if (!canvas || !gpuFiltersAvailable()) return false
  const scratch = scratches.get(canvas) ?? document.createElement('canvas').getContext('2d')
  if (!scratch) return false
  scratches.set(canvas, scratch)
  if (scratch.canvas.width !== width || scratch.canvas.height !== height) {
    Object.assign(scratch.canvas, { width, height })
  }
  copyFiltered(scratch, canvas, filterUrl(vivid ? filterIds.vivid : filterIds.palette))
  copyFiltered(ctx, scratch.canvas, 'none')
  return true
}

function copyFiltered(ctx: CanvasRenderingContext2D, picture: HTMLCanvasElement, filter: string): void {
  ctx.save()
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  ctx.globalAlpha = 1
  ctx.globalCompositeOperation = 'copy'
  ctx.imageSmoothingEnabled = false
  ctx.filter = filter
  ctx.drawImage(picture, 0, 0)
  ctx.restore()
}

/** Adds the SVG filters to the page if they are missing. */
export function installPaletteFilters(page: Document): void {
  if (page.getElementById(filterIds.palette)) return
  const levels = Array.from({ length: 32 }, (_, level) => {
    const grey = 8 * level * 0x010101
    return (((quantizePixel(grey) & 255) + 0.4) / 255).toFixed(6)
  }).join(' ')
  const alphas = Array.from({ length: 255 }, (_, alpha) => (alpha >= crispThreshold ? 1 : 0)).join(' ')
  const palette = transfer(['R', 'G', 'B'], `type="discrete" tableValues="${levels}"`)
  const brighter = transfer(['R', 'G', 'B'], 'type="linear" slope="1.06" intercept="-0.03"')
  const holder = page.createElement('div')
  holder.innerHTML = `<svg width="0" height="0" aria-hidden="true" style="position:absolute;width:0;height:0;overflow:hidden;pointer-events:none"><defs>${[
    filter(filterIds.palette, palette),
    filter(filterIds.vivid, `${palette}<feColorMatrix type="saturate" values="1.18"/>${brighter}`),
    filter(filterIds.crisp, transfer(['A'], `type="discrete" tableValues="${alphas}"`)),
  ].join('')}</defs></svg>`
  ;(page.body ?? page.documentElement).append(holder.firstElementChild!)
}

function filter(id: string, steps: string): string {
  return `<filter id="${id}" color-interpolation-filters="sRGB" x="0" y="0" width="100%" height="100%">${steps}</filter>`
}

function transfer(channels: readonly string[], attributes: string): string {
  const functions = channels.map((channel) => `<feFunc${channel} ${attributes}/>`)
  return `<feComponentTransfer>${functions.join('')}</feComponentTransfer>`
}

const probeColours = [
  [80, 160, 240],
  [7, 8, 255],
  [130, 3, 200],
  [255, 255, 255],
  [0, 0, 0],
  [33, 99, 177],
  [200, 120, 40],
  [247, 248, 15],
] as const

/** Returns whether the filters produce the same colours as `quantizePixel`. Vivid colours may be one level off. */
export function probePaletteFilters(page: Document): boolean {
  const source = probeCanvas(page)
  const result = probeCanvas(page, { willReadFrequently: true })
  if (!source || !result || !('filter' in source)) return false
  probeColours.forEach((colour, column) => {
    source.fillStyle = `rgb(${colour})`
    source.fillRect(column, 0, 1, 2)
  })
  for (const [column, alpha] of [0.4, 0.6].entries()) {
    source.fillStyle = `rgba(200,60,30,${alpha})`
    source.fillRect(column, 2, 1, 1)
  }
  const rows = [
    [filterIds.palette, 8],
    [filterIds.vivid, 8],
    [filterIds.crisp, 2],
  ] as const
  rows.forEach(([id, width], row) => {
    result.filter = filterUrl(id)
    result.drawImage(source.canvas, 0, row, width, 1, 0, row, width, 1)
  })
  result.filter = 'none'

  const { data } = result.getImageData(0, 0, 8, 3)
  const isNear = (column: number, row: number, [red, green, blue]: readonly number[], tolerance: number) => {
    const at = 4 * (8 * row + column)
    const difference = (channel: number, wanted: number) => Math.abs(data[at + channel]! - wanted)
    const most = Math.max(difference(0, red!), difference(1, green!), difference(2, blue!))
    return data[at + 3] === 255 && most <= tolerance
  }
  const hasPalette = probeColours.every(([red, green, blue], column) => {
    const packed = red + 256 * green + 65_536 * blue
    return (
      isNear(column, 0, channelsOf(quantizePixel(packed)), 0) &&
      isNear(column, 1, channelsOf(quantizePixel(packed, true)), 1)
    )
  })
  return hasPalette && data[4 * 16 + 3] === 0 && isNear(1, 2, [200, 60, 30], 3)
}

function probeCanvas(page: Document, settings?: CanvasRenderingContext2DSettings) {
  const canvas = page.createElement('canvas')
  Object.assign(canvas, { width: 8, height: 3 })
  return canvas.getContext('2d', settings)
}

function channelsOf(packed: number): number[] {
  return [packed & 255, (packed >>> 8) & 255, (packed >>> 16) & 255]
}
