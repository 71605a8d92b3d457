import { backend } from '#shell/backend.ts'
import { ADMIN_TIMEOUT_MS, withTimeout } from '#shell/network.ts'

/** Every long list is read in the order of its rows' arrival. */
export interface DatedRow {
  /** As the backend wrote it: with microseconds, which a `Date` would lose. */
  created_at: string
}

export interface RowsWanted<Row> {
  table: string
  /** `created_at` among them. */
  columns: string
  /** ISO texts; rows of the end itself are left out, and without one there is none. */
  since: string
  until?: string
  /** The rows that are there already, the oldest first. Only what came after them is read. */
  known?: readonly Row[]
  /** Only rows of this event. */
  event?: string
  signal?: AbortSignal
}

type RowQuery = ReturnType<ReturnType<Awaited<ReturnType<typeof backend>>['from']>['select']>
/** Adds filters to a query. */
export type Narrow = (query: RowQuery) => RowQuery

const rowsInPage = 1000
const openEnd = '9999-01-01'

/** All rows of the window, the oldest first, page by page. Fails as a whole when a page fails twice. */
export async function readRows<Row extends DatedRow>({
  table,
  columns,
  since,
  until = openEnd,
  known = [],
  event,
  signal,
}: RowsWanted<Row>): Promise<Row[]> {
  const client = await backend()
  const rows = rowsWithin(known, since, until)
  for (;;) {
    signal?.throwIfAborted()
    const from = rows.at(-1)?.created_at ?? since
    // Rows of the same moment as the last one: those that are there already are passed over.
    const offset = rows.length - (rows.findLastIndex((row) => row.created_at !== from) + 1)
    const page = await twice(async () => {
      let query = client
        .from(table)
        .select(columns)
        .gte('created_at', from)
        .lt('created_at', until)
        .order('created_at')
        .order('id')
        .range(offset, offset + rowsInPage - 1)
        .retry(false)
      if (event) query = query.eq('event', event)
      if (signal) query = query.abortSignal(signal)
      const { data, error } = await withTimeout(query, ADMIN_TIMEOUT_MS)
      if (error) throw error
      return data as unknown as Row[]
    }, signal)
    for (const row of page) rows.push(row)
    if (page.length < rowsInPage) return rows
  }
}

export function rowsWithin<Row extends DatedRow>(
  rows: readonly Row[],
  since: string,
  until = openEnd,
): Row[] {
  const [from, to] = [Date.parse(since), Date.parse(until)]
  return rows.filter(({ created_at }) => {
    const at = Date.parse(created_at)
    return at >= from && at < to
  })
}

async function twice<T>(action: () => Promise<T>, signal?: AbortSignal): Promise<T> {
  try {
    return await action()
  } catch (error) {
    if (signal?.aborted) throw error
    return action()
  }
}

/** The newest rows, the latest first, at most so many. `order` asks for another order, as the highest first. */
export async function readNewest<Row>(
  table: string,
  columns: string,
  most: number,
  {
    order = 'created_at',
    narrow = (query) => query,
    signal,
  }: { order?: string; narrow?: Narrow; signal?: AbortSignal } = {},
): Promise<Row[]> {
  const client = await backend()
  const rows: Row[] = []
  while (rows.length < most) {
    const last = Math.min(rows.length + rowsInPage, most) - 1
    const page = await twice(async () => {
      let query = narrow(client.from(table).select(columns))
        .order(order, { ascending: false })
        .order('id')
        .range(rows.length, last)
        .retry(false)
      if (signal) query = query.abortSignal(signal)
      const { data, error } = await withTimeout(query, ADMIN_TIMEOUT_MS)
      if (error) throw error
      return data as unknown as Row[]
    }, signal)
    rows.push(...page)
    if (page.length < rowsInPage) break
  }
  return rows
}
