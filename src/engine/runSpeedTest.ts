/*
 * Runs one speed test from the first ping to the finished result. runSpeedTest starts measureAll
 * inside a connection watch. measureAll awaits the pings, the download and the upload in turn, so
 * that the transfers don't compete for bandwidth, and then score combines their figures. The
 * `measured` object is shared: measureAll fills it as stages finish, and runSpeedTest reads it
 * only if a TestProblem ends the test.
 */
import { runPendingLoads } from '#shell/testRunning.ts'
import { type ConnectionReporter, type ConnectionWatch, watchConnection } from './connectionWatch.ts'
import { connectionDropLimits, maxPauseMs, stabilityFigures } from './figures.ts'
import { addMeasurements, type Measured } from './measuredSoFar.ts'
import { linkAbort, pause, throwIfCancelled } from './request.ts'
import { computeScore, isGradable, type SpeedMetrics } from './score.ts'
import { computeJitter, computeLoss, computeStability, measurePingSeries, type PingSeries } from './series.ts'
import type { TestServer } from './servers.ts'
import { noResponseText, TestProblem } from './testProblem.ts'
import {
  measureDownload,
  measureUpload,
  type Throughput,
  type ThroughputResult,
  type ThroughputSample,
  type UploadResult,
} from './throughput.ts'

export type TestPhase = 'latency' | 'download' | 'upload' | 'analyzing'
export type LiveMetric = 'ping' | 'download' | 'upload'

export interface SpeedTestResult extends SpeedMetrics {
  /** When the test ended, as a Unix timestamp in milliseconds. */
  id: string
  date: string
  server: { id: string; name: string }
  /**
   * Null if either speed is missing or too few metrics were measured.
   */
  score: number | null
  pingSamples: number[]
  downloadSamples: ThroughputSample[]
  uploadSamples: ThroughputSample[]
  /** The upload's rate over time, for the chart. */
  uploadCurve?: ThroughputSample[]
}

export interface SpeedTestCallbacks {
  /**
   * Called as each phase begins, in the order latency, download, upload, analyzing. The wait for
   * pending loads before a transfer still belongs to the previous phase.
   */
  onPhase?: (phase: TestPhase) => void
  /**
   * `value` is the lowest ping so far in milliseconds, or a transfer's current rate in Mbps. The last call for each
   * transfer passes its final result.
   */
  onLive?: (metric: LiveMetric, value: number) => void
}

/**
 * Measures latency, download and upload, one after the other, and computes the overall score. If the connection drops
 * or the page sleeps, the test fails with a message that includes the completed measurements.
 */
export async function runSpeedTest(
  server: TestServer,
  signal?: AbortSignal,
  callbacks: SpeedTestCallbacks = {},
  throughput: Throughput = { measureDownload, measureUpload },
): Promise<SpeedTestResult> {
  const measured: Measured = {}
  try {
    // Without this await, the promise would reject after the try block had been left, and the
    // catch below would never run.
    return await watchConnection(server.endpoint, signal, (connection) =>
      measureAll(server, connection, callbacks, throughput, measured),
    )
  } catch (error) {
    throw error instanceof TestProblem ? addMeasurements(error, measured) : error
  }
}

async function measureAll(
  server: TestServer,
  connection: ConnectionWatch,
  { onPhase, onLive }: SpeedTestCallbacks,
  { measureDownload, measureUpload, inOtherThread }: Throughput,
  measured: Measured,
): Promise<SpeedTestResult> {
  const { endpoint } = server
  onPhase?.('latency')
  const pings = await connection.during(connectionDropLimits.pings, (connection) =>
    measurePings(endpoint, connection, onLive),
  )
  measured.ping = pings.ping

  // Loads that run during a transfer would take a share of its bandwidth and lower the measured
  // rate.
  await waitForPendingLoads(connection.signal)
  onPhase?.('download')
  const download = await connection.during(
    connectionDropLimits.download,
    (connection) =>
      measureDownload(endpoint, { ...connection, onProgress: (rate) => onLive?.('download', rate) }),
    inOtherThread,
  )
  // Recorded before the upload starts, so that a failure there can still report it. The upload
  // needs no such entry because no measurement follows it.
  measured.download = download.mbps
  if (download.mbps !== null) onLive?.('download', download.mbps)

  await waitForPendingLoads(connection.signal)
  onPhase?.('upload')
  const upload = await connection.during(
    connectionDropLimits.upload,
    (connection) =>
      measureUpload(endpoint, { ...connection, onProgress: (rate) => onLive?.('upload', rate) }),
    inOtherThread,
  )
  if (upload.mbps !== null) onLive?.('upload', upload.mbps)

  onPhase?.('analyzing')
  return score(server, pings, download, upload)
}

async function measurePings(
  endpoint: string,
  connection: ConnectionReporter,
  onLive: SpeedTestCallbacks['onLive'],
): Promise<PingSeries> {
  // Infinity lets the first answered ping become the lowest. Responses of 24, 20 and 31 ms are
  // reported as 24, 20 and 20.
  let quickest = Number.POSITIVE_INFINITY
  const series = await measurePingSeries(endpoint, {
    ...connection,
    onSample(value) {
      // Math.min would convert null to 0, and a failed ping would show as 0 ms.
      if (value === null) return
      quickest = Math.min(quickest, value)
      onLive?.('ping', quickest)
    },
  })
  // measurePingSeries returns a regular result even if no ping was answered, so the test has to be
  // stopped here, before the download.
  if (series.received === 0) throw new TestProblem(noResponseText)
  return series
}

/** If the visitor has opened something during the test, such as the game, waits until it has loaded. */
async function waitForPendingLoads(signal: AbortSignal): Promise<void> {
  const timeout = linkAbort(signal)
  await Promise.race([runPendingLoads(), pause(maxPauseMs, timeout.signal)])
  // Ends the pause if the loads finished first. The race has settled by then, so the outcome of
  // the pause no longer matters.
  timeout.abort()
  throwIfCancelled(signal)
}

function score(
  { server_id, name }: TestServer,
  pings: PingSeries,
  download: ThroughputResult,
  upload: UploadResult,
): SpeedTestResult {
  const packetLoss = computeLoss(pings.sent, pings.received)
  // Stability skips the first download samples, while the result keeps them all. If too few
  // remain, computeStability takes off no points for throughput.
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
    score: isGradable(metrics) ? computeScore(metrics) : null,
    pingSamples: pings.samples,
    downloadSamples: download.samples,
    uploadSamples: upload.samples,
    uploadCurve: upload.curve,
  }
}
