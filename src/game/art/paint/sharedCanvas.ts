/**
 * Returns the context with its canvas in this size (resizing empties it), or a new one. Null if none can be created.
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
