import type { FaqItem } from '#shell/heads.ts'
import { type Lang, trilingual } from '#shell/languages.ts'

export const calculatorFaq = trilingual<FaqItem[]>([], [], [])
export const packetLossFaq = trilingual<FaqItem[]>([], [], [])
export const pingFaq = trilingual<FaqItem[]>([], [], [])

export function homeFaq(_lang: Lang): readonly FaqItem[] {
  return []
}
