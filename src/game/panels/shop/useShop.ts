import { useCallback, useState } from 'react'
import { afterCloudCheck } from '#game/account/cloud/afterCloudCheck.ts'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { celebrate } from '#game/kit/celebrate.ts'
import { useRerender } from '#game/kit/useRerender.ts'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import { useLiveConfig } from '#game/model/live/useLiveConfig.ts'
import { equipWardrobeItem, storeAllPieces } from '#game/model/look/wardrobeItems.ts'
import { type WornLook, wornLook } from '#game/model/look/wornLook.ts'
import { useStored } from '#game/model/progress/useStored.ts'
import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import { isOffered } from '#game/model/shop/offers.ts'
import { buyRelic, buySkin, buyWardrobeItem } from '#game/model/shop/purchases.ts'
import { readGemWallet } from '#game/model/wallet/gemWallet.ts'
import {
  categoryOfTab,
  findWare,
  listedWares,
  ownedIds,
  type Possessions,
  type ShopTab,
  shopTabs,
  visibleTabs,
} from './wares.ts'

/** The piece selected in each tab. Null stands for the hero's natural look. */
export type Choices = Readonly<Record<ShopTab, string | null>>

/** How often to render again, since an event may end while the shop is open. */
const redrawMs = 30_000

export type Shop = ReturnType<typeof useShop>

/** The state of the shop, and everything that the player can do in it. */
export function useShop() {
  useLiveConfig()
  useRerender(redrawMs)
  const possessions = { wardrobe: useStored(readWardrobe), wallet: useStored(readGemWallet) }
  const worn = useStored(wornLook)
  const [tab, setTab] = useState<ShopTab>('skins')
  const [choices, setChoices] = useState(() => choicesOf(wornLook(), possessions))
  /** The piece that awaits confirmation, and its price: see `getOfferKey`. */
  const [pending, setPending] = useState<string | null>(null)
  const [isRefused, setIsRefused] = useState(false)
  const [isPaying, setIsPaying] = useState(false)

  const tabs = visibleTabs(possessions)
  if (!tabs.includes(tab)) setTab(tabs[0]!)
  const kept = replaceWithdrawn(choices, possessions)
  if (kept !== choices) setChoices(kept)
  // Cancel the confirmation if the piece or its price has changed since the player was asked.
  if (pending && pending !== getOfferKey(tab, choices[tab])) setPending(null)

  /** Cancels a purchase that is awaiting confirmation. Called by every other action. */
  const disarm = useCallback(() => {
    setPending(null)
    setIsRefused(false)
  }, [])
  const choose = useCallback(
    (tab: ShopTab, id: string | null) => {
      disarm()
      setChoices((before) => ({ ...before, [tab]: id }))
    },
    [disarm],
  )
  const selectWornItems = () => {
    disarm()
    setChoices((before) => ({ ...choicesOf(wornLook(), possessions), relics: before.relics }))
  }

  return {
    tabs,
    tab,
    choices,
    worn,
    possessions,
    choose,
    selectWornItems,
    openTab(next: ShopTab) {
      disarm()
      setTab(next)
    },
    /** Whether the shop has asked for confirmation. */
    isArmed: pending !== null,
    /** Whether the last purchase couldn't be stored. Nothing was paid in that case. */
    isRefused,
    /** Whether a confirmed purchase is waiting for the cloud check. */
    isPaying,

    /** The first press asks for confirmation, the second one buys. */
    pressBuy(tab: ShopTab) {
      const id = choices[tab]
      if (isPaying || id === null) return
      if (!pending) {
        setIsRefused(false)
        setPending(getOfferKey(tab, id))
        return
      }
      setPending(null)
      setIsPaying(true)
      afterCloudCheck(id, () => {
        setIsPaying(false)
        // Operators may have changed the price or withdrawn the piece since the first press.
        if (getOfferKey(tab, id) !== pending) return
        // If the player already owns the piece, that is no error: they may have bought it on another device.
        if (!buy[tab](id)) return setIsRefused(!isOwned(tab, id))
        celebrate('buy')
      })
    },

    /** Cancels the purchase that awaits confirmation. */
    cancelPurchase: disarm,

    /**
     * Puts on the piece, or takes off the worn one if `id` is null. A relic that is already in use is put away instead.
     */
    wear(tab: ShopTab, id: string | null) {
      disarm()
      if (equipWardrobeItem(categoryOfTab[tab], id)) audioEngine.sfx('ui')
    },
    takeOff(tab: ShopTab) {
      if (equipWardrobeItem(categoryOfTab[tab], null)) audioEngine.sfx('ui')
      choose(tab, null)
    },
    storeAll() {
      if (!storeAllPieces()) return
      audioEngine.sfx('ui')
      selectWornItems()
    },
  }
}

/** Returns the piece and its price as a string, to detect changes. Null if it isn't on sale. */
function getOfferKey(tab: ShopTab, id: string | null): string | null {
  const ware = findWare(tab, id)
  return ware && isOffered(ware) ? JSON.stringify([ware.id, ware.cost]) : null
}

const buy: Readonly<Record<ShopTab, (id: string) => boolean>> = {
  skins: buySkin,
  colors: buyItem,
  acc: buyItem,
  trails: buyItem,
  relics: buyRelic,
}

function buyItem(id: string): boolean {
  const item = catalogItem(id)
  return item !== null && buyWardrobeItem(item)
}

function isOwned(tab: ShopTab, id: string): boolean {
  return ownedIds(tab, { wardrobe: readWardrobe(), wallet: readGemWallet() }).includes(id)
}

/** Returns a selection: what the player wears, and the first relic. */
function choicesOf({ skin, color, acc, trail }: WornLook, possessions: Possessions): Choices {
  const relics = listedWares('relics', possessions)[0]?.id ?? null
  return { skins: skin, colors: color, acc, trails: trail, relics }
}

/** If a selected piece is no longer available, selects what the player wears instead. */
function replaceWithdrawn(choices: Choices, possessions: Possessions): Choices {
  const isAvailable = (tab: ShopTab, id: string | null) =>
    id === null || ownedIds(tab, possessions).includes(id) || getOfferKey(tab, id) !== null
  const withdrawn = shopTabs.filter((tab) => !isAvailable(tab, choices[tab]))
  if (withdrawn.length === 0) return choices
  const worn = choicesOf(wornLook(), possessions)
  const replacementFor = (tab: ShopTab) => (isAvailable(tab, worn[tab]) ? worn[tab] : null)
  return { ...choices, ...Object.fromEntries(withdrawn.map((tab) => [tab, replacementFor(tab)])) }
}
