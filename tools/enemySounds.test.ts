/*
 * Reads each enemy's WAV file from `public/sfx` and checks its loudness, its loudness when
 * muffled, and the jump where its loop restarts.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { enemySounds } from '#game/audio/enemyVoices.ts'
import { filter, lowPass } from './sounds/filters.ts'
import { loudness } from './sounds/loudness.ts'

test.each(enemySounds)(
  'the %s is as loud as the others, even while it is out of view, and its loop has no seam',
  (enemy) => {
    const file = readFileSync(new URL(`../public/sfx/enemy-${enemy}.wav`, import.meta.url))
    const sampleRate = file.readUInt32LE(24)
    const samples = Float64Array.from(
      { length: (file.length - 44) / 2 },
      (_, i) => file.readInt16LE(44 + 2 * i) / 32768,
    )
    // With 0 digits, `toBeCloseTo` accepts a difference below 0.5, so between -12.5 and -11.5.
    expect(loudness([samples], sampleRate)).toBeCloseTo(-12, 0)
    // The game's filter has a Q of 0.7 dB.
    const muffled = filter(samples, lowPass(350, 10 ** (0.7 / 20), sampleRate))
    expect(loudness([muffled], sampleRate)).toBeGreaterThan(-15)

    // For the first sample, `at(-1)` is the last one, so `steps[0]` is the jump across the seam.
    const steps = samples.map((sample, i) => Math.abs(sample - samples.at(i - 1)!))
    expect(steps[0]).toBeLessThan(0.9 * Math.max(...steps.subarray(1)))
  },
)
