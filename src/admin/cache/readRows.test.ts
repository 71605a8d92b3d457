import { beforeEach, expect, test, vi } from 'vitest'
import { readRows } from './readRows.ts'

/** Mocks a table of the backend. */
const table = vi.hoisted(() => ({
  rows: [] as { id: number; created_at: string }[],
  failures: 0,
  requests: 0,
  /** How many new rows are added after each response. */
  arriving: 0,
}))

vi.mock('#shell/backend.ts', () => ({
  backend: async () => ({ from: () => ({ select: () => new Query() }) }),
}))

class Query {
  private low = ''
  private high = ''
  private span: [number, number] = [0, 0]
  gte = (_: string, value: string) => Object.assign(this, { low: value })
  lt = (_: string, value: string) => Object.assign(this, { high: value })
  order = () => this
  retry = () => this
  abortSignal = () => this
  range = (from: number, to: number) => Object.assign(this, { span: [from, to] })
  // biome-ignore lint/suspicious/noThenProperty: a query is sent when it is awaited
  then(resolve: (response: object) => void) {
    table.requests += 1
    if (table.failures-- > 0) return resolve({ data: null, error: new Error('busy') })
    const found = table.rows.filter((row) => row.created_at >= this.low && row.created_at < this.high)
    resolve({ data: found.slice(this.span[0], this.span[1] + 1), error: null })
    for (let count = 0; count < table.arriving; count += 1) {
      table.rows.push({
        id: table.rows.length,
        created_at: `2026-01-01T00:00:02.${table.requests + 100_000}Z`,
      })
    }
  }
}

const since = '2026-01-01T00:00:00.000000Z'

beforeEach(() => {
  // Rows 19,100 to 21,300 have the same timestamp. After 20,000 rows, in the middle of this group, the read continues
  // from the last row's timestamp.
  table.rows = Array.from({ length: 22_600 }, (_, id) => {
    const moment = String(id < 19_100 || id > 21_300 ? id : 19_100).padStart(6, '0')
    return { id, created_at: `2026-01-01T00:00:01.${moment}Z` }
  })
  Object.assign(table, { failures: 0, requests: 0, arriving: 0 })
})

const read = (known?: readonly (typeof table.rows)[number][]) =>
  readRows({ table: 'x', columns: '*', since, known })

test('reads each row once, page by page, and later only new rows', async () => {
  const first = await read()
  expect(first).toEqual(table.rows)
  table.rows.push({ id: 90_000, created_at: '2026-01-01T00:00:02.000000Z' })
  table.requests = 0
  const second = await read(first)
  expect(second).toEqual(table.rows)
  expect(table.requests).toBe(1)
  // Returns the same array, so that callers can tell immediately that nothing is new.
  expect(await read(second)).toBe(second)
})

test('misses no row that is added while several pages are being read at the same time', async () => {
  table.rows.length = 5915
  table.arriving = 15
  const first = await read()
  table.arriving = 0
  expect(await read(first)).toEqual(table.rows)
})

test('requests a failed page a second time, and then rejects the whole read', async () => {
  table.failures = 1
  expect(await read()).toHaveLength(22_600)
  table.failures = 2
  await expect(read()).rejects.toThrow('busy')
})
