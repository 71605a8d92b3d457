import { useEffect, useRef, useState } from 'react'
import { StepButton } from '#admin/studio/Step.tsx'
import { canvasSide, type EditorFrame, type Layer } from './editorFrames.ts'
import { drawLayer } from './PixelCanvas.tsx'

/** Plays the animation, with the hero between the back and front layers. */
export function FramePreview({
  frames,
  current,
  fps,
  reference,
}: {
  frames: readonly EditorFrame[]
  current: number
  fps: number
  reference: Layer
}) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const [isPlaying, setIsPlaying] = useState(true)
  useEffect(() => {
    const ctx = canvas.current!.getContext('2d')
    if (!ctx) return
    const draw = (at: number) => {
      const { back, front } = frames[at] ?? frames[0]!
      ctx.clearRect(0, 0, canvasSide, canvasSide)
      for (const layer of [back, reference, front]) drawLayer(ctx, layer, 1, 1)
    }
    if (!isPlaying || frames.length < 2) return draw(isPlaying ? 0 : current)
    const start = performance.now()
    let shown = -1
    let request = requestAnimationFrame(function next(now) {
      const at = Math.floor((Math.max(0, now - start) / 1000) * fps) % frames.length
      if (at !== shown) draw(at)
      shown = at
      request = requestAnimationFrame(next)
    })
    return () => cancelAnimationFrame(request)
  }, [frames, current, fps, reference, isPlaying])
  return (
    <div className="flex items-center gap-3">
      <canvas
        ref={canvas}
        width={canvasSide}
        height={canvasSide}
        role="img"
        aria-label="Prévia animada"
        className="size-32 rounded-xl border bg-soft [image-rendering:pixelated]"
      />
      <StepButton onClick={() => setIsPlaying(!isPlaying)}>{isPlaying ? 'Pausar' : 'Tocar'}</StepButton>
    </div>
  )
}
