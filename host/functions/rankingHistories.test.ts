import { afterAll, beforeAll, expect, test } from 'vitest'
import { findFailingHistory, seedRange } from '#game/model/histories.fixture.ts'
import { type Database, openDatabase } from '../backend/database.ts'
import { newTestData } from '../backend/emptyDatabase.fixture.ts'
import { createRankingSimulation, rankingSteps } from './rankingHistories.fixture.ts'

const seeds = seedRange(30)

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
  timeout: 60_000 + 1000 * seeds.histories,
}, async () => {
  expect(
    await findFailingHistory(createRankingSimulation(database), { names: rankingSteps, ...seeds }),
  ).toBeUndefined()
})
