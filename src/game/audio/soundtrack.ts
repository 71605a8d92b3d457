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

/** How far a song has come, from 0 to 1, and how many seconds it lasts. */
export interface TrackInfo {
  pos: number
  dur: number
}

/** Decides what plays: the songs of a run, the themes around it, and previews of both. */
export class Soundtrack {
  private order = classicTrackOrder
  /** The song of the theme or preview that plays; null for a run's music and for none. */
  private theme: number | null = null
  /** While previews are open, the theme that they took the place of. */
  private preview: { before: number | null; plays: boolean } | null = null
  /** Where the run's song goes on after cards have been picked. */
  private saved: { level: number; idx: number } | null = null

  private readonly sequencer: Sequencer
  private readonly stopLoops: () => void

  /** `stopLoops` ends the sounds that go on until somebody stops them. */
  constructor(sequencer: Sequencer, stopLoops: () => void) {
    this.sequencer = sequencer
    this.stopLoops = stopLoops
  }

  /** Works out every song's steps, so that the first start of the music doesn't have to. */
  prepare(): void {
    for (let song = 0; song < SONG_COUNT; song++) songSteps(song)
  }

  setAdventure(adventure: boolean): void {
    if (this.sequencer.cur) return
    this.order = adventure ? adventureTrackOrder : classicTrackOrder
    this.sequencer.load(this.order[0]!)
  }

  /** Asks for the run's song at that level. It comes with the next bar but one. */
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
    if (this.preview) this.preview.plays = false
  }

  playTheme(name: ThemeName | null): void {
    const song = themeSongs.get(name)
    if (song === undefined) {
      if (this.theme !== null) this.stopMusic()
    } else if (song !== this.theme || !this.sequencer.plays) {
      this.stopMusic()
      this.sequencer.announce(song)
      this.playAlone(song)
    } else {
      this.startMusic()
    }
  }

  /** Plays the card picks' theme, or makes ready to go on with the run's song where that theme broke in. */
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

  /** Plays a song for whoever looks through them; null goes back to the theme that played before. */
  previewTrack(song: number | null): void {
    if (song === null) {
      this.endPreview()
    } else if (isSong(song)) {
      this.preview ??= { before: this.theme, plays: false }
      this.stopMusic()
      this.playAlone(song)
      this.preview.plays = true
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
    // A run that went on, or a theme that began meanwhile, keeps its music.
    if (!preview || (this.sequencer.cur && !preview.plays)) return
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
