import { useEffect } from 'react'

/**
 * For a dialog that pays rewards. A button that has paid is gone, or rests: the keyboard goes on with the next one, then
 * with the one that leads on.
 */
export function useKeptFocus(): void {
  useEffect(keepFocus)
}

function keepFocus(): void {
  if (document.activeElement !== document.body) return
  const dialog = [...document.querySelectorAll<HTMLElement>('[role="dialog"][aria-modal="true"]')].at(-1)
  const find = (selector: string) => dialog?.querySelector<HTMLElement>(selector)
  const next = find('.zorbo-claim:enabled') ?? find('.zorbo-play-btn') ?? dialog
  next?.focus({ preventScroll: true })
}
