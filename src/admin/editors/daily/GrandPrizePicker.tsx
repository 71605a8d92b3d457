import { useRef, useState } from 'react'
import { ChoiceButton } from '#admin/kit/ChoiceButton.tsx'
import { TextField } from '#admin/kit/fields.tsx'
import { PrizePreview } from '#game/kit/previews/PrizePreview.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { Dialog } from '#shell/kit/Dialog.tsx'
import { GRAND_PRIZE_CHOICES, PRIZE_GROUPS, type PrizeGroup, prizesOf } from './prizes.ts'

/** A button that shows a cycle's grand prize and opens a dialog to choose another. */
export function GrandPrizePicker({
  id,
  cycle,
  onChange,
}: {
  id: string
  /** The cycle's number, starting at 1. */
  cycle: number
  onChange: (id: string) => void
}) {
  const [isOpen, setIsOpen] = useState(false)
  const [search, setSearch] = useState('')
  const [group, setGroup] = useState<PrizeGroup>('all')
  const searchField = useRef<HTMLInputElement>(null)
  const name = GRAND_PRIZE_CHOICES.find((prize) => prize.id === id)?.name ?? id
  const found = isOpen ? prizesOf(group, search) : []
  return (
    <>
      <Button
        variant="outline"
        size="sm"
        aria-label={`Prêmio do ciclo ${cycle}`}
        onClick={() => {
          setSearch('')
          setGroup('all')
          setIsOpen(true)
        }}
      >
        {name}
      </Button>
      <Dialog
        open={isOpen}
        onClose={() => setIsOpen(false)}
        title={`Grande prêmio · ciclo ${cycle}`}
        initialFocus={searchField}
        className="max-w-3xl"
      >
        <div className="mt-4 grid gap-3">
          <TextField
            ref={searchField}
            type="search"
            aria-label="Buscar prêmio"
            placeholder="Buscar prêmio…"
            value={search}
            onChange={(event) => setSearch(event.target.value)}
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
                  setIsOpen(false)
                }}
              >
                <PrizePreview id={prize.id} size={48} />
                {prize.name}
              </button>
            ))}
          </div>
        </div>
      </Dialog>
    </>
  )
}
