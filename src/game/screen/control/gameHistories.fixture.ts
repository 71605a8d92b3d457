/*
 * Drives a real `GameController` through random steps against a simulated clock, page, sound and
 * network, and reports the first rule that it breaks. `playHistory` builds one `SimulatedGame` per
 * history, lets it take the steps one by one, and asks for a fault after each. Most steps first
 * check what `getVisibleParts` shows, so that they press only what a player could press. Some
 * rules can be checked only at the moment something happens; those checks store their finding in
 * `problem`, which `fault` returns first. Simulated time passes only in `SimulatedClock.advance`.
 */
import type { Sequencer } from '#game/audio/sequencer.ts'
import { Soundtrack } from '#game/audio/soundtrack.ts'
import type { Play, Step } from '#game/model/histories.fixture.ts'
import { currentSeason } from '#game/model/pass/seasons.ts'
import { seededRandom } from '#game/model/seededRandom.ts'
import type { Cancel, Clock, GameAudio, GamePage } from './environment.ts'
import { GameController } from './gameController.ts'
import { createGameElements } from './gameElements.ts'
import type { Panel, RunNotes, RunResults } from './gameState.ts'
import type { LobbyPopup } from './lobbyPopups.ts'
import { PlayerInput } from './playerInput.ts'
import { runAnimationLoops } from './runAnimationLoops.ts'
import { getVisibleParts } from './visibleParts.ts'

/** Plays a history, which is a sequence of random steps. Resolves with the first fault, if any. */
export const playHistory: Play = async (steps, seed) => {
  // Replaced before the game is built, because its constructor and `pay` already draw random
  // numbers. The replacement is global, so histories must run one after another: two overlapping
  // ones would draw from each other's numbers.
  const random = Math.random
  Math.random = seededRandom(seed)
  const simulation = new SimulatedGame()
  try {
    for (const [index, step] of steps.entries()) {
      await simulation.take(step)
      const fault = simulation.fault()
      if (fault) return `${fault} after step ${index + 1}, ${step.what}`
    }
    // A history without a fault must also leave the game in a state that leads to a climb. A dead
    // end counts as a fault.
    return await simulation.playUntilClimbing()
  } catch (error) {
    // An exception is a fault too, and some steps throw one on purpose.
    return String(error instanceof Error ? error.stack : error)
  } finally {
    // Runs after a fault or an exception as well, so that nothing of this history carries over
    // into the next.
    simulation.game.close()
    Math.random = random
  }
}

/** The game with a simulated clock, page and network, controlled by the random steps. */
export class SimulatedGame {
  readonly clock = new SimulatedClock()
  readonly page = new SimulatedPage()
  readonly sound = createSilentAudio()
  /**
   * How often each run was settled. The keys are the run objects themselves, in the order they
   * were first paid.
   */
  readonly payments = new Map<RunNotes, number>()
  /**
   * Ticket requests without an answer yet, oldest first. One that no step answers stays pending,
   * like a ticket that never arrives.
   */
  readonly tickets: ((ticket: string | null) => void)[] = []
  readonly game: GameController
  readonly input: PlayerInput
  private stop: Cancel
  /**
   * Runs that the player has left. From then on, `fault` demands that each was paid exactly once.
   */
  private oldRuns: RunNotes[] = []
  /**
   * Never reset, so a finding from the middle of a step is still there when the step is over.
   */
  problem: string | undefined
  mouseX = 200
  /**
   * The last run in which the mouse moved without pointer lock. `moveMouse` exempts only the first
   * such move of a run.
   */
  private mousedRun: RunNotes | null = null
  private touchX = 200
  private isTouching = false
  /**
   * While this is true, `wrongMusic` accepts any music. `take` clears it when a later step changes
   * the mode or closes the screen.
   */
  private hasLeftToStore = false
  /** The pop-ups that have something new to show. */
  readonly news = new Set<LobbyPopup>(['season', 'pass', 'daily'])
  /**
   * The pop-up at the previous state change, for telling a newly opened one from one that was
   * already there.
   */
  private popup: LobbyPopup | null = null

