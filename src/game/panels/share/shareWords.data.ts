import { trilingual } from '#shell/languages.ts'

/** Texts used by the button, the menu and the preview. */
export const shareWords = {
  share: trilingual('Compartilhar', 'Share', 'Compartir'),
  close: trilingual('Fechar', 'Close', 'Cerrar'),
}
