import { waitingText } from '#engine/turn.ts'
import { trilingual } from '#shell/languages.ts'

/** Why a measurement has to wait: another tab is measuring, or the device is offline. */
export type WaitReason = 'othersTurn' | 'offline'

export const waitReasonTexts = {
  othersTurn: waitingText,
  offline: trilingual(
    'Este aparelho parece estar sem internet. Vamos medir de novo assim que ela voltar.',
    'This device seems to be offline. We’ll measure again as soon as it’s back online.',
    'Este dispositivo parece no tener internet. Mediremos de nuevo en cuanto vuelva la conexión.',
  ),
}

/** How often to check whether an offline device is online again, in milliseconds. */
export const onlineCheckIntervalMs = 1000
