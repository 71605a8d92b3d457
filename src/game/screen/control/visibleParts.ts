import { currentSeason } from '#game/model/pass/seasons.ts'
import type { ScreenFormat } from '#game/screen/settings/screenSettings.ts'
import type { GameState, Panel } from './gameState.ts'
import { isClimbOn, isPlayfieldActive, type RunMode } from './runModes.ts'

/** Which parts of the screen are visible. Only `getVisibleParts` decides this. */
export type VisibleParts = ReturnType<typeof getVisibleParts>

export function getVisibleParts(state: GameState) {
  const { mode, countdown, panel, adventure, settings } = state
  const isIn = (...modes: RunMode[]) => modes.includes(mode)
  const countsDown = countdown !== null
  const isFree = panel === null
  const isLobby = mode === 'ready'
  const isCovered = coversLobby(panel)
  const isClimb = isClimbOn(mode)
  const isMenu = isIn('ready', 'over')

  return {
    format: shownFormat(state),
    /** Whether the lobby or the results are showing. */
    isMenu,
    hidesCursor: mode === 'playing' || countsDown,
    /** The canvas's CSS `touch-action`: whether swipes on it can scroll the page. */
    touchAction: mode === 'playing' || state.isFullScreen ? 'none' : 'pan-y',
    isPlayfieldActive: isPlayfieldActive(mode, countsDown),
    /**
     * Whether the pause screen and the results cover the whole page. Beside a speed test, they only do so in full
     * screen.
     */
    coversPage: state.isFullScreen || !state.isBesideTest,
    /** Whether a panel covers the whole lobby. */
    isCovered,

    scoreBar: isClimb,
    notice: isLobby && (isFree || panel === 'pass'),
    fps: mode === 'playing' && settings.showsFps,

    // The controls at the top left.
    leftControls: isFree || panel === 'wardrobe' || panel === 'pass' || panel === 'deck',
    /** The column with the pause button and the cooldown rings. */
    cooldownColumn: !isIn('ready', 'over', 'start'),
    pauseButton: mode === 'playing',
    canPause: state.pauseSeconds > 0,
    resumeButton: mode === 'paused' && !state.results,
    cardRings: isClimb && adventure,
    /** During a pause, the rings are invisible but still take up space. */
    ringsVisible: mode !== 'paused',
    powerUpRings: isClimb && !adventure,
    setBonusChip: isIn('playing', 'paused') && !adventure,
    nextCard: mode === 'playing' && adventure,

    // The controls at the top right.
    rightControlsVisible: !isIn('intro', 'start', 'over'),
    cardsButton: isMenu && adventure && isFree,
    exit: !state.isInApp && (state.isFullScreen || !state.isBesideTest),
    closeLink: !state.isFullScreen && state.isInStore,
    fullScreenButton: !state.isFullScreen && !state.isInStore,
    lobbyPills: isLobby && isFree,
    setBonusButton: isLobbyIdle({
      mode,
      adv: adventure,
      showShop: panel === 'shop',
      showAchievements: panel === 'achievements',
      showHelp: false,
      showRank: panel === 'ranking',
      showDeck: panel === 'cards',
      showVisual: panel === 'wardrobe',
    }),
    ownedCards: isIn('playing', 'draft') && adventure,

    // Parts over the canvas.
    draft: mode === 'draft',
    openingPicks: mode === 'start' && !countsDown,
    spent: isIn('playing', 'draft', 'start') ? state.spent : null,
    gained: isIn('playing', 'start') ? state.gained : null,
    overlay: overlayOf(mode),
    /** False during the intro, while the lobby fades out. */
    lobbyTakesInput: isLobby,
    /** Hides the lobby's controls while the wardrobe or the season pass is open. */
    hidesLobbyControls: panel === 'wardrobe' || panel === 'pass',
    playButton: panel !== 'wardrobe',
    pause: pauseContentOf(state),
    /** The countdown after the opening picks. The one after a pause is part of the pause screen. */
    openingCountdown: mode === 'start' && countsDown,
    dock: isIn('ready', 'intro'),

    /** The panel that is open over the lobby or the results. Those of a pause belong to the pause screen. */
    panel: mode === 'paused' ? null : panel,
    goals: isFree && (isLobby || (mode === 'paused' && !countsDown)),

    // Parts shown after a run.
    results: mode === 'over' ? state.results : null,
    resultsVisible: isFree,
    afterRun: mode === 'over' ? nextDialogAfterRun(state.results) : null,
    /** Badge toasts wait until the dialogs about the run are closed, because these also list the badges. */
    badgeToast: nextDialogAfterRun(state.results) === null,

    // Pop-ups over the lobby.
    newSeason: state.popup === 'season',
    newPass: state.popup === 'pass',
    dailyRewards: state.popup === 'daily',

    installCard: !state.isFullScreen,
  }
}

/**
 * Returns the chosen format. On a phone in landscape it is always `wide`, because the lobby doesn't fit into the
 * others.
 */
export function shownFormat({ isLandscapePhone, settings }: GameState): ScreenFormat {
  return isLandscapePhone ? 'wide' : settings.format
}

const coveringPanels: readonly Panel[] = ['shop', 'achievements', 'ranking', 'cards', 'pass']

/** Returns whether the panel hides the whole lobby. */
export function coversLobby(panel: Panel | null): boolean {
  return panel !== null && coveringPanels.includes(panel)
}

/** Returns whether the lobby is in Classic mode with no panel open. */
export function isLobbyIdle(lobby: {
  mode: RunMode
  adv: boolean
  showShop: boolean
  showAchievements: boolean
  showHelp: boolean
  showRank: boolean
  showDeck: boolean
  showVisual: boolean
}): boolean {
  const { mode, adv, ...panels } = lobby
  return mode === 'ready' && !adv && Object.values(panels).every((isOpen) => !isOpen)
}

function overlayOf(mode: RunMode): 'home' | 'pause' | 'results' | null {
  if (mode === 'ready' || mode === 'intro') return 'home'
  if (mode === 'paused') return 'pause'
  return mode === 'over' ? 'results' : null
}

/** Returns what the pause screen shows. After "End run" that is only a short message, until the results appear. */
function pauseContentOf({
  mode,
  countdown,
  panel,
  results,
}: GameState): 'end' | 'countdown' | 'achievements' | 'deck' | 'card' | null {
  if (mode !== 'paused') return null
  if (results) return 'end'
  if (countdown) return 'countdown'
  return panel === 'achievements' || panel === 'deck' ? panel : 'card'
}

/** Returns which dialog about the finished run comes next. */
function nextDialogAfterRun(results: GameState['results']): 'goals' | 'journey' | 'pass' | null {
  if (results?.goals) return 'goals'
  if (results?.journey?.length) return 'journey'
  // Skips the season pass if its season has ended since the run, because its rewards can no longer be claimed.
  return results?.pass?.seasonId === currentSeason().id ? 'pass' : null
}
