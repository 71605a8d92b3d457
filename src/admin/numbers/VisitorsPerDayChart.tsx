/*
 * Turns page views into bars of unique visitors per day and hands them to the chart, which stays
 * empty until events arrive.
 */
import { useMemo } from 'react'
import type { PeriodKey } from '#admin/shell/periodWindow.ts'
import type { SiteEventRow } from '#admin/shell/siteEvents.ts'
import { DayChart } from './DayChart.tsx'
import { dayBars } from './dayBars.ts'

export function VisitorsPerDayChart({ ev: events, days }: { ev?: readonly SiteEventRow[]; days: PeriodKey }) {
  // The same events make other bars the next day.
  const today = new Date().toDateString()
  // Depends on the date as text, which stays equal all day. A new `Date` object would differ on
  // every render and defeat the memo.
  const bars = useMemo(
    () => dayBars(days, events ?? [], 'page_view', { countsVisitors: true, now: new Date(today) }),
    [events, days, today],
  )
  return (
    <DayChart title="Visitantes únicos por dia" note={days > 30 ? '(últimos 30)' : undefined} bars={bars} />
  )
}
