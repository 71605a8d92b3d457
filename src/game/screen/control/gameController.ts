import { newRunCounters } from '#game/model/achievements/finishedRun.ts'
import { loadAchievements } from '#game/model/achievements/record.ts'
import type { Appearance } from '#game/model/appearance.ts'
import { adventureBest } from '#game/model/progress/bestRuns.ts'
import { getBestHeight } from '#game/model/progress/records.ts'
import { isWipedSince, lastWipeId } from '#game/model/progress/reset.ts'
import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import type { RankPlacement } from '#game/model/runOutcome.ts'
import { activeRelics, initSkinAndFur, wornSkin } from '#game/model/wallet/gemWallet.ts'
import { HudTexts } from '#game/screen/hud/hudTexts.ts'
import { loadScreenSettings } from '#game/screen/settings/screenSettings.ts'
import { ScreenMusic } from '#game/screen/sound/screenMusic.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
import type { PresentationPose } from '#game/world/sim/types.ts'
import { createObservable, type Observable } from '#shell/observable.ts'
import { trackEvent } from '#shell/reporting/actions.ts'
import { localStore, sessionStore } from '#shell/storage.ts'
import { CardPicks, copyRunCards } from './cardPicks.ts'
import type { Cancel, GameEnvironment } from './environment.ts'
import type { GameCore } from './gameCore.ts'
import { type GameState, initialGameState, type Panel, type RunNotes, type RunResults } from './gameState.ts'
import { LobbyPopups } from './lobbyPopups.ts'
import { INTRO_MS, startLobbyMusic } from './lobbyPose.ts'
import { Pauses } from './pauses.ts'
import { isClimbOn, PAUSE_BUDGET_SECONDS, type ResumeCountdown, type RunMode } from './runModes.ts'
import { RunningSettings } from './runningSettings.ts'
import { Steering } from './steering.ts'
import { Timers } from './timers.ts'
import { listenToWorld } from './worldEvents.ts'

const modeKey = 'zorboclimb.mode'
const fullScreenKey = 'zorboclimb.full'
const splashKey = 'zorboclimb.splash'

/** How long the splash is shown before it fades out. */
const splashMs = 2400
const soundDelayMs = 100
const resultsDelayMs = 1250
/** How often to check whether an open dialog has closed, before showing the run's place in the ranking. */
const dialogCheckMs = 250

/** Where the game runs: beside a speed test, embedded in an external game store, or in the Android app. */
export interface Place {
  isBesideTest: boolean
  isInStore: boolean
  isInApp: boolean
}

/**
 * Decides which screen is shown and what each press does, and applies everything that a change of mode involves. It
 * draws nothing, and doesn't access the page directly.
 */
export class GameController implements Observable<GameState> {
  readonly world = new GameWorld()
  readonly hud = new HudTexts()
  readonly steering: Steering
  readonly cards: CardPicks
  readonly pauses: Pauses
  readonly popups: LobbyPopups
  readonly settings: RunningSettings
  /** The hero's and the camera's pose in the lobby and the intro. Null during the climb. */
  pose: PresentationPose | null = null
  /** The flight into the climb: when it began, how long it takes and the pose it began with. */
  intro: { from: PresentationPose | null; startedAt: number; lengthMs: number } | null = null
  /** When the splash began to fade: 0 without a splash, and infinity while its logo is still showing. */
  splashFadedAt = 0
  /** When the player last changed the hero's look in the lobby. */
  lookChangedAt = Number.NEGATIVE_INFINITY
  /** The relics that circle the hero in the lobby. */
  relics: readonly string[] = []
  /** How far the lobby's camera has zoomed in on the hero for his wardrobe, from 0 to 1. */
  wardrobeShare = 0
  /** Draws the current frame. Does nothing until there is a canvas. */
  draw = () => {}
  /** Opens the site's home page. */
  openHome = () => {}
  /** Called whenever a climb begins or resumes. */
  onPlay: (() => void) | undefined

