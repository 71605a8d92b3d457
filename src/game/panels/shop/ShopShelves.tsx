import { memo } from 'react'
import { relicIcons } from '#game/art/paint/relicLook.ts'
import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import { ItemArt } from '#game/kit/previews/ItemArt.tsx'
import type { Tier } from '#game/model/catalog/prices.ts'
import { activeRelics } from '#game/model/wallet/gemWallet.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { SeasonHeader } from './SeasonHeader.tsx'
import { ShopTile } from './ShopTile.tsx'
import type { Shop } from './useShop.ts'
import { listedWares, ownedIds, SHOP_TIERS, type ShopTab, shelvesOf, type Ware } from './wares.ts'

const relicNote = trilingual(
  'Relíquias atuam só no Roguelike. Partidas com relíquias ativas não contam para o ranking.',
  'Relics work in Roguelike only. Runs with active relics do not count for the ranking.',
  'Las reliquias solo actúan en Roguelike. Las partidas con reliquias activas no cuentan para el ranking.',
)

/** Everything of a tab that the player has or could buy today. */
export function ShopShelves({ shop, tab }: { shop: Shop; tab: ShopTab }) {
  const { tr } = useI18n()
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
  const tiles = (wares: readonly Ware[]) => (
    <div className="zorbo-shop-shelf">
      {wares.map(({ id, name, tier }) => (
        <WareTile
          key={id}
          tab={tab}
          id={id}
          label={tr(name)}
          tier={tier}
          selected={choices[tab] === id}
          owned={owned.has(id)}
          equipped={inUse.includes(id)}
          onChoose={choose}
        />
      ))}
    </div>
  )
  if (tab === 'relics') {
    return (
      <>
        <p className="zorbo-relic-note">{tr(relicNote)}</p>
        {tiles(wares)}
      </>
    )
  }
  return shelvesOf(wares).map((shelf) => (
    <section key={shelf.season ?? shelf.tier} data-season={shelf.season}>
      {shelf.season ? <SeasonHeader id={shelf.season} /> : <h3>{tr(SHOP_TIERS[shelf.tier!])}</h3>}
      {tiles(shelf.wares)}
    </section>
  ))
}

interface WareTileProps {
  tab: ShopTab
  id: string
  label: string
  tier: Tier
  selected: boolean
  owned: boolean
  equipped: boolean
  onChoose: (tab: ShopTab, id: string) => void
}

/** Drawn anew only when something about it changes: there are dozens of them. */
const WareTile = memo(function WareTile({ tab, id, onChoose, ...tile }: WareTileProps) {
  return (
    <ShopTile {...tile} onClick={() => onChoose(tab, id)}>
      <WareArt tab={tab} id={id} isStill={!tile.selected} />
    </ShopTile>
  )
})

/** Larger than its tile, which cuts off the air around him. In CSS pixels. */
const heroSize = 104

function WareArt({ tab, id, isStill }: { tab: ShopTab; id: string; isStill: boolean }) {
  if (tab === 'relics') return <CurrencyIcon id={relicIcons.get(id) ?? 'ruby'} size={38} still={isStill} />
  if (tab === 'skins') return <ZorboAvatar skin={id} fur={null} size={heroSize} framed still={isStill} lazy />
  if (tab === 'colors') return <ZorboAvatar skin={null} fur={id} size={heroSize} framed still lazy />
  return <ItemArt id={id} size={80} still={isStill} lazy />
}
