import { type ErrorComponentProps, useRouter } from '@tanstack/react-router'
import { useCallback, useEffect, useState } from 'react'
import { useI18n } from '#shell/i18n.tsx'
import { PrimaryButton } from '#shell/kit/PillButtons.tsx'
import { trilingual } from '#shell/languages.ts'
import { settlingMs } from '#shell/network.ts'
import { onWindow } from '#shell/onWindow.ts'

const heading = trilingual(
  'Você está sem conexão com a internet.',
  "You're offline.",
  'No tienes conexión a internet.',
)
const explanation = trilingual(
  'Esta página ainda não foi salva neste aparelho. Ela abre assim que a conexão voltar.',
  'This page isn’t saved on this device yet. It will open as soon as you’re back online.',
  'Esta página todavía no está guardada en este dispositivo. Se abrirá en cuanto vuelva la conexión.',
)
const retryLabel = trilingual('Tentar de novo', 'Try again', 'Intentar de nuevo')

/** Replaces a page whose code is missing because there is no network. Other errors go to the root's error page. */
export function PageErrorPage({ error, reset }: ErrorComponentProps) {
  const { tr } = useI18n()
  const router = useRouter()
  const [isOffline] = useState(() => typeof window !== 'undefined' && !navigator.onLine)
  const retry = useCallback(() => void router.invalidate().then(reset), [router, reset])
  useEffect(() => {
    const retrySoon = () => setTimeout(retry, settlingMs)
    // It may be back already.
    if (navigator.onLine) retrySoon()
    return onWindow(['online'], retrySoon)
  }, [retry])

  if (!isOffline) throw error
  return (
    <div className="mx-auto flex max-w-md flex-col items-center gutter-5 py-20 text-center sm:py-28">
      <h1 className="text-2xl">{tr(heading)}</h1>
      <p className="mt-2 text-muted">{tr(explanation)}</p>
      <PrimaryButton className="mt-8" onClick={retry}>
        {tr(retryLabel)}
      </PrimaryButton>
    </div>
  )
}
