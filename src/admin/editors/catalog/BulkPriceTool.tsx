/*
 * Collects a currency, a rate and whether to keep the carrots, and turns them into a pricing rule.
 * The rule is handed to `onApply`, which decides which items it applies to. Both buttons ask for
 * confirmation first, since they affect a whole tab.
 */
import { useState } from 'react'
import { CURRENCY_FIELDS } from '#admin/kit/currencies.ts'
import { CheckField, DigitsInput } from '#admin/kit/fields.tsx'
import { SelectField } from '#admin/kit/SelectField.tsx'
import type { CostRecord, Currency } from '#game/model/cost.ts'
import { Button } from '#shell/kit/Button.tsx'
import { convertedPrice } from './itemPrices.ts'

/**
 * Changes the prices of a whole tab. `rule` returns an item's new price, given its original one, or undefined to
 * restore the original.
 */
export function BulkPriceTool({
  onApply,
}: {
  onApply: (rule: (base: CostRecord) => CostRecord | undefined) => void
}) {
  const [currency, setCurrency] = useState<Currency>('star')
  // The number of carrots that one unit of the chosen currency replaces. It is undefined while the
  // field is empty.
  const [carrots, setCarrots] = useState<number | undefined>(100)
  const [keepsCarrots, setKeepsCarrots] = useState(false)

  function apply() {
    if (!confirm('Aplicar a todos os itens vendidos desta aba? (só vale depois de Salvar)')) return
    // An empty or zero rate counts as 1. At a rate of 100, an original price of 250 carrots
    // becomes 3 stars, because converted amounts are rounded up.
    onApply((base) => convertedPrice(base, currency, carrots || 1, keepsCarrots))
  }
  function restore() {
    if (confirm('Voltar todos desta aba ao preço original?')) onApply(() => undefined)
  }
  return (
    <div className="flex flex-wrap items-center gap-3 text-sm">
      <b>Preço em massa:</b>
      <SelectField
        label="cobrar em"
        value={currency}
        options={CURRENCY_FIELDS.map(([value, label]) => ({ value, label }))}
        onChange={setCurrency}
      />
      <label className="flex items-center gap-2">
        1 para cada
        <DigitsInput className="max-w-20" value={carrots} onChange={setCarrots} />
        cenouras do preço original
      </label>
      <CheckField checked={keepsCarrots} onChange={setKeepsCarrots}>
        manter também as cenouras
      </CheckField>
      <Button size="sm" onClick={apply}>
        Aplicar
      </Button>
      <Button size="sm" variant="outline" onClick={restore}>
        Restaurar originais
      </Button>
    </div>
  )
}
