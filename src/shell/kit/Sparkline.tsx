/*
 * Renders a labelled line chart of a series, or a short message if `sparklinePath` returns no
 * drawing for the data. That function also supplies the largest value, which the caption shows
 * with its unit.
 */
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { oneDecimal, type SparklinePoint, sparklinePath } from './sparklinePath.ts'

export function Sparkline({
  data,
  label,
  unit,
  color = 'var(--primary)',
}: {
  data: readonly (number | SparklinePoint)[]
  label: string
  unit: string
  color?: string
}) {
  const { tr } = useI18n()
  const drawing = sparklinePath(data)
  if (!drawing) {
    // The label stands in the middle of a sentence here.
    const name = label.toLowerCase()
    return (
      <p className="text-sm text-muted">
        {tr(
          trilingual(
            `Dados insuficientes para o gráfico de ${name}.`,
            `Not enough data for the ${name} chart.`,
            `Datos insuficientes para el gráfico de ${name}.`,
          ),
        )}
      </p>
    )
  }
  // The caption rounds a maximum of 100 or more to a whole number, so 250.4 becomes 250. The
  // drawing is stretched to the figure's width, which would distort the line's thickness too if
  // its stroke scaled along.
  const { line, area, largest } = drawing
  return (
    <figure>
      <figcaption className="mb-1 flex justify-between gap-2 text-sm whitespace-nowrap">
        <span className="font-semibold">{label}</span>
        <span className="text-[0.8125rem] text-muted tabular-nums">
          {tr(trilingual('máx.', 'max.', 'máx.'))}{' '}
          {largest >= 100 ? Math.round(largest) : oneDecimal(largest)} {unit}
        </span>
      </figcaption>
      <svg
        viewBox="0 0 300 70"
        preserveAspectRatio="none"
        className="h-16 w-full"
        role="img"
        aria-label={tr(trilingual(`Gráfico de ${label}`, `${label} chart`, `Gráfico de ${label}`))}
      >
        <path d={area} fill={color} fillOpacity={0.12} />
        <path
          d={line}
          fill="none"
          stroke={color}
          strokeWidth={2}
          strokeLinejoin="round"
          vectorEffect="non-scaling-stroke"
        />
      </svg>
    </figure>
  )
}
