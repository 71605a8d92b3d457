/** The position of the scanline overlay, and the distance between its lines. */
interface ScanlineGeometry {
  /** The distance between two dark lines, in device pixels. */
  period: number
  /** The overlay's height in device pixels. */
  rows: number
  cssHeight: number
  /** How far to move the overlay down, in CSS pixels, so that it begins exactly on a device pixel. */
  topOffset: number
}

export function scanlinePeriod(devicePixels: number): number {
  return Math.max(2, Math.round(devicePixels / 170))
}

/**
 * Computes the scanline overlay. `width`, `height` and `top` are in CSS pixels. `worldScale` is the visible width
 * divided by the usual width of the world.
 */
export function scanlineGeometry(
  width: number,
  height: number,
  pixelRatio: number,
  worldScale = 1,
  top = 0,
): ScanlineGeometry {
  const ratio = Math.max(1, pixelRatio)
  const topOffset = Math.round(top * ratio) / ratio - top
  const rows = Math.max(1, Math.ceil((height + Math.abs(topOffset)) * ratio))
  const minPeriod = Math.max(2, Math.round(2.2 * ratio))
  return {
    period: Math.max(minPeriod, scanlinePeriod((width * ratio) / Math.max(1, worldScale))),
    rows,
    cssHeight: rows / ratio,
    topOffset,
  }
}
