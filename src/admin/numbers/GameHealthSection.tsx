/*
 * Combines two sources: site events passed in by the parent, and ranked runs that it loads itself.
 * The events give the ratios and the chart of runs per day; the runs give the median height and
 * the lists. Each source can be missing on its own, so the tiles show "…" until theirs has
 * arrived. If loading the runs fails, the figures from events remain.
 */
import { useMemo } from 'react'
import { farFutureDate, readNewest } from '#admin/cache/readRows.ts'
import { useAdminData } from '#admin/cache/useAdminData.ts'
import { BarList } from '#admin/kit/BarList.tsx'
import { LoadFailure } from '#admin/kit/LoadFailure.tsx'
import { type PeriodKey, periodWindow } from '#admin/shell/periodWindow.ts'
import type { SiteEventRow } from '#admin/shell/siteEvents.ts'
import { StatTile } from '#shell/kit/StatTile.tsx'
import { oneDecimal } from '#shell/kit/sparklinePath.ts'
import { DayChart } from './DayChart.tsx'
import { dayBars } from './dayBars.ts'
import {
  maxRuns,
  medianHeight,
  type RankedRun,
  runsByBand,
  runsByMode,
  runsByRelic,
  runsByStyle,
} from './gameHealth.ts'
import { siteFigures } from './siteFigures.ts'

/** How much visitors play, how high they get, and which modes, styles and relics they use. */
export function GameHealthSection({ ev: events, days }: { ev?: readonly SiteEventRow[]; days: PeriodKey }) {
  // The cached copy isn't used for the request: the runs of the period are read anew each time.
  const { data, error } = useAdminData<RankedRun[]>(`runs:${days}`, (_, signal) => readRuns(days, signal), {
    limitMs: Infinity,
  })
  // Applies the period again to what was loaded, as the data may have been read when the period
  // began at another time. The start is included and the end is not. A period without an end gets
  // a date in the far future.
  const runs = useMemo(() => {
    const { since, until = farFutureDate } = periodWindow(days)
    const [from, to] = [Date.parse(since), Date.parse(until)]
    const isInPeriod = (at: number) => at >= from && at < to
    return data?.filter((run) => isInPeriod(Date.parse(run.created_at)))
  }, [data, days])
  // A string, because a new Date object in each render would defeat the memo below. It changes
  // only when the local day does, and then the bars are computed again.
  const today = new Date().toDateString()
  const bars = useMemo(
    () => dayBars(days, events ?? [], 'game_start', { now: new Date(today) }),
    [events, days, today],
  )
  // Undefined while there are no events, which lets `showRatio` tell loading from a count of 0.
  const figures = useMemo(() => events && siteFigures(events), [events])
  const visitorCount = (event: string) => figures?.visitors.get(event) ?? 0
  const starts = figures?.rows.get('game_start') ?? 0
  /** Returns the text to show for a ratio: "…" while the figures load, and a dash if `whole` is 0. */
  const showRatio = (ratio: string, whole: number) => (!figures ? '…' : whole === 0 ? '–' : ratio)
  const [players, visitors, clicks] = [
    visitorCount('game_start'),
    visitorCount('page_view'),
    visitorCount('velmora_click'),
  ]
  // An empty result hides the list of relics altogether, unlike the other lists.
  const relics = runsByRelic(runs ?? [])
  // The ratios are calculated even if the divisor is 0, but `showRatio` then discards the text.
  // Percentages multiply before they divide: 2300 * 100 / 4000 is exactly 57.5 and rounds to 58,
  // whereas 0.575 * 100 falls just below 57.5 and would round to 57.
  return (
    <section className="grid gap-4">
      <div>
        <h2 className="text-lg">Jogo — saúde e decisões</h2>
        <p className="mt-1 text-sm text-muted">
          Partidas vêm dos eventos anônimos; alturas, estilos e relíquias vêm das partidas enviadas ao ranking
          no período.
        </p>
      </div>
      <div className="grid grid-cols-2 gap-3 lg:grid-cols-4">
        <StatTile label="Partidas por jogador" value={showRatio(oneDecimal(starts / players), players)} />
        <StatTile
          label="Visitantes que jogam"
          value={showRatio(`${Math.round((players * 100) / visitors)}%`, visitors)}
        />
        <StatTile
          label="Altura mediana (ranking)"
          value={runs ? `${medianHeight(runs).toLocaleString('pt-BR')} m` : error ? '–' : '…'}
        />
        <StatTile
          label="CTR Velmora"
          value={showRatio(`${oneDecimal((clicks * 100) / visitors)}%`, visitors)}
        />
      </div>
      <DayChart title="Partidas por dia" bars={bars} />
      {error ? (
        <LoadFailure />
      ) : (
        <div className="grid items-start gap-4 lg:grid-cols-2">
          <BarList
            title="Onde as partidas terminam"
            hint="Faixa de altura final. Muitos fins numa faixa = trecho difícil demais."
            rows={runsByBand(runs ?? [])}
          />
          <div className="grid gap-4">
            <BarList title="Modo" rows={runsByMode(runs ?? [])} />
            <BarList title="Estilo visual usado" rows={runsByStyle(runs ?? [])} />
            {relics.length > 0 && <BarList title="Relíquias mais usadas" rows={relics} />}
          </div>
        </div>
      )}
    </section>
  )
}

async function readRuns(days: PeriodKey, signal: AbortSignal): Promise<RankedRun[]> {
  const { since, until = farFutureDate } = periodWindow(days)
  // Reads the newest runs of one ranking, at most `maxRuns`. A busy ranking can therefore reach
  // less far back than the other one.
  const read = async (table: string, adv: boolean) => {
    const runs = await readNewest<Omit<RankedRun, 'adv'>>(table, 'height,style,created_at,relics', maxRuns, {
      addFilters: (query) => query.gte('created_at', since).lt('created_at', until),
      signal,
    })
    // The rows don't tell which ranking they come from, so the mode is added before the two are
    // merged.
    return runs.map((run) => ({ ...run, adv }))
  }
  // Both rankings are read at the same time. If either fails, the whole load fails, so the modes
  // are never compared with one of them missing.
  const tables = await Promise.all([read('zorbo_leaderboard', false), read('zorbo_adv_leaderboard', true)])
  return tables.flat()
}
