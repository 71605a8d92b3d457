import { apkLoginKey } from '#game/model/progress/keys.ts'
import { backend } from '#shell/backend.ts'
import { arrivedSession, refuseArrivedSession } from '#shell/signInReturn.ts'
import { localStore, sessionStore } from '#shell/storage.ts'
import {
  apkLoginTriedKey,
  isApkWrapper,
  isAppSignInPending,
  sessionIntentLink,
  startApkGoogleLogin,
} from './androidApp.ts'
import { adoptStoredSession, restoreSession } from './restoreSession.ts'
import { expectedSession } from './signedIn.ts'

/** How long to wait for the app to open before showing a link to it. */
const timeoutMs = 1500
const overlayId = 'apk-return'

/** Finishes a sign-in that led to this page: hands the session to the Android app, or restores it here. */
export async function finishSignIn(): Promise<void> {
  if (!isApkWrapper()) {
    if (new URLSearchParams(location.search).get('apk-login') === '1')
      localStore.write(apkLoginKey, `${Date.now()}`)
    if (isAppSignInPending()) return sendSessionToApp()
  }
  if (expectedSession()) {
    await restoreSession()
    return
  }
  // Drops a session that this tab didn't ask for: a link from somebody else could sign the player in to that person's
  // account, which would then receive the progress made here. Password-recovery links are allowed.
  if (arrivedSession()?.origin !== 'recovery') refuseArrivedSession()
  await adoptStoredSession()
}

/** Runs in the browser during a sign-in for the Android app. Sends the session to the app as soon as there is one. */
async function sendSessionToApp(): Promise<void> {
  const { auth } = await backend()
  let isSent = false
  const send = (session: unknown) => {
    const link = sessionIntentLink(session)
    if (isSent || !link) return
    isSent = true
    openApp(link)
  }
  const { data: listening } = auth.onAuthStateChange((event, session) => {
    if (event !== 'SIGNED_IN' || !session) return
    listening.subscription.unsubscribe()
    send(session)
  })
  const arrived = arrivedSession()
  if (arrived?.origin === 'foreign') {
    // Hand the session to the app, which started this sign-in. Don't use it here: the browser's current user stays
    // signed in.
    refuseArrivedSession()
    return send(arrived)
  }
  if (arrived) await restoreSession()
  const { data } = await auth.getSession()
  if (data.session) return send(data.session)
  // Start only one sign-in per tab, and none if the URL already contains the result of one.
  if (arrived || /code=/.test(location.hash + location.search) || sessionStore.read(apkLoginTriedKey)) return
  sessionStore.write(apkLoginTriedKey, '1')
  startApkGoogleLogin()
}

function openApp(link: string): void {
  const watching = new AbortController()
  const finish = () => {
    localStore.remove(apkLoginKey)
    sessionStore.remove(apkLoginTriedKey)
  }
  const look = () => {
    if (!document.hidden) return
    watching.abort()
    finish()
  }
  document.addEventListener('visibilitychange', look, { signal: watching.signal })
  setTimeout(() => {
    if (document.hidden) return
    showReturnOverlay(link, 'Conta Google conectada! Toque para voltar ao jogo.', finish)
  }, timeoutMs)
  location.assign(link)
}

/** Covers the page with a link that leads back to the app. */
export function showReturnOverlay(link: string, message: string, onClick?: () => void): void {
  document.getElementById(overlayId)?.remove()
  const overlay = styled('div', {
    position: 'fixed',
    inset: '0',
    zIndex: '2147483647',
    display: 'grid',
    placeItems: 'center',
    padding: '1rem',
    background: 'rgba(26,8,52,.92)',
  })
  overlay.id = overlayId
  const card = styled('div', {
    maxWidth: '340px',
    padding: '1.5rem',
    border: '3px solid #ffcf3a',
    borderRadius: '1.25rem',
    background: '#3a1670',
    textAlign: 'center',
  })
  const text = styled('p', { margin: '0 0 1rem', color: '#ffe27a', font: 'bold 18px system-ui, sans-serif' })
  text.textContent = message
  const back = styled('a', {
    display: 'inline-block',
    padding: '0.75rem 1.25rem',
    borderRadius: '999px',
    background: '#ffcf3a',
    color: '#3a1670',
    font: 'bold 16px system-ui, sans-serif',
  })
  back.href = link
  back.textContent = 'Voltar para o Zorbo Climb'
  if (onClick) back.addEventListener('click', onClick)
  card.append(text, back)
  overlay.append(card)
  document.body.append(overlay)
}

function styled<Tag extends 'a' | 'div' | 'p'>(tag: Tag, style: Partial<CSSStyleDeclaration>) {
  const element = document.createElement(tag)
  Object.assign(element.style, style)
  return element
}
