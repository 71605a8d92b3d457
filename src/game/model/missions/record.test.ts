/*
 * Checks the pure functions that clean, merge and split mission records, and the one that drops
 * old boards. Each test passes plain objects in and compares the result, so none depends on stored
 * data or on another test.
 */
import { expect, test } from 'vitest'
import { recentBoards } from './recentBoards.ts'
import { mergeMissionRecords, normalizeMissionRecord, splitMissionDeltas } from './record.ts'

const board = 'daily|2026-1-5'

test('accepts any stored value, and leaves a normalised record unchanged', () => {
  for (const raw of [null, undefined, 3, 'x', []]) expect(normalizeMissionRecord(raw)).toEqual({})
  // Zero and text fail the check for a finite number above 0, a repeated claim keeps its first
  // place, and `b` survives only as exactly `true`, so 1 is dropped.
  const record = normalizeMissionRecord({
    [board]: { p: { zeta: 2, alpha: 1.5, none: 0, text: '3' }, c: ['zeta', 'zeta', 4, 'alpha'], b: 1 },
    'weekly|w1': { p: [1], c: 'zeta', b: true },
    'weekly|w2': null,
  })
  expect(record).toEqual({
    [board]: { p: { zeta: 2, alpha: 1.5 }, c: ['zeta', 'alpha'] },
    'weekly|w1': { p: {}, c: [], b: true },
    'weekly|w2': { p: {}, c: [] },
  })
  // `toEqual` ignores the order of keys, so the texts are compared to prove that a second pass
  // keeps the order too.
  expect(JSON.stringify(normalizeMissionRecord(record))).toBe(JSON.stringify(record))
})

test('merges two copies into what either of them reached', () => {
  const ours = { [board]: { p: { perfects: 30 }, c: ['perfects'] } }
  const theirs = {
    [board]: { p: { perfects: 20, peak: 200 }, c: [], b: true },
    other: { p: {}, c: ['runs'] },
  }
  // Progress takes the larger value, so `perfects` is 30 and not 50. Adding would count runs that
  // both copies already hold twice.
  expect(mergeMissionRecords(ours, theirs)).toEqual({
    [board]: { p: { perfects: 30, peak: 200 }, c: ['perfects'], b: true },
    other: { p: {}, c: ['runs'] },
  })
})

test('separates the growth of sums from the best values', () => {
  const base = { [board]: { p: { perfects: 20, runs: 3 }, c: [] }, old: { p: { runs: 1 }, c: [] } }
  const current = {
    [board]: { p: { perfects: 35, runs: 3, peak: 210, c_abc123: 7 }, c: ['peak'], b: true },
    still: { p: { peak: 5 }, c: [] },
  }
  // `perfects` grew from 20 to 35, which gives 15, while `runs` stayed at 3 and is left out.
  // `c_abc123` is no built-in goal, so its value travels whole like a best value. `old` is only in
  // the base and yields nothing.
  expect(splitMissionDeltas(current, base)).toEqual({
    missions: {
      [board]: { p: { peak: 210, c_abc123: 7 }, c: ['peak'], b: true },
      still: { p: { peak: 5 }, c: [] },
    },
    add: { [board]: { perfects: 15 } },
  })
})

test('forgets boards after some days, but none whose date it cannot read', () => {
  const empty = { p: {}, c: [] }
  // Seven days before 10 January is 3 January, so the daily board of the 5th stays and that of the
  // 1st goes. The monthly key stays despite its early date, because its kind isn't one that can be
  // read.
  const recent = { 'daily|2026-1-5': empty, 'weekly|w20458': empty, 'monthly|2025-1': empty }
  const old = { 'daily|2026-1-1': empty, 'weekly|w20451': empty, 'season|s:natal:1766804400000': empty }
  expect(recentBoards({ ...recent, ...old }, 7, Date.UTC(2026, 0, 10))).toEqual(recent)
})
