import { formatCount } from '#game/kit/formatCount.ts'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import { currencies } from '#game/model/cost.ts'
import { asRecord, numberOf, stringList } from '#game/model/rawData.ts'
import type { PlayerGrant } from '#game/model/save/grants.ts'
import { unionLists } from '#game/model/save/progressRecord.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { type Lang, type LocalizedString, trilingual } from '#shell/languages.ts'
import { localStore } from '#shell/storage.ts'

const currencyNames: Readonly<Record<(typeof currencies)[number], LocalizedString>> = {
  coins: trilingual('cenouras', 'carrots', 'zanahorias'),
  ruby: trilingual('rubis', 'rubies', 'rubíes'),
  emerald: trilingual('esmeraldas', 'emeralds', 'esmeraldas'),
  diamond: trilingual('diamantes', 'diamonds', 'diamantes'),
  star: trilingual('estrelas', 'stars', 'estrellas'),
}

const maxSeen = 100
/**
 * Gifts that couldn't be marked as seen because storage is full. Remembered here, so that they aren't announced every
 * minute.
 */
const refused = new Set<string>()

/**
 * Returns the newest gift that the player hasn't seen yet, and marks all gifts as seen. Takes the user's grants, newest
 * first. On a device's first call, no gift counts as new.
 */
export function takeNewGift(uid: string, grants: readonly PlayerGrant[]): PlayerGrant | null {
  const seenKey = `zorboclimb.gifts-seen.${uid}`
  const gifts = grants.filter(({ items, reversed_at }) => asRecord(items).gift === true && !reversed_at)
  const ids = gifts.map(({ id }) => id)
  if (localStore.read(seenKey) === null) {
    localStore.writeJson(seenKey, ids)
    return null
  }
  const seen = stringList(localStore.readJson(seenKey))
  const gift = gifts.find(({ id }) => !seen.includes(id) && !refused.has(id)) ?? null
  const isKept = !gift || localStore.writeJson(seenKey, unionLists(seen, ids).slice(-maxSeen))
  if (!isKept) for (const id of ids) refused.add(id)
  return gift
}

/** Describes a gift's contents. Returns an empty string if this version knows none of them. */
export function describeGift(items: unknown, lang: Lang): string {
  const { skin, item, relic, ...amounts } = asRecord(items)
  const pieces = [
    skinCatalog.find(({ id }) => id === skin),
    typeof item === 'string' ? catalogItem(item) : null,
    relicTable.find(({ id }) => id === relic),
  ]
  return [
    ...currencies
      .filter((currency) => numberOf(amounts[currency]) > 0)
      .map((currency) => `${formatCount(numberOf(amounts[currency]))} ${currencyNames[currency][lang]}`),
    ...pieces.flatMap((piece) => piece?.name[lang] ?? []),
  ].join(' · ')
}
