/*
 * Shows a colour picker for an optional override, falling back to `base` while there is none. The
 * parent owns the value: picking reports a colour string, restoring reports undefined, and the
 * restore button appears only while an override exists.
 */
import { RotateCcw } from 'lucide-react'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'

/** A field for one of the game's colours, with a button to restore the built-in one. */
export function ColourOverrideField({
  label,
  value,
  base,
  onChange,
  resetTitle = 'Voltar ao original',
  resetLabel = `Voltar ${label} ao original`,
}: {
  label: string
  /** The colour that replaces `base`. */
  value?: string
  /**
   * Shown when `value` is missing or empty. Picking this same colour still reports an override.
   */
  base: string
  /**
   * Undefined asks the parent to drop the override.
   */
  onChange: (colour: string | undefined) => void
  resetTitle?: string
  resetLabel?: string
}) {
  return (
    <span ref={keepFocusInList} className="flex min-h-11 items-center gap-2 text-sm">
      <input
        type="color"
        aria-label={label}
        className="size-10 shrink-0 cursor-pointer rounded-lg border bg-card p-1"
        value={value || base}
        onChange={(event) => onChange(event.target.value)}
      />
      <span className="min-w-0 flex-1">{label}</span>
      {value && (
        <button
          type="button"
          title={resetTitle}
          aria-label={resetLabel}
          className="grid size-10 shrink-0 place-items-center rounded-lg hover:bg-soft"
          onClick={() => onChange(undefined)}
        >
          <RotateCcw aria-hidden size={16} />
        </button>
      )}
    </span>
  )
}
