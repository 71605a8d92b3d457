import { canvasSide, type EditorFrame, type Layer } from './editorFrames.ts'
import { drawLayer } from './PixelCanvas.tsx'
import { cellsOf } from './reference.ts'

/** What is fainter is left out. */
const solidAlpha = 100

/** The picture in cells, in the middle and on the ground, reduced where it is too large. Null when it is none. */
export async function readPicture(file: File): Promise<Layer | null> {
  const address = URL.createObjectURL(file)
  try {
    // Unlike a bitmap, an image may be a drawing of lines too.
    const picture = new Image()
    picture.src = address
    await picture.decode()
    const ctx = canvasOf(canvasSide)
    const scale = Math.min(canvasSide / picture.width, canvasSide / picture.height, 1)
    const [width, height] = [picture.width * scale, picture.height * scale]
    const left = Math.floor((canvasSide - width) / 2 + 0.5)
    const top = Math.floor(canvasSide - height + 0.5)
    ctx.imageSmoothingEnabled = false
    ctx.drawImage(picture, left, top, width, height)
    return cellsOf(ctx, canvasSide, canvasSide, solidAlpha)
  } catch {
    return null
  } finally {
    URL.revokeObjectURL(address)
  }
}

/** All frames side by side, a pixel a cell. */
export function framesPicture(frames: readonly EditorFrame[]): HTMLCanvasElement {
  const ctx = canvasOf(canvasSide * frames.length)
  for (const { back, front } of frames) {
    drawLayer(ctx, back, 1, 1)
    drawLayer(ctx, front, 1, 1)
    ctx.translate(canvasSide, 0)
  }
  return ctx.canvas
}

function canvasOf(width: number): CanvasRenderingContext2D {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = canvasSide
  return canvas.getContext('2d', { willReadFrequently: true })!
}
