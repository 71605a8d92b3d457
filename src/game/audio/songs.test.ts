/*
 * Checks the written songs in two stages: first the bars in `SONGS`, against a table of expected
 * melodies and a few musical rules, then the steps that `buildSongSteps` makes from them. Songs
 * are identified by index throughout, so a row of the table must stand at the same position as its
 * song.
 */
import { expect, test } from 'vitest'
import { noteFreq, type TimedNote } from './notes.ts'
import { buildSongSteps } from './songSteps.ts'
import { SONGS } from './songs.ts'

/**
 * The characteristics of each melody: its lowest and highest notes, the lengths of its notes and rests in slots, and
 * the bars that repeat earlier ones.
 */
const melodies = [
  { range: 'D5 E6', notes: [1, 2], rests: [1], repeats: ['4=0', '5=1'] },
  { range: 'B4 E6', notes: [1, 2], rests: [1], repeats: ['4=0', '5=1'] },
  { range: 'D#5 F6', notes: [1, 2], rests: [], repeats: ['4=0', '5=1'] },
  { range: 'F#5 G#6', notes: [1, 2, 3, 4], rests: [2], repeats: ['4=0', '5=1'] },
  { range: 'A4 E6', notes: [1, 2, 3], rests: [], repeats: ['4=0'] },
  { range: 'C5 F6', notes: [1, 2], rests: [], repeats: ['4=0'] },
  { range: 'A4 A5', notes: [1, 2, 3, 4, 6], rests: [2, 6], repeats: ['7=3', '15=3'] },
  { range: 'C5 D#6', notes: [1, 2], rests: [1], repeats: ['4=0', '5=1'] },
  { range: 'B4 E6', notes: [1, 2, 4], rests: [1, 2], repeats: [] },
  { range: 'E5 F#6', notes: [1, 2], rests: [1], repeats: ['4=0'] },
  { range: 'F5 A6', notes: [1, 2], rests: [1], repeats: [] },
  { range: 'C5 A6', notes: [1, 2, 3], rests: [1, 2], repeats: ['4=0', '20=16', '21=17'] },
  { range: 'F#5 D7', notes: [1, 2], rests: [1], repeats: [] },
]

test.each([...SONGS.keys()])('Song %i keeps to its range, lengths and form', (song) => {
  const bars = SONGS[song]!.map(({ lead }) => lead)
  const sounding = bars.flat().filter(([name]) => name !== '-')
  // Sorts by frequency because the names don't sort by pitch: as text, A5 comes before D5.
  const pitches = sounding.map(([name]) => name).toSorted((a, b) => noteFreq(a) - noteFreq(b))
  const texts = bars.map((lead) => lead.join(' '))
  expect({
    range: `${pitches[0]} ${pitches.at(-1)}`,
    notes: lengthsOf(sounding),
    rests: lengthsOf(bars.flat().filter(([name]) => name === '-')),
    repeats: texts.flatMap((text, bar) => {
      // Finds the first bar with the same text. A bar that is its own first is left out, while bar
      // 5 with the notes of bar 1 gives `5=1`.
      const first = texts.indexOf(text)
      return first < bar ? [`${bar}=${first}`] : []
    }),
  }).toEqual(melodies[song])
})

function lengthsOf(notes: readonly TimedNote[]): number[] {
  // The default sort compares numbers as text, which is correct here because lengths within a bar
  // of 8 slots have one digit.
  return [...new Set(notes.map(([, slots]) => slots))].toSorted()
}

test.each([...SONGS.keys()])('Song %i moves to a different note each time, by a fourth at most', (song) => {
  // Counts pitches in whole semitones from 440 Hz: 659 Hz becomes 7. Names without a pitch give 0
  // and are dropped first, so a leap is measured across a rest.
  const pitches = SONGS[song]!.flatMap(({ lead }) => lead.map(([name]) => noteFreq(name)))
    .filter((frequency) => frequency > 0)
    .map((frequency) => Math.round(12 * Math.log2(frequency / 440)))
  // Songs loop, so the last note is followed by the first.
  const leaps = pitches.map((pitch, i) => Math.abs(pitch - pitches.at(i - 1)!))
  // Five semitones are a fourth.
  expect(Math.max(...leaps)).toBeLessThanOrEqual(5)
  expect(Math.min(...leaps)).toBeGreaterThan(0)
})

