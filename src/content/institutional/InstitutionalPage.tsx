/*
 * Renders the pages about the site from one layout, choosing the content by page id. The id
 * selects a title, description and sections from institutionalPages, and tr turns them into the
 * reader's language before they reach the header and the section renderer. The same id also
 * decides whether the email block appears and which entry is left out of the related links at the
 * bottom.
 */
import { Link } from '@tanstack/react-router'
import { Mail } from 'lucide-react'
import { TranslatedSections } from '#content/TextSections.tsx'
import { siteName } from '#shell/heads.ts'
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { secondaryPill } from '#shell/kit/PillButtons.tsx'
import { trilingual } from '#shell/languages.ts'
import { contactEmail } from '#shell/settings.ts'
import type { InstitutionalPageId } from './heads.data.ts'
import { institutionalPages } from './pages.ts'

/** The layout that the pages about the site share. */
export function InstitutionalPage({ id }: { id: InstitutionalPageId }) {
  // The hook has to run on each render, before anything is returned, as React requires.
  const { tr } = useI18n()
  // There is no fallback here: an id without an entry would make the destructuring throw, so a new
  // InstitutionalPageId needs its entry in institutionalPages as well.
  const { title, description, sections } = institutionalPages[id]
  // For the id 'contato' the email comes ahead of the sections, so a visitor finds the address
  // before the advice on what to write. With other ids the condition is false and React renders
  // nothing in its place.
  return (
    <>
      <PageHeader eyebrow={siteName} title={tr(title)}>
        <p>{tr(description)}</p>
      </PageHeader>
      <PageSection className="prose-qx pb-16">
        {id === 'contato' && <OfficialEmail />}
        <TranslatedSections sections={tr(sections)} />
        <RelatedPages current={id} />
      </PageSection>
    </>
  )
}

/**
 * Both the mailto link and the visible text read contactEmail, so what is shown and what is opened
 * stay the same when the setting changes. The icon is hidden from screen readers because the
 * address beside it already names the link.
 */
function OfficialEmail() {
  // Browsers set an address element in italics by default, which not-italic undoes. The trailing
  // exclamation mark in no-underline! marks the rule as important, so it wins over the link
  // styling of the surrounding text.
  return (
    <address className="not-italic">
      <span className="mb-2 block text-sm text-muted">
        <LocalizedText pt="E-mail oficial" en="Official email" es="Correo oficial" />
      </span>
      <a href={`mailto:${contactEmail}`} className={`${secondaryPill} no-underline!`}>
        <Mail aria-hidden size={18} />
        {contactEmail}
      </a>
    </address>
  )
}

/**
 * Kept as a trilingual value instead of a LocalizedText element because aria-label takes a string,
 * which tr supplies at render time.
 */
const relatedPagesLabel = trilingual(
  'Informações relacionadas',
  'Related information',
  'Información relacionada',
)
/**
 * Array order is the order of the links. With as const, id and to keep their literal types instead
 * of widening to string, so each id can index institutionalPages and each path can be checked
 * against the router's known routes. Ids must stay unique, since they also serve as React keys.
 */
const relatedPages = [
  { id: 'sobre', to: '/sobre' },
  { id: 'metodologia', to: '/metodologia' },
  { id: 'contato', to: '/contato' },
] as const

/**
 * Drops the page being read, then appends the privacy link, which sits outside the list and so is
 * never filtered. For 'contato' this gives 'sobre', 'metodologia' and privacy; an id absent from
 * the list would leave all three entries plus privacy.
 */
function RelatedPages({ current }: { current: InstitutionalPageId }) {
  // Link texts come from the same titles the pages use as headings, so renaming a page in
  // institutionalPages renames its link too.
  const { tr } = useI18n()
  return (
    <nav aria-label={tr(relatedPagesLabel)} className="mt-12 flex flex-wrap gap-x-6 gap-y-1 border-t pt-5">
      {relatedPages
        .filter(({ id }) => id !== current)
        .map(({ id, to }) => (
          <Link key={id} to={to} className="py-1.5">
            {tr(institutionalPages[id].title)}
          </Link>
        ))}
      <Link to="/privacidade" className="py-1.5">
        <LocalizedText pt="Política de privacidade" en="Privacy policy" es="Política de privacidad" />
      </Link>
    </nav>
  )
}
