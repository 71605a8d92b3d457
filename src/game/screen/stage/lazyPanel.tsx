import type { ComponentType } from 'react'
import { GameDialog } from '#game/kit/GameDialog.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { LazyPart, lazyCode } from '#shell/LazyPart.tsx'
import { trilingual } from '#shell/languages.ts'
import { ReloadHint } from '#shell/ReloadHint.tsx'
import { whenNoTestRuns } from '#shell/testRunning.ts'

const texts = {
  opening: trilingual('Abrindo…', 'Opening…', 'Abriendo…'),
  failed: trilingual('Não foi possível abrir', 'Couldn’t open this', 'No se pudo abrir'),
  line: trilingual(
    'Esta parte do jogo não carregou. Confira a sua conexão e tente de novo.',
    'This part of the game didn’t load. Check your connection and try again.',
    'Esta parte del juego no se cargó. Revisa tu conexión e inténtalo de nuevo.',
  ),
  again: trilingual('Tentar de novo', 'Try again', 'Intentar de nuevo'),
}

const panels: { view: () => unknown; fetch: () => Promise<void> }[] = []

/**
 * Returns a panel whose code is fetched by `prefetchPanels`, or when the panel is first shown. If that fails, a
 * dialog says so and offers to retry. Panels that can't be closed stay invisible until their code arrives.
 */
export function lazyPanel<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  const code = lazyCode(load)
  panels.push(code)

  // biome-ignore lint/correctness/noComponentHookFactories: called once per panel, when its module loads
  return function LazyPanel(props: Props) {
    const onClose = 'onClose' in props ? (props.onClose as () => void) : null
    return (
      <LazyPart
        code={code}
        props={props}
        placeholder={onClose && <Opening />}
        renderFailure={(retry) => onClose && <Failure onClose={onClose} onRetry={retry} />}
      />
    )
  }
}

/** Fetches missing panels one by one until aborted. Waits while a speed test is running. */
export async function prefetchPanels(signal: AbortSignal): Promise<void> {
  for (const panel of panels) {
    if (panel.view()) continue
    await whenNoTestRuns()
    if (signal.aborted) return
    // Ignores failures: opening the panel fetches it again, and reports a failure.
    await panel.fetch().catch(() => {})
  }
}

/** Shows that a panel is loading. Only becomes visible if loading takes long. */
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
      <ReloadHint />
      <button type="button" className="zorbo-settings-button mt-4 w-full" onClick={onRetry}>
        {tr(texts.again)}
      </button>
    </GameDialog>
  )
}
