import { loadAchievements } from '#game/model/achievements/engine.ts'
import { newRunCounters } from '#game/model/achievements/finishedRun.ts'
import type { Appearance } from '#game/model/appearance.ts'
import { loadAdventureBest } from '#game/model/cards/adventureBest.ts'
import type { CardDef } from '#game/model/cards/cards.ts'
import { rerollCost } from '#game/model/cards/offers.ts'
import { getBestHeight } from '#game/model/progress/records.ts'
import { getWardrobe } from '#game/model/progress/wardrobe.ts'
import { asRecord, numberOf } from '#game/model/rawData.ts'
import { activeRelics, initSkinAndFur, loadGemWallet } from '#game/model/wallet/gemWallet.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
import type { PresentationPose, RunReward, WorldEvent } from '#game/world/sim/types.ts'
import { createObservable, type Observable } from '#shell/observable.ts'
import { trackEvent } from '#shell/reporting/analytics.ts'
import { crmEvent } from '#shell/reporting/crm.ts'
import { localStore, sessionStore } from '#shell/storage.ts'
import {
  drawDraftCards,
  drawOpeningCards,
  isTreasure,
  offerTerms,
  redrawCards,
  unseenCardsMs,
} from './cardPicks.ts'
import {
  type GameState,
  initialGameState,
  type Panel,
  type RankPlacement,
  type RunNotes,
} from './gameState.ts'
import { HudTexts } from './hudTexts.ts'
import { introMs, startLobbyMusic } from './lobbyPose.ts'
import {
  countdownStepMs,
  nextCountdownStep,
  PAUSE_BUDGET_SECONDS,
  type ResumeCountdown,
  type RunMode,
} from './runModes.ts'
import { loadScreenSettings, type ScreenSettings, storeChoice, withChoice } from './screenSettings.ts'
import { Steering } from './steering.ts'
import type { Cancel, Surroundings } from './surroundings.ts'

const modeKey = 'zorboclimb.mode'
const fullScreenKey = 'zorboclimb.full'
const splashKey = 'zorboclimb.splash'

const resultsDelayMs = 1250
const overSoundDelayMs = 380
const spentMs = 2000
const gainedMs = 2400

/** Where the game is opened. */
export interface Place {
  isBesideTest: boolean
  isInStore: boolean
  isInApp: boolean
}

/**
 * The game between its screens: which one shows, what a press does, and what each change brings with it. It draws
 * nothing and knows no element of the page.
 */
export class GameController implements Observable<GameState> {
  readonly world = new GameWorld()
  readonly hud = new HudTexts()
  readonly steering: Steering
  /** Where the lobby and the intro show the hero; none in the climb. */
  pose: PresentationPose | null = null
  /** The flight into the climb: when it began, how long it takes and the pose it began with. */
  intro: { from: PresentationPose | null; startedAt: number; lengthMs: number } | null = null
  /** When the splash began to fade: 0 without one, never while its logo stands. */
  splashFadedAt = 0
  /** The relics that circle him there. */
  relics: readonly string[] = []
  /** How near the lobby's camera has come to the hero for his wardrobe, from 0 to 1. */
  wardrobeZoom = 0
  /** When the hero changed his look in the lobby. */
  lookChangedAt = Number.NEGATIVE_INFINITY
  /** Draws the present picture, once there is something to draw on. */
  draw = () => {}
  /** Leads to the site's home. */
  openHome = () => {}
  /** Told whenever a climb begins or goes on. */
  onPlay: (() => void) | undefined

  private readonly state = createObservable<GameState>(initialGameState(loadScreenSettings()))
  private readonly timers = new Map<string, Cancel>()
  private serial = 0
  private hasPlayedAgain = false
  private isSoundUnlocked = false
  private showedSplash = false
  private isAway = false
  private isTestDone = false
  private music = ''

  private readonly around: Surroundings

  constructor(surroundings: Surroundings) {
    this.around = surroundings
    this.steering = new Steering(this.world, surroundings.page)
    this.world.onEvent = (event) => this.hear(event)
    this.world.onSpend = (carrots) => this.showSpent(carrots)
    this.world.onReward = (reward) => this.showGained(reward)
    this.world.enemySounds = (cues) => surroundings.audio.enemies(cues)
  }

  readonly view = () => this.state.view()
  readonly subscribe = (listener: () => void) => this.state.subscribe(listener)

  // The screen opens and closes.

