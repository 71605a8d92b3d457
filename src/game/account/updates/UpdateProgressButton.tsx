import { audioEngine } from '#game/audio/audioEngine.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import './updates.css'

interface UpdateProgressButtonProps {
  label: string
  /** In percent, or null if nothing is in progress. */
  progress: number | null
  busy?: boolean
  /** Whether the button pulses to draw attention. */
  pulse?: boolean
  onClick: () => void
}

/** A button that also shows the progress of the action it started. */
export function UpdateProgressButton({
  label,
  progress,
  busy = false,
  pulse = false,
  onClick,
}: UpdateProgressButtonProps) {
  return (
    <button
      type="button"
      className={`zorbo-settings-button zorbo-filling ${pulse ? 'zorbo-update-pulse' : ''}`}
      // `aria-disabled`, because a disabled button would lose the focus.
      aria-disabled={busy}
      aria-busy={busy}
      onClick={busy ? undefined : withSound(onClick)}
    >
      {progress !== null && <i style={{ width: `${Math.min(100, Math.max(0, progress))}%` }} />}
      <span>{label}</span>
    </button>
  )
}

const cancel = trilingual('Cancelar download', 'Cancel download', 'Cancelar descarga')

export function CancelDownloadButton({ onClick }: { onClick: () => void }) {
  const { tr } = useI18n()
  return (
    <button
      type="button"
      className="min-h-11 w-full text-sm font-semibold underline"
      onClick={withSound(onClick)}
    >
      {tr(cancel)}
    </button>
  )
}

function withSound(action: () => void): () => void {
  return () => {
    audioEngine.sfx('ui')
    action()
  }
}
