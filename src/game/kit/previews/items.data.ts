/**
 * Framed pictures show these items smaller than others, and those in `LARGE_ITEM_IDS` larger. At the usual size, a bow
 * would look too big, and wings too small.
 */
export const SMALL_ITEM_IDS: ReadonlySet<string> = new Set([
  'bow',
  'bow_blue',
  'bowtie',
  'bowtie_green',
  'mustache',
  'glasses',
  'pixel',
  'daily_crystal',
  'daily_comet',
  'daily_leaf',
  'kungfu',
  'scarf',
  's_xmasscarf',
  's_partymask',
])
export const LARGE_ITEM_IDS: ReadonlySet<string> = new Set([
  'wings',
  'cape',
  'bolt',
  'viking',
  'astro',
  's_cauldron',
  's_eggpack',
  'gold',
  'halo',
])

/** The vertical positions of items, in hero coordinates. Negative values are further up. */
export const ITEM_Y_OFFSETS: ReadonlyMap<string, number> = new Map([
  ['daily_comet', -33],
  ['pixel', -19.5],
  ['halo', -54],
  ['daily_leaf', -31],
  ['headset', -19],
  ['bolt', -14],
  ['daily_crystal', -6],
  ['tophat', -37],
  ['wings', -14],
  ['cap', -30],
  ['straw', -30],
  ['vr', -19.5],
  ['bow', -29],
  ['mustache', -13.5],
  ['gold', -38],
  ['bandana', -24],
  ['visor', -25.5],
  ['s_pumpkinhat', -35],
  ['bowtie', -5.5],
  ['astro', -18],
  ['s_cauldron', -12],
  ['glasses', -19.5],
  ['cyber', -12.5],
  ['s_santahat', -36],
  ['scarf', -3],
  ['cape', -3],
  ['s_xmasscarf', -3],
  ['kungfu', -1],
  ['unicorn', -36],
  ['s_eggpack', -10],
  ['viking', -32],
  ['s_partymask', -22],
  ['crown', -32],
  ['s_junina', -31],
])

/** The horizontal positions of items that aren't centred on the hero. */
export const ITEM_X_OFFSETS: ReadonlyMap<string, number> = new Map([
  ['gold', 17],
  ['s_cauldron', 13],
  ['s_eggpack', -13],
])
