import { adventureTrackOrder, classicTrackOrder, SONG_COUNT, stepSeconds } from './music.ts'
import type { Sequencer } from './sequencer.ts'
import { songNumber } from './songIds.ts'
import { songSteps } from './songSteps.ts'

export type ThemeName = 'menu' | 'goals' | 'over' | 'shop' | 'cave'

const themeSongs = new Map<ThemeName | null, number>([
  ['menu', songNumber('theme')],
  ['goals', songNumber('confetti')],
  ['over', songNumber('grove')],
  ['shop', songNumber('shop')],
  ['cave', songNumber('cave')],
])

/** A song's progress, from 0 to 1, and its length in seconds. */
export interface TrackInfo {
  pos: number
  dur: number
}

/** Decides what plays: a run's songs, the themes of the lobby and other screens, or a preview. */
export class Soundtrack {
  private order = classicTrackOrder
  /** The song of the current theme or preview. Null for a run's music, and for silence. */
  private theme: number | null = null
  /** Set while the player previews songs. `before` is the theme that was playing when the previews began. */
  private preview: { before: number | null; isPlaying: boolean } | null = null
  /** Where the run's song will continue once the player has picked a card. */
  private saved: { level: number; idx: number } | null = null

  private readonly sequencer: Sequencer
  private readonly stopLoops: () => void

  /** `stopLoops` stops the looping sound effects. */
  constructor(sequencer: Sequencer, stopLoops: () => void) {
    this.sequencer = sequencer
    this.stopLoops = stopLoops
  }

  /** Computes every song's steps, so that the music starts without a delay. */
  prepare(): void {
    for (let song = 0; song < SONG_COUNT; song++) songSteps(song)
  }

  setAdventure(adventure: boolean): void {
    if (this.sequencer.cur) return
    this.order = adventure ? adventureTrackOrder : classicTrackOrder
    this.sequencer.load(this.order[0]!)
  }

  /** Requests the run's song at position `level`, counted from 0. The next bar plays a bridge, then the song starts. */
  setLevel(level: number): void {
    const place = Math.max(0, Math.floor(level)) % this.order.length
    this.sequencer.pendingLevel = this.order[place] ?? this.order[0]!
  }

  startMusic(): void {
    this.sequencer.start()
  }

  pauseMusic(): void {
    this.stopLoops()
    this.sequencer.pause()
  }

  stopMusic(): void {
    this.pauseMusic()
    this.sequencer.stop()
    this.sequencer.load(this.order[0]!)
    this.theme = null
    if (this.preview) this.preview.isPlaying = false
  }

  playTheme(name: ThemeName | null): void {
    const song = themeSongs.get(name)
    if (song === undefined) {
      if (this.theme !== null) this.stopMusic()
    } else if (song !== this.theme || !this.sequencer.isPlaying) {
      this.stopMusic()
      this.sequencer.announce(song)
      this.playAlone(song)
    } else {
      this.startMusic()
    }
  }

  /**
   * Plays the `cave` theme while the player picks a card. If `on` is false, ends this theme and loads the run's song at
   * the step where the song was interrupted.
   */
  playCave(on: boolean): void {
    if (on) {
      const { level, idx } = this.sequencer
      if (this.theme === null) this.saved = { level, idx }
      this.playTheme('cave')
      return
    }
    if (this.theme === themeSongs.get('cave')) this.stopMusic()
    if (this.saved) this.sequencer.load(this.saved.level, this.saved.idx)
    this.saved = null
  }

  /** Plays a song in the music player. Null returns to the theme that was playing before. */
  previewTrack(song: number | null): void {
    if (song === null) {
      this.endPreview()
    } else if (isSong(song)) {
      this.preview ??= { before: this.theme, isPlaying: false }
      this.stopMusic()
      this.playAlone(song)
      this.preview.isPlaying = true
    }
  }

  previewPause(paused: boolean): void {
    if (paused) this.pauseMusic()
    else this.startMusic()
  }

  trackInfo(song: number): TrackInfo {
    const steps = isSong(song) ? songSteps(song).length : 1
    const { cur } = this.sequencer
    return { pos: cur?.song === song ? cur.idx / steps : 0, dur: steps * stepSeconds(song) }
  }

  private endPreview(): void {
    const { preview } = this
    this.preview = null
    // Don't stop other music: since the preview, a run may have resumed or a theme may have started.
    if (!preview || (this.sequencer.cur && !preview.isPlaying)) return
    this.stopMusic()
    const [theme] = [...themeSongs].find(([, song]) => song === preview.before) ?? []
    if (theme && theme !== 'cave') this.playTheme(theme)
  }

  private playAlone(song: number): void {
    this.sequencer.load(song)
    this.startMusic()
    this.theme = song
  }
}

function isSong(song: number): boolean {
  return Number.isInteger(song) && song >= 0 && song < SONG_COUNT
}
