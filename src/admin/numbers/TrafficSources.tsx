/*
 * Draws one bar per traffic source, in the order in which the sources arrive. Missing `sources`
 * show an ellipsis, whereas an empty list shows that there were no visits.
 */
import { BarRow } from '#admin/kit/BarList.tsx'
import type { SiteFigures } from './siteFigures.ts'

export function TrafficSources({ sources }: { sources?: SiteFigures['sources'] }) {
  // `share` is a rounded percentage: the label prints it as it is, and the bar gets a fraction, so
  // 25 becomes 0.25. Because of rounding, the labels may not add up to 100%.
  return (
    <section className="rounded-3xl border bg-card p-5 shadow-soft">
      <h2 className="text-lg">Como encontraram o ZorboTest</h2>
      <p className="mt-1 text-sm text-muted">
        Visitantes únicos por origem no período. Para medir anúncios e posts, use links com ?utm_source=nome
        (ex.: ?utm_source=instagram).
      </p>
      <ul className="mt-4 grid max-h-96 gap-3 overflow-y-auto pe-2">
        {sources?.map(({ source, visitors, share }) => (
          <BarRow
            key={source}
            label={source}
            value={`${visitors.toLocaleString('pt-BR')} · ${share}%`}
            share={share / 100}
          />
        ))}
      </ul>
      {!sources && <p>…</p>}
      {sources?.length === 0 && <p className="text-muted">Nenhuma visita no período.</p>}
    </section>
  )
}