  /** Opens the lobby. Whoever owns the wardrobe must be settled by then. */
  open(place: Place): void {
    const { clock, audio, page } = this.around
    const adventure = localStore.read(modeKey) === 'adv'
    const isFullScreen = place.isInStore || (!place.isBesideTest && localStore.read(fullScreenKey) === '1')
    this.state.change({ ...place, adventure, isFullScreen })
    this.freshWorld()
    this.setRunMode('ready')

    const wasSplashSeen = sessionStore.read(splashKey) === '1'
    sessionStore.write(splashKey, '1')
    this.showedSplash = !wasSplashSeen && !page.prefersReducedMotion()
    this.timers.set('menuTheme', startLobbyMusic(audio, !this.showedSplash, undefined, clock))
    if (this.showedSplash) {
      this.splashFadedAt = Number.POSITIVE_INFINITY
      this.state.change({ splash: 'logo' })
      this.later('splash', 2400, () => this.fadeSplash())
    }
    this.later('popups', this.showedSplash ? 8200 : 1800, () => this.state.change({ popupsAllowed: true }))
    this.playMusic()
  }

  /** The screen goes away. A run that is still played is paid. */
  close(): void {
    this.payUnfinishedRun()
    for (const cancel of this.timers.values()) cancel()
    this.timers.clear()
    if (this.showedSplash) sessionStore.remove(splashKey)
    this.splashFadedAt = 0
    this.music = ''
    this.state.set(initialGameState(this.view().settings))
    this.around.audio.playTheme(null)
    this.around.audio.silenceAll()
  }

  private fadeSplash(): void {
    if (this.view().splash !== 'logo') return
    this.splashFadedAt = this.around.clock.now()
    this.change({ splash: 'fading' })
    this.later('splash', 700, () => this.state.change({ splash: 'gone' }))
  }

  /** Brings everything with it that belongs to a change of mode. Panels stay behind in the mode they were opened in. */
  setRunMode(mode: RunMode, countdown: ResumeCountdown | null = null): void {
    const before = this.view()
    if (!countdown) this.cancel('countdown')
    this.world.hidePlatforms = mode === 'ready' || mode === 'over' || mode === 'start'
    const isTestFinished = mode === 'paused' && before.isTestFinished
    const isNew = mode !== before.mode
    this.change({ mode, countdown, isTestFinished, ...(isNew && this.withoutPanel()) })
    if (isNew) this.around.audio.setMenuActive(this.world.hidePlatforms)
  }

  // Play.

  /** Begins a run in the lobby, and goes on with a paused one. */
  pressPlay = (): void => {
    this.around.audio.unlock()
    const { mode } = this.view()
    if (mode === 'ready') this.play()
    else if (mode === 'paused') this.resume()
  }

  private play(): void {
    const { world } = this
    const { adventure } = this.view()
    this.cancel('menuTheme')
    this.fadeSplash()
    this.dress()
    world.adventure = adventure
    world.recordH = adventure ? numberOf(asRecord(loadAdventureBest()).h) : getBestHeight()
    this.steering.startRun()
    const run: RunNotes = {
      look: this.presentLook(),
      counters: newRunCounters(),
      achievementsBefore: loadAchievements(),
      countedInRun: {},
      inputs: { real: 0, fake: 0 },
      ticket: null,
    }
    world.arm()
    // The mode changes right after this, and the music with it.
    this.state.change({
      run,
      cooldownIds: [],
      pauseSeconds: PAUSE_BUDGET_SECONDS,
      asksToEnd: false,
      spent: null,
      gained: null,
      results: null,
      homecoming: null,
      ...this.cardsOfRun(),
    })
    if (adventure && world.startPicks > 0 && this.offer(drawOpeningCards(world), true)) {
      this.setRunMode('start')
      return
    }
    this.steering.lockPointer()
    this.startIntro()
  }

  private presentLook(): Appearance {
    const { skin, skins } = loadGemWallet()
    const { color, trail } = getWardrobe()
    const { adventure, settings } = this.view()
    return {
      skin: skin !== null && skins.includes(skin) ? skin : null,
      color,
      accessory: this.world.accessory,
      trail,
      relics: adventure ? this.relics : [],
      style: settings.style,
    }
  }

