import { LocalizedText } from './i18n.tsx'
import { isReloadHeld } from './missingCode.ts'
import { useObservable } from './useObservable.ts'

/** For whoever tries again in vain, because the reload that would help must not take what is in view. */
export function ReloadHint() {
  if (!useObservable(isReloadHeld)) return null
  return (
    <p role="status" className="text-balance">
      <LocalizedText
        pt="Para abrir, a página precisa recarregar. Feche o resultado ou termine a partida e tente de novo."
        en="The page has to reload before this can open. Close the result or finish your climb, then try again."
        es="Para abrir esto hay que recargar la página. Cierra el resultado o termina la partida e inténtalo de nuevo."
      />
    </p>
  )
}
