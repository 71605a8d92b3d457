import { type Currency, currencies } from '#game/model/cost.ts'

type LabelledCurrencies = readonly (readonly [currency: Currency, label: string])[]

const labelled = (labels: Readonly<Record<Currency, string>>): LabelledCurrencies =>
  currencies.map((currency) => [currency, labels[currency]])

/** What there is of each, as lists and gifts name it. */
export const currencyAmounts = labelled({
  coins: 'Cenouras',
  ruby: 'Rubis',
  emerald: 'Esmeraldas',
  diamond: 'Diamantes',
  star: 'Estrelas',
})

/** The currencies of a price, as its fields name them. */
export const CURRENCY_FIELDS = labelled({
  coins: 'Laranja',
  ruby: 'Vermelha',
  emerald: 'Verde',
  diamond: 'Diamante',
  star: 'Estrela',
})
