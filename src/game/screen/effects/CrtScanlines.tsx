import { type RefObject, useEffect, useRef } from 'react'
import { scanlineGeometry } from '#game/model/settings/scanlines.ts'

/** Draws the scanlines of a CRT screen. The canvas is one pixel wide, and the browser stretches it. */
export function CrtScanlines({
  source,
  revision,
  world,
}: {
  /** The game's canvas, whose pixel rows the scanlines match. */
  source: RefObject<HTMLCanvasElement | null>
  /** Must change whenever the layout may have changed, so that the lines are redrawn. */
  revision: string
  /** Returns the visible width of the world, as a multiple of the default width. */
  world: () => number
}) {
  const overlay = useRef<HTMLCanvasElement>(null)
  const scale = useRef(world)
  scale.current = world
  // Not a layout effect, which would run before `source` is set: the game's canvas comes later in the document.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the lines are redrawn when `revision` changes
  useEffect(() => {
    const picture = source.current
    const canvas = overlay.current
    const host = canvas?.parentElement
    if (!picture || !canvas || !host) return
    const draw = () => drawLines(canvas, picture, host, scale.current())
    draw()
    const observer = new ResizeObserver(draw)
    observer.observe(picture)
    observer.observe(host)
    return () => observer.disconnect()
  }, [source, revision])
  // biome-ignore lint/a11y/noAriaHiddenOnFocusable: a canvas can't take the focus
  return <canvas ref={overlay} className="crt-overlay" aria-hidden="true" />
}

function drawLines(canvas: HTMLCanvasElement, picture: HTMLElement, host: HTMLElement, scale: number): void {
  const { width, height } = picture.getBoundingClientRect()
  const context = canvas.getContext('2d')
  if (height === 0 || !context) return
  const area = host.getBoundingClientRect()
  const { period, rows, cssHeight, topOffset } = scanlineGeometry(
    width,
    area.height,
    devicePixelRatio || 1,
    scale,
    area.top,
  )
  Object.assign(canvas.style, { width: '100%', height: `${cssHeight}px`, top: `${topOffset}px` })
  canvas.width = 1
  canvas.height = rows

  const dark = Math.max(1, Math.round(period * 0.34))
  const isFine = period < 3
  for (let y = -period; y < rows; y += period) {
    context.fillStyle = `rgb(0 0 0 / ${isFine ? 0.2 : 0.32})`
    context.fillRect(0, y + period - dark, 1, dark)
    if (isFine) continue
    context.fillStyle = 'rgb(255 255 255 / 0.035)'
    context.fillRect(0, y + Math.floor(period * 0.3), 1, 1)
  }
}