  private readonly state = createObservable<GameState>(initialGameState(loadScreenSettings()))
  private readonly environment: GameEnvironment
  private readonly timers: Timers
  private readonly music: ScreenMusic
  private stopFollowing: Cancel = () => {}
  private callOffTheme: Cancel = () => {}
  private hasPlayedAgain = false
  private showedSplash = false

  constructor(environment: GameEnvironment) {
    this.environment = environment
    this.timers = new Timers(environment.clock)
    this.steering = new Steering(this.world, environment.page)
    const core: GameCore = {
      world: this.world,
      state: this.state,
      timers: this.timers,
      environment,
    }
    this.music = new ScreenMusic(core)
    this.pauses = new Pauses(core, this)
    this.popups = new LobbyPopups(core)
    this.settings = new RunningSettings(core)
    this.cards = new CardPicks(core, () => {
      this.steering.lockPointer()
      this.pauses.countDown()
    })
    listenToWorld(core, this.hud, (run) => this.finishRun(run))
  }

  readonly view = () => this.state.view()
  readonly subscribe = (listener: () => void) => this.state.subscribe(listener)

  /** Opens the lobby. Call it after `protectWardrobe`, because it reads the wardrobe. */
  open(place: Place): void {
    const adventure = localStore.read(modeKey) === 'adv'
    const isFullScreen = place.isInStore || (!place.isBesideTest && localStore.read(fullScreenKey) === '1')
    this.state.change({ ...place, adventure, isFullScreen })
    this.resetWorld()
    this.setRunMode('ready')
    this.showSplash()
    this.popups.start(this.showedSplash ? 8200 : 1800)
    this.stopFollowing = this.state.subscribe(() => {
      this.pauses.updatePauseClock()
      this.music.update()
    })
    this.timers.after(soundDelayMs, 'sound', () => this.startSound())
  }

  /** Called after the lobby has been drawn, because opening the audio device would delay the drawing. */
  private startSound(): void {
    const { clock, audio } = this.environment
    // The theme starts just before the splash fades. If it started later, it could replace the music of an open panel.
    const themeDelayMs = splashMs - 2 * soundDelayMs
    this.callOffTheme = startLobbyMusic(audio, !this.showedSplash, themeDelayMs, clock)
    this.music.restore()
  }

  /** Closes the game. Pays out a run that is still in progress. */
  close(): void {
    this.stopFollowing()
    this.payUnfinishedRun()
    this.timers.cancelAll()
    this.callOffTheme()
    if (this.showedSplash) sessionStore.remove(splashKey)
    this.splashFadedAt = 0
    this.state.set(initialGameState(this.view().settings))
    this.environment.audio.playTheme(null)
    this.environment.audio.silenceAll()
  }

  /**
   * Shows the splash once per browser tab, and again after the player has left the game. During a speed test there is
   * none: visitors want to play, not wait.
   */
  private showSplash(): void {
    const { page } = this.environment
    const wasSeen = sessionStore.read(splashKey) === '1'
    sessionStore.write(splashKey, '1')
    this.showedSplash = !wasSeen && !page.prefersReducedMotion() && !page.isMeasuring()
    if (!this.showedSplash) return
    this.splashFadedAt = Number.POSITIVE_INFINITY
    this.state.change({ splash: 'logo' })
    this.timers.after(splashMs, 'splash', () => this.fadeSplash())
  }

  private fadeSplash(): void {
    if (this.view().splash !== 'logo') return
    this.splashFadedAt = this.environment.clock.now()
    this.state.change({ splash: 'fading' })
    this.timers.after(700, 'splash', () => this.state.change({ splash: 'gone' }))
  }

