import { connectionFigures } from './figures.ts'

export interface ConnectionDropLimits {
  /**
   * If nothing arrives for longer than this, in milliseconds, the connection has dropped, and the result is wrong even
   * if it recovers.
   */
  maxSilence: number
  /**
   * How many bytes may be in transit before any progress is reported. On a slow connection, the silence may last as
   * long as it takes to transfer this many bytes.
   */
  unreportedBytes: number
  /**
   * Whether bytes arrive evenly. If so, a different rate after a long pause means that the device has changed networks.
   */
  isEven?: boolean
}

/**
 * Detects from incoming data whether a connection has dropped or changed. Measures silence in timer ticks instead of
 * clock time: while a page is too busy to receive data, its timers stop too.
 */
export function createConnectionMonitor(
  { maxSilence, unreportedBytes, isEven }: ConnectionDropLimits,
  wasSilent = false,
) {
  const { tick, normalSilence, longPause, minStretch, maxChange } = connectionFigures
  let silence = wasSilent ? normalSilence + tick : 0
  const start = performance.now()
  let lastDataTime = start
  let bytes = 0
  let longest = silence
  /** The periods between long pauses, each with the number of bytes transferred. */
  const stretches = [{ bytes: 0, from: start, to: start }]

  return {
    isSilent: () => silence > normalSilence,
    hasDropped() {
      const transitTime = unreportedBytes && (unreportedBytes / bytes) * (lastDataTime - start)
      return longest > Math.max(maxSilence, transitTime)
    },
    hasChanged() {
      const rates = stretches
        .filter(({ from, to }) => to - from >= minStretch)
        .map(({ bytes, from, to }) => bytes / (to - from))
      return isEven && Math.max(...rates) > maxChange * Math.min(...rates)
    },
    onData(transferred: number, time: number) {
      if (silence >= longPause) stretches.push({ bytes: 0, from: time, to: time })
      silence = 0
      lastDataTime = time
      bytes += transferred
      stretches.at(-1)!.bytes += transferred
      stretches.at(-1)!.to = time
    },
    tick() {
      silence += tick
      longest = Math.max(longest, silence)
    },
  }
}
