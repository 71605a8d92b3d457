import type { LocalizedString } from '#shell/languages.ts'
import { aboutSections } from './about.data.ts'
import { contactSections } from './contact.data.ts'
import { methodologySections } from './methodology.data.ts'
import type { InstitutionalPageId } from './pages.data.ts'

export interface InstitutionalSection {
  title: LocalizedString
  paragraphs: readonly LocalizedString[]
}

export const institutionalSections: Record<InstitutionalPageId, readonly InstitutionalSection[]> = {
  sobre: aboutSections,
  metodologia: methodologySections,
  contato: contactSections,
}
