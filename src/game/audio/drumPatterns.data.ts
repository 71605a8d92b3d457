import { listBySongNumber } from './songIds.ts'

/** The drum on a step: kick, snare, hi-hat or none. */
export type Drum = 'k' | 's' | 'h' | ''

/** The sixteen steps of a bar, for each song. */
export const DRUM_PATTERNS: readonly (readonly Drum[])[] = listBySongNumber({
  hops: 'kh.hsh.hkhkhsh.h',
  clouds: 'k.h.k.h.k.h.k.h.',
  orbit: 'k.h.s.k.h.k.s.h.',
  cosmos: 'k.h...h.s.h...h.',
  march: 'k.h.k.h.k.h.k.ss',
  boss: 'khkhshkhkhkhshkh',
  grove: 'k.h...h...h...h.',
  shop: 'khhhshhhkhkhshhh',
  cave: 'k.....h.k.....h.',
  expedition: 'k.hks.h.k.hks.h.',
  chamber: 'khhhshkhkhhhshkh',
  theme: 'k.h.s.h.k.hks.h.',
  confetti: 'khhhshhkkhkhshhs',
}).map((bar) => Array.from(bar, (step) => (step === '.' ? '' : step) as Drum))
