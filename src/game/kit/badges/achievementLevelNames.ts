import { type LocalizedString, trilingual } from '#shell/languages.ts'

/** The names of the badge levels, lowest first. */
export const achievementLevelNames: readonly LocalizedString[] = [
  trilingual('Bronze', 'Bronze', 'Bronce'),
  trilingual('Prata', 'Silver', 'Plata'),
  trilingual('Ouro', 'Gold', 'Oro'),
  trilingual('Cósmico', 'Cosmic', 'Cósmico'),
  trilingual('Platina', 'Platinum', 'Platino'),
]
