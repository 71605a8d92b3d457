import { Link } from '@tanstack/react-router'
import { ArrowUpRight, BookOpen } from 'lucide-react'
import { Fragment } from 'react'
import { listGuideCards } from '#content/guides/guideCards.ts'
import { guideSources } from '#content/guides/guideSources.ts'
import { useI18n } from '#shell/i18n.tsx'
import { primaryPill, secondaryPill } from '#shell/kit/PillButtons.tsx'
import { ScrollTable } from '#shell/kit/ScrollTable.tsx'
import { trilingual } from '#shell/languages.ts'
import { KNOWLEDGE_GROUPS, SPEED_REFERENCES } from './knowledge.data.ts'

const texts = {
  eyebrow: trilingual('Central de conhecimento', 'Knowledge center', 'Centro de conocimiento'),
  title: trilingual(
    'Do resultado à solução, sem decifrar a internet',
    'From results to solutions, without decoding the internet',
    'Del resultado a la solución, sin descifrar internet',
  ),
  intro: trilingual(
    'Guias organizados pelo problema que você quer resolver, com exemplos explicados, os limites de cada medição e fontes para conferir.',
    'Guides organized by the problem you want to solve, with worked examples, the limits of each measurement and sources to check.',
    'Guías organizadas por el problema que quieres resolver, con ejemplos explicados, los límites de cada medición y fuentes para consultar.',
  ),
  householdTitle: trilingual(
    'Quantos Mbps sua casa precisa?',
    'How many Mbps does your household need?',
    '¿Cuántos Mbps necesita tu casa?',
  ),
  householdNote: trilingual(
    'Estes números ajudam a planejar o uso simultâneo. São recomendações dos próprios serviços, não uma tabela oficial válida para todas as operadoras do Brasil nem uma garantia de qualidade.',
    'These figures help you plan simultaneous use. They are recommendations from the services themselves, neither an official table for every provider in Brazil nor a guarantee of quality.',
    'Estas cifras ayudan a planificar el uso simultáneo. Son recomendaciones de los propios servicios, no una tabla oficial para todos los proveedores de Brasil ni una garantía de calidad.',
  ),
  tableName: trilingual(
    'Referências de velocidade por atividade',
    'Speed references by activity',
    'Referencias de velocidad por actividad',
  ),
  sources: trilingual('Fontes:', 'Sources:', 'Fuentes:'),
  estimate: trilingual('Estimar para minha casa', 'Estimate for my household', 'Estimar para mi casa'),
  allGuides: trilingual('Ver todos os guias', 'See all guides', 'Ver todas las guías'),
}

const referenceSources = [guideSources.netflix, guideSources.zoom, guideSources.gaming]

export function KnowledgeCenter() {
  const { tr } = useI18n()
  return (
    <section className="border-y bg-soft">
      <div className="mx-auto max-w-6xl gutter-5 py-16 sm:gutter-6">
        <p className="text-sm font-bold text-primary">ZorboTest · {tr(texts.eyebrow)}</p>
        <h2 className="mt-2 max-w-2xl text-3xl sm:text-4xl">{tr(texts.title)}</h2>
        <p className="mt-3 max-w-2xl text-lg text-muted">{tr(texts.intro)}</p>
        <div className="mt-8 grid gap-4 md:grid-cols-2">
          {KNOWLEDGE_GROUPS.map((group) => (
            <GuideGroup key={group.id} {...group} />
          ))}
        </div>
        <SpeedReferences />
      </div>
    </section>
  )
}

function GuideGroup({ Icon, title, description, guides }: (typeof KNOWLEDGE_GROUPS)[number]) {
  const { lang, tr } = useI18n()
  return (
    <div className="rounded-3xl border bg-card p-5 shadow-soft sm:p-6">
      <div className="flex items-start gap-4">
        <span className="grid size-12 shrink-0 place-items-center rounded-2xl bg-soft text-primary">
          <Icon aria-hidden size={22} />
        </span>
        <div>
          <h3 className="text-lg">{tr(title)}</h3>
          <p className="text-muted">{tr(description)}</p>
        </div>
      </div>
      <ul className="mt-4 divide-y border-t">
        {listGuideCards(lang, guides).map(({ slug, title: guideTitle }) => (
          <li key={slug}>
            <Link
              to="/guias/$slug"
              params={{ slug }}
              className="flex items-center justify-between gap-3 py-3 font-semibold transition hover:text-primary"
            >
              {guideTitle}
              <ArrowUpRight aria-hidden size={18} className="shrink-0 text-muted" />
            </Link>
          </li>
        ))}
      </ul>
    </div>
  )
}

function SpeedReferences() {
  const { lang, tr } = useI18n()
  const { headers, rows } = SPEED_REFERENCES[lang]
  return (
    <div className="mt-4 rounded-3xl border bg-card p-5 shadow-soft sm:p-8">
      <h3 className="text-2xl">{tr(texts.householdTitle)}</h3>
      <p className="mt-2 max-w-3xl text-muted">{tr(texts.householdNote)}</p>
      <ScrollTable name={tr(texts.tableName)} headers={headers} rows={rows} />
      <p className="mt-4 text-sm text-muted">
        {tr(texts.sources)}{' '}
        {referenceSources.map(({ label, url }, index) => (
          <Fragment key={url}>
            {index > 0 && ' · '}
            <a
              href={url}
              lang="en"
              target="_blank"
              rel="noopener noreferrer"
              className="underline underline-offset-4 hover:text-primary"
            >
              {label}
            </a>
          </Fragment>
        ))}
      </p>
      <div className="mt-6 flex flex-wrap gap-3">
        <Link to="/qual-internet-preciso" className={primaryPill}>
          {tr(texts.estimate)}
        </Link>
        <Link to="/guias" className={secondaryPill}>
          <BookOpen aria-hidden size={18} />
          {tr(texts.allGuides)}
        </Link>
      </div>
    </div>
  )
}