test('Every bar is full, and every name in it is a note', () => {
  for (const [song, bars] of SONGS.entries()) {
    for (const [bar, { chord, lead, bass }] of bars.entries()) {
      const place = `song ${song}, bar ${bar}`
      for (const line of [lead, bass]) {
        expect(
          line.reduce((sum, [, slots]) => sum + slots, 0),
          place,
        ).toBe(song === 6 ? 6 : 8)
      }
      // Rests are removed from the lines only, so a chord must consist entirely of notes.
      const names = [...chord, ...[...lead, ...bass].map(([name]) => name).filter((name) => name !== '-')]
      expect(
        names.filter((name) => noteFreq(name) === 0),
        place,
      ).toEqual([])
    }
  }
})

test('A standard song strikes each note on both steps of its slot, under an arpeggio', () => {
  const steps = buildSongSteps(0).slice(0, 16)
  const c2 = noteFreq('C2')
  // Two steps make a slot, so these eight slots fill the 16 steps of the first bar. A 0 is a rest.
  expect(steps.map(({ lead }) => Math.round(lead))).toEqual(
    [659, 784, 0, 1047, 0, 988, 784, 0].flatMap((note) => [note, note]),
  )
  // Ratios to C2: 1 is the root, 2 its octave, and 1.5 the fifth, which is about 1.498 in equal
  // temperament and so needs a tolerance.
  expect(steps.filter((_, i) => i % 2 === 1).map(({ bass }) => bass / c2)).toEqual([
    1,
    0,
    2,
    1,
    0,
    1,
    expect.closeTo(1.5, 2),
    2,
  ])
  expect(steps.slice(0, 4).map(({ arp }) => arp)).toEqual(['C5', 'E5', 'G5', 'E5'].map(noteFreq))
  expect(steps.map(({ drum }) => drum || '.').join('')).toBe('kh.hsh.hkhkhsh.h')
})

test('The slow song strikes each note once, and its arpeggio leaves out the lowest tone', () => {
  // A bar of this song has 6 slots, or 12 steps, so this is the second bar.
  const steps = buildSongSteps(6).slice(12, 24)
  const sounding = (line: 'lead' | 'bass' | 'arp') =>
    steps.flatMap((step, i) => (step[line] ? [`${i}:${Math.round(step[line])}`] : []))
  expect(sounding('lead')).toEqual(['0:698', '6:659', '8:587'])
  expect(sounding('bass')).toEqual(['0:73'])
  expect(sounding('arp')).toEqual(['0:220', '2:262', '4:330', '6:349', '8:330', '10:262'])
  expect(steps.flatMap(({ chord }, i) => (chord ? [`${i}:${chord.length}`] : []))).toEqual(['0:5'])
})

test('Songs have the right lengths, numbers out of range select the nearest song, and only two songs hold chords', () => {
  const songs = SONGS.map((_, song) => buildSongSteps(song))
  // At 16 steps a bar, 128 steps are 8 bars and 448 are 28. Song 6 has 16 bars of 12 steps.
  expect(songs.map(({ length }) => length)).toEqual([
    128, 128, 128, 128, 128, 128, 192, 128, 128, 128, 128, 448, 192,
  ])
  expect(buildSongSteps(-3)).toEqual(songs[0])
  expect(buildSongSteps(99)).toEqual(songs[12])
  const chords = songs.map((steps) => steps.filter(({ chord }) => chord).length)
  expect(chords).toEqual([0, 0, 0, 0, 0, 0, 16, 0, 0, 0, 0, 28, 0])
  expect(songs[11]!.every(({ chord }, i) => Boolean(chord) === (i % 16 === 0))).toBe(true)
})