  constructor() {
    const { clock, page, sound } = this
    const environment = {
      clock,
      page,
      audio: sound.audio,
      // Settles the run at once. Tickets, in contrast, wait for a step.
      settleRun: (_: unknown, run: RunNotes) => this.pay(run),
      achievementProgressSince: () => [],
      isDue: (popup: LobbyPopup) => this.news.has(popup),
      dismissDailyReward: () => void this.news.delete('daily'),
      recordOwnership() {},
      takeTicket: () => new Promise<string | null>((resolve) => this.tickets.push(resolve)),
      haptic() {},
    }
    this.game = new GameController(environment)
    // Subscribed before the screen opens, so that a pop-up shown during opening is checked too.
    this.game.subscribe(() => this.checkPopups())
    this.input = new PlayerInput(this.game, page, clock)
    this.stop = runAnimationLoops(this.game, this.picture(), createGameElements(), environment)
    this.open(0)
    this.game.switchGameMode(Math.random() < 0.7)
  }

  async take({ what, n }: Step): Promise<void> {
    const before = this.game.view().mode
    this.act(what, n)
    // Lets promises that the step has resolved continue, such as an answered ticket, before the
    // mode is compared and faults are looked for.
    await null
    if (what === 'leave to store') this.hasLeftToStore = true
    else if (before !== this.game.view().mode || what === 'close the screen') this.hasLeftToStore = false
  }

  act(what: string, n = 0): void {
    // Ignores unknown names, so a misspelled step in a written history does nothing instead of
    // failing.
    steps[what]?.call(this, n)
  }

  fault(): string | undefined {
    const { game, page, problem } = this
    const { mode, countdown, pauseSeconds, results, run, offer } = game.view()
    if (problem) return problem
    const runs = mode === 'playing' && !game.world.over
    // A climb may go on without the player only once its pause time is used up, so nothing is
    // checked at `pauseSeconds` 0.
    if (runs && pauseSeconds > 0 && (page.hidden || page.dialog || page.away)) return 'runs unattended'
    if (mode === 'over' && !results) return 'has no results'
    // In `start` mode, the cards may be missing while a countdown runs.
    if ((mode === 'draft' || (mode === 'start' && !countdown)) && !offer?.cards.length) return 'has no cards'
    if (page.locked && !['playing', 'intro'].includes(mode) && !countdown) return 'keeps the pointer'
    const paid = run ? (this.payments.get(run) ?? 0) : 0
    if (paid > 1) return 'pays twice'
    if (mode === 'over' && paid !== 1) return 'does not pay'
    // The payment is due as soon as the world is over, even if the mode is still `playing`.
    // `Number` turns the flag into the expected count: 0 during the climb, 1 after the fall.
    if (mode === 'playing' && paid !== Number(game.world.over)) return 'pays at the wrong time'
    for (const old of this.oldRuns) if (this.payments.get(old) !== 1) return 'forgot to pay'
    return this.wrongMusic()
  }

  /** Checks that pop-ups open one at a time, and only over the idle lobby. */
  private checkPopups(): void {
    // Runs at every state change, so it also notices a pop-up that opens and closes within one
    // step.
    const { popup, mode, panel, hasRunEnded } = this.game.view()
    if (popup && (mode !== 'ready' || panel)) this.problem = `shows ${popup} over ${panel ?? mode}`
    // A change from `season` to `pass` counts as new too. It is then reported, because
    // `this.popup` still holds `season`.
    const isNew = popup !== null && popup !== this.popup
    const { dialog, measures, hidden, inSight } = this.page
    if (isNew && (this.popup || dialog || measures || hidden || !inSight))
      this.problem = `opens ${popup} at the wrong time`
    // Only the daily rewards may open once a run has ended.
    if (isNew && popup !== 'daily' && hasRunEnded) this.problem = `opens ${popup} after a run`
    this.popup = popup
  }

