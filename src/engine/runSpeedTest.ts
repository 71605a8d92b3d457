import { trilingual } from '#shell/languages.ts'
import { takeBreak } from '#shell/testRunning.ts'
import {
  downloadFigures,
  lineCheckFigures,
  longestBreak,
  pingFigures,
  stabilityFigures,
  uploadFigures,
} from './figures.ts'
import { type Measured, withMeasured } from './measuredSoFar.ts'
import { expectLiveLine, watchSilence } from './ping.ts'
import { linkAbort, pause, throwIfCancelled } from './request.ts'
import { computeScore, hasRate, type SpeedMetrics } from './score.ts'
import { computeJitter, computeLoss, computeStability, measurePingSeries } from './series.ts'
import type { TestServer } from './servers.ts'
import { networkFailure, TestProblem } from './testProblem.ts'
import { measureDownload, measureUpload, type ThroughputSample } from './throughput.ts'
import { measureAwake } from './watch.ts'

export type TestPhase = 'latency' | 'download' | 'upload' | 'analyzing'
export type LiveLabel = 'ping' | 'download' | 'upload'

export interface SpeedTestResult extends SpeedMetrics {
  /** The time of creation in milliseconds, as text. */
  id: string
  date: string
  server: { id: string; name: string }
  score: number | null
  pingSamples: number[]
  downloadSamples: ThroughputSample[]
  uploadSamples: ThroughputSample[]
  /** The upload as it is drawn. */
  uploadCurve?: ThroughputSample[]
}

export interface SpeedTestCallbacks {
  onPhase?: (phase: TestPhase) => void
  /** The smallest ping so far in milliseconds, or a rate in megabits per second. */
  onLive?: (label: LiveLabel, value: number) => void
}

const noLatency = trilingual(
  'Servidor não respondeu às medições de latência.',
  "The server didn't answer the latency measurements.",
  'El servidor no respondió a las mediciones de latencia.',
)

/**
 * Measures latency, download and upload, one after the other, and scores them together. A test that the line or the
 * page didn't live through has no result: it fails, and tells what it had measured by then.
 */
export async function runSpeedTest(
  { server_id, name, endpoint }: TestServer,
  signal?: AbortSignal,
  { onPhase, onLive }: SpeedTestCallbacks = {},
): Promise<SpeedTestResult> {
  const measured: Measured = {}
  async function measure<T>(action: (signal: AbortSignal) => Promise<T>): Promise<T> {
    try {
      return await measureAwake(signal, action, { lineMustHold: true })
    } catch (error) {
      throw error instanceof TestProblem ? withMeasured(error, measured) : error
    }
  }

  onPhase?.('latency')
  let quickest = Number.POSITIVE_INFINITY
  const pings = await measure(async (signal) => {
    const series = await measurePingSeries(endpoint, {
      longestSilence: pingFigures.longestSilence,
      signal,
      onSample(value) {
        if (value === null) return
        quickest = Math.min(quickest, value)
        onLive?.('ping', quickest)
      },
    })
    if (series.received === 0) throw new TestProblem(noLatency)
    if (series.sent < pingFigures.count) throw new TestProblem(networkFailure)
    return series
  })
  measured.ping = pings.ping

  await letOthersIn(signal)
  onPhase?.('download')
  const download = await measure(async (signal) => {
    const { longestSilence } = downloadFigures
    const onProgress = (rate: number) => onLive?.('download', rate)
    const transfer = await measureDownload(endpoint, { longestSilence, signal, onProgress })
    if (transfer.bytes > 0 && transfer.silenceMs > longestSilence) throw new TestProblem(networkFailure)
    if (transfer.silenceMs > lineCheckFigures.silence) await expectLiveLine(endpoint, signal)
    return transfer
  })
  measured.download = download.mbps

  await letOthersIn(signal)
  onPhase?.('upload')
  const upload = await measure(async (signal) => {
    const silenceAfter = watchSilence(endpoint, signal)
    const line = linkAbort(signal)
    const transfer = await measureUpload(endpoint, {
      signal: line.signal,
      onProgress(rate, { v }) {
        onLive?.('upload', rate)
        if (silenceAfter(v === 0) > longestSilence(rate)) line.abort()
      },
    }).catch(() => {
      throwIfCancelled(signal)
      throw new TestProblem(networkFailure)
    })
    if (transfer.silenceMs > lineCheckFigures.silence) await expectLiveLine(endpoint, signal)
    return transfer
  })

  onPhase?.('analyzing')
  const packetLoss = computeLoss(pings.sent, pings.received)
  const metrics: SpeedMetrics = {
    download: download.mbps,
    upload: upload.mbps,
    ping: pings.ping,
    jitter: computeJitter(pings.samples),
    packetLoss,
    stability: computeStability({
      pings: pings.samples,
      loss: packetLoss,
      throughput: download.samples.slice(stabilityFigures.throughput.settlingSamples),
    }),
  }
  const now = new Date()
  return {
    id: String(now.getTime()),
    date: now.toISOString(),
    server: { id: server_id, name },
    ...metrics,
    score: hasRate(metrics) ? computeScore(metrics) : null,
    pingSamples: pings.samples,
    downloadSamples: download.samples,
    uploadSamples: upload.samples,
    uploadCurve: upload.curve,
  }
}

/** How long a line of this rate may be silent in an upload: a slow one is busy with the smallest requests of all streams. */
function longestSilence(mbps: number): number {
  const { streams, firstRequestBytes } = uploadFigures
  return Math.max(lineCheckFigures.longestSilence, (streams * firstRequestBytes * 8) / 1000 / mbps)
}

/** What the visitor opened during a measurement disturbs neither that one nor the next. */
async function letOthersIn(signal?: AbortSignal): Promise<void> {
  const patience = linkAbort(signal)
  await Promise.race([takeBreak(), pause(longestBreak, patience.signal)])
  patience.abort()
  throwIfCancelled(signal)
}
