/**
 * The categories of accessories and trails. Items of zodiac and holiday sets aren't listed: their slot determines the
 * category.
 */
export const HAT_ITEM_IDS: readonly string[] = [
  ...['cap', 'bandana', 'tophat', 'straw', 'visor', 'astro', 'unicorn', 'viking', 'crown'],
  ...['daily_comet', 'daily_leaf', 's_pumpkinhat', 's_santahat', 's_junina'],
]
export const BACK_ITEM_IDS: readonly string[] = [
  ...['cape', 'bolt', 'wings', 's_eggpack', 'katana', 'skateboard', 'jetpack'],
]
export const FACE_ITEM_IDS: readonly string[] = [
  ...['glasses', 'pixel', 'headset', 'mustache', 'cyber', 'vr', 's_partymask'],
]
export const AURA_ITEM_IDS: readonly string[] = ['halo', 'gold']
export const TECH_TRAIL_IDS: readonly string[] = [
  ...['trail_neon', 'trail_lightning', 'trail_steampunk', 'trail_matrix'],
]
export const MAGIC_TRAIL_IDS: readonly string[] = [
  ...['trail_unicorn', 'trail_galaxy', 'trail_comet', 'trail_rainbow'],
  ...['trail_music', 'trail_ice', 'trail_void', 'trail_prism'],
]

export const TIER_LABELS = {
  basic: 'Básico',
  style: 'Estiloso',
  epic: 'Épico',
  legend: 'Lendário',
  ruby: 'Rubi',
  emerald: 'Esmeralda',
  diamond: 'Diamante',
  supreme: 'Suprema',
} as const
export type TierLabel = keyof typeof TIER_LABELS

type Options = readonly (readonly [value: string, label: string])[]

const wornTiers: Options = (['basic', 'style', 'epic', 'legend'] as const).map((tier) => [
  tier,
  TIER_LABELS[tier],
])
const gemTiers: Options = (['ruby', 'emerald', 'diamond', 'supreme'] as const).map((tier) => [
  tier,
  TIER_LABELS[tier],
])

export const catalogTabs = ['skins', 'acc', 'trails', 'colors', 'relics'] as const
export type CatalogTab = (typeof catalogTabs)[number]

/** The choices of each tab's category filter, apart from "Todos". */
export const categoryOptions: Readonly<Partial<Record<CatalogTab, Options>>> = {
  skins: [
    ['clothed', 'Com roupa'],
    ['bare', 'Sem roupa'],
    ['seasonal', 'Sazonais'],
    ['daily', 'Prêmios diários'],
  ],
  acc: [
    ['hat', 'Chapéus'],
    ['back', 'Costas'],
    ['face', 'Rosto/Óculos'],
    ['aura', 'Auras'],
    ['body', 'Laços e roupas'],
  ],
  trails: [
    ['classic', 'Clássicos'],
    ['magic', 'Mágicos'],
    ['tech', 'Tecnológicos'],
    ['seasonal', 'Sazonais'],
  ],
}
export const rarityOptions: Readonly<Record<CatalogTab, Options>> = {
  skins: gemTiers,
  relics: gemTiers,
  acc: wornTiers,
  trails: wornTiers,
  colors: wornTiers,
}
