/** Pictures that wait for their turn, one a frame: a grid of many avatars must not render all at once. */
const waiting = new Set<() => void>()
let frame: number | undefined

/** Runs the callback when its turn has come. Answers how to take it back. */
export function scheduleStillRender(render: () => void): () => void {
  waiting.add(render)
  frame ??= requestAnimationFrame(renderNext)
  return () => {
    waiting.delete(render)
    if (waiting.size > 0 || frame === undefined) return
    cancelAnimationFrame(frame)
    frame = undefined
  }
}

function renderNext() {
  const [render] = waiting
  if (render) waiting.delete(render)
  // Before the callback runs: if it fails, the others still get their turn.
  frame = waiting.size > 0 ? requestAnimationFrame(renderNext) : undefined
  render?.()
}