  /** Dismisses the open pop-up permanently. */
  dismissPopup(): void {
    const { popup } = this.game.view()
    if (!popup) return
    // Removed first, because `isDue` reads `news`: when the game closes the pop-up, it is no
    // longer due.
    this.news.delete(popup)
    this.game.popups.close(popup)
  }

  private wrongMusic(): string | undefined {
    const { mode, panel, splash } = this.game.view()
    // No particular music is expected in these moments. The last condition covers the time between
    // the hero's fall and the results.
    if (
      this.hasLeftToStore ||
      this.page.dialog ||
      splash === 'logo' ||
      (this.game.world.over && mode !== 'over')
    )
      return
    // The shop's theme takes precedence over the results' theme. Other panels leave the music as
    // it is.
    const menu = panel === 'shop' ? 'shop' : mode === 'over' ? 'goals' : 'menu'
    const expected = {
      ready: menu,
      over: menu,
      start: 'cave',
      draft: 'cave',
      intro: 'run',
      playing: 'run',
      paused: 'none',
    }[mode]
    const heard = this.sound.heard()
    if (heard !== expected) return `plays ${heard} in ${mode} instead of ${expected}`
  }

  /**
   * Closes whatever is open and presses Play until a climb is running. Returns what went wrong, such as no climb after
   * 40 steps.
   */
  async playUntilClimbing(): Promise<string | undefined> {
    const { game, page } = this
    // A hidden page or an open dialog would hold the game up, so both are cleared before the first
    // try.
    this.show()
    page.dialog = false
    for (let tries = 0; tries < 40; tries++) {
      const { mode, offer } = game.view()
      const shown = getVisibleParts(game.view())
      if (mode === 'playing' && !game.world.over) return
      // Deals with what lies on top first: pop-up, panel, dialog after the run, and only then the
      // results, the pause card or the cards.
      if (game.view().popup) this.dismissPopup()
      else if (game.view().panel) game.closePanel()
      else if (shown.afterRun) game.closeAfterRunDialog(shown.afterRun)
      else if (shown.results) game.pressPlayAgain()
      else if (shown.pause === 'card' || mode === 'ready') game.pressPlay()
      else if (shown.draft || shown.openingPicks) game.cards.pick(offer!.cards[0]!.id)
      await null
      // Lets fades, countdowns and the delay before cards take presses pass. 40 tries make up 24
      // simulated seconds.
      this.clock.advance(600)
      const fault = this.fault()
      if (fault) return `${fault} while waiting`
    }
    return `gets stuck in ${game.view().mode}`
  }

  open(n: number): void {
    // For example, 0.8 opens the game beside a speed test, 0.45 opens it in a store, and 0 does
    // neither. No value does both.
    this.game.open({ isBesideTest: n > 0.7, isInStore: n > 0.4 && n < 0.5, isInApp: false })
    // Without a splash, the lobby's music starts after a moment. Waits for it, because `wrongMusic` expects it.
    if (this.game.view().splash === 'gone') this.clock.advance(100)
  }

  reopen(n: number): void {
    // Recorded before closing, while the view still describes the run. The controller, payments
    // and open ticket requests survive, so an answer can arrive after the screen was reopened. The
    // loops and elements are new.
    this.recordRun()
    this.game.close()
    this.stop()
    this.page.locked = false
    this.stop = runAnimationLoops(this.game, this.picture(), createGameElements(), {
      clock: this.clock,
      page: this.page,
      audio: this.sound.audio,
    })
    this.open(n)
  }

  /** Remembers the run that the player is leaving, to check later that it was paid out. */
  recordRun(): void {
    const { run, mode } = this.game.view()
    // A run that is left in `start` or `intro` isn't recorded, so nothing demands a payment for
    // it.
    if (run && ['playing', 'paused', 'draft', 'over'].includes(mode)) this.oldRuns.push(run)
  }

  show(): void {
    this.page.hidden = false
    this.page.away = false
    this.game.pauses.handlePlayerReturned()
  }

