import { audioEngine } from '#game/audio/audioEngine.ts'
import { type AudioSettings, audioSettingsEvent } from '#game/audio/settings.ts'
import { useStored } from '#game/model/progress/useStored.ts'
import { trilingual } from '#shell/languages.ts'

/** The music and the sound effects, each with its own volume and mute switch. */
export const channels = [
  { id: 'music', mute: 'musicMuted', label: trilingual('Música', 'Music', 'Música') },
  { id: 'sfx', mute: 'sfxMuted', label: trilingual('Efeitos', 'Effects', 'Efectos') },
] as const
export type Channel = (typeof channels)[number]

const readSettings = () => audioEngine.getSettings()

/** Returns the volumes and switches. All components that show them stay in sync. */
export function useAudioSettings(): Readonly<AudioSettings> {
  return useStored(readSettings, audioSettingsEvent)
}

/** Returns whether a channel is muted by its own switch, or because all sound is off. */
export function isSilent(settings: AudioSettings, { mute }: Channel): boolean {
  return settings.muted || Boolean(settings[mute])
}

export function changeAudio(changes: Partial<AudioSettings>): void {
  audioEngine.setSettings({ ...audioEngine.getSettings(), ...changes })
}
