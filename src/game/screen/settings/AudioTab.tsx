/*
 * Shows the settings for sound and vibration: a main sound switch, a volume slider with a mute
 * button for each channel, and a vibration switch. Audio changes go through one function as
 * partial settings, and the new values come back through `useAudioSettings`. Vibration is kept
 * apart from them, in its own setting.
 */
import { Volume2 } from 'lucide-react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import type { AudioSettings } from '#game/audio/settings.ts'
import { getVibration, setVibration } from '#game/model/settings/vibration.ts'
import { changeAudio, channels, isSilent, useAudioSettings } from '#game/screen/sound/channels.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { SettingsSection, SettingsSliderRow, SettingsSwitch } from './SettingsRows.tsx'
import { useSetting } from './useSetting.ts'

/**
 * The keys `music` and `sfx` must match the channel ids, because the rows look their texts up by
 * id.
 */
const texts = {
  title: trilingual('Áudio e vibração', 'Audio & vibration', 'Audio y vibración'),
  sound: trilingual('Som', 'Sound', 'Sonido'),
  vibration: trilingual('Vibração', 'Vibration', 'Vibración'),
  music: {
    volume: trilingual('Volume da música', 'Music volume', 'Volumen de la música'),
    mute: trilingual('Silenciar música', 'Mute music', 'Silenciar música'),
  },
  sfx: {
    volume: trilingual('Volume dos efeitos', 'Effects volume', 'Volumen de los efectos'),
    mute: trilingual('Silenciar efeitos', 'Mute effects', 'Silenciar efectos'),
  },
}

export function AudioTab() {
  const { tr } = useI18n()
  const settings = useAudioSettings()
  const [vibrates, setVibrates] = useSetting(getVibration)

  // Plays a sound as confirmation when a change sets `muted` to false. The change has to be passed
  // on first, or the sound would be requested while still muted. Volume changes leave `muted` out
  // and so play nothing here.
  function change(changes: Partial<AudioSettings>) {
    changeAudio(changes)
    if (changes.muted === false) audioEngine.sfx('ui')
  }
  // Updates both the switch on screen and the stored setting, since `setVibrates` is given just
  // the new value.
  function chooseVibration(on: boolean) {
    setVibrates(on)
    setVibration(on)
    // Vibrates briefly as a preview. Not all browsers support vibration.
    if (on) navigator.vibrate?.(20)
  }
  return (
    <SettingsSection icon={<Volume2 aria-hidden size={15} />} title={tr(texts.title)}>
      <SettingsSwitch
        label={tr(texts.sound)}
        checked={!settings.muted}
        onChange={(on) => change({ muted: !on })}
      />
      {channels.map((channel) => {
        const { id, mute, label } = channel
        const silent = isSilent(settings, channel)
        // Volumes are stored from 0 to 1 and shown as percentages: 0.35 becomes 35 and goes back
        // as 0.35. Rounding removes floating-point residue, as 0.57 * 100 is slightly less than
        // 57. The mute button clears the channel's own flag and the main one together when the
        // channel is silent, so one press is enough even if the main switch is off.
        return (
          <SettingsSliderRow
            key={id}
            label={tr(label)}
            value={Math.round(settings[id] * 100)}
            disabled={silent}
            aria={tr(texts[id].volume)}
            onChange={(value) => change({ [id]: value / 100 })}
            muted={silent}
            muteLabel={tr(texts[id].mute)}
            onToggleMute={() => change({ [mute]: !silent, muted: false })}
          />
        )
      })}
      <SettingsSwitch label={tr(texts.vibration)} checked={vibrates} onChange={chooseVibration} />
    </SettingsSection>
  )
}
