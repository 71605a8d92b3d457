import { expect, test } from 'vitest'
import { createVoices } from './voices.ts'

test('a bell is equally loud whenever it starts', async () => {
  const sampleRate = 48_000
  const strike = async (time: number) => {
    const context = new OfflineAudioContext(1, sampleRate / 2, sampleRate)
    const noise = context.createBuffer(1, 1, sampleRate)
    createVoices(context, noise).bell(time, 659, 0.3, 0.2, context.destination)
    const samples = (await context.startRendering()).getChannelData(0)
    return Math.sqrt(samples.reduce((sum, sample) => sum + sample ** 2, 0))
  }
  const levels = await Promise.all([0.1, 0.1002, 0.1004, 0.1006, 0.1008, 0.101].map(strike))
  expect(Math.max(...levels) / Math.min(...levels)).toBeLessThan(1.05)
})
