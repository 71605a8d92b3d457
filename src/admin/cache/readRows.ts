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
  /** Hears before each page how much of the window has been read, from 0 to 1. */
  onProgress?: (share: number) => void
}

type RowQuery = ReturnType<ReturnType<Awaited<ReturnType<typeof backend>>['from']>['select']>
/** Adds filters to a query. */
export type Narrow = (query: RowQuery) => RowQuery

const rowsInPage = 1000
/** The backend counts its way from the start to each page, which takes long for the last ones of a year. */
const rowsFromOneStart = 20 * rowsInPage
/** From here on pages are read side by side: most of the time they are on their way. */
const longList = 5 * rowsInPage
const pagesAtOnce = 3
/** For a window without an end. */
export const openEnd = '9999-01-01'

/**
 * All rows of the window, the oldest first, page by page. Fails as a whole when a page fails twice. When nothing has
 * come or gone since, the answer is the list that was known.
 */
export async function readRows<Row extends DatedRow>({
  table,
  columns,
  since,
  until = openEnd,
  known = [],
  event,
  signal,
  onProgress,
}: RowsWanted<Row>): Promise<readonly Row[]> {
  const client = await backend()
  const kept = rowsWithin(known, since, until)
  const keptUntil = kept.at(-1)?.created_at ?? since
  const come: Row[] = []
  const [start, end] = [Date.parse(since), Math.min(Date.parse(until), Date.now())]
  const readPage = (from: string, offset: number) =>
    twice(async () => {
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
    onProgress?.((Date.parse(come.at(-1)?.created_at ?? from) - start) / (end - start))
    const next = Array.from({ length: come.length < longList ? 1 : pagesAtOnce }, (_, page) =>
      readPage(from, offset + page * rowsInPage),
    )
    const pages = await Promise.all(next)
    const last = pages.findIndex((page) => page.length < rowsInPage)
    // The first that isn't full is the last: pages after it may hold what has arrived meanwhile, behind a gap.
    for (const row of (last < 0 ? pages : pages.slice(0, last + 1)).flat()) come.push(row)
    if (last >= 0) break
    offset += next.length * rowsInPage
    if (offset < rowsFromOneStart) continue
    from = come.at(-1)!.created_at
    offset = countLast(come, from)
  }
  // Everything here rests on their order, so it is not left to whoever answers.
  come.sort((a, b) => (a.created_at < b.created_at ? -1 : a.created_at > b.created_at ? 1 : 0))
  // Those of the last moment that is kept have come again, with any others of it.
  const added = rowsWithin(come, keptUntil, until).slice(countLast(kept, keptUntil))
  return added.length === 0 ? kept : kept.concat(added)
}

/** How many rows at the end are of this moment. */
function countLast(rows: readonly DatedRow[], moment: string): number {
  return rows.length - 1 - rows.findLastIndex((row) => row.created_at !== moment)
}

/** The rows of a window, out of rows with the oldest first. When that is all of them, it is the same list. */
export function rowsWithin<Row extends DatedRow>(
  rows: readonly Row[],
  since: string,
  until = openEnd,
): readonly Row[] {
  const [from, to] = [firstSince(rows, since), firstSince(rows, until)]
  return from === 0 && to === rows.length ? rows : rows.slice(from, to)
}

/** The place of the first row that is not older. */
function firstSince(rows: readonly DatedRow[], moment: string): number {
  const wanted = Date.parse(moment)
  let [low, high] = [0, rows.length]
  while (low < high) {
    const middle = (low + high) >> 1
    if (Date.parse(rows[middle]!.created_at) < wanted) low = middle + 1
    else high = middle
  }
  return low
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
  maxRows: number,
  {
    order = 'created_at',
    narrow = (query) => query,
    signal,
  }: { order?: string; narrow?: Narrow; signal?: AbortSignal } = {},
): Promise<Row[]> {
  const client = await backend()
  const rows: Row[] = []
  while (rows.length < maxRows) {
    const last = Math.min(rows.length + rowsInPage, maxRows) - 1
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