  startIntro(): void {
    const { clock, audio } = this.around
    const { adventure } = this.world
    this.intro = {
      from: this.pose,
      startedAt: clock.now(),
      lengthMs: this.hasPlayedAgain ? 800 : introMs,
    }
    audio.playCave(false)
    audio.playTheme(null)
    audio.setAdventure(adventure)
    audio.startMusic()
    this.setRunMode('intro')
    trackEvent(
      adventure ? 'zorbo_adventure_start' : this.hasPlayedAgain ? 'zorbo_game_restart' : 'zorbo_game_start',
    )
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
    this.steering.carryFinger()
    run.inputs = { real: 0, fake: 0 }
    this.steering.inputs = run.inputs
    this.around.takeTicket().then((ticket) => this.keepTicket(run, ticket))
    this.around.audio.sfx('jump')
    this.climb()
  }

  /** A ticket may arrive while the results are shown, or when another run is on its way. */
  private keepTicket(run: RunNotes, ticket: string | null): void {
    run.ticket = ticket
    const { results } = this.view()
    if (results?.run === run) this.state.change({ results: { ...results, ticket } })
  }

  private climb(): void {
    this.setRunMode('playing')
    this.onPlay?.()
    // Nothing runs beneath a dialog, or while nobody looks.
    const { page } = this.around
    if (this.isAway || page.isHidden() || page.hasDialog()) this.requestPause()
  }

  // Cards.

  /** Opens the card offer that the world asks for. Answers false when there is no card to take, and the climb goes on. */
  openDraft(): boolean {
    if (!this.offer(drawDraftCards(this.world), false)) {
      this.world.draftReady = false
      return false
    }
    this.setRunMode('draft')
    return true
  }

  private offer(cards: readonly CardDef[], isOpening: boolean, locked: string | null = null): boolean {
    if (cards.length === 0) return false
    const isGrimoire = this.world.grimoire && !isOpening
    const offer = {
      id: ++this.serial,
      cards,
      isGrimoire,
      locked: cards.some(({ id }) => id === locked) ? locked : null,
      takesPresses: false,
      ...offerTerms(this.world, isOpening, isGrimoire),
    }
    this.state.change({ offer })
    this.later('cards', unseenCardsMs, () => this.changeOffer({ takesPresses: true }))
    return true
  }

  private changeOffer(members: Partial<NonNullable<GameState['offer']>>): void {
    const { offer } = this.view()
    if (offer) this.state.change({ offer: { ...offer, ...members } })
  }

  pickCard = (id: string): void => {
    const { offer, run, mode, countdown } = this.view()
    if (!offer?.cards.some((card) => card.id === id) || !run || countdown) return
    const isOpening = mode === 'start'
    if (!isOpening && mode !== 'draft') return
    const { world } = this
    crmEvent('activity', { action: 'card_pick', product: id, mode: 'adventure' })
    if (offer.isGrimoire) world.grimoire = false
    world.applyCard(id)
    run.counters.picks += 1
    if (isTreasure(id)) run.counters.treasures += 1
    this.state.change({ cooldownIds: world.cooldowns().map((ring) => ring.id), ...this.cardsOfRun() })
    this.around.audio.sfx('reward')
    if (isOpening) {
      world.startPicks = Math.max(0, world.startPicks - 1)
      if (world.startPicks > 0 && this.offer(drawOpeningCards(world), true)) return
    }
    this.leaveOffer()
  }

  rerollCards = (): void => {
    const { offer, mode, countdown } = this.view()
    const { world } = this
    const isOpening = mode === 'start'
    if (!offer || offer.isGrimoire || countdown || world.rerolls <= 0) return
    if (!isOpening) {
      const coins = rerollCost(world.rerollUsed)
      if (mode !== 'draft' || world.runCoins() < coins) return
      world.spend(coins)
      crmEvent('activity', { action: 'card_reroll', coins, mode: 'adventure' })
      world.rerollUsed += 1
    }
    world.rerolls -= 1
    const cards = isOpening ? drawOpeningCards(world) : redrawCards(world, offer)
    if (this.offer(cards, isOpening, offer.locked)) return
    world.draftReady = false
    this.leaveOffer()
  }

  /** Keeps one card through the next rerolls; null lets it go. */
  lockCard = (id: string | null): void => {
    if (this.view().offer?.canLock) this.changeOffer({ locked: id })
  }

  private leaveOffer(): void {
    this.cancel('cards')
    this.state.change({ offer: null })
    this.steering.lockPointer()
    this.beginCountdown(this.view().mode === 'start' ? 'start' : 'paused')
  }

