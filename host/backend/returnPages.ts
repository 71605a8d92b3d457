import { arrivedSessionKey, signInStateKey } from '#shell/sessionCapture.ts'
import { scriptPage } from './formPage.ts'
import { messageParameter } from './signInPages.ts'
import type { SignInProblem } from './signInTexts.ts'
import { signInPath } from './signInUrls.ts'

/**
 * Returns a page that stores a session in the tab, and then opens `path`. A session in the URL would stay in the
 * browser's history, which may be synced to other devices. The game ignores sessions whose `state` the tab hasn't
 * stored, because a link could contain somebody else's. `state` makes it accept this one. If the browser refuses to
 * store anything, the sign-in page says so.
 */
export function returnPage(path: string, session: object, state?: string): Response {
  const sent = new URLSearchParams(Object.entries(session))
  if (state) sent.set('state', state)
  const stored = { [arrivedSessionKey]: `${sent}`, ...(state && { [signInStateKey]: state }) }
  const query = { redirect_uri: path, [messageParameter]: 'blocked' satisfies SignInProblem }
  const problemPath = `${signInPath}?${new URLSearchParams(query)}`
  return scriptPage(`
    let path = ${scriptValue(path)}
    try { Object.assign(sessionStorage, ${scriptValue(stored)}) } catch { path = ${scriptValue(problemPath)} }
    location.replace(path)
  `)
}

/**
 * Returns a page that posts the session to the window that opened it, if that is on the same origin. That window then
 * closes this page.
 */
export function handOverPage(tokens: object): Response {
  return scriptPage(
    `opener?.postMessage(${scriptValue(tokens)}, location.origin); setTimeout(close, opener ? 5000 : 0)`,
  )
}

/**
 * Returns the page behind a reset link, which sends a form to its own URL at once. Only that uses up the link:
 * messengers open links too, to show a preview.
 */
export function resetPage(): Response {
  return scriptPage('document.forms[0].submit()', '<form method="post" style="display: none"></form>')
}

function scriptValue(value: unknown): string {
  return JSON.stringify(value).replaceAll('<', '\\u003c')
}
