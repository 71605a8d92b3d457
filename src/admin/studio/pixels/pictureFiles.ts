import { canvasSide, type EditorFrame, type Layer } from './editorFrames.ts'
import { drawLayer } from './PixelCanvas.tsx'
import { cellsOf } from './reference.ts'

/** Pixels up to this alpha value count as transparent. */
const maxTransparentAlpha = 100

/**
 * Converts a picture to cells, aligned to the bottom centre of the canvas and scaled down if it is too large. Resolves
 * with null if the file isn't a picture.
 */
export async function readPictureFile(file: File): Promise<Layer | null> {
  const url = URL.createObjectURL(file)
  try {
    // Unlike `createImageBitmap`, an `Image` also reads SVG files.
    const picture = new Image()
    picture.src = url
    await picture.decode()
    const ctx = createCanvasContext(canvasSide)
    const scale = Math.min(canvasSide / picture.width, canvasSide / picture.height, 1)
    const [width, height] = [picture.width * scale, picture.height * scale]
    const left = Math.floor((canvasSide - width) / 2 + 0.5)
    const top = Math.floor(canvasSide - height + 0.5)
    ctx.imageSmoothingEnabled = false
    ctx.drawImage(picture, left, top, width, height)
    return cellsOf(ctx, canvasSide, canvasSide, maxTransparentAlpha)
  } catch {
    return null
  } finally {
    URL.revokeObjectURL(url)
  }
}

/** Draws all frames side by side, with one pixel per cell. */
export function drawSpriteSheet(frames: readonly EditorFrame[]): HTMLCanvasElement {
  const ctx = createCanvasContext(canvasSide * frames.length)
  for (const { back, front } of frames) {
    drawLayer(ctx, back, 1, 1)
    drawLayer(ctx, front, 1, 1)
    ctx.translate(canvasSide, 0)
  }
  return ctx.canvas
}

function createCanvasContext(width: number): CanvasRenderingContext2D {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = canvasSide
  return canvas.getContext('2d', { willReadFrequently: true })!
}
