import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { EnemySound, EnemySoundCue } from './enemyVoices.ts'
import { Stage } from './stage.fixture.ts'

let stage: Stage

/** Every enemy sound is a constant 1, so that the recording is the sum of the voices' gains. */
beforeEach(async () => {
  vi.useFakeTimers()
  localStorage.setItem('zorboclimb.audio.v1', '{"sfx":1}')
  vi.stubGlobal('fetch', async (url: string) => {
    if (url === '/sfx/enemy-noise.wav') throw new Error('offline')
    return new Response(url)
  })
  stage = new Stage(12)
  stage.context.decodeAudioData = async () => {
    const buffer = stage.context.createBuffer(1, 1000, stage.context.sampleRate)
    buffer.getChannelData(0).fill(1)
    return buffer
  }
  stage.press()
  stage.engine.enemies([])
  await stage.advance(0.1)
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

function enemy(sound: EnemySound = 'packet', onScreen = false): EnemySoundCue {
  return { ref: {}, sound, onScreen, hit: false }
}

/** Reports the same enemies every 50 ms, as the game world does. Resolves with the audio time at the end. */
async function report(seconds: number, ...cues: EnemySoundCue[]): Promise<number> {
  for (let steps = Math.round(seconds / 0.05); steps > 0; steps--) {
    stage.engine.enemies(cues)
    await stage.advance(0.05)
  }
  return stage.context.currentTime - 0.01
}

test('a voice gets louder as its enemy approaches and appears on screen, and fades when the enemy leaves', async () => {
  const one = enemy()
  const times = [
    await report(1.3, one),
    await report(0.5, { ...one, onScreen: true }),
    await report(0.4, one),
    await report(2, one),
    // Once its sound has faded out, an enemy stays silent even if it returns to the screen.
    await report(0.5, { ...one, onScreen: true }),
  ]
  const recording = await stage.recording()
  const gains = times.map((time) => recording.at(time))
  const expected = [0.05, 0.16, 0.045, 0, 0]
  for (const [i, gain] of gains.entries()) expect(Math.abs(gain - expected[i]!), `${i}`).toBeLessThan(0.008)
})

test('a voice ends quickly when its enemy hits the hero, and slowly when the enemy vanishes', async () => {
  const [striker, runaway] = [enemy(), enemy('sniffer')]
  const times = [
    await report(1.3, striker, runaway),
    await report(0.1, { ...striker, hit: true }, runaway),
    await report(0.6),
    await report(0.7),
  ]
  const recording = await stage.recording()
  const [both = 0, one = 0, fading = 0, none = 0] = times.map((time) => recording.at(time))
  expect(both).toBeCloseTo(0.1, 2)
  expect(one).toBeCloseTo(0.05, 2)
  expect(fading).toBeLessThan(0.02)
  expect(none).toBeLessThan(0.001)
})

test('at most four enemies are heard, and a pause silences them all', async () => {
  const five = [enemy(), enemy(), enemy(), enemy(), enemy()]
  const others = [enemy('noise'), enemy('sniffer', true)]
  const all = await report(1.3, ...others, ...five)
  // Put the second enemy on screen, and leave out the first, which frees its voice for the fifth.
  const entering = { ...five[1]!, onScreen: true }
  await report(0.4, entering, ...five.slice(2))
  await report(0.1, ...five.slice(1))
  stage.engine.pauseMusic()
  const stopped = stage.context.currentTime
  await stage.advance(0.5)
  const recording = await stage.recording()
  expect(recording.at(all)).toBeCloseTo(0.2, 2)
  expect(recording.at(stopped)).toBeGreaterThan(0.15)
  // Nearly silent: only the first enemy, which vanished before the pause, is still fading out.
  expect(recording.peak(stopped + 0.2, stopped + 0.5)).toBeLessThan(0.003)
})

test('an enemy that appears on screen just as its voice starts is not too loud', async () => {
  const one = enemy()
  stage.engine.enemies([one])
  stage.engine.enemies([{ ...one, onScreen: true }])
  await report(0.5, { ...one, onScreen: true })
  expect((await stage.recording()).peak()).toBeLessThan(0.17)
})