  key(key: string, properties: Partial<KeyboardEvent> = {}): void {
    const { game, page } = this
    const { mode, pauseSeconds } = game.view()
    // Decided before the key is sent, because the key itself changes the mode.
    const pauses =
      (key === 'p' || key === 'Escape') && mode === 'playing' && pauseSeconds > 0 && !game.world.over
    if (page.hidden) return
    page.away = false
    // Called while the dialog is still open, since Escape closes it just below.
    this.input.recordOpenDialog()
    // An open dialog receives the key instead of the game, and closes on Escape.
    const isInDialog = page.dialog || game.view().popup !== null
    if (key === 'Escape') page.dialog = false
    const event = {
      key,
      repeat: false,
      isTrusted: true,
      ctrlKey: false,
      altKey: false,
      metaKey: false,
      preventDefault() {},
    }
    this.input.keyDown({ ...event, ...properties }, isInDialog, false)
    // A repeated key is exempt, because holding a key down needn't pause the game.
    if (pauses && !isInDialog && !properties.repeat && game.view().mode !== 'paused')
      this.problem = 'cannot be paused'
  }

  moveMouse(x: number): void {
    const { world } = this.game
    const before = world.targetX
    // Without pointer lock, a run's first mouse move may shift the hero by any distance, because it brings him to the
    // pointer.
    const { run, mode } = this.game.view()
    // Must be read before the next line records this run.
    const isFirst = this.mousedRun !== run
    if (mode === 'playing' && !world.locked && !this.page.locked) this.mousedRun = run
    const way = Math.abs(x - this.mouseX)
    this.input.mouseMove(pointer('mouse', 1, x, x - this.mouseX))
    this.mouseX = x
    // The hero may move as far as the mouse did, converted from pixels to world units. With a
    // canvas 360 px wide and a world 720 wide, 10 px allow 20.01; the last bit absorbs rounding.
    const limit = (way / this.page.box.width) * world.worldWidth + 0.01
    if (!isFirst && Math.abs(world.targetX - before) > limit) {
      this.problem = `moves the hero by ${Math.round(world.targetX - before)} for ${Math.round(way)} px of the mouse`
    }
  }

  touch(what: 'press' | 'move' | 'lift', x = this.touchX): void {
    const { world } = this.game
    if (what === 'press') this.isTouching = true
    // A move or lift without a finger on the screen is ignored, so these steps can come in any
    // order.
    if (!this.isTouching) return
    const before = world.targetX
    const way = Math.abs(x - this.touchX)
    const event = pointer('touch', 7, x, 0)
    if (what === 'press') this.input.press(event, 'picture')
    if (what === 'move') this.input.touchMove(event)
    if (what === 'lift') this.input.lift(event)
    if (what === 'lift') this.isTouching = false
    this.touchX = x
    // A finger may move the hero up to 1.3 times as far as it travels. With canvas and world both
    // 360 wide, 100 px allow 130.01.
    const limit = (way / this.page.box.width) * world.worldWidth * 1.3 + 0.01
    const jump = Math.abs(world.targetX - before)
    // When a finger takes over from the keys, the game stops the hero by moving his target to where he is. That jump is
    // allowed too.
    const hold = Math.abs(world.bx - before) + 0.01
    if (this.game.view().mode === 'playing' && jump > Math.max(limit, hold)) {
      this.problem = `moves the hero by ${Math.round(jump)} for ${Math.round(way)} px of the finger`
    }
  }

  private pay(run: RunNotes): RunResults {
    // Counts instead of setting a flag, so that `fault` can tell a second payment from the first.
    this.payments.set(run, (this.payments.get(run) ?? 0) + 1)
    const { stats, gems } = this.game.world
    // About three in ten runs bring goals and pass progress, so that the dialogs after a run get
    // their turn.
    const news = Math.random() < 0.3
    return {
      run,
      stats,
      gems,
      earned: 0,
      stars: 0,
      isRefused: false,
      isBestStreak: false,
      isBestHeight: false,
      isBestScore: false,
      metresShort: 0,
      bestHeight: 0,
      cards: null,
      ticket: run.ticket,
      placement: null,
      wasPlaced: false,
      journey: null,
      goals: news ? { done: [], near: [], show: true, grand: [], look: run.look } : null,
      pass: news
        ? {
            seasonId: currentSeason().id,
            beforeXp: 0,
            afterXp: 1,
            beforeLevel: 0,
            afterLevel: 0,
            gained: 1,
            unlocked: [],
          }
        : null,
    }
  }

