/*
 * Checks how `AudioEngine` starts, mutes, sleeps and recovers. `Stage` supplies an engine with a
 * context whose sound can be recorded and whose state changes are listed in `states`. Time is
 * simulated: it passes when a test calls `advance`, so the order of actions and waits decides
 * where a sound lies in the recording.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { AudioEngine } from './audioEngine.ts'
import { Stage } from './stage.fixture.ts'

beforeEach(() => {
  vi.useFakeTimers()
  // Stored settings would otherwise carry over from one test to the next.
  localStorage.clear()
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

test('works without errors in a browser without sound', () => {
  vi.stubGlobal('AudioContext', undefined)
  const engine = new AudioEngine()
  engine.playTheme('menu')
  engine.sfx('jump')
  engine.enemies([])
  engine.silenceAll()
  // A track's length must be known even though no context exists.
  expect(engine.trackInfo(11).dur).toBeGreaterThan(50)
})

test('a context that could not be set up is closed, and the next sound tries again', async () => {
  const stage = new Stage(2)
  const close = vi.fn(async () => {})
  Object.assign(stage.context, { close })
  // Fails once only, so the second attempt at setting up can succeed.
  vi.spyOn(stage.context, 'createBuffer').mockImplementationOnce(() => {
    throw new Error('no memory')
  })
  stage.press()
  expect(close).toHaveBeenCalledOnce()
  stage.engine.sfx('jump')
  await stage.advance(0.5)
  expect((await stage.recording()).peak()).toBeGreaterThan(0.1)
})

test('muted sound is silent from its first sample, and returns at its old volume', async () => {
  // The settings must be stored before the `Stage` is created, so that the engine is muted from
  // the start.
  localStorage.setItem('zorboclimb.audio.v1', '{"music":1,"sfx":1,"muted":true}')
  const stage = new Stage(3)
  stage.press()
  stage.engine.sfx('hit')
  await stage.advance(0.5)
  stage.engine.setSettings({ ...stage.engine.getSettings(), muted: false })
  await stage.advance(0.5)
  stage.engine.sfx('hit')
  await stage.advance(0.5)
  const recording = await stage.recording()
  // The first hit falls at 0 seconds, unmuting at 0.5 and the second hit at 1. The half second in
  // between isn't measured.
  expect(recording.peak(0, 0.5)).toBe(0)
  expect(recording.peak(1, 1.5)).toBeGreaterThan(0.3)
})

test('sound sleeps while the page is hidden or its window in the background, and wakes when both are back', async () => {
  const stage = new Stage(2)
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  stage.press()
  await stage.advance(0.6)
  // The press alone must not start the context while the page is hidden.
  expect(stage.states).toEqual([])
  hidden.mockReturnValue(false)
  document.dispatchEvent(new Event('visibilitychange'))
  await stage.advance(0.1)
  expect(stage.states).toEqual(['running'])
  hidden.mockReturnValue(true)
  document.dispatchEvent(new Event('visibilitychange'))
  // Focus alone must not wake the sound, since the page is still hidden.
  window.dispatchEvent(new Event('focus'))
  await stage.advance(0.1)
  expect(stage.states).toEqual(['running', 'suspended'])
  // If other code resumes the context, the engine must suspend it again.
  stage.context.resume()
  await stage.advance(0.6)
  expect(stage.states).toEqual(['running', 'suspended', 'running', 'suspended'])
})
