/** The filter's coefficients: for the last three input samples, and for the last two output samples. */
export type Biquad = readonly [b0: number, b1: number, b2: number, a1: number, a2: number]

export function filter(samples: ArrayLike<number>, [b0, b1, b2, a1, a2]: Biquad): Float64Array {
  const out = new Float64Array(samples.length)
  let [x1, x2, y1, y2] = [0, 0, 0, 0]
  for (let i = 0; i < out.length; i++) {
    const x = samples[i]!
    const y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2
    out[i] = y
    ;[x1, x2, y1, y2] = [x, x1, y, y1]
  }
  return out
}

export function lowPass(cutoff: number, q: number, sampleRate: number): Biquad {
  const { k, a0, a1, a2 } = poles(cutoff, q, sampleRate)
  return [k ** 2 / a0, (2 * k ** 2) / a0, k ** 2 / a0, a1, a2]
}

export function bandPass(centre: number, q: number, sampleRate: number): Biquad {
  const { k, a0, a1, a2 } = poles(centre, q, sampleRate)
  return [k / q / a0, 0, -k / q / a0, a1, a2]
}

/** Returns the coefficients that all types of filter with this frequency share. */
export function poles(frequency: number, q: number, sampleRate: number) {
  const k = Math.tan((Math.PI * frequency) / sampleRate)
  const a0 = 1 + k / q + k ** 2
  return { k, a0, a1: (2 * (k ** 2 - 1)) / a0, a2: (1 - k / q + k ** 2) / a0 }
}
