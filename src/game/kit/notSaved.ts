import { trilingual } from '#shell/languages.ts'

/** Shown if a claimed reward couldn't be stored on the device. The player can then claim it again. */
export const notSavedText = trilingual(
  'Não foi possível guardar o prêmio. Tente novamente.',
  'Could not save the reward. Try again.',
  'No se pudo guardar el premio. Inténtalo de nuevo.',
)

/** Shown when the device can't store progress, such as the results of a run. */
export const storageFullText = trilingual(
  'Não há espaço suficiente no aparelho para salvar todo o progresso.',
  'There isn’t enough space on this device to save all your progress.',
  'No hay espacio suficiente en el dispositivo para guardar todo el progreso.',
)
