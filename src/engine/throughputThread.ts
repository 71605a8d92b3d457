import { workerStartTimeoutMs } from './figures.ts'
import { linkAbort, pause, TestCancelledError, throwIfCancelled } from './request.ts'
import { runSpeedTest, type SpeedTestResult } from './runSpeedTest.ts'
import { pageSleptText, TestProblem } from './testProblem.ts'
import type { Throughput, ThroughputOptions, ThroughputResult, UploadResult } from './throughput.ts'
import type { Report, Task } from './throughputWorker.ts'

/**
 * Runs a speed test that measures download and upload in a separate thread, because the main thread may be busy drawing
 * the game. The thread ends with the test, and so do all its requests.
 */
export async function runSpeedTestInWorker(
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

/** Starts the worker. Resolves with undefined if it can't be started; the page then measures on its own thread. */
async function openThread(signal: AbortSignal): Promise<Throughput | undefined> {
  const worker = startWorker()
  if (!worker) return
  signal.addEventListener('abort', () => worker.terminate())
  const timeout = linkAbort(signal)
  const hasStarted = new Promise<boolean>((resolve) => {
    worker.onmessage = () => resolve(true)
  })
  const failure = new Promise<never>((_, reject) => {
    worker.onerror = ({ message }) => reject(new Error(message))
  })
  const isReady = await Promise.race([
    hasStarted,
    failure.catch(() => false),
    pause(workerStartTimeoutMs, timeout.signal),
  ])
  timeout.abort()
  if (!isReady) {
    worker.terminate()
    return
  }
  return {
    measureDownload: (endpoint, options) =>
      Promise.race([failure, runTask(worker, { measure: 'measureDownload', endpoint }, options)]),
    measureUpload: (endpoint, options) =>
      Promise.race([failure, runTask<UploadResult>(worker, { measure: 'measureUpload', endpoint }, options)]),
    inOtherThread: true,
  }
}

function startWorker(): Worker | undefined {
  // Don't use a worker if an app that embeds the site has replaced the page's `fetch`: the worker would lack the
  // replacement.
  if (!String(fetch).includes('[native code]')) return
  try {
    return new Worker(new URL('./throughputWorker.ts', import.meta.url), { type: 'module' })
  } catch {
    // Ignored: the browser or its settings don't allow workers, so the page measures by itself.
  }
}

function runTask<Result extends ThroughputResult>(
  worker: Worker,
  task: Task,
  { signal, onData, onDisconnect, onProgress, ...plan }: ThroughputOptions = {},
): Promise<Result> {
  return new Promise((resolve, reject) => {
    const cancel = () => reject(new TestCancelledError())
    if (signal?.aborted) return cancel()
    signal?.addEventListener('abort', cancel)
    const start = performance.now()
    worker.onmessage = ({ data: { slept, received, lost, progress, result } }: MessageEvent<Report>) => {
      if (slept) reject(new TestProblem(pageSleptText))
      if (received) onData?.(received.bytes, start + received.time)
      if (lost) onDisconnect?.()
      if (progress) onProgress?.(...progress)
      if (result) resolve(result as Result)
    }
    worker.postMessage({ ...task, ...plan } satisfies Task)
  })
}
