import { type ReactNode, useId } from 'react'

export function Tabs<Id extends string>({
  label,
  tabs,
  value,
  onChange,
}: {
  label: string
  tabs: readonly (readonly [id: Id, label: ReactNode])[]
  value: Id
  onChange: (id: Id) => void
}) {
  const group = useId()
  return (
    <div
      role="tablist"
      aria-label={label}
      className="flex w-fit max-w-full flex-wrap gap-1 rounded-2xl border bg-background p-1"
    >
      {tabs.map(([id, text]) => (
        <button
          key={id}
          id={`${group}-${id}`}
          type="button"
          role="tab"
          aria-selected={id === value}
          className="inline-flex min-h-10 shrink-0 items-center gap-1.5 rounded-xl px-3 text-sm font-semibold text-muted sm:px-4 hover:text-foreground aria-selected:bg-primary/12 aria-selected:text-foreground"
          onClick={() => onChange(id)}
        >
          {text}
        </button>
      ))}
    </div>
  )
}
