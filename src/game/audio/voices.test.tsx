/*
 * Renders a bell offline at slightly different start times, and compares the total loudness of the
 * results.
 */
import { expect, test } from 'vitest'
import { createVoices } from './voices.ts'

test('a bell is equally loud whenever it starts, also with another voice at the same pitch', async () => {
  const sampleRate = 48_000
  const strike = async (time: number, withTone: boolean) => {
    const context = new OfflineAudioContext(1, sampleRate / 2, sampleRate)
    // One silent sample is enough as noise, because neither instrument uses it.
    const { bell, tone } = createVoices(context, context.createBuffer(1, 1, sampleRate))
    bell(time, 659, 0.3, 0.12, context.destination)
    if (withTone) tone(time, 659, 0.12, 'square', 0.04, context.destination)
    const samples = (await context.startRendering()).getChannelData(0)
    return Math.sqrt(samples.reduce((sum, sample) => sum + sample ** 2, 0))
  }
  for (const withTone of [false, true]) {
    // Steps of 0.2 ms are 9.6 samples, so the notes begin at different places within a block of
    // 128.
    const times = [0.1, 0.1002, 0.1004, 0.1006, 0.1008, 0.101]
    const levels = await Promise.all(times.map((time) => strike(time, withTone)))
    expect(Math.max(...levels) / Math.min(...levels)).toBeLessThan(1.01)
  }
})
