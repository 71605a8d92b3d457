import { afterAll, beforeAll, expect, test } from 'vitest'
import { searchFault, searchSize } from '#game/model/histories.fixture.ts'
import { type Database, openDatabase } from '../backend/database.ts'
import { newTestData } from '../backend/emptyDatabase.fixture.ts'
import { playRanking, rankingSteps } from './rankingHistories.fixture.ts'

const size = searchSize(30)

const data = await newTestData()
let database: Database
beforeAll(async () => {
  database = await openDatabase(data.database)
})
afterAll(async () => {
  await database.close()
  await data.remove()
})

test('loses no result and counts none twice, regardless of the order of events', {
  timeout: 60_000 + 1000 * size.histories,
}, async () => {
  expect(await searchFault(playRanking(database), { names: rankingSteps, ...size })).toBeUndefined()
})
