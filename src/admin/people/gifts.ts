import { currencyLabels } from '#admin/kit/currencies.ts'
import { parseNumber } from '#admin/kit/parseNumber.ts'
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { type ItemCategory, itemCategory } from '#game/model/catalog/itemIds.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import type { Currency } from '#game/model/cost.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import type { PlayerRecord } from './playerRecord.ts'

export const GIFT_CURRENCIES = currencyLabels

/** The form's values: amounts and reason as typed, and the ids of the chosen items. */
export type GiftForm = Record<Currency | 'skin' | 'accessory' | 'trail' | 'relic' | 'note', string>

export const emptyGift: GiftForm = {
  coins: '',
  ruby: '',
  emerald: '',
  diamond: '',
  star: '',
  skin: '',
  accessory: '',
  trail: '',
  relic: '',
  note: '',
}

/** Returns the gift to send. Null if the form is empty, or has both an accessory and a trail. */
export function giftOf({ skin, accessory, trail, relic, note, ...typed }: GiftForm) {
  const amounts = amountsOf(typed)
  const item = accessory || trail
  const isEmpty = Object.values(amounts).every((amount) => amount === 0) && !skin && !item && !relic
  if (isEmpty || (accessory && trail)) return null
  return {
    ...amounts,
    skin: skin || undefined,
    item: item || undefined,
    relic: relic || undefined,
    note: note || undefined,
  }
}

/** Returns the form without items that this player already has. The form may have been filled in for another player. */
export function removeOwnedItems(record: PlayerRecord, form: GiftForm): GiftForm {
  const chosen = giftChoices(record).map(([field, , , rows]) => [
    field,
    rows.some(({ id }) => id === form[field]) ? form[field] : '',
  ])
  return { ...form, ...Object.fromEntries(chosen) }
}

export function amountsOf(typed: Pick<GiftForm, Currency>): Record<Currency, number> {
  const amounts = GIFT_CURRENCIES.map(([currency]) => [currency, parseAmount(typed[currency])])
  return Object.fromEntries(amounts) as Record<Currency, number>
}

function parseAmount(text: string): number {
  const amount = Math.trunc(parseNumber(text))
  return Number.isFinite(amount) ? Math.max(0, amount) : 0
}

type Choice = [field: 'skin' | 'accessory' | 'trail' | 'relic', label: string, none: string, rows: Row[]]
type Row = { id: string; name: { pt: string } }

/** Returns the items that can be given, by kind: those that the player doesn't have yet. */
export function giftChoices({ skins = [], owned = [], relics = [] }: PlayerRecord): Choice[] {
  const missing = (rows: readonly Row[], ids: readonly string[]) => rows.filter(({ id }) => !ids.includes(id))
  const items = (category: ItemCategory) =>
    missing(CATALOG, owned).filter(({ id }) => itemCategory(id) === category)
  return [
    ['skin', 'Roupa', '— nenhuma —', missing(skinCatalog, skins)],
    ['accessory', 'Acessório', '— nenhum —', items('accessories')],
    ['trail', 'Rastro', '— nenhum —', items('trails')],
    ['relic', 'Relíquia', '— nenhuma —', missing(relicTable, relics)],
  ]
}
