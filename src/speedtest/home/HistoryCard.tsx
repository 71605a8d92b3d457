import { useI18n } from '#shell/i18n.tsx'
import { Card } from '#shell/kit/Card.tsx'
import { localeTag, trilingual } from '#shell/languages.ts'
import type { HistoryEntry } from './history.ts'

const shownEntries = 8

const texts = {
  title: trilingual(
    'Seu histórico (neste aparelho)',
    'Your history (on this device)',
    'Tu historial (en este dispositivo)',
  ),
  clear: trilingual('Limpar histórico', 'Clear history', 'Borrar historial'),
  date: trilingual('Data', 'Date', 'Fecha'),
  score: trilingual('Pont.', 'Score', 'Punt.'),
}

export function HistoryCard({ entries, onClear }: { entries: readonly HistoryEntry[]; onClear: () => void }) {
  const { lang, tr } = useI18n()
  const columns = [tr(texts.date), 'Down', 'Up', 'Ping', tr(texts.score)]
  const dateFormat = { dateStyle: 'short', timeStyle: 'short' } as const
  return (
    <Card>
      <div className="flex flex-wrap items-center justify-between gap-2">
        <h3 className="text-xl">{tr(texts.title)}</h3>
        <button
          type="button"
          onClick={onClear}
          className="min-h-9 text-sm font-semibold text-muted underline underline-offset-4 hover:text-primary"
        >
          {tr(texts.clear)}
        </button>
      </div>
      <table className="mt-3 w-full text-sm tabular-nums sm:text-base">
        <thead className="text-muted">
          <tr>
            {columns.map((column, index) => (
              <th
                key={column}
                scope="col"
                className={`py-2 font-semibold ${index ? 'pl-3 text-right' : 'text-left'}`}
              >
                {column}
              </th>
            ))}
          </tr>
        </thead>
        <tbody className="divide-y border-t">
          {entries.slice(0, shownEntries).map((entry) => (
            <tr key={entry.id}>
              <td className="py-2.5">{new Date(entry.date).toLocaleString(localeTag(lang), dateFormat)}</td>
              {[entry.download, entry.upload, entry.ping, entry.score].map((value, index) => (
                <td key={columns[index + 1]} className="pl-3 text-right">
                  {typeof value === 'number' ? Math.round(value) : '—'}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </Card>
  )
}
