export const PERIOD_OPTIONS = [
  { key: 1, label: 'Hoje' },
  { key: 0, label: 'Ontem' },
  { key: 7, label: '7 dias' },
  { key: 30, label: '30 dias' },
  { key: 365, label: '1 ano' },
] as const
export type PeriodKey = (typeof PERIOD_OPTIONS)[number]['key']

/** The days that a dashboard shows, in the operator's time zone. */
export interface PeriodWindow {
  /** ISO 8601 timestamps. `until` is exclusive; without it, the window is open-ended. */
  since: string
  until?: string
  /** The last day shown. */
  end: Date
  /** The number of days that get a column in the charts. */
  n: number
}

const maxColumns = 30
const dayMs = 86_400_000

export function periodWindow(period: PeriodKey, now = new Date()): PeriodWindow {
  const end = new Date(now)
  end.setHours(0, 0, 0, 0)
  if (period === 0) end.setDate(end.getDate() - 1)
  const days = Math.max(1, period)
  const since = new Date(end)
  since.setDate(since.getDate() - (days - 1))
  return {
    since: since.toISOString(),
    ...(period === 0 && { until: new Date(end.getTime() + dayMs).toISOString() }),
    end,
    n: Math.min(days, maxColumns),
  }
}
