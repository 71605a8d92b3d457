import type { GemKind } from '#game/model/cost.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'

/**
 * A gem carrot. `minAlt` is the lowest altitude at which it appears, in quarter metres. `chance` is its probability per
 * carrot.
 */
interface PreciousCarrot {
  name: LocalizedString
  L: string
  M: string
  D: string
  minAlt: number
  chance: number
}

export const preciousCarrots: Readonly<Record<GemKind, PreciousCarrot>> = {
  ruby: {
    name: trilingual('Cenoura de Rubi', 'Ruby Carrot', 'Zanahoria de Rubí'),
    L: '#ff9db0',
    M: '#e8264f',
    D: '#8a0f2c',
    minAlt: 200,
    chance: 0.08,
  },
  emerald: {
    name: trilingual('Cenoura de Esmeralda', 'Emerald Carrot', 'Zanahoria de Esmeralda'),
    L: '#9cf5c4',
    M: '#14b86a',
    D: '#0a6640',
    minAlt: 1000,
    chance: 0.045,
  },
  diamond: {
    name: trilingual('Cenoura de Diamante', 'Diamond Carrot', 'Zanahoria de Diamante'),
    L: '#ffffff',
    M: '#8fe3ff',
    D: '#3a8fc0',
    minAlt: 2200,
    chance: 0.024,
  },
}

const rarestFirst: readonly GemKind[] = ['diamond', 'emerald', 'ruby']

/**
 * Decides randomly whether a carrot on a new platform is a gem carrot, and which kind. `multiplier` increases every
 * probability.
 */
export function rollPreciousCarrot(
  altitude: number,
  random: () => number,
  multiplier = 1,
): GemKind | undefined {
  return rarestFirst.find((kind) => {
    const { minAlt, chance } = preciousCarrots[kind]
    // Diamonds are more frequent from 1000 m up: 3.5% instead of 2.4%.
    const bonus = kind === 'diamond' && altitude >= 4000 ? 3.5 / 2.4 : 1
    return altitude >= minAlt && random() < chance * bonus * multiplier
  })
}