  private picture() {
    return { draw() {}, fit() {}, pixelRatioCap: 2, layouts: 0 }
  }
}

function pointer(pointerType: string, pointerId: number, clientX: number, movementX: number) {
  return { pointerType, pointerId, clientX, movementX, isTrusted: true }
}

type StepAction = (this: SimulatedGame, n: number) => void

const panels: readonly Panel[] = ['shop', 'achievements', 'ranking', 'cards', 'pass', 'wardrobe', 'deck']
const dock = ['shop', 'achievements', 'play', 'wardrobe', 'ranking'] as const

/**
 * Picks an item by a fraction from 0 to just below 1. Among the seven panels, 0.5 gives index 3,
 * `cards`. A fraction of 1 would be past the end.
 */
function one<T>(list: readonly T[], n: number): T {
  return list[Math.floor(n * list.length)]!
}

/**
 * What each step does, by name. Written histories refer to these names and numbers, so renaming a
 * step or moving a threshold changes what they replay. The actions use `this`, so they must be
 * called through `act`.
 */
const steps: Record<string, StepAction> = {
  'wait a moment'(n) {
    this.clock.advance(n * 300)
  },
  wait(n) {
    this.clock.advance(300 + n * 3000)
  },
  'wait long'(n) {
    // One in ten waits lasts just over five minutes. The others take up to ten seconds: 0.5 waits
    // for 5000 ms.
    this.clock.advance(n < 0.1 ? 301_000 : n * 10_000)
  },
  'press play'() {
    const { mode, popup } = this.game.view()
    const shown = getVisibleParts(this.game.view())
    if (this.page.dialog || popup || (mode !== 'ready' && shown.pause !== 'card')) return
    if (mode === 'ready' && !shown.playButton) return
    this.game.pressPlay()
  },
  'press pause'() {
    if (getVisibleParts(this.game.view()).pauseButton) this.game.pauses.request()
  },
  'press play again'() {
    const shown = getVisibleParts(this.game.view())
    if (shown.results && shown.resultsVisible && !shown.afterRun) this.game.pressPlayAgain()
  },
  'end run'(n) {
    if (getVisibleParts(this.game.view()).pause !== 'card') return
    this.game.askToEndRun()
    // 0.2 keeps the run and 0.5 ends it, while 0.95 leaves the question open for the steps that
    // follow.
    if (n < 0.3) this.game.keepRun()
    else if (n < 0.9) this.game.endRun()
  },
  'pick a card'(n) {
    const shown = getVisibleParts(this.game.view())
    const { offer } = this.game.view()
    if ((shown.draft || shown.openingPicks) && offer) this.game.cards.pick(one(offer.cards, n).id)
  },
  'change cards'() {
    const shown = getVisibleParts(this.game.view())
    if (shown.draft || shown.openingPicks) this.game.cards.reroll()
  },
  'lock a card'(n) {
    const { offer } = this.game.view()
    // Below 0.2, removes the lock. Otherwise the same number picks the card: of three cards, 0.5
    // locks the second.
    if (offer) this.game.cards.lock(n < 0.2 ? null : one(offer.cards, n).id)
  },
  'choose the mode'(n) {
    if (this.game.view().mode === 'ready') this.game.switchGameMode(n < 0.7)
  },
  'open a panel'(n) {
    this.game.openPanel(one(panels, n))
  },
  'press the dock'(n) {
    if (this.game.view().mode === 'ready') this.game.pressDock(one(dock, n))
  },
  'close the panel'() {
    this.game.closePanel()
  },
  'close the dialog after the run'() {
    const { afterRun } = getVisibleParts(this.game.view())
    if (afterRun) this.game.closeAfterRunDialog(afterRun)
  },
  'open settings'() {
    if (getVisibleParts(this.game.view()).rightControlsVisible && !this.game.view().popup) {
      this.page.dialog = true
      this.game.pauses.request()
    }
  },
  'close settings'(n) {
    if (!this.page.dialog) return
    this.page.dialog = false
    // In the other half, the music must be right without this call, because `wrongMusic` checks it
    // again once the dialog is closed.
    if (n < 0.5) this.game.restoreMusic()
  },
  'put the pop-up off'() {
    this.dismissPopup()
  },
  'follow the pop-up'() {
    const { popup } = this.game.view()
    // Following the daily rewards leads to no panel.
    if (popup === 'season' || popup === 'pass') this.game.openPanel(popup === 'season' ? 'shop' : 'pass')
  },
  'ask for the daily rewards'() {
    const { popup } = this.game.view()
    const { hidden, dialog, measures, inSight } = this.page
    // The conditions under which `checkPopups` would object to a new pop-up. When none applies,
    // the daily rewards must open at once.
    if (hidden || dialog || measures || !inSight || popup || !getVisibleParts(this.game.view()).lobbyPills)
      return
    this.game.popups.openDaily()
    if (this.game.view().popup !== 'daily') this.problem = 'does not open the daily rewards'
  },
  'have news'(n) {
    this.news.add(one(['season', 'pass', 'daily'], n))
  },
  'scroll the page'(n) {
    this.page.inSight = n < 0.7
  },
  'measure the line'(n) {
    this.page.measures = n < 0.5
  },
  'press p'(n) {
    this.key('p', { repeat: n < 0.1 })
  },
  'press escape'() {
    // Simulates the browser, which releases a locked pointer on Escape.
    if (this.page.locked) {
      this.page.locked = false
      // Reported before the key. If this alone pauses the game, `key` finds it paused and no
      // longer demands that Escape does so.
      this.input.checkPointerLock()
    }
    this.key('Escape')
  },
  'press an arrow'(n) {
    this.key(n < 0.5 ? 'ArrowLeft' : 'ArrowRight', { ctrlKey: n > 0.9 })
  },
  'release an arrow'(n) {
    this.input.keyUp({ key: n < 0.5 ? 'ArrowLeft' : 'ArrowRight' })
  },
  'move the mouse'(n) {
    if (!this.page.hidden) this.moveMouse(n * 800)
  },
  'nudge the mouse'(n) {
    // Moves by a single pixel, for which `moveMouse` allows hardly any distance, so even a small
    // jump of the hero is noticed.
    if (!this.page.hidden) this.moveMouse(Math.min(790, Math.max(5, this.mouseX + (n < 0.5 ? -1 : 1))))
  },
  'press the mouse'() {
    this.page.away = false
    this.input.press(pointer('mouse', 1, this.mouseX, 0), 'picture')
  },
  'leave with the mouse'() {
    this.input.mouseLeave()
  },
  'touch down'(n) {
    this.page.away = false
    this.touch('press', 100 + n * 300)
  },
  'touch move'(n) {
    this.touch('move', 100 + n * 300)
  },
  'touch up'() {
    this.touch('lift')
  },
  'answer the lock'(n) {
    this.page.answerLockRequest(n < 0.7)
    this.input.checkPointerLock()
  },
  'lose the lock'() {
    this.page.locked = false
    this.input.checkPointerLock()
  },
  'hide the page'() {
    this.page.hidden = true
    this.game.pauses.force()
  },
  'show the page'() {
    this.show()
  },
  'load another page'() {
    this.page.hidden = true
    this.game.endRun()
    const isClimb = ['playing', 'draft', 'paused'].includes(this.game.view().mode)
    // Closing the page must end a climb at once, because no later step may get the chance.
    if (isClimb && !this.game.world.over) this.problem = 'loses the run when the page closes'
  },
  'leave the window'() {
    this.page.away = true
    this.game.pauses.handlePlayerLeft()
  },
  'answer a ticket'(n) {
    this.tickets.shift()?.(n < 0.5 ? 'ticket' : null)
  },
  'answer the ranking'(n) {
    const { run } = this.game.view()
    // From 0.5, answers for the run that was paid first, which may be long over.
    const asked = n < 0.5 ? run : this.payments.keys().next().value
    if (!asked) return
    const before = this.game.view()
    this.game.showPlacement(asked, { id: 'x', pos: 1, adv: before.adventure })
    // An unchanged state object means that the game ignored the answer, which is fine for any run.
    if (this.game.view() === before) return
    if (asked !== run) throw new Error('accepts the ranking of another run')
    if (this.page.dialog) throw new Error('opens the ranking under a dialog')
  },
  'turn the screen'(n) {
    // The world and the canvas change independently: 0.4 gives a world of 360 on a canvas of 400
    // px, 0.8 a world of 1080 on 600 px.
    this.game.world.setWorldWidth(n < 0.5 ? 360 : 360 + n * 900)
    this.page.box = { left: n * 100, width: 200 + n * 500 }
  },
  fall() {
    const { world } = this.game
    if (this.game.view().mode !== 'playing' || world.over) return
    // Set before the event, so that its handler finds a world that is already over.
    world.over = true
    world.onEvent?.('over')
  },
  'reach a draft'() {
    const { world } = this.game
    if (this.game.view().mode === 'playing' && world.adventure && !world.over) world.draftReady = true
  },
  'get rich'() {
    // Pays for changing cards, which would otherwise rarely be affordable.
    this.game.world.bonusCoins += 1000
    this.game.world.rerolls += 1
  },
  'find a grimoire'() {
    if (this.game.view().mode === 'playing') this.game.world.grimoire = true
  },
  'finish the test'(n) {
    this.game.pauses.setTestDone(n < 0.6)
  },
  'leave to store'() {
    this.recordRun()
    this.game.leaveToStore()
  },
  'full screen'(n) {
    this.game.setFullScreen(n < 0.5)
  },
  'close the screen'(n) {
    this.reopen(n)
  },
}
/** Steps that lead to a climb are more frequent, so that most random sequences include one. */
const defaultWeights = {
  wait: 25,
  'press play': 20,
  'pick a card': 15,
  'reach a draft': 8,
  'close settings': 8,
  'show the page': 8,
}
/**
 * Lists every step once, plus its extra entries: `wait` appears 26 times, `fall` once.
 */
