import { randomUUID } from 'node:crypto'
import { type Lang, languages, languageTags, trilingual } from '#shell/languages.ts'
import { arrivedSessionKey, signInStateKey } from '#shell/sessionCapture.ts'
import { announcedBytes, readText } from '../bodies.ts'
import { Busy, type Handler } from '../responses.ts'

const texts = {
  title: trilingual('Entrar no ZorboTest', 'Sign in to ZorboTest', 'Entrar en ZorboTest'),
  hint: trilingual(
    'A conta do ZorboTest tem senha própria. Não use a da sua conta Google.',
    'Your ZorboTest account has a password of its own. Don’t use your Google password.',
    'La cuenta de ZorboTest tiene su propia contraseña. No uses la de tu cuenta de Google.',
  ),
  email: trilingual('E-mail', 'Email', 'Correo'),
  password: trilingual(
    'Senha (8 caracteres ou mais)',
    'Password (8 characters or more)',
    'Contraseña (8 caracteres o más)',
  ),
  enter: trilingual('Entrar', 'Sign in', 'Entrar'),
  create: trilingual('Criar conta', 'Create account', 'Crear cuenta'),
  wrong: trilingual(
    'Confira o e-mail e a senha, ou crie uma conta.',
    'Check your email address and password, or create an account.',
    'Revisa el correo y la contraseña, o crea una cuenta.',
  ),
  taken: trilingual(
    'Este e-mail já tem uma conta. Entre nela.',
    'This email address already has an account. Sign in to it instead.',
    'Este correo ya tiene una cuenta. Entra en ella.',
  ),
  forgotten: trilingual('Esqueci minha senha', 'I forgot my password', 'Olvidé mi contraseña'),
  recover: trilingual('Recuperar senha', 'Recover your password', 'Recuperar contraseña'),
  send: trilingual('Enviar link', 'Send link', 'Enviar enlace'),
  sent: trilingual(
    'Se o e-mail existir, você receberá um link para criar nova senha.',
    'If the email address exists, you’ll receive a link to create a new password.',
    'Si el correo existe, recibirás un enlace para crear una nueva contraseña.',
  ),
  back: trilingual('Voltar para entrar', 'Back to sign-in', 'Volver para entrar'),
  newTitle: trilingual('Nova senha', 'New password', 'Nueva contraseña'),
  newPassword: trilingual(
    'Nova senha (8 caracteres ou mais)',
    'New password (8 characters or more)',
    'Nueva contraseña (8 caracteres o más)',
  ),
  save: trilingual('Salvar senha', 'Save password', 'Guardar contraseña'),
  expired: trilingual(
    'Link inválido ou expirado. Peça um novo.',
    'This link is invalid or has expired. Ask for a new one.',
    'El enlace no es válido o ha caducado. Pide uno nuevo.',
  ),
  elsewhere: trilingual(
    'Entre por aqui: o pedido veio de outro site.',
    'Sign in here: the request came from another site.',
    'Entra por aquí: la solicitud vino de otro sitio.',
  ),
  tooMany: trilingual(
    'Muitas tentativas. Espere dez minutos e tente de novo.',
    'Too many attempts. Wait ten minutes and try again.',
    'Demasiados intentos. Espera diez minutos e inténtalo de nuevo.',
  ),
  busy: trilingual(
    'O site está muito ocupado agora. Espere um minuto e tente de novo.',
    'The site is very busy right now. Wait a minute and try again.',
    'El sitio está muy ocupado ahora. Espera un minuto e inténtalo de nuevo.',
  ),
  unfinished: trilingual(
    'A entrada com o Google não foi concluída.',
    'The Google sign-in wasn’t completed.',
    'El inicio de sesión con Google no se completó.',
  ),
  unverified: trilingual(
    'O Google ainda não verificou o e-mail da sua conta.',
    'Google hasn’t verified your account’s email address yet.',
    'Google aún no ha verificado el correo de tu cuenta.',
  ),
  needsPassword: trilingual(
    'A conta com o seu e-mail do Google só abre com a senha.',
    'The account with your Google email address only opens with its password.',
    'La cuenta con tu correo de Google solo se abre con su contraseña.',
  ),
  google: trilingual('Entrar com Google', 'Sign in with Google', 'Entrar con Google'),
}

