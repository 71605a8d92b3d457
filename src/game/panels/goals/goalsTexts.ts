/*
 * Holds the goals' title and claim label in three languages.
 */
import { trilingual } from '#shell/languages.ts'

export const goalsTitle = trilingual('Metas', 'Goals', 'Metas')
export const claimText = trilingual('Pegar', 'Claim', 'Tomar')
