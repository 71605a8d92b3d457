import { type ReactNode, useState } from 'react'
import { createPortal } from 'react-dom'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { gameSection } from './gameSection.ts'
import { UiIcon } from './icons/UiIcon.tsx'
import { useModal } from './useModal.ts'
import { usePressBeside } from './usePressBeside.ts'

const closeLabel = trilingual('Fechar', 'Close', 'Cerrar')

interface FrameProps {
  title: string
  /** What it is called to those who don't see it, if that is not its title. */
  name?: string
  /** A few words below the title. */
  note?: string
  icon?: ReactNode
  /** In place of "Close". */
  closeLabel?: string
  /** Stays in place between the title and what scrolls, as tabs do. */
  top?: ReactNode
  /** Stays in place below it. */
  footer?: ReactNode
  className?: string
  /** Then no button has the focus at first: nobody was about to press one. */
  opensByItself?: boolean
  /** Without it there is no button to close it. */
  onClose?: () => void
  children: ReactNode
}

interface WindowProps {
  /** What it is called to those who don't see it. */
  name: string
  className?: string
  /** Where the game shares its page with a speed test, it then covers the game alone. */
  opensByItself?: boolean
  onClose: () => void
  children: ReactNode
}

type DialogProps = FrameProps & Pick<WindowProps, 'onClose'>

interface PanelProps extends FrameProps {
  isModal?: boolean
  /** What it shows gives way to something else. */
  isFading?: boolean
}

/** A modal window of the game. Escape, its button and a press beside it close it, and the focus returns. */
export function GameDialog({ className, ...props }: DialogProps) {
  const { title, name = title, opensByItself, onClose } = props
  return (
    <GameWindow {...{ name, className, opensByItself, onClose }}>
      <Frame {...props} />
    </GameWindow>
  )
}

/** The same without a header of its own. */
export function GameWindow(props: WindowProps) {
  const { name, className = 'max-w-md', opensByItself = false, onClose, children } = props
  const dialog = useModal<HTMLDivElement>(onClose)
  function pressBeside() {
    const shown = dialog.current
    // Escape may have closed it during the press. While it takes no press itself, none beside it closes it either.
    if (shown && getComputedStyle(shown).pointerEvents !== 'none') onClose()
  }
  // It stays where it opened, also when the game's section comes with it and is found only later.
  const [section] = useState(() => gameSection())
  return createPortal(
    <div
      className={`zorbo-dialog-layer ${opensByItself ? 'zorbo-uninvited' : ''}`}
      {...usePressBeside(pressBeside)}
    >
      <div
        ref={dialog}
        role="dialog"
        aria-modal="true"
        aria-label={name}
        tabIndex={-1}
        className={`zorbo-dialog ${className}`}
      >
        {children}
      </div>
    </div>,
    section,
  )
}

/**
 * A panel that fills what it stands in. Escape closes it, and the focus returns. In the field it leaves the dock in use;
 * where nothing else may be used, as over a paused climb, it is modal.
 */
export function GamePanel({ className = '', isModal = false, isFading = false, ...props }: PanelProps) {
  const panel = useModal<HTMLDivElement>(props.onClose, { keepsFocus: isModal })
  return (
    <div
      ref={panel}
      role="dialog"
      aria-modal={isModal || undefined}
      aria-label={props.name ?? props.title}
      tabIndex={-1}
      data-fading={isFading ? 1 : undefined}
      className={`zorbo-dialog zorbo-panel ${className}`}
    >
      <Frame {...props} />
    </div>
  )
}

function Frame(props: FrameProps) {
  const { title, note, icon, closeLabel: label, top, footer, opensByItself, onClose, children } = props
  const { tr } = useI18n()
  return (
    <>
      <header className="zorbo-dialog-header">
        {icon}
        <h2>
          {title}
          {note && <small>{note}</small>}
        </h2>
        {onClose && (
          <button
            type="button"
            data-autofocus={opensByItself ? undefined : ''}
            aria-label={label ?? tr(closeLabel)}
            onClick={onClose}
          >
            <UiIcon kind="close" size={20} />
          </button>
        )}
      </header>
      {top}
      <div className="zorbo-dialog-body">{children}</div>
      {footer}
    </>
  )
}
