/*
 * Lays out the shop: the purse, the details of the selected piece, the tabs and the shelves, all
 * fed by the one state object from `useShop`. A tab change reaches the tab list at once, while
 * details and shelves follow the delayed `shown`, so that the old content can fade out first.
 * Selecting a piece changes the hero's look across the page, and unmounting puts the worn look
 * back. Tabs can also be changed with a swipe on the tab list.
 */
import { type ReactNode, type Touch, type TouchEvent, useEffect, useLayoutEffect, useRef } from 'react'
import { currencyNames } from '#game/kit/currencyNames.ts'
import { formatCount } from '#game/kit/formatCount.ts'
import { GamePanel } from '#game/kit/GameDialog.tsx'
import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { TabList, tabPanelProps } from '#game/kit/TabList.tsx'
import { fadeClass, useDelayedSwitch } from '#game/kit/useDelayedSwitch.ts'
import { setCurrentSkin } from '#game/model/catalog/skins.ts'
import { gemKinds } from '#game/model/cost.ts'
import { setCurrentFur } from '#game/model/furs/currentFur.ts'
import { getStars } from '#game/model/progress/records.ts'
import { useStored } from '#game/model/progress/useStored.ts'
import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import { wornSkin } from '#game/model/wallet/gemWallet.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { crmEvent } from '#shell/reporting/crm.ts'
import { ShopDetails } from './ShopDetails.tsx'
import { ShopShelves } from './ShopShelves.tsx'
import { useShop } from './useShop.ts'
import { type Possessions, SHOP_TAB_LABELS } from './wares.ts'
import './shop.css'

const texts = {
  name: trilingual('Loja', 'Shop', 'Tienda'),
  title: trilingual('LOJA', 'SHOP', 'TIENDA'),
  close: trilingual('Fechar loja', 'Close shop', 'Cerrar tienda'),
}

interface ShopDialogProps {
  onClose: () => void
  /** The season whose pieces are scrolled into view first. */
  focusSeason?: string | null
}

/** The shop, where players spend carrots, gems and stars. The hero tries on the selected piece. */
export function ShopDialog({ onClose, focusSeason = null }: ShopDialogProps) {
  const { tr } = useI18n()
  const shop = useShop()
  const [shown, isSwitching] = useDelayedSwitch(shop.tab)
  // A selected fur is tried on only in the fur tab. Elsewhere the hero keeps the fur that is worn.
  useLookPreview(shop.choices.skins, shown === 'colors' ? shop.choices.colors : shop.worn.color)
  const list = useRef<HTMLDivElement>(null)
  // Reports the first tab on opening, and later tabs once they are actually shown.
  useEffect(() => crmEvent('shop_view', { category: shown }), [shown])
  // The scrolling element stays the same across tabs and would keep its position. A layout effect
  // resets it before the new tab is painted.
  useLayoutEffect(() => {
    if (shown) list.current!.scrollTop = 0
  }, [shown])
  // Runs after the reset above, so the two don't fight over the position. The section must already
  // exist by then, which is why `rendersAll` is set whenever there is a season. The cleanup
  // cancels a frame that is still waiting when the tab changes or the shop closes.
  useEffect(() => {
    if (!focusSeason || !shown) return
    const frame = requestAnimationFrame(() => scrollToSeason(list.current, focusSeason))
    return () => cancelAnimationFrame(frame)
  }, [focusSeason, shown])
  return (
    <GamePanel
      title={tr(texts.title)}
      name={tr(texts.name)}
      icon={<GoalIcon kind="shop" size={16} />}
      closeLabel={tr(texts.close)}
      className="zorbo-shop-panel"
      onClose={onClose}
    >
      <div className="zorbo-shop">
        <Purse {...shop.possessions} />
        <ShopDetails shop={shop} tab={shown} className={fadeClass(isSwitching)} />
        <SwipeArea onSwipe={(way) => openAdjacentTab(shop, way)}>
          <TabList
            label={tr(texts.name)}
            tabs={shop.tabs.map((id) => ({ id, label: tr(SHOP_TAB_LABELS[id]) }))}
            selected={shop.tab}
            onSelect={shop.openTab}
            controls="zorbo-shop-shelves"
          />
        </SwipeArea>
        <div
          ref={list}
          {...tabPanelProps('zorbo-shop-shelves', shop.tab)}
          className={`zorbo-shop-shelves ${fadeClass(isSwitching)}`}
        >
          <ShopShelves key={shown} shop={shop} tab={shown} rendersAll={focusSeason !== null} />
        </div>
      </div>
    </GamePanel>
  )
}

