/*
 * Plays seeded histories of operator actions against keepGoalsInUse and reports the first board in
 * progress that changes. A step moves the clock, stores a backup or publishes a list, which passes
 * through keepGoalsInUse and then loadCustomMissions, so that currentMissionBoards draws from it.
 * After every step, the current boards are compared with the goals they had when first seen.
 */
import { afterEach, expect, test } from 'vitest'
import { findFailingHistory, type Play, seedRange } from '#game/model/histories.fixture.ts'
import { currentMissionBoards } from './boards.ts'
import {
  type CustomMissionDef,
  isRemovedGoal,
  loadCustomMissions,
  newCustomMission,
} from './customMissions.ts'
import type { Mission } from './drawBoard.ts'
import { keepGoalsInUse } from './keepGoalsInUse.ts'
import { MISSION_TEMPLATES } from './templates.ts'

afterEach(() => loadCustomMissions([]))

const sizes = { daily: 3, weekly: 5, season: 7 }

/**
 * Simulates operators who edit, publish and restore goals. Checks that boards in progress lose no goals except those
 * that operators removed.
 */
const play: Play = async (steps) => {
  let now = Date.parse('2026-05-20T10:00Z')
  let made = 0
  let published: unknown[] = []
  const backups: unknown[][] = [[]]
  // Maps each board's key to its goals, as text, from the step that first saw it. Only `wait`
  // moves the clock, so a board entered later is recorded before anything is published during it.
  const begun = new Map<string, string[]>()

  function publish(change: (goals: CustomMissionDef[]) => unknown[]) {
    // Edits start from the goals that aren't removed, but keepGoalsInUse gets the full published
    // list, which also holds the removed ones.
    const edited = published.filter((goal) => !isRemovedGoal(goal)) as CustomMissionDef[]
    published = keepGoalsInUse(published, change(structuredClone(edited)), now)
    loadCustomMissions(published)
  }
  // Uses `n` as a position in the list: 0.5 with three goals changes index 1. An empty list stays
  // empty.
  const changeOne = (n: number, changes: (goal: CustomMissionDef) => Partial<CustomMissionDef>) =>
    publish((goals) =>
      goals.map((goal, at) => (at === Math.floor(n * goals.length) ? { ...goal, ...changes(goal) } : goal)),
    )
  const actions: Record<string, (n: number) => void> = {
    wait: (n) => {
      now += n * 2 * 86_400_000
    },
    make: (n) =>
      publish((goals) => {
        made += 1
        const ranges = { daily: [5, 9], weekly: [20, 30], ...(n < 0.7 && { season: [50, 90] }) } as const
        return [...goals, { ...newCustomMission(`c_goal${made}xx`), ...ranges }]
      }),
    switch: (n) => changeOne(n, ({ enabled }) => ({ enabled: !enabled })),
    alter: (n) =>
      changeOne(n, () => ({ difficulty: n < 0.5 ? 0.6 : 1.6, daily: [3, 3 + Math.floor(n * 9)] })),
    delete: (n) => publish((goals) => goals.toSpliced(Math.floor(n * goals.length), 1)),
    // The list can be stored without a copy because `publish` replaces `published` and edits only
    // clones.
    keep: () => backups.push(published),
    restore: (n) => publish(() => backups[Math.floor(n * backups.length)]!),
  }
  loadCustomMissions([])
  for (const { what, n } of steps) {
    actions[what]!(n)
    const { daily, weekly, seasons } = currentMissionBoards(now)
    for (const board of [daily, weekly, ...seasons.map(({ list }) => list)]) {
      const { key, board: kind } = board[0]!
      const goals = board.map(line)
      if (!begun.has(key)) {
        begun.set(key, goals)
        if (goals.length !== sizes[kind]) return `a ${kind} board begins with ${goals.length} goals`
      }
      // Goals whose template is gone may disappear, but the rest must keep their order, targets
      // and rewards. The space after the id stops it from matching a longer id that begins the
      // same way.
      const kept = begun
        .get(key)!
        .filter((goal) => MISSION_TEMPLATES.some(({ id }) => goal.startsWith(`${id} `)))
      if (kept.join() !== goals.join()) return `${key} had ${begun.get(key)}, and now has ${goals}`
    }
  }
  return undefined
}

function line({ tpl, target, reward }: Mission): string {
  return `${tpl.id} ${target} ${JSON.stringify(reward)}`
}

test('a board that has begun keeps its goals regardless of what is published, restored or removed', async () => {
  const names = ['wait', 'wait', 'wait', 'make', 'make', 'switch', 'alter', 'delete', 'keep', 'restore']
  expect(await findFailingHistory(play, { names, ...seedRange(40), length: 60 })).toBeUndefined()
})
