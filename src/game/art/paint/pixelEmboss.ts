/** Cells with at least this alpha count as filled. */
const solid = 128

/**
 * Makes every pixel opaque or transparent, and shades the drawing as if lit from the upper left: the upper and left
 * edges are bright, the lower and right ones dark.
 */
export function pixelEmboss(ctx: CanvasRenderingContext2D, width: number, height: number): void {
  const image = ctx.getImageData(0, 0, width, height)
  const { data } = image
  const filled = new Uint8Array(width * height)
  for (let at = 0; at < filled.length; at++) filled[at] = data[4 * at + 3]! >= solid ? 1 : 0
  const isFilled = (x: number, y: number) =>
    x >= 0 && x < width && y >= 0 && y < height && filled[y * width + x] === 1

  const light = (x: number, y: number) => {
    if (!isFilled(x, y - 1)) return 1.35
    if (!isFilled(x - 1, y)) return 1.18
    if (!isFilled(x, y + 1)) return 0.62
    if (!isFilled(x + 1, y)) return 0.78
    if (!isFilled(x, y - 2)) return 1.12
    return isFilled(x, y + 2) ? 1 : 0.82
  }
  for (let at = 0; at < filled.length; at++) {
    const cell = 4 * at
    if (!filled[at]) {
      data.fill(0, cell, cell + 4)
      continue
    }
    data[cell + 3] = 255
    const factor = light(at % width, Math.floor(at / width))
    if (factor > 1) {
      for (let c = cell; c < cell + 3; c++) data[c] = data[c]! + (255 - data[c]!) * 1.4 * (factor - 1)
    } else if (factor < 1) {
      data[cell] = data[cell]! * factor
      data[cell + 1] = data[cell + 1]! * factor
      // Shadows are slightly blue.
      data[cell + 2] = data[cell + 2]! * factor + 18 * (1 - factor)
    }
  }
  ctx.putImageData(image, 0, 0)
}
