import { Link } from '@tanstack/react-router'
import { ArrowRight } from 'lucide-react'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { TESTS_HUB_GROUPS } from './testsHub.data.ts'

const heading = trilingual('Todos os testes ZorboTest', 'All ZorboTest tools', 'Todas las pruebas ZorboTest')
const promise = trilingual(
  'Grátis, sem cadastro, em um só lugar.',
  'Free, no sign-up, all in one place.',
  'Gratis, sin registro, en un solo lugar.',
)

export function TestsHub() {
  const { tr } = useI18n()
  return (
    <section className="mx-auto max-w-6xl gutter-5 py-16 sm:gutter-6">
      <h2 className="text-3xl">{tr(heading)}</h2>
      <p className="mt-2 text-lg text-muted">{tr(promise)}</p>
      {TESTS_HUB_GROUPS.map(({ title, items }) => (
        <div key={title.pt} className="mt-8">
          <h3 className="text-sm font-bold tracking-wide text-muted">{tr(title)}</h3>
          <div
            className={`mt-3 grid gap-3 ${items.length === 4 ? 'sm:grid-cols-2 lg:grid-cols-4' : 'sm:grid-cols-3'}`}
          >
            {items.map(({ to, Icon, title: name, description }) => (
              <Link
                key={to}
                to={to}
                className={`group relative flex items-center gap-4 rounded-3xl border bg-card p-4 shadow-soft transition hover:-translate-y-0.5 hover:border-primary lg:flex-col lg:items-start lg:p-5 ${items.length === 4 ? '' : 'sm:flex-col sm:items-start'}`}
              >
                <span className="grid size-12 shrink-0 place-items-center rounded-2xl bg-soft text-primary transition group-hover:bg-primary group-hover:text-on-primary">
                  <Icon aria-hidden size={22} />
                </span>
                <span className="min-w-0 flex-1">
                  <span className="block font-display font-semibold">{tr(name)}</span>
                  <span className="block text-sm text-muted">{tr(description)}</span>
                </span>
                <ArrowRight
                  aria-hidden
                  size={18}
                  className={`shrink-0 text-muted lg:hidden ${items.length === 4 ? '' : 'sm:absolute sm:top-5 sm:right-5'}`}
                />
              </Link>
            ))}
          </div>
        </div>
      ))}
    </section>
  )
}
