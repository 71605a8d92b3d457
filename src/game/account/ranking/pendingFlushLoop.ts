import { onWindow } from '#shell/onWindow.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { readPendingScores } from './scoreQueue.ts'

const flushEveryMs = 30_000

/**
 * Sends waiting results now, every half minute, and when the connection returns. Answers how to stop. It runs on every
 * page, so what it takes to send a result is loaded only when there is one.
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
    // Offline, the code can't be had either. The next turn tries again.
  }
}