  /** Changes the mode and everything that depends on it. Also closes any open panel, unless the mode stays the same. */
  setRunMode(mode: RunMode, countdown: ResumeCountdown | null = null): void {
    const before = this.view()
    if (!countdown) this.timers.cancel('countdown')
    this.world.hidePlatforms = mode === 'ready' || mode === 'over' || mode === 'start'
    const isTestFinished = mode === 'paused' && before.isTestFinished
    const isNew = mode !== before.mode
    this.state.change({ mode, countdown, isTestFinished, ...(isNew && this.leavePanel()) })
    if (isNew) this.environment.audio.setMenuActive(this.world.hidePlatforms)
  }

  // Starting and resuming a run.

  /** Starts a run from the lobby, or resumes a paused one. */
  pressPlay = (): void => {
    this.environment.audio.unlock()
    const { mode } = this.view()
    if (mode === 'ready') this.play()
    else if (mode === 'paused') this.pauses.resume()
  }

  private play(): void {
    const { world } = this
    this.timers.cancel('sound')
    this.callOffTheme()
    this.fadeSplash()
    this.dress()
    world.adventure = this.view().adventure
    world.recordH = world.adventure ? adventureBest().height : getBestHeight()
    this.steering.startRun()
    const run = this.createRunNotes()
    world.arm()
    this.state.change({
      run,
      cooldownIds: [],
      pauseSeconds: PAUSE_BUDGET_SECONDS,
      asksToEnd: false,
      spent: null,
      gained: null,
      results: null,
      lobbyReturn: null,
      ...copyRunCards(world),
    })
    if (this.cards.offerOpeningCards()) {
      this.setRunMode('start')
    } else {
      this.steering.lockPointer()
      this.startIntro()
    }
  }

  private createRunNotes(): RunNotes {
    return {
      look: this.lookForRun(),
      counters: newRunCounters(),
      wipe: lastWipeId(),
      achievementsBefore: loadAchievements(),
      countedInRun: {},
      inputs: { real: 0, fake: 0 },
      ticket: null,
    }
  }

  private lookForRun(): Appearance {
    const { color, trail } = readWardrobe()
    const { adventure, settings } = this.view()
    return {
      skin: wornSkin(),
      color,
      accessory: this.world.accessory,
      trail,
      relics: adventure ? this.relics : [],
      style: settings.style,
    }
  }

  startIntro(): void {
    const { hasPlayedAgain } = this
    const lengthMs = hasPlayedAgain ? 800 : INTRO_MS
    this.intro = { from: this.pose, startedAt: this.environment.clock.now(), lengthMs }
    this.setRunMode('intro')
    // Loads the enemies' sounds during the intro. Loading them later would delay the climb's first frame.
    this.timers.after(lengthMs / 2, 'enemySounds', () => this.environment.audio.enemies([]))
    const start = hasPlayedAgain ? 'zorbo_game_restart' : 'zorbo_game_start'
    trackEvent(this.world.adventure ? 'zorbo_adventure_start' : start)
  }

  endIntro(): void {
    const { run, mode } = this.view()
    if (mode !== 'intro' || !run) return
    const { world, pose } = this
    world.trailPts.length = 0
    world.continuePresentation(pose?.time ?? world.renderTime)
    world.squash = pose?.squash ?? 0
    this.pose = null
    this.intro = null
    this.steering.anchorHeldFinger()
    this.steering.inputs = run.inputs
    this.environment.takeTicket().then((ticket) => this.keepTicket(run, ticket))
    this.environment.audio.sfx('jump')
    this.pauses.climb()
  }

  /** Stores the ranking ticket of a run. It may arrive while the results are shown, or even during the next run. */
  private keepTicket(run: RunNotes, ticket: string | null): void {
    run.ticket = ticket
    const { results } = this.view()
    if (results?.run === run) this.state.change({ results: { ...results, ticket } })
  }

  /** Opens the card offer that the world has asked for. Returns whether there are cards to pick. */
  openDraft(): boolean {
    const isOpen = this.cards.openDraft()
    if (isOpen) this.setRunMode('draft')
    return isOpen
  }

  // Ending a run.

