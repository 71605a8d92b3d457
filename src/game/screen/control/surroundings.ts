import type { AudioEngine } from '#game/audio/audioEngine.ts'
import type { WorldEvent } from '#game/world/sim/types.ts'
import type { LobbyPopup } from './lobbyPopups.ts'
import type { journeySince, settleRun } from './settleRun.ts'

export type Cancel = () => void

/** Time as the game counts it, in milliseconds. */
export interface Clock {
  now(): number
  after(ms: number, action: () => void): Cancel
  /** Before the next picture; the time is that of the picture. */
  onFrame(action: (now: number) => void): Cancel
}

export type GameAudio = Pick<
  AudioEngine,
  | 'unlock'
  | 'prepare'
  | 'renewSettings'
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

/** What the game asks of the page around it. */
export interface GamePage {
  isHidden(): boolean
  /** A modal dialog is open somewhere on the page. */
  hasDialog(): boolean
  /** The middle of the game lies in the window. On a longer page it may be scrolled out of it. */
  isInView(): boolean
  /** A speed test runs somewhere on the page. */
  isMeasuring(): boolean
  prefersReducedMotion(): boolean
  /** The canvas on the page, in CSS pixels; null while there is none. */
  canvasBox(): { left: number; width: number } | null
  width(): number
  holdsPointer(): boolean
  /** Asks for the pointer lock where the pointer is fine. The browser may answer late, or refuse. */
  lockPointer(): void
  unlockPointer(): void
  openStore(): void
  /** Tells the store's frame around the page that the game closes. */
  tellStoreItCloses(): void
  /** What opened itself over the lobby closes. */
  closeOtherPanels(): void
}

/** Everything outside of the run that its controller acts on. Tests drive it by others than the browser's own. */
export interface Surroundings {
  clock: Clock
  audio: GameAudio
  page: GamePage
  settleRun: typeof settleRun
  journeySince: typeof journeySince
  /** Whether the pop-up has something to tell that the player has not put off. */
  isDue(popup: LobbyPopup): boolean
  /** The player has put off the day's reward. */
  putOffDailyReward(): void
  /** Counts what the player owns. */
  recordOwnership(): void
  /** Null where none can be had. Never rejects. */
  takeTicket(): Promise<string | null>
  haptic(event: WorldEvent): void
}
