import { useMemo, useRef, useState } from 'react'
import { serverLocationLabel, type TestServer } from '#engine/servers.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { type PurposeId, testPurposes } from './purposes.data.ts'
import { filterServers, type ServerRegion, type ServerSelection } from './serverChoice.ts'

const texts = {
  question: trilingual(
    'Para que você quer testar?',
    'What do you want to test for?',
    '¿Para qué quieres probar?',
  ),
  automaticServer: trilingual(
    'Servidor automático (recomendado)',
    'Automatic server (recommended)',
    'Servidor automático (recomendado)',
  ),
  automaticHint: trilingual(
    'Escolhemos o servidor real com menor latência',
    'We pick the real server with the lowest latency',
    'Elegimos el servidor real con menor latencia',
  ),
  change: trilingual('Trocar', 'Change', 'Cambiar'),
  close: trilingual('Fechar', 'Close', 'Cerrar'),
  searchHint: trilingual(
    'Buscar por cidade, estado ou nome',
    'Search by city, state or name',
    'Buscar por ciudad, estado o nombre',
  ),
  search: trilingual('Buscar servidor', 'Search server', 'Buscar servidor'),
  region: trilingual('Região', 'Region', 'Región'),
  automatic: trilingual('Automático', 'Automatic', 'Automático'),
  automaticEntryHint: trilingual(
    'Mede a latência e escolhe o melhor',
    'Measures latency and picks the best',
    'Mide la latencia y elige el mejor',
  ),
  nothingFound: trilingual(
    'Nenhum servidor encontrado com esses filtros.',
    'No servers match these filters.',
    'Ningún servidor coincide con estos filtros.',
  ),
  footnote: trilingual(
    'Medimos sua conexão até servidores do ZorboTest — não são servidores da Netflix ou dos jogos. O uso escolhido define o que destacamos.',
    'We measure your connection to ZorboTest servers — not Netflix or game servers. The chosen use defines what we highlight.',
    'Medimos tu conexión hasta servidores de ZorboTest — no son servidores de Netflix ni de los juegos. El uso elegido define lo que destacamos.',
  ),
}

const regions: { id: ServerRegion; label: ReturnType<typeof trilingual<string>> }[] = [
  { id: 'todos', label: trilingual('Todos', 'All', 'Todos') },
  { id: 'br', label: trilingual('Brasil', 'Brazil', 'Brasil') },
  { id: 'ext', label: trilingual('Exterior', 'Abroad', 'Exterior') },
]

interface PickerProps {
  servers: readonly TestServer[]
  purpose: PurposeId
  onPurpose: (purpose: PurposeId) => void
  manual: ServerSelection
  onManual: (selection: ServerSelection) => void
}

/** Lets the visitor choose what the connection is for and which server to test against. */
export function PurposeServerPicker({ servers, purpose, onPurpose, manual, onManual }: PickerProps) {
  const { tr } = useI18n()
  const [open, setOpen] = useState(false)
  const [filter, setFilter] = useState<ServerFilter>({ query: '', region: 'todos' })
  const toggle = useRef<HTMLButtonElement>(null)
  const selected = servers.find(({ server_id }) => server_id === manual)
  return (
    <div className="mx-auto w-full max-w-md text-left">
      <p className="mb-3 text-center font-semibold">{tr(texts.question)}</p>
      <div className="grid grid-cols-2 gap-2">
        {testPurposes.map(({ id, emoji, title, hint }) => (
          <button
            key={id}
            type="button"
            aria-pressed={id === purpose}
            onClick={() => onPurpose(id)}
            className="flex flex-col items-start rounded-2xl border bg-card p-3 text-left transition hover:border-primary aria-pressed:border-primary aria-pressed:bg-soft"
          >
            <span aria-hidden="true" className="text-xl">
              {emoji}
            </span>
            <span className="block font-semibold">{tr(title)}</span>
            <span className="block text-sm text-muted">{tr(hint)}</span>
          </button>
        ))}
      </div>

      <div className="mt-3 rounded-2xl border bg-card">
        <button
          ref={toggle}
          type="button"
          aria-expanded={open}
          onClick={() => setOpen(!open)}
          className="flex w-full items-center justify-between gap-3 p-3 text-left"
        >
          <ServerText
            title={selected ? nameOf(selected) : tr(texts.automaticServer)}
            hint={selected ? placeOf(selected) : tr(texts.automaticHint)}
          />
          <span className="font-semibold text-primary">{tr(open ? texts.close : texts.change)}</span>
        </button>
        {open && (
          <ServerList
            servers={servers}
            purpose={purpose}
            manual={manual}
            filter={filter}
            onFilter={setFilter}
            onChoose={(selection) => {
              onManual(selection)
              setOpen(false)
              // Moves the focus to the button, because the chosen entry disappears with the list.
              toggle.current?.focus()
            }}
          />
        )}
      </div>
      <p className="mt-3 text-sm text-muted">{tr(texts.footnote)}</p>
    </div>
  )
}

