import type { GameCore } from '#game/screen/control/gameCore.ts'

/** Plays the music that belongs to what the screen shows. */
export class ScreenMusic {
  private readonly core: GameCore
  private asked = ''
  private isUnlocked = false

  constructor(core: GameCore) {
    this.core = core
  }

  /** Browsers block sound until the first press. For a touch, that is when the finger is lifted. */
  unlock(): void {
    this.core.around.audio.unlock()
    this.isUnlocked = true
    this.follow()
  }

  /** Returns to the screen's music after something else has played. */
  restore(): void {
    this.asked = ''
    this.follow()
  }

  /** Requests music once per state, and again after `unlock`, because the browser may have blocked it before. */
  follow(): void {
    const { world, state, around } = this.core
    const { audio } = around
    const { mode, splash, panel, results } = state.view()
    if (mode === 'ready' || mode === 'over') {
      if (splash === 'logo') return
      const theme = panel === 'shop' ? 'shop' : mode === 'over' ? 'goals' : 'menu'
      const news = [results?.goals, results?.journey].map(Boolean)
      if (this.isOther([theme, this.isUnlocked, ...news].join())) audio.playTheme(theme)
      return
    }
    // No music plays while the hero falls at the end of a run.
    if (world.over || !this.isOther(mode)) return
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

  private isOther(music: string): boolean {
    const isOther = music !== this.asked
    this.asked = music
    return isOther
  }
}
