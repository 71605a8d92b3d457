/*
 * Picks the shop's view and purchase events out of the period's rows and shows them in three
 * lists. The funnel counts browsers, whereas the other lists group the same rows by payload
 * fields.
 */
import { countVisitors, groupCount, payloadText } from './crmFigures.ts'
import type { CrmRows } from './crmRows.ts'
import { MetricList } from './MetricList.tsx'

/** Visits to the game's shop, and purchases with in-game currencies. */
export function CrmCommerce({ all }: CrmRows) {
  // Used twice: for the browsers that opened the shop, and for the tabs they visited, which are
  // told apart by `category`.
  const views = all.filter(({ event }) => event === 'shop_view')
  const purchases = all.filter(({ event }) => event === 'shop_buy')
  return (
    <div className="grid items-start gap-4 md:grid-cols-2">
      <MetricList
        title="Funil da loja — atividade consentida"
        rows={[
          ['Navegadores que abriram', countVisitors(views)],
          ['Navegadores com compra em moedas', countVisitors(purchases)],
        ]}
      />
      <MetricList
        title="Itens comprados com moedas"
        rows={groupCount(
          purchases,
          (row) => `${payloadText(row, 'category')} · ${payloadText(row, 'product')}`,
        )}
      />
      <MetricList title="Abas visitadas" rows={groupCount(views, (row) => payloadText(row, 'category'))} />
    </div>
  )
}
