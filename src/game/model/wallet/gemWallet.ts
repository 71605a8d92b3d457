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
  /** In the order in which they were bought. */
  relics: string[]
  /** Relics that are owned but put away. */
  stored: string[]
  skins: string[]
  /** The outfit that is worn. */
  skin: string | null
}

/** An outfit of early versions that became a fur. */
const oldCaramelOutfit = 'caramel'

/** The wallet as it is kept. Reading changes nothing. */
export function readGemWallet(): GemWallet {
  return sanitizeGemWallet(localStore.readJson(gemsKey))
}

/** The wallet for those who change it: with what is owed for withdrawn items, and without an outfit of early versions. */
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

/** The relics that a Roguelike run carries. */
export function activeRelics(wallet: Readonly<GemWallet> = readGemWallet()): string[] {
  return wallet.relics.filter((id) => !wallet.stored.includes(id))
}

/** Puts an owned relic away, or back into use. */
export function setRelicStored(id: string, isStored: boolean): void {
  const wallet = loadGemWallet()
  if (!wallet.relics.includes(id)) return
  const others = wallet.stored.filter((relic) => relic !== id)
  saveGemWallet({ ...wallet, stored: isStored ? [...others, id] : others })
}

/** Puts on an owned outfit, or takes off the worn one. */
export function equipSkin(id: string | null): void {
  const wallet = loadGemWallet()
  if (id !== null && !wallet.skins.includes(id)) return
  saveGemWallet({ ...wallet, skin: id })
  setCurrentSkin(id)
}

/** The outfit that the player wears, if they own it. */
export function wornSkin({ skin, skins }: Readonly<GemWallet> = readGemWallet()): string | null {
  return skin !== null && skins.includes(skin) ? skin : null
}

/** Dresses the hero as stored. Call it again when another copy of the progress was adopted. */
export function initSkinAndFur(): void {
  setCurrentSkin(wornSkin(loadGemWallet()))
  setCurrentFur(getWardrobe().color)
}

export function sanitizeGemWallet(raw: unknown): GemWallet {
  const { ruby, emerald, diamond, relics, stored, skins, skin } = asRecord(raw)
  const known = asList(skins).filter(isSkinId)
  return {
    ruby: wholeNumber(ruby, 0, maxBalance.ruby),
    emerald: wholeNumber(emerald, 0, maxBalance.emerald),
    diamond: wholeNumber(diamond, 0, maxBalance.diamond),
    relics: asList(relics).filter(isRelicId),
    stored: asList(stored).filter(isRelicId),
    // A gift to everybody who plays there.
    skins: [...new Set([...known, ...(isItch() ? ['carrot_pjs'] : [])])],
    skin: isSkinId(skin) ? skin : null,
  }
}

function isSkinId(id: unknown): id is string {
  return typeof id === 'string' && skinIds.has(id)
}

/** Keeps the withdrawn outfits that are not paid for yet. */
function writeGemWallet(wallet: Readonly<GemWallet>): boolean {
  const normal = sanitizeGemWallet(wallet)
  return localStore.writeJson(gemsKey, {
    ...normal,
    skins: [...normal.skins, ...itemsAwaitingRefund(gemsKey)],
  })
}

/** Answers whether the old outfit was worn. A fur that is worn already stays on. */
function wearCaramelFur({ skin }: { skin?: unknown }): boolean {
  if (skin !== oldCaramelOutfit) return false
  const wardrobe = readWardrobe()
  if (!wardrobe.color) saveWardrobe({ ...wardrobe, color: 'fur_caramel' })
  return true
}
