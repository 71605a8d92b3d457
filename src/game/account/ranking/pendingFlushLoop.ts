import { onWindow } from '#shell/onWindow.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { readPendingScores } from './scoreQueue.ts'

const flushEveryMs = 30_000

/**
 * Sends waiting results now, every 30 seconds, and when the network returns. Returns a function that stops the loop.
 * This runs on every page, so the code that sends results is loaded only if any are waiting.
 */
export function startPendingFlushLoop(): () => void {
  if (typeof window === 'undefined') return () => {}
  const flush = () => {
    if (readPendingScores().length > 0) void loadAndFlush()
  }
  const stop = onWindow(['online'], flush)
  const timer = setInterval(flush, flushEveryMs)
  flush()
  return () => {
    stop()
    clearInterval(timer)
  }
}

async function loadAndFlush(): Promise<void> {
  try {
    await whenNoTestRuns()
    const { flushPendingScores } = await import('./flushPendingScores.ts')
    await flushPendingScores()
  } catch {
    // Ignored: the code can't be loaded offline. The next call tries again.
  }
}
