import { notifyLocalProgress } from '#game/model/announce.ts'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import { isCustomCreationId, isFurId, isTrailId } from '#game/model/catalog/itemIds.ts'
import { maxBalance } from '#game/model/cost.ts'
import { setCurrentFur } from '#game/model/furs/currentFur.ts'
import { asList, asRecord, isRecord, wholeNumber } from '#game/model/rawData.ts'
import { isItch } from '#shell/channel.ts'
import { localStore, onceStored } from '#shell/storage.ts'
import { wardrobeKey } from './keys.ts'
import { applyLegacyRefund, itemsAwaitingRefund } from './legacyRefund.ts'
import { readMirror, writeMirror } from './wardrobeMirror.ts'

/** The player's carrots and everything to wear but the outfits. */
export interface Wardrobe {
  /** Carrots. */
  coins: number
  owned: string[]
  /** What is worn: an accessory, a trail and a fur. */
  equipped: string | null
  trail: string | null
  color: string | null
}

/** Every player owns these. */
export const STARTER_ITEMS: readonly string[] = ['bow_blue', 'bowtie_green', 'trail_dust', 'fur_caramel']

/** The wardrobe for those who change it: with what is owed for withdrawn items. */
export function getWardrobe(): Wardrobe {
  payRefunds()
  return readWardrobe()
}

/**
 * Pays for withdrawn items: as the game opens, when another copy of the progress was adopted, and before every change of
 * a purse.
 */
export function payRefunds(): void {
  if (applyLegacyRefund(isItch())) mirrorWardrobe(readWardrobe())
}

/**
 * The wardrobe as it is kept. Reading changes nothing. It is also for those who hold the wallet already and will store
 * it: a refund that succeeds only now would pay into the stored wallet, and be lost with it.
 */
export function readWardrobe(): Wardrobe {
  return normalizeWardrobe(localStore.readJson(wardrobeKey))
}

export function saveWardrobe(wardrobe: Readonly<Wardrobe>): void {
  if (localStore.writeJson(wardrobeKey, wardrobeToStore(wardrobe))) notifyLocalProgress()
  // It may still take what local storage refused.
  mirrorWardrobe(wardrobe)
}

export function mirrorWardrobe(wardrobe: Readonly<Wardrobe>): void {
  onceStored(() => void writeMirror(wardrobeToStore(wardrobe)))
}

/** The wardrobe as it is written: with the withdrawn items that are not paid for yet. */
function wardrobeToStore(wardrobe: Readonly<Wardrobe>): Wardrobe {
  const normal = normalizeWardrobe(wardrobe)
  return { ...normal, owned: [...normal.owned, ...itemsAwaitingRefund(wardrobeKey)] }
}

export function addCoins(coins: number): void {
  if (!(coins > 0)) return
  const wardrobe = getWardrobe()
  saveWardrobe({ ...wardrobe, coins: wardrobe.coins + coins })
}

/** What is put on must be owned and of the right kind, else the slot is empty afterwards. */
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
 * Asks the browser to keep the site's data, and restores a lost wardrobe from its mirror. Run it before anything
 * else reads the wardrobe: the first reading may pay a refund, and so store a wardrobe that holds nothing else.
 */
export async function protectWardrobe(): Promise<Wardrobe> {
  void askToKeepData()
  const mirrored = await readMirror()
  // A text that cannot be read is as lost as none.
  const isLost = !isRecord(localStore.readJson(wardrobeKey))
  if (isLost && isRecord(mirrored)) return restoreWardrobe(mirrored)
  const wardrobe = getWardrobe()
  if (!isLost) mirrorWardrobe(wardrobe)
  return wardrobe
}

function restoreWardrobe(mirrored: object): Wardrobe {
  // As it is: it may list withdrawn items, which the next reading pays for.
  if (!localStore.writeJson(wardrobeKey, mirrored)) return normalizeWardrobe(mirrored)
  const wardrobe = getWardrobe()
  saveWardrobe(wardrobe)
  return wardrobe
}

/**
 * Not waited for. Firefox would put the question to the player: over the game as it opens, and the mouse couldn't be
 * held in the picture until it was answered.
 */
async function askToKeepData(): Promise<void> {
  try {
    if (!navigator.userAgent.includes('Firefox')) await navigator.storage.persist()
  } catch {
    // Not every browser can promise it.
  }
}

/** Drops what is not known or not owned, and moves what is worn to its own slot. */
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

/** Creations count before their catalog is loaded, and after they were taken off it. */
function isKnownItem(id: unknown): id is string {
  return typeof id === 'string' && (isCustomCreationId(id) || catalogItem(id) !== null)
}
