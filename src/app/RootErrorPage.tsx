import { type ErrorComponentProps, useRouter } from '@tanstack/react-router'
import { useEffect } from 'react'
import { reportBoundaryError } from '#shell/errorReporter.ts'
import { PrimaryButton } from '#shell/kit/PillButtons.tsx'

export function RootErrorPage({ error, reset }: ErrorComponentProps) {
  const router = useRouter()
  useEffect(() => {
    console.error(error)
    reportBoundaryError(error, 'root_error_page')
  }, [error])
  return (
    <main lang="pt-BR" className="mx-auto flex max-w-md flex-col items-center px-5 py-28 text-center">
      <h1 className="text-2xl">Esta página não carregou</h1>
      <p className="mt-2 text-muted">Algo deu errado. Tente novamente.</p>
      <PrimaryButton className="mt-8" onClick={() => void router.invalidate().then(reset)}>
        Tentar de novo
      </PrimaryButton>
    </main>
  )
}
