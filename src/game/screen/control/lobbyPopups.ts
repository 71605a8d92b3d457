import type { GameCore } from './gameCore.ts'

/** What opens by itself over the lobby, in this order. */
const popups = ['season', 'pass', 'daily'] as const
export type LobbyPopup = (typeof popups)[number]

const lookEveryMs = 500
/** What was pressed may open something a moment later. */
const afterPressMs = 700

/**
 * Opens over the resting lobby what there is to tell: one after another, where it is seen, beneath nothing else, and
 * never beside a running speed test.
 */
export class LobbyPopups {
  private readonly core: GameCore
  private hasOpenedDaily = false
  private pressedAt = Number.NEGATIVE_INFINITY

  constructor(core: GameCore) {
    this.core = core
  }

  /** The first moments belong to the lobby alone. */
  start(delayMs: number): void {
    this.hasOpenedDaily = false
    this.lookAfter(delayMs)
  }

  recordPress(): void {
    this.pressedAt = this.core.around.clock.now()
  }

  private lookAfter(ms: number): void {
    this.core.timers.after(ms, 'popups', () => {
      this.openNext()
      this.lookAfter(lookEveryMs)
    })
  }

  private openNext(): void {
    const { state, around } = this.core
    const { mode, panel, popup, homecoming, hasRunEnded } = state.view()
    if (mode !== 'ready' || panel || popup || homecoming) return
    const { page, clock } = around
    if (clock.now() - this.pressedAt < afterPressMs) return
    if (page.isHidden() || !page.isInView() || page.hasDialog() || page.isMeasuring()) return
    // After a run only the reward of the day is told, and that once.
    const isWanted = { season: !hasRunEnded, pass: !hasRunEnded, daily: !this.hasOpenedDaily }
    const next = popups.find((name) => isWanted[name] && around.isDue(name))
    if (next) this.open(next)
  }

  private open(popup: LobbyPopup): void {
    if (popup === 'daily') this.hasOpenedDaily = true
    this.core.state.change({ popup })
  }

  /** The player asks for the rewards of the week. */
  openDaily = (): void => {
    const { mode, panel } = this.core.state.view()
    if (mode === 'ready' && !panel) this.open('daily')
  }

  /** One says that it shows nothing more. */
  close = (popup: LobbyPopup): void => {
    if (this.core.state.view().popup === popup) this.core.state.change(this.without())
  }

  /** The state without a pop-up, for whatever takes its place. */
  without(): { popup: null } {
    if (this.core.state.view().popup === 'daily') this.core.around.putOffDailyReward()
    return { popup: null }
  }
}
