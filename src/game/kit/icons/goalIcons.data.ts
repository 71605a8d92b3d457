/** The pictures of goals, ranking positions and menu entries. */
export type GoalIconKind =
  | 'visual'
  | 'trophy'
  | 'gold'
  | 'silver'
  | 'bronze'
  | 'medal'
  | 'target'
  | 'carrots'
  | 'star'
  | 'bolt'
  | 'shop'
  | 'book'
  | 'cards'
  | 'crown'
  | 'platform'
  | 'shield'
  | 'box'
  | 'play'
  | 'clock'

/** The light, middle and dark colour of each medal. */
export const MEDAL_COLORS = {
  gold: ['#fff3b0', '#f5c22e', '#a8730c'],
  silver: ['#ffffff', '#c7d2e0', '#6f7d92'],
  bronze: ['#ffd0a6', '#d9853f', '#7d4316'],
  medal: ['#d8f6ff', '#5fc8e8', '#246e8c'],
} as const

/** The pictures of the first five places in a ranking. */
export const MEDAL_KINDS = [
  'trophy',
  'gold',
  'silver',
  'bronze',
  'medal',
] as const satisfies readonly GoalIconKind[]

/** A five-pointed star in a box of 24 units. */
export const ICON_STAR_PATH =
  'M12 1.8 14.9 8.2 21.9 8.9 16.6 13.6 18.2 20.5 12 16.9 5.8 20.5 7.4 13.6 2.1 8.9 9.1 8.2Z'

/** The colour of each letter in a bitmap. */
export type IconPalette = Readonly<Record<string, string>>

/**
 * The letters have a meaning only within one kind: `K` is the dark centre of the target but the
 * red hands of the clock. A letter that ends up without a colour leaves its cell empty in
 * `PixelCells`, so a new letter in a bitmap also needs a colour here. The dot has no entry, as it
 * marks an empty cell. The medals, `trophy`, `star`, `bolt`, `crown` and `play` are not listed, so
 * `iconPalette` has to find their colours elsewhere. Their bitmaps use `L`, `M`, `D` and `W`, plus
 * `R` for the crown's gems and `R` and `r` for the medals' ribbons.
 */
export const ICON_PALETTES: Readonly<Partial<Record<GoalIconKind, IconPalette>>> = {
  visual: { L: '#72e6d0', M: '#29af9b', D: '#176757', W: '#e5fff5' },
  target: { R: '#e23d4b', r: '#a81f30', W: '#fff6f0', K: '#141a3a' },
  carrots: {
    G: '#4fd36b',
    g: '#1f8a3a',
    O: '#ff8a1f',
    o: '#c45a08',
    R: '#e8264f',
    r: '#9c1233',
    B: '#7fe0ff',
    b: '#2a8fc0',
    W: '#ffffff',
  },
  shop: { L: '#ffb15c', M: '#f07a1a', D: '#8a3c08', W: '#fff4e0', R: '#2bb5a0', r: '#1a7a6c' },
  book: { L: '#3f8cff', M: '#2a5fc0', D: '#1a3c80', W: '#fff8e8', K: '#c9b98f' },
  cards: { L: '#c9a8ff', M: '#7b4fd8', D: '#3a1f80', Y: '#ffd23c', W: '#ffffff' },
  platform: { L: '#6fd0ff', M: '#2b8fd6', D: '#164f80', W: '#e6f8ff' },
  shield: { L: '#7ff0e0', M: '#2bb5a0', D: '#0f5f55', W: '#ffffff' },
  box: { L: '#e0a868', M: '#a8692e', D: '#5a3412', W: '#fff0d8' },
  clock: { L: '#f4f7ff', M: '#c3cbe0', D: '#3b4566', K: '#e23d4b' },
}

/**
 * Four kinds share this one array, so an edit changes all of them; only their palettes tell them
 * apart. `R` and `r` form the ribbon, and the disc goes from `L` at the upper left to `D` at the
 * lower right, with `W` as the highlight. Rows must keep twelve letters, because a letter's
 * position is its x coordinate in a view box of 12 units, and a thirteenth would fall outside. In
 * the first row, `R` stands at x = 3, 4, 7 and 8, and `r` at 5 and 6. It has to be defined before
 * `GOAL_ICON_BITMAPS`, which reads it while the module loads.
 */
const MEDAL_BITMAP = [
  '...RRrrRR...',
  '...RRrrRR...',
  '....RrrR....',
  '...LLLLMM...',
  '..LLWLLMMD..',
  '.LLWLLLMMMD.',
  '.LLLLLMMMMD.',
  '.LLLLMMMMDD.',
  '.LLLMMMMDDD.',
  '..LMMMMDDD..',
  '...MMDDDD...',
  '....DDDD....',
]

