/*
 * Builds the saved records of an advanced player as plain data, and can write them to
 * localStorage. The goals and the season are looked up for the time passed in, so they stay
 * current, while the other records have fixed contents. Storing the player replaces everything
 * saved before and then announces the change.
 */
import { localStore } from '#shell/storage.ts'
import { announce, LOCAL_PROGRESS_EVENT } from './announce.ts'
import { currentMissionList, missionBoardKey } from './missions/progress.ts'
import { currentSeason } from './pass/seasons.ts'
import { gemsKey, starsKey, wardrobeKey } from './progress/keys.ts'

/**
 * Shared by both best results below: one adds `height`, the other `h` and `cards`.
 */
const run = { score: 9200, platforms: 610, carrots: 240, perfects: 150, time: 412 }
/**
 * Has to match what the wardrobe and the wallet below list as worn. For example, `relic_dice` is
 * owned and isn't in `stored`.
 */
const appearance = {
  skin: 'hr_eagle',
  color: 'fur_h_eagle',
  accessory: 'h_eagle',
  trail: 'trail_h_eagle',
  relics: ['relic_dice'],
  style: 'off',
}

/**
 * Returns the stored records, by key, of somebody who has played for months. They include pieces worn and put away, and
 * rewards claimed and unclaimed. At the time `now`, the player can claim the daily reward, the third level of the pass
 * and a goal.
 */
export function richPlayer(now = new Date()): Record<string, unknown> {
  // Both goals have their full target as progress, but only the second is listed in `c`, so the
  // first is still to be claimed. They are saved under the board key of the first, so the first
  // two goals of the list must share a board.
  const [reached, claimed] = currentMissionList(now.getTime()).map(({ m }) => m)
  const board = {
    p: { [reached!.tpl.id]: reached!.target, [claimed!.tpl.id]: claimed!.target },
    c: [claimed!.tpl.id],
  }
  return {
    [wardrobeKey]: {
      coins: 90_000,
      owned: [
        'h_eagle',
        'jetpack',
        'trail_h_eagle',
        'trail_planets',
        'fur_h_eagle',
        'bow_blue',
        'bowtie_green',
        'trail_dust',
        'fur_caramel',
      ],
      equipped: 'h_eagle',
      trail: 'trail_h_eagle',
      color: 'fur_h_eagle',
    },
    [gemsKey]: {
      ruby: 900,
      emerald: 800,
      diamond: 700,
      relics: ['relic_dice', 'relic_star'],
      stored: ['relic_star'],
      skins: ['hr_eagle', 'r_cyber'],
      skin: 'hr_eagle',
    },
    [starsKey]: 400,
    'zorboclimb.best.v2': { ...run, height: 812, appearance },
    'zorboclimb.besth.v2': 812,
    'zorboclimb.beststreak.v1': 31,
    'zorboclimb.advBest': { ...run, h: 1430, cards: { spring: 2 }, appearance },
    'zorboclimb.achievements.v1': {
      counters: { rankings: 3 },
      unlocked: { 'rankings-1': '2026-01-05T12:00:00.000Z' },
    },
    'zorboclimb.daily.v1': { claims: 9, lastDay: '2026-01-05' },
    'zorboclimb.season-pass.v1': { v: 1, seasons: { [currentSeason(now).id]: { xp: 500, claimed: [1, 2] } } },
    'zorboclimb.missions.v1': { [missionBoardKey(reached!)]: board },
    'zorboclimb.missions.done.v1': 57,
    'zorboclimb.legacyRefund.v2': 1,
    'zorboclimb.legacyRefund.seasonal.v1': 1,
  }
}

/**
 * Clears all of localStorage, not just the keys written here. The event comes last, so that its
 * listeners find the complete records.
 */
export function storeRichPlayer(now?: Date): void {
  localStorage.clear()
  for (const [key, value] of Object.entries(richPlayer(now))) localStore.writeJson(key, value)
  announce(LOCAL_PROGRESS_EVENT)
}
