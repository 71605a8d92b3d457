import { longToastCount } from '#game/kit/Toast.tsx'
import type { GameCore } from './gameCore.ts'

/** The pop-ups that open by themselves over the lobby, in this order. */
const popups = ['season', 'pass', 'daily'] as const
export type LobbyPopup = (typeof popups)[number]

const checkIntervalMs = 500
/** Pop-ups wait this long after a press, because the press may open something itself. */
const delayAfterPressMs = 700

/**
 * Opens pop-ups that have something new: one at a time, only over the idle lobby while it is in view, and never under
 * a dialog or a long toast, or during a speed test.
 */
export class LobbyPopups {
  private readonly core: GameCore
  private hasOpenedDaily = false
  private pressedAt = Number.NEGATIVE_INFINITY

  constructor(core: GameCore) {
    this.core = core
  }

  /** Starts checking for pop-ups after a delay, so that players see the lobby first. */
  start(delayMs: number): void {
    this.hasOpenedDaily = false
    this.scheduleCheck(delayMs)
  }

  recordPress(): void {
    this.pressedAt = this.core.environment.clock.now()
  }

  private scheduleCheck(ms: number): void {
    this.core.timers.after(ms, 'popups', () => {
      this.openNext()
      this.scheduleCheck(checkIntervalMs)
    })
  }

  private openNext(): void {
    const { state, environment } = this.core
    const { mode, panel, popup, lobbyReturn, hasRunEnded } = state.view()
    if (mode !== 'ready' || panel || popup || lobbyReturn) return
    const { page, clock } = environment
    if (clock.now() - this.pressedAt < delayAfterPressMs) return
    if (page.isHidden() || !page.isInView() || page.hasDialog() || page.isMeasuring()) return
    // A long toast would cover the pop-up's title.
    if (longToastCount.view() > 0) return
    // After a run, only the daily rewards may open, and only if they haven't opened before.
    const isWanted = { season: !hasRunEnded, pass: !hasRunEnded, daily: !this.hasOpenedDaily }
    const next = popups.find((name) => isWanted[name] && environment.isDue(name))
    if (next) this.open(next)
  }

  private open(popup: LobbyPopup): void {
    if (popup === 'daily') this.hasOpenedDaily = true
    this.core.state.change({ popup })
  }

  /** Opens the daily rewards because the player asked for them. */
  openDaily = (): void => {
    const { mode, panel } = this.core.state.view()
    if (mode === 'ready' && !panel) this.open('daily')
  }

  /** Called by a pop-up that has nothing left to show. */
  close = (popup: LobbyPopup): void => {
    if (this.core.state.view().popup === popup) this.core.state.change(this.dismiss())
  }

  /** Returns the state change that closes the open pop-up. Daily rewards then count as dismissed for the day. */
  dismiss(): { popup: null } {
    if (this.core.state.view().popup === 'daily') this.core.environment.dismissDailyReward()
    return { popup: null }
  }
}
