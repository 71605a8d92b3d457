import { currentSeason } from '#game/model/pass/seasons.ts'
import type { ScreenFormat } from '#game/screen/settings/screenSettings.ts'
import type { GameState, Panel } from './gameState.ts'
import { isClimbOn, isPlayfieldActive, type RunMode } from './runModes.ts'

/** What of the screen is there, worked out in this one place. */
export type Shown = ReturnType<typeof whatShows>

export function whatShows(state: GameState) {
  const { mode, countdown, panel, adventure, settings } = state
  const isIn = (...modes: RunMode[]) => modes.includes(mode)
  const countsDown = countdown !== null
  const isFree = panel === null
  const isLobby = mode === 'ready'
  const isCovered = isCovering(panel)
  const isClimb = isClimbOn(mode)

  return {
    format: shownFormat(state),
    /** A menu has the screen, not the climb. */
    isMenu: isIn('ready', 'over'),
    hidesCursor: mode === 'playing' || countsDown,
    /** What fingers on the picture may do to the page. */
    touchAction: mode === 'playing' || state.isFullScreen ? 'none' : 'pan-y',
    isPlayfieldActive: isPlayfieldActive(mode, countsDown),
    /** Pause and results lie over the whole page, but not over the speed test beside the game. */
    coversPage: state.isFullScreen || !state.isBesideTest,
    /** What lies over the whole field, or its panels, is open. */
    isCovered,

    scoreBar: isClimb,
    notice: isLobby && (isFree || panel === 'pass'),
    fps: mode === 'playing' && settings.showsFps,
    brand: isIn('ready', 'over'),

    // The controls at the top left.
    leftControls: isFree || panel === 'wardrobe' || panel === 'pass' || panel === 'deck',
    /** The column of the pause button and the rings. */
    cooldownColumn: !isIn('ready', 'over', 'start'),
    pauseButton: mode === 'playing',
    canPause: state.pauseSeconds > 0,
    resumeButton: mode === 'paused' && !state.isTestFinished && !state.results,
    cardRings: isClimb && adventure,
    /** The rings stay in place, unseen, while the run is paused. */
    ringsVisible: mode !== 'paused',
    powerUpRings: isClimb && !adventure,
    setBonusChip: isIn('playing', 'paused') && !adventure,
    nextCard: mode === 'playing' && adventure,

    // The controls at the top right.
    rightControlsVisible: !isIn('intro', 'start', 'over'),
    cardsButton: isIn('ready', 'over') && adventure && isFree,
    volume: isIn('ready', 'over'),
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

    // Over the field.
    draft: mode === 'draft',
    openingPicks: mode === 'start' && !countsDown,
    spent: isIn('playing', 'draft', 'start') && state.spent !== null,
    gained: isIn('playing', 'start') && state.gained !== null,
    overlay: overlayOf(mode),
    /** The lobby fades away in the intro, and takes no presses there. */
    lobbyTakesInput: isLobby,
    /** The lobby makes room for a panel that stands in the field itself. */
    lobbyIsNarrow: panel === 'wardrobe' || panel === 'pass',
    playButton: panel !== 'wardrobe',
    pause: pauseOf(state),
    /** The countdown after the opening picks; that after a pause belongs to the pause's overlay. */
    openingCountdown: mode === 'start' && countsDown,
    dock: isIn('ready', 'intro'),

    // Panels.
    wardrobe: isLobby && panel === 'wardrobe',
    cards: mode !== 'playing' && panel === 'cards',
    achievements: !isIn('playing', 'paused') && panel === 'achievements',
    shop: mode !== 'playing' && panel === 'shop',
    ranking: mode !== 'playing' && panel === 'ranking',
    pass: isLobby && panel === 'pass',
    goals: isFree && (isLobby || (mode === 'paused' && !countsDown)),

    // After a run.
    results: mode === 'over' && state.results !== null,
    resultsVisible: isFree,
    afterRun: mode === 'over' ? newsOf(state.results) : null,
    /** Badges earned in the run are told with its news. */
    badgeToast: newsOf(state.results) === null,

    // What opens by itself over the lobby.
    newSeason: state.popup === 'season',
    newPass: state.popup === 'pass',
    dailyRewards: state.popup === 'daily',

    installCard: !state.isFullScreen,
  }
}

/** The chosen format, but on a phone that lies on its side: there only a wide picture has room for the lobby. */
export function shownFormat({ isLyingPhone, settings }: GameState): ScreenFormat {
  return isLyingPhone ? 'wide' : settings.format
}

const coveringPanels: readonly Panel[] = ['shop', 'achievements', 'ranking', 'cards', 'pass']

/** Nothing of the lobby is seen behind it. */
export function isCovering(panel: Panel | null): boolean {
  return panel !== null && coveringPanels.includes(panel)
}

/** Classic is chosen, and nothing is open. */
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

/** Once the run was ended here, nothing but that is told until its results come. */
function pauseOf({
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

/** What of a run is still to be told, from its end on. */
function newsOf(results: GameState['results']): 'goals' | 'journey' | 'pass' | null {
  if (results?.goals) return 'goals'
  if (results?.journey?.length) return 'journey'
  // At midnight a season may have ended, and what could be claimed of it.
  return results?.pass?.seasonId === currentSeason().id ? 'pass' : null
}
