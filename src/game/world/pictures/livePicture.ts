import { isPerformanceMode } from '#game/model/performance.ts'
import { onWindow } from '#shell/onWindow.ts'
import { scheduleStillRender } from './stillRenders.ts'

/** Returns how many pixels a canvas needs to look sharp at this size in CSS pixels. */
export function sharpCanvasSize(cssPixels: number): number {
  return Math.round(cssPixels * Math.min(3, window.devicePixelRatio || 1))
}

/**
 * Draws once, as soon as the canvas comes into view, and again if operators' drawings arrive later. With `isQuick`,
 * other pictures may be drawn in the same frame. Returns a function that cancels the drawing.
 */
export function renderWhenVisible(canvas: HTMLCanvasElement, draw: () => void, isQuick = true): () => void {
  let cancelRender: (() => void) | undefined
  const stopWatching = watchVisibility(canvas, (isVisible) => {
    if (isVisible) cancelRender ??= scheduleStillRender(draw, isQuick)
  })
  const stopListening = onWindow(['zorbo-live-config'], () => {
    if (cancelRender) scheduleStillRender(draw, isQuick)
  })
  return () => {
    stopWatching()
    stopListening()
    cancelRender?.()
  }
}

/**
 * Draws repeatedly while the canvas is visible, in every frame if the interval is 0. Returns a function that stops the
 * animation. Canvases with the same interval are drawn in the same frames, so that the browser can idle in between.
 */
export function animate(
  canvas: HTMLCanvasElement,
  draw: (seconds: number) => void,
  intervalMs: number,
): () => void {
  let isOnScreen = true
  const stopWatching = watchVisibility(canvas, (isVisible) => {
    isOnScreen = isVisible
  })
  let start: number | undefined
  let drawn = -1
  const step = (now: number) => {
    frame = requestAnimationFrame(step)
    start ??= now
    const interval = isPerformanceMode() ? intervalMs + 33 : intervalMs
    const turn = interval > 0 ? Math.floor(now / interval) : now
    if (!isOnScreen || document.hidden || turn === drawn) return
    drawn = turn
    draw((now - start) / 1000)
  }
  let frame = requestAnimationFrame(step)
  return () => {
    cancelAnimationFrame(frame)
    stopWatching()
  }
}

function watchVisibility(element: Element, report: (isVisible: boolean) => void): () => void {
  if (typeof IntersectionObserver === 'undefined') {
    report(true)
    return () => {}
  }
  const observer = new IntersectionObserver((entries) => report(entries.at(-1)!.isIntersecting))
  observer.observe(element)
  return () => observer.disconnect()
}
