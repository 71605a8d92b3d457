import type { Currency } from '#game/model/cost.ts'

/** The currencies of a price, as its fields name them. */
export const CURRENCY_FIELDS: readonly (readonly [currency: Currency, label: string])[] = [
  ['coins', 'Laranja'],
  ['ruby', 'Vermelha'],
  ['emerald', 'Verde'],
  ['diamond', 'Diamante'],
  ['star', 'Estrela'],
]
