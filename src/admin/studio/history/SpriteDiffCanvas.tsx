/*
 * Paints a sprite on a canvas of fixed cell dimensions, enlarged by `zoom`. Sprites that fit the
 * grid are decoded into a row-by-row list of colours and painted cell by cell, which allows
 * comparing them by index; larger ones go to `drawSprite`.
 */
import { useLayoutEffect, useRef } from 'react'
import { drawSprite } from '#game/art/paint/drawSprite.ts'
import { decodeSprite, type PixelSprite, spriteHeight, spriteWidth } from '#game/model/sprites/pixelSprite.ts'

/** Shows a drawing, with a red outline around each cell that differs from `comparison`. */
export function SpriteDiffCanvas({
  sprite,
  comparison,
  zoom = 4,
}: {
  sprite?: PixelSprite
  comparison?: PixelSprite
  zoom?: number
}) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useLayoutEffect(() => {
    const ctx = canvas.current!.getContext('2d')
    if (!ctx) return
    // A large drawing extends beyond the hero's frame, so its cells can't be compared. Draw it without highlighting
    // changes.
    if (sprite && ((sprite.ox ?? 0) > 0 || sprite.w > spriteWidth)) drawLarge(ctx, sprite, zoom)
    else drawCells(ctx, decodeSprite(sprite), comparison && decodeSprite(comparison), zoom)
  }, [sprite, comparison, zoom])
  return (
    <canvas
      ref={canvas}
      width={spriteWidth * zoom}
      height={spriteHeight * zoom}
      className="rounded-lg border [image-rendering:pixelated]"
    />
  )
}

function drawLarge(ctx: CanvasRenderingContext2D, sprite: PixelSprite, zoom: number): void {
  // Scales the context so that the drawing code can work in cells. The reset at the end matters
  // because `drawCells` multiplies by `zoom` itself and would otherwise scale twice.
  ctx.setTransform(zoom, 0, 0, zoom, 0, 0)
  ctx.fillStyle = '#f7f8fa'
  ctx.fillRect(0, 0, spriteWidth, spriteHeight)
  drawSprite(ctx, sprite)
  ctx.resetTransform()
}

function drawCells(
  ctx: CanvasRenderingContext2D,
  cells: readonly string[],
  others: readonly string[] | undefined,
  zoom: number,
): void {
  ctx.lineWidth = 1
  ctx.strokeStyle = '#e8264f'
  for (const [index, colour] of cells.entries()) {
    const [x, y] = [index % spriteWidth, Math.floor(index / spriteWidth)]
    ctx.fillStyle = (x + y) % 2 ? '#eceff3' : '#f7f8fa'
    ctx.fillRect(x * zoom, y * zoom, zoom, zoom)
    if (colour) {
      ctx.fillStyle = colour
      ctx.fillRect(x * zoom, y * zoom, zoom, zoom)
    }
    // Without `others` nothing is outlined. The half-pixel inset keeps the 1px line sharp and
    // inside its cell: at zoom 4, cell (2, 1) covers x 8 to 12, and its outline runs from 8.5 to
    // 11.5.
    if (others && others[index] !== colour) {
      ctx.strokeRect(x * zoom + 0.5, y * zoom + 0.5, zoom - 1, zoom - 1)
    }
  }
}
