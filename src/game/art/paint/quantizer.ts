import { clamp } from '#game/model/numbers.ts'

/**
 * The colours of the retro look. A packed pixel is one RGBA pixel of a canvas as a 32-bit number, with red in the
 * lowest byte and alpha in the highest.
 */

/** Maps each 8-bit channel value to one of 32 levels. */
export const QUANTIZE_LEVELS = Uint8Array.from({ length: 256 }, (_, channel) => (channel >> 3) * 8.23)

/** The retro colours with more saturation and contrast, as packed pixels. The index has 5 bits per channel. */
export const VIVID_PALETTE = vividPalette()

/** Returns the pixel's retro colour. It is opaque: the caller restores the alpha. */
export function quantizePixel(pixel: number, vivid = false): number {
  const red = pixel & 255
  const green = (pixel >>> 8) & 255
  const blue = (pixel >>> 16) & 255
  return vivid
    ? VIVID_PALETTE[((red >> 3) << 10) | ((green >> 3) << 5) | (blue >> 3)]!
    : pack(QUANTIZE_LEVELS[red]!, QUANTIZE_LEVELS[green]!, QUANTIZE_LEVELS[blue]!)
}

/**
 * Applies the retro colours to a whole canvas. Returns false if that fails: the caller then converts each pixel itself.
 */
export type RetroFilter = (
  ctx: CanvasRenderingContext2D,
  width: number,
  height: number,
  vivid: boolean,
) => boolean

/**
 * Converts a canvas to the retro colours, faster than a loop over its pixels. Null if the device doesn't support this.
 */
export let retroFilterHook: RetroFilter | null = null

export function setRetroFilterHook(filter: RetroFilter | null): void {
  retroFilterHook = filter
}

/** Uses a plain loop without callbacks for speed, because the palette is computed while a page loads. */
function vividPalette(): Uint32Array {
  const palette = new Uint32Array(32 ** 3)
  for (let index = 0; index < palette.length; index += 1) {
    const red = QUANTIZE_LEVELS[(index >> 10) << 3]!
    const green = QUANTIZE_LEVELS[((index >> 5) & 31) << 3]!
    const blue = QUANTIZE_LEVELS[(index & 31) << 3]!
    const luma = 0.213 * red + 0.715 * green + 0.072 * blue
    palette[index] = pack(enhance(red, luma), enhance(green, luma), enhance(blue, luma))
  }
  return palette
}

function enhance(channel: number, luma: number): number {
  const saturated = clamp(luma + (channel - luma) * 1.18, 0, 255)
  return Math.round(clamp((saturated - 127.5) * 1.06 + 127.5, 0, 255))
}

function pack(red: number, green: number, blue: number): number {
  return (0xff000000 | (blue << 16) | (green << 8) | red) >>> 0
}
