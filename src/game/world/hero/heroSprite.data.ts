/** The hero's pixel art. Each letter stands for a colour; "." leaves a cell unchanged. */

export type Letter =
  'H' | 'L' | 'T' | 'D' | 'K' | 'y' | 'O' | 'o' | 'W' | 'E' | 'B' | 'b' | 'e' | 'p' | 'C' | 'N' | 'm' | 't'

/**
 * The colours of the hero's default cream fur. H, L, T, D and K are its shades from highlight to rim; y, O and o the
 * inner ears; W, E, B, b and e the eyes; p and C the cheeks; N the nose; m and t the mouth.
 */
export const DEFAULT_HERO_PALETTE: Readonly<Record<Letter, string>> = {
  H: '#fffdf8',
  L: '#fff7ea',
  T: '#f7e6cc',
  D: '#e8cfab',
  K: '#cfae86',
  y: '#fbc6cc',
  O: '#f6a3ad',
  o: '#dc8592',
  W: '#ffffff',
  E: '#2e140c',
  B: '#7a3e1e',
  b: '#b5682f',
  e: '#6b3a2a',
  p: '#ffc6d0',
  C: '#ffb0b4',
  N: '#ff8d9e',
  m: '#6a2228',
  t: '#ff7f8f',
}

/** The basic palette for coloured skins, which replace some of these colours. */
export const SKIN_BASE_PALETTE: Readonly<Record<Letter, string>> = {
  H: '#e9fdff',
  L: '#8eeaf2',
  T: '#2bb3c6',
  D: '#1b8a9b',
  K: '#0f5f6c',
  y: '#ffd09a',
  O: '#ff9a3c',
  o: '#c9611a',
  W: '#ffffff',
  E: '#141a3a',
  B: '#3550a8',
  b: '#5a78d0',
  e: '#3a3a5c',
  p: '#ffc2cc',
  C: '#ff9aa8',
  N: '#ff7a6a',
  m: '#4a1c24',
  t: '#ff7f8f',
}

export interface Bitmap {
  /** The position of the upper left cell, relative to the hero's feet. */
  x: number
  y: number
  rows: readonly string[]
}

export const leftEar: Bitmap = {
  x: -9,
  y: -46,
  rows: [
    '..HL....',
    '.HLLT...',
    '.HLLTT..',
    'HLyOTT..',
    'HLyOOT..',
    'HLyOOTD.',
    ...Array<string>(9).fill('HLyOoTD.'),
    '.LLOoTD.',
    '.LTTTD..',
    '..TTD...',
  ],
}

/** The ear that is folded over. */
export const rightEar: Bitmap = {
  x: 3,
  y: -41,
  rows: [
    '....HHLLLT....',
    '..HLLLLLLTTT..',
    '.HLLOOOOoTTTD.',
    '.HLOOooooTTDD.',
    '.LLOTTTTDDDK..',
    '.LOOT.DDK.....',
    '.LOoT.........',
    '.LOoT.........',
    '.LOoTD........',
    '.LOoTD........',
    '.LTTTD........',
    '..TTD.........',
  ],
}

/** The hero's eyes: open, blinking and dead. */
export const eyes = [
  ['.eeee.', 'eWWEEe', 'eWWEEe', 'eEEBBe', 'eBBBBe', 'eBbbWe', 'eBbbbe', '.eeee.'],
  ['......', '......', '......', '......', '.eeee.', 'e....e', '......', '......'],
  ['......', 'e...e.', '.e.e..', '..e...', '.e.e..', 'e...e.', '......', '......'],
] as const

/** Cheeks, nose and mouth. */
export const face: readonly Bitmap[] = [
  { x: -11, y: -17, rows: ['pCC', '.CC'] },
  { x: 8, y: -17, rows: ['CCp', 'CC.'] },
  { x: -1, y: -19, rows: ['NN'] },
  { x: -3, y: -17, rows: ['m....m', '.mttm.', '..mm..'] },
]

/** The position of the limbs. */
export interface LimbPose {
  /** The arms' height (`ay`), rotation (`ar`) and spread (`ax`). */
  ay: number
  ar: number
  ax: number
  /** The feet's height (`fy`) and spread (`sp`). */
  fy: number
  sp: number
}

/** The limbs for each pose code. Unknown codes use pose 0. */
export const LIMB_POSES: ReadonlyMap<number, LimbPose> = new Map([
  [-1, { ay: -9.5, ar: -1.2, ax: 0.9, fy: -0.2, sp: 0.7 }],
  [0, { ay: -7.5, ar: -0.35, ax: 1, fy: -1.2, sp: 1 }],
  [1, { ay: -5.8, ar: 0.1, ax: 1.08, fy: -1, sp: 1.45 }],
  [2, { ay: -8.8, ar: -1.6, ax: 1.3, fy: -3.4, sp: 1.2 }],
  [3, { ay: -11, ar: -0.8, ax: 1.1, fy: 0.4, sp: 0.7 }],
])
