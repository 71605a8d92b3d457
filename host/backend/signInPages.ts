import { googleLogo } from '#shell/googleLogo.ts'
import type { Lang } from '#shell/languages.ts'
import { formPage, quoted } from './formPage.ts'
import { labels, type Message, statuses } from './signInTexts.ts'
import { languageOf, recoverPath, signInPath } from './signInUrls.ts'

/** Query parameter that opens the host's own sign-in page, not Google's. Its value is the message to show, if any. */
export const messageParameter = 'message'
/** Query parameter of the link that leads from the sign-in page to Google. */
export const googleParameter = 'google'
/** The form contains a field with this name if the player has pressed the button for a new account. */
export const createFieldName = 'create'

interface SignInPageOptions {
  message?: Message
  /** The e-mail address as it was typed, so that only the password has to be entered again. */
  email?: string
  /** Whether players can also sign in with Google. */
  hasGoogle: boolean
  /** Whether the host can send a link to players who have forgotten their password. */
  canRecover: boolean
}

/** Returns the players' sign-in page, which posts its form to its own URL. A hosted backend has a different page. */
export function signInPage(
  request: Request,
  { message, email = '', hasGoogle, canRecover }: SignInPageOptions,
): Response {
  const lang = languageOf(request)
  const google = `
    <a class="button google" href="${urlWithQuery(signInPath, request)}&amp;${googleParameter}">${logo}${labels.google[lang]}</a>
    <p class="or">${labels.or[lang]}</p>`
  return formPage(request, {
    title: labels.signIn[lang],
    message,
    content: `${hasGoogle ? google : ''}
    <p>${labels.hint[lang]}</p>
    ${emailField(lang, email, !hasGoogle)}
    <label>${labels.password[lang]}<input name="password" type="password" autocomplete="current-password" minlength="8" required${email ? ' autofocus' : ''}></label>
    <div>
      <button>${labels.enter[lang]}</button>
      <button name="${createFieldName}" class="second">${labels.create[lang]}</button>
    </div>
    ${canRecover ? `<a href="${urlWithQuery(recoverPath, request)}">${labels.forgotten[lang]}</a>` : ''}`,
  })
}

/** Doesn't match incomplete e-mail addresses such as "ana@example", which browsers accept by default. */
export const completeEmail = /^.+[.][^.@]{2,}$/

function emailField(lang: Lang, email: string, isFirst: boolean): string {
  const focus = isFirst && !email ? ' autofocus' : ''
  return `<label>${labels.email[lang]}<input name="email" type="email" autocomplete="email" pattern="${completeEmail.source}" title="ana@example.com" value="${quoted(email)}" required${focus}></label>`
}

/**
 * Returns the page where players ask for a link to set a new password. An expired link opens it too, so the form always
 * names its URL.
 */
export function recoverPage(request: Request, message?: Message, email = ''): Response {
  const lang = languageOf(request)
  return formPage(request, {
    title: labels.recover[lang],
    message,
    content: `
    ${emailField(lang, email, true)}
    <button formaction="${urlWithQuery(recoverPath, request)}">${labels.send[lang]}</button>
    <a href="${urlWithQuery(signInPath, request)}&amp;${messageParameter}">${labels.back[lang]}</a>`,
  })
}

/** Returns the page that a player's link opens. It sets a new password for the account with this e-mail address. */
export function newPasswordPage(request: Request, email: string): Response {
  const lang = languageOf(request)
  return formPage(request, {
    title: labels.newTitle[lang],
    content: `
    <label>${labels.email[lang]}<input name="email" type="email" autocomplete="username" value="${quoted(email)}" readonly></label>
    <label>${labels.newPassword[lang]}<input name="password" type="password" autocomplete="new-password" minlength="8" required autofocus></label>
    <button>${labels.save[lang]}</button>`,
  })
}

/** Returns the page that people see if the host refuses a request to one of these pages, or fails. */
export function problemPage(request: Request, status: number): Response {
  const lang = languageOf(request)
  const { pathname, search } = new URL(request.url)
  return formPage(request, {
    title: labels.signIn[lang],
    message: problems.find((problem) => statuses[problem] === status) ?? 'failed',
    status,
    content: `
    <a class="button" href="${quoted(pathname + search)}">${labels.again[lang]}</a>`,
  })
}

const problems = ['elsewhere', 'tooMany', 'busy'] as const

/** Returns the URL of another of these pages for an attribute, with the query that says where a sign-in leads. */
function urlWithQuery(path: string, request: Request): string {
  const { searchParams } = new URL(request.url)
  for (const name of [messageParameter, googleParameter, 'token']) searchParams.delete(name)
  return quoted(`${path}?${searchParams}`)
}

const logoParts = googleLogo.map(([colour, outline]) => `<path fill="${colour}" d="${outline}"/>`)
const logo = `<svg width="18" height="18" viewBox="0 0 18 18" aria-hidden="true">${logoParts.join('')}</svg>`
