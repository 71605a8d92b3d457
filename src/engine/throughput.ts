import { downloadFigures, uploadFigures } from './figures.ts'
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
  /** The longest time in which nothing arrived, in milliseconds. */
  silenceMs: number
}

interface ThroughputOptions {
  duration?: number
  streams?: number
  signal?: AbortSignal
  /** Called at every tick with the rate to show and the sample to keep. */
  onProgress?: (rate: number, sample: ThroughputSample) => void
}

/** The live rate covers the last moments; the final one leaves out the time in which streams gather speed. */
export async function measureDownload(
  endpoint: string,
  {
    duration = downloadFigures.duration,
    streams = downloadFigures.streams,
    longestSilence,
    signal,
    onProgress,
  }: ThroughputOptions & { longestSilence?: number } = {},
): Promise<ThroughputResult> {
  const { tick, liveSpan, warmUp, giveUpAfter } = downloadFigures
  const samples: ThroughputSample[] = []
  const { marks, end, silenceMs, lastError } = await runStreams({
    duration,
    streams,
    signal,
    tick,
    giveUpAfter,
    longestSilence,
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
    return { mbps: null, samples, bytes, silenceMs }
  }
  const warm = marks.find(({ time }) => time - marks[0].time >= warmUp)
  const from = warm && bytes > warm.bytes ? warm : marks[0]
  return { mbps: rateBetween(from, end), samples, bytes, silenceMs }
}

/** Live and final rate are averages since the start; a request counts once the server has it whole. */
export async function measureUpload(
  endpoint: string,
  {
    duration = uploadFigures.duration,
    streams = uploadFigures.streams,
    signal,
    onProgress,
  }: ThroughputOptions = {},
): Promise<ThroughputResult & { curve: ThroughputSample[] }> {
  const { tick, giveUpAfter } = uploadFigures
  const samples: ThroughputSample[] = []
  const sentByStream: SentRequest[][] = []
  const { marks, end, silenceMs } = await runStreams({
    duration,
    streams,
    signal,
    tick,
    giveUpAfter,
    openStream() {
      const sent: SentRequest[] = []
      sentByStream.push(sent)
      return uploadStream(endpoint, sent)
    },
    onTick(marks) {
      const now = marks.at(-1)!
      const sample = { t: secondsBetween(marks[0], now), v: rateBetween(marks.at(-2)!, now) }
      samples.push(sample)
      onProgress?.(rateBetween(marks[0], now), sample)
    },
  })
  const { bytes } = end
  return {
    mbps: bytes > 0 ? rateBetween(marks[0], end) : null,
    samples,
    curve: uploadCurve(sentByStream, marks),
    bytes,
    silenceMs,
  }
}

function secondsBetween(from: Mark, to: Mark): number {
  return (to.time - from.time) / 1000
}

/** Megabits per second between two moments. */
function rateBetween(from: Mark, to: Mark): number {
  const seconds = secondsBetween(from, to)
  return seconds > 0 ? ((to.bytes - from.bytes) * 8) / 1_000_000 / seconds : 0
}
