import type { ComponentProps, CSSProperties, MouseEvent, ReactNode } from 'react'
import { Confetti } from './Confetti.tsx'
import './afterRun.css'
import { NotSavedNote } from './NotSavedNote.tsx'
import { PlayButton } from './PlayButton.tsx'
import { useModal } from './useModal.ts'

interface AfterRunDialogProps extends Omit<ComponentProps<'div'>, 'title'> {
  title: string
  icon?: ReactNode
  /** The hero's picture, above the title. */
  hero: ReactNode
  /** The number of confetti pieces behind and in front of the window. */
  confetti?: ComponentProps<typeof Confetti>
  /** The text of the large button at the end. */
  action: string
  isBusy?: boolean
  /** Whether a reward could not be stored. */
  isRefused?: boolean
  onAction: (press: MouseEvent) => void
  onClose: () => void
  /** What the run achieved, as rows of a list. */
  children: ReactNode
}

/**
 * A dialog that shows what a run achieved, before the results screen opens. Other attributes are passed to the
 * outermost element.
 */
export function AfterRunDialog({
  title,
  icon,
  hero,
  confetti,
  action,
  isBusy,
  isRefused,
  onAction,
  onClose,
  children,
  className = '',
  ...attributes
}: AfterRunDialogProps) {
  const dialog = useModal<HTMLDivElement>(onClose)
  return (
    <div className={`zorbo-news ${className}`} {...attributes}>
      <Confetti {...confetti} />
      <div
        ref={dialog}
        role="dialog"
        aria-modal="true"
        aria-label={title}
        tabIndex={-1}
        className="zorbo-news-dialog"
      >
        <div className="zorbo-news-body">
          <header>
            {hero}
            <h2>
              {icon}
              {title}
            </h2>
          </header>
          {/* biome-ignore lint/a11y/noNoninteractiveTabindex: scrollable content must be reachable by keyboard */}
          <section aria-label={title} tabIndex={0} className="zorbo-news-list">
            {children}
          </section>
        </div>
        <NotSavedNote isRefused={isRefused} />
        <PlayButton data-autofocus="" disabled={isBusy} onClick={onAction}>
          {action}
        </PlayButton>
      </div>
    </div>
  )
}

/** Returns the style that delays a list row, so that the rows appear one after another. `step` starts at 0. */
export function arrival(step: number) {
  return { '--step': step } as CSSProperties
}
