import { quantizePixel, retroFilterHook } from '#game/art/paint/quantizer.ts'

const opaque = 0xff000000

/**
 * Reduces the top left part of a canvas to the colours of pixel art. Keeps each pixel's alpha, and clears fully
 * transparent pixels.
 */
export function applyRetroFilter(
  context: CanvasRenderingContext2D,
  width: number,
  height: number,
  vivid = false,
): void {
  if (retroFilterHook?.(context, width, height, vivid)) return
  const image = context.getImageData(0, 0, width, height)
  const pixels = new Uint32Array(image.data.buffer)
  let colour = 0
  let result = quantizePixel(colour, vivid) & ~opaque
  for (let i = 0; i < pixels.length; i++) {
    const pixel = pixels[i]!
    const alpha = pixel & opaque
    if (alpha === 0) {
      pixels[i] = 0
      continue
    }
    // Pixel art has long runs of one colour, so reuse the previous result while the colour stays the same.
    if ((pixel & ~opaque) !== colour) {
      colour = pixel & ~opaque
      result = quantizePixel(colour, vivid) & ~opaque
    }
    pixels[i] = alpha | result
  }
  context.putImageData(image, 0, 0)
}
