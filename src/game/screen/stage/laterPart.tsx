import { type ComponentType, useEffect, useState } from 'react'
import { GameDialog } from '#game/kit/GameDialog.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { createObservable } from '#shell/observable.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { useObservable } from '#shell/useObservable.ts'

const texts = {
  opening: trilingual('Abrindo…', 'Opening…', 'Abriendo…'),
  failed: trilingual('Não abriu', 'It did not open', 'No se abrió'),
  line: trilingual(
    'Esta parte do jogo não chegou. Confira a internet e tente de novo.',
    'This part of the game did not arrive. Check your internet and try again.',
    'Esta parte del juego no llegó. Revisa internet e intenta de nuevo.',
  ),
  again: trilingual('Tentar de novo', 'Try again', 'Intentar de nuevo'),
}

const waiting = new Set<() => Promise<void>>()

/**
 * A part whose code is fetched when it is first shown, or before, by `fetchLaterParts`. A dialog tells when that fails,
 * and offers another try. Anything else is left out until its code has come.
 */
export function laterPart<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  const code = createObservable<ComponentType<Props> | null>(null)
  const fetchCode = async () => {
    code.set(await load())
    waiting.delete(fetchCode)
  }
  waiting.add(fetchCode)

  // biome-ignore lint/correctness/noComponentHookFactories: one component a slot, made where the slot is filled
  return function LaterPart(props: Props) {
    const Part = useObservable(code)
    const [hasFailed, setHasFailed] = useState(false)
    useEffect(() => {
      if (!code.view() && !hasFailed) fetchCode().catch(() => setHasFailed(true))
    }, [hasFailed])
    if (Part) return <Part {...props} />
    if (!('onClose' in props)) return null
    const onClose = props.onClose as () => void
    return hasFailed ? <Failure onClose={onClose} onRetry={() => setHasFailed(false)} /> : <Opening />
  }
}

/** Fetches what is still missing, one part after the other, as long as nothing better is to be done. */
export async function fetchLaterParts(signal: AbortSignal): Promise<void> {
  for (const fetchCode of waiting) {
    await whenNoTestRuns()
    if (signal.aborted) return
    // Whoever opens the part learns of a failure.
    await fetchCode().catch(() => {})
  }
}

/** Seen only where the code takes its time. */
function Opening() {
  const { tr } = useI18n()
  return (
    <p role="status" className="zorbo-chip zorbo-opening">
      {tr(texts.opening)}
    </p>
  )
}

function Failure({ onClose, onRetry }: { onClose: () => void; onRetry: () => void }) {
  const { tr } = useI18n()
  return (
    <GameDialog title={tr(texts.failed)} className="max-w-sm" onClose={onClose}>
      <p>{tr(texts.line)}</p>
      <button type="button" className="zorbo-settings-button mt-4 w-full" onClick={onRetry}>
        {tr(texts.again)}
      </button>
    </GameDialog>
  )
}
