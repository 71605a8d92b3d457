/**
 * The render functions that are waiting, and whether each may share a frame. If a large grid of pictures were rendered
 * in a single frame, the page would freeze.
 */
const waiting = new Map<() => void, boolean>()
let frame: number | undefined

/** After this many milliseconds, a frame leaves the remaining pictures to the next one. */
const frameBudgetMs = 6

/**
 * Runs the callback in a later frame, after those that are already waiting. With `mayShareFrame`, it can run in the
 * same frame as the previous one. Returns a function that cancels it.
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
    // Continues even if a picture has failed.
    if (waiting.size > 0) frame ??= requestAnimationFrame(renderWaiting)
  }
}
