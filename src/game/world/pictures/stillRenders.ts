/** Pictures that wait for their turn: a grid of many must not render all at once. Some may share a frame. */
const waiting = new Map<() => void, boolean>()
let frame: number | undefined

/** After so many milliseconds a frame leaves the others to the next one. */
const busyMs = 6

/**
 * Runs the callback in a frame of its own, when its turn has come. What is quickly drawn may share the frame with those
 * before it. Answers how to take it back.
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
    // Also after one that failed.
    if (waiting.size > 0) frame ??= requestAnimationFrame(renderSome)
  }
}
