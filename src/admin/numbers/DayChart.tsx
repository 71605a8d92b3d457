/*
 * Draws bars as plain elements whose heights are shares of the highest value. The values go
 * through one common scale into CSS heights, and also into a text for screen readers. Only the
 * first and last labels are written below the chart, while each column's tooltip gives its own.
 */
import type { DayBar } from './dayBars.ts'

/** A bar chart with one bar per day. If there are ten bars or fewer, each has its number above it. */
export function DayChart({ title, note, bars }: { title: string; note?: string; bars: readonly DayBar[] }) {
  // At least 1, so that a period with only zeros, or with no bars, doesn't divide by 0. The values
  // 50, 95 and 100 give the shares 0.5, 0.95 and 1.
  const scale = Math.max(1, ...bars.map(({ value }) => value))
  const hasNumbers = bars.length <= 10
  // Leaves room for the number above the highest bar.
  const plotHeight = hasNumbers ? '(100% - 1.25rem)' : '(100% - 0.25rem)'
  return (
    <section className="flex flex-col rounded-3xl border bg-card p-5 shadow-soft">
      <h3 className="text-base">
        {title}
        {note && <small className="font-sans text-sm font-normal text-muted"> {note}</small>}
      </h3>
      <div className="mt-4 flex h-40 items-end gap-1" role="img" aria-label={describe(title, bars)}>
        {bars.map(({ label, value }, day) => (
          <div
            key={day}
            title={`${label}: ${value.toLocaleString('pt-BR')}`}
            className="flex h-full min-w-0 flex-1 flex-col justify-end text-center text-xs font-semibold tabular-nums"
          >
            {hasNumbers && value.toLocaleString('pt-BR')}
            <div
              className="mt-1 shrink-0 rounded-t-md bg-primary"
              style={{ height: `calc(${value / scale} * ${plotHeight})`, minHeight: 2 }}
            />
          </div>
        ))}
      </div>
      <p className="mt-1.5 flex justify-between text-xs text-muted tabular-nums">
        <span>{bars[0]?.label}</span>
        {bars.length > 1 && <span>{bars.at(-1)?.label}</span>}
      </p>
    </section>
  )
}

/**
 * The chart has the role of an image, so its contents aren't read out one by one. This label
 * replaces them, as in "Visitas: 1/3 50, 2/3 95".
 */
function describe(title: string, bars: readonly DayBar[]): string {
  return `${title}: ${bars.map(({ label, value }) => `${label} ${value}`).join(', ')}`
}
