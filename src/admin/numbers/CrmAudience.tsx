/*
 * Shows four tiles and four lists on the visitors behind the rows it gets. `all` holds the rows
 * from which the counts and lists are made, while `past` is turned into each visitor's known days,
 * which serve only the return and retention figures. The component filters `all` once into
 * sessions, page views and tool actions, and hands these subsets to the helpers of crmFigures. It
 * loads nothing and keeps no state, so the parent decides the period and the rows.
 */
import { useMemo } from 'react'
import type { PeriodKey } from '#admin/shell/periodWindow.ts'
import { StatTile } from '#shell/kit/StatTile.tsx'
import {
  countReturningVisitors,
  countVisitors,
  crmPeriod,
  formatFigure,
  groupCount,
  payloadText,
  retention,
  visitorDays,
} from './crmFigures.ts'
import type { CrmRows } from './crmRows.ts'
import { MetricList } from './MetricList.tsx'

/** Visitors' countries, devices and pages, and how many of them return. */
export function CrmAudience({ all, past, days }: CrmRows & { days: PeriodKey }) {
  // Shared by the count of returning visitors and both retention figures. It is computed again
  // only when `past` changes.
  const known = useMemo(() => visitorDays(past), [past])
  const period = crmPeriod(days)
  // Rows can repeat a `session_id`. The tile for sessions puts the ids into a Set, so ids a, a and
  // b count as 2.
  const sessions = all.filter(({ event }) => event === 'session')
  // Page views are recognised by the action alone, whatever the row's event is. A row without a
  // payload is left out.
  const views = all.filter(({ payload }) => payload?.action === 'page_view')
  const actions = all.filter((row) => row.event === 'activity' && isTool(payloadText(row, 'action')))
  return (
    <>
      <div className="grid grid-cols-2 gap-3 lg:grid-cols-4">
        <StatTile label="Navegadores únicos" value={formatFigure(countVisitors(sessions))} />
        <StatTile
          label="Sessões"
          value={formatFigure(new Set(sessions.map(({ session_id }) => session_id)).size)}
        />
        <StatTile
          label="Retornaram em outro dia"
          value={formatFigure(countReturningVisitors(sessions, known))}
        />
        <StatTile
          label="Retenção D1 / D7"
          value={`${retention(known, period, 1)} / ${retention(known, period, 7)}`}
        />
      </div>
      <p className="text-sm text-muted">
        Retorno observado nos 30 dias anteriores; D1/D7 usam a primeira sessão observada e dias UTC completos.
        Navegadores não equivalem a pessoas.
      </p>
      <div className="grid items-start gap-4 md:grid-cols-2">
        <MetricList
          title="Países (sessões)"
          rows={groupCount(sessions, ({ country }) => country ?? 'Não informado')}
        />
        <MetricList
          title="Aparelhos (sessões)"
          rows={groupCount(
            sessions,
            (row) =>
              `${payloadText(row, 'device', 'Não informado')} · ${payloadText(row, 'os')} · ${payloadText(row, 'browser')}`,
          )}
        />
        <MetricList title="Páginas visitadas" rows={groupCount(views, (row) => payloadText(row, 'page'))} />
        <MetricList
          title="Ferramentas e compartilhamentos"
          rows={groupCount(actions, (row) => payloadText(row, 'action'))}
        />
      </div>
    </>
  )
}

/**
 * Returns whether an action belongs in the list of tools. Page views and actions within a run are listed elsewhere.
 */
function isTool(action: string): boolean {
  // Any action that isn't ruled out here counts as a tool, so a new kind appears in the list by
  // itself. For example, `card_pick` and `card_reroll` are dropped because of their prefix.
  return action !== 'page_view' && action !== 'run_spend' && !action.startsWith('card_')
}
