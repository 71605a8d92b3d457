/*
 * Turns a failed sign-in with Google into a complete HTML page. The reason picks both the status
 * and the sentence, and the request determines the language. What the button does is decided
 * later, in the browser, by the script at the end of the page.
 */
import { languageTags, trilingual } from '#shell/languages.ts'
import { languageOf, look, page, scriptValue, texts as signInTexts } from './signInPage.ts'

/**
 * The keys are the reasons that `googlePage` accepts, so a new reason needs a sentence here and a
 * status there.
 */
const texts = {
  unfinished: trilingual(
    'O login com o Google não foi concluído. Volte ao jogo e tente de novo.',
    'The Google sign-in wasn’t completed. Go back to the game and try again.',
    'El inicio de sesión con Google no se completó. Vuelve al juego e inténtalo de nuevo.',
  ),
  unverified: trilingual(
    'O e-mail da sua conta Google ainda não foi verificado. Verifique-o no Google e tente de novo.',
    'Your Google account’s email address isn’t verified yet. Verify it with Google and try again.',
    'El correo de tu cuenta de Google aún no está verificado. Verifícalo en Google e inténtalo de nuevo.',
  ),
  tooMany: signInTexts.tooMany,
  busy: signInTexts.busy,
}
const back = trilingual('Voltar ao jogo', 'Back to the game', 'Volver al juego')

/** Returns a page that says why a sign-in with Google failed. Its button leads to `path`, or closes the game's pop-up. */
export function googlePage(
  request: Request,
  reason: 'unfinished' | 'unverified' | 'tooMany' | 'busy',
  path = '/jogo',
): Response {
  const lang = languageOf(request)
  // For example, `unverified` gives 403. The script returns false, because the browser would
  // otherwise submit the form and load this URL again.
  return page(
    { unfinished: 400, unverified: 403, tooMany: 429, busy: 503 }[reason],
    `<!doctype html>
<html lang="${languageTags[lang]}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${signInTexts.title[lang]}</title>
<link rel="icon" href="/favicon.ico">
<link rel="stylesheet" href="/fonts/fonts.css">
${look}
<main>
  <form>
    <h1>${signInTexts.title[lang]}</h1>
    <p role="alert">${texts[reason][lang]}</p>
    <button autofocus>${back[lang]}</button>
  </form>
</main>
<script>
  document.forms[0].onsubmit = () => {
    if (opener) close()
    else location.replace(${scriptValue(path)})
    return false
  }
</script>
</html>`,
  )
}
