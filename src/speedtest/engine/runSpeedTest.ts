import { takeBreak } from '#shell/testRunning.ts'
import { longestBreak, stabilityFigures } from './figures.ts'
import { linkAbort, pause, throwIfCancelled } from './request.ts'
import { computeScore, hasRate, type SpeedMetrics } from './score.ts'
import { computeJitter, computeLoss, computeStability, measurePingSeries } from './series.ts'
import type { TestServer } from './servers.ts'
import { measureDownload, measureUpload, type ThroughputSample } from './throughput.ts'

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
}

export interface SpeedTestOptions {
  signal?: AbortSignal
  onPhase?: (phase: TestPhase) => void
  /** The smallest ping so far in milliseconds, or a rate in megabits per second. */
  onLive?: (label: LiveLabel, value: number) => void
}

/** Measures latency, download and upload, one after the other, and scores them together. */
export async function runSpeedTest(
  { server_id, name, endpoint }: TestServer,
  { signal, onPhase, onLive }: SpeedTestOptions = {},
): Promise<SpeedTestResult> {
  onPhase?.('latency')
  let quickest = Number.POSITIVE_INFINITY
  const pings = await measurePingSeries(endpoint, {
    signal,
    onSample(value) {
      if (value === null) return
      quickest = Math.min(quickest, value)
      onLive?.('ping', quickest)
    },
  })
  if (pings.received === 0) throw new Error('Servidor não respondeu às medições de latência.')

  await letOthersIn(signal)
  onPhase?.('download')
  const download = await measureDownload(endpoint, {
    signal,
    onProgress: (rate) => onLive?.('download', rate),
  })
  await letOthersIn(signal)
  onPhase?.('upload')
  const upload = await measureUpload(endpoint, { signal, onProgress: (rate) => onLive?.('upload', rate) })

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
  }
}

/** What the visitor opened during a measurement disturbs neither that one nor the next. */
async function letOthersIn(signal?: AbortSignal): Promise<void> {
  const patience = linkAbort(signal)
  await Promise.race([takeBreak(), pause(longestBreak, patience.signal)])
  patience.abort()
  throwIfCancelled(signal)
}
