import type { ReactNode } from 'react'
import { CostFields } from '#admin/editors/CostFields.tsx'
import { fadedLook } from '#admin/kit/fields.tsx'
import { Switch } from '#admin/kit/Switch.tsx'
import type { CostRecord } from '#game/model/cost.ts'
import { Button } from '#shell/kit/Button.tsx'
import { chargedPrice, editedPrice, type ItemOverride, priceLine, withAmount } from './itemPrices.ts'

interface PriceCardProps {
  id: string
  name: string
  /** The price without operators. */
  base: CostRecord
  art: ReactNode
  badge: string
  item: ItemOverride
  onChange: (item: ItemOverride) => void
  isOpen: boolean
  onOpen: (isOpen: boolean) => void
}

/** An item of the shop: whether players see it, and what it costs them. */
export function PriceCard({ name, base, art, badge, item, onChange, isOpen, onOpen }: PriceCardProps) {
  const isShown = item.off !== true
  const amounts = editedPrice(item)
  return (
    <li
      className={`rounded-2xl border bg-card p-3 ${isOpen ? 'col-span-full' : ''} ${isShown ? '' : fadedLook}`}
    >
      <div className="flex items-center gap-3">
        {art}
        <div className="min-w-0 flex-1">
          <p className="font-semibold wrap-anywhere">{name}</p>
          <p className="text-sm text-muted">
            {badge} · {isShown ? priceLine(chargedPrice(item, base)) : 'Oculto na loja'}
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
            amounts={amounts}
            placeholders={base}
            onChange={(currency, amount) => onChange(withAmount(item, currency, amount))}
          />
          <p className="mt-2 text-sm text-muted">
            Vazio usa o preço original (em cinza). 0 tira a moeda do preço.
          </p>
        </div>
      )}
    </li>
  )
}
