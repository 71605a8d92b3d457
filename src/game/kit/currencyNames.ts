import { preciousCarrots } from '#game/model/cards/preciousCarrots.ts'
import type { Currency } from '#game/model/cost.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'

/** The currencies' names, for screen readers. */
export const currencyNames: Readonly<Record<Currency, LocalizedString>> = {
  coins: trilingual('Cenouras', 'Carrots', 'Zanahorias'),
  ruby: preciousCarrots.ruby.name,
  emerald: preciousCarrots.emerald.name,
  diamond: preciousCarrots.diamond.name,
  star: trilingual('Estrelas', 'Stars', 'Estrellas'),
}
