import type { NoteName, TimedNote } from './notes.ts'

/** Reads notes such as `E5 G5:2 - C6`. The number after a colon is the note's length in slots, and `-` is a rest. */
export function readNotes(text: string): TimedNote[] {
  return text.split(' ').map((note) => {
    const [name, slots = '1'] = note.split(':')
    return [name as NoteName, Number(slots)]
  })
}

/** Turns a chord's root, octave and fifth into a bar of bass notes. */
export type BassLine = (root: string, octave: string, fifth: string) => TimedNote[]

export const bassSkip: BassLine = (root, octave, fifth) =>
  readNotes(`${root} - ${octave} ${root} - ${root} ${fifth} ${octave}`)

export const bassDrive: BassLine = (root, octave, fifth) =>
  readNotes(`${root} ${root} ${octave} ${root} ${root} ${fifth} ${octave} ${fifth}`)

export const bassStride: BassLine = (root, octave, fifth) =>
  readNotes(`${root}:2 ${octave} - ${fifth}:2 ${octave} -`)

export const bassPedal: BassLine = (root, octave, fifth) =>
  readNotes(`${root} ${root} ${fifth} ${root} ${octave} ${root} ${fifth} ${root}`)

export const bassHalves: BassLine = (root, _octave, fifth) => readNotes(`${root}:4 ${fifth}:4`)
