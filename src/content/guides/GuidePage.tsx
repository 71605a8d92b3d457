/*
 * Renders one guide from its header down to the related guides. The route's loader supplies the
 * guide's record and its text, and GuidePage picks the current language from both, so a change of
 * language needs a new render but no new load. The slug steers the rest: it selects the sources,
 * triggers the report that a guide was opened, and renews the ad. The table of contents and the
 * sections are tied together by ids computed from their position.
 */
import { Link, useLoaderData } from '@tanstack/react-router'
import { useEffect } from 'react'
import { AdSlotContent } from '#shell/ads/Slot.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { trilingual } from '#shell/languages.ts'
import { trackEvent } from '#shell/reporting/actions.ts'
import type { GuideSlug } from './guideCards.data.ts'
import { listGuideCards, localizeGuideCard, type TranslatedGuideCard } from './guideCards.ts'
import { guidePageTexts as texts } from './guidePageTexts.data.ts'
import { guideReviewDate, guideSourceIds, guideSources } from './guideSources.ts'
import { type GuideSection, guideSections } from './guideText.ts'

export function GuidePage() {
  // The data is read from the route with this path, so the component works only inside that route;
  // the test builds one with the same path for this reason.
  const { guide: record, text } = useLoaderData({ from: '/guias/$slug' })
  const { lang } = useI18n()
  const { slug } = record
  // Runs after the first render and again when the slug changes. A link to a related guide stays
  // on the same route, so the component can remain mounted, and an empty dependency list would
  // then miss the second guide. With lang in the list, a change of language would be reported as
  // another opening.
  useEffect(() => trackEvent('guide_opened', { slug }), [slug])

  const guide = localizeGuideCard(record, lang)
  // The slug as the key of AdSlotContent makes React discard the ad and mount a new one when the
  // guide changes, while a change of language keeps the one in place.
  return (
    <article>
      <Header guide={guide} />
      <Body sections={guideSections(text, lang)} />
      <Sources slug={slug} />
      <CallToAction cta={guide.cta} />
      <AdSlotContent key={slug} />
      <Related slugs={guide.related} />
    </article>
  )
}

function Header({ guide: { slug, title, description } }: { guide: TranslatedGuideCard }) {
  const { t, tr } = useI18n()
  return (
    <header className="border-b bg-soft">
      <div className="mx-auto max-w-3xl gutter-5 py-8 sm:gutter-6 sm:py-12">
        <nav aria-label={tr(texts.breadcrumb)} className="text-sm text-muted">
          <Link to="/guias" className="font-semibold text-primary underline-offset-4 hover:underline">
            {t('nav.guides')}
          </Link>
          {' / '}
          {title}
        </nav>
        <h1 className="mt-5 text-3xl leading-tight sm:text-[2.6rem]">{title}</h1>
        <p className="mt-4 text-lg leading-relaxed text-muted sm:text-xl">{description}</p>
        <Authorship slug={slug} />
      </div>
    </header>
  )
}

/**
 * Locale tags, chosen by tr like any other text. They decide the order and the words of the date:
 * day first for pt-BR, month first for en-US.
 */
const dateLocales = trilingual('pt-BR', 'en-US', 'es-ES')

function Authorship({ slug }: { slug: GuideSlug }) {
  const { tr } = useI18n()
  // Counts the guide's own sources, without the methodology link that Sources puts at the top of
  // its list. A count of 1 takes the singular text, and any other count the plural.
  const sources = guideSourceIds[slug].length
  // UTC, so that readers in every time zone see the same date.
  const reviewed = new Intl.DateTimeFormat(tr(dateLocales), { dateStyle: 'long', timeZone: 'UTC' })
  return (
    <div className="mt-7 border-l-3 border-primary/50 pl-4 text-sm leading-relaxed text-muted">
      <p className="font-semibold text-foreground">{tr(texts.authorship)}</p>
      <p>
        <time dateTime={guideReviewDate}>{reviewed.format(new Date(guideReviewDate))}</time>
        {` · ${sources} ${tr(sources === 1 ? texts.oneSource : texts.sourceCount)}`}
      </p>
      <p className="mt-2">{tr(texts.editorialNote)}</p>
      <Link
        to="/sobre"
        className="mt-1 inline-block py-1 font-semibold text-primary underline-offset-4 hover:underline"
      >
        {tr(texts.principles)} →
      </Link>
    </div>
  )
}

/**
 * The index starts at 0 and the id at 1, so the first section is secao-1. Body sets the ids and
 * Contents links to them, which works because both go through the same sections in the same order.
 * An id follows the position and not the heading: a section inserted before the third turns
 * secao-3 into secao-4, and links to the old id then lead to the new neighbor.
 */
const anchor = (index: number) => `secao-${index + 1}`

/**
 * Headings are the React keys of the sections, and paragraphs the keys within a section, so a
 * heading must be unique in its guide and a paragraph in its section. The relative class makes
 * this block the reference for the absolute position of Contents in wide windows.
 */
