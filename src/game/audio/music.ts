import type { Drum } from './drumPatterns.data.ts'
import type { NoteName, TimedNote } from './notes.ts'
import { songIds, songNumber } from './songIds.ts'

/** One bar of a song, as note names. */
export interface SongBar {
  /** From the lowest note to the highest. */
  chord: readonly NoteName[]
  lead: readonly TimedNote[]
  bass: readonly TimedNote[]
}

/** The notes that begin on one step of a song, as frequencies in Hz; 0 for none. */
export interface SongStep {
  lead: number
  bass: number
  arp: number
  drum: Drum
  /** Only present on steps where the whole chord is struck. */
  chord?: readonly number[]
}

/**
 * Plays one step of a song into the song's bus, at a time on the audio clock. `createPlayStep(voices)` creates this
 * function from a context's voices.
 */
export type PlayStep = (song: number, stepIndex: number, time: number, bus: AudioNode) => void

export const SONG_COUNT = songIds.length

/** The slow song. It has twelve steps to the bar, and no drums. */
export const slowSong = songNumber('grove')

/** The length of a sixteenth note at 132 beats per minute. */
export const STEP_SECONDS = 60 / 132 / 4
const SLOW_STEP_SECONDS = 60 / 120 / 2

export function stepSeconds(song: number): number {
  return song === slowSong ? SLOW_STEP_SECONDS : STEP_SECONDS
}

/** The songs of a run, in the order in which the climb plays them. */
export const classicTrackOrder = (['hops', 'clouds', 'orbit', 'cosmos'] as const).map(songNumber)
export const adventureTrackOrder = (['march', 'expedition', 'chamber', 'boss'] as const).map(songNumber)
