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

/** What a measurement tells its caller. The first news is empty: the worker is there. */
export interface News {
  /** Its time counts from the order: the clocks of two threads may differ by hours. */
  heard?: { bytes: number; time: number }
  lost?: true
  slept?: boolean
  progress?: Parameters<NonNullable<ThroughputOptions['onProgress']>>
  result?: ThroughputResult
}

/** Thousands of pieces come in a second, and the page has other things to do. */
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
      // What was heard before that is no sign of another network.
      tellOfLine()
      tell({ lost: true })
    },
    onProgress: (...progress) => tell({ progress }),
  })
  clearInterval(ticker)
  tellOfLine()
  tell({ result })
})

// Its random bytes are made before any time counts.
uploadPayload(0)
tell({})
