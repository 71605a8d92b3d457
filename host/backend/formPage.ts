import { languageTags, localizePath } from '#shell/languages.ts'
import { type Message, messages, statuses } from './signInTexts.ts'
import { languageOf } from './signInUrls.ts'

/** The frame and look of the pages on which people sign in. They work without the site's scripts and style sheet. */

interface FormPage {
  title: string
  /** What the page says about the last request. */
  message?: Message
  /** By default, the one that belongs to the message. */
  status?: number
  /** The HTML of the form's content. */
  content: string
}

export function formPage(request: Request, { title, message, status, content }: FormPage): Response {
  const lang = languageOf(request)
  const notice = message && messages[message][lang]
  return htmlPage(
    `<html lang="${languageTags[lang]}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${notice ? `${notice} ` : ''}${title}</title>
<link rel="icon" href="/favicon.ico">
<link rel="stylesheet" href="/fonts/fonts.css">
<script>${resetFormScript}${ignoreDoublePressScript(message === 'sent')}${request.method === 'POST' ? forgetFormScript : ''}</script>
${look}
<main>
  <a href="${localizePath('/', lang)}"><img src="/icon-136.png" alt="" width="34" height="34"> <span>Zorbo<b>Test</b></span></a>
  <form method="post">
    <h1>${title}</h1>
    ${notice ? `<p role="alert">${notice}</p>` : ''}${content}
  </form>
</main>
</html>`,
    status ?? (message && statuses[message]),
  )
}

/** Returns a page that only runs a script. */
export function scriptPage(script: string, content = ''): Response {
  return htmlPage(`${look}${content}<script>${script}</script>`)
}

function htmlPage(html: string, status = 200): Response {
  return new Response(`<!doctype html>${html}`, {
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

/** Escapes a string for use in an attribute. */
export function quoted(text: string): string {
  return text.replaceAll('&', '&amp;').replaceAll('"', '&quot;')
}

/** Resets the form when the page returns from the back/forward cache, so that nobody finds the password in it. */
const resetFormScript = 'onpageshow = (event) => event.persisted && document.forms[0].reset()'

/**
 * Returns a script that ignores the second half of a double press. Otherwise, people would get two e-mails, of which one
 * doesn't work. If the first half has already sent an e-mail and so opened this page, the page's clock began with it.
 */
function ignoreDoublePressScript(hasSent: boolean): string {
  return `; let pressedAt = ${hasSent ? 0 : -1000}
    onsubmit = (event) => {
      if (event.timeStamp - pressedAt < 1000) event.preventDefault()
      pressedAt = event.timeStamp
    }`
}

/**
 * Runs in the response to a form. Makes the browser forget that form, because otherwise people who go back to the page
 * see an error page of the browser, which offers to send the password again.
 */
const forgetFormScript = "; history.replaceState(null, '')"

/**
 * Imitates the site's look. The site's style sheet has a different name in every build, so these pages can't link to
 * it. Ends with `<body>`, because Firefox shows no background until a page has a body.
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
  /* Sticky, because low windows scroll down to the focused field. */
  [role=alert] { position: sticky; top: 0.5rem; border-radius: 0.75rem; padding: 0.75rem 1rem; background: color-mix(in srgb, var(--primary) 12%, var(--card)); color: inherit; font-weight: 600 }
  .or { display: flex; gap: 0.75rem; align-items: center }
  .or::before, .or::after { flex: 1; border-top: 1px solid var(--line); content: '' }
  label { display: grid; gap: 0.25rem; font-weight: 600 }
  input { min-height: 3rem; width: 100%; border: 1px solid var(--line); border-radius: 0.75rem; padding: 0 1rem; background: var(--ground); color: inherit; font: inherit; font-weight: 400 }
  div { display: grid; grid-template-columns: 1fr auto; gap: 0.75rem }
  form a { justify-self: start; padding: 0.625rem 0; color: var(--primary); font-weight: 600 }
  button, form .button { display: flex; gap: 0.75rem; align-items: center; justify-content: center; justify-self: stretch; min-height: 3rem; border: 1px solid transparent; border-radius: 99px; padding: 0 1rem; background: var(--primary); color: var(--on-primary); font: 600 1rem Manrope, sans-serif; text-decoration: none; cursor: pointer }
  .second { border-color: var(--line); background: none; color: inherit }
  form .google { border-color: var(--muted); background: var(--ground); color: inherit }
  :focus-visible { outline: 2px solid var(--primary); outline-offset: 2px }
</style>
<body>`
