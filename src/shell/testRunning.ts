let running = 0
const waiting: (() => void)[] = []
const openings = new Set<() => Promise<unknown>>()

/** Whether anything is being measured. Large files, such as the hero's renderer, wait until it is over. */
export function testRunning(): boolean {
  return running > 0
}

/** Every measurement calls this when it begins, and calls the returned function when it is over, however it ended. */
export function markTestRunning(): () => void {
  running += 1
  let isOver = false
  return () => {
    if (isOver) return
    isOver = true
    running -= 1
    if (running > 0) return
    for (const resolve of waiting.splice(0)) resolve()
  }
}

/** Resolves once nothing is being measured. */
export async function whenNoTestRuns(): Promise<void> {
  while (running > 0) await new Promise<void>((resolve) => waiting.push(resolve))
}

/**
 * Opens what a visitor asked for during a test: between two measurements, which wait until it is open, or after the
 * test. Returns a function that cancels this.
 */
export function inNextBreak(open: () => Promise<unknown>): () => void {
  openings.add(open)
  void whenNoTestRuns().then(takeBreak)
  return () => openings.delete(open)
}

/** Called by a test between two measurements. Resolves once everything that visitors have asked for has loaded. */
export async function takeBreak(): Promise<void> {
  const due = [...openings]
  openings.clear()
  await Promise.allSettled(due.map((open) => open()))
}
