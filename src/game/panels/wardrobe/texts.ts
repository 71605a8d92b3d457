/*
 * Holds the trilingual label for putting on a complete set.
 */
import { trilingual } from '#shell/languages.ts'

export const wearSetText = trilingual('Vestir conjunto', 'Wear set', 'Vestir conjunto')
