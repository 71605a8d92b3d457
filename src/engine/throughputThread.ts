import { workerStartTimeoutMs } from './figures.ts'
import { linkAbort, pause, TestCancelledError, throwIfCancelled } from './request.ts'
import { runSpeedTest, type SpeedTestResult } from './runSpeedTest.ts'
import { pageSlept, TestProblem } from './testProblem.ts'
import type { Throughput, ThroughputOptions, ThroughputResult, UploadResult } from './throughput.ts'
import type { News, Order } from './throughputWorker.ts'

/**
 * Runs a speed test whose download and upload are measured in a thread that has nothing else to do, while the page may
 * draw a game. The thread ends with the test, and every request with it.
 */
export async function runBesidePage(
  ...[server, signal, callbacks]: Parameters<typeof runSpeedTest>
): Promise<SpeedTestResult> {
  const run = linkAbort(signal)
  try {
    const thread = await openThread(run.signal)
    throwIfCancelled(signal)
    return await runSpeedTest(server, signal, callbacks, thread)
  } finally {
    run.abort()
  }
}

/** Where there can be no such thread, the page has to measure by itself. */
async function openThread(signal: AbortSignal): Promise<Throughput | undefined> {
  const worker = startWorker()
  if (!worker) return
  signal.addEventListener('abort', () => worker.terminate())
  const timeout = linkAbort(signal)
  const isThere = new Promise<boolean>((resolve) => {
    worker.onmessage = () => resolve(true)
  })
  const hasDied = new Promise<never>((_, reject) => {
    worker.onerror = ({ message }) => reject(new Error(message))
  })
  const isReady = await Promise.race([
    isThere,
    hasDied.catch(() => false),
    pause(workerStartTimeoutMs, timeout.signal),
  ])
  timeout.abort()
  if (!isReady) {
    worker.terminate()
    return
  }
  return {
    measureDownload: (endpoint, options) =>
      Promise.race([hasDied, order(worker, { measure: 'measureDownload', endpoint }, options)]),
    measureUpload: (endpoint, options) =>
      Promise.race([hasDied, order<UploadResult>(worker, { measure: 'measureUpload', endpoint }, options)]),
    inOtherThread: true,
  }
}

function startWorker(): Worker | undefined {
  // What has taken the place of the page's own `fetch`, as in an app around the site, is missing in a worker.
  if (!String(fetch).includes('[native code]')) return
  try {
    return new Worker(new URL('./throughputWorker.ts', import.meta.url), { type: 'module' })
  } catch {
    // Refused by the browser or its settings.
  }
}

function order<Result extends ThroughputResult>(
  worker: Worker,
  what: Order,
  { signal, hear, lose, onProgress, ...plan }: ThroughputOptions = {},
): Promise<Result> {
  return new Promise((resolve, reject) => {
    const cancel = () => reject(new TestCancelledError())
    if (signal?.aborted) return cancel()
    signal?.addEventListener('abort', cancel)
    const start = performance.now()
    worker.onmessage = ({ data: { slept, heard, lost, progress, result } }: MessageEvent<News>) => {
      if (slept) reject(new TestProblem(pageSlept))
      if (heard) hear?.(heard.bytes, start + heard.time)
      if (lost) lose?.()
      if (progress) onProgress?.(...progress)
      if (result) resolve(result as Result)
    }
    worker.postMessage({ ...what, ...plan } satisfies Order)
  })
}
