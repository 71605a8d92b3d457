/*
 * Holds the score of every song as text, in the notation that `readNotes` understands. Each sheet
 * lists its bars in playing order, and a sheet may name a pattern that spells out its bass from
 * three notes. The finished table is turned into a list whose index is the song number, the same
 * number that selects the drum pattern and the track order. Nothing here is checked beyond the
 * types: `noteFreq` turns a misspelt note into 0, so a typing error is heard as a missing note and
 * raises no exception.
 */
import { listBySongNumber } from './songIds.ts'
import { type BassLine, bassDrive, bassHalves, bassPedal, bassSkip, bassStride } from './songNotation.ts'

/**
 * A song's notation, one row per bar: the chord from low to high, the melody, and the bass. If the bass has only three
 * notes, they are the root, octave and fifth for `bassLine`.
 */
interface SongSheet {
  /**
   * The three notes must stand in this order, because the patterns take them by position. With
   * `bassSkip`, `C2 C3 G2` becomes `C2 - C3 C2 - C2 G2 C3`, which fills the eight slots of a bar.
   * `bassHalves` ignores the octave: `F#2 F#3 C#3` becomes `F#2:4 C#3:4`. A bar that needs its own
   * line, such as the run of notes at the end of `hops`, writes out all its slots. Songs without a
   * pattern do so in every bar, and the slow song has one held note per bar, since `slowBar` reads
   * just the first.
   */
  bassLine?: BassLine
  /**
   * Lengths in a melody should add up to eight slots, or six in the slow song: `E5 G5 - C6 - B5
   * G5:2` is six single slots and one double. Each bar is expanded separately, so a wrong sum
   * doesn't move the next bar, but surplus slots are cut off and missing ones stay silent.
   * Separate notes by exactly one space, as a second space reads as an extra silent slot. A chord
   * needs at least three notes for the arpeggio, and five in the slow song. In standard bars a
   * fourth note is heard only where the whole chord is struck, in `theme`.
   */
  bars: readonly (readonly [chord: string, lead: string, bass: string])[]
}

/**
 * The record type demands an entry for each song name, so a song added to `songIds` doesn't
 * compile until it has a sheet here. Position in this table has no effect, because the list is
 * built in the order of `songIds`. Songs may differ in length: at 16 steps a bar, the 8 bars of
 * `hops` make 128 steps or about 14.5 s, and the 28 bars of `theme` make 448 steps or about 51 s.
 * After the last bar the sequencer wraps to the first, so the two should join well. A song's first
 * bass note also sets the pitch of its stinger and of the bridge leading to it.
 */