function Body({ sections }: { sections: readonly GuideSection[] }) {
  return (
    <PageSection className="relative">
      <Contents headings={sections.map(({ h }) => h)} />
      <div className="prose-qx">
        {sections.map(({ h, p }, index) => (
          // Adds to the page's scroll padding, so that links to a section leave some space above its heading.
          <section key={h} id={anchor(index)} className="scroll-mt-4">
            <h2>{h}</h2>
            {p.map((paragraph) => (
              <p key={paragraph}>{paragraph}</p>
            ))}
          </section>
        ))}
      </div>
    </PageSection>
  )
}

/**
 * The table of contents. If the window is wide enough, it is beside the text and always in view, otherwise above the
 * text.
 */
function Contents({ headings }: { headings: readonly string[] }) {
  const { tr } = useI18n()
  // In wide windows the nav is stretched over nearly the whole height of the text by inset-y, and
  // the inner block sticks within it. Without that height the sticky block would have no room to
  // move and would scroll away with the text.
  return (
    <nav
      aria-label={tr(texts.contents)}
      className="rounded-3xl border bg-card p-5 shadow-soft sm:p-6 min-[88rem]:absolute min-[88rem]:inset-y-18 min-[88rem]:right-full min-[88rem]:mr-6 min-[88rem]:w-68 min-[88rem]:rounded-none min-[88rem]:border-0 min-[88rem]:bg-transparent min-[88rem]:p-0 min-[88rem]:shadow-none"
    >
      <div className="min-[88rem]:sticky min-[88rem]:top-24">
        <h2 className="text-lg">{tr(texts.contents)}</h2>
        <ol className="mt-2 list-decimal pl-5 text-muted marker:text-sm marker:text-primary">
          {headings.map((heading, index) => (
            <li key={heading} className="pl-1">
              <a
                href={`#${anchor(index)}`}
                className="block py-1.5 leading-snug transition hover:text-primary hover:underline hover:underline-offset-4"
              >
                {heading}
              </a>
            </li>
          ))}
        </ol>
      </div>
    </nav>
  )
}

const sourceLinkClasses =
  'py-1 text-primary underline decoration-primary/40 underline-offset-4 hover:decoration-primary'

function Sources({ slug }: { slug: GuideSlug }) {
  const { tr } = useI18n()
  // The labels of the sources aren't translated, so lang="en" tells screen readers to pronounce
  // them as English on pages in the other languages too. These links open a new tab, which keeps
  // the guide open; noopener and noreferrer withhold this window and the referring address from
  // the opened page.
  return (
    <PageSection>
      <div className="rounded-3xl border bg-soft p-5 sm:p-7">
        <h2 className="text-xl">{tr(texts.sources)}</h2>
        <p className="mt-2 leading-relaxed text-muted">{tr(texts.sourcesNote)}</p>
        <ul className="my-4 list-disc space-y-3 pl-5 marker:text-primary">
          <li>
            <Link to="/metodologia" className={sourceLinkClasses}>
              {tr(texts.methodology)}
            </Link>
          </li>
          {guideSourceIds[slug].map((id) => (
            <li key={id}>
              <a
                href={guideSources[id].url}
                lang="en"
                target="_blank"
                rel="noopener noreferrer"
                className={sourceLinkClasses}
              >
                {guideSources[id].label} ↗
              </a>
            </li>
          ))}
        </ul>
        <Link to="/contato" className={`font-semibold ${sourceLinkClasses}`}>
          {tr(texts.correction)} →
        </Link>
      </div>
    </PageSection>
  )
}

function CallToAction({ cta }: { cta: TranslatedGuideCard['cta'] }) {
  const { tr } = useI18n()
  // The link is white on a dark gradient. With forced-color-adjust-none the panel and the link
  // inside it keep these colors when the system imposes its own palette.
  return (
    <PageSection>
      <div className="flex flex-col items-center gap-5 rounded-3xl bg-[linear-gradient(135deg,#0e7490,#0b4f66)] px-6 py-8 text-center text-white shadow-soft forced-color-adjust-none sm:flex-row sm:justify-between sm:px-9 sm:text-left">
        <p className="font-display text-2xl font-semibold">{tr(texts.practice)}</p>
        <Link
          to={cta.to}
          className="inline-flex min-h-12 items-center rounded-full bg-white px-7 py-2 font-display font-semibold text-[#0b4f66] transition hover:bg-[#e3f6fa] focus-visible:outline-white active:scale-[0.98]"
        >
          {cta.label} →
        </Link>
      </div>
    </PageSection>
  )
}

function Related({ slugs }: { slugs: readonly GuideSlug[] }) {
  const { lang, tr } = useI18n()
  // A record names three related guides, which fill the three columns of one row; in narrow
  // windows they are stacked.
  return (
    <PageSection className="pb-16">
      <h2 className="text-2xl">{tr(texts.related)}</h2>
      <ul className="mt-5 grid gap-3 sm:grid-cols-3">
        {listGuideCards(lang, slugs).map(({ slug, title }) => (
          <li key={slug}>
            <Link
              to="/guias/$slug"
              params={{ slug }}
              className="flex h-full rounded-3xl border bg-card p-5 font-display leading-snug font-semibold shadow-soft transition hover:-translate-y-0.5 hover:border-primary hover:text-primary"
            >
              {title}
            </Link>
          </li>
        ))}
      </ul>
    </PageSection>
  )
}
