import { BarRow } from '#admin/kit/BarList.tsx'

type FunnelRow = readonly [label: string, count: number | undefined]

/** Shows each row's visitors as a percentage of the first row's. Shows `…` for counts that haven't loaded yet. */
export function PeopleFunnel({ rows }: { rows: readonly FunnelRow[] }) {
  const base = rows[0]?.[1] || 1
  return (
    <section className="rounded-3xl border bg-card p-5 shadow-soft">
      <h3 className="text-base">Funil de pessoas</h3>
      <ul className="mt-4 grid gap-4">
        {rows.map(([label, count]) => (
          <BarRow
            key={label}
            label={label}
            value={
              count === undefined
                ? '…'
                : `${count.toLocaleString('pt-BR')} · ${Math.round((count * 100) / base)}%`
            }
            share={(count ?? 0) / base}
          />
        ))}
      </ul>
    </section>
  )
}
