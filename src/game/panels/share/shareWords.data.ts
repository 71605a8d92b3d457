import { trilingual } from '#shell/languages.ts'

/** Texts for the share button, its menu and its preview. */
export const shareWords = {
  share: trilingual('Compartilhar', 'Share', 'Compartir'),
  close: trilingual('Fechar', 'Close', 'Cerrar'),
}
