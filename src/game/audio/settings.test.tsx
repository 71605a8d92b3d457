/*
 * Checks how audio settings are read from storage, and how a change is cleaned, stored and
 * announced. Storage is emptied before each test, since both the loader and a new engine take
 * their values from it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { AudioEngine } from './audioEngine.ts'
import { type AudioSettings, audioSettingsEvent, loadAudioSettings } from './settings.ts'

const key = 'zorboclimb.audio.v1'

beforeEach(() => localStorage.clear())
afterEach(() => vi.restoreAllMocks())

// Missing fields take their defaults, whereas a field that is present but unusable becomes 0. In
// the last row the 7 is clamped to 1, and the false `sfxMuted` is left out.
test.each([
  [null, { music: 0.6, sfx: 0.9, muted: false }],
  ['no JSON', { music: 0.6, sfx: 0.9, muted: false }],
  ['null', { music: 0.6, sfx: 0.9, muted: false }],
  ['{"music":"x"}', { music: 0, sfx: 0.9, muted: false }],
  [
    '{"music":"0.5","sfx":7,"muted":1,"musicMuted":1,"sfxMuted":0}',
    { music: 0.5, sfx: 1, muted: true, musicMuted: true },
  ],
])('reads %s', (stored, settings) => {
  if (stored !== null) localStorage.setItem(key, stored)
  expect(loadAudioSettings()).toEqual(settings)
  expect(new AudioEngine().getSettings()).toEqual(settings)
})

test('clamps, stores and announces a change, even if storage refuses it', () => {
  const engine = new AudioEngine()
  const announced: AudioSettings[] = []
  const listen = () => announced.push(engine.getSettings())
  window.addEventListener(audioSettingsEvent, listen)
  engine.setSettings({ music: Number.NaN, sfx: 1.5, muted: false, musicMuted: false, sfxMuted: true })
  expect(localStorage.getItem(key)).toBe('{"music":0,"sfx":1,"muted":false,"sfxMuted":true}')
  // The second change must still reach the engine and its listeners when writing throws.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full')
  })
  engine.setSettings({ music: 0.2, sfx: 0.3, muted: true })
  window.removeEventListener(audioSettingsEvent, listen)
  expect(announced).toEqual([
    { music: 0, sfx: 1, muted: false, sfxMuted: true },
    { music: 0.2, sfx: 0.3, muted: true },
  ])
})
