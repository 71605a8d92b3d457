import { announce } from '#game/model/announce.ts'
import { clamp } from '#game/model/numbers.ts'
import { asRecord, numberOf } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'

export interface AudioSettings {
  /** Music volume from 0 to 1. `sfx` has the same range. */
  music: number
  sfx: number
  /** Whether all sound is off. The volumes keep their values. */
  muted: boolean
  /** Only present if true, like `sfxMuted`. */
  musicMuted?: boolean
  sfxMuted?: boolean
}

export const DEFAULT_AUDIO_SETTINGS: Readonly<AudioSettings> = { music: 0.6, sfx: 0.9, muted: false }

/** Dispatched on the window after every change. */
export const audioSettingsEvent = 'zorbo-audio-settings'

const settingsKey = 'zorboclimb.audio.v1'

export function loadAudioSettings(): AudioSettings {
  const stored = { ...DEFAULT_AUDIO_SETTINGS, ...asRecord(localStore.readJson(settingsKey)) }
  return cleanSettings({ ...stored, music: numberOf(stored.music), sfx: numberOf(stored.sfx) })
}

export function saveAudioSettings(settings: AudioSettings): void {
  localStore.writeJson(settingsKey, settings)
  announce(audioSettingsEvent)
}

export function cleanSettings(settings: AudioSettings): AudioSettings {
  return {
    music: clampUnit(settings.music),
    sfx: clampUnit(settings.sfx),
    muted: Boolean(settings.muted),
    ...(settings.musicMuted && { musicMuted: true }),
    ...(settings.sfxMuted && { sfxMuted: true }),
  }
}

/** Limits a number to between 0 and 1. Returns 0 for anything that isn't a finite number. */
export function clampUnit(value: unknown): number {
  return typeof value === 'number' && Number.isFinite(value) ? clamp(value, 0, 1) : 0
}