const statuses = {
  sent: 200,
  wrong: 400,
  taken: 400,
  expired: 400,
  unfinished: 400,
  unverified: 403,
  needsPassword: 403,
  elsewhere: 403,
  tooMany: 429,
  busy: 503,
}
/**
 * The outcome that a form's page shows. `taken`: the player wanted a new account, but the address has one with another
 * password.
 */
export type Outcome = keyof typeof statuses
/** Why a sign-in with Google opened no account. */
export const googleOutcomes = ['unfinished', 'unverified', 'needsPassword', 'tooMany', 'busy'] as const

export const signInPath = '/~oauth/initiate'
/** The page where players ask for a link to set a new password, and the one that the link opens. */
export const recoverPath = '/~oauth/recover'
export const newPasswordPath = '/~oauth/new-password'
/**
 * The path of the panel's reset links. The service worker doesn't cache URLs below `/~oauth`, and these contain a token.
 */
export const resetPath = '/~oauth/reset'
/** Query parameter of the link that leads from the sign-in page to Google. */
export const googleParameter = 'google'
/** The form contains a field with this name if the player has pressed the button for a new account. */
export const createButton = 'create'
/** The form always sends less than this. */
const maxFormBytes = 2_000
/** The game's own sign-in links have shorter queries. Parsing a long one would delay everybody's pings. */
const maxQueryLength = 2_000

/**
 * Wraps a handler: if the host is too busy for a sign-in, the response is the sign-in page with a message, not JSON.
 */
export function withSignInPage(handler: Handler): Handler {
  return async (request) => {
    try {
      return await handler(request)
    } catch (error) {
      const { pathname, search } = new URL(request.url)
      if (!(error instanceof Busy) || pathname !== signInPath || search.length > maxQueryLength) throw error
      const isUnread = !request.runtime!.node!.req.readableDidRead
      const form = isUnread && announcedBytes(request) < maxFormBytes ? await readText(request) : ''
      return signInPage(request, { outcome: 'busy', email: new URLSearchParams(form).get('email') ?? '' })
    }
  }
}

interface SignInPageOptions {
  outcome?: Outcome
  /** The e-mail address as it was typed, so that only the password has to be entered again. */
  email?: string
  /** Whether players can also sign in with Google. */
  hasGoogle?: boolean
  /** Whether the host can send a link to players who have forgotten their password. */
  canRecover?: boolean
}

/** Returns the players' sign-in page, which posts its form to its own URL. A hosted backend has a different page. */
export function signInPage(
  request: Request,
  { outcome, email = '', hasGoogle = false, canRecover = false }: SignInPageOptions = {},
): Response {
  const lang = languageOf(request)
  const state = isForApp(request) ? undefined : randomUUID()
  return formPage(request, {
    title: texts.title[lang],
    hint: texts.hint[lang],
    outcome,
    fields: `
    <label>${texts.email[lang]}<input name="email" type="email" autocomplete="email" value="${quoted(email)}" required autofocus></label>
    <label>${texts.password[lang]}<input name="password" type="password" autocomplete="current-password" minlength="8" required></label>
    <div>
      <button>${texts.enter[lang]}</button>
      <button name="${createButton}" class="second">${texts.create[lang]}</button>
    </div>
    ${canRecover ? linkTo(recoverPath, texts.forgotten[lang], request) : ''}
    ${hasGoogle ? linkTo(signInPath, texts.google[lang], request, { [googleParameter]: '', state }) : ''}
    ${state ? stateField(state) : ''}`,
  })
}

/** Returns the page where players ask for a link to set a new password. */
export function recoverPage(request: Request, outcome?: Outcome): Response {
  const lang = languageOf(request)
  return formPage(request, {
    title: texts.recover[lang],
    outcome,
    fields: `
    <label>${texts.email[lang]}<input name="email" type="email" autocomplete="email" required autofocus></label>
    <button>${texts.send[lang]}</button>
    ${linkTo(signInPath, texts.back[lang], request)}`,
  })
}

interface NewPasswordPageOptions {
  outcome?: Outcome
  /** The account's e-mail address. Unknown if the link has expired. */
  email?: string
  canRecover: boolean
}

