import { notifyLocalProgress } from '#game/model/announce.ts'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import { isCustomCreationId, isFurId, isTrailId } from '#game/model/catalog/itemIds.ts'
import { maxBalance } from '#game/model/cost.ts'
import { setCurrentFur } from '#game/model/furs/currentFur.ts'
import { asList, asRecord, isRecord, wholeNumber } from '#game/model/rawData.ts'
import { isItch } from '#shell/channel.ts'
import { afterCommit, localStore } from '#shell/storage.ts'
import { wardrobeKey } from './keys.ts'
import { applyLegacyRefund, itemsAwaitingRefund } from './legacyRefund.ts'
import { readMirror, writeMirror } from './wardrobeMirror.ts'

/** The player's carrots, and all their wearable items except outfits. */
export interface Wardrobe {
  /** Carrots. */
  coins: number
  owned: string[]
  /** The accessory being worn. `trail` and `color` are the trail and the fur. */
  equipped: string | null
  trail: string | null
  color: string | null
}

/** Items that every player owns from the start. */
export const STARTER_ITEMS: readonly string[] = ['bow_blue', 'bowtie_green', 'trail_dust', 'fur_caramel']

/** Pays any refund that is due, then returns the wardrobe. Call it before changing the wardrobe. */
export function getWardrobe(): Wardrobe {
  payRefunds()
  return readWardrobe()
}

/**
 * Refunds withdrawn items. Called when the game opens, after adopting another copy of the progress, and before every
 * change to a balance.
 */
export function payRefunds(): void {
  if (applyLegacyRefund(isItch())) mirrorWardrobe(readWardrobe())
}

/**
 * Returns the wardrobe as stored, without paying refunds. Use it after reading a wallet that you will save: a refund
 * paid in between would be overwritten.
 */
export function readWardrobe(): Wardrobe {
  return normalizeWardrobe(localStore.readJson(wardrobeKey))
}

export function saveWardrobe(wardrobe: Readonly<Wardrobe>): void {
  if (localStore.writeJson(wardrobeKey, wardrobeToStore(wardrobe))) notifyLocalProgress()
  // Update the mirror even if local storage refused the value.
  mirrorWardrobe(wardrobe)
}

export function mirrorWardrobe(wardrobe: Readonly<Wardrobe>): void {
  afterCommit(() => void writeMirror(wardrobeToStore(wardrobe)))
}

/** Returns the wardrobe in its stored form, which also lists withdrawn items that haven't been refunded yet. */
function wardrobeToStore(wardrobe: Readonly<Wardrobe>): Wardrobe {
  const normal = normalizeWardrobe(wardrobe)
  return { ...normal, owned: [...normal.owned, ...itemsAwaitingRefund(wardrobeKey)] }
}

export function addCoins(coins: number): void {
  if (!(coins > 0)) return
  const wardrobe = getWardrobe()
  saveWardrobe({ ...wardrobe, coins: wardrobe.coins + coins })
}

/**
 * Puts on an accessory. Leaves the slot empty if the player doesn't own the item or it belongs in another slot.
 * `equipTrail` and `equipColor` do the same for their slots.
 */
export function equipItem(id: string | null): void {
  saveWardrobe({ ...getWardrobe(), equipped: id })
}

export function equipTrail(id: string | null): void {
  saveWardrobe({ ...getWardrobe(), trail: id })
}

export function equipColor(id: string | null): void {
  saveWardrobe({ ...getWardrobe(), color: id })
  setCurrentFur(getWardrobe().color)
}

/**
 * Asks the browser not to delete the site's data, and restores a lost wardrobe from its mirror. Call it before anything
 * else reads the wardrobe: reading it may pay a refund, which would store a new wardrobe in place of the lost one.
 */
export async function protectWardrobe(): Promise<Wardrobe> {
  void requestPersistentStorage()
  const mirrored = await readMirror()
  // An unreadable wardrobe also counts as lost.
  const isLost = !isRecord(localStore.readJson(wardrobeKey))
  if (isLost && isRecord(mirrored)) return restoreWardrobe(mirrored)
  const wardrobe = getWardrobe()
  if (!isLost) mirrorWardrobe(wardrobe)
  return wardrobe
}

function restoreWardrobe(mirrored: object): Wardrobe {
  // Store the copy unchanged: it may list withdrawn items, which `getWardrobe` refunds.
  if (!localStore.writeJson(wardrobeKey, mirrored)) return normalizeWardrobe(mirrored)
  const wardrobe = getWardrobe()
  saveWardrobe(wardrobe)
  return wardrobe
}

/**
 * Asks the browser not to delete the site's data. Skips Firefox, whose permission prompt would cover the game and
 * prevent capturing the mouse.
 */
async function requestPersistentStorage(): Promise<void> {
  try {
    if (!navigator.userAgent.includes('Firefox')) await navigator.storage.persist()
  } catch {
    // Ignored: not every browser supports persistent storage.
  }
}

/** Removes unknown items, takes off items that the player doesn't own, and moves a worn trail to its own slot. */
export function normalizeWardrobe(raw: unknown): Wardrobe {
  const { coins, ...stored } = asRecord(raw)
  const known = asList(stored.owned).filter(isKnownItem)
  const owned = [...new Set([...known, ...STARTER_ITEMS])]
  const ownedId = (id: unknown) => owned.find((item) => item === id) ?? null

  const worn = ownedId(stored.equipped)
  const trail = ownedId(stored.trail)
  const color = ownedId(stored.color)
  return {
    coins: wholeNumber(coins, maxBalance.coins),
    owned,
    equipped: isTrailId(worn) || isFurId(worn) ? null : worn,
    trail: isTrailId(trail) ? trail : isTrailId(worn) ? worn : null,
    color: isFurId(color) ? color : null,
  }
}

/**
 * Returns whether an item exists. Accepts all ids of operators' creations, because their catalog may not be loaded yet,
 * or no longer contain them.
 */
function isKnownItem(id: unknown): id is string {
  return typeof id === 'string' && (isCustomCreationId(id) || catalogItem(id) !== null)
}
