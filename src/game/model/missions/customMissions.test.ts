/*
 * Follows operators' goals from raw data to the boards. Raw entries are first repaired or refused,
 * then turned into templates with a step, a text and a way to count runs, and finally loaded next
 * to the built-in templates, from which the boards are drawn. Loading replaces the custom
 * templates for the whole module, so every test must leave the list empty for the next one.
 */
import { afterEach, expect, test } from 'vitest'
import { currentMissionBoards } from './boards.ts'
import {
  customMissionTemplate,
  fillMissionText,
  loadCustomMissions,
  newCustomMission,
  normalizeCustomMission,
  normalizeMissionRange,
} from './customMissions.ts'
import { dailyMissionBoard, weeklyMissionBoard } from './dailyAndWeeklyBoards.ts'
import { seasonBoards } from './seasonBoards.ts'
import { MISSION_TEMPLATES, type MissionRun } from './templates.ts'

afterEach(() => loadCustomMissions([]))

const mission = newCustomMission('c_abc123')

test('keeps valid settings of operators and repairs the rest', () => {
  // `toEqual` treats the undefined ranges of the result like the missing ones of the input.
  expect(normalizeCustomMission(mission)).toEqual(mission)
  // Bad settings are repaired one by one instead of losing the goal. `best` makes no sense for
  // `runs`, where each run counts 1. The upper limit 10 is below the lower one, so it is raised to
  // 50.
  expect(
    normalizeCustomMission({
      ...mission,
      metric: 'runs',
      best: true,
      conditions: ['classic', 'toString', 'noHits'],
      daily: 'often',
      weekly: [50, 10],
      text: { pt: ' ', en: 'x'.repeat(90) },
      difficulty: 3,
    }),
  ).toEqual({
    ...mission,
    metric: 'runs',
    best: false,
    conditions: ['classic', 'noHits'],
    daily: undefined,
    weekly: [50, 50],
    text: { pt: 'Meta {n}', en: 'x'.repeat(80), es: 'Meta {n}' },
    difficulty: 1.6,
  })
  expect(normalizeMissionRange([0, '5'])).toEqual([1, 5])
  // 0 counts as not set and becomes 1, whereas a small value such as 0.1 would be raised to 0.6.
  expect(normalizeCustomMission({ ...mission, difficulty: 0 })?.difficulty).toBe(1)
})

// An id or a metric has no default to fall back on, so these entries are refused as a whole.
// `toString` exists on every object, but is no metric.
test.each([
  null,
  {},
  { ...mission, id: 'c_abc' },
  { ...mission, id: 'carrots' },
  { ...mission, metric: 'toString' },
])('refuses %o', (raw) => expect(normalizeCustomMission(raw)).toBeNull())

test('puts the target into the text, or after it', () => {
  expect(fillMissionText('{n} de {n}', 300)).toBe('300 de 300')
  expect(fillMissionText('Chegue alto', 300)).toBe('Chegue alto (300)')
})

// Only the smallest limit counts: 1000 has four digits, so the step is 10 ** (4 - 2) = 100,
// whatever the upper limit is.
test.each([
  [[20, 40], 1],
  [[150, 300], 10],
  [[1000, 3000], 100],
] as const)('sets targets of %o in steps of %i', (daily, step) => {
  expect(customMissionTemplate({ ...mission, daily }).step).toBe(step)
})

test('counts only runs that meet every condition, in whole minutes', () => {
  const { value } = customMissionTemplate({ ...mission, metric: 'minutes', conditions: ['noHits', 'danger'] })
  const run = { hits: 0, height: 500, seconds: 170 } as MissionRun
  // 170 seconds are 2.83 minutes, rounded down. The height of exactly 500 still meets `danger`.
  expect(value(run)).toBe(2)
  expect(value({ ...run, hits: 1 })).toBe(0)
  expect(value({ ...run, height: 499 })).toBe(0)
})

test('adds enabled goals to the boards, and removes them again', () => {
  // An event must be on at this date, or both season boards would be empty and could not differ.
  const now = Date.parse('2026-02-10T12:00Z')
  const builtIn = currentMissionBoards(now)
  const easy = { ...mission, season: [10, 20] }
  loadCustomMissions([
    easy,
    null,
    { ...easy, id: 'c_disabled', enabled: false },
    { ...mission, id: 'c_nowhere', daily: undefined },
  ])
  // Custom templates follow the 38 built-in ones. The last entry is enabled, but has no range for
  // any board.
  expect(MISSION_TEMPLATES.slice(38).map((tpl) => tpl.id)).toEqual([mission.id])
  expect(currentMissionBoards(now).season).not.toEqual(builtIn.season)
  loadCustomMissions(undefined)
  expect(currentMissionBoards(now)).toEqual(builtIn)
})

test('boards that have begun do not get goals made later', () => {
  const wednesday = Date.parse('2026-01-07T15:00Z')
  const boards = (now: number) =>
    [
      ...dailyMissionBoard(now),
      ...weeklyMissionBoard(now),
      ...seasonBoards(now).flatMap(({ list }) => list),
    ].map(({ tpl, target }) => `${tpl.id} ${target}`)
  const before = boards(wednesday)
  const goals = Array.from({ length: 30 }, (_, at) => ({
    ...newCustomMission(`c_goal${at}x`),
    ...{ weekly: [5, 9], season: [5, 9], since: wednesday },
  }))
  loadCustomMissions(goals)
  // An hour later, the day and the week are still those that began before `since`, so the 30 new
  // goals must not affect the draw.
  expect(boards(wednesday + 3_600_000)).toEqual(before)
  const nextWeek = boards(wednesday + 7 * 86_400_000)
  expect(nextWeek.some((goal) => goal.startsWith('c_goal'))).toBe(true)
})
