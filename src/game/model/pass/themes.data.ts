import { type LocalizedString, trilingual } from '#shell/languages.ts'

/** The pieces that each theme gives, in the order players win them. */
export const passPieces = ['fur', 'trail', 'accessory', 'outfit'] as const
export type PassPiece = (typeof passPieces)[number]

export type PassThemeId = 'ocean' | 'fairy' | 'dino' | 'rainforest'

export interface PassThemeRow {
  id: PassThemeId
  name: LocalizedString
  tagline: LocalizedString
  /** The ids of the theme's pieces. Their names are in the catalogs. */
  pieces: Readonly<Record<PassPiece, string>>
}

/**
 * The themes, used in rotation in this order. After adding one, reorder them so that the current season keeps its theme:
 * otherwise, players lose their progress in it.
 */
export const passThemes: readonly PassThemeRow[] = [
  {
    id: 'ocean',
    name: trilingual('Oceano Profundo', 'Deep Ocean', 'Océano Profundo'),
    tagline: trilingual(
      'O canto da sereia e os tesouros do arrecife',
      "The mermaid's song and the treasures of the reef",
      'El canto de la sirena y los tesoros del arrecife',
    ),
    pieces: {
      fur: 'fur_pass_ocean',
      trail: 'trail_pass_ocean',
      accessory: 'pass_ocean_crown',
      outfit: 'pass_ocean',
    },
  },
  {
    id: 'fairy',
    name: trilingual('Conto de Fadas', 'Fairy Tale', 'Cuento de Hadas'),
    tagline: trilingual(
      'Magia alada, unicórnios e pó de pirlimpimpim',
      'Winged magic, unicorns and pixie dust',
      'Magia alada, unicornios y polvo de hadas',
    ),
    pieces: {
      fur: 'fur_pass_fairy',
      trail: 'trail_pass_fairy',
      accessory: 'pass_fairy_horn',
      outfit: 'pass_fairy',
    },
  },
  {
    id: 'dino',
    name: trilingual('Era dos Dinossauros', 'Age of Dinosaurs', 'Era de los Dinosaurios'),
    tagline: trilingual(
      'Fósseis, vulcões e uma expedição pré-histórica',
      'Fossils, volcanoes and a prehistoric expedition',
      'Fósiles, volcanes y una expedición prehistórica',
    ),
    pieces: {
      fur: 'fur_pass_dino',
      trail: 'trail_pass_dino',
      accessory: 'pass_dino_fossil',
      outfit: 'pass_dino',
    },
  },
  {
    id: 'rainforest',
    name: trilingual('Floresta Tropical', 'Tropical Rainforest', 'Selva Tropical'),
    tagline: trilingual(
      'Araras, orquídeas e o guardião da copa',
      'Macaws, orchids and the canopy guardian',
      'Guacamayos, orquídeas y el guardián del dosel',
    ),
    pieces: {
      fur: 'fur_pass_rainforest',
      trail: 'trail_pass_rainforest',
      accessory: 'pass_rainforest_crown',
      outfit: 'pass_rainforest',
    },
  },
]
