import { Dialog as Base } from '@base-ui/react/dialog'
import { X } from 'lucide-react'
import type { ReactNode, RefObject } from 'react'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { Button } from './Button.tsx'

const closeLabel = trilingual('Fechar', 'Close', 'Cerrar')

/** A modal window: focus stays inside, and Escape, the backdrop and the corner button close it. */
export function Dialog({
  open,
  onClose,
  title,
  description,
  children,
  initialFocus,
  className = 'max-w-lg',
}: {
  open: boolean
  onClose: () => void
  title: string
  description?: string
  children?: ReactNode
  /**
   * The element that gets the focus first. Use this instead of `autoFocus`, which would keep the focus from returning
   * to the button that opened the dialog.
   */
  initialFocus?: RefObject<HTMLElement | null>
  className?: string
}) {
  const { tr } = useI18n()
  return (
    <Base.Root open={open} onOpenChange={(next) => next || onClose()}>
      <Base.Portal>
        <Base.Backdrop className="fixed inset-0 z-50 bg-[#04141b]/60 backdrop-blur-xs transition-opacity data-ending-style:opacity-0 data-starting-style:opacity-0" />
        <Base.Popup
          initialFocus={initialFocus}
          className={`fixed top-1/2 left-1/2 z-50 max-h-[calc(100dvh-2rem)] w-[calc(100vw-2rem)] -translate-x-1/2 -translate-y-1/2 overflow-y-auto rounded-3xl border bg-card p-6 shadow-soft transition data-ending-style:scale-95 data-ending-style:opacity-0 data-starting-style:scale-95 data-starting-style:opacity-0 ${className}`}
        >
          <Base.Title className="pr-12 font-display text-xl font-semibold">{title}</Base.Title>
          {description && <Base.Description className="mt-2 text-muted">{description}</Base.Description>}
          {children}
          <Base.Close
            aria-label={tr(closeLabel)}
            render={<Button variant="ghost" size="icon" className="absolute top-4 right-4" />}
          >
            <X aria-hidden size={20} />
          </Base.Close>
        </Base.Popup>
      </Base.Portal>
    </Base.Root>
  )
}
