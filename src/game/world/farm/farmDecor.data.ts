/**
 * The farm's decoration for each event: `k` selects the shape of the confetti, `c` lists the colours.
 */
export const FARM_SEASON_DECOR = {
  halloween: { k: 'pumpkin', c: ['#ff7a1a', '#3a1a4a', '#9be35a'], props: ['pumpkin', 'cauldron', 'ghost'] },
  criancas: { k: 'kite', c: ['#ff4d8d', '#33c3ff', '#ffd23a'], props: ['kite', 'balloon', 'blocks'] },
  gracas: { k: 'lantern', c: ['#c8692a', '#f2c14e', '#6b3a1a'], props: ['turkey', 'gourd', 'haybale'] },
  blackfriday: { k: 'tag', c: ['#111111', '#ffd400', '#ff2d55'], props: ['bag', 'cart', 'tag'] },
  natal: { k: 'tree', c: ['#1f8a4c', '#e23b3b', '#ffd65a'], props: ['tree', 'gift', 'candycane'] },
  anonovo: { k: 'rocket', c: ['#f5d76e', '#ffffff', '#8a6cff'], props: ['clock', 'champagne', 'rocket'] },
  verao: { k: 'palm', c: ['#2bb673', '#ffcf4a', '#22b8d6'], props: ['palm', 'parasol', 'sandcastle'] },
  carnaval: { k: 'mask', c: ['#b23cff', '#ffd400', '#00d1b2'], props: ['fan', 'drum', 'mask'] },
  pascoa: { k: 'egg', c: ['#ffb3d1', '#a6e3ff', '#fff1a8'], props: ['basket', 'chick', 'egg'] },
  namorados: { k: 'heart', c: ['#ff3b6b', '#ffc2d1', '#c9184a'], props: ['rose', 'letter', 'heart'] },
  junina: { k: 'corn', c: ['#ffcc33', '#e63946', '#2a9d8f'], props: ['bunting', 'bonfire', 'strawhat'] },
  julho4: { k: 'star', c: ['#d62828', '#ffffff', '#1d4ed8'], props: ['usflag', 'grill', 'star'] },
  inverno: { k: 'snow', c: ['#e8f6ff', '#7cc4ff', '#2b5d8a'], props: ['snow', 'sled', 'cocoa'] },
  independencia: { k: 'flag', c: ['#009b3a', '#ffdf00', '#002776'], props: ['brflag', 'toucan', 'rosette'] },
  primavera: {
    k: 'flower',
    c: ['#ff8fab', '#b5e48c', '#ffd6a5'],
    props: ['birdhouse', 'butterfly', 'flower'],
  },
  aniversario: { k: 'cake', c: ['#ff9ecd', '#7bdff2', '#fff3b0'], props: ['cake', 'partyhat', 'cupcake'] },
} as const

/** The factor by which some props are enlarged on the farm. */
export const FARM_PROP_SCALE = {
  tree: 2.3,
  palm: 1.8,
  snow: 1.5,
  turkey: 1.3,
  bunting: 1.3,
  parasol: 1.3,
  haybale: 1.2,
  cake: 1.15,
  usflag: 1.1,
  brflag: 1.1,
  sled: 1.1,
  cart: 1.1,
} as const
