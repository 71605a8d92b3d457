/*
 * Runs the audio engine on a simulated clock, and checks which steps are played, when, and how the
 * recording sounds. Each test gets a new stage that has already been pressed, since its context
 * can't run before that. A fixture replaces the arrangements and collects the steps in one shared
 * array, which must be emptied before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { STEP_SECONDS } from './music.ts'
import { playedSteps as played } from './playedSteps.fixture.ts'
import { Stage } from './stage.fixture.ts'

vi.mock('./arrangements.ts', () => import('./playedSteps.fixture.ts'))

let stage: Stage

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.setItem('zorboclimb.audio.v1', '{"music":1,"sfx":1}')
  played.length = 0
  stage = new Stage(20)
  stage.press()
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const songsPlayed = () => [...new Set(played.map((step) => step.song))]

test("plays steps evenly, and reports each song's progress and length", async () => {
  stage.engine.startMusic()
  await stage.advance(15)
  // Song 0 has 128 steps, so the last two of these 130 show that it loops.
  expect(played.slice(0, 130).map((step) => step.idx % 128)).toEqual(
    Array.from({ length: 130 }, (_, i) => i % 128),
  )
  for (const [i, step] of played.entries()) expect(step.time).toBeCloseTo(0.12 + i * STEP_SECONDS, 6)
  expect(stage.engine.trackInfo(0).pos).toBeCloseTo((played.length % 128) / 128, 6)
  // Song 6 has slower steps: 192 in 48 seconds is 0.25 each. There is no song 99, so it counts as
  // a single step.
  const seconds = [0, 6, 11, 12, 99].map((song) => stage.engine.trackInfo(song).dur)
  expect(seconds.map((dur) => dur.toFixed(2))).toEqual(['14.55', '48.00', '50.91', '21.82', '0.11'])
  expect(stage.engine.trackInfo(6).pos).toBe(0)
})

test('a new level starts a bridge at the next bar, and its song at the one after', async () => {
  stage.engine.startMusic()
  await stage.advance(5 * STEP_SECONDS)
  stage.engine.setLevel(7.9)
  await stage.advance(2.2)
  // Request a different song while the bridge is still playing.
  stage.engine.setLevel(6.1)
  await stage.advance(5)
  const first = played.find((step) => step.song === 2)!
  // The request comes in the first bar of 16 steps, and the bridge takes the second.
  const change = 0.12 + 32 * STEP_SECONDS
  expect(first).toMatchObject({ idx: 0, time: expect.closeTo(change, 6) })
  expect(played.filter((step) => step.song === 0)).toHaveLength(36)
  expect(songsPlayed()).toEqual([0, 2])
})

test('the old song gets quieter until the new one begins', async () => {
  stage.engine.startMusic()
  await stage.advance(0.3)
  stage.engine.setLevel(1)
  await stage.advance(4)
  const change = 0.12 + 32 * STEP_SECONDS
  const recording = await stage.recording()
  // The reference from 1 to 1.8 seconds ends before the bridge, which begins after 16 steps, at
  // about 1.94.
  expect(recording.level(change - 0.1, change) / recording.level(1, 1.8)).toBeLessThan(0.5)
})

test('stopping silences the music immediately, without a click', async () => {
  stage.engine.startMusic()
  await stage.advance(1.95)
  // A beep has just begun, so an abrupt stop would cause a click.
  const stopped = stage.context.currentTime
  stage.engine.stopMusic()
  await stage.advance(0.5)
  const recording = await stage.recording()
  // The music's own largest jump while playing sets the limit, with a tenth to spare.
  expect(recording.jump(stopped - 0.005, stopped + 0.1)).toBeLessThan(recording.jump(1, stopped - 0.01) * 1.1)
  expect(recording.peak(stopped + 0.05, stopped + 0.5)).toBeLessThan(0.001)
})

test("a theme continues when it is requested again, and requesting none leaves a run's music alone", async () => {
  stage.engine.playTheme('menu')
  await stage.advance(1)
  stage.engine.playTheme('menu')
  await stage.advance(1)
  // The index matches the number of steps played, so the second request didn't restart the song.
  expect(played.at(-1)).toMatchObject({ song: 11, idx: played.length - 1 })
  // A name without a song acts like null and ends the theme.
  stage.engine.playTheme('unknown' as 'menu')
  await stage.advance(0.2)
  const count = played.length
  await stage.advance(0.5)
  expect(played).toHaveLength(count)
  stage.engine.startMusic()
  stage.engine.playTheme(null)
  await stage.advance(0.5)
  expect(played.at(-1)!.song).toBe(0)
})
