/*
 * Counts runs, daily claims, purchases and card actions, and sets what visitors earn against what
 * they spend. Events are selected by `event`, and actions during a run by the payload's `action`.
 * The same three groups of rows feed both the lists and the currency table, so their figures
 * agree.
 */
import { summarize } from '#shell/reporting/summary.ts'
import { CRM_CURRENCIES, countVisitors, formatFigure, groupCount, payloadText, sumOf } from './crmFigures.ts'
import type { CrmRows } from './crmRows.ts'
import { FigureTable } from './FigureTable.tsx'
import { MetricList } from './MetricList.tsx'

/** How much visitors play, and what they earn and spend. */
export function CrmGame({ all }: CrmRows) {
  // Both helpers scan all rows at each call, so the groups needed more than once are kept in
  // variables below.
  const eventsOf = (event: string) => all.filter((row) => row.event === event)
  const actionsOf = (action: string) => all.filter(({ payload }) => payload?.action === action)
  const [runs, claims, purchases] = [eventsOf('game_run'), eventsOf('daily_claim'), eventsOf('shop_buy')]
  // The playing time of all runs together, by which the earnings of each currency are divided in
  // the table.
  const seconds = sumOf(runs, 'seconds')
  return (
    <>
      <div className="grid items-start gap-4 md:grid-cols-2">
        <MetricList
          title="Engajamento"
          rows={[
            ['Partidas concluídas', runs.length],
            ['Jogadores observados', countVisitors(runs)],
            ['Tempo médio por partida (s)', summarize(runs.map(({ payload }) => payload?.seconds)).mean],
            ['Resgates diários', claims.length],
            ['Jogadores que resgataram', countVisitors(claims)],
            ['Rerolls', actionsOf('card_reroll').length],
            ['Cenouras gastas durante partidas', sumOf(actionsOf('run_spend'), 'coins')],
          ]}
        />
        <MetricList
          title="Modo e fim da partida"
          rows={groupCount(runs, ({ payload }) => {
            // Only `adventure` is shown as Roguelike. Any other mode, even a missing one, counts
            // as Clássico, whereas a cause other than `fall` is shown as not informed.
            const mode = payload?.mode === 'adventure' ? 'Roguelike' : 'Clássico'
            return `${mode} · ${payload?.cause === 'fall' ? 'Queda' : 'Não informado'}`
          })}
        />
        <MetricList
          title="Cartas escolhidas"
          rows={groupCount(actionsOf('card_pick'), (row) => payloadText(row, 'product'))}
        />
      </div>
      <p className="text-sm text-muted">
        O motor encerra partidas por queda. Colisões podem provocar a queda, mas não são atribuídas como causa
        sem evidência.
      </p>
      <h3 className="text-base">Fluxo de moedas observado</h3>
      <FigureTable
        label="Fluxo de moedas"
        columns={['Moeda', 'Partidas', 'Diários', 'Gasto na loja', 'Por minuto ativo']}
        rows={CRM_CURRENCIES.map(([currency, label]) => {
          // Runs record this currency as `carrots`, but claims and purchases record it as `coins`.
          // The other currencies have the same name in all three.
          const earned = sumOf(runs, currency === 'coins' ? 'carrots' : currency)
          const figures = [earned, sumOf(claims, currency), sumOf(purchases, currency)]
          // Covers earnings from runs only, without daily claims: 300 earned in 120 seconds is 300
          // * 60 / 120 = 150 per minute. Without any playing time it is null, which avoids a
          // division by 0.
          const perMinute = seconds > 0 ? (earned * 60) / seconds : null
          return [label, ...[...figures, perMinute].map((figure) => formatFigure(figure))]
        })}
      />
      <p className="text-sm text-muted">
        Cenouras das partidas são o crédito líquido ao terminar, após gastos e bônus.
      </p>
    </>
  )
}
