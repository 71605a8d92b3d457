/** The steps of the podium, from left to right, aligned at the bottom. */
export const podiumSteps = [
  {
    label: '2',
    x: 14,
    y: 62,
    width: 30,
    height: 28,
    gradient: ['#c9d3e3', '#8c99b3'],
    cells: ['#ffffff', '#c9d3e3', '#8c99b3', '#5c6680'],
  },
  {
    label: '1',
    x: 44,
    y: 50,
    width: 32,
    height: 40,
    gradient: ['#ffd65a', '#d68f19'],
    cells: ['#fff2a8', '#ffc83a', '#d68f19', '#8f4f0d'],
  },
  {
    label: '3',
    x: 76,
    y: 68,
    width: 30,
    height: 22,
    gradient: ['#f0a36a', '#b5602c'],
    cells: ['#ffd2a8', '#f0a36a', '#b5602c', '#6e3518'],
  },
] as const

export const confettiColours = ['#ff5d8f', '#22a3b5', '#ffc83a', '#7cd36b'] as const

/** The digits on the podium's steps in pixel art, row by row. */
export const stepDigits = {
  '1': ['010', '110', '010', '010', '111'],
  '2': ['111', '001', '111', '100', '111'],
  '3': ['111', '001', '011', '001', '111'],
} as const

/** The cup in pixel art. `k` is `TROPHY_INK`; `h`, `b`, `m` and `s` are the shades of `TROPHY_GOLD`. */
export const trophyCells = [
  '.k.kkkkkkk.k.',
  'k.khhbbbbmk.k',
  'k.khbbbbbmk.k',
  '.kkhbbbbmmkk.',
  '...kbbbbmk...',
  '....kbbmk....',
  '.....kmk.....',
  '.....kmk.....',
  '...kkkkkkk...',
  '...kmmmmssk..',
  '...kkkkkkkk..',
] as const
