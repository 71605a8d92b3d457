/*
 * Holds the Portuguese, English and Spanish texts that the new-season pop-up and the link in a
 * run's results share.
 */
import { trilingual } from '#shell/languages.ts'

export const seasonTexts = {
  kicker: trilingual('Nova temporada!', 'New season!', '¡Nueva temporada!'),
  sets: trilingual(
    'conjuntos exclusivos por tempo limitado',
    'limited-time exclusive sets',
    'conjuntos exclusivos por tiempo limitado',
  ),
  ends: trilingual('Termina em', 'Ends in', 'Termina en'),
  open: trilingual('Ver na loja', 'See in shop', 'Ver en tienda'),
} as const
