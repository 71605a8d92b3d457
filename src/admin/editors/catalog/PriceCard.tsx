/*
 * Shows an item's current price or that it is hidden, and opens fields for editing the price in
 * place. The card keeps no state: it derives everything from the entry and its override, and each
 * edit sends a complete new override to `onChange`. The grid decides which card is open and passes
 * the result back.
 */
import type { CSSProperties, ReactNode } from 'react'
import { CostFields } from '#admin/editors/CostFields.tsx'
import { fadedClasses } from '#admin/kit/fields.tsx'
import { Switch } from '#admin/kit/Switch.tsx'
import { toggleInPlace } from '#admin/kit/toggleInPlace.ts'
import { changedCost } from '#game/model/shop/changedPrices.ts'
import { Button } from '#shell/kit/Button.tsx'
import type { CatalogEntry } from './catalogEntries.ts'
import { amountsInFields, formatPrice, type ItemOverride, withAmount } from './itemPrices.ts'

interface PriceCardProps {
  /** The card's position in the grid. */
  index: number
  entry: CatalogEntry
  art: ReactNode
  /**
   * The changes made to this item, or an empty object if there are none. It is treated as
   * read-only, and edits produce a new object.
   */
  item: ItemOverride
  onChange: (item: ItemOverride) => void
  isOpen: boolean
  onToggle: () => void
}

/** A shop item with its visibility and its price. */
export function PriceCard({ index, entry, art, item, onChange, isOpen, onToggle }: PriceCardProps) {
  const { name, base, badge } = entry
  // Items are visible unless they are explicitly switched off, so an override without `off` counts
  // as shown.
  const isShown = item.off !== true
  // The card's grid row in the two-column and the three-column layout. An open card fills it, and its neighbours move
  // down.
  const rows = { '--row-of-2': Math.floor(index / 2) + 1, '--row-of-3': Math.floor(index / 3) + 1 }
  // For index 4, the card goes to row 3 with two columns and to row 2 with three, which is the row
  // it had when closed. Without a fixed row, a full-width card would start below the cards before
  // it in that row and leave a gap beside them. A single column needs no row.
  const openClasses =
    'col-span-full scroll-mb-24 md:row-start-(--row-of-2) lg:scroll-mb-6 xl:row-start-(--row-of-3)'
  return (
    <li
      style={rows as CSSProperties}
      className={`rounded-2xl border bg-card p-3 ${isOpen ? openClasses : ''} ${isShown ? '' : fadedClasses}`}
    >
      <div className="flex items-center gap-3">
        {art}
        <div className="min-w-0 flex-1">
          <p className="font-semibold wrap-anywhere">{name}</p>
          <p className="text-sm text-muted">
            {badge} · {isShown ? formatPrice(entry.priceWith(item)) : 'Oculto na loja'}
          </p>
        </div>
      </div>
      <div className="mt-2 flex items-center justify-between gap-3">
        <Button
          variant="ghost"
          size="sm"
          aria-expanded={isOpen}
          onClick={(press) => toggleInPlace(press, onToggle)}
        >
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
            amounts={amountsInFields(item, entry)}
            originals={base}
            onChange={(currency, amount) => onChange(withAmount(item, entry, currency, amount))}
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
