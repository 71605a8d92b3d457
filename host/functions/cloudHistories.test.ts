import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type Play, searchFault } from '#game/model/histories.fixture.ts'
import { type Database, openDatabase } from '../backend/database.ts'
import { copyEmptyDatabase } from '../backend/emptyDatabase.fixture.ts'
import { cloudSteps, playCloud } from './cloudHistories.fixture.ts'

const histories = Number(process.env.HISTORIES ?? 30)
const first = Number(process.env.FIRST ?? 0)

const folder = mkdtempSync(join(tmpdir(), 'zorbo-data-'))
let database: Database
let play: Play
beforeAll(async () => {
  copyEmptyDatabase(join(folder, 'database'))
  database = await openDatabase(join(folder, 'database'))
  play = await playCloud(database)
})
afterAll(async () => {
  await database.close()
  rmSync(folder, { recursive: true })
})

test('ends with two devices and the cloud in agreement, nothing lost and nothing paid twice', {
  timeout: 60_000 + 2000 * histories,
}, async () => {
  expect(await searchFault(play, { names: cloudSteps, histories, first })).toBeUndefined()
})
