/*
 * Checks the two ways of reconciling a device with the cloud: the batch of changes since the last
 * sync, and the merge of two whole records. All tests start from the same record, `before`, and
 * replace some of its fields. The merge tests cover copies with equal epochs first, and then the
 * effect of resets and grants.
 */
import { expect, test } from 'vitest'
import { dayKey } from '#game/model/missions/periodKeys.ts'
import { mergeProgress } from './mergeProgress.ts'
import type { ProgressRecord } from './progressRecord.ts'
import { makeSyncBatch } from './syncBatch.ts'

const wardrobe = { coins: 100, owned: ['cap'], equipped: 'cap', trail: null, color: null }
const gems = { ruby: 3, emerald: 0, diamond: 0, relics: [], stored: [], skins: ['r_cyber'], skin: null }
const best = { score: 900, height: 80 }
const pass = { v: 1, seasons: { 'ocean-2026-01': { xp: 50, claimed: [1] } } }
const board = `daily|${dayKey()}`
const before: ProgressRecord = {
  ...{ epoch: 7, wardrobe, gems, best, pass, besth: 80, beststreak: 5, stars: 9, missionDone: 2 },
  achievements: { counters: { jumps: 10 }, unlocked: { 'jumps-1': '2026-01-05' } },
  missions: { [board]: { p: { platforms: 10, peak: 80 }, c: [] } },
  prefs: { 'zorboclimb.vibe': '1', 'zorboclimb.fps': '0' },
}
/**
 * A batch lists all five amounts, even those that didn't change. Cases about currencies replace
 * this object.
 */
const none = { coins: 0, ruby: 0, emerald: 0, diamond: 0, stars: 0 }

// Each case has a name, the fields that differ from `before`, and what the batch must contain
// besides its head, or null for no batch. The fields replace whole values, so a case that changes
// one part of the wardrobe has to spread the rest. Currencies are sent as differences: coins going
// from 100 to 40 give -60. Counters are sent as totals, so `jumps` is 12 and not 2. Goals that add
// up, such as `platforms`, send their growth in `missionsAdd`: 25 - 10 = 15.
test.each<[string, ProgressRecord, object | null]>([
  ['no change', {}, null],
  ['the same settings in another order', { prefs: { 'zorboclimb.fps': '0', 'zorboclimb.vibe': '1' } }, null],
  ['lower values than before', { besth: 70, best: { score: 1 }, wardrobe: { ...wardrobe, owned: [] } }, null],
  ['values that normalising drops', { pass: { ...pass, more: 1 }, daily: { claims: -3 } }, null],
  [
    'currencies spent and earned',
    { wardrobe: { ...wardrobe, coins: 40 }, stars: 10 },
    { d: { ...none, coins: -60, stars: 1 } },
  ],
  [
    'things bought and put on, and others taken off',
    {
      wardrobe: { ...wardrobe, owned: ['cap', 'bow'], equipped: null, color: 'fur_caramel' },
      gems: { ...gems, relics: ['relic_dice'], stored: ['relic_dice'], skin: 'r_cyber' },
    },
    {
      owned: ['bow'],
      relics: ['relic_dice'],
      equipped: null,
      skin: 'r_cyber',
      stored: ['relic_dice'],
      color: 'fur_caramel',
    },
  ],
  ['a record', { besth: 90, best: { score: 901 } }, { best: { score: 901 }, besth: 90 }],
  [
    'badges',
    { achievements: { counters: { jumps: 12, falls: 1 }, unlocked: { 'falls-1': '2026-01-06' } } },
    { counters: { jumps: 12, falls: 1 }, unlocked: { 'falls-1': '2026-01-06' } },
  ],
  [
    'goals, with their sums separate',
    { missions: { [board]: { p: { platforms: 25, peak: 80 }, c: ['peak'] } } },
    {
      missions: { [board]: { p: { peak: 80 }, c: ['peak'] } },
      missionsAdd: { [board]: { platforms: 15 } },
    },
  ],
])('a batch contains only real changes: %s', (_, changes, expected) => {
  // `snap` is the state at the last sync, and its time, 5, comes back as `baseAt`.
  const batch = makeSyncBatch('ana', { at: 5, snap: before }, { ...before, ...changes })
  if (!expected) return expect(batch).toBeNull()
  const head = { v: 1, id: expect.any(String), uid: 'ana', at: expect.any(Number), baseAt: 5, epoch: 7 }
  // An exact comparison, so a batch that also sent an unchanged field would fail.
  expect(batch).toEqual({ ...head, d: none, ...expected })
})

test('merges the progress on a device with the cloud copy, keeping the better of both', () => {
  const cloud: ProgressRecord = {
    epoch: 7,
    wardrobe: { coins: 30, owned: ['bow'], equipped: 'bow', trail: 'trail_dust' },
    gems: { ruby: 5, skins: ['hr_eagle'], stored: ['relic_star'], skin: 'hr_eagle' },
    best: { score: 900, height: 99 },
    adv: { h: 12 },
    achievements: { counters: { jumps: 4, falls: 2 }, unlocked: { 'jumps-1': '2025-01-01', 'x-1': '2025' } },
    grants: [],
  }
  // The epochs are equal and the cloud has no grants, so every field is merged.
  const met = mergeProgress(before, cloud)
  // The cloud fills the slots that are null on the device, here `trail` and `skin`. The empty
  // `stored` list isn't null, so it stays. The scores tie at 900, so the device's result stays,
  // with its height of 80.
  expect(met).toMatchObject({
    wardrobe: { coins: 100, owned: ['cap', 'bow'], equipped: 'cap', trail: 'trail_dust', color: null },
    gems: { ruby: 5, relics: [], stored: [], skins: ['r_cyber', 'hr_eagle'], skin: 'hr_eagle' },
    best,
    adv: { h: 12 },
    achievements: { counters: { jumps: 10, falls: 2 }, unlocked: { 'jumps-1': '2026-01-05', 'x-1': '2025' } },
    stars: 9,
  })
})

// `before` has epoch 7 and no grants, so 3 is an earlier reset, 9 a later one, and `g1` is a grant
// that the device doesn't know.
test.each([
  [3, [], 'device'],
  [9, [], 'cloud'],
  [3, ['g1'], 'both'],
  [7, ['g1'], 'both'],
])(
  'after merging a cloud copy with epoch %i and grants %j, the progress comes from: %s',
  (epoch, grants, left) => {
    const cloud: ProgressRecord = { epoch, grants, besth: 20, wardrobe: { coins: 300, owned: ['bow'] } }
    const met = mergeProgress(before, cloud)
    // Without a new grant, the winning copy is returned whole, with nothing from the other.
    if (left === 'device') expect(met).toEqual(before)
    if (left === 'cloud') expect(met).toEqual(cloud)
    if (left !== 'both') return
    // The epoch is the cloud's, even when it is 3. The coins are the larger of 100 and 300, and
    // the stars come from the device because the cloud has none.
    expect(met).toMatchObject({ epoch, grants, wardrobe: { coins: 300, owned: ['cap', 'bow'] }, stars: 9 })
    // With the same epoch, the greater height is kept. Otherwise, a reset has deleted the device's height.
    expect(met.besth).toBe(epoch === 7 ? 80 : 20)
  },
)