export const stepNames: readonly string[] = [
  ...Object.keys(steps),
  ...Object.entries(defaultWeights).flatMap(([name, count]) => Array<string>(count).fill(name)),
]

export class SimulatedClock implements Clock {
  /** Milliseconds per frame. Ten frames per second are enough for a test. */
  frameMs = 100
  private time = 1000
  /**
   * Keyed by symbols, so that each `Cancel` removes exactly its own timer.
   */
  private readonly timers = new Map<symbol, { at: number; action: () => void }>()
  private frames = new Map<symbol, (now: number) => void>()

  now(): number {
    return this.time
  }

  after(ms: number, action: () => void): Cancel {
    const timer = Symbol('timer')
    this.timers.set(timer, { at: this.time + ms, action })
    return () => void this.timers.delete(timer)
  }

  /**
   * Calls the action once, at the next frame. A loop has to ask again each time.
   */
  onFrame(action: (now: number) => void): Cancel {
    const frame = Symbol('frame')
    this.frames.set(frame, action)
    return () => void this.frames.delete(frame)
  }

  advance(ms: number): void {
    const end = this.time + ms
    // Frames are counted from the start of each call. From 1000, advancing by 250 runs frames at
    // 1100 and 1200, and advancing by 50 runs none.
    let nextFrame = this.time + this.frameMs
    while (this.time < end) {
      // Looked up anew in each round, because actions may add or cancel timers. Timers due at the
      // same time run in the order they were set.
      const due = [...this.timers].sort(([, a], [, b]) => a.at - b.at)[0]
      const next = Math.min(end, this.frames.size > 0 ? nextFrame : Infinity, due?.[1].at ?? Infinity)
      // Only one timer runs per round, so of two due exactly at the end, one is left for the next
      // call. It is overdue then, and must not turn the clock back.
      this.time = Math.max(this.time, next)
      if (due && due[1].at <= this.time) {
        this.timers.delete(due[0])
        due[1].action()
      }
      if (this.time < nextFrame) continue
      nextFrame = this.time + this.frameMs
      const { frames } = this
      // Frames requested by these actions go into the new map and wait for the next frame.
      // Otherwise a loop that asks again would never let this one end.
      this.frames = new Map()
      for (const [frame, action] of frames) {
        frames.delete(frame)
        action(this.time)
      }
    }
  }
}

