import { createSuspensionCheck } from './suspensionCheck.ts'
import {
  measureDownload,
  measureUpload,
  type ThroughputOptions,
  type ThroughputResult,
} from './throughput.ts'
import { uploadPayload } from './transfers.ts'

const measures = { measureDownload, measureUpload }

export interface Task extends Pick<ThroughputOptions, 'duration' | 'streams'> {
  measure: keyof typeof measures
  endpoint: string
}

/** What the worker reports to the page. The first message is empty, and means that the worker is ready. */
export interface Report {
  /**
   * `time` is in milliseconds since the worker received the `Task`, because the clocks of two threads may differ by
   * hours.
   */
  received?: { bytes: number; time: number }
  lost?: true
  slept?: boolean
  progress?: Parameters<NonNullable<ThroughputOptions['onProgress']>>
  result?: ThroughputResult
}

/** How often data is reported. Thousands of chunks arrive per second, too many to send the page a message for each. */
const reportEveryMs = 100

const report = (news: Report) => postMessage(news)

addEventListener('message', async ({ data: { measure, endpoint, ...plan } }: MessageEvent<Task>) => {
  const start = performance.now()
  const wasSuspended = createSuspensionCheck()
  let received: Report['received']
  function reportReceived() {
    const slept = wasSuspended()
    if (received || slept) report({ received, slept })
    received = undefined
  }
  const ticker = setInterval(reportReceived, reportEveryMs)
  const result = await measures[measure](endpoint, {
    ...plan,
    mayBeDelayed: true,
    onData(bytes) {
      received = { bytes: (received?.bytes ?? 0) + bytes, time: performance.now() - start }
    },
    onDisconnect() {
      // Report the received data first. If the page learned of the disconnect first, it would assume that the device
      // has joined another network.
      reportReceived()
      report({ lost: true })
    },
    onProgress: (...progress) => report({ progress }),
  })
  clearInterval(ticker)
  reportReceived()
  report({ result })
})

// Create the random bytes for uploads now, so that this doesn't slow down the measurement.
uploadPayload(0)
report({})
