import type { Mark } from './streams.ts'
import type { ThroughputSample } from './throughput.ts'
import type { SentRequest } from './transfers.ts'

/**
 * Returns an upload's rate for the chart. In the samples, a request counts when it is complete, so they jump each
 * time. This spreads the bytes over the time that the request took. The curve ends where a request began that was
 * never completed.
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
