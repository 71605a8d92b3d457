import { useEffect } from 'react'

/**
 * Keeps the focus in dialogs that pay rewards: when the button just pressed disappears or is disabled, focuses the next
 * reward's button, or else the dialog's main button.
 */
export function useFocusRecovery(): void {
  useEffect(recoverFocus)
}

function recoverFocus(): void {
  if (document.activeElement !== document.body) return
  const dialog = [...document.querySelectorAll<HTMLElement>('[role="dialog"][aria-modal="true"]')].at(-1)
  const find = (selector: string) => dialog?.querySelector<HTMLElement>(selector)
  const next = find('.zorbo-claim:enabled') ?? find('.zorbo-play-btn') ?? dialog
  next?.focus({ preventScroll: true })
}
