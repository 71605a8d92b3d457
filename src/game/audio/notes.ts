/** A note's name, such as `C4` or `F#5`. There are no flats. */
export type NoteName =
  `${'C' | 'C#' | 'D' | 'D#' | 'E' | 'F' | 'F#' | 'G' | 'G#' | 'A' | 'A#' | 'B'}${Octave}`
type Octave = 0 | 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9
type Rest = '-'

/** A note or rest, and how many slots of the bar it lasts. */
export type TimedNote = readonly [name: NoteName | Rest, slots: number]

export const SLOTS_PER_BAR = 8

const semitones = new Map(
  ['C', 'C#', 'D', 'D#', 'E', 'F', 'F#', 'G', 'G#', 'A', 'A#', 'B'].map((n, i) => [n, i]),
)

/** Returns the note's frequency in Hz, with A4 at 440 Hz. Returns 0 for anything that isn't a note. */
export function noteFreq(name: string): number {
  const semitone = semitones.get(name.slice(0, -1))
  const octave = name.slice(-1)
  if (semitone === undefined || !/^\d$/.test(octave)) return 0
  return transpose(440, semitone + 12 * (Number(octave) + 1) - 69)
}

/** Returns the frequency this many semitones higher. */
export function transpose(frequency: number, semitones: number): number {
  return frequency * 2 ** (semitones / 12)
}

/** Returns the eight slots of a bar: a note's name in the slot where it begins, and empty strings where it is held. */
export function expandSlots(notes: readonly (readonly [name: string, slots: number])[]): string[] {
  const slots = notes.flatMap(([name, length]) => [name, ...Array<string>(Math.max(0, length - 1)).fill('')])
  return Array.from({ length: SLOTS_PER_BAR }, (_, slot) => slots[slot] ?? '')
}