  askToEndRun = (): void => this.state.change({ asksToEnd: true })
  keepRun = (): void => this.state.change({ asksToEnd: false })

  /** Returns whether the current run still has to be paid out. */
  isRunUnpaid(): boolean {
    return isClimbOn(this.view().mode) && !this.world.over
  }

  /**
   * Ends the run when the player asks for it, when the page closes, or when the player's progress is removed from the
   * device. Players who return to the page see the results.
   */
  endRun = (): void => {
    if (!this.isRunUnpaid()) return
    this.world.over = true
    this.world.onEvent?.('over')
    this.cards.clear()
    // The results follow a moment later. Until then, the pause screen says that the run has ended.
    this.setRunMode('paused')
    this.keepRun()
  }

  private finishRun(run: RunNotes): void {
    const { audio, page } = this.environment
    this.timers.after(resultsDelayMs, 'results', () => {
      // There are no results if the player's progress was removed during the run. The game then returns to the lobby.
      if (this.view().results) this.setRunMode('over')
      else this.playAgain()
    })
    this.state.change({ hasRunEnded: true, results: this.settle(run) })
    // Closes the goals panel if the player has left it open.
    page.closeOtherPanels()
    audio.stopMusic()
    audio.carrotSplash(this.world.splashK)
  }

  /** Pays out a run that the player has left before its end. */
  private payUnfinishedRun(): void {
    const { run } = this.view()
    if (!run || !this.isRunUnpaid()) return
    this.world.over = true
    this.settle(run)
  }

  /**
   * Pays out a run. Returns null without paying if the player's progress was removed from the device, so that the next
   * player doesn't get the earnings.
   */
  private settle(run: RunNotes): RunResults | null {
    return isWipedSince(run.wipe) ? null : this.environment.settleRun(this.world, run)
  }

  /** Closes one of the dialogs shown over the results: the goals, the achievements or the season pass. */
  closeAfterRunDialog = (dialog: 'goals' | 'journey' | 'pass'): void => {
    const { results } = this.view()
    if (!results) return
    // Updates the achievements, because claiming goals may have earned more.
    const journey =
      dialog === 'goals' ? this.environment.achievementProgressSince(results.run) : results.journey
    this.state.change({ results: { ...results, journey, [dialog]: null } })
  }

  /** Shows the run's place in the ranking, unless its results card has closed since. */
  showPlacement = (run: RunNotes, placement: RankPlacement): void => {
    const { results, mode, lobbyReturn, panel } = this.view()
    if (results?.run !== run || mode !== 'over' || lobbyReturn) return
    if (this.environment.page.hasDialog()) {
      // Tries again later, because the player may be sharing the run in the open dialog.
      this.timers.after(dialogCheckMs, 'placing', () => this.showPlacement(run, placement))
      return
    }
    this.state.change({ results: { ...results, placement, wasPlaced: true } })
    if (!panel) this.openPanel('ranking')
  }

  /** Called when the player has deleted an entry from the ranking. */
  forgetPlacement = (id: string): void => {
    const { results } = this.view()
    if (results?.placement?.id === id) this.state.change({ results: { ...results, placement: null } })
  }

  pressPlayAgain = (): void => {
    if (this.view().mode !== 'over' || this.view().lobbyReturn) return
    this.environment.audio.sfx('ui')
    this.state.change({ lobbyReturn: 'leaving' })
    this.timers.after(220, 'lobbyReturn', () => {
      this.playAgain()
      this.state.change({ lobbyReturn: 'arriving' })
      this.timers.after(400, 'lobbyReturn', () => this.state.change({ lobbyReturn: null }))
    })
  }

  playAgain(): void {
    this.hasPlayedAgain = true
    this.resetWorld()
    this.setRunMode('ready')
  }

  private resetWorld(): void {
    this.world.adventure = this.view().adventure
    this.world.reset()
    // The line of the last run's record would cross the lobby.
    this.world.recordH = 0
    this.dress()
    this.draw()
  }

