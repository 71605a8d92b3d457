import { LocalizedText } from './i18n.tsx'
import { isReloadHeld } from './missingCode.ts'
import { useObservable } from './useObservable.ts'

/** For whoever tries again in vain, because the reload that would help must not take what is in view. */
export function ReloadHint() {
  if (!useObservable(isReloadHeld)) return null
  return (
    <p role="status" className="text-balance">
      <LocalizedText
        pt="Isto só abre com a página recarregada. Tente de novo depois de fechar o resultado ou terminar a partida."
        en="This opens only once the page has reloaded. Try again after you have closed the result or finished your climb."
        es="Esto solo se abre con la página recargada. Inténtalo de nuevo después de cerrar el resultado o terminar la partida."
      />
    </p>
  )
}
