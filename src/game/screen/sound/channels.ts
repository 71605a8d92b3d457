import { audioEngine } from '#game/audio/audioEngine.ts'
import { type AudioSettings, audioSettingsEvent, loadAudioSettings } from '#game/audio/settings.ts'
import { useStored } from '#game/model/progress/useStored.ts'
import { trilingual } from '#shell/languages.ts'

/** What is heard: the music and the effects, each with a volume and a switch of its own. */
export const channels = [
  { id: 'music', mute: 'musicMuted', label: trilingual('Música', 'Music', 'Música') },
  { id: 'sfx', mute: 'sfxMuted', label: trilingual('Efeitos', 'Effects', 'Efectos') },
] as const
export type Channel = (typeof channels)[number]

/** The volumes and switches, kept in step wherever they are shown. */
export function useAudioSettings(): Readonly<AudioSettings> {
  return useStored(loadAudioSettings, audioSettingsEvent)
}

/** A channel is silent by its own switch, or because all sound is off. */
export function isSilent(settings: AudioSettings, { mute }: Channel): boolean {
  return settings.muted || Boolean(settings[mute])
}

export function changeAudio(changes: Partial<AudioSettings>): void {
  audioEngine.setSettings({ ...audioEngine.getSettings(), ...changes })
}
