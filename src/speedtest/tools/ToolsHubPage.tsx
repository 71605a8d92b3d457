/*
 * Renders the hub page that leads to the tools: a header with a short invitation, then a grid with
 * a link card for each entry of `TOOL_CARDS`. Texts are stored in three languages, and `tr` turns
 * each into the string to show. The page keeps no data of its own, so cards are added, removed or
 * moved in the data alone.
 */
import { Link } from '@tanstack/react-router'
import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { trilingual } from '#shell/languages.ts'
import { TOOL_CARDS } from './toolCards.data.ts'

export function ToolsHubPage() {
  const { tr } = useI18n()
  // Whatever a card holds besides its emoji and texts is spread onto `Link`: `to`, and `params`
  // where the route has a slug. A new card property therefore becomes a `Link` prop unless it is
  // destructured out first. The Portuguese title is the React key, so no two cards may share it.
  return (
    <>
      <PageHeader
        eyebrow={tr(trilingual('Ferramentas', 'Tools', 'Herramientas'))}
        title={tr(
          trilingual(
            'Tudo para entender sua conexão',
            'Everything to understand your connection',
            'Todo para entender tu conexión',
          ),
        )}
      >
        <p>
          {tr(
            trilingual(
              'Escolha o que você quer descobrir.',
              'Choose what you want to find out.',
              'Elige qué quieres descubrir.',
            ),
          )}
        </p>
      </PageHeader>
      <PageSection className="grid gap-3 pb-16 sm:grid-cols-2">
        {TOOL_CARDS.map(({ emoji, title, description, ...link }) => (
          <Link
            key={title.pt}
            {...link}
            className="flex items-start gap-4 rounded-3xl border bg-card p-5 shadow-soft transition hover:-translate-y-0.5 hover:border-primary"
          >
            <span
              aria-hidden="true"
              className="grid size-12 shrink-0 place-items-center rounded-2xl bg-soft text-2xl"
            >
              {emoji}
            </span>
            <span>
              <span className="block font-display text-lg font-semibold">{tr(title)}</span>
              <span className="block text-muted">{tr(description)}</span>
            </span>
          </Link>
        ))}
      </PageSection>
    </>
  )
}
