/*
 * Draws the rows that the settings tabs are built from: a titled section, a choice between
 * options, a switch and a percentage slider. The rows hold no setting themselves. They show the
 * value from their props and report a new one through a callback, so a row only changes once its
 * parent passes the new value back. The visible labels are hidden from screen readers, because the
 * controls carry the name themselves.
 */
import { type ReactNode, useId } from 'react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { VolumeSlider } from '#game/screen/sound/VolumeSlider.tsx'

export function SettingsSection({
  icon,
  title,
  aside,
  children,
}: {
  icon: ReactNode
  title: ReactNode
  aside?: ReactNode
  children: ReactNode
}) {
  return (
    <section className="zorbo-settings-section">
      <h3 className="zorbo-settings-title">
        {icon}
        {title}
        {aside && <span className="ml-auto">{aside}</span>}
      </h3>
      {children}
    </section>
  )
}

export function SettingsRadioGroup<Value extends string>({
  label,
  value,
  options,
  onChange,
}: {
  label: string
  value: Value
  /**
   * The value also serves as the React key, so it must be unique within its group.
   */
  options: readonly (readonly [value: Value, label: ReactNode])[]
  onChange: (value: Value) => void
}) {
  // Radio buttons with the same name exclude each other, so two groups on one tab need different
  // names.
  const name = useId()
  return (
    <div role="radiogroup" aria-label={label} className="zorbo-setting">
      <span aria-hidden="true">{label}</span>
      <div className="zorbo-options">
        {options.map(([option, text]) => (
          <label key={option}>
            <input
              type="radio"
              name={name}
              checked={option === value}
              onChange={() => {
                // Pressing the option that is already selected fires no change event, so it
                // neither reports nor plays a sound.
                onChange(option)
                audioEngine.sfx('ui')
              }}
            />
            <span>{text}</span>
          </label>
        ))}
      </div>
    </div>
  )
}

export function SettingsSwitch({
  label,
  checked,
  onChange,
}: {
  label: string
  checked: boolean
  onChange: (checked: boolean) => void
}) {
  return (
    <div className="zorbo-setting">
      <span aria-hidden="true">{label}</span>
      <button
        type="button"
        role="switch"
        aria-checked={checked}
        aria-label={label}
        className="zorbo-switch"
        onClick={() => {
          onChange(!checked)
          audioEngine.sfx('ui')
        }}
      />
    </div>
  )
}

/**
 * The value is printed with a percent sign and not converted, so callers pass 40 for 40%.
 * Disabling the row dims its label and disables the slider, but not the mute button, which appears
 * only with `onToggleMute`.
 */
export function SettingsSliderRow({
  label,
  value,
  disabled = false,
  onChange,
  aria,
  muted,
  onToggleMute,
  muteLabel,
}: {
  label: string
  value: number
  disabled?: boolean
  onChange: (value: number) => void
  /** The slider's name for screen readers, since the visible label may not say enough. */
  aria: string
  muted?: boolean
  onToggleMute?: () => void
  muteLabel?: string
}) {
  return (
    <div className="zorbo-setting">
      <span aria-hidden="true" className={disabled ? 'opacity-50' : ''}>
        {label}
      </span>
      <div className="flex items-center gap-2">
        <VolumeSlider value={value} step={5} label={aria} disabled={disabled} onChange={onChange} />
        <span className="w-11 text-right font-display text-sm font-semibold tabular-nums">{value}%</span>
        {onToggleMute && (
          <button
            type="button"
            className="zorbo-mute"
            data-active={!muted}
            aria-pressed={muted}
            aria-label={muteLabel}
            title={muteLabel}
            onClick={onToggleMute}
          >
            <UiIcon kind={muted ? 'muted' : 'sound'} size={18} />
          </button>
        )}
      </div>
    </div>
  )
}
