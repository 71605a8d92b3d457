import { type ReactNode, useState } from 'react'
import { createPortal } from 'react-dom'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { gameSection } from './gameSection.ts'
import { UiIcon } from './icons/UiIcon.tsx'
import { useClickOutside } from './useClickOutside.ts'
import { useModal } from './useModal.ts'

const closeLabel = trilingual('Fechar', 'Close', 'Cerrar')

interface FrameProps {
  title: string
  /** The name for screen readers. Defaults to the title. */
  name?: string
  /** A few words below the title. */
  note?: string
  icon?: ReactNode
  /** The label of the close button. Defaults to "Close". */
  closeLabel?: string
  /** Content between the title and the scrolling part, such as tabs. */
  top?: ReactNode
  /** Content below the scrolling part, such as buttons. */
  footer?: ReactNode
  className?: string
  /**
   * Whether the dialog opens by itself. If so, its close button isn't focused, because an accidental key press could
   * close the dialog.
   */
  opensByItself?: boolean
  /** If missing, there is no close button. */
  onClose?: () => void
  children: ReactNode
}

interface BareDialogProps {
  /** The name for screen readers. */
  name: string
  className?: string
  /** Whether the dialog opens by itself. If so, it doesn't cover a speed test on the same page. */
  opensByItself?: boolean
  onClose: () => void
  children: ReactNode
}

type DialogProps = FrameProps & Pick<BareDialogProps, 'onClose'>

interface PanelProps extends FrameProps {
  isModal?: boolean
  /** Whether the content is fading out, to be replaced by other content. */
  isFading?: boolean
}

/** A modal window. Escape, the close button or a click outside closes it and restores the focus. */
export function GameDialog({ className, ...props }: DialogProps) {
  const { title, name = title, opensByItself, onClose } = props
  return (
    <BareGameDialog {...{ name, className, opensByItself, onClose }}>
      <Frame {...props} />
    </BareGameDialog>
  )
}

/** A `GameDialog` without a header. */
export function BareGameDialog(props: BareDialogProps) {
  const { name, className = 'max-w-md', opensByItself = false, onClose, children } = props
  const dialog = useModal<HTMLDivElement>(onClose)
  function closeFromOutside() {
    const shown = dialog.current
    // Ignores the click if Escape has already closed the dialog, or while `pointer-events: none` disables the dialog.
    if (shown && getComputedStyle(shown).pointerEvents !== 'none') onClose()
  }
  // Looked up only once, so that the dialog stays in the same container if the game's section appears later.
  const [section] = useState(() => gameSection())
  return createPortal(
    <div
      className={`zorbo-dialog-layer ${opensByItself ? 'zorbo-uninvited' : ''}`}
      {...useClickOutside(closeFromOutside)}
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
 * A panel that fills its container. Escape closes it and restores the focus. The dock remains usable, except with
 * `isModal`, which is set while a climb is paused.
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
