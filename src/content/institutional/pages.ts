/*
 * Joins the titles and descriptions with the sections of each page, split by language when the
 * module loads, so that a reader of `institutionalPages` picks a language without translating
 * anything.
 */
import { localizeSections, type TextSection, type TranslatedSection } from '#content/TextSections.tsx'
import { type Localized, type LocalizedString, trilingual } from '#shell/languages.ts'
import { aboutSections } from './about.data.ts'
import { contactSections } from './contact.data.ts'
import { type InstitutionalPageId, institutionalHeads } from './heads.data.ts'
import { methodologySections } from './methodology.data.ts'

interface InstitutionalContent {
  title: LocalizedString
  description: LocalizedString
  sections: Localized<readonly TranslatedSection<string>[]>
}

/** The complete content of the pages about the site. */
export const institutionalPages: Readonly<Record<InstitutionalPageId, InstitutionalContent>> = {
  sobre: { ...institutionalHeads.sobre, sections: inEachLanguage(aboutSections) },
  metodologia: { ...institutionalHeads.metodologia, sections: inEachLanguage(methodologySections) },
  contato: { ...institutionalHeads.contato, sections: inEachLanguage(contactSections) },
}

/**
 * Must stay a function declaration: `institutionalPages` calls it further up while the module
 * loads, which works only because declarations are hoisted. The results follow the argument order
 * of `trilingual`.
 */
function inEachLanguage(sections: readonly TextSection<string>[]) {
  return trilingual(
    localizeSections(sections, 'pt'),
    localizeSections(sections, 'en'),
    localizeSections(sections, 'es'),
  )
}
