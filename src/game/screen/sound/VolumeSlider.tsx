/** A volume from 0 to 100. The visible track is only a drawing: the transparent slider over it receives the input. */
export function VolumeSlider({
  value,
  step,
  label,
  vertical = false,
  disabled = false,
  onChange,
}: {
  value: number
  step: number
  label: string
  vertical?: boolean
  disabled?: boolean
  onChange: (value: number) => void
}) {
  const size = `${value}%`
  return (
    <span className="zorbo-volume" data-vertical={vertical} data-disabled={disabled}>
      <span aria-hidden="true" className="zorbo-volume-track">
        <span style={vertical ? { height: size } : { width: size }} />
      </span>
      <input
        type="range"
        min={0}
        max={100}
        step={step}
        value={value}
        disabled={disabled}
        aria-label={label}
        aria-orientation={vertical ? 'vertical' : 'horizontal'}
        onChange={(event) => onChange(Number(event.target.value))}
      />
    </span>
  )
}
