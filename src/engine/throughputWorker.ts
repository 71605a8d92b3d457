import { watchStandstill } from './standstill.ts'
import {
  measureDownload,
  measureUpload,
  type ThroughputOptions,
  type ThroughputResult,
} from './throughput.ts'
import { uploadPayload } from './transfers.ts'

const measures = { measureDownload, measureUpload }

export interface Order extends Pick<ThroughputOptions, 'duration' | 'streams'> {
  measure: keyof typeof measures
  endpoint: string
}

/** What the worker reports to the page. The first message is empty, and means that the worker is ready. */
export interface News {
  /** `time` counts from the arrival of the `Order`, since the clocks of two threads may differ by hours. */
  heard?: { bytes: number; time: number }
  lost?: true
  slept?: boolean
  progress?: Parameters<NonNullable<ThroughputOptions['onProgress']>>
  result?: ThroughputResult
}

/** How often data is reported. Thousands of pieces arrive per second, and the page has other things to do. */
const tellEvery = 100

const tell = (news: News) => postMessage(news)

addEventListener('message', async ({ data: { measure, endpoint, ...plan } }: MessageEvent<Order>) => {
  const start = performance.now()
  const stoodStill = watchStandstill()
  let heard: News['heard']
  function tellOfLine() {
    const slept = stoodStill()
    if (heard || slept) tell({ heard, slept })
    heard = undefined
  }
  const ticker = setInterval(tellOfLine, tellEvery)
  const result = await measures[measure](endpoint, {
    ...plan,
    isBehindPage: true,
    hear(bytes) {
      heard = { bytes: (heard?.bytes ?? 0) + bytes, time: performance.now() - start }
    },
    lose() {
      // Data from before the loss is no sign of another network, so it has to be reported first.
      tellOfLine()
      tell({ lost: true })
    },
    onProgress: (...progress) => tell({ progress }),
  })
  clearInterval(ticker)
  tellOfLine()
  tell({ result })
})

// Creates the random bytes for uploads before any time counts.
uploadPayload(0)
tell({})
