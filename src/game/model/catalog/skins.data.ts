/*
 * Holds the hand-written outfits as plain rows, together with the palette type that every outfit
 * shares. `skins.ts` turns each row into a catalogue entry: it replaces `tier` with a cost, uses
 * the id again to choose the drawing code, and lifts the colours to the top level. It then adds
 * the outfits of the holiday and zodiac sets and removes retired ids. A row without a tier gets an
 * empty cost, as the `pass_` rows and `celestial` do.
 */
import type { GemKind } from '#game/model/cost.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import type { Tier } from './prices.ts'

interface OutfitRow {
  /**
   * Must be unique across the set outfits too, because `setCurrentSkin` wears the first entry
   * whose id matches. It also becomes the entry's `outfit`, so a new id needs drawing code that
   * knows it.
   */
  id: string
  /** Only won as a reward, never sold. */
  daily?: true
  /**
   * Written by hand and independent of the price, which depends on `tier` alone. `r_constelacao`
   * has the gem 'ruby', for example, but its basic tier costs 900 coins and no rubies.
   */
  gem: GemKind
  /**
   * Set for the rarest outfits, which sparkle in the colour `Q`. 2 makes the sparkles larger; 1 and 3 look the same.
   */
  supreme?: 1 | 2 | 3
  /** The tier that determines the outfit's price. */
  tier?: Tier
  /**
   * The arguments of `trilingual` are in the order Portuguese, English, Spanish.
   */
  name: LocalizedString
  /**
   * Spread into the catalogue entry after the row's other fields, so a colour key named like one
   * of those fields would overwrite it.
   */
  colours: OutfitColours
}

/**
 * The first five shades are required, and they are all that `coloursOf` supplies for holiday and
 * zodiac outfits. The other keys can therefore be missing from a catalogue entry, and code that
 * reads them has to allow for that.
 */
export interface OutfitColours {
  /** The light shade. `T` is the middle one, `D` the shadow, `K` the deep shadow, and `H` the highlight. */
  L: string
  T: string
  D: string
  /**
   * Not darker than `D` in every row: `r_imperial` has the dark red '#6a0a1c' as `D` but the
   * yellow '#f5c22e' here. Don't rely on the shades darkening from `L` to `K`.
   */
  K: string
  /**
   * Can also be a contrasting colour instead of a lighter one, such as the red '#c8283a' on the
   * grey-blue `r_samurai`.
   */
  H: string
  /** The accent colour. `o` is its darker shade. */
  O?: string
  o?: string
  /**
   * The type doesn't tie this to `supreme`, so set both in the same row.
   */
  Q?: string
  /**
   * Ordered from light to dark in `celestial`, the one row here that has it.
   */
  grad?: readonly string[]
}

