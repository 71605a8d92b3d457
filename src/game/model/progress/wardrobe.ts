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

/** The player's carrots, and everything to wear except outfits. */
export interface Wardrobe {
  /** Carrots. */
  coins: number
  owned: string[]
  /** The accessory, the trail and the fur that are worn. */
  equipped: string | null
  trail: string | null
  color: string | null
}

/** Every player owns these. */
export const STARTER_ITEMS: readonly string[] = ['bow_blue', 'bowtie_green', 'trail_dust', 'fur_caramel']

/** Returns the wardrobe for changing it, after paying any refund that is due. */
export function getWardrobe(): Wardrobe {
  payRefunds()
  return readWardrobe()
}

/**
 * Refunds withdrawn items. Called when the game opens, when another copy of the progress was adopted, and before every
 * change to a purse.
 */
export function payRefunds(): void {
  if (applyLegacyRefund(isItch())) mirrorWardrobe(readWardrobe())
}

/**
 * Returns the wardrobe as stored, without changing anything. Also use it if you have already read the wallet and will
 * store it: a refund paid in between would go into the stored wallet and be overwritten.
 */
export function readWardrobe(): Wardrobe {
  return normalizeWardrobe(localStore.readJson(wardrobeKey))
}

export function saveWardrobe(wardrobe: Readonly<Wardrobe>): void {
  if (localStore.writeJson(wardrobeKey, wardrobeToStore(wardrobe))) notifyLocalProgress()
  // The mirror may still accept what local storage refused.
  mirrorWardrobe(wardrobe)
}

export function mirrorWardrobe(wardrobe: Readonly<Wardrobe>): void {
  afterCommit(() => void writeMirror(wardrobeToStore(wardrobe)))
}

/** Returns the wardrobe as it is written, including withdrawn items that have not been refunded yet. */
function wardrobeToStore(wardrobe: Readonly<Wardrobe>): Wardrobe {
  const normal = normalizeWardrobe(wardrobe)
  return { ...normal, owned: [...normal.owned, ...itemsAwaitingRefund(wardrobeKey)] }
}

export function addCoins(coins: number): void {
  if (!(coins > 0)) return
  const wardrobe = getWardrobe()
  saveWardrobe({ ...wardrobe, coins: wardrobe.coins + coins })
}

/** Puts on an accessory. Leaves the slot empty if it isn't owned or is of another kind, as do the functions below. */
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
 * Asks the browser to keep the site's data, and restores a lost wardrobe from its mirror. Call it before anything else
 * reads the wardrobe: the first read may pay a refund, and store a wardrobe that holds nothing else.
 */
export async function protectWardrobe(): Promise<Wardrobe> {
  void askToKeepData()
  const mirrored = await readMirror()
  // An unreadable value counts as lost, too.
  const isLost = !isRecord(localStore.readJson(wardrobeKey))
  if (isLost && isRecord(mirrored)) return restoreWardrobe(mirrored)
  const wardrobe = getWardrobe()
  if (!isLost) mirrorWardrobe(wardrobe)
  return wardrobe
}

function restoreWardrobe(mirrored: object): Wardrobe {
  // Stored unchanged: it may list withdrawn items, which the next read refunds.
  if (!localStore.writeJson(wardrobeKey, mirrored)) return normalizeWardrobe(mirrored)
  const wardrobe = getWardrobe()
  saveWardrobe(wardrobe)
  return wardrobe
}

/**
 * Runs in the background. Skips Firefox, which would ask the player: the question would cover the game as it opens, and
 * the mouse couldn't be captured until it was answered.
 */
async function askToKeepData(): Promise<void> {
  try {
    if (!navigator.userAgent.includes('Firefox')) await navigator.storage.persist()
  } catch {
    // Not every browser supports this.
  }
}

/** Drops unknown items, takes off what isn't owned, and moves a worn trail to its own slot. */
export function normalizeWardrobe(raw: unknown): Wardrobe {
  const { coins, ...stored } = asRecord(raw)
  const known = asList(stored.owned).filter(isKnownItem)
  const owned = [...new Set([...known, ...STARTER_ITEMS])]
  const ownedId = (id: unknown) => owned.find((item) => item === id) ?? null

  const worn = ownedId(stored.equipped)
  const trail = ownedId(stored.trail)
  const color = ownedId(stored.color)
  return {
    coins: wholeNumber(coins, 0, maxBalance.coins),
    owned,
    equipped: isTrailId(worn) || isFurId(worn) ? null : worn,
    trail: isTrailId(trail) ? trail : isTrailId(worn) ? worn : null,
    color: isFurId(color) ? color : null,
  }
}

/** Operators' creations are known even before their catalog is loaded, and after they were removed from it. */
function isKnownItem(id: unknown): id is string {
  return typeof id === 'string' && (isCustomCreationId(id) || catalogItem(id) !== null)
}
