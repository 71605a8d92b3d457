import { jitterFigures, lossFigures, pingFigures, stabilityFigures } from './figures.ts'
import { httpPing } from './ping.ts'
import { pause, throwIfCancelled } from './request.ts'
import type { ThroughputSample } from './throughput.ts'

export interface PingSeries {
  /** The response times of the answered pings in milliseconds, in the order they were measured. */
  samples: number[]
  sent: number
  received: number
  /** The shortest response time, which is shown as the ping. */
  ping: number | null
  min: number | null
  max: number | null
  avg: number | null
}

interface PingSeriesOptions {
  count?: number
  interval?: number
  timeout?: number
  /** Ends the series early after this many milliseconds. */
  maxDuration?: number
  signal?: AbortSignal
  /** Called after every response, including error responses. */
  onData?: () => void
  /** Called after every counted ping with its response time, or with null if it failed. */
  onSample?: (value: number | null, index: number) => void
}

export async function measurePingSeries(
  endpoint: string,
  {
    count = pingFigures.count,
    interval = pingFigures.interval,
    timeout = pingFigures.timeout,
    maxDuration = Number.POSITIVE_INFINITY,
    signal,
    onData,
    onSample,
  }: PingSeriesOptions = {},
): Promise<PingSeries> {
  const ping = () => httpPing(endpoint, timeout, signal, onData)
  const end = performance.now() + maxDuration
  for (let i = 0; i < pingFigures.warmUps; i += 1) await ping()
  const samples: number[] = []
  let sent = 0
  while (sent < count && performance.now() < end) {
    throwIfCancelled(signal)
    const value = await ping()
    if (value !== null) samples.push(value)
    onSample?.(value, sent)
    sent += 1
    if (interval > 0) await pause(interval, signal)
  }
  throwIfCancelled(signal)
  const hasResponse = samples.length > 0
  const min = hasResponse ? Math.min(...samples) : null
  return {
    samples,
    sent,
    received: samples.length,
    ping: min,
    min,
    max: hasResponse ? Math.max(...samples) : null,
    avg: hasResponse ? mean(samples) : null,
  }
}

/** Returns how much the response time changes from one ping to the next, ignoring single spikes. */
export function computeJitter(samples: readonly number[]): number | null {
  const { minSamples, spikeFactor, spikeMargin } = jitterFigures
  if (samples.length < minSamples) return null
  const median = [...samples].sort((a, b) => a - b)[Math.floor(samples.length / 2)]!
  const withoutSpikes = samples.filter((sample) => sample <= spikeFactor * median + spikeMargin)
  if (withoutSpikes.length < minSamples) return null
  return mean(withoutSpikes.slice(1).map((sample, i) => Math.abs(sample - withoutSpikes[i]!)))
}

/** Returns the percentage of unanswered pings; null if too few were sent. */
export function computeLoss(sent: number, received: number): number | null {
  return sent < lossFigures.minSent ? null : ((sent - received) / sent) * 100
}

/** Returns the stability from 0 to 100. A connection that responds evenly and loses nothing gets 100. */
export function computeStability({
  pings,
  loss,
  throughput = [],
}: {
  pings: readonly number[]
  loss: number | null
  throughput?: readonly ThroughputSample[]
}): number | null {
  const rules = stabilityFigures
  if (pings.length < rules.minPings) return null
  const spread = deviation(pings)
  const pingPenalty = Math.min(
    rules.pings.perVariation * variation(pings),
    rules.pings.perDeviation * spread,
    rules.pings.limit,
  )
  const lossPenalty = Math.min(rules.loss.perPercent * (loss ?? 0), rules.loss.limit)
  const rates = throughput.map(({ v }) => v).filter((rate) => rate > 0)
  const ratePenalty =
    rates.length < rules.throughput.minSamples
      ? 0
      : Math.min(rules.throughput.perVariation * variation(rates), rules.throughput.limit)
  return Math.round(Math.min(100, Math.max(0, 100 - pingPenalty - lossPenalty - ratePenalty)))
}

function mean(values: readonly number[]): number {
  return values.reduce((sum, value) => sum + value, 0) / values.length
}

function deviation(values: readonly number[]): number {
  const centre = mean(values)
  return Math.sqrt(mean(values.map((value) => (value - centre) ** 2)))
}

/** Returns the standard deviation as a share of the mean. */
function variation(values: readonly number[]): number {
  const centre = mean(values)
  return centre === 0 ? 0 : deviation(values) / centre
}