/** Outfits outside the holiday and zodiac sets. */
export const outfits: readonly OutfitRow[] = [
  {
    id: 'pass_ocean',
    daily: true,
    gem: 'diamond',
    name: trilingual('Coelho Sereia do Abismo', 'Abyss Mermaid Zorbo', 'Conejo Sirena del Abismo'),
    colours: {
      L: '#b8fff0',
      T: '#42c9c4',
      D: '#167f9d',
      K: '#174563',
      H: '#fff4d0',
      O: '#ff9bc8',
      o: '#b85a8a',
    },
  },
  {
    id: 'pass_fairy',
    daily: true,
    gem: 'diamond',
    name: trilingual('Coelho Fada Encantada', 'Enchanted Fairy Zorbo', 'Conejo Hada Encantada'),
    colours: {
      L: '#fff0fa',
      T: '#e6b5f1',
      D: '#a878ce',
      K: '#65408e',
      H: '#fff0a8',
      O: '#ff9bd5',
      o: '#c86b9e',
    },
  },
  {
    id: 'pass_dino',
    daily: true,
    gem: 'emerald',
    name: trilingual('Kigurumi T-Rex', 'T-Rex Kigurumi', 'Kigurumi T-Rex'),
    colours: {
      L: '#b9dd62',
      T: '#65a953',
      D: '#397a48',
      K: '#294b35',
      H: '#f1e3bc',
      O: '#e8a47c',
      o: '#b96c52',
    },
  },
  {
    id: 'pass_rainforest',
    daily: true,
    gem: 'ruby',
    name: trilingual('Guardião Arara Tropical', 'Tropical Macaw Guardian', 'Guardián Guacamayo Tropical'),
    colours: {
      L: '#68c8f0',
      T: '#218bd0',
      D: '#1768b0',
      K: '#173f70',
      H: '#f3c847',
      O: '#e95a46',
      o: '#a83c35',
    },
  },
  {
    id: 'r_cosmico',
    gem: 'diamond',
    tier: 'legend',
    name: trilingual('Traje Espacial Órbita', 'Orbit Spacesuit', 'Traje Espacial Órbita'),
    colours: { L: '#ffb27a', T: '#ff8a3a', D: '#c4561a', K: '#2a5ad8', H: '#cfefff' },
  },
  {
    id: 'r_imperial',
    gem: 'diamond',
    tier: 'legend',
    name: trilingual('Manto de Arminho Imperial', 'Imperial Ermine Mantle', 'Manto de Armiño Imperial'),
    colours: { L: '#e0405a', T: '#a8122e', D: '#6a0a1c', K: '#f5c22e', H: '#fbf8f0' },
  },
  {
    id: 'r_samurai',
    gem: 'emerald',
    tier: 'epic',
    name: trilingual('Haori da Névoa', 'Mist Haori', 'Haori de la Niebla'),
    colours: { L: '#b4c8d0', T: '#7f97a3', D: '#4f6670', K: '#2a3a6a', H: '#c8283a' },
  },
  {
    id: 'r_arquimago',
    gem: 'emerald',
    tier: 'epic',
    name: trilingual('Manto Rúnico', 'Runic Mantle', 'Manto Rúnico'),
    colours: { L: '#2f8e94', T: '#15626a', D: '#0a3a40', K: '#d07a3a', H: '#5ff6ff' },
  },
  {
    id: 'r_cyber',
    gem: 'emerald',
    tier: 'epic',
    name: trilingual('Exotraje 2088', 'Exosuit 2088', 'Exotraje 2088'),
    colours: { L: '#ffffff', T: '#e8ecf2', D: '#9aa2b2', K: '#30343e', H: '#ff2fb0' },
  },
  {
    id: 'r_detetive',
    gem: 'ruby',
    tier: 'style',
    name: trilingual('Capa de Tweed do Detetive', "Sleuth's Tweed Cape", 'Capa de Tweed del Detective'),
    colours: { L: '#949c62', T: '#6b7440', D: '#454b26', K: '#262a14', H: '#d8a83a' },
  },
  {
    id: 'r_confeiteiro',
    gem: 'ruby',
    tier: 'style',
    name: trilingual('Avental de Confeiteiro', 'Pastry Apron', 'Delantal de Repostero'),
    colours: { L: '#ffffff', T: '#fbf3e2', D: '#d9ccb0', K: '#9ed6a0', H: '#ff6f9a' },
  },
  {
    id: 'r_skate',
    gem: 'ruby',
    tier: 'style',
    name: trilingual('Camiseta Chamas do Skate', 'Skate Flame Tee', 'Camiseta Llamas del Skate'),
    colours: { L: '#3a3a4c', T: '#1e1e2a', D: '#0e0e16', K: '#ff7a1a', H: '#ffd23a' },
  },
  {
    id: 'r_constelacao',
    gem: 'ruby',
    tier: 'basic',
    name: trilingual('Pijama Constelação', 'Constellation Pajamas', 'Pijama Constelación'),
    colours: { L: '#4a5aa8', T: '#2c3a7a', D: '#1a2350', K: '#0e1430', H: '#ffd65a' },
  },
  {
    id: 'r_jardineiro',
    gem: 'ruby',
    tier: 'basic',
    name: trilingual('Macacão de Horta', 'Garden Overalls', 'Peto de Huerta'),
    colours: { L: '#ff9a74', T: '#e86f4c', D: '#a8462c', K: '#5a2414', H: '#ffcf3a' },
  },
  {
    id: 'r_atleta',
    gem: 'ruby',
    tier: 'basic',
    name: trilingual('Regata de Campeão', 'Champion Tank', 'Camiseta de Campeón'),
    colours: { L: '#ffffff', T: '#f4f6fa', D: '#c4cad8', K: '#16a6a0', H: '#ff3d6e' },
  },
  {
    id: 'celestial',
    gem: 'diamond',
    supreme: 3,
    name: trilingual('Coelho Celestial', 'Celestial Zorbo', 'Conejo Celestial'),
    colours: {
      L: '#ffffff',
      T: '#fdf8ec',
      D: '#e6cf8a',
      K: '#b8892a',
      H: '#ffffff',
      O: '#ffd34d',
      o: '#c98f1c',
      Q: '#ffe48a',
      grad: ['#ffffff', '#fff6dc', '#ffe7a3', '#f6d27a'],
    },
  },
]
