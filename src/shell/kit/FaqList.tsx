/*
 * Renders questions as buttons that show and hide their answers. Each row holds its own open
 * state, so opening one doesn't close another.
 */
import { useId, useState } from 'react'
import type { FaqItem } from '#shell/heads.ts'

/**
 * The question is the row's React key, so a list must not contain the same question twice.
 */
export function FaqList({ items }: { items: readonly FaqItem[] }) {
  return (
    <div className="divide-y overflow-hidden rounded-3xl border bg-card shadow-soft">
      {items.map((item) => (
        <FaqRow key={item.q} {...item} />
      ))}
    </div>
  )
}

export function FaqRow({ q, a }: FaqItem) {
  const [open, setOpen] = useState(false)
  // Ties the button to its answer through `aria-controls`, with an ID that differs from row to
  // row.
  const answerId = useId()
  return (
    <div>
      <button
        type="button"
        aria-expanded={open}
        aria-controls={answerId}
        onClick={() => setOpen(!open)}
        className="flex w-full items-center justify-between gap-4 px-5 py-4 text-left font-semibold transition hover:text-primary focus-visible:-outline-offset-4"
      >
        {q}
        <span
          aria-hidden="true"
          className={`text-2xl leading-none font-light text-primary transition-transform ${open ? 'rotate-45' : ''}`}
        >
          +
        </span>
      </button>
      <p id={answerId} hidden={!open} className="px-5 pb-5 leading-relaxed text-muted">
        {a}
      </p>
    </div>
  )
}
