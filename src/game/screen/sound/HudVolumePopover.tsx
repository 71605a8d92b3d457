import { Gamepad2, Music } from 'lucide-react'
import { useEffect, useRef, useState } from 'react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { type Channel, changeAudio, channels, isSilent, useAudioSettings } from './channels.ts'
import { VolumeSlider } from './VolumeSlider.tsx'

const leavingMs = 180

const texts = {
  volume: trilingual('Volume', 'Volume', 'Volumen'),
  mute: trilingual('silenciar', 'mute', 'silenciar'),
  unmute: trilingual('ativar', 'unmute', 'activar'),
}

/** The lobby's volume button, which opens a slider for the music and one for the effects. */
export function HudVolumePopover() {
  const { tr } = useI18n()
  const settings = useAudioSettings()
  const [stage, setStage] = useState<'closed' | 'open' | 'leaving'>('closed')
  const root = useRef<HTMLDivElement>(null)
  const loudspeaker = useRef<HTMLButtonElement>(null)
  const isOpen = stage === 'open'
  const isAllSilent = channels.every((channel) => isSilent(settings, channel) || settings[channel.id] === 0)

  useEffect(() => {
    if (stage === 'closed') return
    if (stage === 'leaving') {
      const timer = setTimeout(() => setStage('closed'), leavingMs)
      return () => clearTimeout(timer)
    }
    const close = (event: Event) => {
      const isOutside = event instanceof PointerEvent && !root.current?.contains(event.target as Node)
      const isEscape = event instanceof KeyboardEvent && event.key === 'Escape'
      if (isOutside || isEscape) setStage('leaving')
      // The focused slider disappears, so the button takes the focus.
      if (isEscape && root.current?.contains(document.activeElement)) loudspeaker.current?.focus()
    }
    window.addEventListener('pointerdown', close, true)
    window.addEventListener('keydown', close)
    return () => {
      window.removeEventListener('pointerdown', close, true)
      window.removeEventListener('keydown', close)
    }
  }, [stage])

  return (
    <div ref={root} className="relative">
      <button
        ref={loudspeaker}
        type="button"
        className="zorbo-key"
        title={tr(texts.volume)}
        aria-label={tr(texts.volume)}
        aria-expanded={isOpen}
        onClick={() => {
          // Browsers block sound until the first tap, which may be this one.
          audioEngine.unlock()
          setStage(isOpen ? 'leaving' : 'open')
        }}
      >
        <UiIcon kind={isAllSilent ? 'muted' : 'sound'} size={20} />
      </button>
      {stage !== 'closed' && (
        <fieldset
          aria-label={tr(texts.volume)}
          className={`zorbo-volume-popover ${stage === 'leaving' ? 'zorbo-fade-leave' : 'zorbo-fade-enter'}`}
        >
          {channels.map((channel) => (
            <ChannelControls key={channel.id} channel={channel} />
          ))}
        </fieldset>
      )}
    </div>
  )
}

function ChannelControls({ channel }: { channel: Channel }) {
  const { tr } = useI18n()
  const settings = useAudioSettings()
  const { id, mute } = channel
  const silent = isSilent(settings, channel)
  const label = tr(channel.label)
  const value = Math.round(settings[id] * 100)
  const Icon = id === 'music' ? Music : Gamepad2

  function change(changes: Parameters<typeof changeAudio>[0]) {
    audioEngine.unlock()
    changeAudio({ ...changes, muted: false })
  }
  return (
    <div className="flex w-12 flex-col items-center gap-2">
      <Icon aria-hidden size={18} />
      <span className="font-display text-xs font-semibold tabular-nums">{silent ? 0 : value}%</span>
      <VolumeSlider
        vertical
        step={1}
        value={value}
        label={label}
        onChange={(next) => change({ [id]: next / 100, [mute]: false })}
      />
      <button
        type="button"
        className="zorbo-mute"
        data-active={!silent}
        aria-pressed={silent}
        aria-label={`${label}: ${tr(silent ? texts.unmute : texts.mute)}`}
        onClick={() => change({ [mute]: !silent })}
      >
        <UiIcon kind={silent ? 'muted' : 'sound'} size={18} />
      </button>
    </div>
  )
}
