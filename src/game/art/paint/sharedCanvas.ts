/**
 * Resizes the context's canvas if necessary, which clears it, and returns the context. Without a context, creates one
 * with a canvas of this size. Returns null if that fails.
 */
export function contextOfSize(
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
