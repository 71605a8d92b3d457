import { downloadFigures, uploadFigures } from './figures.ts'
import type { Moment } from './handOver.ts'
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
  /** Megabits per second, or null when nothing got through. */
  mbps: number | null
  samples: ThroughputSample[]
  bytes: number
}

export interface UploadResult extends ThroughputResult {
  /** The upload as it is drawn. */
  curve: ThroughputSample[]
}

export interface ThroughputOptions {
  duration?: number
  streams?: number
  signal?: AbortSignal
  /** Called with what gets through, as it does; with 0 for a refusal. Another thread tells it later than its `time`. */
  hear?: (bytes: number, time?: number) => void
  lose?: () => void
  /** Whether what comes may be handed over by a page that stands still, as Safari does it with a worker. */
  isBehindPage?: boolean
  /** Called at every tick with the rate to show and the sample to keep. */
  onProgress?: (rate: number, sample: ThroughputSample) => void
}

/** Who measures: this thread, or another one. */
export interface Throughput {
  measureDownload: typeof measureDownload
  measureUpload: typeof measureUpload
  inOtherThread?: boolean
}

/** The live rate covers the last moments; the final one leaves out the time in which streams gather speed. */
export async function measureDownload(
  endpoint: string,
  {
    duration = downloadFigures.duration,
    streams = downloadFigures.streams,
    onProgress,
    ...line
  }: ThroughputOptions = {},
): Promise<ThroughputResult> {
  const { tick, liveSpan, warmUp, giveUpAfter } = downloadFigures
  const samples: ThroughputSample[] = []
  const { marks, end, lastError } = await runStreams({
    ...line,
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
  const to = end.sure.bytes > 0 ? end.sure : end
  const isWarm = ({ time }: Moment) => time - marks[0].time >= warmUp
  const rateFrom = (mark?: Mark) => (mark ? rateBetween(mark.sure, to) : 0)
  // A page that stands still holds back requests, too, which lowers a rate: on a steady line the higher one is the nearer.
  const mbps = Math.max(rateFrom(marks.find(isWarm)), rateFrom(marks.find(({ sure }) => isWarm(sure))))
  return { mbps: mbps || rateBetween(marks[0], to), samples, bytes }
}

/**
 * Live and final rate are averages since the start; a request counts once the server has it whole. So a weak line gets
 * more time, until it has finished what it has begun.
 */
export async function measureUpload(
  endpoint: string,
  {
    duration = uploadFigures.duration,
    streams = uploadFigures.streams,
    onProgress,
    ...line
  }: ThroughputOptions = {},
): Promise<UploadResult> {
  const { tick, giveUpAfter, minBytes, weakLineFactor, maxRequestBytes } = uploadFigures
  const limit = { bytes: maxRequestBytes }
  const samples: ThroughputSample[] = []
  const sentByStream: SentRequest[][] = []
  const { marks, end } = await runStreams({
    ...line,
    duration,
    minBytes,
    maxDuration: duration * weakLineFactor,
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
  // Each average leaves out what was under way: from the planned end on, the highest is the nearest.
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

function secondsBetween(from: Moment, to: Moment): number {
  return (to.time - from.time) / 1000
}

/** Megabits per second between two moments. */
function rateBetween(from: Moment, to: Moment): number {
  const seconds = secondsBetween(from, to)
  return seconds > 0 ? ((to.bytes - from.bytes) * 8) / 1_000_000 / seconds : 0
}
