import { backend } from '#shell/backend.ts'
import { ADMIN_TIMEOUT_MS, withTimeout } from '#shell/network.ts'

/** A row of a long list, which is read in order of `created_at`. */
export interface DatedRow {
  /** The backend's timestamp as a string, because a `Date` would lose its microseconds. */
  created_at: string
}

export interface ReadRowsOptions<Row> {
  table: string
  /** The columns to read. Must include `created_at`. */
  columns: string
  /** ISO 8601 timestamps. `until` is exclusive; without it, the period is open-ended. */
  since: string
  until?: string
  /** Rows from an earlier read, the oldest first. Only newer ones are requested. */
  known?: readonly Row[]
  /** Only rows of this event. */
  event?: string
  signal?: AbortSignal
  /** Called before each round of requests with the share of the period that has been read, from 0 to 1. */
  onProgress?: (share: number) => void
}

type RowQuery = ReturnType<ReturnType<Awaited<ReturnType<typeof backend>>['from']>['select']>
/** Adds filters to a query, and returns it. */
export type AddFilters = (query: RowQuery) => RowQuery

const rowsInPage = 1000
/**
 * The backend scans all rows before an offset, which is slow near the end of a long list. After this many rows, the
 * read continues from the last row's timestamp, with a small offset again.
 */
const maxOffset = 20 * rowsInPage
/** After this many rows, several pages are requested at the same time, because most of the wait is network latency. */
const parallelReadThreshold = 5 * rowsInPage
const parallelPages = 3
/** The `until` of an open-ended period. */
export const farFutureDate = '9999-01-01'

/**
 * Resolves with all rows of the period, the oldest first. Rejects if any page fails twice. If `known` already has
 * exactly these rows, the result is `known` itself.
 */
export async function readRows<Row extends DatedRow>({
  table,
  columns,
  since,
  until = farFutureDate,
  known = [],
  event,
  signal,
  onProgress,
}: ReadRowsOptions<Row>): Promise<readonly Row[]> {
  const client = await backend()
  const kept = rowsWithin(known, since, until)
  const keptUntil = kept.at(-1)?.created_at ?? since
  const received: Row[] = []
  const [start, end] = [Date.parse(since), Math.min(Date.parse(until), Date.now())]
  const readPage = (from: string, offset: number) =>
    retryOnce(async () => {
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
  let [from, offset] = [keptUntil, 0]
  for (;;) {
    signal?.throwIfAborted()
    onProgress?.((Date.parse(received.at(-1)?.created_at ?? from) - start) / (end - start))
    const next = Array.from(
      { length: received.length < parallelReadThreshold ? 1 : parallelPages },
      (_, page) => readPage(from, offset + page * rowsInPage),
    )
    const pages = await Promise.all(next)
    const last = pages.findIndex((page) => page.length < rowsInPage)
    // Ignore the pages after the first incomplete one: if rows were added between the requests, using these pages would
    // leave a gap.
    for (const row of (last < 0 ? pages : pages.slice(0, last + 1)).flat()) received.push(row)
    if (last >= 0) break
    offset += next.length * rowsInPage
    if (offset < maxOffset) continue
    from = received.at(-1)!.created_at
    offset = countTrailingRows(received, from)
  }
  // Sort the rows by time, because the code below relies on their order.
  received.sort((a, b) => (a.created_at < b.created_at ? -1 : a.created_at > b.created_at ? 1 : 0))
  // Rows with the last known timestamp were read again, because new rows may share it. Skip the known ones.
  const added = rowsWithin(received, keptUntil, until).slice(countTrailingRows(kept, keptUntil))
  return added.length === 0 ? kept : kept.concat(added)
}

/** Returns how many rows at the end of the list have this timestamp. */
function countTrailingRows(rows: readonly DatedRow[], moment: string): number {
  return rows.length - 1 - rows.findLastIndex((row) => row.created_at !== moment)
}

/**
 * Returns the rows within a period. `rows` must begin with the oldest. If all of them are within it, returns `rows`
 * itself.
 */
export function rowsWithin<Row extends DatedRow>(
  rows: readonly Row[],
  since: string,
  until = farFutureDate,
): readonly Row[] {
  const [from, to] = [findFirstIndexSince(rows, since), findFirstIndexSince(rows, until)]
  return from === 0 && to === rows.length ? rows : rows.slice(from, to)
}

/** Returns the index of the first row at or after `moment`. */
function findFirstIndexSince(rows: readonly DatedRow[], moment: string): number {
  const wanted = Date.parse(moment)
  let [low, high] = [0, rows.length]
  while (low < high) {
    const middle = (low + high) >> 1
    if (Date.parse(rows[middle]!.created_at) < wanted) low = middle + 1
    else high = middle
  }
  return low
}

async function retryOnce<T>(action: () => Promise<T>, signal?: AbortSignal): Promise<T> {
  try {
    return await action()
  } catch (error) {
    if (signal?.aborted) throw error
    return action()
  }
}

/** Resolves with up to `maxRows` rows: the newest, or those with the highest values in another `order` column. */
export async function readNewest<Row>(
  table: string,
  columns: string,
  maxRows: number,
  {
    order = 'created_at',
    addFilters = (query) => query,
    signal,
  }: { order?: string; addFilters?: AddFilters; signal?: AbortSignal } = {},
): Promise<Row[]> {
  const client = await backend()
  const rows: Row[] = []
  while (rows.length < maxRows) {
    const last = Math.min(rows.length + rowsInPage, maxRows) - 1
    const page = await retryOnce(async () => {
      let query = addFilters(client.from(table).select(columns))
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