/** Returns the page that a player's link opens. It signs them in with their new password. */
export function newPasswordPage(
  request: Request,
  { outcome, email, canRecover }: NewPasswordPageOptions,
): Response {
  const lang = languageOf(request)
  const fields = `
    <label>${texts.email[lang]}<input type="email" autocomplete="username" value="${quoted(email ?? '')}" readonly></label>
    <label>${texts.newPassword[lang]}<input name="password" type="password" autocomplete="new-password" minlength="8" required autofocus></label>
    <button>${texts.save[lang]}</button>
    ${stateField(randomUUID())}`
  return formPage(request, {
    title: texts.newTitle[lang],
    outcome,
    fields: email ? fields : canRecover ? linkTo(recoverPath, texts.forgotten[lang]) : '',
  })
}

/** Returns a link to another of these pages, with the query that says where a sign-in leads. */
function linkTo(
  path: string,
  text: string,
  request?: Request,
  changes: Record<string, string | undefined> = {},
): string {
  const query = new URLSearchParams(request && new URL(request.url).search)
  query.delete('outcome')
  for (const [name, value] of Object.entries(changes)) if (value !== undefined) query.set(name, value)
  return `<a href="${quoted(`${path}?${query}`)}">${text}</a>`
}

interface FormPage {
  title: string
  hint?: string
  outcome?: Outcome
  fields: string
}

function formPage(request: Request, { title, hint, outcome, fields }: FormPage): Response {
  const lang = languageOf(request)
  return page(
    outcome ? statuses[outcome] : 200,
    `<!doctype html>
<html lang="${languageTags[lang]}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<link rel="icon" href="/favicon.ico">
<link rel="stylesheet" href="/fonts/fonts.css">
<script>${resetFormScript}</script>
${look}
<main>
  <a href="/"><img src="/icon-136.png" alt="" width="34" height="34"> <span>Zorbo<b>Test</b></span></a>
  <form method="post">
    <h1>${title}</h1>
    ${hint ? `<p>${hint}</p>` : ''}
    ${outcome ? `<p role="alert"><strong>${texts[outcome][lang]}</strong></p>` : ''}${fields}
  </form>
</main>
</html>`,
  )
}

/** Resets the form when the page returns from the back/forward cache, so that nobody finds the password in it. */
const resetFormScript = 'onpageshow = (event) => event.persisted && document.forms[0].reset()'

/**
 * Imitates the site's look. The site's style sheet has a different name in every build, so this file's pages can't
 * link to it. Ends with `<body>`, because Firefox shows no background until a page has a body.
 */
const look = `
<script>document.documentElement.classList.toggle('dark', localStorage.theme === 'dark')</script>
<style>
  :root { color-scheme: light; --ground: #fff; --ink: #0c2a35; --card: #fff; --muted: #4a6672; --line: #d5e4e9; --primary: #0e7490; --on-primary: #fff }
  .dark { color-scheme: dark; --ground: #0b2530; --ink: #e9f6f9; --card: #113442; --muted: #a3c0ca; --line: #23495a; --primary: #4cc9e2; --on-primary: #06212b }
  * { box-sizing: border-box; margin: 0 }
  body { display: grid; min-height: 100dvh; place-items: center; padding: 1.25rem; background: var(--ground); color: var(--ink); font: 1rem/1.5 Manrope, system-ui, sans-serif }
  main { display: grid; gap: 1.5rem; width: min(24rem, 100%) }
  main > a { display: flex; gap: 0.5rem; align-items: center; color: inherit; font: 700 1.125rem Sora, sans-serif; text-decoration: none }
  b { color: var(--primary) }
  img { border-radius: 0.75rem }
  form { display: grid; gap: 0.75rem; border: 1px solid var(--line); border-radius: 1.5rem; padding: 1.5rem; background: var(--card); box-shadow: 0 8px 24px -12px rgb(12 42 53 / 0.14) }
  h1 { font: 700 1.5rem/1.25 Sora, sans-serif }
  p { color: var(--muted) }
  strong { color: var(--ink) }
  label { display: grid; gap: 0.25rem; font-weight: 600 }
  input { min-height: 3rem; width: 100%; border: 1px solid var(--line); border-radius: 0.75rem; padding: 0 1rem; background: var(--ground); color: inherit; font: inherit; font-weight: 400 }
  div { display: grid; grid-template-columns: 1fr 1fr; gap: 0.75rem }
  button { min-height: 3rem; border: 0; border-radius: 99px; background: var(--primary); color: var(--on-primary); font: 600 1rem Manrope, sans-serif; cursor: pointer }
  .second { border: 1px solid var(--line); background: none; color: inherit }
  form a { justify-self: start; padding: 0.625rem 0; color: var(--primary); font-weight: 600 }
  :focus-visible { outline: 2px solid var(--primary); outline-offset: 2px }
</style>
<body>`

