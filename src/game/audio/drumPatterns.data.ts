/** What the drums play on a step: kick, snare, hi-hat or nothing. */
export type Drum = 'k' | 's' | 'h' | ''

/** The sixteen steps of a bar, for each song. */
export const DRUM_PATTERNS: readonly (readonly Drum[])[] = [
  'kh.hsh.hkhkhsh.h',
  'k.h.k.h.k.h.k.h.',
  'k.h.s.k.h.k.s.h.',
  'k.h...h.s.h...h.',
  'k.h.k.h.k.h.k.ss',
  'khkhshkhkhkhshkh',
  'k.h...h...h...h.',
  'khhhshhhkhkhshhh',
  'k.....h.k.....h.',
  'k.hks.h.k.hks.h.',
  'khhhshkhkhhhshkh',
  'k.h.s.h.k.hks.h.',
  'khhhshhkkhkhshhs',
].map((bar) => Array.from(bar, (step) => (step === '.' ? '' : step) as Drum))
