import type { AudioEngine } from '#game/audio/audioEngine.ts'
import type { WorldEvent } from '#game/world/sim/types.ts'
import type { LobbyPopup } from './lobbyPopups.ts'
import type { achievementProgressSince, settleRun } from './settleRun.ts'

export type Cancel = () => void

/** The game's clock, in milliseconds. */
export interface Clock {
  now(): number
  after(ms: number, action: () => void): Cancel
  /** Runs `action` before the next frame, with that frame's time. */
  onFrame(action: (now: number) => void): Cancel
}

export type GameAudio = Pick<
  AudioEngine,
  | 'unlock'
  | 'prepare'
  | 'reloadSettings'
  | 'setMenuActive'
  | 'silenceAll'
  | 'setAdventure'
  | 'setLevel'
  | 'startMusic'
  | 'pauseMusic'
  | 'stopMusic'
  | 'playTheme'
  | 'playCave'
  | 'sfx'
  | 'carrotSplash'
  | 'openingCue'
  | 'enemies'
>

/** The functions that the game needs from the page around it. */
export interface GamePage {
  isHidden(): boolean
  /** Returns whether a modal dialog is open somewhere on the page. */
  hasDialog(): boolean
  /** Returns whether the middle of the game is inside the window, not scrolled out of view. */
  isInView(): boolean
  /** Returns whether a speed test is running somewhere on the page. */
  isMeasuring(): boolean
  prefersReducedMotion(): boolean
  /** Returns the canvas's left edge and width in the window, in CSS pixels; null while there is no canvas. */
  canvasBox(): { left: number; width: number } | null
  width(): number
  holdsPointer(): boolean
  /** Asks for the pointer lock on devices with a mouse. The browser may grant it late, or refuse. */
  lockPointer(): void
  unlockPointer(): void
  openStorePage(): void
  /** If the game is embedded in an external game store, tells the store's page that the game is closing. */
  notifyStoreOfExit(): void
  /** Closes the goals and the daily rewards. */
  closeOtherPanels(): void
}

/**
 * The environment of the game's controller: clock, sound, page and stored progress. Tests replace the browser's
 * versions with their own.
 */
export interface GameEnvironment {
  clock: Clock
  audio: GameAudio
  page: GamePage
  settleRun: typeof settleRun
  achievementProgressSince: typeof achievementProgressSince
  /** Returns whether the pop-up has something new that the player hasn't dismissed yet. */
  isDue(popup: LobbyPopup): boolean
  /** Records that the player has dismissed the daily rewards for today. */
  dismissDailyReward(): void
  /** Updates the badge counters for what the player owns. */
  recordOwnership(): void
  /** Resolves with a ticket for the ranking, or null if none is available. Never rejects. */
  takeTicket(): Promise<string | null>
  haptic(event: WorldEvent): void
}
