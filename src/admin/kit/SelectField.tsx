interface Option<Value> {
  value: Value
  label: string
  disabled?: boolean
}

/** A drop-down list with its label in front. */
export function SelectField<Value extends string | number>({
  label,
  value,
  options,
  onChange,
  className = '',
  hidesLabel = false,
}: {
  label: string
  /** Shows the label only to screen readers, because the text beside the list says the same. */
  hidesLabel?: boolean
  value: Value
  options: readonly Option<Value>[]
  onChange: (value: Value) => void
  className?: string
}) {
  return (
    <label className={`flex min-w-0 items-center gap-2 text-sm text-muted ${className}`}>
      <span className={hidesLabel ? 'sr-only' : ''}>{label}</span>
      <select
        className="min-h-10 min-w-0 rounded-xl border bg-card px-3 font-semibold text-foreground"
        value={value}
        onChange={(event) => onChange(options[event.target.selectedIndex]!.value)}
      >
        {options.map((option) => (
          <option key={option.value} value={option.value} disabled={option.disabled}>
            {option.label}
          </option>
        ))}
      </select>
    </label>
  )
}
