/*
 * Turns the bonus of a set into short descriptions in Portuguese, English and Spanish. Each power
 * and its value select a text key, the wording supplies the text, and numbers are then filled into
 * its placeholders. The later wording starts from the base texts and replaces some of them, so a
 * key added to the base table is available in both.
 */
import { DEFAULT_POWERS, type Powers } from '#game/model/powers.ts'
import { type Lang, type LocalizedString, localeTag, trilingual } from '#shell/languages.ts'

/** The powers that a complete set changes. Only powers with a text in `perkTexts` are allowed. */
export type SetBonus = Readonly<Partial<Pick<Powers, keyof Powers & PerkTextKey>>>

/** Returns one line for each power of the bonus, in the same order. */
export function perkLines(bonus: SetBonus, wording: PerkWording = perkWording): LocalizedString[] {
  return Object.entries(bonus).map(([power, value]) => {
    const text = wording.texts[textKeyOf(power as keyof SetBonus, value, wording)]
    // Powers that are simply on or off, such as `revive`, have no number to fill in, so their text
    // is used unchanged.
    return typeof value === 'number' ? withNumbers(text, value) : text
  })
}

/**
 * A power's own name is its text key, except for two special values. The magnet limit depends on
 * the wording: a magnet of 18 is strong in the later wording but ordinary in the default one,
 * where the limit is 20.
 */
function textKeyOf(power: keyof SetBonus, value: number | boolean, wording: PerkWording): PerkTextKey {
  // Only exactly 2 counts as double; a value of 1.45 keeps the percentage text and reads "+45%
  // carrots".
  if (power === 'coinMul' && value === 2) return 'doubleCoins'
  if (power === 'magnet' && Number(value) >= wording.strongMagnet) return 'strongMagnet'
  return power
}

/**
 * Each placeholder is replaced only once, because `replace` with a string pattern stops at the
 * first match. A text must therefore not repeat a placeholder.
 */
function withNumbers(text: LocalizedString, value: number): LocalizedString {
  // `{change}` is the distance from 1 in percent, without a sign: 1.25 and 0.75 both give 25.
  // Rounding removes floating-point remainders, as in 1.12 − 1. `{value}` follows the language's
  // number format, so 1.5 becomes "1,5" in Portuguese.
  const inLanguage = (lang: Lang) =>
    text[lang]
      // Pass a function, so that the number is only formatted if the text contains `{value}`: formatting is slow.
      .replace('{value}', () => value.toLocaleString(localeTag(lang)))
      .replace('{change}', String(Math.round(Math.abs(value - 1) * 100)))
      .replace('{fewer}', String(DEFAULT_POWERS.feverNeed - value))
  return trilingual(inLanguage('pt'), inLanguage('en'), inLanguage('es'))
}

export interface PerkWording {
  /**
   * Texts can contain `{value}`, `{change}` (in percent) and `{fewer}` (how many fewer PERFECT landings FEVER needs).
   */
  texts: Readonly<Record<PerkTextKey, LocalizedString>>
  /** The minimum radius of a magnet that is described as strong. */
  strongMagnet: number
}
/**
 * Derived from the table, so a new text for an existing power also allows that power in
 * `SetBonus`.
 */
type PerkTextKey = keyof typeof perkTexts

/**
 * Since `{change}` carries no sign, each text has to state the direction itself, with words such
 * as "slower" or with a plus or minus sign. An `enemySlow` of 0.7 reads "Enemies 30% slower"; a
 * value above 1 would read the same way.
 */
