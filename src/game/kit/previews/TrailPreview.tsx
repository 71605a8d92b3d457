import { useLayoutEffect, useRef } from 'react'
import { applyRetroFilter } from '#game/kit/retroFilter.ts'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { animateTrail, trailBackground } from './animateTrail.ts'

interface TrailPreviewProps {
  id: string
  /** Whether to draw pixel art. Defaults to the game's current style. */
  pixel?: boolean
  /** Whether to show a square with a small hare hopping through it, instead of a strip. */
  square?: boolean
}

/** The size of the drawing, in its own units. */
const width = 300
const heights = { strip: 140, square: 300 }

/** A moving trail, as wide as its container. */
export function TrailPreview({ id, pixel: givenStyle, square = false }: TrailPreviewProps) {
  const isPixelArt = usePixelArtMode()
  const pixel = givenStyle ?? isPixelArt
  const canvas = useRef<HTMLCanvasElement>(null)
  const height = square ? heights.square : heights.strip
  const scale = pixel ? 0.5 : 2

  useLayoutEffect(
    () =>
      animateTrail(canvas.current!, {
        trail: id,
        pixel,
        scale,
        placeAt: square ? hopPosition : swingPosition,
        paintRunner: square ? paintHead : undefined,
        finish: pixel ? (ctx) => applyRetroFilter(ctx, ctx.canvas.width, ctx.canvas.height) : undefined,
      }),
    [id, scale, pixel, square],
  )

  return (
    <canvas
      // Creates a new canvas when the style changes, because a canvas keeps the options of its first context.
      key={String(pixel)}
      ref={canvas}
      role="img"
      aria-label="Prévia animada do rastro"
      width={width * scale}
      height={height * scale}
      className={`block w-full ${trailBackground}`}
      style={{ aspectRatio: `${width} / ${height}`, imageRendering: pixel ? 'pixelated' : 'auto' }}
    />
  )
}

/** Returns the trail's position after this many seconds. It swings back and forth along an arch. */
function swingPosition(seconds: number) {
  return { x: 150 + 110 * Math.sin(2.5 * seconds), y: 72 - 30 * Math.cos(5 * seconds) }
}

/** Returns the hare's position after this many seconds. It crosses the picture in three hops, then hops back. */
function hopPosition(seconds: number) {
  const way = (0.55 * seconds) % 2
  const direction = way < 1 ? 1 : -1
  const done = way % 1
  const hop = (3 * done) % 1
  return { x: 150 + direction * (2 * done - 1) * 115, y: 215 - 110 * Math.sin(Math.PI * hop) }
}

function paintHead(ctx: CanvasRenderingContext2D, { x, y }: { x: number; y: number }): void {
  ctx.fillStyle = '#f6ead6'
  ctx.beginPath()
  ctx.arc(x, y - 12, 9, 0, 2 * Math.PI)
  ctx.fill()
  for (const side of [-1, 1]) {
    ctx.beginPath()
    ctx.ellipse(x + 4 * side, y - 26, 2.6, 8, 0.2 * side, 0, 2 * Math.PI)
    ctx.fill()
  }
}