  private cardsOfRun() {
    return { cards: { ...this.world.cards }, cardOrder: [...this.world.cardOrder] }
  }

  // Pauses.

  /** Pauses while the run has pause time left. */
  requestPause = (): void => {
    if (this.view().pauseSeconds > 0) this.forcePause()
  }

  /** Pauses whatever is left: the player cannot play on. */
  forcePause(isTestFinished = false): void {
    if (this.view().mode !== 'playing' || this.world.over) return
    this.state.change({ isTestFinished })
    this.setRunMode('paused')
  }

  private resume(): void {
    if (this.view().countdown || this.world.over) return
    if (this.view().isTestFinished) trackEvent('zorbo_test_completed_continue')
    this.state.change({ isTestFinished: false })
    this.steering.lockPointer()
    this.beginCountdown()
  }

  /** Resumes by a key, where a button would be seen to do so. */
  resumeByKey(): boolean {
    const { mode, countdown, isTestFinished } = this.view()
    if (mode !== 'paused' || countdown || isTestFinished || this.world.over) return false
    this.pressPlay()
    return true
  }

  beginCountdown(mode: 'paused' | 'start' = 'paused'): void {
    this.setRunMode(mode, 'ready')
    this.later('countdown', countdownStepMs, () => this.stepCountdown())
  }

  private stepCountdown(): void {
    const { countdown } = this.view()
    const next = countdown && nextCountdownStep(countdown)
    if (!next) {
      this.finishCountdown()
      return
    }
    this.change({ countdown: next })
    this.around.audio.sfx('ui')
    this.later('countdown', countdownStepMs, () => this.stepCountdown())
  }

  private finishCountdown(): void {
    const isOpening = this.view().mode === 'start'
    this.steering.reanchor()
    if (isOpening) {
      this.steering.carryFinger()
      this.startIntro()
    } else {
      this.climb()
    }
  }

  /** The player took his pointer back. */
  pointerReleased(): void {
    this.steering.reanchor()
    const { mode, countdown } = this.view()
    if (mode === 'paused' && countdown) this.setRunMode('paused')
    else this.forcePause()
  }

  /** The budget runs while nothing but the player holds the run. */
  private watchPauseClock(): void {
    const { mode, countdown, isTestFinished } = this.view()
    const runs = mode === 'paused' && !countdown && !isTestFinished && !this.world.over
    if (!runs) this.cancel('pauseClock')
    else if (!this.timers.has('pauseClock')) this.later('pauseClock', 1000, () => this.countPause())
  }

  private countPause(): void {
    const pauseSeconds = Math.max(0, this.view().pauseSeconds - 1)
    this.change({ pauseSeconds })
    if (pauseSeconds === 0) this.beginCountdown()
  }

  /** The page was left for another window or tab. */
  leavePage(): void {
    this.isAway = true
    this.forcePause()
  }

  /** The window has the focus, or was pressed: somebody is here. */
  comeBack(): void {
    this.isAway = false
  }

  setTestDone(isDone: boolean): void {
    const isNews = isDone && !this.isTestDone
    this.isTestDone = isDone
    if (isNews) this.forcePause(true)
  }

  // The end of a run.

  askToEndRun = (): void => this.state.change({ asksToEnd: true })
  keepRun = (): void => this.state.change({ asksToEnd: false })

  endRun = (): void => {
    this.keepRun()
    if (this.view().mode !== 'paused' || this.world.over) return
    this.world.over = true
    this.hear('over')
  }

  private finishRun(run: RunNotes): void {
    const { audio, settleRun } = this.around
    audio.stopMusic()
    audio.carrotSplash(this.world.splashK)
    // Whatever goes wrong with the results, the next run is near.
    this.later('results', resultsDelayMs, () =>
      this.view().results ? this.setRunMode('over') : this.playAgain(),
    )
    this.change({ hasRunEnded: true })
    this.state.change({ results: settleRun(this.world, run) })
  }

  /** A run that ends with its screen is paid like any other. */
  private payUnfinishedRun(): void {
    const { mode, run } = this.view()
    if (!run || this.world.over || !['playing', 'draft', 'paused'].includes(mode)) return
    this.world.over = true
    this.around.settleRun(this.world, run)
  }

