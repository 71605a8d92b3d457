import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import { readGemWallet } from '#game/model/wallet/gemWallet.ts'
import { collectionCounts } from './collection.ts'
import { type AchievementRecord, recordAchievementCounters } from './record.ts'

/** Updates the badge counters for what the player owns. */
export function recordOwnershipAchievements(): AchievementRecord {
  const { skins, relics } = readGemWallet()
  return recordAchievementCounters({}, { ...collectionCounts(readWardrobe().owned, skins, relics) })
}

/** Updates the badge counter for results that the ranking accepted. */
export function recordRankingSubmission(): void {
  recordAchievementCounters({ rankings: 1 })
}
