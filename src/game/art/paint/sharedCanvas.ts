/**
 * Returns the context after resizing its canvas if necessary, which empties it. Without a context, creates one of this
 * size. Null if that fails.
 */
export function canvasOfSize(
  ctx: CanvasRenderingContext2D | null,
  width: number,
  height: number,
  settings?: CanvasRenderingContext2DSettings,
): CanvasRenderingContext2D | null {
  if (!ctx && typeof document === 'undefined') return null
  const canvas = ctx?.canvas ?? document.createElement('canvas')
  if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height })
  return ctx ?? canvas.getContext('2d', settings)
}
