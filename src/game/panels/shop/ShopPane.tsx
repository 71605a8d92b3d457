import { type FocusEvent, type ReactNode, type RefObject, useEffect, useRef } from 'react'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { canAfford } from '#game/model/shop/purchases.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { FullSetLine } from '#game/panels/wardrobe/FullSetLine.tsx'
import { WearSetBadge } from '#game/panels/wardrobe/WearSetBadge.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { CostLabel, MissingCostLabel } from './CostLabel.tsx'
import type { Shop } from './useShop.ts'
import { findWare, ownedIds, SHOP_TIERS, type ShopTab, type Ware } from './wares.ts'

const wear = trilingual('Vestir', 'Wear', 'Vestir')
const use = trilingual('Usar', 'Use', 'Usar')
const inUse = trilingual('Em uso', 'In use', 'En uso')

const texts = {
  buy: trilingual('Comprar', 'Buy', 'Comprar'),
  confirm: trilingual('Confirmar?', 'Confirm?', '¿Confirmar?'),
  cancel: trilingual('Cancelar', 'Cancel', 'Cancelar'),
  remove: trilingual('Tirar', 'Remove', 'Quitar'),
  store: trilingual('Guardar', 'Store', 'Guardar'),
  stored: trilingual('Guardada', 'Stored', 'Guardada'),
  originalLook: trilingual('Visual original', 'Original look', 'Aspecto original'),
}

interface PaneTexts {
  kind: LocalizedString
  /** The name of the hero's own look. */
  original: LocalizedString
  wear: LocalizedString
  worn: LocalizedString
}

const panes: Readonly<Record<ShopTab, PaneTexts>> = {
  skins: {
    kind: trilingual('Roupa', 'Outfit', 'Traje'),
    original: trilingual('Original', 'Original', 'Original'),
    wear,
    worn: trilingual('Vestindo agora', 'Wearing now', 'Usando ahora'),
  },
  colors: {
    kind: trilingual('Cor', 'Color', 'Color'),
    original: trilingual('Creme Natural', 'Natural Cream', 'Crema Natural'),
    wear: use,
    worn: inUse,
  },
  trails: {
    kind: trilingual('Rastro', 'Trail', 'Estela'),
    original: trilingual('Rastro padrão', 'Default trail', 'Estela original'),
    wear: use,
    worn: inUse,
  },
  acc: {
    kind: trilingual('Acessório', 'Accessory', 'Accesorio'),
    original: trilingual('Sem acessório', 'No accessory', 'Sin accesorio'),
    wear,
    worn: inUse,
  },
  relics: {
    kind: trilingual('Relíquia', 'Relic', 'Reliquia'),
    original: trilingual('', '', ''),
    wear: use,
    worn: inUse,
  },
}

/** What is chosen in a tab: what it is and does, what it costs, and the button that buys it or puts it on. */
export function ShopPane({ shop, tab }: { shop: Shop; tab: ShopTab }) {
  const { tr } = useI18n()
  const [action, noteFocus] = useLastingFocus<HTMLDivElement>()
  const id = shop.choices[tab]
  const ware = findWare(tab, id)
  if (tab === 'relics' && !ware) return null
  const { wardrobe, wallet } = shop.possessions
  const isOwned = !ware || ownedIds(tab, shop.possessions).includes(ware.id)
  const isAffordable = !ware || canAfford(ware.cost, wallet, wardrobe.coins)
  return (
    <div className="zorbo-ware">
      <div className="zorbo-ware-kind">
        <p>
          {tr(panes[tab].kind)}
          <KindDetail shop={shop} tab={tab} ware={ware} />
        </p>
        {id && tab !== 'relics' && <WearSetBadge id={id} equipped={shop.worn} onWear={shop.showWorn} />}
      </div>
      <div className="zorbo-ware-text">
        <h3>{tr(ware?.name ?? panes[tab].original)}</h3>
        {ware?.desc && <p>{tr(ware.desc)}</p>}
        {ware?.perks && (
          <p>
            <GoalIcon kind={ware.tier === 'legend' ? 'star' : 'bolt'} size={11} />{' '}
            {ware.perks.map(tr).join(' · ')}
          </p>
        )}
        {id && <FullSetLine id={id} />}
      </div>
      <p data-short={!isOwned && !isAffordable} className="zorbo-ware-price">
        {ware && !isOwned ? (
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
        onFocus={noteFocus}
        onBlur={noteFocus}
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

/** Takes over the focus of a button that gives way to another one, so that the keyboard goes on from here. */
function useLastingFocus<T extends HTMLElement>(): [RefObject<T | null>, (event: FocusEvent) => void] {
  const element = useRef<T>(null)
  const isWithin = useRef(false)
  useEffect(() => {
    if (isWithin.current && document.activeElement === document.body) {
      element.current?.focus({ preventScroll: true })
    }
  })
  const note = ({ type }: FocusEvent) => {
    isWithin.current = type === 'focus'
  }
  return [element, note]
}

function KindDetail({ shop, tab, ware }: { shop: Shop; tab: ShopTab; ware: Ware | undefined }) {
  const { tr } = useI18n()
  if (tab === 'relics') return ` · ${shop.possessions.wallet.relics.length}/${relicTable.length}`
  return ware && tab !== 'acc' ? ` · ${tr(SHOP_TIERS[ware.tier])}` : null
}

interface BuyButtonProps {
  shop: Shop
  tab: ShopTab
  ware: Ware
  isAffordable: boolean
}

function BuyButton({ shop, tab, ware, isAffordable }: BuyButtonProps) {
  const { tr } = useI18n()
  const { wardrobe, wallet } = shop.possessions
  const isArmed = shop.isArmed(tab)
  return (
    <>
      <button
        type="button"
        disabled={!isAffordable}
        className="zorbo-shop-button"
        data-armed={isArmed}
        // A key that is held down asks and confirms by itself.
        onKeyDown={(event) => event.repeat && event.preventDefault()}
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
          onClick={shop.disarm}
        >
          ✕
        </button>
      )}
    </>
  )
}

function WearAction({ shop, tab, id }: { shop: Shop; tab: ShopTab; id: string | null }): ReactNode {
  const { tr } = useI18n()
  const button = (label: LocalizedString, next: string | null) => (
    <button type="button" className="zorbo-shop-button" onClick={() => shop.wear(tab, next)}>
      {tr(label)}
    </button>
  )
  const { wardrobe, wallet } = shop.possessions
  if (tab === 'relics') {
    const isStored = wallet.stored.includes(id!)
    return (
      <>
        {button(isStored ? use : texts.store, id)}
        <span>{isStored ? tr(texts.stored) : `✓ ${tr(inUse)}`}</span>
      </>
    )
  }
  if (tab === 'acc') {
    if (id === null) return tr(texts.originalLook)
    return wardrobe.equipped === id ? button(texts.remove, null) : button(wear, id)
  }
  const worn = tab === 'skins' ? wallet.skin : tab === 'colors' ? wardrobe.color : wardrobe.trail
  return worn === id ? `✓ ${tr(panes[tab].worn)}` : button(panes[tab].wear, id)
}
