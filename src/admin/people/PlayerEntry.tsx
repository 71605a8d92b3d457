/*
 * Draws one row of the player list from props alone, without state of its own. The large button
 * reports a press through `onChoose`, and the icon button beside it through `onMove`. They are
 * siblings, not nested, so moving a player doesn't also choose them.
 */
import { ChevronDown, RotateCcw, Trash2 } from 'lucide-react'
import type { MouseEvent } from 'react'
import { Button } from '#shell/kit/Button.tsx'
import { itchSource } from '#shell/reporting/siteEvents.ts'
import { countryFlag, countryName, formatShortDateTime, type PlayerRecord } from './playerRecord.ts'
import type { ListMode } from './players.ts'

/**
 * A channel that isn't a key here is labelled "Web", so a new channel needs an entry to get its
 * own name.
 */
const channelNames = new Map([
  ['itch', itchSource],
  ['google_play', 'Google Play'],
  ['steam', 'Steam'],
])

/** A player in the list, with a button that moves them to the trash or back. */
export function PlayerEntry({
  record,
  mode,
  isSelected,
  isOpen,
  isMoving,
  onChoose,
  onMove,
}: {
  record: PlayerRecord
  mode: ListMode
  /**
   * Selection and opening are separate: `isSelected` colours the border, while `isOpen` turns the
   * arrow and sets `aria-expanded`. An entry can be selected but closed.
   */
  isSelected: boolean
  isOpen: boolean
  /**
   * Disables the move button. The list passes the same value to its entries, so while one player
   * is being moved the others can't be.
   */
  isMoving: boolean
  onChoose: (press: MouseEvent) => void
  onMove: () => void
}) {
  const { short, user_id, country, email, updated_at, channels } = record
  // Serves as both tooltip and accessible name, since the button contains just an icon.
  const label = mode === 'active' ? `Excluir ${short}` : `Restaurar ${short}`
  // The capital letter matters: JSX would treat a lowercase name as an HTML tag.
  const MoveIcon = mode === 'active' ? Trash2 : RotateCcw
  return (
    <div
      className={`flex items-center gap-1 rounded-2xl border bg-card pe-2 ${isSelected ? 'border-primary' : ''}`}
    >
      <button
        type="button"
        aria-expanded={isOpen}
        className="min-w-0 flex-1 p-3 text-start"
        onClick={onChoose}
      >
        <span className="flex flex-wrap items-center gap-2">
          <b className="font-mono">{short}</b>
          <span className="rounded-full bg-soft px-2 py-0.5 text-xs font-semibold">
            {user_id ? 'Google' : 'Aparelho'}
          </span>
          {country && <span title={countryName(country)}>{countryFlag(country)}</span>}
          <ChevronDown
            aria-hidden
            size={16}
            className={`ms-auto transition lg:hidden ${isOpen ? 'rotate-180' : ''}`}
          />
        </span>
        <span className="mt-1 block text-sm text-muted wrap-anywhere">
          {email ?? 'sem e-mail'} · {formatShortDateTime(updated_at)}
        </span>
        <span className="mt-1 flex flex-wrap gap-1">
          {(channels ?? []).map((name) => (
            <span key={name} className="rounded-md bg-soft px-1.5 text-xs">
              {channelNames.get(name) ?? 'Web'}
            </span>
          ))}
        </span>
      </button>
      <Button
        variant="ghost"
        size="icon"
        title={label}
        aria-label={label}
        disabled={isMoving}
        onClick={onMove}
      >
        <MoveIcon aria-hidden size={17} />
      </Button>
    </div>
  )
}
