import { clamp } from '#game/model/numbers.ts'
import { DRUM_PATTERNS, type Drum } from './drumPatterns.data.ts'
import { SONG_COUNT, type SongBar, type SongStep, slowSong } from './music.ts'
import { expandSlots, noteFreq } from './notes.ts'
import { songNumber } from './songIds.ts'
import { SONGS } from './songs.ts'

export const STEPS_PER_BAR = 16
/** A bar of the slow song has six slots of two steps. */
export const SLOW_STEPS_PER_BAR = 12

/** The lobby's theme is the only song with drums that also plays the whole chord of each bar. */
const songWithChords = songNumber('theme')

const stepsBySong: SongStep[][] = []

/** Returns a song's steps, which are computed on first use. */
export function songSteps(song: number): readonly SongStep[] {
  stepsBySong[song] ??= buildSongSteps(song)
  return stepsBySong[song]
}

export function buildSongSteps(song = 0): SongStep[] {
  const index = clamp(song, 0, SONG_COUNT - 1)
  const bars = SONGS[index]!
  if (index === slowSong) return bars.flatMap(slowBar)
  return bars.flatMap((bar) => standardBar(bar, DRUM_PATTERNS[index]!, index === songWithChords))
}

/** Returns a bar's steps, two per slot. A note is struck on both steps of the slot in which it begins. */
function standardBar(
  { chord, lead, bass }: SongBar,
  drums: readonly Drum[],
  holdsChord: boolean,
): SongStep[] {
  const leads = expandSlots(lead).map(noteFreq)
  const basses = expandSlots(bass).map(noteFreq)
  const tones = chord.map(noteFreq)
  return Array.from({ length: STEPS_PER_BAR }, (_, i) => {
    const slot = Math.floor(i / 2)
    return {
      lead: leads[slot]!,
      bass: basses[slot]!,
      arp: 2 * tones[[0, 1, 2, 1][i % 4]!]!,
      drum: drums[i]!,
      ...(holdsChord && i === 0 && { chord: tones }),
    }
  })
}

/** Returns a bar's steps. Every note is struck once, and the bass is held throughout. */
function slowBar({ chord, lead, bass }: SongBar): SongStep[] {
  const leads = lead.flatMap(([name, slots]) => [noteFreq(name), ...Array<number>(2 * slots - 1).fill(0)])
  const tones = chord.map(noteFreq)
  return Array.from({ length: SLOW_STEPS_PER_BAR }, (_, i) => ({
    lead: leads[i] ?? 0,
    bass: i === 0 ? noteFreq(bass[0]![0]) : 0,
    arp: i % 2 === 0 ? tones[[1, 2, 3, 4, 3, 2][i / 2]!]! : 0,
    drum: '',
    ...(i === 0 && { chord: tones }),
  }))
}
