/*
 * Saves the fixture's player, reads it back through the game's own loaders, and checks what can be
 * claimed at a fixed time.
 */
import { expect, test } from 'vitest'
import { loadAchievements } from './achievements/record.ts'
import { dailyRewardStatus } from './daily/dailyRewards.ts'
import { missionSummary } from './missions/progress.ts'
import { loadMissionRecord, missionsKey } from './missions/record.ts'
import { seasonPassStatus } from './pass/seasonPass.ts'
import { gemsKey, wardrobeKey } from './progress/keys.ts'
import { getWardrobe } from './progress/wardrobe.ts'
import { richPlayer, storeRichPlayer } from './richPlayer.fixture.ts'
import { loadGemWallet } from './wallet/gemWallet.ts'

test('the rich player owns only what exists, and has something to claim everywhere', () => {
  // The records are built twice, once to store and once to compare. The same time gives both the
  // same season and goal board.
  const now = new Date('2027-03-01T12:00Z')
  storeRichPlayer(now)
  const stored = richPlayer(now)
  // A loader that dropped or changed a value would return something other than the raw record.
  expect([getWardrobe(), loadGemWallet()]).toEqual([stored[wardrobeKey], stored[gemsKey]])
  expect([loadMissionRecord(), loadAchievements()]).toEqual([
    stored[missionsKey],
    stored['zorboclimb.achievements.v1'],
  ])
  expect(missionSummary(now.getTime())).toMatchObject({ ready: 1, done: 1 })
  // Levels 1 and 2 are already claimed, so 500 XP must reach level 3 but not level 4.
  expect(seasonPassStatus(now).claimable.map(({ level }) => level)).toEqual([3])
  expect(dailyRewardStatus(now)).toMatchObject({ available: true, day: 2 })
})
