import { lineFigures } from './figures.ts'

export interface ExpectedSigns {
  /** After a longer silence, the line has dropped, and figures are wrong even if it comes back. */
  maxSilence: number
  /**
   * How many bytes a slow line may have to carry before its next sign of life. The time for them is estimated from its
   * rate until then.
   */
  heldBytes: number
  /**
   * Whether bytes arrive evenly. If so, a different rate after a long pause means that the device has changed networks.
   */
  isEven?: boolean
}

/** Judges a line by its signs of life. Silence is counted in ticks, which also stop while the page is busy. */
export function listenToLine({ maxSilence, heldBytes, isEven }: ExpectedSigns, wasSilent = false) {
  const { tick, normalSilence, longPause, minStretch, maxChange } = lineFigures
  let silence = wasSilent ? normalSilence + tick : 0
  const start = performance.now()
  let lastSign = start
  let bytes = 0
  let longest = silence
  /** How many bytes arrived between long pauses, and when. */
  const stretches = [{ bytes: 0, from: start, to: start }]

  return {
    isSilent: () => silence > normalSilence,
    hasDropped() {
      const passing = heldBytes && (heldBytes / bytes) * (lastSign - start)
      return longest > Math.max(maxSilence, passing)
    },
    hasChanged() {
      const rates = stretches
        .filter(({ from, to }) => to - from >= minStretch)
        .map(({ bytes, from, to }) => bytes / (to - from))
      return isEven && Math.max(...rates) > maxChange * Math.min(...rates)
    },
    onData(moved: number, time: number) {
      if (silence >= longPause) stretches.push({ bytes: 0, from: time, to: time })
      silence = 0
      lastSign = time
      bytes += moved
      stretches.at(-1)!.bytes += moved
      stretches.at(-1)!.to = time
    },
    tick() {
      silence += tick
      longest = Math.max(longest, silence)
    },
  }
}
