import type { ReactNode } from 'react'
import { keepFocusOnChosen } from '#admin/kit/keepFocus.ts'
import { Button } from '#shell/kit/Button.tsx'
import { scrollListTo } from './scrollListTo.ts'

/** A list of operators' creations, with an editor for the selected one. */
export function CreationList({
  entries,
  selected,
  onSelect,
  addLabel,
  onAdd,
  emptyText,
  limit,
  children,
}: {
  entries: readonly { id: string; label: string }[]
  selected?: string
  onSelect: (id: string) => void
  addLabel: string
  onAdd: () => void
  emptyText: string
  /** The maximum number of entries that the game uses. It ignores any others. */
  limit: number
  children: ReactNode
}) {
  return (
    <div
      ref={keepFocusOnChosen}
      className="grid grid-cols-1 items-start gap-4 lg:grid-cols-[16rem_minmax(0,1fr)]"
    >
      <div className="grid gap-2">
        <Button data-quick-presses="one" onClick={onAdd}>
          {addLabel}
        </Button>
        {entries.length === 0 && <p className="text-sm text-muted">{emptyText}</p>}
        <ul className="grid max-h-[70vh] gap-1 overflow-y-auto">
          {entries.map(({ id, label }, index) => (
            <li key={id} ref={id === selected && id === entries.at(-1)?.id ? scrollListTo : undefined}>
              <button
                type="button"
                aria-pressed={id === selected}
                className="min-h-10 w-full rounded-xl px-3 py-1.5 text-start wrap-anywhere hover:bg-card aria-pressed:bg-primary aria-pressed:text-on-primary"
                onClick={() => onSelect(id)}
              >
                {label}
                {index >= limit && <small className="block">Passou do limite: não aparece no jogo.</small>}
              </button>
            </li>
          ))}
        </ul>
      </div>
      {children}
    </div>
  )
}
