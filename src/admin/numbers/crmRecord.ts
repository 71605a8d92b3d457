import { readRows, rowsWithin } from '#admin/cache/readRows.ts'
import { type CrmRow, crmPeriod } from './crmFigures.ts'

/** What the dashboard is drawn from. */
export interface CrmRecord {
  /** All rows of the period. */
  all: CrmRow[]
  /** The sessions of the period and of the 30 days before it. */
  past: CrmRow[]
}

const daysBefore = 30

/** Goes on from a record that is kept, whatever day that is from. */
export async function fetchCrmRecord(
  period: number,
  known: CrmRecord | undefined,
  signal: AbortSignal,
): Promise<CrmRecord> {
  const { since, until } = crmPeriod(period)
  const request = { table: 'crm_events', columns: '*', signal }
  const [before, all] = await Promise.all([
    readRows<CrmRow>({
      ...request,
      event: 'session',
      since: pastStart(since),
      until: since,
      known: known?.past,
    }),
    readRows<CrmRow>({ ...request, since, until, known: known?.all }),
  ])
  return { all, past: [...before, ...all.filter(({ event }) => event === 'session')] }
}

/** The record as it is today: a copy may be of another day. */
export function presentRecord({ all, past }: CrmRecord, period: number): CrmRecord {
  const { since, until } = crmPeriod(period)
  return { all: rowsWithin(all, since, until), past: rowsWithin(past, pastStart(since), until) }
}

function pastStart(since: string): string {
  const start = new Date(since)
  start.setDate(start.getDate() - daysBefore)
  return start.toISOString()
}
