import { trilingual } from '#shell/languages.ts'

/** Words that the button, the menu and the preview have in common. */
export const shareWords = {
  share: trilingual('Compartilhar', 'Share', 'Compartir'),
  close: trilingual('Fechar', 'Close', 'Cerrar'),
}
