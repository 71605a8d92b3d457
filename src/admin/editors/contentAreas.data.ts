/** The areas of the content editor, each with its tabs. */
export const CONTENT_AREAS = [
  {
    label: 'Catálogo',
    subtitle: 'Itens da vitrine',
    tabs: [
      ['skins', 'Roupas'],
      ['acc', 'Acessórios'],
      ['trails', 'Rastros'],
      ['colors', 'Cores'],
      ['relics', 'Relíquias'],
    ],
  },
  {
    label: 'Eventos',
    subtitle: 'Temporadas e prêmios',
    tabs: [
      ['daily', 'Prêmios diários'],
      ['tabs', 'Temporadas e abas'],
    ],
  },
  {
    label: 'Textos',
    subtitle: 'Cartas e regras',
    tabs: [
      ['ach', 'Insígnias'],
      ['cards', 'Cartas'],
      ['howto', 'Como jogar'],
    ],
  },
] as const
export type ContentTab = (typeof CONTENT_AREAS)[number]['tabs'][number][0]
