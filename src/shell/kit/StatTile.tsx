import type { ReactNode } from 'react'

export function StatTile({ label, value, hint }: { label: string; value: ReactNode; hint?: string }) {
  // Long texts get a smaller font: in the size used for numbers, they would fill the tile.
  const size = typeof value === 'string' && value.length > 14 ? 'text-base leading-snug' : 'text-xl'
  return (
    <div className="rounded-2xl border bg-card px-4 py-3.5 wrap-anywhere">
      <p className="text-sm text-muted">{label}</p>
      <p className={`mt-1 font-display font-semibold tabular-nums ${size}`}>{value}</p>
      {hint && <p className="mt-1 text-sm text-muted">{hint}</p>}
    </div>
  )
}