/** Twelve rows of twelve cells, one letter per cell. */
export const GOAL_ICON_BITMAPS: Readonly<Record<GoalIconKind, readonly string[]>> = {
  visual: [
    '...DDDDDD...',
    '..LWDDMLMD..',
    '.LWWLLLMMMD.',
    'LLWLLLLMMMMD',
    'DLDLLLLMMDMD',
    '..DLLLLMMD..',
    '..DLLLLMMD..',
    '..DLLLLMMD..',
    '..DLLLMMMD..',
    '..DMMMMMMD..',
    '..DDDDDDDD..',
    '............',
  ],
  trophy: [
    '..LLLLLLLL..',
    'MLWLLLLLLMDM',
    'M.LLLLLLMD.M',
    'M.LLLLLLMD.M',
    '.MLLLLLMMDM.',
    '..LLLLLMDD..',
    '...LLMMDD...',
    '.....MD.....',
    '.....MD.....',
    '...LMMMDD...',
    '..LLMMMMDD..',
    '..DDDDDDDD..',
  ],
  target: [
    '...RRRRRR...',
    '..RrrrrrrR..',
    '.RrWWWWWWrR.',
    'RrWWRRRRWWrR',
    'RrWRRrrRRWrR',
    'RrWRrKKrRWrR',
    'RrWRrKKrRWrR',
    'RrWRRrrRRWrR',
    'RrWWRRRRWWrR',
    '.RrWWWWWWrR.',
    '..RrrrrrrR..',
    '...RRRRRR...',
  ],
  carrots: [
    '...G....G...',
    '...GG..gG...',
    '....GWGg....',
    '.....Gg.....',
    '.BWBBBRRRRr.',
    '..BBBORRRr..',
    '..BBOOORRr..',
    '...OOOOOr...',
    '...OOOOOo...',
    '....OOOo....',
    '.....Oo.....',
    '.....o......',
  ],
  star: [
    '.....LL.....',
    '.....LM.....',
    '....LLMM....',
    'LLLLWLMMMMMD',
    '.LLLLLMMMMD.',
    '..LLLLMMMD..',
    '...LLLMMD...',
    '...LLMMMD...',
    '..LLMD.MMD..',
    '..LMD...MD..',
    '.LD......DD.',
    '............',
  ],
  bolt: [
    '......LLD...',
    '.....LLD....',
    '....LWD.....',
    '...LLD......',
    '..LLLLLLD...',
    '.DDDDLLD....',
    '....LLD.....',
    '...LLD......',
    '..LMD.......',
    '..MD........',
    '.MD.........',
    '............',
  ],
  shop: [
    '....DDDD....',
    '...D....D...',
    '...D....D...',
    '.LLLLLLLLMD.',
    '.LWLLLLLLMD.',
    '.LLLLLLLLMD.',
    '.LLLRRRLLMD.',
    '.LLLRrRLLMD.',
    '.LLLLLLLLMD.',
    '.LLLLLLLMMD.',
    '.MMMMMMMMMD.',
    '..DDDDDDDD..',
  ],
  book: [
    '............',
    '.LLLL..LLLL.',
    'LWWWWLLWWWWL',
    'LWKKWLLWKKWL',
    'LWWWWLLWWWWL',
    'LWKKWLLWKKWL',
    'LWWWWLLWWWWL',
    'LWKKWLLWKKWL',
    'LWWWWLLWWWWL',
    'LLLLLMMLLLLL',
    '.DDDDDDDDDD.',
    '............',
  ],
  cards: [
    '..DDDDDDDD..',
    '.DLLLLLLLLD.',
    '.DLMMMMMMLD.',
    '.DLMMYYMMLD.',
    '.DLMYYYYMLD.',
    '.DLYYWYYYLD.',
    '.DLMYYYYMLD.',
    '.DLMMYYMMLD.',
    '.DLMMMMMMLD.',
    '.DLLLLLLLLD.',
    '..DDDDDDDD..',
    '............',
  ],
  crown: [
    '............',
    '............',
    '..L..LL..L..',
    '..LL.LL.LL..',
    '.LLLLLLLLLL.',
    '.LLWLLLLLMM.',
    '.LLRLLRLLRM.',
    '.LLLLLLLMMD.',
    '.MMMMMMMMMD.',
    '.DDDDDDDDDD.',
    '............',
    '............',
  ],
  platform: [
    '............',
    '............',
    '............',
    '............',
    '.LLLLLLLLLL.',
    'LWWLLLLLLLLM',
    'LLLLLLLLLLMM',
    'MMMMMMMMMMMD',
    '.DDDDDDDDDD.',
    '............',
    '............',
    '............',
  ],
  shield: [
    '.DDDDDDDDDD.',
    'DLLLLLLMMMMD',
    'DLWLLLLMMMMD',
    'DLLLLLLMMMMD',
    'DLLLLLLMMMMD',
    'DLLLLLLMMMMD',
    '.DLLLLLMMMD.',
    '.DLLLLLMMMD.',
    '..DLLLLMMD..',
    '...DLLMMD...',
    '....DLMD....',
    '.....DD.....',
  ],
  box: [
    '............',
    '.DDDDDDDDDD.',
    '.DLLLLLLLMD.',
    '.DLWLLLLLMD.',
    '.DDDDDDDDDD.',
    '.DLLLMMLLMD.',
    '.DLLLMMLLMD.',
    '.DLLLLLLLMD.',
    '.DLLLLLLLMD.',
    '.DMMMMMMMMD.',
    '.DDDDDDDDDD.',
    '............',
  ],
  play: [
    '..DD........',
    '..DLD.......',
    '..DWLD......',
    '..DWLLD.....',
    '..DLLLLD....',
    '..DLLLMMD...',
    '..DLLMMMMD..',
    '..DLMMMMD...',
    '..DMMMMD....',
    '..DMMDD.....',
    '..DMD.......',
    '..DD........',
  ],
  clock: [
    '....DDDD....',
    '..DDLLLLDD..',
    '.DLLLLLLLLD.',
    '.DLLLKLLLMD.',
    'DLLLLKLLLLMD',
    'DLLLLKLLLLMD',
    'DLLLLKKKLLMD',
    'DLLLLLLLLLMD',
    '.DLLLLLLLMD.',
    '.DMLLLLLMMD.',
    '..DDMMMMDD..',
    '....DDDD....',
  ],
  gold: MEDAL_BITMAP,
  silver: MEDAL_BITMAP,
  bronze: MEDAL_BITMAP,
  medal: MEDAL_BITMAP,
}
