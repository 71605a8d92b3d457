import { type LocalizedString, trilingual } from '#shell/languages.ts'

/** What the levels of a badge are called, the lowest first. */
export const achievementLevelNames: readonly LocalizedString[] = [
  trilingual('Bronze', 'Bronze', 'Bronce'),
  trilingual('Prata', 'Silver', 'Plata'),
  trilingual('Ouro', 'Gold', 'Oro'),
  trilingual('Cósmico', 'Cosmic', 'Cósmico'),
  trilingual('Platina', 'Platinum', 'Platino'),
]
