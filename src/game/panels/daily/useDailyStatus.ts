import { useRerender } from '#game/kit/useRerender.ts'
import { dailyRewardConfig } from '#game/model/daily/dailyConfig.ts'
import { dailyRewardStatus } from '#game/model/daily/dailyRewards.ts'
import { useLiveConfig } from '#game/model/live/useLiveConfig.ts'

/** Returns the rules of the daily reward and the player's progress, read again on every render. */
export function useDailyStatus() {
  useLiveConfig()
  useRerender(60_000, 'zorbo-daily-reward')
  return { config: dailyRewardConfig(), status: dailyRewardStatus() }
}
