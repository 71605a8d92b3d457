/*
 * Loads the site events of a period, narrows them to a platform and passes them on to the tiles,
 * charts, funnel and game section. `siteFigures` counts them once, and the tiles, funnel and
 * traffic sources share the result. The CRM part loads its own rows, so it stays visible when the
 * events fail to load. Until the events arrive, undefined is passed down rather than an empty
 * list, so that no part shows a 0 that isn't known yet.
 */
import { useMemo, useState } from 'react'
import { rowsWithin } from '#admin/cache/readRows.ts'
import { useAdminData } from '#admin/cache/useAdminData.ts'
import { LoadFailure } from '#admin/kit/LoadFailure.tsx'
import { LoadProgress } from '#admin/kit/LoadProgress.tsx'
import { type PeriodKey, periodWindow } from '#admin/shell/periodWindow.ts'
import type { Platform } from '#admin/shell/sections.ts'
import { fetchSiteEvents, type SiteEventRow } from '#admin/shell/siteEvents.ts'
import { StatTile } from '#shell/kit/StatTile.tsx'
import { CrmDashboard } from './CrmDashboard.tsx'
import { GameHealthSection } from './GameHealthSection.tsx'
import { PeopleFunnel } from './PeopleFunnel.tsx'
import { eventsOfPlatform, type SiteFigures, siteFigures } from './siteFigures.ts'
import { TrafficSources } from './TrafficSources.tsx'
import { VisitorsPerDayChart } from './VisitorsPerDayChart.tsx'

/** What visitors did on the site in a period. */
export function MetricsOverview({ period, platform }: { period: PeriodKey; platform: Platform }) {
  const { data, error, share } = useSiteEvents(period)
  // The filter works on events already loaded, so changing the platform needs no request. Both
  // memos keep their results while only the progress changes.
  const visible = useMemo(() => data && eventsOfPlatform(data, platform), [data, platform])
  const figures = useMemo(() => visible && siteFigures(visible), [visible])
  return (
    <div className="grid grid-cols-1 gap-5">
      <h2 className="sr-only">Visitantes</h2>
      {platform !== 'all' && (
        <p className="text-sm text-muted">
          O filtro de plataforma vale só para os eventos anônimos. O CRM e os números do ranking somam todas
          as plataformas.
        </p>
      )}
      {/* After an error, show no figures at all: they are unknown, not 0. */}
      {error ? (
        <LoadFailure />
      ) : (
        <>
          {!data && <LoadProgress key={period} share={share} />}
          <SiteTiles figures={figures} />
          <div className="grid grid-cols-1 gap-5 lg:grid-cols-2">
            <VisitorsPerDayChart ev={visible} days={period} />
            <PeopleFunnel rows={funnel(figures)} />
          </div>
          <GameHealthSection ev={visible} days={period} />
        </>
      )}
      <CrmDashboard days={period} />
      {!error && <TrafficSources sources={figures?.sources} />}
    </div>
  )
}

/**
 * Rows count how often something happened, and visitors count who did it: one person with three
 * runs adds 3 to the runs played but 1 to the players.
 */
function SiteTiles({ figures }: { figures?: SiteFigures }) {
  // The default covers an event that never occurred and so has no entry in the map: it is shown as
  // 0 once the figures are there, and as "…" before.
  const show = (count = 0) => (figures ? count.toLocaleString('pt-BR') : '…')
  const rows = (event: string) => show(figures?.rows.get(event))
  const visitors = (event: string) => show(figures?.visitors.get(event))
  return (
    <div className="grid grid-cols-2 gap-3 sm:grid-cols-3 lg:grid-cols-4">
      <div className="col-span-2 grid">
        <StatTile label="Visitantes únicos" value={visitors('page_view')} />
      </div>
      <StatTile label="Visitantes engajados" value={show(figures?.engaged)} />
      <StatTile label="Páginas vistas" value={rows('page_view')} />
      <StatTile label="Testes iniciados" value={rows('test_started')} />
      <StatTile label="Testes concluídos" value={rows('test_completed')} />
      <StatTile label="Jogadores do Zorbo Climb" value={visitors('game_start')} />
      <StatTile label="Partidas jogadas" value={rows('game_start')} />
      <StatTile label="Instalações do app" value={rows('app_installed')} />
      <StatTile label="Aberturas pelo ícone" value={rows('standalone_open')} />
      <StatTile label="Cliques Velmora IA" value={rows('velmora_click')} />
      <StatTile label="Pessoas que clicaram (Velmora)" value={visitors('velmora_click')} />
    </div>
  )
}

/** Reads a period's events. The cached copy may be from another day, so rows outside the period are left out. */
function useSiteEvents(period: PeriodKey) {
  // Holds the period next to the share, so that progress of the previous period isn't shown for
  // the new one.
  const [progress, setProgress] = useState({ period, share: 0 })
  const { data, error } = useAdminData<readonly SiteEventRow[]>(
    `events:${period}`,
    (copy, signal) => {
      const { since, until } = periodWindow(period)
      // Keeps the period for which this load began, even if another one has been chosen by the
      // time it reports.
      const onProgress = (share: number) => setProgress({ period, share })
      return fetchSiteEvents(since, until, copy, { signal, onProgress })
    },
    { limitMs: Infinity },
  )
  // The window is worked out again here rather than taken from the load, because the data may come
  // from the cache.
  const inPeriod = useMemo(() => {
    const { since, until } = periodWindow(period)
    return data && rowsWithin(data, since, until)
  }, [data, period])
  // A share that belongs to another period counts as 0, so the bar starts from the beginning.
  return { data: inPeriod, error, share: progress.period === period ? progress.share : 0 }
}

/**
 * Builds the steps of the funnel, the first of which is the base for the percentages. Each step
 * counts the visitors of its own event, without checking that they took the steps before it:
 * someone can play without having started a test.
 */
function funnel(figures: SiteFigures | undefined) {
  // Undefined means that nothing has loaded yet, and 0 that the event has no visitors.
  const count = (event: string) => figures && (figures.visitors.get(event) ?? 0)
  return [
    ['Visitantes', count('page_view')],
    ['Iniciaram teste', count('test_started')],
    ['Concluíram teste', count('test_completed')],
    ['Jogaram Zorbo', count('game_start')],
  ] as const
}
