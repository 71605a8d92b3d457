import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effects, type SfxName } from './effectRecipes.ts'
import { Stage } from './stage.fixture.ts'

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.setItem('zorboclimb.audio.v1', '{"music":1,"sfx":1}')
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('every effect is heard immediately, ends within a second, and is never too loud', async () => {
  const stage = new Stage(60)
  stage.press()
  const names = Object.keys(effects) as SfxName[]
  expect(names).toHaveLength(24)
  for (const name of names) {
    stage.engine.sfx(name)
    if (name === 'rocket') stage.engine.pauseMusic()
    await stage.advance(2)
  }
  stage.engine.sfx('land' as SfxName)
  stage.engine.carrotSplash(1)
  const recording = await stage.recording()
  for (const [i, name] of names.entries()) {
    const peak = recording.peak(2 * i, 2 * i + 0.1)
    expect(peak, name).toBeGreaterThan(0.03)
    expect(peak, name).toBeLessThan(0.9)
    expect(recording.peak(2 * i + 1, 2 * i + 1.9), name).toBeLessThan(0.001)
  }
})

test('five carrots in one landing sound like one', async () => {
  const stage = new Stage(3)
  stage.press()
  for (let i = 0; i < 5; i++) stage.engine.sfx('carrot')
  await stage.advance(0.5)
  stage.engine.sfx('carrot')
  await stage.advance(0.5)
  const recording = await stage.recording()
  expect(recording.peak(0, 0.5)).toBeCloseTo(recording.peak(0.5, 1), 5)
})

test('a rocket roars until it is stopped, and two rockets roar like one', async () => {
  const roar = async (...names: SfxName[]) => {
    const stage = new Stage(6)
    stage.press()
    for (const name of names) {
      stage.engine.sfx(name)
      await stage.advance(0.1)
    }
    await stage.advance(1.4)
    const until = stage.context.currentTime
    stage.engine.sfx('over')
    await stage.advance(1.5)
    const recording = await stage.recording()
    expect(recording.peak(until + 0.9, until + 1.4)).toBeLessThan(0.001)
    return recording.level(until - 0.3, until)
  }
  const one = await roar('rocket')
  expect(one).toBeGreaterThan(0.01)
  expect((await roar('rocket', 'rocket')) / one).toBeCloseTo(1, 0)
  expect(await roar('rocket', 'rocketEnd')).toBeLessThan(0.001)
})

test('a rocket that is stopped as soon as it starts is not too loud', async () => {
  const stage = new Stage(2)
  stage.press()
  stage.engine.sfx('rocket')
  stage.engine.pauseMusic()
  await stage.advance(1.5)
  expect((await stage.recording()).peak()).toBeLessThan(0.3)
})

test('a sound requested while the context sleeps is heard within half a second or never', async () => {
  const stage = new Stage(8)
  stage.press()
  await stage.advance(0.1)
  stage.engine.sfx('rocket')
  await stage.advance(1)
  window.dispatchEvent(new Event('blur'))
  for (let i = 0; i < 20; i++) {
    stage.engine.sfx('hit')
    stage.engine.carrotSplash(1)
    stage.engine.sfx('rocket')
    await stage.advance(1)
  }
  stage.engine.sfx('over')
  const asleepAt = stage.context.currentTime
  await stage.advance(1)
  window.dispatchEvent(new Event('focus'))
  await stage.advance(2)

  window.dispatchEvent(new Event('blur'))
  stage.engine.sfx('carrot')
  const askedAt = stage.context.currentTime
  await stage.advance(0.3)
  window.dispatchEvent(new Event('focus'))
  await stage.advance(1)

  const recording = await stage.recording()
  // Only the first rocket's roar is left, and it is fading out.
  expect(recording.peak(asleepAt, asleepAt + 0.5)).toBeLessThan(0.15)
  expect(recording.peak(asleepAt + 0.6, askedAt)).toBeLessThan(0.001)
  expect(recording.peak(askedAt, askedAt + 0.5)).toBeGreaterThan(0.1)
})

test('the opening cue is heard if the browser allows sound in time', async () => {
  const isHeardAfter = async (delay: number) => {
    const stage = new Stage(4)
    stage.engine.openingCue()
    await stage.advance(delay)
    stage.press()
    await stage.advance(1)
    return (await stage.recording()).peak() > 0.05
  }
  expect([await isHeardAfter(0.3), await isHeardAfter(0.7)]).toEqual([true, false])
})
