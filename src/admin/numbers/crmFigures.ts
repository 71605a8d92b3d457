import type { DatedRow } from '#admin/cache/readRows.ts'
import { currencyLabels } from '#admin/kit/currencies.ts'
import { type PeriodKey, periodWindow } from '#admin/shell/periodWindow.ts'
import { addToGroup } from './siteFigures.ts'

/** An event of a visitor who consented to analytics. */
export interface CrmRow extends DatedRow {
  event: string
  visitor_id: string
  session_id: string
  country: string | null
  payload: Readonly<Record<string, unknown>>
}

export const CRM_CURRENCIES = currencyLabels

const unknown = 'Não disponível'
const maxLabels = 12
const figures = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 1 })

export function formatFigure(value: number | null | undefined, suffix = ''): string {
  return value === null || value === undefined ? unknown : figures.format(value) + suffix
}

/** Counts rows by their label. Returns up to `maxLabels` labels, the most frequent first. */
export function groupCount<Row>(
  rows: readonly Row[],
  labelOf: (row: Row) => string,
): [label: string, count: number][] {
  const counts = new Map<string, number>()
  for (const row of rows) {
    const label = labelOf(row)
    counts.set(label, (counts.get(label) ?? 0) + 1)
  }
  return [...counts].sort(([, a], [, b]) => b - a).slice(0, maxLabels)
}

/** Returns a payload field as text to show, or `missing` if the field is empty. */
export function payloadText({ payload }: CrmRow, field: string, missing = '—'): string {
  const value = payload?.[field]
  return value === undefined || value === null || value === '' ? missing : String(value)
}

/** Returns the sum of a payload field over all rows. Rows without it count as 0. */
export function sumOf(rows: readonly CrmRow[], field: string): number {
  return rows.reduce((sum, { payload }) => sum + (Number(payload?.[field]) || 0), 0)
}

export function countVisitors(rows: readonly CrmRow[]): number {
  return new Set(rows.map(({ visitor_id }) => visitor_id)).size
}

/** The UTC days on which each visitor used the site. */
type VisitorDays = ReadonlyMap<string, ReadonlySet<string>>

export function visitorDays(sessions: readonly CrmRow[]): VisitorDays {
  const days = new Map<string, Set<string>>()
  for (const row of sessions) addToGroup(days, row.visitor_id, utcDay(row.created_at))
  return days
}

/** Returns how many visitors of these sessions had also visited the site on an earlier day. */
export function countReturningVisitors(sessions: readonly CrmRow[], days: VisitorDays): number {
  const returned = sessions.filter(({ visitor_id, created_at }) => {
    const day = utcDay(created_at)
    return [...(days.get(visitor_id) ?? [])].some((other) => other < day)
  })
  return countVisitors(returned)
}

/**
 * Returns the share of the period's new visitors who came back `after` days later. Leaves out visitors for whom that
 * day isn't over yet.
 */
export function retention(days: VisitorDays, { since, until }: CrmPeriod, after: number): string {
  let [cohort, retained] = [0, 0]
  for (const visited of days.values()) {
    const [first = ''] = [...visited].sort()
    const target = utcDay(new Date(Date.parse(first) + after * dayMs).toISOString())
    if (first < utcDay(since) || target >= utcDay(until)) continue
    cohort += 1
    if (visited.has(target)) retained += 1
  }
  if (cohort === 0) return 'Sem coorte madura'
  return `${formatFigure((retained * 100) / cohort)}% (${retained}/${cohort})`
}

interface CrmPeriod {
  since: string
  until: string
}

const dayMs = 86_400_000

/** Returns the start and end of a period. Open-ended periods end now. */
export function crmPeriod(period: PeriodKey, now = new Date()): CrmPeriod {
  const { since, until = now.toISOString() } = periodWindow(period, now)
  return { since, until }
}

function utcDay(time: string): string {
  return time.slice(0, 10)
}
