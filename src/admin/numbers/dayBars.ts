import { type PeriodKey, periodWindow } from '#admin/shell/periodWindow.ts'
import type { SiteEventRow } from '#admin/shell/siteEvents.ts'

export interface DayBar {
  /** Day and month, such as 3/12. */
  label: string
  value: number
}

/**
 * Returns one bar per day, oldest first, in the operator's time zone: how many times the event occurred, or how many
 * visitors caused it.
 */
export function dayBars(
  period: PeriodKey,
  events: readonly SiteEventRow[],
  event: string,
  { countsVisitors = false, now = new Date() } = {},
): DayBar[] {
  const { end, n } = periodWindow(period, now)
  const starts = Array.from({ length: n + 1 }, (_, at) => {
    const day = new Date(end)
    day.setDate(day.getDate() - (n - 1 - at))
    return day.getTime()
  })
  const found = starts.slice(0, n).map(() => ({ rows: 0, visitors: new Set<string>() }))
  for (const row of events) {
    if (row.event !== event) continue
    const at = Date.parse(row.created_at)
    // Search for the day instead of dividing by 24 hours: daylight saving time makes some days longer or shorter.
    const day = found[starts.findLastIndex((start) => start <= at)]
    if (!day) continue
    day.rows += 1
    day.visitors.add(row.visitor_id)
  }
  return found.map(({ rows, visitors }, at) => {
    const day = new Date(starts[at]!)
    return {
      label: `${day.getDate()}/${day.getMonth() + 1}`,
      value: countsVisitors ? visitors.size : rows,
    }
  })
}
