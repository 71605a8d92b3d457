import type { ReactNode } from 'react'
import { createPortal } from 'react-dom'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { gameSection } from './gameSection.ts'
import { UiIcon } from './icons/UiIcon.tsx'
import { useModal } from './useModal.ts'

const closeLabel = trilingual('Fechar', 'Close', 'Cerrar')

interface FrameProps {
  title: string
  icon?: ReactNode
  /** In place of "Close". */
  closeLabel?: string
  /** Stays in place between the title and what scrolls, as tabs do. */
  top?: ReactNode
  /** Stays in place below it. */
  footer?: ReactNode
  className?: string
  onClose: () => void
  children: ReactNode
}

interface DialogProps extends FrameProps {
  /** Where the game shares its page with a speed test, it then covers the game alone. */
  opensByItself?: boolean
}

/** A modal window of the game. Escape, its button and a press beside it close it, and the focus returns. */
export function GameDialog({ className = 'max-w-md', opensByItself = false, ...props }: DialogProps) {
  const dialog = useModal<HTMLDivElement>(props.onClose)
  return createPortal(
    <div
      className={`zorbo-dialog-layer ${opensByItself ? 'zorbo-uninvited' : ''}`}
      onPointerDown={(event) => event.target === event.currentTarget && props.onClose()}
    >
      <div
        ref={dialog}
        role="dialog"
        aria-modal="true"
        aria-label={props.title}
        tabIndex={-1}
        className={`zorbo-dialog ${className}`}
      >
        <Frame {...props} />
      </div>
    </div>,
    gameSection(),
  )
}

/**
 * A panel in the field, above the dock, which stays in use. Escape closes it while the focus is in it, or nowhere, and
 * the focus returns.
 */
export function GamePanel({ className = '', ...props }: FrameProps) {
  const panel = useModal<HTMLDivElement>(props.onClose, { keepsFocus: false })
  return (
    <div
      ref={panel}
      role="dialog"
      aria-label={props.title}
      tabIndex={-1}
      className={`zorbo-dialog zorbo-panel ${className}`}
    >
      <Frame {...props} />
    </div>
  )
}

function Frame({ title, icon, closeLabel: label, top, footer, onClose, children }: FrameProps) {
  const { tr } = useI18n()
  return (
    <>
      <header className="zorbo-dialog-header">
        {icon}
        <h2>{title}</h2>
        <button type="button" data-autofocus="" aria-label={label ?? tr(closeLabel)} onClick={onClose}>
          <UiIcon kind="close" size={20} />
        </button>
      </header>
      {top}
      <div className="zorbo-dialog-body">{children}</div>
      {footer}
    </>
  )
}
