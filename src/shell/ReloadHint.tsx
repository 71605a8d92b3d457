import { LocalizedText } from './i18n.tsx'
import { isReloadHeld } from './missingCode.ts'
import { useObservable } from './useObservable.ts'

/** Explains that a part of the page opens only after a reload, which would lose the visitor's test result or climb. */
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
