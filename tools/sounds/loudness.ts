import { type Biquad, filter, poles } from './filters.ts'

/** Returns how loud a sound is to the ear, in LUFS (as in BS.1770, but without gating). */
export function loudness(channels: readonly ArrayLike<number>[], sampleRate: number): number {
  let power = 0
  for (const samples of channels) {
    const weighted = filter(filter(samples, highShelf(sampleRate)), lowCut(sampleRate))
    power += weighted.reduce((sum, sample) => sum + sample ** 2, 0) / weighted.length
  }
  return -0.691 + 10 * Math.log10(power)
}

/** Boosts high frequencies, as the listener's head does. */
function highShelf(sampleRate: number): Biquad {
  const q = 0.70718
  const { k, a0, a1, a2 } = poles(1681.974, q, sampleRate)
  const high = 10 ** (3.99984 / 20)
  const middle = high ** 0.49967
  return [
    (high + (middle * k) / q + k ** 2) / a0,
    (2 * (k ** 2 - high)) / a0,
    (high - (middle * k) / q + k ** 2) / a0,
    a1,
    a2,
  ]
}

/** Removes very low frequencies, which people hardly hear. */
function lowCut(sampleRate: number): Biquad {
  const { a1, a2 } = poles(38.13547, 0.50033, sampleRate)
  return [1, -2, 1, a1, a2]
}
