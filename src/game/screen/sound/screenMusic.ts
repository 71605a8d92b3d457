import type { GameCore } from '#game/screen/control/gameCore.ts'

/** Plays the music for the current screen. */
export class ScreenMusic {
  private readonly core: GameCore
  private lastRequest = ''
  private isUnlocked = false

  constructor(core: GameCore) {
    this.core = core
  }

  /**
   * Call this on the first press, because browsers block sound until then. A touch only unblocks it when the finger is
   * lifted.
   */
  unlock(): void {
    this.core.environment.audio.unlock()
    this.isUnlocked = true
    this.update()
  }

  /** Plays the screen's music again after other music, such as a preview. */
  restore(): void {
    this.lastRequest = ''
    this.update()
  }

  /**
   * Plays the music for the current screen, if it has changed. Repeats the request after `unlock`, because the browser
   * may have blocked the first one.
   */
  update(): void {
    const { world, state, environment } = this.core
    const { audio } = environment
    const { mode, splash, panel, results } = state.view()
    if (mode === 'ready' || mode === 'over') {
      if (splash === 'logo') return
      const theme = panel === 'shop' ? 'shop' : mode === 'over' ? 'goals' : 'menu'
      const dialogs = [results?.goals, results?.journey].map(Boolean)
      if (this.hasChanged([theme, this.isUnlocked, ...dialogs].join())) audio.playTheme(theme)
      return
    }
    // No music plays while the hero falls at the end of a run.
    if (world.over || !this.hasChanged(mode)) return
    if (mode === 'playing') {
      audio.playTheme(null)
      audio.setAdventure(world.adventure)
      audio.playCave(false)
      audio.startMusic()
    } else if (mode === 'intro') {
      audio.playCave(false)
      audio.playTheme(null)
      audio.setAdventure(world.adventure)
      audio.startMusic()
    } else if (mode === 'paused') {
      audio.pauseMusic()
    } else {
      audio.playCave(true)
    }
  }

  private hasChanged(music: string): boolean {
    const hasChanged = music !== this.lastRequest
    this.lastRequest = music
    return hasChanged
  }
}
