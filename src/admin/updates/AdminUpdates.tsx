import { handleUpdateButtonPress, useUpdateState } from '#shell/updates/updateEngine.ts'
import { panelVersionLabel, updateButtonLabel, updateStatusText } from './updateTexts.ts'

/** One button for all steps of an update: check, download and apply. */
export function AdminUpdateButton({ className = '' }: { className?: string }) {
  const state = useUpdateState()
  const { phase, pct } = state
  const isBusy = phase === 'checking' || phase === 'downloading'
  const isOffered = phase === 'available' || phase === 'ready'
  const filled = phase === 'downloading' ? (pct ?? 0) : phase === 'ready' ? 100 : 0
  return (
    <button
      type="button"
      data-adm-update={phase}
      // Not `disabled`, which would take the focus away from keyboard users.
      aria-disabled={isBusy}
      aria-busy={isBusy}
      className={`relative min-h-10 overflow-hidden rounded-xl border px-4 text-sm font-semibold aria-disabled:opacity-80 ${isOffered ? 'border-primary text-primary' : 'bg-card hover:border-primary'} ${className}`}
      onClick={isBusy ? undefined : handleUpdateButtonPress}
    >
      <span
        className="absolute inset-y-0 left-0 bg-primary/20 transition-[width] motion-reduce:transition-none"
        style={{ width: `${filled}%` }}
      />
      {/* No `role` here: the button would lose its accessible name. */}
      <span aria-live="polite" className="relative">
        {updateButtonLabel(state)}
      </span>
    </button>
  )
}

/** Shows the panel's version, and the button to update it. */
export function AdminVersionBlock({ compact = false }: { compact?: boolean }) {
  const status = updateStatusText(useUpdateState())
  return (
    <div className={`grid gap-1.5 ${compact ? 'text-center text-xs' : 'justify-items-start text-sm'}`}>
      <p data-adm-version="" className={compact ? 'text-muted' : 'font-semibold'}>
        {panelVersionLabel()}
      </p>
      {status && <p className="text-muted">{status}</p>}
      <AdminUpdateButton className={compact ? 'w-full' : 'w-full sm:w-64'} />
    </div>
  )
}

/** Announces an update on narrow screens, which have no side panel with an update button. */
export function AdminUpdateBanner() {
  const state = useUpdateState()
  if (!['available', 'downloading', 'ready'].includes(state.phase)) return null
  return (
    <div className="flex items-center gap-3 border-b bg-card px-4 py-2 text-sm lg:hidden">
      <p className="min-w-0 flex-1">{updateStatusText(state)}</p>
      <AdminUpdateButton />
    </div>
  )
}
