import { useId } from 'react'

/** A row of tabs. What they show is labelled by `tabLabelId`. */
export function Tabs<Id extends string>({
  label,
  tabs,
  value,
  onChange,
}: {
  label: string
  tabs: readonly (readonly [id: Id, label: string])[]
  value: Id
  onChange: (id: Id) => void
}) {
  const group = useId()
  return (
    <div role="tablist" aria-label={label} className="flex gap-1 overflow-x-auto rounded-2xl bg-soft p-1">
      {tabs.map(([id, text]) => (
        <button
          key={id}
          id={`${group}-${id}`}
          type="button"
          role="tab"
          aria-selected={id === value}
          className="min-h-10 shrink-0 rounded-xl px-4 text-sm font-semibold text-muted aria-selected:bg-card aria-selected:text-foreground aria-selected:shadow-soft"
          onClick={() => onChange(id)}
        >
          {text}
        </button>
      ))}
    </div>
  )
}
