import { notifyLocalProgress } from '#game/model/announce.ts'
import { setCurrentSkin, skinIds } from '#game/model/catalog/skins.ts'
import { type GemKind, gemKinds, maxBalance } from '#game/model/cost.ts'
import { setCurrentFur } from '#game/model/furs/currentFur.ts'
import { gemsKey } from '#game/model/progress/keys.ts'
import { itemsAwaitingRefund } from '#game/model/progress/legacyRefund.ts'
import { getWardrobe, payRefunds, readWardrobe, saveWardrobe } from '#game/model/progress/wardrobe.ts'
import { asList, asRecord, wholeNumber } from '#game/model/rawData.ts'
import { isItch } from '#shell/channel.ts'
import { localStore } from '#shell/storage.ts'
import { isRelicId } from './relics.ts'

/** The player's gems, relics and outfits. */
export interface GemWallet extends Record<GemKind, number> {
  /** Ids of the relics owned, in the order they were bought. */
  relics: string[]
  /** Ids of the relics that are owned but not in use. */
  stored: string[]
  skins: string[]
  /** The id of the outfit worn. */
  skin: string | null
}

/** The id of an outfit that early versions had. It is now a fur. */
const oldCaramelOutfit = 'caramel'

/** Returns the wallet as stored, without paying refunds. */
export function readGemWallet(): GemWallet {
  return sanitizeGemWallet(localStore.readJson(gemsKey))
}

/**
 * Pays any refund that is due, replaces the old caramel outfit, then returns the wallet. Call it before changing the
 * wallet.
 */
export function loadGemWallet(): GemWallet {
  payRefunds()
  const stored = asRecord(localStore.readJson(gemsKey))
  const wallet = sanitizeGemWallet(stored)
  const wearsCaramel = wearCaramelFur(stored)
  if (wearsCaramel || asList(stored.skins).includes(oldCaramelOutfit)) writeGemWallet(wallet)
  return wallet
}

export function saveGemWallet(wallet: Readonly<GemWallet>): void {
  wearCaramelFur(wallet)
  if (writeGemWallet(wallet)) notifyLocalProgress()
}

export function addGems(gems: Partial<Record<GemKind, number>>): void {
  const wallet = loadGemWallet()
  for (const gem of gemKinds) wallet[gem] += gems[gem] || 0
  saveGemWallet(wallet)
}

/** Returns the ids of the relics in use. They only affect Roguelike runs. */
export function activeRelics(wallet: Readonly<GemWallet> = readGemWallet()): string[] {
  return wallet.relics.filter((id) => !wallet.stored.includes(id))
}

/** Puts an owned relic away, or back in use. */
export function setRelicStored(id: string, isStored: boolean): void {
  const wallet = loadGemWallet()
  if (!wallet.relics.includes(id)) return
  const others = wallet.stored.filter((relic) => relic !== id)
  saveGemWallet({ ...wallet, stored: isStored ? [...others, id] : others })
}

/** Puts on an owned outfit, or takes off the worn one if `id` is null. */
export function equipSkin(id: string | null): void {
  const wallet = loadGemWallet()
  if (id !== null && !wallet.skins.includes(id)) return
  saveGemWallet({ ...wallet, skin: id })
  setCurrentSkin(id)
}

/** Returns the id of the outfit worn, or null if the player doesn't own it. */
export function wornSkin({ skin, skins }: Readonly<GemWallet> = readGemWallet()): string | null {
  return skin !== null && skins.includes(skin) ? skin : null
}

/** Dresses the hero in the stored outfit and fur. Call it again after adopting another copy of the progress. */
export function initSkinAndFur(): void {
  setCurrentSkin(wornSkin(loadGemWallet()))
  setCurrentFur(getWardrobe().color)
}

export function sanitizeGemWallet(raw: unknown): GemWallet {
  const { ruby, emerald, diamond, relics, stored, skins, skin } = asRecord(raw)
  const known = asList(skins).filter(isSkinId)
  return {
    ruby: wholeNumber(ruby, maxBalance.ruby),
    emerald: wholeNumber(emerald, maxBalance.emerald),
    diamond: wholeNumber(diamond, maxBalance.diamond),
    relics: asList(relics).filter(isRelicId),
    stored: asList(stored).filter(isRelicId),
    // In the `itch` channel, everybody owns the carrot pyjamas.
    skins: [...new Set([...known, ...(isItch() ? ['carrot_pjs'] : [])])],
    skin: isSkinId(skin) ? skin : null,
  }
}

function isSkinId(id: unknown): id is string {
  return typeof id === 'string' && skinIds.has(id)
}

/** Stores the wallet. Keeps withdrawn outfits that haven't been refunded yet. */
function writeGemWallet(wallet: Readonly<GemWallet>): boolean {
  const normal = sanitizeGemWallet(wallet)
  return localStore.writeJson(gemsKey, {
    ...normal,
    skins: [...normal.skins, ...itemsAwaitingRefund(gemsKey)],
  })
}

/**
 * Replaces the old caramel outfit with the caramel fur, unless another fur is worn. Returns whether the old outfit was
 * worn.
 */
function wearCaramelFur({ skin }: { skin?: unknown }): boolean {
  if (skin !== oldCaramelOutfit) return false
  const wardrobe = readWardrobe()
  if (!wardrobe.color) saveWardrobe({ ...wardrobe, color: 'fur_caramel' })
  return true
}
