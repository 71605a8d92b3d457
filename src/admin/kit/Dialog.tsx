import { X } from 'lucide-react'
import { type ReactNode, useId } from 'react'
import { useClickOutside } from '#game/kit/useClickOutside.ts'
import { Button } from '#shell/kit/Button.tsx'

/**
 * A modal window, open while it is rendered. Its first field or button has the focus. Escape, a click outside or the
 * corner button closes it, and the focus returns to the button that opened it.
 */
export function Dialog({
  onClose,
  title,
  children,
  className,
}: {
  onClose: () => void
  title: string
  children: ReactNode
  className: string
}) {
  const titleId = useId()
  return (
    <dialog
      ref={showWhileRendered}
      aria-labelledby={titleId}
      className={`m-auto max-h-[calc(100dvh-2rem)] w-[calc(100vw-2rem)] overflow-y-auto rounded-3xl border bg-card text-foreground shadow-soft transition backdrop:bg-[#04141b]/60 backdrop:backdrop-blur-xs backdrop:transition-opacity starting:scale-95 starting:opacity-0 starting:backdrop:opacity-0 ${className}`}
      // React also calls this when a dialog inside this one is closed.
      onCancel={({ target, currentTarget }) => target === currentTarget && onClose()}
      {...useClickOutside(onClose)}
    >
      {/* The padding belongs to this element, because clicks on the `dialog` element itself count as outside. */}
      <div className="relative p-6">
        <h2 id={titleId} className="pr-12 font-display text-xl font-semibold">
          {title}
        </h2>
        {children}
        <Button
          variant="ghost"
          size="icon"
          aria-label="Fechar"
          className="absolute top-4 right-4"
          onClick={onClose}
        >
          <X aria-hidden size={20} />
        </Button>
      </div>
    </dialog>
  )
}

/** A `ref` that keeps the dialog open until React removes or hides it. */
function showWhileRendered(dialog: HTMLDialogElement) {
  // `theme.css` hides the page's scrollbar while a dialog is open, and leaves its place empty if there was one.
  dialog.toggleAttribute('data-page-scrolls', innerWidth > document.documentElement.clientWidth)
  dialog.showModal()
  // Restores the focus. Removing an open dialog from the page wouldn't.
  return () => dialog.close()
}
