/** A titled list of counts. The length of each bar is relative to the largest count. */
export function BarList({
  title,
  rows,
  hint,
}: {
  title: string
  rows: readonly (readonly [label: string, count: number])[]
  hint?: string
}) {
  const scale = Math.max(1, ...rows.map(([, count]) => count))
  const total = rows.reduce((sum, [, count]) => sum + count, 0) || 1
  return (
    <section className="rounded-3xl border bg-card p-5 shadow-soft">
      <h3 className="text-base">{title}</h3>
      {hint && <p className="mt-1 text-sm text-muted">{hint}</p>}
      <ul className="mt-3 grid gap-2.5">
        {rows.map(([label, count]) => (
          <BarRow
            key={label}
            label={label}
            value={`${count.toLocaleString('pt-BR')} · ${Math.round((count * 100) / total)}%`}
            share={count / scale}
          />
        ))}
      </ul>
    </section>
  )
}

export function BarRow({ label, value, share }: { label: string; value: string; share: number }) {
  return (
    <li className="text-sm">
      <span className="flex items-baseline justify-between gap-3">
        <span className="truncate" title={label}>
          {label}
        </span>
        <span className="shrink-0 font-semibold tabular-nums">{value}</span>
      </span>
      <span className="mt-1 block h-1.5 overflow-hidden rounded-full bg-soft">
        <span
          className="block h-full rounded-full bg-primary"
          style={{ width: `${Math.min(100, 100 * share)}%` }}
        />
      </span>
    </li>
  )
}
