import { LOCAL_PROGRESS_EVENT, notifyLocalProgress } from '#game/model/announce.ts'
import {
  addStars,
  getBest,
  getBestHeight,
  getBestStreak,
  getStars,
  saveBest,
  saveBestHeight,
  saveBestStreak,
  spendStars,
} from './records.ts'
import { resetLocalProgress } from './reset.ts'
import {
  addCoins,
  equipColor,
  equipItem,
  equipTrail,
  getWardrobe,
  protectWardrobe,
  STARTER_ITEMS,
  saveWardrobe,
} from './wardrobe.ts'

/** All functions for the player's progress in one object, for code that loads this module on demand. */
export const localProgress = {
  LOCAL_PROGRESS_EVENT,
  STARTER_ITEMS,
  notifyLocalProgress,
  getWardrobe,
  saveWardrobe,
  addCoins,
  equipItem,
  equipTrail,
  equipColor,
  protectWardrobe,
  getStars,
  addStars,
  spendStars,
  getBest,
  saveBest,
  getBestHeight,
  saveBestHeight,
  getBestStreak,
  saveBestStreak,
  resetLocalProgress,
}
