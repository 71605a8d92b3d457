import { type Currency, currencies } from '#game/model/cost.ts'

type LabelledCurrencies = readonly (readonly [currency: Currency, label: string])[]

const labelled = (labels: Readonly<Record<Currency, string>>): LabelledCurrencies =>
  currencies.map((currency) => [currency, labels[currency]])

/** Currency names in the plural, for amounts. */
export const currencyLabels = labelled({
  coins: 'Cenouras',
  ruby: 'Rubis',
  emerald: 'Esmeraldas',
  diamond: 'Diamantes',
  star: 'Estrelas',
})

/** Labels for a price's currency fields. */
export const CURRENCY_FIELDS = labelled({
  coins: 'Laranja',
  ruby: 'Vermelha',
  emerald: 'Verde',
  diamond: 'Diamante',
  star: 'Estrela',
})
