import type { Mark } from './streams.ts'
import type { ThroughputSample } from './throughput.ts'
import type { SentRequest } from './transfers.ts'

/**
 * Returns an upload's rate over time, for the chart. The samples count each request only when it is complete, which
 * makes the rate jump. This function spreads a request's bytes over its duration instead. The curve ends where the
 * first unfinished request began.
 */
export function uploadCurve(
  sentByStream: readonly (readonly SentRequest[])[],
  marks: readonly Mark[],
): ThroughputSample[] {
  const knownUntil = Math.min(...sentByStream.map((sent) => sent.at(-1)?.end ?? 0))
  const requests = sentByStream.flat()
  return marks.slice(1).flatMap(({ time }, index) => {
    if (time > knownUntil) return []
    const from = marks[index]!.time
    const bytes = requests.reduce((sum, request) => {
      const shared = Math.min(time, request.end) - Math.max(from, request.start)
      return sum + Math.max(0, shared / (request.end - request.start)) * request.bytes
    }, 0)
    return { t: (time - marks[0]!.time) / 1000, v: (bytes * 8) / 1000 / (time - from) }
  })
}
