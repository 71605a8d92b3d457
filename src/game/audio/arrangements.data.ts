/*
 * Describes, as plain data, which instruments play each song and how loud, long and detuned they
 * are. `createPlayStep` in `arrangements.ts` reads these tables: on each step it sends the step's
 * lead note through every `lead` part and the bass note through every `bass` part, and adds the
 * arpeggio part on some steps. A song whose entry is null is played by its own function instead.
 */
import { listBySongNumber } from './songIds.ts'

type Wave = 'sine' | 'square' | 'sawtooth' | 'triangle'

/** One instrument of a song. `pitch` is a multiple of the note's frequency. */
export type Part =
  | readonly [wave: Wave, pitch: number, seconds: number, peak: number, glidesTo?: number]
  | readonly [instrument: 'bell', pitch: number, seconds: number, peak: number, stepsLate?: number]
  | readonly [instrument: 'marimba', pitch: number, peak: number]

/**
 * The arpeggio plays where `index % every === step`, so `step` must be smaller than `every`, or it
 * never sounds. With `every: 4, step: 2` it plays on steps 2, 6, 10 and so on.
 */
export interface Band {
  /**
   * All parts of a list sound for the same note, so several entries make one layered instrument.
   */
  lead: readonly Part[]
  bass: readonly Part[]
  /** Plays once every `every` steps, starting at step number `step`. */
  arp?: { every: number; step: number; part: Part }
}

/**
 * Shared by several songs, so a change here is heard in each of them. The triangle outlasts the
 * sine by 0.04 seconds.
 */
const warmBass: Part[] = [
  ['triangle', 1, 0.2, 0.34],
  ['sine', 1, 0.16, 0.2],
]
/**
 * The sawtooth ends first and leaves the sine to carry the rest of the note.
 */
const rawBass: Part[] = [
  ['sawtooth', 1, 0.12, 0.12],
  ['sine', 1, 0.16, 0.2],
]
/**
 * The square is tuned 0.5% low, so the two waves beat against each other: at 440 Hz it plays 437.8
 * Hz, which gives about two beats per second.
 */
const rawLead: Part[] = [
  ['sawtooth', 1, 0.12, 0.06],
  ['square', 0.995, 0.12, 0.045],
]

/**
 * The instruments of the songs that consist of a lead, a bass, an arpeggio and drums. Null for the songs in
 * `arrangementsOfThemes.ts`.
 */
export const bands = listBySongNumber<Band | null>({
  hops: {
    lead: [['bell', 1, 0.32, 0.16]],
    bass: warmBass,
    arp: { every: 2, step: 0, part: ['marimba', 1, 0.05] },
  },
  clouds: {
    lead: [
      ['square', 1, 0.14, 0.07],
      ['square', 1.005, 0.14, 0.04],
    ],
    bass: rawBass,
    arp: { every: 2, step: 1, part: ['square', 1, 0.06, 0.03] },
  },
  orbit: {
    lead: [
      ['triangle', 1, 0.26, 0.2],
      ['bell', 2, 0.15, 0.05],
    ],
    bass: warmBass,
    arp: { every: 4, step: 0, part: ['marimba', 1, 0.07] },
  },
  cosmos: {
    lead: [
      ['bell', 1, 0.7, 0.14],
      ['bell', 1, 0.5, 0.05, 3],
    ],
    bass: [['sine', 1, 0.9, 0.3]],
    arp: { every: 4, step: 2, part: ['sine', 2, 0.4, 0.03] },
  },
  march: {
    lead: [
      ['square', 1, 0.24, 0.08],
      ['triangle', 0.5, 0.24, 0.12],
      ['square', 1.5, 0.2, 0.025],
    ],
    bass: [
      ['square', 1, 0.14, 0.1],
      ['sine', 1, 0.16, 0.2],
    ],
    arp: { every: 4, step: 2, part: ['triangle', 1, 0.08, 0.05] },
  },
  boss: { lead: rawLead, bass: rawBass, arp: { every: 1, step: 0, part: ['square', 1, 0.05, 0.022] } },
  shop: {
    lead: [
      ['square', 1, 0.1, 0.055],
      ['sawtooth', 1.006, 0.1, 0.035],
    ],
    bass: [
      ['sawtooth', 1, 0.11, 0.13, 0.97],
      ['square', 2, 0.04, 0.05],
      ['sine', 1, 0.16, 0.2],
    ],
    arp: { every: 2, step: 1, part: ['square', 2, 0.05, 0.02] },
  },
  cave: { lead: rawLead, bass: warmBass },
  expedition: {
    lead: [
      ['triangle', 1, 0.2, 0.15],
      ['square', 2, 0.08, 0.025],
      ['marimba', 0.5, 0.04],
    ],
    bass: [
      ['triangle', 1, 0.16, 0.3],
      ['sine', 1, 0.16, 0.2],
    ],
    arp: { every: 2, step: 0, part: ['marimba', 2, 0.04] },
  },
  chamber: {
    lead: [
      ['bell', 1, 0.45, 0.12],
      ['square', 1, 0.12, 0.04],
      ['bell', 2, 0.3, 0.03, 2],
    ],
    bass: [
      ['sawtooth', 1, 0.1, 0.1, 0.98],
      ['sine', 1, 0.16, 0.2],
    ],
    arp: { every: 2, step: 1, part: ['triangle', 2, 0.07, 0.03] },
  },
  grove: null,
  theme: null,
  confetti: null,
})
