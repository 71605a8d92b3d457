import { type ReadRowsOptions, readRows, rowsWithin } from '#admin/cache/readRows.ts'
import type { PeriodKey } from '#admin/shell/periodWindow.ts'
import { type CrmRow, crmPeriod } from './crmFigures.ts'

/** The rows that the dashboard needs. */
export interface CrmRows {
  /** All rows of the period. */
  all: readonly CrmRow[]
  /** The sessions of the period and of the 30 days before it. */
  past: readonly CrmRow[]
}

const lookbackDays = 30
/** Excludes `id`, which isn't used and would take up a fifth of the response. */
const columns = 'created_at,event,visitor_id,session_id,country,payload'

/**
 * Resolves with a period's rows. Requests only rows newer than those in `known`, which may have been fetched on an
 * earlier day. Resolves with `known` itself if nothing has changed.
 */
export async function fetchCrmRows(
  period: PeriodKey,
  known: CrmRows | undefined,
  { signal, onProgress }: Pick<ReadRowsOptions<CrmRow>, 'signal' | 'onProgress'>,
): Promise<CrmRows> {
  const { since, until } = crmPeriod(period)
  const start = pastStart(since)
  const request = { table: 'crm_events', columns, signal }
  const knownBefore = rowsWithin(known?.past ?? [], start, since)
  const [before, all] = await Promise.all([
    readRows({ ...request, event: 'session', since: start, until: since, known: knownBefore }),
    readRows({ ...request, since, until, known: known?.all, onProgress }),
  ])
  const isComplete = known && rowsInPeriod(known, period).past === known.past
  if (isComplete && before === knownBefore && all === known.all) return known
  return { all, past: [...before, ...all].filter(({ event }) => event === 'session') }
}

/** Returns the rows that belong to the period as of today. A cached copy may be from another day. */
export function rowsInPeriod({ all, past }: CrmRows, period: PeriodKey): CrmRows {
  const { since, until } = crmPeriod(period)
  return { all: rowsWithin(all, since, until), past: rowsWithin(past, pastStart(since), until) }
}

function pastStart(since: string): string {
  const start = new Date(since)
  start.setDate(start.getDate() - lookbackDays)
  return start.toISOString()
}
