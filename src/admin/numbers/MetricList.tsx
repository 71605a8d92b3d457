/*
 * Shows labelled figures under a title, or a sentence if there are no rows. Rows with the value 0
 * are still listed.
 */
import { formatFigure } from './crmFigures.ts'

export function MetricList({
  title,
  rows,
}: {
  title: string
  /**
   * Labels are also the React keys, so they must be unique within a list. A null value is left to
   * `formatFigure`.
   */
  rows: readonly (readonly [label: string, value: number | null])[]
}) {
  return (
    <section className="rounded-2xl border p-4">
      <h3 className="text-base">{title}</h3>
      {rows.length === 0 ? (
        <p className="mt-2 text-sm text-muted">Sem registros no período.</p>
      ) : (
        <dl className="mt-2 grid gap-1.5 text-sm">
          {rows.map(([label, value]) => (
            <div key={label} className="flex items-baseline justify-between gap-4">
              <dt className="min-w-0 text-muted wrap-anywhere">{label}</dt>
              <dd className="shrink-0 font-semibold tabular-nums">{formatFigure(value)}</dd>
            </div>
          ))}
        </dl>
      )}
    </section>
  )
}
