import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import { readGemWallet } from '#game/model/wallet/gemWallet.ts'
import { collectionCounts } from './collection.ts'
import { type AchievementRecord, recordAchievementCounters } from './engine.ts'

/** Counts the pieces that the player owns towards badges. */
export function recordOwnershipAchievements(): AchievementRecord {
  const { skins, relics } = readGemWallet()
  return recordAchievementCounters({}, { ...collectionCounts(readWardrobe().owned, skins, relics) })
}

/** Counts a result that the ranking accepted towards badges. */
export function recordRankingSubmission(): void {
  recordAchievementCounters({ rankings: 1 })
}