  // The lobby.

  switchGameMode = (adventure: boolean): void => {
    if (adventure === this.view().adventure) return
    localStore.write(modeKey, adventure ? 'adv' : 'classic')
    this.environment.audio.sfx('ui')
    this.state.change({ adventure })
    if (this.view().mode === 'ready') this.resetWorld()
  }

  openPanel = (panel: Panel, season: string | null = null): void => {
    const { mode, countdown } = this.view()
    const isOfPause = panel === 'achievements' || panel === 'deck'
    const mayOpen = mode === 'paused' ? isOfPause && !countdown : mode === 'ready' || mode === 'over'
    if (!mayOpen) return
    if (panel === 'achievements') this.environment.recordOwnership()
    this.state.change({ ...this.leavePanel(panel), panel, focusedSeason: season })
  }

  closePanel = (): void => this.state.change(this.leavePanel())

  /**
   * Returns the state changes that close a panel. Closing the shop also counts the purchases towards achievements and
   * updates the hero's outfit.
   */
  private leavePanel(next: Panel | null = null) {
    if (this.view().panel === 'shop' && next !== 'shop') {
      this.environment.recordOwnership()
      this.refreshProgress()
    }
    return { panel: null, focusedSeason: null, ...this.popups.dismiss() }
  }

  /** Handles the dock's buttons. The middle one, `play`, closes any open panel. */
  pressDock = (button: 'shop' | 'achievements' | 'play' | 'wardrobe' | 'ranking'): void => {
    this.environment.page.closeOtherPanels()
    this.environment.audio.sfx('ui')
    if (button === 'play') this.closePanel()
    else this.openPanel(button)
  }

  /** Gives the hero the stored look, and shows it. Redraws at most once per frame. */
  refreshProgress = (): void => {
    if (this.timers.has('refresh')) return
    this.timers.onFrame('refresh', () => {
      this.dress()
      this.draw()
    })
  }

  /** Called when the player has changed the hero's look. In the lobby, the hero hops. */
  handleLookChange(): void {
    if (this.view().mode !== 'ready') return
    this.lookChangedAt = this.environment.clock.now()
    this.world.trailPts.length = 0
    this.refreshProgress()
  }

  /** Gives the hero the stored look, including his accessory, trail and relics. */
  private dress(): void {
    initSkinAndFur()
    const { equipped, trail } = readWardrobe()
    this.world.accessory = equipped
    this.world.trail = trail
    this.relics = activeRelics()
  }

  /**
   * Starts or resumes sound. Called on every press: browsers block sound until the first one, and may suspend it later.
   */
  unlockSound = (): void => this.music.unlock()

  /** Plays the screen's music again after other music, such as a preview. */
  restoreMusic = (): void => this.music.restore()

  // Full screen, and leaving the game.

  setFullScreen = (isFullScreen: boolean): void => {
    // Beside a speed test, the game never starts in full screen, so the choice isn't stored.
    if (!this.view().isBesideTest) localStore.write(fullScreenKey, isFullScreen ? '1' : '0')
    this.state.change({ isFullScreen })
  }

  exitGame = (): void => {
    const { isInStore, isFullScreen } = this.view()
    this.environment.audio.sfx('ui')
    if (isInStore) {
      this.leaveToStore()
      this.environment.page.openStorePage()
    } else if (isFullScreen) {
      this.setFullScreen(false)
    } else {
      this.openHome()
    }
  }

  /** Pays out the run and closes its results before the store's page replaces this one. */
  leaveToStore = (): void => {
    this.payUnfinishedRun()
    this.timers.cancel('results', 'lobbyReturn', 'overSound')
    this.pose = null
    this.intro = null
    this.cards.clear()
    this.state.change({ lobbyReturn: null, results: null })
    this.resetWorld()
    this.setRunMode('ready')
    this.environment.audio.playTheme(null)
    this.environment.page.notifyStoreOfExit()
  }
}
