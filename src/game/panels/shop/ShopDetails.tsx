/*
 * Lays out the details area of the shop: a preview of the selected piece that can be pressed to
 * enlarge it, buttons for taking things off, and a pane for the piece itself. The shop object
 * supplies the selection and the possessions, from which one look is derived for both the small
 * and the enlarged preview. The only state kept here is whether the enlarged one is open.
 */
import { useState } from 'react'
import { EnlargedPreview } from '#game/kit/previews/EnlargedPreview.tsx'
import { isWearingPieces, isWornItem } from '#game/model/look/wardrobeItems.ts'
import { useStored } from '#game/model/progress/useStored.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { PreviewCanvas } from './PreviewCanvas.tsx'
import { previewedLook } from './previewedLook.ts'
import { ShopPane } from './ShopPane.tsx'
import { shopDetailsId } from './ShopTile.tsx'
import type { Shop } from './useShop.ts'
import { categoryOfTab, type ShopTab } from './wares.ts'

const texts = {
  name: trilingual('Item selecionado', 'Selected item', 'Ítem seleccionado'),
  enlarge: trilingual(
    'Toque no coelho para ampliar',
    'Tap the zorbo to enlarge',
    'Toca el conejo para ampliar',
  ),
  storeAll: trilingual('Guardar tudo', 'Store all', 'Guardar todo'),
}

/**
 * Has no entry for relics, and `TakeOffButtons` excludes that tab in its props. A tab added to
 * `ShopTab` needs a text here, or the lookup won't compile.
 */
const resetTexts = {
  skins: trilingual('Tirar roupa', 'Remove outfit', 'Quitar traje'),
  trails: trilingual('Tirar rastro', 'Remove trail', 'Quitar estela'),
  colors: trilingual('Cor original', 'Original color', 'Color original'),
  acc: trilingual('Tirar item', 'Remove item', 'Quitar ítem'),
}

/** Shows the selected piece on the hero, next to its description and price. */
export function ShopDetails({ shop, tab, className }: { shop: Shop; tab: ShopTab; className: string }) {
  const { tr } = useI18n()
  const { choices, worn, possessions } = shop
  const [isEnlarged, setIsEnlarged] = useState(false)
  // Derived anew on each render, so it follows the selection, the worn pieces and the tab without
  // any syncing.
  const look = previewedLook(tab, choices, worn, possessions)
  // The colors tab shows a still avatar without a skin, so that no outfit hides the fur. The
  // enlarged preview gets a trail only on the trails tab, even if the look has one elsewhere.
  return (
    <section id={shopDetailsId} aria-label={tr(texts.name)} className={`zorbo-shop-details ${className}`}>
      <div className="zorbo-shop-preview">
        <button
          type="button"
          title={tr(texts.enlarge)}
          aria-label={tr(texts.enlarge)}
          onClick={() => setIsEnlarged(true)}
        >
          {tab === 'colors' ? (
            <ZorboAvatar skin={null} fur={look.fur} size={90} framed />
          ) : (
            <PreviewCanvas look={look} />
          )}
        </button>
        {tab !== 'relics' && <TakeOffButtons shop={shop} tab={tab} />}
      </div>
      <ShopPane shop={shop} tab={tab} />
      {isEnlarged && (
        <EnlargedPreview
          look={look}
          trail={tab === 'trails' ? look.trail : null}
          onClose={() => setIsEnlarged(false)}
        />
      )}
    </section>
  )
}

/**
 * The first button affects just the current tab and is disabled only if nothing is selected there
 * and nothing of that category is worn. Selecting a piece that isn't worn therefore enables it,
 * and pressing it can end a mere try-on. The second covers the worn pieces together.
 */
function TakeOffButtons({ shop, tab }: { shop: Shop; tab: Exclude<ShopTab, 'relics'> }) {
  const { tr } = useI18n()
  // Read through `useStored`, so the button for storing the lot disappears once nothing is worn
  // any more.
  const isDressed = useStored(isWearingPieces)
  return (
    <>
      <button
        type="button"
        disabled={shop.choices[tab] === null && isWornItem(categoryOfTab[tab], null)}
        onClick={() => shop.takeOff(tab)}
      >
        {tr(resetTexts[tab])}
      </button>
      {isDressed && (
        <button type="button" onClick={shop.storeAll}>
          {tr(texts.storeAll)}
        </button>
      )}
    </>
  )
}