  /** Closes what is told first of a run's results: the goals, then the achievements, then the season pass. */
  closeNews = (news: 'goals' | 'journey' | 'pass'): void => {
    const { results } = this.view()
    if (!results) return
    // Claimed goals may have earned achievements.
    const journey = news === 'goals' ? this.around.journeySince(results.run) : results.journey
    this.change({ results: { ...results, journey, [news]: null } })
  }

  /** The ranking took the run. An answer that comes after its results card changes nothing. */
  placeRun = (run: RunNotes, placement: RankPlacement): void => {
    const { results, mode, homecoming, panel } = this.view()
    if (results?.run !== run || mode !== 'over' || homecoming) return
    this.state.change({ results: { ...results, placement } })
    if (!panel) this.openPanel('ranking')
  }

  pressPlayAgain = (): void => {
    if (this.view().mode !== 'over' || this.view().homecoming) return
    this.around.audio.sfx('ui')
    this.state.change({ homecoming: 'leaving' })
    this.later('homecoming', 220, () => {
      this.playAgain()
      this.state.change({ homecoming: 'arriving' })
      this.later('homecoming', 400, () => this.state.change({ homecoming: null }))
    })
  }

  playAgain(): void {
    this.hasPlayedAgain = true
    this.freshWorld()
    this.setRunMode('ready')
  }

  private freshWorld(): void {
    this.world.adventure = this.view().adventure
    this.world.reset()
    this.dress()
    this.draw()
  }

  // The lobby.

  switchGameMode = (adventure: boolean): void => {
    if (adventure === this.view().adventure) return
    localStore.write(modeKey, adventure ? 'adv' : 'classic')
    this.around.audio.sfx('ui')
    this.state.change({ adventure })
    if (this.view().mode === 'ready') this.freshWorld()
  }

  openPanel = (panel: Panel, season: string | null = null): void => {
    const { mode, countdown } = this.view()
    const isOfPause = panel === 'achievements' || panel === 'deck'
    const mayOpen = mode === 'paused' ? isOfPause && !countdown : mode === 'ready' || mode === 'over'
    if (!mayOpen) return
    if (panel === 'achievements') this.around.recordOwnership()
    this.change({ ...this.withoutPanel(panel), panel, focusedSeason: season })
  }

  closePanel = (): void => this.change(this.withoutPanel())

  /** What the shop sold is counted and put on as soon as it closes, whichever way that is. */
  private withoutPanel(next: Panel | null = null) {
    if (this.view().panel === 'shop' && next !== 'shop') {
      this.around.recordOwnership()
      this.refreshProgress()
    }
    return { panel: null, focusedSeason: null }
  }

  /** The dock's buttons. The middle one closes whatever is open. */
  pressDock = (button: 'shop' | 'achievements' | 'play' | 'wardrobe' | 'ranking'): void => {
    this.around.page.closeOtherPanels()
    this.around.audio.sfx('ui')
    if (button === 'play') this.closePanel()
    else this.openPanel(button)
  }

  setActivePopup = (popup: 'season' | 'pass', isActive: boolean): void => {
    const { activePopup } = this.view()
    if (isActive) this.state.change({ activePopup: popup })
    else if (activePopup === popup) this.state.change({ activePopup: null })
  }

  /** Shows what is stored now. Many changes at once are drawn once. */
  refreshProgress = (): void => {
    if (this.timers.has('refresh')) return
    const cancel = this.around.clock.onFrame(() => {
      this.timers.delete('refresh')
      initSkinAndFur()
      this.dress()
      this.draw()
    })
    this.timers.set('refresh', cancel)
  }

  /** The hero put something else on. In the lobby he hops for it. */
  changeLook(): void {
    if (this.view().mode !== 'ready') return
    this.lookChangedAt = this.around.clock.now()
    this.world.trailPts.length = 0
    this.refreshProgress()
  }

  private dress(): void {
    const { equipped, trail } = getWardrobe()
    this.world.accessory = equipped
    this.world.trail = trail
    this.relics = activeRelics()
  }

  // Settings, full screen and the way out.

  /** What the player chooses by hand is no longer chosen for him. */
  chooseSettings = (choice: Partial<ScreenSettings>): void => {
    const isByHand =
      choice.format !== undefined || choice.resolution !== undefined || choice.performance !== undefined
    this.applySettings(isByHand ? { automatic: false, ...choice } : choice)
  }

  applySettings(choice: Partial<ScreenSettings>): void {
    storeChoice(choice)
    this.state.change({ settings: withChoice(this.view().settings, choice) })
  }

