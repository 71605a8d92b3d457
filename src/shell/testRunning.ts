let running = 0
const waiting: (() => void)[] = []
const guests = new Set<() => Promise<unknown>>()

/** Whether anything is being measured. Large files, such as the hero's renderer, are not fetched meanwhile. */
export function testRunning(): boolean {
  return running > 0
}

/** Every measurement calls this when it begins, and the function it gets when it is over, however it ended. */
export function markTestRunning(): () => void {
  running += 1
  let isOver = false
  return () => {
    if (isOver) return
    isOver = true
    running -= 1
    if (running > 0) return
    for (const goOn of waiting.splice(0)) goOn()
  }
}

/** Answers at once when nothing is being measured, else when the last measurement is over. */
export async function whenNoTestRuns(): Promise<void> {
  while (running > 0) await new Promise<void>((resolve) => waiting.push(resolve))
}

/**
 * What a visitor opens himself beside a test comes between two measurements, which wait for it, or after the test.
 * Answers how to call it off.
 */
export function inNextBreak(open: () => Promise<unknown>): () => void {
  guests.add(open)
  void whenNoTestRuns().then(takeBreak)
  return () => guests.delete(open)
}

/** A test calls this between two measurements, and goes on when everything is there that was opened meanwhile. */
export async function takeBreak(): Promise<void> {
  const invited = [...guests]
  guests.clear()
  await Promise.allSettled(invited.map((open) => open()))
}