export const songSheets: readonly SongSheet[] = listBySongNumber<SongSheet>({
  // The first song of a Classic run.
  hops: {
    bassLine: bassSkip,
    bars: [
      ['C4 E4 G4', 'E5 G5 - C6 - B5 G5:2', 'C2 C3 G2'],
      ['G3 B3 D4', 'D5 G5 - B5 - A5 G5:2', 'G2 G3 D3'],
      ['A3 C4 E4', 'E5 A5 - C6 - B5 A5 E5', 'A2 A3 E3'],
      ['F3 A3 C4', 'F5 A5 G5 F5 E5:2 D5:2', 'F2 F3 C3'],
      ['C4 E4 G4', 'E5 G5 - C6 - B5 G5:2', 'C2 C3 G2'],
      ['G3 B3 D4', 'D5 G5 - B5 - A5 G5:2', 'G2 G3 D3'],
      ['F3 A3 C4', 'A5 C6 - D6 - C6 A5:2', 'F2 F3 C3'],
      ['G3 B3 D4', 'B5 D6 E6:2 D6 B5 G5:2', 'G2 - G3 G2 A2 B2 D3 G3'],
    ],
  },
  // The second song of a Classic run.
  clouds: {
    bassLine: bassDrive,
    bars: [
      ['E4 G4 B4', 'E5:2 G5 B5:2 A5 B5:2', 'E2 E3 B2'],
      ['B3 D4 F#4', 'D6:2 C#6 B5:2 A5 F#5:2', 'B1 B2 F#2'],
      ['D4 F#4 A4', 'A5 D6 A5:2 F#5 D5 E5:2', 'D2 D3 A2'],
      ['A3 C#4 E4', 'A5:2 F#5 E5:2 C#5 - B4', 'A1 A2 E2'],
      ['E4 G4 B4', 'E5:2 G5 B5:2 A5 B5:2', 'E2 E3 B2'],
      ['B3 D4 F#4', 'D6:2 C#6 B5:2 A5 F#5:2', 'B1 B2 F#2'],
      ['D4 F#4 A4', 'A5 F#5 A5 - D6 B5 D6:2', 'D2 D3 A2'],
      ['A3 C#4 E4', 'E6:2 D6 C#6:2 A5 F#5:2', 'A1 A2 E2'],
    ],
  },
  // The third song of a Classic run.
  orbit: {
    bassLine: bassStride,
    bars: [
      ['D#4 G4 A#4', 'G5:2 D#5:2 G5 A#5 C6:2', 'D#2 D#3 A#2'],
      ['A#3 D4 F4', 'D6:2 A#5:2 F5 G5 A#5:2', 'A#1 A#2 F2'],
      ['C4 D#4 G4', 'C6 D6 D#6:2 C6 A#5 G5:2', 'C2 C3 G2'],
      ['G#3 C4 D#4', 'G#5 A#5 C6 A#5 G#5:2 F5:2', 'G#1 G#2 D#2'],
      ['D#4 G4 A#4', 'G5:2 D#5:2 G5 A#5 C6:2', 'D#2 D#3 A#2'],
      ['A#3 D4 F4', 'D6:2 A#5:2 F5 G5 A#5:2', 'A#1 A#2 F2'],
      ['C4 D#4 G4', 'D#6:2 C6:2 G5 C6 D6:2', 'C2 C3 G2'],
      ['G#3 C4 D#4', 'D#6 F6 D#6:2 C6 A#5 G#5:2', 'G#1 G#2 D#2'],
    ],
  },
  // The fourth song of a Classic run.
  cosmos: {
    bassLine: bassHalves,
    bars: [
      ['F#4 A4 C#5', 'A5:3 C#6 F#6:4', 'F#2 F#3 C#3'],
      ['B3 D#4 F#4', 'D#6:3 B5 F#5:2 -:2', 'B1 B2 F#2'],
      ['C#4 E4 G#4', 'G#5:3 C#6 E6:4', 'C#2 C#3 G#2'],
      ['G#3 B3 D#4', 'D#6:2 B5 G#5:3 -:2', 'G#1 G#2 D#2'],
      ['F#4 A4 C#5', 'A5:3 C#6 F#6:4', 'F#2 F#3 C#3'],
      ['B3 D#4 F#4', 'D#6:3 B5 F#5:2 -:2', 'B1 B2 F#2'],
      ['C#4 E4 G#4', 'G#5 C#6 E6:4 C#6 E6', 'C#2 C#3 G#2'],
      ['G#3 B3 D#4', 'G#6:3 D#6 B5:4', 'G#1 G#2 D#2'],
    ],
  },
  // The first song of a Roguelike run.
  march: {
    bassLine: bassPedal,
    bars: [
      ['D4 F4 A4', 'D5 E5 F5:2 A5:3 G5', 'D2 D3 A2'],
      ['A#3 D4 F4', 'F5:2 D5 F5 A#5:3 A5', 'A#1 A#2 F2'],
      ['C4 E4 G4', 'G5 F5 E5:2 G5:3 F5', 'C2 C3 G2'],
      ['A3 C#4 E4', 'E5:3 C#5 A4:3 C#5', 'A1 A2 E2'],
      ['D4 F4 A4', 'D5 E5 F5:2 A5:3 G5', 'D2 D3 A2'],
      ['A#3 D4 F4', 'A#5:2 A5 G5 F5:3 D5', 'A#1 A#2 F2'],
      ['G3 A#3 D4', 'G5 A5 A#5:2 D6:2 C6 D6', 'G1 G2 D2'],
      ['A3 C#4 E4', 'E6:3 C#6 A5:2 G5 E5', 'A1 A1 A2 A1 C#2 E2 G2 A2'],
    ],
  },
  // The fourth song of a Roguelike run.
  boss: {
    bassLine: bassDrive,
    bars: [
      ['A3 C4 E4', 'C6 E6 D6 C6 E6:2 D6 B5', 'A1 A2 E2'],
      ['F3 A3 C4', 'A5 C6 B5 A5 C6:2 B5 G5', 'F1 F2 C2'],
      ['G3 B3 D4', 'B5 D6 C6 B5 D6:2 C6 D6', 'G1 G2 D2'],
      ['E3 G#3 B3', 'E6:2 D6 B5 G#5:2 B5 D6', 'E1 E2 B1'],
      ['A3 C4 E4', 'C6 E6 D6 C6 E6:2 D6 B5', 'A1 A2 E2'],
      ['D4 F4 A4', 'A5 D6 C6 A5 D6 C6 A5 F5', 'D2 D3 A2'],
      ['F3 A3 C4', 'C5 F5 A5 C6 A5:2 C6 D6', 'F1 F2 C2'],
      ['E3 G#3 B3', 'E6 F6 D6 E6 B5:2 G#5 B5', 'E1 E2 B1'],
    ],
  },
  // The slow theme, without drums. Its bars have six slots.
  grove: {
    bars: [
      ['D3 A3 C4 E4 F4', '-:2 A4:2 D5:2', 'D2:6'],
      ['D3 A3 C4 E4 F4', 'F5:3 E5 D5:2', 'D2:6'],
      ['A#2 F3 A3 D4 E4', 'C5:2 A4:4', 'A#1:6'],
      ['A#2 F3 A3 D4 E4', '-:6', 'A#1:6'],
      ['G2 D3 A3 A#3 F4', '-:2 D5:2 G5:2', 'G1:6'],
      ['G2 D3 A3 A#3 F4', 'A5:3 F5 D5:2', 'G1:6'],
      ['C3 G3 A#3 D4 E4', 'E5:2 C5:4', 'C2:6'],
      ['A2 E3 G3 C#4 E4', '-:6', 'A1:6'],
      ['D3 A3 C4 E4 F4', '-:2 D5 E5 F5:2', 'D2:6'],
      ['F2 C3 A3 C4 E4', 'A5:3 G5 E5:2', 'F1:6'],
      ['A#2 F3 A3 D4 E4', 'F5 E5 D5:4', 'A#1:6'],
      ['C3 G3 A#3 D4 E4', '-:2 G5:2 E5:2', 'C2:6'],
      ['G2 D3 A3 A#3 F4', 'F5:4 D5:2', 'G1:6'],
      ['A2 E3 G3 C#4 E4', 'E5:3 C#5:3', 'A1:6'],
      ['D3 A3 C4 E4 F4', 'D5:6', 'D2:6'],
      ['D3 A3 C4 E4 F4', '-:6', 'D2:6'],
    ],
  },
  // The theme of the shop.
  shop: {
    bars: [
      ['C4 D#4 G4', 'C6 - G5 A#5 C6 - D6 C6', 'C2 C3 - C2 G2 C3 C2 -'],
      ['G#3 C4 D#4', 'G#5 - C6 A#5 G#5 - G5 F5', 'G#1 G#2 - G#1 D#2 G#2 G#1 -'],
      ['A#3 D4 F4', 'A#5 - D6 C6 A#5 - G#5 F5', 'A#1 A#2 - A#1 F2 A#2 A#1 -'],
      ['G3 B3 D4', 'G5 B5 D6:2 B5 - G5 B5', 'G1 G2 - G1 D2 G2 B1 D2'],
      ['C4 D#4 G4', 'C6 - G5 A#5 C6 - D6 C6', 'C2 C3 - C2 G2 C3 C2 -'],
      ['G#3 C4 D#4', 'G#5 - C6 A#5 G#5 - G5 F5', 'G#1 G#2 - G#1 D#2 G#2 G#1 -'],
      ['G#3 C4 D#4', 'G#5 D#5 C5 D#5 G#5 - A#5 C6', 'G#1 G#2 - G#1 D#2 G#2 A#1 A#2'],
      ['G3 B3 D4', 'B5 D6 D#6 D6 B5 - G5 B5', 'G1 G2 - G1 D2 F2 G2 B2'],
    ],
  },
  // The theme while the player picks a card.
  cave: {
    bars: [
      ['E3 G3 B3', 'E5 G5 - A#5 B5:4', 'E2 - G2 - A2 - A#2 B2'],
      ['E3 G3 B3', '-:2 D6 B5 G5:2 D5:2', 'E2 - G2 - A2 - G2 F#2'],
      ['C3 E3 G3', 'E5 G5 - B5 C6:4', 'C2 - E2 - F2 - F#2 G2'],
      ['B2 D#3 F#3', '-:2 B5 A5 F#5:2 D#5:2', 'B1 - D#2 - F#2 - A2 B2'],
      ['E3 G3 B3', 'G5 A#5 - D6 B5:4', 'E2 - G2 - A2 - A#2 B2'],
      ['A2 C3 E3', '-:2 C6 A5 E5:2 A5:2', 'A1 - C2 - D2 - D#2 E2'],
      ['C3 E3 G3', 'G5 B5 - D6 C6:4', 'C2 - E2 - G2 - F#2 F2'],
      ['B2 D#3 F#3', 'D#6 E6 D#6 B5 F#5 D#5 B4 D#5', 'B1 - B1 - B1 - A#1 B1'],
    ],
  },
  // The second song of a Roguelike run.
  expedition: {
    bassLine: bassSkip,
    bars: [
      ['B3 D4 F#4', 'F#5 B5 - A5 B5 - D6:2', 'B1 B2 F#2'],
      ['G3 B3 D4', 'B5 G5 - A5 B5 - G5:2', 'G1 G2 D2'],
      ['D4 F#4 A4', 'A5 F#5 - A5 D6 C#6 B5 -', 'D2 D3 A2'],
      ['A3 C#4 E4', 'A5:2 C#6 B5 A5:2 E5:2', 'A1 A2 E2'],
      ['B3 D4 F#4', 'F#5 B5 - A5 B5 - D6:2', 'B1 B2 F#2'],
      ['E3 G3 B3', 'B5 G5 - B5 E6 - D6:2', 'E2 E3 B2'],
      ['G3 B3 D4', 'B5 D6 - B5 D6 B5 D6 E6', 'G1 G2 D2'],
      ['F#3 A#3 C#4', 'F#6 E6 - F#6 C#6 - A#5:2', 'F#1 F#2 A#1 C#2 F#2 E2 C#2 A#1'],
    ],
  },
  // The third song of a Roguelike run.
  chamber: {
    bassLine: bassDrive,
    bars: [
      ['G3 A#3 D4', 'D6 A#5:2 G5:2 A5:2 A#5', 'G1 G2 D2'],
      ['D#3 G3 A#3', 'G5 A#5:2 D#6:2 D6:2 A#5', 'D#1 D#2 A#1'],
      ['F3 A3 C4', 'C6 A5:2 F5:2 G5:2 A5', 'F1 F2 C2'],
      ['D3 F#3 A3', 'F#5 A5:2 D6:2 C6 A5 -', 'D1 D2 A1'],
      ['G3 A#3 D4', 'A#5 D6:2 G6:2 F6:2 D6', 'G1 G2 D2'],
      ['C3 D#3 G3', 'G6 D#6:2 C6:2 D6:2 D#6', 'C2 C3 G2'],
      ['D#3 G3 A#3', 'A#5 D#6 - G6 D#6 F6 G6 -', 'D#1 D#2 A#1'],
      ['D3 F#3 A3', 'A6 F#6:2 D6:2 A5 - C6', 'D1 D2 F#1 A1 D2 C2 A1 F#1'],
    ],
  },
  // The theme of the lobby.
  theme: {
    bassLine: bassSkip,
    bars: [
      ['F3 A3 C4 E4', 'C6:2 A5 C6:3 D6 C6', 'F2 F3 C3'],
      ['D3 F3 A3 C4', 'A5:2 F5 A5:3 -:2', 'D2 D3 A2'],
      ['G3 A#3 D4 F4', 'A#5:2 G5 A#5:3 C6 A#5', 'G2 G3 D3'],
      ['C3 E3 G3 A#3', 'G5:2 E5 G5:3 A5 A#5', 'C2 C3 G2'],
      ['F3 A3 C4 E4', 'C6:2 A5 C6:3 D6 C6', 'F2 F3 C3'],
      ['D3 F3 A3 C4', 'A5:2 F5 A5:2 C6 D6:2', 'D2 D3 A2'],
      ['A#2 D3 F3 A3', 'F6:3 E6 D6:2 A#5:2', 'A#1 A#2 F2'],
      ['C3 E3 G3 A#3', 'C6:3 G5 C6:2 -:2', 'C2 - C3 C2 D2 E2 G2 A#2'],
      ['A#2 D3 F3 A3', 'D6:3 C6 D6:2 F6:2', 'A#1 A#2 F2'],
      ['C3 E3 G3 D4', 'E6:3 D6 C6:2 G5:2', 'C2 C3 G2'],
      ['A2 C3 E3 G3', 'A5:3 C6 E6:2 C6:2', 'A1 A2 E2'],
      ['D3 F3 A3 C4', 'D6:3 A5 F5:2 A5:2', 'D2 D3 A2'],
      ['G3 A#3 D4 F4', 'G5 A5 A#5 C6 D6:2 F6:2', 'G2 G3 D3'],
      ['C3 E3 G3 A#3', 'E6:3 C6 A#5:2 G5:2', 'C2 C3 G2'],
      ['F3 A3 C4 E4', 'A5 F5 C5:2 F5:2 -:2', 'F2 F3 C3'],
      ['F3 A3 C4 D#4', '-:2 A5:2 C6:2 D#6:2', 'F2 - F3 F2 G2 A2 C3 D#3'],
      ['A#2 D3 F3 A3', 'D6:2 F6 A6:3 G6 F6', 'A#1 A#2 F2'],
      ['C3 E3 G3 D4', 'G6:2 E6 G6:3 -:2', 'C2 C3 G2'],
      ['A2 C3 E3 G3', 'E6:2 C6 E6:3 F6 E6', 'A1 A2 E2'],
      ['D3 F3 A3 C4', 'D6:2 C6 A5:3 -:2', 'D2 D3 A2'],
      ['A#2 D3 F3 A3', 'D6:2 F6 A6:3 G6 F6', 'A#1 A#2 F2'],
      ['C3 E3 G3 D4', 'G6:2 E6 G6:3 -:2', 'C2 C3 G2'],
      ['A2 C#3 E3 G3', 'E6:2 C#6 E6:3 F6 G6', 'A1 A2 E2'],
      ['D3 F3 A3 C4', 'F6:2 D6 A5:3 -:2', 'D2 D3 A2'],
      ['G3 A#3 D4 F4', 'A#5:2 C6 D6:3 C6 A#5', 'G2 G3 D3'],
      ['A2 C3 E3 G3', 'C6:2 D6 E6:3 D6 C6', 'A1 A2 E2'],
      ['A#2 D3 F3 A3', 'D6:2 E6 F6:3 G6 F6', 'A#1 A#2 F2'],
      ['C3 E3 G3 A#3', 'E6:3 D6 A#5:3 -', 'C2 - C3 C2 G2 A#2 C3 E2'],
    ],
  },
  // The theme of the results screen.
  confetti: {
    bassLine: bassDrive,
    bars: [
      ['D4 F#4 A4', 'A6 F#6 D6:2 F#6 A6 B6:2', 'D2 D3 A2'],
      ['B3 D4 F#4', 'F#6 D6 B5 F#5 B5:2 D6 F#6', 'B1 B2 F#2'],
      ['G3 B3 D4', 'G6 A6 B6:2 G6 A6 B6 -', 'G1 G2 D2'],
      ['A3 C#4 E4', 'C#7 A6 E6:2 C#6 E6 G6:2', 'A1 A2 E2'],
      ['D4 F#4 A4', 'D6 F#6 A6:2 F#6 A6 B6:2', 'D2 D3 A2'],
      ['F#3 A#3 C#4', 'C#7 B6 A#6:2 F#6 G#6 A#6:2', 'F#1 F#2 C#2'],
      ['G3 B3 D4', 'B6 G6 D6:2 G6 E6 G6:2', 'G1 G2 D2'],
      ['A3 C#4 E4 G4', 'A6 B6 C#7 B6 A6 G6 E6 -', 'A1 A2 B2 C#3 D3 E3 F#3 G3'],
      ['E4 G4 B4', 'G6 - E6 G6 B6 - A6 G6', 'E2 E3 B2'],
      ['A#3 D4 F4', 'F6 - D6 F6 A#6 - A6 F6', 'A#1 A#2 F2'],
      ['C4 E4 G4', 'G6 - E6 G6 C7 - B6 G6', 'C2 C3 G2'],
      ['D4 F#4 A4', 'F#6 A6 B6:2 D7:2 B6 -', 'D2 D3 A2 D3 E2 F#2 G#2 A2'],
    ],
  },
})
