import { useEffect, useRef } from 'react'
import { drawCustomSprite } from '#game/art/paint/elementArt.ts'
import type { BuilderElement } from '#game/model/custom/elements.ts'
import { customMotionOffset } from '#game/model/custom/spawner.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'

const width = 500
const height = 300

/** Previews the element as it looks and moves in the game. */
export function ElementPreview({
  element,
  art,
  isPlaying,
}: {
  element: BuilderElement
  art?: PixelSprite
  isPlaying: boolean
}) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useEffect(() => {
    const ctx = canvas.current!.getContext('2d')
    if (!ctx) return
    const draw = (seconds: number) => {
      ctx.resetTransform()
      ctx.clearRect(0, 0, width, height)
      const { x, y } = positionAt(element, seconds)
      ctx.translate(x - 17, y)
      drawCustomSprite(ctx, element, seconds, art)
    }
    draw(0)
    if (!isPlaying) return
    const start = performance.now()
    let request = requestAnimationFrame(function next(now) {
      draw(Math.max(0, now - start) / 1000)
      request = requestAnimationFrame(next)
    })
    return () => cancelAnimationFrame(request)
  }, [element, art, isPlaying])
  return (
    <canvas
      ref={canvas}
      width={width}
      height={height}
      role="img"
      aria-label="Prévia animada do elemento"
      className="w-full max-w-[500px] rounded-xl border bg-white"
    />
  )
}

function positionAt(element: BuilderElement, seconds: number): { x: number; y: number } {
  const { kind, template, interval, amplitude } = element
  if (kind === 'enemy') return customMotionOffset(element, seconds % interval, width / 2, 170)
  const sway = kind === 'platform' && template === 'moving' ? Math.sin(seconds) * amplitude : 0
  return { x: width / 2 + sway, y: 100 }
}
