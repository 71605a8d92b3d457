/**
 * The pictures waiting for their turn, and whether each may share a frame. A grid of many must not render all at
 * once.
 */
const waiting = new Map<() => void, boolean>()
let frame: number | undefined

/** After this many milliseconds, a frame leaves the remaining pictures to the next one. */
const busyMs = 6

/**
 * Runs the callback in a frame of its own, when its turn has come. With `mayShareFrame` it may share the frame with
 * those before it. Returns a function that cancels it.
 */
export function scheduleStillRender(render: () => void, mayShareFrame = false): () => void {
  waiting.set(render, mayShareFrame)
  frame ??= requestAnimationFrame(renderSome)
  return () => {
    waiting.delete(render)
    if (waiting.size > 0 || frame === undefined) return
    cancelAnimationFrame(frame)
    frame = undefined
  }
}

function renderSome() {
  frame = undefined
  const end = performance.now() + busyMs
  let isFirst = true
  try {
    for (const [render, mayShareFrame] of waiting) {
      if (!isFirst && (!mayShareFrame || performance.now() >= end)) break
      isFirst = false
      waiting.delete(render)
      render()
    }
  } finally {
    // Even if a picture has failed.
    if (waiting.size > 0) frame ??= requestAnimationFrame(renderSome)
  }
}
