import { type ReactNode, useId } from 'react'
import { formatFigure } from '#shell/format.ts'
import { useI18n } from '#shell/i18n.tsx'
import { gaugeFraction } from './liveChart.ts'

const radius = 92
const circumference = 2 * Math.PI * radius
/** Three quarters of the circle: the arc is open at the bottom. */
const arcLength = circumference * 0.75

export function Gauge({
  value,
  unit,
  label,
  max = 1000,
  center,
}: {
  value: number | null
  unit: string
  label: string
  max?: number
  center?: ReactNode
}) {
  const { lang } = useI18n()
  const gradient = useId()
  const stroke = {
    r: radius,
    cx: 110,
    cy: 110,
    fill: 'none',
    strokeWidth: 10,
    strokeLinecap: 'round',
  } as const
  const filled = gaugeFraction(value, max) * arcLength
  return (
    // This box is shorter than the circle, so that the next element moves up into the gap at the bottom of the arc.
    <div className="@container relative mx-auto aspect-9/8 w-[clamp(10.5rem,42svh-5.5rem,14rem)] sm:w-[clamp(10.5rem,42svh-2.5rem,18rem)]">
      <svg viewBox="0 0 220 220" aria-hidden="true" className="w-full rotate-[135deg] overflow-visible">
        <defs>
          <linearGradient id={gradient} x1="1" y1="1" x2="0" y2="0">
            <stop offset="0%" stopColor="var(--latency)" />
            <stop offset="55%" stopColor="var(--primary)" />
            <stop offset="100%" stopColor="var(--upload)" />
          </linearGradient>
        </defs>
        <circle {...stroke} stroke="var(--line)" strokeDasharray={`${arcLength} ${circumference}`} />
        <circle
          {...stroke}
          stroke={`url(#${gradient})`}
          strokeDasharray={`${filled} ${circumference}`}
          className="drop-shadow-[0_0_7px_color-mix(in_srgb,var(--primary)_45%,transparent)] transition-[stroke-dasharray,opacity] duration-300 ease-out"
          opacity={filled > 0 ? 1 : 0}
        />
      </svg>
      <div
        aria-live="polite"
        className="absolute inset-x-0 top-0 flex aspect-square flex-col items-center justify-center"
      >
        {center ?? (
          // Hidden from screen readers, which find the phase and the values in other elements. Announcing each live
          // value would drown out everything else.
          <div aria-hidden="true" className="contents">
            <span className="max-w-[57cqw] text-center text-xs font-bold tracking-wider text-muted uppercase">
              {label}
            </span>
            <span className="mt-1 font-display text-[22cqw] leading-none font-bold tracking-tight tabular-nums">
              {value === null ? '—' : formatFigure(value, value >= 10 ? 0 : 1, lang)}
            </span>
            <span className="mt-2 font-semibold text-muted">{unit}</span>
          </div>
        )}
      </div>
    </div>
  )
}
