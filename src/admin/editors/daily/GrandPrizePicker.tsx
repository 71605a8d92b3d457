import { useState } from 'react'
import { ChoiceButton } from '#admin/kit/ChoiceButton.tsx'
import { Dialog } from '#admin/kit/Dialog.tsx'
import { TextField } from '#admin/kit/fields.tsx'
import { PrizePreview } from '#game/kit/previews/PrizePreview.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { GRAND_PRIZE_CHOICES, PRIZE_GROUPS, type PrizeGroup, prizesOf } from './prizes.ts'

interface PickerProps {
  id: string
  /** The cycle's number, starting at 1. */
  cycle: number
  onChange: (id: string) => void
}

/** A button that shows a cycle's grand prize and opens a dialog to choose another. */
export function GrandPrizePicker(props: PickerProps) {
  const { id, cycle } = props
  const [isOpen, setIsOpen] = useState(false)
  return (
    <>
      <Button
        variant="outline"
        size="sm"
        aria-label={`Prêmio do ciclo ${cycle}`}
        onClick={() => setIsOpen(true)}
      >
        {GRAND_PRIZE_CHOICES.find((prize) => prize.id === id)?.name ?? id}
      </Button>
      {isOpen && <PrizeDialog {...props} onClose={() => setIsOpen(false)} />}
    </>
  )
}

function PrizeDialog({ id, cycle, onChange, onClose }: PickerProps & { onClose: () => void }) {
  const [search, setSearch] = useState('')
  const [group, setGroup] = useState<PrizeGroup>('all')
  const found = prizesOf(group, search)
  return (
    <Dialog onClose={onClose} title={`Grande prêmio · ciclo ${cycle}`} className="max-w-3xl">
      <div className="mt-4 grid gap-3">
        <TextField
          type="search"
          aria-label="Buscar prêmio"
          placeholder="Buscar prêmio…"
          value={search}
          onChange={(event) => setSearch(event.target.value)}
          // Safari's search fields swallow this key even when they are empty, so the dialog wouldn't close.
          onKeyDown={(event) => event.key === 'Escape' && !search && onClose()}
        />
        <div className="flex flex-wrap gap-2">
          {PRIZE_GROUPS.map(([of, label]) => (
            <ChoiceButton key={of} chosen={of === group} onClick={() => setGroup(of)}>
              {label} ({prizesOf(of).length})
            </ChoiceButton>
          ))}
        </div>
        {found.length === 0 && <p>Nenhum prêmio encontrado.</p>}
        <div className="grid max-h-[55vh] grid-cols-[repeat(auto-fill,minmax(7rem,1fr))] gap-2 overflow-y-auto">
          {found.map((prize) => (
            <button
              key={prize.id}
              type="button"
              aria-pressed={prize.id === id}
              className="grid justify-items-center gap-1 rounded-xl border p-2 text-center text-sm [contain-intrinsic-size:auto_6rem] [content-visibility:auto] hover:border-primary aria-pressed:border-primary aria-pressed:bg-soft"
              onClick={() => {
                onChange(prize.id)
                onClose()
              }}
            >
              <PrizePreview id={prize.id} size={48} />
              {prize.name}
            </button>
          ))}
        </div>
      </div>
    </Dialog>
  )
}
