/*
 * Provides the controls for a selected shop piece: one component for buying it, one for putting it
 * on or off. Neither holds state. They read what the player owns and wears from the shop object
 * and report presses back to it, so the new state arrives with the next render.
 */
import type { ReactNode } from 'react'
import { useI18n } from '#shell/i18n.tsx'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { CostLabel } from './CostLabel.tsx'
import type { Shop } from './useShop.ts'
import type { ShopTab, Ware } from './wares.ts'

const texts = {
  buy: trilingual('Comprar', 'Buy', 'Comprar'),
  confirm: trilingual('Confirmar?', 'Confirm?', '¿Confirmar?'),
  cancel: trilingual('Cancelar', 'Cancel', 'Cancelar'),
  wear: trilingual('Vestir', 'Wear', 'Vestir'),
  wearing: trilingual('Vestindo agora', 'Wearing now', 'Usando ahora'),
  remove: trilingual('Tirar', 'Remove', 'Quitar'),
  use: trilingual('Usar', 'Use', 'Usar'),
  inUse: trilingual('Em uso', 'In use', 'En uso'),
  store: trilingual('Guardar', 'Store', 'Guardar'),
  stored: trilingual('Guardada', 'Stored', 'Guardada'),
  originalLook: trilingual('Visual original', 'Original look', 'Aspecto original'),
}

interface BuyButtonProps {
  shop: Shop
  tab: ShopTab
  ware: Ware
  isAffordable: boolean
}

/** The button that buys something, after asking for confirmation. */
export function BuyButton({ shop, tab, ware, isAffordable }: BuyButtonProps) {
  const { tr } = useI18n()
  const { wardrobe, wallet } = shop.possessions
  // The shop remembers whether the purchase awaits confirmation. Both presses call the same
  // `pressBuy`, and this flag changes the wording and adds the cancel button.
  const { isArmed } = shop
  return (
    <>
      <button
        type="button"
        disabled={!isAffordable}
        // Not `disabled`, because the button would lose the focus.
        aria-disabled={shop.isPaying}
        className="zorbo-shop-button"
        data-armed={isArmed}
        onClick={() => shop.pressBuy(tab)}
      >
        <span>{tr(isArmed ? texts.confirm : texts.buy)} ·</span>
        <CostLabel cost={ware.cost} gb={wallet} coins={wardrobe.coins} size={10} />
      </button>
      {isArmed && (
        <button
          type="button"
          aria-label={tr(texts.cancel)}
          className="zorbo-shop-disarm"
          onClick={shop.cancelPurchase}
        >
          ✕
        </button>
      )}
    </>
  )
}

/** The button that puts a piece on or takes it off, or a note if there is nothing to do. */
export function WearAction({ shop, tab, id }: { shop: Shop; tab: ShopTab; id: string | null }): ReactNode {
  const { tr } = useI18n()
  // `next` is what should be worn afterwards, with null for nothing. Relics differ: they pass
  // their own id in both directions.
  const button = (label: LocalizedString, next: string | null) => (
    <button type="button" className="zorbo-shop-button" onClick={() => shop.wear(tab, next)}>
      {tr(label)}
    </button>
  )
  const { wardrobe, wallet } = shop.possessions
  // Several relics can be in use at once, so the wallet lists the ones put away, and a relic
  // missing from that list counts as in use. Both buttons send the same call, which leaves it to
  // `shop.wear` to tell the direction. The id must not be null on this tab.
  if (tab === 'relics') {
    const isStored = wallet.stored.includes(id!)
    return (
      <>
        {button(isStored ? texts.use : texts.store, id)}
        <span>{isStored ? tr(texts.stored) : `✓ ${tr(texts.inUse)}`}</span>
      </>
    )
  }
  // Only here does a worn piece get a button to remove it. The null entry stands for wearing
  // nothing and gets a note without a button.
  if (tab === 'acc') {
    if (id === null) return tr(texts.originalLook)
    return wardrobe.equipped === id ? button(texts.remove, null) : button(texts.wear, id)
  }
  // A null id matches when no skin is worn, so that entry is then marked as worn too.
  if (tab === 'skins') return wallet.skin === id ? `✓ ${tr(texts.wearing)}` : button(texts.wear, id)
  // The two remaining tabs, colors and trails, differ only in where the worn id is stored.
  const worn = tab === 'colors' ? wardrobe.color : wardrobe.trail
  return worn === id ? `✓ ${tr(texts.inUse)}` : button(texts.use, id)
}
