import { X } from 'lucide-react'
import { type ReactNode, useEffectEvent, useId, useLayoutEffect, useRef } from 'react'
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
  const dialog = useRef<HTMLDialogElement>(null)
  const reportClosing = useEffectEvent(onClose)
  useLayoutEffect(() => {
    const shown = dialog.current!
    shown.showModal()
    shown.addEventListener('close', reportClosing)
    return () => {
      shown.removeEventListener('close', reportClosing)
      // Restores the focus. Removing an open dialog from the page wouldn't.
      shown.close()
    }
  }, [])
  return (
    <dialog
      ref={dialog}
      aria-labelledby={titleId}
      className={`m-auto max-h-[calc(100dvh-2rem)] w-[calc(100vw-2rem)] overflow-y-auto rounded-3xl border bg-card text-foreground shadow-soft transition backdrop:bg-[#04141b]/60 backdrop:backdrop-blur-xs backdrop:transition-opacity starting:scale-95 starting:opacity-0 starting:backdrop:opacity-0 ${className}`}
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
