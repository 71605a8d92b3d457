/** Pictures that wait for their turn: a grid of many must not render all at once. */
const waiting = new Set<() => void>()
let frame: number | undefined

/** After so many milliseconds a frame leaves the others to the next one. */
const busyMs = 6

/** Runs the callback when its turn has come. Answers how to take it back. */
export function scheduleStillRender(render: () => void): () => void {
  waiting.add(render)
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
  try {
    for (const render of waiting) {
      waiting.delete(render)
      render()
      if (performance.now() >= end) break
    }
  } finally {
    // Also after one that failed.
    if (waiting.size > 0) frame ??= requestAnimationFrame(renderSome)
  }
}
