/*
 * Renders the children until one of them throws while rendering, then swaps them for an alert with
 * a restart button and a reload hint. React first derives `failed` from the error and later passes
 * the error on for logging. The button clears `failed`, which mounts the children afresh.
 */
import { Component, type ReactNode } from 'react'
import { LocalizedText } from '#shell/i18n.tsx'
import { PrimaryButton } from '#shell/kit/PillButtons.tsx'
import { ReloadHint } from '#shell/ReloadHint.tsx'

/** Keeps an error in the game from taking down the whole page, and offers to restart the game. */
export class GameErrorBoundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  override state = { failed: false }

  static getDerivedStateFromError() {
    return { failed: true }
  }

  /**
   * React calls this after the alert has been committed. Logging belongs here because
   * `getDerivedStateFromError` runs during rendering and must stay free of side effects.
   */
  override componentDidCatch(error: unknown) {
    console.error('[zorbo-climb]', error)
  }

  override render() {
    // If the children throw again after a restart, `failed` turns true once more and the alert
    // returns.
    if (!this.state.failed) return this.props.children
    return (
      <div
        role="alert"
        className="m-auto flex min-h-80 max-w-[min(24rem,90%)] flex-col items-center justify-center gap-3 rounded-3xl bg-card p-6 text-center shadow-soft"
      >
        <p className="font-game text-2xl">
          <LocalizedText
            pt="Ops! O jogo tropeçou."
            en="Oops! The game stumbled."
            es="¡Ups! El juego tropezó."
          />
        </p>
        <p className="text-balance text-muted">
          <LocalizedText
            pt="Seu progresso e suas moedas estão salvos. Toque para voltar ao início do jogo."
            en="Your progress and coins are safe. Tap to return to the game start."
            es="Tu progreso y tus monedas están a salvo. Toca para volver al inicio del juego."
          />
        </p>
        <PrimaryButton onClick={() => this.setState({ failed: false })}>
          <LocalizedText pt="Voltar ao jogo" en="Back to the game" es="Volver al juego" />
        </PrimaryButton>
        <ReloadHint />
      </div>
    )
  }
}
