import { downloadFigures, uploadFigures } from './figures.ts'
import type { TransferSnapshot } from './mainThreadDelay.ts'
import { type Mark, runStreams } from './streams.ts'
import { downloadStream, type SentRequest, uploadStream } from './transfers.ts'
import { uploadCurve } from './uploadCurve.ts'

export interface ThroughputSample {
  /** Seconds since the measurement began. */
  t: number
  /** Megabits per second. */
  v: number
}

export interface ThroughputResult {
  /** Megabits per second, or null if nothing got through. */
  mbps: number | null
  samples: ThroughputSample[]
  bytes: number
}

export interface UploadResult extends ThroughputResult {
  /** The upload's rate over time, for the chart. */
  curve: ThroughputSample[]
}

export interface ThroughputOptions {
  duration?: number
  streams?: number
  signal?: AbortSignal
  /**
   * Called with the number of bytes transferred, or 0 for an error response. Calls from another thread arrive late, so
   * they pass the `time` of the transfer.
   */
  onData?: (bytes: number, time?: number) => void
  onDisconnect?: () => void
  /** Whether the main thread may delay the data, as in Safari's workers. */
  mayBeDelayed?: boolean
  /** Called at every tick with the rate to show and the sample to keep. */
  onProgress?: (rate: number, sample: ThroughputSample) => void
}

/** The functions that measure download and upload, in this thread or another one. */
export interface Throughput {
  measureDownload: typeof measureDownload
  measureUpload: typeof measureUpload
  inOtherThread?: boolean
}

/**
 * Measures the download. The live rate covers only the most recent data, and the final rate everything after the slow
 * start.
 */
export async function measureDownload(
  endpoint: string,
  {
    duration = downloadFigures.duration,
    streams = downloadFigures.streams,
    onProgress,
    ...connection
  }: ThroughputOptions = {},
): Promise<ThroughputResult> {
  const { tick, liveSpan, warmUp, giveUpAfter } = downloadFigures
  const samples: ThroughputSample[] = []
  const { marks, end, lastError } = await runStreams({
    ...connection,
    duration,
    streams,
    tick,
    giveUpAfter,
    openStream: () => downloadStream(endpoint),
    onTick(marks) {
      const now = marks.at(-1)!
      const from = marks.find(({ time }) => now.time - time <= liveSpan)!
      const sample = { t: secondsBetween(marks[0], now), v: rateBetween(from, now) }
      samples.push(sample)
      onProgress?.(sample.v, sample)
    },
  })
  const { bytes } = end
  if (bytes === 0) {
    console.warn('download failed', ...(lastError ? [lastError] : []))
    return { mbps: null, samples, bytes }
  }
  const to = end.undelayed.bytes > 0 ? end.undelayed : end
  const isWarm = ({ time }: TransferSnapshot) => time - marks[0].time >= warmUp
  const rateFrom = (mark?: Mark) => (mark ? rateBetween(mark.undelayed, to) : 0)
  // Compute the rate with two ways of finding the end of the warm-up. The results differ only if the page was blocked
  // at that point, which makes one of them too low, so use the higher one.
  const mbps = Math.max(
    rateFrom(marks.find(isWarm)),
    rateFrom(marks.find(({ undelayed }) => isWarm(undelayed))),
  )
  return { mbps: mbps || rateBetween(marks[0], to), samples, bytes }
}

/**
 * Measures the upload. Live and final rates are averages since the start, and a request counts only once the server has
 * received all of it. So a slow connection gets more time to finish its requests.
 */
export async function measureUpload(
  endpoint: string,
  {
    duration = uploadFigures.duration,
    streams = uploadFigures.streams,
    onProgress,
    ...connection
  }: ThroughputOptions = {},
): Promise<UploadResult> {
  const { tick, giveUpAfter, minBytes, slowConnectionFactor, maxRequestBytes } = uploadFigures
  const limit = { bytes: maxRequestBytes }
  const samples: ThroughputSample[] = []
  const sentByStream: SentRequest[][] = []
  const { marks, end } = await runStreams({
    ...connection,
    duration,
    minBytes,
    maxDuration: duration * slowConnectionFactor,
    streams,
    tick,
    giveUpAfter,
    openStream() {
      const sent: SentRequest[] = []
      sentByStream.push(sent)
      return uploadStream(endpoint, sent, limit)
    },
    onTick(marks) {
      const now = marks.at(-1)!
      const sample = { t: secondsBetween(marks[0], now), v: rateBetween(marks.at(-2)!, now) }
      samples.push(sample)
      onProgress?.(rateBetween(marks[0], now), sample)
    },
  })
  const { bytes } = end
  // Averages leave out unfinished requests, so they are all too low. Use the highest one since the planned end.
  const averages = [...marks.filter(({ time }) => time - marks[0].time >= duration), end].map((mark) =>
    rateBetween(marks[0], mark),
  )
  return {
    mbps: bytes > 0 ? Math.max(...averages) : null,
    samples,
    curve: uploadCurve(sentByStream, marks),
    bytes,
  }
}

function secondsBetween(from: TransferSnapshot, to: TransferSnapshot): number {
  return (to.time - from.time) / 1000
}

/** Returns the average rate between two points in time, in megabits per second. */
function rateBetween(from: TransferSnapshot, to: TransferSnapshot): number {
  const seconds = secondsBetween(from, to)
  return seconds > 0 ? ((to.bytes - from.bytes) * 8) / 1_000_000 / seconds : 0
}