interface ServerFilter {
  query: string
  region: ServerRegion
}

function ServerList({
  servers,
  purpose,
  manual,
  filter,
  onFilter,
  onChoose,
}: {
  servers: readonly TestServer[]
  purpose: PurposeId
  manual: ServerSelection
  filter: ServerFilter
  onFilter: (filter: ServerFilter) => void
  onChoose: (selection: ServerSelection) => void
}) {
  const { tr } = useI18n()
  const listed = useMemo(() => filterServers(servers, { purpose, ...filter }), [servers, purpose, filter])
  const entry = (selection: ServerSelection, title: string, hint: string) => (
    <li key={selection}>
      <button
        type="button"
        aria-current={selection === manual ? 'true' : undefined}
        onClick={() => onChoose(selection)}
        className="w-full rounded-xl px-3 py-2 text-left transition hover:bg-soft aria-[current]:bg-soft aria-[current]:text-primary"
      >
        <ServerText title={title} hint={hint} />
      </button>
    </li>
  )
  return (
    <div className="border-t p-3">
      <input
        type="search"
        value={filter.query}
        onChange={(event) => onFilter({ ...filter, query: event.target.value })}
        placeholder={tr(texts.searchHint)}
        aria-label={tr(texts.search)}
        className="h-11 w-full rounded-xl border bg-background px-3"
      />
      {/* biome-ignore lint/a11y/useSemanticElements: three toggles, no form */}
      <div role="group" aria-label={tr(texts.region)} className="my-2 flex gap-1.5">
        {regions.map(({ id, label }) => (
          <button
            key={id}
            type="button"
            aria-pressed={id === filter.region}
            onClick={() => onFilter({ ...filter, region: id })}
            className="min-h-9 rounded-full border px-4 text-sm font-semibold transition hover:border-primary aria-pressed:border-primary aria-pressed:bg-primary aria-pressed:text-on-primary"
          >
            {tr(label)}
          </button>
        ))}
      </div>
      <ul className="max-h-64 overflow-y-auto">
        {entry('auto', `⚡ ${tr(texts.automatic)}`, tr(texts.automaticEntryHint))}
        {listed.map((server) => entry(server.server_id, nameOf(server), placeOf(server)))}
      </ul>
      {listed.length === 0 && <p className="px-3 py-2 text-sm text-muted">{tr(texts.nothingFound)}</p>}
    </div>
  )
}

function ServerText({ title, hint }: { title: string; hint: string }) {
  return (
    <span className="block">
      <span className="block font-semibold">{title}</span>
      <span className="block text-sm text-muted">{hint}</span>
    </span>
  )
}

const nameOf = (server: TestServer) => server.label || server.name
const placeOf = (server: TestServer) => `${server.name} • ${serverLocationLabel(server)}`
