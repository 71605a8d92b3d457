/*
 * Maps each institutional page to its body sections as the data files hold them, with the three
 * languages still together.
 */
import type { TextSection } from '#content/TextSections.tsx'
import { aboutSections } from './about.data.ts'
import { contactSections } from './contact.data.ts'
import { methodologySections } from './methodology.data.ts'
import type { InstitutionalPageId } from './pages.data.ts'

export const institutionalSections: Record<InstitutionalPageId, readonly TextSection[]> = {
  sobre: aboutSections,
  metodologia: methodologySections,
  contato: contactSections,
}
