/** Pixels with at least this alpha are filled. */
const threshold = 110

/**
 * Makes every pixel either opaque or empty, as in pixel art. Reads and writes all pixels, so only use it on small
 * canvases.
 */
export function crispAlpha(ctx: CanvasRenderingContext2D, width: number, height: number): void {
  const image = ctx.getImageData(0, 0, width, height)
  const { data } = image
  for (let alpha = 3; alpha < data.length; alpha += 4) data[alpha] = data[alpha]! < threshold ? 0 : 255
  ctx.putImageData(image, 0, 0)
}