/**
 * Returns a hidden `state` field, and a script that stores its value in the tab when somebody presses anything in the
 * form. The game only accepts a session that arrives with the stored value. The game stores one itself before it opens
 * this page, but deletes it after use, so players who go back to this page need a new one.
 */
function stateField(state: string): string {
  return `<input type="hidden" name="state" value="${state}">
  <script>
    const form = document.forms[0]
    form.onclick = form.onsubmit = () => sessionStorage.setItem('${signInStateKey}', '${state}')
  </script>`
}

/** Returns whether the sign-in is for the Android app. The browser then only passes the session on to the app. */
function isForApp(request: Request): boolean {
  return new URL(request.url).searchParams.get('redirect_uri')?.includes('apk-login') ?? false
}

/**
 * Returns a page that posts the session to the window that opened it, if that is on the same origin. That window then
 * closes this page.
 */
export function handOverPage(tokens: object): Response {
  return page(
    200,
    `<!doctype html>${look}<script>opener?.postMessage(${scriptValue(tokens)}, location.origin); setTimeout(close, opener ? 5000 : 0)</script>`,
  )
}

/**
 * Returns a page that stores the session in the tab, and then opens `path`. A session in the URL would stay in the
 * browser's history, which may be synced to other devices.
 */
export function returnPage(path: string, session: object): Response {
  const sent = String(new URLSearchParams(Object.entries(session)))
  return page(
    200,
    `<!doctype html>${look}<script>try { sessionStorage.setItem('${arrivedSessionKey}', ${scriptValue(sent)}) } catch {} location.replace(${scriptValue(path)})</script>`,
  )
}

/**
 * Returns the page behind a reset link, which sends a form to its own URL at once. Only that uses up the link:
 * messengers open links too, to show a preview.
 */
export function resetPage(): Response {
  return page(
    200,
    `<!doctype html>${look}<form method="post" style="display: none"></form><script>document.forms[0].submit()</script>`,
  )
}

function scriptValue(value: unknown): string {
  return JSON.stringify(value).replaceAll('<', '\\u003c')
}

/**
 * Returns the path and query of a URL on this site, or else the game's path, so that a sign-in can't lead to another
 * site.
 */
export function pathToReturnTo(url: string | null, host: string): string {
  const wanted = URL.parse(url ?? '', `http://${host}`)
  const isHere = wanted?.host === host && /^\/(?![/\\])/.test(wanted.pathname)
  return isHere ? wanted.pathname + wanted.search : '/jogo'
}

/** Returns only the path of the URL, so that a reset link can't lead to another site. */
export function pathOf(url: string | null): string {
  const path = URL.parse(url ?? '', 'http://localhost')?.pathname ?? '/'
  return /^\/(?![/\\])/.test(path) ? path : '/'
}

/** Escapes a string for use in an attribute. */
function quoted(text: string): string {
  return text.replaceAll('&', '&amp;').replaceAll('"', '&quot;')
}

function page(status: number, html: string): Response {
  return new Response(html, {
    status,
    headers: {
      'Content-Type': 'text/html; charset=utf-8',
      'Cache-Control': 'no-store',
      'Content-Security-Policy': "frame-ancestors 'none'",
      // These pages' URLs may contain a token.
      'Referrer-Policy': 'strict-origin',
    },
  })
}

/** Returns the language of these pages for the visitor's browser. */
export function languageOf(request: Request): Lang {
  const wanted = request.headers.get('accept-language')?.toLowerCase() ?? ''
  const places = languages.map((lang) => ({ lang, at: wanted.search(new RegExp(`(^|,)\\s*${lang}\\b`)) }))
  const known = places.filter(({ at }) => at >= 0).sort((a, b) => a.at - b.at)
  return known[0]?.lang ?? 'pt'
}