const perkTexts = {
  recoilMul: trilingual(
    'Empurrões de inimigos −{change}%',
    'Enemy pushes −{change}%',
    'Empujones de enemigos −{change}%',
  ),
  perfectMul: trilingual('PERFECT {change}% maior', 'PERFECT {change}% wider', 'PERFECT {change}% mayor'),
  airMul: trilingual(
    'Lateral {change}% mais rápido',
    'Steers {change}% faster',
    'Lateral {change}% más rápido',
  ),
  fallMul: trilingual('Queda {change}% mais lenta', 'Falls {change}% slower', 'Cae {change}% más lento'),
  jumpMul: trilingual('Pulo {change}% mais alto', 'Jumps {change}% higher', 'Salto {change}% más alto'),
  springMul: trilingual(
    'Molas lançam {change}% mais alto',
    'Springs launch {change}% higher',
    'Muelles lanzan {change}% más alto',
  ),
  enemySlow: trilingual(
    'Inimigos {change}% mais lentos',
    'Enemies {change}% slower',
    'Enemigos {change}% más lentos',
  ),
  scoreMul: trilingual('+{change}% na pontuação', '+{change}% score', '+{change}% de puntuación'),
  platMul: trilingual(
    '+{change}% de pontos por Perfect',
    '+{change}% points per Perfect',
    '+{change}% puntos por Perfect',
  ),
  doubleCoins: trilingual('Cenouras em dobro', 'Double carrots', 'Zanahorias dobles'),
  coinMul: trilingual('+{change}% de cenouras', '+{change}% carrots', '+{change}% de zanahorias'),
  magnet: trilingual('Ímã de cenouras', 'Carrot magnet', 'Imán de zanahorias'),
  strongMagnet: trilingual('Ímã forte de cenouras', 'Strong carrot magnet', 'Imán fuerte de zanahorias'),
  feverNeed: trilingual(
    'FEVER com {value} PERFECTs',
    'FEVER with {value} PERFECTs',
    'FEVER con {value} PERFECTs',
  ),
  feverPlus: trilingual('FEVER dura +{value} s', 'FEVER lasts +{value} s', 'FEVER dura +{value} s'),
  feverMul: trilingual('FEVER {change}% mais longo', 'FEVER {change}% longer', 'FEVER {change}% más largo'),
  starMul: trilingual('Estrelas ×{value}', 'Stars ×{value}', 'Estrellas ×{value}'),
  revive: trilingual('Salva 1 queda', 'Saves 1 fall', 'Salva 1 caída'),
  startShield: trilingual('Começa com escudo', 'Starts with a shield', 'Empieza con escudo'),
  cyber: trilingual('Ignora o 1º empurrão', 'Ignores the 1st push', 'Ignora el 1.er empujón'),
  viking: trilingual(
    'Destrói um inimigo; recarrega a cada 30 s',
    'Smashes an enemy; recharges every 30 s',
    'Destruye un enemigo; recarga cada 30 s',
  ),
}

const perkWording: PerkWording = { texts: perkTexts, strongMagnet: 20 }

/** The wording for holiday sets that were added later. */
export const laterPerkWording: PerkWording = {
  texts: {
    ...perkTexts,
    airMul: trilingual(
      'Controle no ar {change}% maior',
      'Air control +{change}%',
      'Control aéreo +{change}%',
    ),
    fallMul: trilingual('Queda {change}% mais lenta', 'Fall {change}% slower', 'Caída {change}% más lenta'),
    jumpMul: trilingual('Pulo {change}% mais alto', 'Jump {change}% higher', 'Salto {change}% más alto'),
    feverMul: trilingual(
      'FEVER rende {change}% mais',
      'FEVER pays {change}% more',
      'FEVER rinde {change}% más',
    ),
    strongMagnet: trilingual('Ímã de cenouras forte', 'Strong carrot magnet', 'Imán de zanahorias fuerte'),
    feverNeed: trilingual(
      'FEVER com {fewer} Perfects a menos',
      'FEVER {fewer} Perfects sooner',
      'FEVER con {fewer} Perfects menos',
    ),
    cyber: trilingual(
      'Resiste ao 1º golpe inimigo',
      'Shrugs off the 1st enemy hit',
      'Resiste el 1.er golpe enemigo',
    ),
  },
  strongMagnet: 18,
}
