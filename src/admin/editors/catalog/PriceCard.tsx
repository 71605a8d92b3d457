import type { ReactNode } from 'react'
import { CostFields } from '#admin/editors/CostFields.tsx'
import { fadedLook } from '#admin/kit/fields.tsx'
import { Switch } from '#admin/kit/Switch.tsx'
import { changedCost } from '#game/model/shop/changedPrices.ts'
import { Button } from '#shell/kit/Button.tsx'
import type { CatalogEntry } from './catalogEntries.ts'
import { fieldAmounts, type ItemOverride, priceLine, withAmount } from './itemPrices.ts'

interface PriceCardProps {
  ware: CatalogEntry
  art: ReactNode
  item: ItemOverride
  onChange: (item: ItemOverride) => void
  isOpen: boolean
  onOpen: (isOpen: boolean) => void
}

/** A shop item with its visibility and its price. */
export function PriceCard({ ware, art, item, onChange, isOpen, onOpen }: PriceCardProps) {
  const { name, base, badge } = ware
  const isShown = item.off !== true
  return (
    <li
      className={`rounded-2xl border bg-card p-3 ${isOpen ? 'col-span-full' : ''} ${isShown ? '' : fadedLook}`}
    >
      <div className="flex items-center gap-3">
        {art}
        <div className="min-w-0 flex-1">
          <p className="font-semibold wrap-anywhere">{name}</p>
          <p className="text-sm text-muted">
            {badge} · {isShown ? priceLine(ware.priceWith(item)) : 'Oculto na loja'}
          </p>
        </div>
      </div>
      <div className="mt-2 flex items-center justify-between gap-3">
        <Button variant="ghost" size="sm" aria-expanded={isOpen} onClick={() => onOpen(!isOpen)}>
          {isOpen ? 'Fechar' : 'Editar preço'}
        </Button>
        <Switch
          label={`Mostrar ${name} na loja`}
          checked={isShown}
          onChange={(shows) => onChange({ ...item, off: !shows })}
        />
      </div>
      {isOpen && (
        <div className="mt-3 border-t pt-3">
          <CostFields
            amounts={fieldAmounts(item, ware)}
            originals={base}
            onChange={(currency, amount) => onChange(withAmount(item, ware, currency, amount))}
          />
          <p className="mt-2 text-sm text-muted">
            Vazio usa o preço original (em cinza). 0 tira a moeda do preço.
            {item.cost && !changedCost(item) && ' Sem nenhuma moeda, o jogo cobra o preço original.'}
          </p>
        </div>
      )}
    </li>
  )
}
