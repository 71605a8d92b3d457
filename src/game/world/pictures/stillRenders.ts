/**
 * The waiting render functions, and whether each may share a frame with others. Rendering a large grid of pictures in a
 * single frame would freeze the page.
 */
const waiting = new Map<() => void, boolean>()
let frame: number | undefined

/** Once a frame has rendered for this long, the remaining pictures wait for the next frame. */
const frameBudgetMs = 6

/**
 * Queues a callback for a later frame. Each callback gets its own frame, unless `mayShareFrame` lets it share that of
 * the previous callback. Returns a function that cancels it.
 */
export function scheduleStillRender(render: () => void, mayShareFrame = false): () => void {
  waiting.set(render, mayShareFrame)
  frame ??= requestAnimationFrame(renderWaiting)
  return () => {
    waiting.delete(render)
    if (waiting.size > 0 || frame === undefined) return
    cancelAnimationFrame(frame)
    frame = undefined
  }
}

function renderWaiting() {
  frame = undefined
  const end = performance.now() + frameBudgetMs
  let isFirst = true
  try {
    for (const [render, mayShareFrame] of waiting) {
      if (!isFirst && (!mayShareFrame || performance.now() >= end)) break
      isFirst = false
      waiting.delete(render)
      render()
    }
  } finally {
    // Schedules the remaining pictures, even if this one has thrown an error.
    if (waiting.size > 0) frame ??= requestAnimationFrame(renderWaiting)
  }
}
