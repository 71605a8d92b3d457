/*
 * Loads the newest visitor ratings and shows them as average tiles, a filtered list and a
 * spreadsheet export. The loaded rows feed all three, but the chosen filter narrows just the list:
 * the tiles and the export keep working on the full set of rows. A deleted rating calls `refetch`,
 * so the averages and the list are brought up to date together.
 */
import { useState } from 'react'
import { readNewest } from '#admin/cache/readRows.ts'
import { useAdminData } from '#admin/cache/useAdminData.ts'
import { ChoiceButton } from '#admin/kit/ChoiceButton.tsx'
import { DeleteButton } from '#admin/kit/DeleteButton.tsx'
import { ExportButton } from '#admin/kit/ExportButton.tsx'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'
import { LoadFailure } from '#admin/kit/LoadFailure.tsx'
import { downloadSheet } from '#admin/kit/spreadsheet.ts'
import { keysOf } from '#shell/keysOf.ts'
import { StatTile } from '#shell/kit/StatTile.tsx'
import { columnAverage, type FeedbackRow, feedbackColumns, feedbackFilters, rowAverage } from './feedback.ts'

const table = 'site_feedback'
/**
 * Also the test for the hint on the first tile: a result that reaches this length is taken as cut
 * off, so the averages cover the recent ratings alone.
 */
const maxRows = 2000

/**
 * The cached copy is ignored, so a load asks for the whole list again instead of adding to the old
 * one. Passing the signal on lets the request be aborted.
 */
function readFeedback(_copy: unknown, signal: AbortSignal): Promise<FeedbackRow[]> {
  return readNewest(table, '*', maxRows, { signal })
}

/** The newest ratings that visitors left. */
export function FeedbackSection() {
  const [filter, setFilter] = useState<keyof typeof feedbackFilters>('all')
  const { data, error, refetch } = useAdminData<FeedbackRow[]>('feedback', readFeedback, {
    limitMs: Infinity,
  })
  // Before the first load this is empty, which disables the export. The tile and the "no ratings"
  // line test `data` instead, so that loading doesn't look like an empty table.
  const rows = data ?? []
  const shown = rows.filter(feedbackFilters[filter].keeps)
  // A dash means that there is no average, so it gets no suffix: 4 becomes "4 /5", but "–" stays
  // "–".
  const formatAverage = (column: Parameters<typeof columnAverage>[1]) => {
    const average = columnAverage(rows, column)
    return average === '–' ? average : `${average} /5`
  }

  return (
    <section className="grid gap-5">
      <div className="flex flex-wrap items-center justify-between gap-3">
        <h2 className="text-lg">Avaliações dos visitantes</h2>
        <ExportButton
          disabled={rows.length === 0}
          onExport={() => downloadSheet('avaliacoes-zorbotest', 'Avaliações', feedbackColumns, rows)}
        >
          ⬇ Exportar Excel
        </ExportButton>
      </div>
      {error && <LoadFailure />}
      <div className="grid grid-cols-2 gap-3 lg:grid-cols-4">
        <StatTile
          label="Avaliações"
          value={data ? rows.length.toLocaleString('pt-BR') : error ? '–' : '…'}
          hint={rows.length === maxRows ? 'Só as mais recentes' : undefined}
        />
        <StatTile label="Precisão do teste" value={formatAverage('test_rating')} />
        <StatTile label="Visual e facilidade" value={formatAverage('site_rating')} />
        <StatTile label="Zorbo Climb" value={formatAverage('game_rating')} />
      </div>
      <div className="flex flex-wrap gap-2">
        {keysOf(feedbackFilters).map((id) => (
          <ChoiceButton key={id} chosen={id === filter} onClick={() => setFilter(id)}>
            {feedbackFilters[id].label}
          </ChoiceButton>
        ))}
      </div>
      <ul ref={keepFocusInList} className="grid gap-3">
        {shown.map((row) => (
          <Rating key={row.id} row={row} onDeletion={refetch} />
        ))}
      </ul>
      {data && shown.length === 0 && <p className="text-muted">Nenhuma avaliação.</p>}
    </section>
  )
}

function Rating({ row, onDeletion }: { row: FeedbackRow; onDeletion: () => Promise<unknown> }) {
  const average = rowAverage(row)
  // The tests run from high to low, and the limits belong to the better tone: 4 gets
  // `text-rating-5`, 3.5 and 3 are muted, and 2.9 gets `text-rating-1`.
  const tone = average >= 4 ? 'text-rating-5' : average >= 3 ? 'text-muted' : 'text-rating-1'
  // A missing language or player ID leaves a falsy entry, which `filter(Boolean)` drops so that no
  // doubled separator appears. A missing game rating shows a dash instead, because the template
  // string around it is truthy.
  const facts = [
    `Teste ${row.test_rating}`,
    `Site ${row.site_rating}`,
    `Jogo ${row.game_rating ?? '—'}`,
    row.lang?.toUpperCase(),
    new Date(row.created_at).toLocaleDateString('pt-BR'),
    row.player_id && `ID ${row.player_id}`,
  ]
  return (
    // There may be two thousand ratings: `content-visibility` skips the layout of those out of view.
    <li className="rounded-2xl border bg-card p-4 [contain-intrinsic-size:auto_6.5rem] [content-visibility:auto]">
      <div className="flex items-center gap-3">
        <b className={`grid size-11 shrink-0 place-items-center rounded-xl bg-soft font-display ${tone}`}>
          {average.toFixed(1)}
        </b>
        <p className="min-w-0 flex-1 text-sm text-muted">{facts.filter(Boolean).join(' · ')}</p>
        <DeleteButton table={table} id={row.id} question="Apagar esta avaliação?" onEnd={onDeletion} />
      </div>
      {row.comment && <p className="mt-3 whitespace-pre-wrap wrap-anywhere">{row.comment}</p>}
    </li>
  )
}
