import type { RunCounters } from '#game/model/achievements/finishedRun.ts'
import type { AchievementProgress } from '#game/model/achievements/progressDiff.ts'
import type { AchievementRecord } from '#game/model/achievements/record.ts'
import type { Appearance } from '#game/model/appearance.ts'
import type { CardDef, CardLevels } from '#game/model/cards/cards.ts'
import type { GemKind } from '#game/model/cost.ts'
import type { SeasonPassXpResult } from '#game/model/pass/seasonPass.ts'
import type { RankPlacement, RunGoalsResult } from '#game/model/runOutcome.ts'
import type { ScreenSettings } from '#game/screen/settings/screenSettings.ts'
import type { RunReward, RunStats } from '#game/world/sim/types.ts'
import type { LobbyPopup } from './lobbyPopups.ts'
import { PAUSE_BUDGET_SECONDS, type ResumeCountdown, type RunMode } from './runModes.ts'

/** Everything that the interface is rendered from. It rarely changes during a climb. */
export interface GameState {
  mode: RunMode
  countdown: ResumeCountdown | null
  /** Whether the game mode is Roguelike, not Classic. */
  adventure: boolean
  panel: Panel | null
  /** The shop scrolls to the items of this season. */
  focusedSeason: string | null
  /** The pop-up that is open over the lobby. */
  popup: LobbyPopup | null
  /** Whether a run has ended since the screen was opened. */
  hasRunEnded: boolean
  splash: 'logo' | 'fading' | 'gone'

  settings: ScreenSettings
  isFullScreen: boolean
  /** Whether the window has the size of a phone in landscape. */
  isLandscapePhone: boolean
  /** Whether the game shares its page with a speed test. */
  isBesideTest: boolean
  /** Whether the page is embedded in an external game store. */
  isInStore: boolean
  /** Whether the page runs in the Android app. */
  isInApp: boolean

  /** The current or last run; null before the first one. */
  run: RunNotes | null
  offer: CardOffer | null
  /** The levels of the run's cards, by id. `cardOrder` lists the ids in the order they were picked. */
  cards: CardLevels
  cardOrder: readonly string[]
  /** The abilities whose recharge is shown. */
  cooldownIds: readonly string[]
  /** The run's remaining pause time, in seconds. */
  pauseSeconds: number
  /** Whether the game was paused because the speed test has finished. */
  isTestFinished: boolean
  /** Whether the pause screen asks for confirmation to end the run. */
  asksToEnd: boolean
  spent: Badge<number> | null
  gained: Badge<RunReward> | null

  results: RunResults | null
  /** After "Play again": the results card is fading out, or the lobby is fading in. */
  lobbyReturn: 'leaving' | 'arriving' | null
}

/** A panel. Only one is open at a time, and all but `wardrobe` and `deck` cover the lobby. */
export type Panel = 'shop' | 'achievements' | 'ranking' | 'cards' | 'pass' | 'wardrobe' | 'deck'

/**
 * The screen's record of a run. The same object is used from when the player presses Play until the results are shown.
 */
export interface RunNotes {
  look: Appearance
  counters: RunCounters
  /**
   * The ID of the last data wipe before the run. If there has been another wipe since, the player's progress is gone
   * and the run pays nothing.
   */
  wipe: string | null
  /** The achievements before the run. */
  achievementsBefore: AchievementRecord
  /** How much of each world counter has already been counted towards achievements during this run. */
  countedInRun: Record<string, number>
  /** How many steering events came from the player and from scripts. */
  inputs: { real: number; fake: number }
  /** The run's ticket for the ranking. It may arrive late, or never. */
  ticket: string | null
}

export interface CardOffer {
  /** Unique per offer, and changed by each reroll. */
  id: number
  cards: readonly CardDef[]
  isGrimoire: boolean
  locked: string | null
  /** How many opening picks are left, and their total number. Null for cards offered during the climb. */
  opening: { left: number; total: number } | null
  rerolls: number
  /** In carrots collected during this run, like `coins`. */
  rerollCost: number
  coins: number
  canLock: boolean
  /** False for a moment after the cards appear, so that nobody picks one by accident. */
  takesPresses: boolean
}

/** An amount that is shown over the game for a moment. */
export interface Badge<T> {
  /** Different for each badge, because a new id restarts the animation. */
  id: number
  amount: T
}

export interface RunResults {
  run: RunNotes
  stats: Readonly<RunStats>
  /** Carrots credited to the player. */
  earned: number
  gems: Readonly<Record<GemKind, number>>
  stars: number
  /** Whether the device's storage was too full to keep everything that the run earned. */
  isRefused: boolean
  isBestStreak: boolean
  isBestHeight: boolean
  isBestScore: boolean
  /** How many metres the run was short of the best height. 0 if the run reached it, and always 0 in Roguelike mode. */
  metresShort: number
  bestHeight: number
  /** The player's cards at the end of the run; null after a Classic run. */
  cards: CardLevels | null
  /** The run's ticket for the ranking, once it has arrived. */
  ticket: string | null
  placement: RankPlacement | null
  /** Whether the run entered the ranking. Stays true if the player deletes the entry. */
  wasPlaced: boolean

  // The contents of the dialogs after a run, in the order they are shown. Each is null once closed, or if there is
  // nothing to show.
  goals: RunGoalsResult | null
  journey: readonly AchievementProgress[] | null
  pass: SeasonPassXpResult | null
}

export function initialGameState(settings: ScreenSettings): GameState {
  return {
    mode: 'ready',
    countdown: null,
    adventure: false,
    panel: null,
    focusedSeason: null,
    popup: null,
    hasRunEnded: false,
    splash: 'gone',
    settings,
    isFullScreen: false,
    isLandscapePhone: false,
    // Assumes that there is a speed test, so that the game's first render can't take the focus from it.
    isBesideTest: true,
    isInStore: false,
    isInApp: false,
    run: null,
    offer: null,
    cards: {},
    cardOrder: [],
    cooldownIds: [],
    pauseSeconds: PAUSE_BUDGET_SECONDS,
    isTestFinished: false,
    asksToEnd: false,
    spent: null,
    gained: null,
    results: null,
    lobbyReturn: null,
  }
}
