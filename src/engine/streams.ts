import { retryPause } from './figures.ts'
import { type TransferSnapshot, watchMainThreadDelay } from './mainThreadDelay.ts'
import { linkAbort, pause, throwIfCancelled } from './request.ts'

export interface Mark extends TransferSnapshot {
  /**
   * The time and bytes just before the main thread began to delay data. Without a delay, the same as `time` and
   * `bytes`.
   */
  undelayed: TransferSnapshot
}

/** Sends one request, and reports its bytes as they are transferred. Rejects unless the response is successful. */
export type Transfer = (signal: AbortSignal, count: (bytes: number) => void) => Promise<void>

interface StreamsPlan {
  duration: number
  /**
   * If fewer than `minBytes` have been transferred by the end, unfinished requests may continue until `maxDuration`.
   */
  minBytes?: number
  maxDuration?: number
  streams: number
  signal?: AbortSignal
  /** Called with the number of bytes, as they are transferred. */
  onData?: (bytes: number) => void
  /**
   * Called when all connections have failed since the last data arrived, which means that the device has lost its
   * network.
   */
  onDisconnect?: () => void
  mayBeDelayed?: boolean
  tick: number
  /** Called at every tick with all marks: one for the start and one per tick. */
  onTick: (marks: readonly [Mark, ...Mark[]]) => void
  /** How long a stream keeps trying if no data gets through, in milliseconds. */
  giveUpAfter: number
  openStream: () => Transfer
}

/** Repeats requests in parallel streams until the time is up or it is clear that nothing gets through. */
export async function runStreams({
  duration,
  minBytes = 0,
  maxDuration = duration,
  streams,
  signal,
  onData,
  onDisconnect,
  mayBeDelayed,
  tick,
  onTick,
  giveUpAfter,
  openStream,
}: StreamsPlan) {
  let bytes = 0
  let isTimeUp = false
  let failedConnections = 0
  let lastError: unknown
  const takeSnapshot = (): TransferSnapshot => ({ time: performance.now(), bytes })
  const delayWatch = mayBeDelayed ? watchMainThreadDelay(takeSnapshot) : undefined
  const mark = (): Mark => {
    const now = takeSnapshot()
    return { ...now, undelayed: delayWatch?.lastUndelayed(now) ?? now }
  }
  const count = (transferred: number) => {
    bytes += transferred
    failedConnections = 0
    onData?.(transferred)
  }
  const start = mark()
  const marks: [Mark, ...Mark[]] = [start]
  const controller = linkAbort(signal)
  const ticker = setInterval(() => {
    marks.push(mark())
    onTick(marks)
  }, tick)
  const deadline = setTimeout(() => {
    isTimeUp = true
    if (bytes >= minBytes) controller.abort()
  }, duration)
  const lastDeadline = setTimeout(() => controller.abort(), maxDuration)

  async function repeatTransfer(transfer: Transfer) {
    while (!controller.signal.aborted && !isTimeUp) {
      try {
        await transfer(controller.signal, count)
      } catch (error) {
        if (controller.signal.aborted) return
        lastError = error
        if (error instanceof TypeError) failedConnections += 1
        if (failedConnections === streams && bytes > 0) onDisconnect?.()
        await pause(retryPause, controller.signal)
        if (bytes === 0 && performance.now() - start.time > giveUpAfter) return
      }
    }
  }

  await Promise.all(Array.from({ length: streams }, () => repeatTransfer(openStream())))
  const end = mark()
  delayWatch?.close()
  clearInterval(ticker)
  clearTimeout(deadline)
  clearTimeout(lastDeadline)
  controller.abort()
  throwIfCancelled(signal)
  return { marks, end, lastError }
}
