export function Switch({
  label,
  checked,
  onChange,
}: {
  label: string
  checked: boolean
  onChange: (checked: boolean) => void
}) {
  return (
    <button
      type="button"
      role="switch"
      aria-label={label}
      aria-checked={checked}
      className="grid h-11 w-13 shrink-0 place-items-center"
      onClick={() => onChange(!checked)}
    >
      <span
        className={`flex h-7 w-12 items-center rounded-full px-0.5 transition-colors ${checked ? 'justify-end bg-primary' : 'bg-muted/50'}`}
      >
        <span className="size-6 rounded-full bg-white shadow-soft" />
      </span>
    </button>
  )
}
