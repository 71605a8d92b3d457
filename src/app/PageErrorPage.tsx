import { type ErrorComponentProps, useRouter } from '@tanstack/react-router'
import { useCallback, useEffect, useState } from 'react'
import { useI18n } from '#shell/i18n.tsx'
import { PrimaryButton } from '#shell/kit/PillButtons.tsx'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { hasFailedBefore, isMissingCode } from '#shell/missingCode.ts'
import { isOffline, waitUntilSiteReachable } from '#shell/network.ts'

const offlineHeading = trilingual(
  'Você está sem conexão com a internet.',
  "You're offline.",
  'No tienes conexión a internet.',
)
const unreachableHeading = trilingual(
  'Sem conexão com o ZorboTest',
  'No connection to ZorboTest',
  'Sin conexión con ZorboTest',
)
const explanation = trilingual(
  'Esta página ainda não foi salva neste aparelho. Ela abre assim que a conexão voltar.',
  'This page isn’t saved on this device yet. It will open as soon as you’re back online.',
  'Esta página todavía no está guardada en este dispositivo. Se abrirá en cuanto vuelva la conexión.',
)
const retryLabel = trilingual('Tentar de novo', 'Try again', 'Intentar de nuevo')

/**
 * Shown if a page's code can't be loaded because the device is offline or the site doesn't respond. Other errors go to
 * the root's error page.
 */
export function PageErrorPage({ error, reset }: ErrorComponentProps) {
  const [heading] = useState(() =>
    isOffline() ? offlineHeading : isMissingCode(error) && unreachableHeading,
  )
  if (!heading) throw error
  return <UnreachablePage heading={heading} reset={reset} />
}

function UnreachablePage({ heading, reset }: { heading: LocalizedString; reset: () => void }) {
  const { tr } = useI18n()
  const router = useRouter()
  const [isFirstFailure] = useState(() => !hasFailedBefore(location.pathname))
  const retry = useCallback(() => void router.invalidate().then(reset), [router, reset])
  useEffect(() => {
    const visit = new AbortController()
    const { signal } = visit
    void waitUntilSiteReachable(signal).then((wasSilent) => {
      // Retry if the site was down, or if this is the page's first failure. If its code is still missing after that,
      // another retry won't help.
      if (!signal.aborted && (wasSilent || isFirstFailure)) retry()
    })
    return () => visit.abort()
  }, [retry, isFirstFailure])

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
