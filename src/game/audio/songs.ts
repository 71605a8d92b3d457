/*
 * Turns the song sheets into bars of notes, expanding a three-word bass shorthand with the sheet's
 * own bass line if it has one.
 */
import type { SongBar } from './music.ts'
import type { NoteName } from './notes.ts'
import { readNotes } from './songNotation.ts'
import { songSheets } from './songs.data.ts'

/** The bars of every song. */
export const SONGS: readonly (readonly SongBar[])[] = songSheets.map(({ bassLine, bars }) =>
  bars.map(([chord, lead, bass]) => {
    const [root, octave, fifth, more] = bass.split(' ')
    // Bass text with fewer or more words is read as written-out notes.
    const isShorthand = bassLine && root && octave && fifth && !more
    return {
      chord: chord.split(' ') as NoteName[],
      lead: readNotes(lead),
      bass: isShorthand ? bassLine(root, octave, fifth) : readNotes(bass),
    }
  }),
)
