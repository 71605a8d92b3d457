import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { searchFault, searchSize } from '#game/model/histories.fixture.ts'
import { type Database, openDatabase } from '../backend/database.ts'
import { copyEmptyDatabase } from '../backend/emptyDatabase.fixture.ts'
import { playRanking, rankingSteps } from './rankingHistories.fixture.ts'

const size = searchSize(30)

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
  timeout: 60_000 + 1000 * size.histories,
}, async () => {
  expect(await searchFault(playRanking(database), { names: rankingSteps, ...size })).toBeUndefined()
})
