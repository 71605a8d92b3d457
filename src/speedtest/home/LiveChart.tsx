import { useId } from 'react'
import { chartArea, chartBars, chartTop } from './liveChart.ts'

export function LiveChart({
  points,
  unit,
  kind,
}: {
  points: readonly number[]
  unit: string
  kind: 'bars' | 'area'
}) {
  const top = chartTop(points)
  return (
    <div className="relative">
      <svg
        viewBox="0 0 320 120"
        role="img"
        lang="pt-BR"
        aria-label={`Gráfico ao vivo: ${points.length} medições, escala até ${top} ${unit}`}
        className="w-full overflow-visible"
      >
        {[30, 60, 90].map((y) => (
          <line key={y} x1={0} x2={320} y1={y} y2={y} stroke="var(--line)" strokeDasharray="3 5" />
        ))}
        {kind === 'bars' ? <Bars points={points} top={top} /> : <Area points={points} top={top} />}
      </svg>
      <span className="absolute top-0 right-0 text-xs font-semibold text-muted tabular-nums">
        {top} {unit}
      </span>
    </div>
  )
}

function Bars({ points, top }: { points: readonly number[]; top: number }) {
  return chartBars(points, top).map((bar, index) => (
    <rect
      key={index}
      {...bar}
      rx={2}
      fill="var(--latency)"
      opacity={index === points.length - 1 ? 1 : 0.55}
    />
  ))
}

function Area({ points, top }: { points: readonly number[]; top: number }) {
  const gradient = useId()
  const drawing = chartArea(points, top)
  if (!drawing) return null
  return (
    <>
      <defs>
        <linearGradient id={gradient} x1="0" y1="0" x2="0" y2="1">
          <stop offset="0%" stopColor="var(--primary)" stopOpacity={0.35} />
          <stop offset="100%" stopColor="var(--primary)" stopOpacity={0} />
        </linearGradient>
      </defs>
      <path d={drawing.area} fill={`url(#${gradient})`} />
      <path
        d={drawing.line}
        fill="none"
        stroke="var(--primary)"
        strokeWidth={2.5}
        strokeLinejoin="round"
        strokeLinecap="round"
      />
      <circle
        cx={drawing.newest.x}
        cy={drawing.newest.y}
        r={4}
        fill="var(--primary)"
        className="animate-pulse"
      />
    </>
  )
}
