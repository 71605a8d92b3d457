let running = 0
const waiting: (() => void)[] = []
const pendingLoads = new Set<() => Promise<unknown>>()

/** Returns whether a test is running. Large files, such as the hero's renderer, are loaded only after it. */
export function isTestRunning(): boolean {
  return running > 0
}

/** Marks the start of a test. Call the returned function when the test ends, even if it failed. */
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

/** Resolves once no test is running. */
export async function whenNoTestRuns(): Promise<void> {
  while (running > 0) await new Promise<void>((resolve) => waiting.push(resolve))
}

/**
 * Loads something that a visitor asked for during a test, by calling `load` between two measurements or after the test.
 * The next measurement waits until it has loaded. Returns a function that cancels this.
 */
export function loadInNextBreak(load: () => Promise<unknown>): () => void {
  pendingLoads.add(load)
  void whenNoTestRuns().then(runPendingLoads)
  return () => pendingLoads.delete(load)
}

/**
 * Loads everything that was passed to `loadInNextBreak`, and waits for it. The speed test calls this between two
 * measurements.
 */
export async function runPendingLoads(): Promise<void> {
  const due = [...pendingLoads]
  pendingLoads.clear()
  await Promise.allSettled(due.map((load) => load()))
}
