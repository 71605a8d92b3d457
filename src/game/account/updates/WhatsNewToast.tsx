import { CloudCheck, LogOut, Sparkles } from 'lucide-react'
import { useEffect, useLayoutEffect, useState } from 'react'
import { leftAccountKey } from '#game/account/cloud/cloudSync.ts'
import { Toast, ToastCard, useLongToast } from '#game/kit/Toast.tsx'
import { GAME_VERSION, newestRelease, SEEN_VERSION_KEY } from '#game/model/releases/newestRelease.data.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { localStore, sessionStore } from '#shell/storage.ts'

const delayMs = 1200

const texts = {
  title: trilingual('Novidades', 'What’s new', 'Novedades'),
  more: trilingual(
    'Detalhes em Configurações › Sobre',
    'Details in Settings › About',
    'Detalles en Ajustes › Acerca de',
  ),
  signedOut: trilingual('Conta desconectada', 'Signed out', 'Sesión cerrada'),
  safe: trilingual(
    'O seu progresso está salvo na conta e volta quando você entrar.',
    'Your progress is safe in your account, and comes back when you sign in.',
    'Tu progreso está guardado en la cuenta y volverá cuando entres.',
  ),
  signIn: trilingual(
    'Para continuar com o progresso da sua conta, entre de novo.',
    'To continue with your account’s progress, sign in again.',
    'Para seguir con el progreso de tu cuenta, vuelve a entrar.',
  ),
}

type News = 'saved' | 'signed out' | 'new version'

const shownMs: Readonly<Record<News, number>> = { saved: 15_000, 'signed out': 15_000, 'new version': 7000 }

/**
 * Returns what to announce once: that a player has been signed out, or a new version of the game. After a sign-out, the
 * game begins without their progress. `saved` means that their account certainly has it.
 */
function takeNews(): News | null {
  const signedOut = sessionStore.read(leftAccountKey)
  if (signedOut !== null) {
    sessionStore.remove(leftAccountKey)
    return signedOut === 'saved' ? 'saved' : 'signed out'
  }
  const seen = localStore.read(SEEN_VERSION_KEY)
  const isStored = localStore.write(SEEN_VERSION_KEY, GAME_VERSION)
  return seen && seen !== GAME_VERSION && isStored ? 'new version' : null
}

/** Shows one piece of news when the game opens. */
export function WhatsNewToast() {
  const { tr } = useI18n()
  const [news, setNews] = useState<News | null>(null)
  const [isShown, setIsShown] = useState(false)
  // Makes pop-ups wait from the start. On a slow device, one could otherwise open just before the toast.
  useLongToast(news !== null)
  useLayoutEffect(() => {
    const taken = takeNews()
    // During development, React runs this twice, and the second time finds nothing.
    if (taken) setNews(taken)
  }, [])
  useEffect(() => {
    if (!news) return
    const timer = isShown
      ? setTimeout(() => setNews(null), shownMs[news])
      : setTimeout(() => setIsShown(true), delayMs)
    return () => clearTimeout(timer)
  }, [news, isShown])
  const shown = isShown && news
  return (
    <Toast>
      {shown === 'saved' && (
        <ToastCard icon={<CloudCheck aria-hidden />} title={tr(texts.signedOut)}>
          {tr(texts.safe)}
        </ToastCard>
      )}
      {shown === 'signed out' && (
        <ToastCard icon={<LogOut aria-hidden />} title={tr(texts.signedOut)}>
          {tr(texts.signIn)}
        </ToastCard>
      )}
      {shown === 'new version' && (
        <ToastCard icon={<Sparkles aria-hidden />} title={`${tr(texts.title)} · v${GAME_VERSION}`}>
          {tr(newestRelease.items[0]!)}
          <span className="block text-xs font-normal">{tr(texts.more)}</span>
        </ToastCard>
      )}
    </Toast>
  )
}
