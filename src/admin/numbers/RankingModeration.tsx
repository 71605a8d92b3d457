/*
 * Shows one of two ranking tables as a list in which operators can search, sort and delete names.
 * The mode, order and debounced search form the cache key and the query, so changing any of them
 * asks for another list. Whatever arrives, fresh or cached, is filtered and sorted again before it
 * is drawn, which lets a cached list stand in for a more specific one. Every deletion ends in a
 * refetch that first marks the other cached lists as outdated.
 */
import { adminFreshMarks, readAdminCache } from '#admin/cache/adminCache.ts'
import { type AddFilters, readNewest } from '#admin/cache/readRows.ts'
import { useAdminData } from '#admin/cache/useAdminData.ts'
import { ChoiceButton } from '#admin/kit/ChoiceButton.tsx'
import { DeleteButton } from '#admin/kit/DeleteButton.tsx'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'
import { LoadFailure } from '#admin/kit/LoadFailure.tsx'
import { useDebounced } from '#admin/kit/useDebounced.ts'
import { useKeptState } from '#admin/shell/sectionMemory.ts'
import { keysOf } from '#shell/keysOf.ts'

interface RankRow {
  id: string
  name: string
  /** In metres. */
  height: number
  created_at: string
}

/**
 * The keys are stored as the kept mode and become part of the cache key. `table` is used both for
 * reading and for deleting, so the two can't point at different rankings.
 */
const modes = {
  classic: { label: 'Clássico', table: 'zorbo_leaderboard' },
  adv: { label: 'Roguelike', table: 'zorbo_adv_leaderboard' },
} as const
/**
 * `order` is the column that the database sorts by, and `compare` repeats that order in the
 * browser. Keep both in step: the first decides which rows get through the row limit, the second
 * how they are shown.
 */
const sorts = {
  recent: {
    label: 'Mais recentes',
    order: 'created_at',
    compare: (a: RankRow, b: RankRow) => Date.parse(b.created_at) - Date.parse(a.created_at),
  },
  top: { label: 'Maior altura', order: 'height', compare: (a: RankRow, b: RankRow) => b.height - a.height },
} as const
type Mode = keyof typeof modes
type Sort = keyof typeof sorts

const maxRows = 500
const time = new Intl.DateTimeFormat('pt-BR', { dateStyle: 'short', timeStyle: 'short' })

/** Lists the public rankings, so that operators can delete unsuitable names. */
export function RankingModeration() {
  const [mode, setMode] = useKeptState<Mode>('rank.mode', 'classic')
  const [sort, setSort] = useKeptState<Sort>('rank.sort', 'recent')
  const [text, setText] = useKeptState('rank.text', '')
  // The input shows `text` at once, while the key and the query use the delayed and trimmed
  // `search`, so typing doesn't start a request per letter.
  const search = useDebounced(text.trim())
  const { table } = modes[mode]
  // Cache each order and search separately, because each request returns at most `maxRows` rows.
  const key = ['rank', mode, ...(sort === 'top' ? ['top'] : []), ...(search ? ['find', search] : [])].join(
    ':',
  )
  // Ignores the cached copy and reads the whole list again.
  const read = (_copy: unknown, signal: AbortSignal) => {
    // Search in the database rather than only in the loaded rows: a name beyond the first 500
    // would never be found otherwise.
    const addFilters: AddFilters = (query) =>
      search ? query.ilike('name', `%${escapePattern(search)}%`) : query
    const { order } = sorts[sort]
    return readNewest<RankRow>(table, 'id,name,height,created_at', maxRows, { order, addFilters, signal })
  }
  /** Resolves with the cached list of the newest names, if there is one. */
  const readCachedNames = async () => (await readAdminCache(`rank:${mode}`))?.data as RankRow[] | undefined
  // The fallback is the unsearched list by date, stored under a key such as `rank:classic`. It can
  // replace `rank:classic:top:find:ana`, because the lines below filter and sort it for the
  // current view.
  const { data, error, isLoading, refetch } = useAdminData(key, read, { fallback: readCachedNames })
  // Filtering again also drops surplus matches of the database pattern: a search for `a*b` fetches
  // `axb` too, but only names that contain `a*b` stay. `filter` returns a new array, so `sort`
  // doesn't reorder the cached data.
  const shown = data
    ?.filter(({ name }) => name.toLowerCase().includes(search.toLowerCase()))
    .sort(sorts[sort].compare)

  function refetchAll() {
    // Mark all cached lists as outdated, because lists with another order or search may also contain the deleted name.
    adminFreshMarks.clear()
    return refetch()
  }
  return (
    <section className="rounded-3xl border bg-card p-4 shadow-soft sm:p-6">
      <h2 className="text-lg">Ranking</h2>
      <div className="mt-4 flex flex-wrap gap-2">
        <Choice options={modes} value={mode} onChange={setMode} />
        <Choice options={sorts} value={sort} onChange={setSort} />
        <input
          type="search"
          aria-label="Buscar nome"
          placeholder="Buscar nome"
          className="min-h-10 min-w-0 flex-1 basis-48 rounded-xl border bg-background px-3"
          value={text}
          onChange={(event) => setText(event.target.value)}
        />
      </div>
      {error && (
        <div className="mt-4">
          {data ? (
            <p role="alert" className="font-semibold text-rating-2">
              Sem internet: estes são os últimos nomes salvos.
            </p>
          ) : (
            <LoadFailure />
          )}
        </div>
      )}
      <ul ref={keepFocusInList} className="mt-4 divide-y">
        {shown?.map((row) => (
          <li key={row.id} className="flex items-center gap-3 py-2">
            <p className="min-w-0 flex-1 text-sm wrap-anywhere">
              <b>{row.name}</b> · {row.height.toLocaleString('pt-BR')} m{' '}
              <span className="text-muted">· {time.format(new Date(row.created_at))}</span>
            </p>
            <DeleteButton
              table={table}
              id={row.id}
              question="Apagar este nome do ranking?"
              onEnd={refetchAll}
            />
          </li>
        ))}
      </ul>
      {isLoading && <p>…</p>}
      {shown?.length === 0 && <p className="text-muted">Nenhum registro.</p>}
    </section>
  )
}

function Choice<Id extends string>({
  options,
  value,
  onChange,
}: {
  options: Readonly<Record<Id, { label: string }>>
  value: Id
  onChange: (id: Id) => void
}) {
  // Returns the buttons without a wrapper, so that they wrap together with the search field in the
  // parent's flex row.
  return keysOf(options).map((id) => (
    <ChoiceButton key={id} chosen={id === value} onClick={() => onChange(id)}>
      {options[id].label}
    </ChoiceButton>
  ))
}

/** Escapes the special characters of a search pattern. A star can't be escaped, so it matches any character. */
function escapePattern(text: string): string {
  // Backslashes, percent signs and underscores are escaped first, since the underscore that
  // replaces a star must keep its special meaning. For example, `50%*` becomes `50\%_`.
  return text.replace(/[\\%_]/g, '\\$&').replaceAll('*', '_')
}
