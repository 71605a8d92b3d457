/*
 * Shows the selected piece of one tab, or the hero's default look if nothing is selected. The
 * selected id is looked up among the wares, then compared with the player's possessions. That
 * decides between a buy button with the missing amounts and a button for wearing. The keyboard
 * focus is kept in place when one of these buttons replaces the other.
 */
import { type FocusEvent, type RefObject, useEffect, useRef } from 'react'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import { canAfford } from '#game/model/shop/purchases.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { FullSetLine } from '#game/panels/wardrobe/FullSetLine.tsx'
import { WearSetBadge } from '#game/panels/wardrobe/WearSetBadge.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { MissingCostLabel } from './CostLabel.tsx'
import { BuyButton, WearAction } from './ShopActions.tsx'
import type { Shop } from './useShop.ts'
import { findWare, ownedIds, SHOP_TIERS, type ShopTab, type Ware } from './wares.ts'

const refused = trilingual(
  'Não foi possível guardar a compra. Tente novamente.',
  'Could not save the purchase. Try again.',
  'No se pudo guardar la compra. Inténtalo de nuevo.',
)

const kinds: Readonly<Record<ShopTab, LocalizedString>> = {
  skins: trilingual('Roupa', 'Outfit', 'Traje'),
  colors: trilingual('Cor', 'Color', 'Color'),
  acc: trilingual('Acessório', 'Accessory', 'Accesorio'),
  trails: trilingual('Rastro', 'Trail', 'Estela'),
  relics: trilingual('Relíquia', 'Relic', 'Reliquia'),
}

/** By tab, the name of the hero's default look, which is shown while no piece is selected. */
const defaultLookNames: Readonly<Partial<Record<ShopTab, LocalizedString>>> = {
  skins: trilingual('Original', 'Original', 'Original'),
  colors: trilingual('Creme Natural', 'Natural Cream', 'Crema Natural'),
  acc: trilingual('Sem acessório', 'No accessory', 'Sin accesorio'),
  trails: trilingual('Rastro padrão', 'Default trail', 'Estela original'),
}

/** The selected piece of a tab: description, price, and the button that buys it or puts it on. */
export function ShopPane({ shop, tab }: { shop: Shop; tab: ShopTab }) {
  const { tr } = useI18n()
  const [action, rememberFocus] = useRestoreFocus<HTMLDivElement>()
  const id = shop.choices[tab]
  const ware = findWare(tab, id)
  // The catalog also knows the creations that operators have withdrawn: players still wear them.
  const name = (ware ?? catalogItem(id))?.name ?? defaultLookNames[tab]
  // Relics have no default look, so their tab shows nothing here until a relic is selected.
  if (!name) return null
  const { wardrobe, wallet } = shop.possessions
  // Without a ware there is nothing to sell: it is the default look or a withdrawn piece. Counting
  // it as owned leads to the wear button instead of the buy button.
  const isOwned = !ware || ownedIds(tab, shop.possessions).includes(ware.id)
  // Checked against gems and coins. The result disables buying and marks the price line as short.
  const isAffordable = !ware || canAfford(ware.cost, wallet, wardrobe.coins)
  return (
    <div className="zorbo-ware">
      <div className="zorbo-ware-kind">
        <p>
          {tr(kinds[tab])}
          <KindSuffix shop={shop} tab={tab} ware={ware} />
        </p>
        {id && tab !== 'relics' && (
          <WearSetBadge id={id} equipped={shop.worn} onWear={shop.selectWornItems} />
        )}
      </div>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: scrollable areas must be reachable by keyboard */}
      <section aria-label={tr(name)} tabIndex={0} className="zorbo-ware-text">
        <h3>{tr(name)}</h3>
        {ware?.desc && <p>{tr(ware.desc)}</p>}
        {ware?.perks && (
          <p>
            <GoalIcon kind={ware.tier === 'legend' ? 'star' : 'bolt'} size={11} />{' '}
            {ware.perks.map(tr).join(' · ')}
          </p>
        )}
        {id && <FullSetLine id={id} />}
      </section>
      <p
        role="status"
        data-short={shop.isRefused || (!isOwned && !isAffordable)}
        className="zorbo-ware-price"
      >
        {shop.isRefused && tr(refused)}
        {ware && !isOwned && !shop.isRefused ? (
          <MissingCostLabel cost={ware.cost} gb={wallet} coins={wardrobe.coins} />
        ) : (
          '\u00a0'
        )}
      </p>
      <div
        ref={action}
        role="status"
        tabIndex={-1}
        className="zorbo-ware-action"
        onFocus={rememberFocus}
        onBlur={rememberFocus}
      >
        {ware && !isOwned ? (
          <BuyButton shop={shop} tab={tab} ware={ware} isAffordable={isAffordable} />
        ) : (
          <WearAction shop={shop} tab={tab} id={id} />
        )}
      </div>
    </div>
  )
}

/** Keeps the focus inside the element when a focused button is replaced by another one. */
function useRestoreFocus<T extends HTMLElement>(): [RefObject<T | null>, (event: FocusEvent) => void] {
  const element = useRef<T>(null)
  const isWithin = useRef(false)
  // Has no dependency list, because any render may replace the button. When a focused button is
  // removed, the browser moves the focus to the body.
  useEffect(() => {
    // Both conditions are needed. The first leaves the focus alone if it wasn't in here, and the
    // second if the player has already moved it to another element.
    if (isWithin.current && document.activeElement === document.body) {
      // Focuses the container, which accepts it through `tabIndex={-1}`. From there the next Tab
      // press reaches the new button. `preventScroll` keeps the page from jumping.
      element.current?.focus({ preventScroll: true })
    }
  })
  const note = ({ type }: FocusEvent) => {
    // React's focus and blur events bubble, so the container hears those of its buttons. Moving
    // between two buttons inside sends blur and then focus, which ends with true.
    isWithin.current = type === 'focus'
  }
  return [element, note]
}

function KindSuffix({ shop, tab, ware }: { shop: Shop; tab: ShopTab; ware: Ware | undefined }) {
  const { tr } = useI18n()
  // Owned relics out of all relics: 3 of 12 would read ` · 3/12`.
  if (tab === 'relics') return ` · ${shop.possessions.wallet.relics.length}/${relicTable.length}`
  // Other tabs show the tier. Accessories go without one, and so does a look that isn't for sale.
  return ware && tab !== 'acc' ? ` · ${tr(SHOP_TIERS[ware.tier])}` : null
}
