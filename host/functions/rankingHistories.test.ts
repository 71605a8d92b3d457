import { afterAll, beforeAll, expect, test } from 'vitest'
import { findFailingHistory, readHistory, seedRange } from '#game/model/histories.fixture.ts'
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

test('keeps the token that deletes an entry if the page dies while storing it', async () => {
  const history =
    'play a run 0.1, answer all 0.1, lose the network 0.1, send a result 0.1, find the network 0.1, die while writing 0.3, flush 0.1, answer all 0.1'
  expect(await createRankingSimulation(database)(readHistory(history), 0)).toBeUndefined()
})
