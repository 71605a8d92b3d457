/*
 * Shows a message once after a sign-out. The sign-out leaves a note under `leftAccountKey` in
 * session storage, and this toast uses it up when it opens.
 */
import { CloudCheck } from 'lucide-react'
import { LongToastCard, Toast, useOpeningToast } from '#game/kit/Toast.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { sessionStore } from '#shell/storage.ts'
import { leftAccountKey } from './cloudSync.ts'

const texts = {
  title: trilingual('Conta desconectada', 'Signed out', 'Sesión cerrada'),
  safe: trilingual(
    'O seu progresso está guardado na conta e volta quando você entrar.',
    'Your progress is safe in your account, and comes back when you sign in.',
    'Tu progreso está guardado en la cuenta y vuelve cuando entres.',
  ),
}

/** Explains once why the game begins empty after a sign-out. */
export function SignedOutToast() {
  const { tr } = useI18n()
  // The note is read before it is removed, because the result depends on it. Once it is gone, a
  // reload in the same tab shows no message.
  const isShown = useOpeningToast(() => {
    const isSignedOut = sessionStore.read(leftAccountKey) !== null
    sessionStore.remove(leftAccountKey)
    return isSignedOut
  })
  return (
    <Toast>
      {isShown && (
        <LongToastCard icon={<CloudCheck aria-hidden />} title={tr(texts.title)}>
          {tr(texts.safe)}
        </LongToastCard>
      )}
    </Toast>
  )
}
