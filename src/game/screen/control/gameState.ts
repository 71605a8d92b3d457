import type { AchievementRecord } from '#game/model/achievements/engine.ts'
import type { RunCounters } from '#game/model/achievements/finishedRun.ts'
import type { AchievementProgress } from '#game/model/achievements/progressDiff.ts'
import type { Appearance } from '#game/model/appearance.ts'
import type { CardDef, CardLevels } from '#game/model/cards/cards.ts'
import type { GemKind } from '#game/model/cost.ts'
import type { SeasonPassXpResult } from '#game/model/pass/seasonPass.ts'
import type { RankPlacement, RunGoalsResult } from '#game/model/runOutcome.ts'
import type { ScreenSettings } from '#game/screen/settings/screenSettings.ts'
import type { RunReward, RunStats } from '#game/world/sim/types.ts'
import type { LobbyPopup } from './lobbyPopups.ts'
import { PAUSE_BUDGET_SECONDS, type ResumeCountdown, type RunMode } from './runModes.ts'

/** Everything that the interface is drawn from. It changes rarely while the hero climbs. */
export interface GameState {
  mode: RunMode
  countdown: ResumeCountdown | null
  /** Roguelike is chosen; else Classic. */
  adventure: boolean
  panel: Panel | null
  /** The season whose pieces the shop shows first. */
  focusedSeason: string | null
  /** What has opened by itself over the lobby. */
  popup: LobbyPopup | null
  /** A run has ended since the screen was opened. */
  hasRunEnded: boolean
  splash: 'logo' | 'fading' | 'gone'

  settings: ScreenSettings
  isFullScreen: boolean
  /** The window is that of a phone on its side. */
  isLyingPhone: boolean
  /** The game shares its page with a speed test. */
  isBesideTest: boolean
  /** The page runs in the game store's frame. */
  isInStore: boolean
  /** The page runs in the Android app. */
  isInApp: boolean

  /** The run since Play was pressed; none before the first. */
  run: RunNotes | null
  offer: CardOffer | null
  /** The cards of the run, and their order. */
  cards: CardLevels
  cardOrder: readonly string[]
  /** The abilities whose recharge is shown. */
  cooldownIds: readonly string[]
  /** Seconds that the run may still be paused. */
  pauseSeconds: number
  /** The pause came from the end of the speed test. */
  isTestFinished: boolean
  /** The pause card asks whether to end the run. */
  asksToEnd: boolean
  spent: Badge<number> | null
  gained: Badge<RunReward> | null

  results: RunResults | null
  /** "Play again" was pressed and the results card leaves, or the lobby has just come back. */
  homecoming: 'leaving' | 'arriving' | null
}

/** What can be open, one at a time. All but the wardrobe and the pause's deck cover the lobby. */
export type Panel = 'shop' | 'achievements' | 'ranking' | 'cards' | 'pass' | 'wardrobe' | 'deck'

/** What the screen notes about a run while it is played. It is one object from Play to the results. */
export interface RunNotes {
  look: Appearance
  counters: RunCounters
  /** The last wipe of the progress before the run. A later one takes away whatever the run would add to. */
  wipe: string | null
  /** What was earned before the run. */
  achievementsBefore: AchievementRecord
  /** What was already counted of the world's counters, while the run was played. */
  countedInRun: Record<string, number>
  /** Steering by the player's own hand, and by scripts. */
  inputs: { real: number; fake: number }
  /** The ranking's ticket. It may come late, or never. */
  ticket: string | null
}

export interface CardOffer {
  /** Another one for each offer, also after a reroll. */
  id: number
  cards: readonly CardDef[]
  isGrimoire: boolean
  locked: string | null
  /** Only at the opening picks: how many are left of how many. */
  opening: { left: number; total: number } | null
  rerolls: number
  /** In carrots of the run, as are the coins. */
  rerollCost: number
  coins: number
  canLock: boolean
  /** Still false in the first moment, so that nobody takes a card unseen. Let presses pass the cards until then. */
  takesPresses: boolean
}

/** Shown over the field for a moment. */
export interface Badge<T> {
  /** Another one for each badge, so that it moves anew. */
  id: number
  amount: T
}

export interface RunResults {
  run: RunNotes
  stats: Readonly<RunStats>
  /** Carrots credited. */
  earned: number
  gems: Readonly<Record<GemKind, number>>
  stars: number
  /** The device had no room for all that the run won. */
  isRefused: boolean
  isBestStreak: boolean
  isBestHeight: boolean
  isBestScore: boolean
  /** What was missing to the best height; 0 when nothing was, and in Roguelike. */
  metresShort: number
  bestHeight: number
  /** The cards at the end; null after a Classic run. */
  cards: CardLevels | null
  /** The run's own, as soon as it has come. */
  ticket: string | null
  placement: RankPlacement | null
  /** The ranking took the run, even if the player has deleted its entry since. */
  wasPlaced: boolean

  // Told one after the other, each until it is closed.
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
    isLyingPhone: false,
    isBesideTest: false,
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
    homecoming: null,
  }
}
