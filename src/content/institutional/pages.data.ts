/*
 * Pairs a short title with a description for each institutional page, in three languages, under
 * the same keys as `institutionalHeads`.
 */
import { trilingual } from '#shell/languages.ts'

export const institutionalPages = {
  sobre: { title: trilingual('Sobre', 'About', 'Acerca de'), description: trilingual('', '', '') },
  metodologia: { title: trilingual('Metodologia', 'Methodology', 'Metodología'), description: trilingual('', '', '') },
  contato: { title: trilingual('Contato', 'Contact', 'Contacto'), description: trilingual('', '', '') },
}
