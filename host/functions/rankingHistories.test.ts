import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type Database, openDatabase } from '../backend/database.ts'
import { copyEmptyDatabase } from '../backend/emptyDatabase.fixture.ts'
import { playHistory, randomHistory, shorten } from './rankingHistories.fixture.ts'

const histories = Number(process.env.HISTORIES ?? 30)
const first = Number(process.env.FIRST ?? 0)

const folder = mkdtempSync(join(tmpdir(), 'zorbo-data-'))
let database: Database
beforeAll(async () => {
  copyEmptyDatabase(join(folder, 'database'))
  database = await openDatabase(join(folder, 'database'))
})
afterAll(async () => {
  await database.close()
  rmSync(folder, { recursive: true })
})

test('loses no result and counts none twice, in whatever order things happen', {
  timeout: 60_000 + 1000 * histories,
}, async () => {
  for (let seed = first; seed < first + histories; seed++) {
    const steps = randomHistory(seed)
    if (!(await playHistory(database, steps))) continue
    const shortest = await shorten(database, steps)
    const told = shortest.map(({ what, n }) => `${what} ${n.toFixed(4)}`).join(', ')
    expect.fail(`${await playHistory(database, shortest)} (seed ${seed}: ${told})`)
  }
})
