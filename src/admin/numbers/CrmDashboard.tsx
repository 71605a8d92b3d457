/*
 * Loads the consented analytics rows of a period and shows them in tabs, with buttons to reload
 * and to export them. The rows pass from `useAdminData` through `rowsInPeriod` to the component of
 * the chosen tab. Only that component is mounted, so the other tabs compute nothing until they are
 * opened. Progress is kept in separate state, as the loader reports it while there is no data yet.
 */
import { type ComponentType, memo, useMemo, useState } from 'react'
import { useAdminData } from '#admin/cache/useAdminData.ts'
import { ExportButton } from '#admin/kit/ExportButton.tsx'
import { LoadFailure } from '#admin/kit/LoadFailure.tsx'
import { LoadProgress } from '#admin/kit/LoadProgress.tsx'
import { Tabs } from '#admin/kit/Tabs.tsx'
import type { PeriodKey } from '#admin/shell/periodWindow.ts'
import { Button } from '#shell/kit/Button.tsx'
import { CrmAudience } from './CrmAudience.tsx'
import { CrmCommerce } from './CrmCommerce.tsx'
import { CrmGame } from './CrmGame.tsx'
import { CrmInternet } from './CrmInternet.tsx'
import { type CrmRows, fetchCrmRows, rowsInPeriod } from './crmRows.ts'
import { exportCrm } from './exportCrm.ts'

const tabs = [
  ['internet', 'Internet'],
  ['audience', 'Público e retorno'],
  ['game', 'Jogo e economia'],
  ['commerce', 'Loja do jogo'],
] as const
/**
 * Derived from `tabs`, so a tab added there causes a type error in `contents` until it has a
 * component.
 */
type TabId = (typeof tabs)[number][0]

/** The content of each tab. Memoised, because computing figures from a year of rows takes a while. */
const contents: Readonly<Record<TabId, ComponentType<CrmRows & { days: PeriodKey }>>> = {
  internet: memo(CrmInternet),
  audience: memo(CrmAudience),
  game: memo(CrmGame),
  commerce: memo(CrmCommerce),
}

/** Detailed figures about visitors who consented to analytics: connections, return visits, runs and purchases. */
export function CrmDashboard({ days }: { days: PeriodKey }) {
  const [tab, setTab] = useState<TabId>('internet')
  // The share is stored with its period. After a change from 7 to 30 days, the share left over
  // from 7 is shown as 0 until the new load reports.
  const [progress, setProgress] = useState({ days, share: 0 })
  const { data, error, reload } = useAdminData<CrmRows>(
    `crm:${days}`,
    (copy, signal) => {
      // `days` is the period for which this load was started, so a late report isn't mistaken for
      // progress of another period.
      const onProgress = (share: number) => setProgress({ days, share })
      return fetchCrmRows(days, copy, { signal, onProgress })
    },
    { limitMs: Infinity },
  )
  // Stays undefined until there is data, which keeps the export button disabled and makes `rows!`
  // valid. The memo also keeps `all` and `past` the same objects between renders. Without it, each
  // progress report or click would defeat the memoised tabs.
  const rows = useMemo(() => data && rowsInPeriod(data, days), [data, days])
  const Content = contents[tab]
  return (
    <section className="rounded-3xl border bg-card p-4 shadow-soft sm:p-6">
      <div className="flex flex-wrap items-center gap-2">
        <h2 className="me-auto text-lg">CRM — visão operacional</h2>
        <Button variant="outline" size="sm" title="Atualizar métricas" onClick={reload}>
          Atualizar
        </Button>
        <ExportButton disabled={!rows} onExport={() => exportCrm(rows!.all)}>
          Excel
        </ExportButton>
      </div>
      <div className="mt-4">
        <Tabs label="CRM" tabs={tabs} value={tab} onChange={setTab} />
      </div>
      <p className="mt-3 text-sm text-muted">
        Coleta detalhada após consentimento de analytics, na versão publicada. Histórico anterior não é
        reconstruído. Aparelhos são estimativas do navegador; nenhum IP residencial é salvo. Os dados de jogos
        e testes são informados pelo navegador.
      </p>
      <div role="tabpanel" className="mt-5 grid grid-cols-1 gap-4">
        {error && <LoadFailure />}
        {!error && !rows && (
          <>
            <p>Carregando métricas…</p>
            <LoadProgress key={days} share={progress.days === days ? progress.share : 0} />
          </>
        )}
        {rows && <Content {...rows} days={days} />}
      </div>
    </section>
  )
}
