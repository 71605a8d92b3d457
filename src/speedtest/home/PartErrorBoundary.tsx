import { Component, type ReactNode } from 'react'
import { LocalizedText } from '#shell/i18n.tsx'
import { SecondaryButton } from '#shell/kit/PillButtons.tsx'

interface PartErrorBoundaryProps {
  children: ReactNode
  /** Shown with a retry button if the part fails. By default, nothing is shown. */
  apology?: ReactNode
}

/** Keeps the rest of the page working if one part fails or its code doesn't load. */
export class PartErrorBoundary extends Component<PartErrorBoundaryProps, { failed: boolean }> {
  override state = { failed: false }

  static getDerivedStateFromError() {
    return { failed: true }
  }

  override render() {
    const { children, apology } = this.props
    if (!this.state.failed) return children
    if (!apology) return null
    return (
      <div role="alert" className="rounded-3xl border bg-card p-6">
        <p className="font-semibold text-balance">{apology}</p>
        <SecondaryButton className="mt-4" onClick={() => this.setState({ failed: false })}>
          <LocalizedText pt="Tentar de novo" en="Try again" es="Intentar de nuevo" />
        </SecondaryButton>
      </div>
    )
  }
}