/** Shows the hero in the selected outfit and fur everywhere on the page, until the shop closes. */
function useLookPreview(skin: string | null, fur: string | null): void {
  useLayoutEffect(() => setCurrentSkin(skin), [skin])
  useLayoutEffect(() => setCurrentFur(fur), [fur])
  // Kept apart from the two effects above, with no dependencies, so that its cleanup runs on
  // unmount and not between two selections.
  useLayoutEffect(
    () => () => {
      // Reads the worn look at the moment of closing, so pieces put on while the shop was open
      // stay on.
      setCurrentSkin(wornSkin())
      setCurrentFur(readWardrobe().color)
    },
    [],
  )
}

function openAdjacentTab({ tabs, tab, openTab }: ReturnType<typeof useShop>, way: 1 | -1): void {
  // Past either end the index finds nothing and the tab stays: from the first tab, back gives
  // index -1.
  const next = tabs[tabs.indexOf(tab) + way]
  if (next) openTab(next)
}

function scrollToSeason(list: HTMLElement | null, season: string): void {
  // Escaped, because the season comes from outside and goes into a selector. If this tab has no
  // such section, the list stays where it is.
  const section = list?.querySelector<HTMLElement>(`[data-season="${CSS.escape(season)}"]`)
  if (!list || !section) return
  const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches
  // Converts a position on the screen into one within the list. With the list at 200, unscrolled,
  // and the section at 500, the target is 300.
  const top = list.scrollTop + section.getBoundingClientRect().top - list.getBoundingClientRect().top
  list.scrollTo({ top, behavior: isStill ? 'instant' : 'smooth' })
}

/** Shows how much of each currency the player has. */
function Purse({ wardrobe, wallet }: Possessions) {
  const { tr } = useI18n()
  // Stars aren't part of the possessions passed in, so they are read from their own store.
  const stars = useStored(getStars)
  return (
    <ul className="zorbo-purse">
      <li title={tr(currencyNames.coins)}>
        <CurrencyIcon id="carrot" size={15} still />
        {formatCount(wardrobe.coins)}
      </li>
      {gemKinds.map((gem) => (
        <li key={gem} title={tr(currencyNames[gem])}>
          <CurrencyIcon id={gem} size={15} still />
          {wallet[gem]}
        </li>
      ))}
      <li title={tr(currencyNames.star)}>
        <GoalIcon kind="star" size={15} />
        {formatCount(stars)}
      </li>
    </ul>
  )
}

/** The shortest swipe, in pixels. */
const minSwipe = 60

/** Calls `onSwipe` after a horizontal swipe, with 1 for forward or -1 for back. */
function SwipeArea({ onSwipe, children }: { onSwipe: (way: 1 | -1) => void; children: ReactNode }) {
  // A ref is enough, since a touch in progress doesn't change what is rendered.
  const start = useRef<Touch | null>(null)
  const end = ({ changedTouches }: TouchEvent) => {
    const touch = changedTouches[0]
    if (!start.current || !touch) return
    const across = touch.clientX - start.current.clientX
    const down = touch.clientY - start.current.clientY
    // Cleared after use, so that lifting another finger doesn't count as a second swipe.
    start.current = null
    // Mostly vertical movement is left to scrolling: 100 across with 60 down is ignored, because
    // 1.8 × 60 = 108. Moving the finger to the left means forward.
    if (Math.abs(across) > Math.max(minSwipe, 1.8 * Math.abs(down))) onSwipe(across < 0 ? 1 : -1)
  }
  return (
    <div
      onTouchStart={({ touches }) => {
        start.current = touches[0] ?? null
      }}
      onTouchEnd={end}
      onTouchCancel={() => {
        // The browser cancels a touch when it takes over the gesture, for example to scroll. That
        // must not end as a swipe.
        start.current = null
      }}
    >
      {children}
    </div>
  )
}
