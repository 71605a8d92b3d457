import { trilingual } from '#shell/languages.ts'

/** Said where a reward stays to be claimed, because the device could not store it. */
export const notSavedText = trilingual(
  'Não foi possível guardar o prêmio. Tente novamente.',
  'Could not save the reward. Try again.',
  'No se pudo guardar el premio. Inténtalo de nuevo.',
)