  setFullScreen = (isFullScreen: boolean): void => {
    // Beside a speed test the game never starts in full screen, so nothing is kept for the next time.
    if (!this.view().isBesideTest) localStore.write(fullScreenKey, isFullScreen ? '1' : '0')
    this.state.change({ isFullScreen })
  }

  exitGame = (): void => {
    const { isInStore, isFullScreen } = this.view()
    this.around.audio.sfx('ui')
    if (isInStore) {
      this.leaveToStore()
      this.around.page.openStore()
    } else if (isFullScreen) {
      this.setFullScreen(false)
    } else {
      this.openHome()
    }
  }

  /** Ends everything before the page gives way to the store's. */
  leaveToStore = (): void => {
    this.payUnfinishedRun()
    for (const timer of ['results', 'homecoming', 'overSound', 'cards']) this.cancel(timer)
    this.pose = null
    this.intro = null
    this.state.change({ offer: null, homecoming: null, results: null })
    this.freshWorld()
    this.setRunMode('ready')
    this.around.audio.playTheme(null)
    this.around.page.tellStoreItCloses()
  }

  // Sound, and what the world tells.

  /** The first press on the game lets the browser play sound. */
  unlockSound(): void {
    if (this.isSoundUnlocked) return
    this.isSoundUnlocked = true
    this.around.audio.unlock()
    this.playMusic()
  }

  /** Plays what belongs to the present state, after something else has played. */
  askForMusic = (): void => {
    this.music = ''
    this.playMusic()
  }

  private playMusic(): void {
    const { audio } = this.around
    const { mode, splash, panel, results } = this.view()
    if (mode === 'ready' || mode === 'over') {
      if (splash === 'logo') return
      const theme = panel === 'shop' ? 'shop' : mode === 'over' ? 'goals' : 'menu'
      const news = [results?.goals, results?.journey].map(Boolean)
      if (this.isOtherMusic([theme, this.isSoundUnlocked, news].join())) audio.playTheme(theme)
    } else if (!this.world.over && this.isOtherMusic(mode)) {
      if (mode === 'playing') {
        audio.playTheme(null)
        audio.setAdventure(this.world.adventure)
        audio.playCave(false)
        audio.startMusic()
      } else if (mode === 'paused') {
        audio.pauseMusic()
      } else if (mode !== 'intro') {
        audio.playCave(true)
      }
    }
  }

  private isOtherMusic(music: string): boolean {
    const isOther = music !== this.music
    this.music = music
    return isOther
  }

  private hear(event: WorldEvent): void {
    const { run } = this.view()
    if (!run) return
    const { counters } = run
    if (event === 'perfect') counters.streak = Math.max(counters.streak, ++counters.chain)
    if (event === 'land' || event === 'hit') counters.chain = 0
    if (event === 'fever') counters.fever += 1
    if (event === 'hit') counters.hits += 1

    const { audio, haptic } = this.around
    if (event === 'over') this.later('overSound', overSoundDelayMs, () => audio.sfx('over'))
    else if (event === 'record') audio.sfx('milestone')
    else if (event === 'fever') audio.sfx('reward')
    else if (event !== 'land') audio.sfx(event)
    haptic(event)
    if (event === 'over') this.finishRun(run)
  }

  private showSpent(carrots: number): void {
    const { adventure } = this.world
    crmEvent('activity', {
      action: 'run_spend',
      coins: carrots,
      mode: adventure ? 'adventure' : 'classic',
    })
    if (adventure) this.hud.write('carrots', this.world.runCoins().toLocaleString())
    this.state.change({ spent: { id: ++this.serial, amount: carrots } })
    this.later('spent', spentMs, () => this.state.change({ spent: null }))
  }

  private showGained(reward: RunReward): void {
    this.state.change({ gained: { id: ++this.serial, amount: reward } })
    this.later('gained', gainedMs, () => this.state.change({ gained: null }))
  }

  // Changes and timers.

  private change(members: Partial<GameState>): void {
    this.state.change(members)
    this.watchPauseClock()
    this.playMusic()
  }

  private later(name: string, ms: number, action: () => void): void {
    this.cancel(name)
    const run = () => {
      this.timers.delete(name)
      action()
    }
    this.timers.set(name, this.around.clock.after(ms, run))
  }

  private cancel(name: string): void {
    this.timers.get(name)?.()
    this.timers.delete(name)
  }
}
