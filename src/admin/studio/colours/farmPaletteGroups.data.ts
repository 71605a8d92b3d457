/*
 * Decides which farm colours the palette editor offers, in what order and under which headings.
 * The editor goes through the groups and uses each key to read the override and the fallback
 * colour. A misspelt key fails type checking, but a colour left out of the table doesn't: it just
 * can't be edited there.
 */
import type { FarmColour } from '#game/model/farm/palette.ts'

/** The farm's colours, grouped and named for operators. */
export const farmPaletteGroups: readonly {
  /**
   * The heading, which is also the React key of the group, so it must be unique among the groups.
   */
  label: string
  /**
   * The label also becomes part of the restore button's text, as in "Restaurar Neve".
   */
  colours: readonly (readonly [key: FarmColour, label: string])[]
}[] = [
  {
    label: 'Árvores',
    colours: [
      ['treeLeaf', 'Copa'],
      ['treeLeafHi', 'Luz da copa'],
      ['treeLeafLo', 'Sombra da copa'],
      ['treeTrunk', 'Tronco'],
      ['treeTrunkHi', 'Luz do tronco'],
      ['treeTrunkLo', 'Sombra do tronco'],
    ],
  },
  {
    label: 'Arbustos e folhas',
    colours: [
      ['bush', 'Arbustos'],
      ['bushHi', 'Luz dos arbustos'],
      ['bushLo', 'Sombra dos arbustos'],
      ['leaf', 'Folhas'],
      ['leafHi', 'Luz das folhas'],
    ],
  },
  {
    label: 'Montanhas e linhas',
    colours: [
      ['mountFar', 'Montanha distante'],
      ['mountFarHi', 'Linha distante'],
      ['snow', 'Neve'],
      ['mount', 'Montanha'],
      ['mountHi', 'Luz da montanha'],
      ['mountLo', 'Sombra da montanha'],
      ['hill', 'Morros'],
      ['hillHi', 'Linha dos morros'],
      ['hillLo', 'Sombra dos morros'],
      ['knoll', 'Colinas'],
      ['knollHi', 'Linha das colinas'],
      ['knollLo', 'Sombra das colinas'],
    ],
  },
  {
    label: 'Chão e cercas',
    colours: [
      ['row', 'Fileiras de terra'],
      ['soil', 'Terra'],
      ['soilHi', 'Luz da terra'],
      ['soilLo', 'Sombra da terra'],
      ['grass', 'Grama'],
      ['grassHi', 'Luz da grama'],
      ['fence', 'Cercas'],
      ['fenceLo', 'Sombra das cercas'],
    ],
  },
  {
    label: 'Colheita',
    colours: [
      ['wood', 'Caixotes'],
      ['woodHi', 'Luz dos caixotes'],
      ['woodLo', 'Sombra dos caixotes'],
      ['sack', 'Sacos'],
      ['sackHi', 'Luz dos sacos'],
      ['sackLo', 'Sombra dos sacos'],
      ['carrot', 'Cenoura'],
      ['carrotHi', 'Luz da cenoura'],
    ],
  },
]
