/*
 * Summarizes the speed tests of the period: a table with mean, median and sample count per metric,
 * then lists of network providers and test outcomes. Completed tests supply the measurements,
 * while failed and cancelled ones are only counted.
 */
import { summarize } from '#shell/reporting/summary.ts'
import { formatFigure, groupCount, payloadText } from './crmFigures.ts'
import type { CrmRows } from './crmRows.ts'
import { FigureTable } from './FigureTable.tsx'
import { MetricList } from './MetricList.tsx'

/**
 * Each entry has the field of the payload, the label of the row and the suffix for its figures.
 * The suffix includes its own space, so a figure is followed by " Mbps" but directly by "%".
 */
const metrics = [
  ['download', 'Download', ' Mbps'],
  ['upload', 'Upload', ' Mbps'],
  ['ping', 'Ping', ' ms'],
  ['jitter', 'Jitter', ' ms'],
  ['packetLoss', 'Perda de pacotes', '%'],
  ['stability', 'Estabilidade', '%'],
] as const

/** The quality of visitors' connections. */
export function CrmInternet({ all }: CrmRows) {
  const results = all.filter(({ event }) => event === 'speed_result')
  const count = (event: string) => all.filter((row) => row.event === event).length
  return (
    <>
      <FigureTable
        label="Qualidade da internet"
        columns={['Métrica', 'Média', 'Mediana', 'Amostras']}
        rows={metrics.map(([field, label, suffix]) => {
          // Each metric is summarized separately and has its own sample count. A result without a
          // payload or without this field contributes undefined.
          const summary = summarize(results.map(({ payload }) => payload?.[field]))
          const { mean, median } = summary
          return [label, formatFigure(mean, suffix), formatFigure(median, suffix), String(summary.count)]
        })}
      />
      <div className="grid items-start gap-4 md:grid-cols-2">
        <MetricList
          title="Provedores / organização da rede"
          rows={groupCount(results, (row) => payloadText(row, 'provider', 'Não disponível'))}
        />
        <MetricList
          title="Qualidade do fluxo de teste"
          rows={[
            ['Concluídos', results.length],
            ['Falhas', count('test_failed')],
            ['Cancelados', count('test_cancelled')],
          ]}
        />
      </div>
      <p className="text-sm text-muted">
        Provedor depende da informação disponível na rede; VPNs podem mostrar a operadora da VPN.
      </p>
    </>
  )
}