class SimulatedPage implements GamePage {
  hidden = false
  away = false
  dialog = false
  measures = false
  inSight = true
  locked = false
  box = { left: 50, width: 360 }
  private isLockAsked = false

  isHidden = () => this.hidden
  hasDialog = () => this.dialog
  isMeasuring = () => this.measures
  isInView = () => this.inSight
  prefersReducedMotion = () => false
  canvasBox = () => this.box
  width = () => 800
  holdsPointer = () => this.locked
  lockPointer = () => {
    // Only notes the request. The lock takes effect when a step answers, so other steps can come
    // in between.
    this.isLockAsked = true
  }
  unlockPointer = () => {
    this.locked = false
  }
  openStorePage() {}
  notifyStoreOfExit() {}
  closeOtherPanels() {}

  answerLockRequest(isGranted: boolean): void {
    // Grants nothing without a request or on a hidden page. Either way, the request is used up.
    if (this.isLockAsked && isGranted && !this.hidden) this.locked = true
    this.isLockAsked = false
  }
}

/** Returns the real soundtrack on a silent sequencer, and a function that names the music being played. */
function createSilentAudio() {
  const silent = {
    level: 0,
    pendingLevel: 0,
    idx: 0,
    cur: null as { song: number; idx: number } | null,
    isPlaying: false,
    // Leaves `cur` alone, so the song being played stays the same until the music is stopped and
    // started again.
    load(song: number, idx = 0) {
      Object.assign(silent, { level: song, pendingLevel: song, idx })
    },
    start() {
      silent.isPlaying = true
      // After a pause, the same song continues. After a stop, `cur` is null and the loaded song
      // begins.
      silent.cur ??= { song: silent.level, idx: silent.idx }
    },
    pause() {
      silent.isPlaying = false
    },
    stop() {
      silent.isPlaying = false
      silent.cur = null
    },
    announce() {},
  }
  // The cast hides missing members from the type checker, so whatever else the soundtrack comes to
  // use must be added to `silent` by hand.
  const soundtrack = new Soundtrack(silent as unknown as Sequencer, () => {})
  const nothing = () => {}
  const audio: GameAudio = {
    unlock: nothing,
    prepare: nothing,
    reloadSettings: nothing,
    setMenuActive: nothing,
    silenceAll: () => soundtrack.stopMusic(),
    setAdventure: (adventure) => soundtrack.setAdventure(adventure),
    setLevel: (level) => soundtrack.setLevel(level),
    startMusic: () => soundtrack.startMusic(),
    pauseMusic: () => soundtrack.pauseMusic(),
    stopMusic: () => soundtrack.stopMusic(),
    playTheme: (name) => soundtrack.playTheme(name),
    playCave: (on) => soundtrack.playCave(on),
    sfx: nothing,
    carrotSplash: nothing,
    openingCue: nothing,
    enemies: nothing,
  }
  // Must match the song numbers that the soundtrack loads. Any other song counts as `run`.
  const themes = new Map([
    [11, 'menu'],
    [12, 'goals'],
    [7, 'shop'],
    [8, 'cave'],
  ])
  const heard = () => (silent.isPlaying && silent.cur ? (themes.get(silent.cur.song) ?? 'run') : 'none')
  return { audio, heard }
}
