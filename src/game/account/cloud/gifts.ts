import { formatCount } from '#game/kit/formatCount.ts'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import { currencies } from '#game/model/cost.ts'
import { asRecord, numberOf, stringList } from '#game/model/rawData.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { type Lang, type LocalizedString, trilingual } from '#shell/languages.ts'
import { localStore } from '#shell/storage.ts'
import type { PlayerGrant } from './cloudHost.ts'
import { unionLists } from './progressRecord.ts'

const currencyNames: Readonly<Record<(typeof currencies)[number], LocalizedString>> = {
  coins: trilingual('cenouras', 'carrots', 'zanahorias'),
  ruby: trilingual('rubis', 'rubies', 'rubíes'),
  emerald: trilingual('esmeraldas', 'emeralds', 'esmeraldas'),
  diamond: trilingual('diamantes', 'diamonds', 'diamantes'),
  star: trilingual('estrelas', 'stars', 'estrellas'),
}

const maxSeen = 100
/** What a full storage didn't keep. Without it the same gift would be told every minute. */
const refused = new Set<string>()

/**
 * Of a user's grants, the newest first, the gift to tell of now. All of them count as told then. At a device's first
 * look nothing is new.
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

/** What the gift holds, in words. Empty when this version knows nothing of it. */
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
