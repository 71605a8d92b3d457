import { retryPause } from './figures.ts'
import { linkAbort, pause, throwIfCancelled } from './request.ts'

/** How many bytes had been moved at a moment of the page's clock. */
export interface Mark {
  time: number
  bytes: number
}

/** One request, which counts its bytes as they move and fails unless it was answered well. */
export type Transfer = (signal: AbortSignal, count: (bytes: number) => void) => Promise<void>

interface StreamsPlan {
  duration: number
  streams: number
  signal?: AbortSignal
  tick: number
  /** Called with the marks so far: the start, then one for every tick. */
  onTick: (marks: readonly [Mark, ...Mark[]]) => void
  /** How long a stream keeps trying while not one byte has been moved. */
  giveUpAfter: number
  /** A longer silence before or between bytes ends the transfer early. */
  longestSilence?: number
  openStream: () => Transfer
}

/** Repeats requests in parallel streams until the time is up or it is plain that nothing gets through. */
export async function runStreams({
  duration,
  streams,
  signal,
  tick,
  onTick,
  giveUpAfter,
  longestSilence = Number.POSITIVE_INFINITY,
  openStream,
}: StreamsPlan) {
  let bytes = 0
  let lastError: unknown
  const mark = (): Mark => ({ time: performance.now(), bytes })
  const count = (moved: number) => {
    bytes += moved
  }
  const start = mark()
  const marks: [Mark, ...Mark[]] = [start]
  const controller = linkAbort(signal)
  const ticker = setInterval(() => {
    marks.push(mark())
    onTick(marks)
    if (bytes > 0 && silenceAmong(marks, tick) > longestSilence) controller.abort()
  }, tick)
  const deadline = setTimeout(() => controller.abort(), duration)

  async function keepBusy(transfer: Transfer) {
    while (!controller.signal.aborted) {
      try {
        await transfer(controller.signal, count)
      } catch (error) {
        if (controller.signal.aborted) return
        lastError = error
        await pause(retryPause, controller.signal)
        if (bytes === 0 && performance.now() - start.time > giveUpAfter) return
      }
    }
  }

  await Promise.all(Array.from({ length: streams }, () => keepBusy(openStream())))
  const end = mark()
  clearInterval(ticker)
  clearTimeout(deadline)
  controller.abort()
  throwIfCancelled(signal)
  return { marks, end, silenceMs: silenceAmong(marks, tick), lastError }
}

/** The longest time in which nothing moved. A page that was busy and so late for a tick heard nothing, but is no proof. */
function silenceAmong(marks: readonly Mark[], tick: number): number {
  let silence = 0
  let longest = 0
  for (const [index, { bytes }] of marks.entries()) {
    silence = bytes === marks[index - 1]?.bytes ? silence + tick : 0
    longest = Math.max(longest, silence)
  }
  return longest
}
