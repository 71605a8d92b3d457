import { waitingText } from '#engine/turn.ts'
import { trilingual } from '#shell/languages.ts'

/** Why a page measures nothing at the moment, though it is about to. */
export type Hold = 'othersTurn' | 'offline'

export const holdTexts = {
  othersTurn: waitingText,
  offline: trilingual(
    'Este aparelho parece estar sem internet. Medimos de novo assim que ela voltar.',
    'This device seems to be offline. We measure again as soon as it is back online.',
    'Este dispositivo parece no tener internet. Medimos de nuevo en cuanto vuelva.',
  ),
}

/** How often a device that seems offline is tried. */
export const betweenLooksMs = 1000
