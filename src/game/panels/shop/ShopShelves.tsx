import { memo, useDeferredValue } from 'react'
import { relicIcons } from '#game/art/paint/relicLook.ts'
import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import { moveFocusInGrid } from '#game/kit/moveFocusInGrid.ts'
import { ItemArt } from '#game/kit/previews/ItemArt.tsx'
import type { Tier } from '#game/model/catalog/prices.ts'
import { activeRelics } from '#game/model/wallet/gemWallet.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { useInView } from '#shell/useInView.ts'
import { SeasonHeader } from './SeasonHeader.tsx'
import { ShopTile } from './ShopTile.tsx'
import type { Shop } from './useShop.ts'
import {
  listedWares,
  ownedIds,
  SHOP_TAB_LABELS,
  SHOP_TIERS,
  type Shelf,
  type ShopTab,
  shelvesOf,
} from './wares.ts'

const relicNote = trilingual(
  'Relíquias atuam só no Roguelike. Partidas com relíquias ativas não contam para o ranking.',
  'Relics work in Roguelike only. Runs with active relics do not count for the ranking.',
  'Las reliquias solo actúan en Roguelike. Las partidas con reliquias activas no cuentan para el ranking.',
)

interface ShopShelvesProps {
  shop: Shop
  tab: ShopTab
  /** Whether to render all shelves immediately, instead of starting with the first few. */
  rendersAll: boolean
}

const initialShelfCount = 4

/**
 * Everything in a tab that the player owns or could buy today. Set `key` to the tab, so that a newly opened tab appears
 * sooner: it renders its first shelves before the rest.
 */
export function ShopShelves({ shop, tab, rendersAll }: ShopShelvesProps) {
  const { tr } = useI18n()
  const shown = useDeferredValue(Number.POSITIVE_INFINITY, rendersAll ? undefined : initialShelfCount)
  const { possessions, worn, choices, choose } = shop
  const owned = new Set(ownedIds(tab, possessions))
  const inUse = {
    skins: [worn.skin],
    colors: [worn.color],
    acc: [worn.acc],
    trails: [worn.trail],
    relics: activeRelics(possessions.wallet),
  }[tab]
  const wares = listedWares(tab, possessions)
  const shelves: readonly Shelf[] = tab === 'relics' ? [{ wares }] : shelvesOf(wares)
  const listed = shelves.flatMap((shelf) => shelf.wares)
  const stop = (listed.find(({ id }) => id === choices[tab]) ?? listed[0])?.id
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset belongs to a form
    <div role="group" aria-label={tr(SHOP_TAB_LABELS[tab])} onKeyDown={moveFocusInGrid}>
      {tab === 'relics' && <p className="zorbo-relic-note">{tr(relicNote)}</p>}
      {shelves.slice(0, shown).map(({ season, tier, wares }) => (
        <section key={season ?? tier ?? tab} data-season={season}>
          {season ? <SeasonHeader id={season} /> : tier && <h3>{tr(SHOP_TIERS[tier])}</h3>}
          <div className="zorbo-shop-shelf">
            {wares.map(({ id, name, tier }) => (
              <WareTile
                key={id}
                tab={tab}
                id={id}
                label={tr(name)}
                tier={tier}
                selected={choices[tab] === id}
                tabIndex={id === stop ? 0 : -1}
                owned={owned.has(id)}
                equipped={inUse.includes(id)}
                onChoose={choose}
              />
            ))}
          </div>
        </section>
      ))}
    </div>
  )
}

interface WareTileProps {
  tab: ShopTab
  id: string
  label: string
  tier: Tier
  selected: boolean
  owned: boolean
  equipped: boolean
  tabIndex: 0 | -1
  onChoose: (tab: ShopTab, id: string) => void
}

/** Memoised, because there are dozens of tiles. */
const WareTile = memo(function WareTile({ tab, id, onChoose, ...tile }: WareTileProps) {
  // Draws the picture only once the tile is visible, because drawing dozens of pictures would slow the shop down.
  const [place, isSeen] = useInView<HTMLSpanElement>()
  return (
    <ShopTile {...tile} onClick={() => onChoose(tab, id)}>
      <span ref={place} className="zorbo-shop-art">
        {isSeen && <WareArt tab={tab} id={id} isStill={!tile.selected} />}
      </span>
    </ShopTile>
  )
})

/** In CSS pixels. Larger than the tile, which cuts off the empty space around the hero. */
const heroSize = 104

function WareArt({ tab, id, isStill }: { tab: ShopTab; id: string; isStill: boolean }) {
  if (tab === 'relics') return <CurrencyIcon id={relicIcons.get(id) ?? 'ruby'} size={38} still={isStill} />
  if (tab === 'skins') return <ZorboAvatar skin={id} fur={null} size={heroSize} framed still={isStill} lazy />
  if (tab === 'colors') return <ZorboAvatar skin={null} fur={id} size={heroSize} framed still lazy />
  return <ItemArt id={id} size={80} still={isStill} lazy />
}
