import { trackEvent } from '#shell/reporting/actions.ts'
import type { GameController } from './gameController.ts'
import type { GameCore } from './gameCore.ts'
import { countdownStepMs, nextCountdownStep } from './runModes.ts'

/**
 * Pauses the climb when the player asks for it or leaves. Resumes it when the player asks for it or the pause time runs
 * out.
 */
export class Pauses {
  private readonly core: GameCore
  private readonly game: Pick<GameController, 'setRunMode' | 'startIntro' | 'steering' | 'onPlay'>
  private isAway = false
  private isTestDone = false

  constructor(core: GameCore, game: Pauses['game']) {
    this.core = core
    this.game = game
  }

  /** Starts or resumes a climb. Pauses it again immediately if a dialog is open or the player is away. */
  climb(): void {
    this.game.setRunMode('playing')
    this.game.onPlay?.()
    const { page } = this.core.environment
    if (this.isAway || page.isHidden() || page.hasDialog()) this.request()
  }

  /** Pauses if the run has pause time left. */
  request = (): void => {
    if (this.core.state.view().pauseSeconds > 0) this.force()
  }

  /** Pauses even if no pause time is left, for example because the player has left the page. */
  force(isTestFinished = false): void {
    const { state, world } = this.core
    if (state.view().mode !== 'playing' || world.over) return
    state.change({ isTestFinished })
    this.game.setRunMode('paused')
  }

  resume(): void {
    const { state, world } = this.core
    const { countdown, isTestFinished } = state.view()
    if (countdown || world.over) return
    if (isTestFinished) trackEvent('zorbo_test_completed_continue')
    state.change({ isTestFinished: false })
    this.game.steering.lockPointer()
    this.countDown()
  }

  /** Whether the player can resume the run. */
  get waitsForPlayer(): boolean {
    const { mode, countdown } = this.core.state.view()
    return mode === 'paused' && !countdown && !this.core.world.over
  }

  /** Starts the "Ready? Go!" countdown. After it, a new run begins with its intro, and a paused run continues. */
  countDown(): void {
    this.game.setRunMode(this.core.state.view().mode === 'start' ? 'start' : 'paused', 'ready')
    this.scheduleNextStep()
  }

  private scheduleNextStep(): void {
    const { state, timers, environment } = this.core
    timers.after(countdownStepMs, 'countdown', () => {
      const { countdown } = state.view()
      const next = countdown && nextCountdownStep(countdown)
      if (!next) {
        this.endCountdown()
        return
      }
      state.change({ countdown: next })
      environment.audio.sfx('ui')
      this.scheduleNextStep()
    })
  }

  private endCountdown(): void {
    const { steering } = this.game
    steering.reanchor()
    if (this.core.state.view().mode === 'start') {
      steering.anchorHeldFinger()
      this.game.startIntro()
    } else {
      this.climb()
    }
  }

  /** Called when the player has released the pointer lock. */
  handlePointerUnlock(): void {
    this.game.steering.reanchor()
    const { mode, countdown } = this.core.state.view()
    if (mode === 'paused' && countdown) this.game.setRunMode('paused')
    else this.force()
  }

  updatePauseClock(): void {
    const { timers, state } = this.core
    // After a speed test, the pause lasts as long as the player wants.
    if (!this.waitsForPlayer || state.view().isTestFinished) timers.cancel('pauseClock')
    else if (!timers.has('pauseClock')) timers.after(1000, 'pauseClock', () => this.countSecond())
  }

  private countSecond(): void {
    const { state, environment } = this.core
    const pauseSeconds = Math.max(0, state.view().pauseSeconds - 1)
    state.change({ pauseSeconds })
    if (pauseSeconds > 0) return
    // Otherwise, goals that the player has left open would reappear over the next pause.
    environment.page.closeOtherPanels()
    this.countDown()
  }

  /** Called when the player switches to another window. */
  handlePlayerLeft(): void {
    this.isAway = true
    this.force()
  }

  /** Called when the window receives the focus or a click, which means that the player is back. */
  handlePlayerReturned(): void {
    this.isAway = false
  }

  setTestDone(isDone: boolean): void {
    const hasJustFinished = isDone && !this.isTestDone
    this.isTestDone = isDone
    if (hasJustFinished) this.force(true)
  }
}
