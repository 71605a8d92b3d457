import { trilingual } from '#shell/languages.ts'

/** What button, menu and preview say alike. */
export const shareWords = {
  share: trilingual('Compartilhar', 'Share', 'Compartir'),
  close: trilingual('Fechar', 'Close', 'Cerrar'),
}
