/** The dark lines of an old screen: where the overlay is and how far apart its lines are. */
interface ScanlineGeometry {
  /** Device pixels from one dark line to the next. */
  period: number
  /** The overlay's height in device pixels. */
  rows: number
  cssHeight: number
  /** CSS pixels by which the overlay moves down so that its first row falls on a device pixel. */
  topOffset: number
}

export function scanlinePeriod(devicePixels: number): number {
  return Math.max(2, Math.round(devicePixels / 170))
}

/** Lengths are in CSS pixels. `worldScale` is the visible width as a multiple of the usual world width. */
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
