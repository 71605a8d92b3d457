import { type RefObject, useEffect, useLayoutEffect, useRef } from 'react'
import { gameSection } from './gameSection.ts'

/** The open dialogs, the topmost one last. Only that one reacts to the keyboard. */
const openDialogs: HTMLElement[] = []

const tabStops =
  'button:not(:disabled), a[href], input:not(:disabled), select, textarea, [tabindex]:not([tabindex="-1"])'

/**
 * Makes an element with the role `dialog` modal: traps the focus, and restores it when the dialog closes. Escape closes
 * the dialog. The focus starts on the element with `data-autofocus`, or else on the dialog itself. If `keepsFocus` is
 * false, the focus isn't trapped, and Escape first closes any menu or tip that is open outside the dialog.
 *
 * A native `dialog` would do most of this, but would also cover the game's pointer and screen effects.
 */
export function useModal<T extends HTMLElement>(
  onClose: (() => void) | undefined,
  { keepsFocus = true } = {},
): RefObject<T | null> {
  const dialog = useRef<T>(null)
  const close = useRef(onClose)
  useLayoutEffect(() => {
    close.current = onClose
  })
  useEffect(() => {
    const element = dialog.current
    if (!element) return
    const before = document.activeElement
    const first = element.querySelector<HTMLElement>('[data-autofocus]') ?? element
    first.focus({ preventScroll: true })
    openDialogs.push(element)

    const onKeyDown = (event: KeyboardEvent) => {
      if (openDialogs.at(-1) !== element) return
      if (!keepsFocus && (event.key === 'Tab' || hasExpandedControlOutside(element))) return
      if (event.key === 'Tab') {
        trapFocus(event, element)
      } else if (event.key === 'Escape' && close.current) {
        // Keeps everything below the dialog from reacting to the same key press.
        event.preventDefault()
        event.stopPropagation()
        close.current()
      }
    }
    window.addEventListener('keydown', onKeyDown, true)
    return () => {
      window.removeEventListener('keydown', onKeyDown, true)
      openDialogs.splice(openDialogs.indexOf(element), 1)
      // Restores the focus only if the player hasn't moved it, for example to another button of the dock.
      const isFree = document.activeElement === document.body || element.contains(document.activeElement)
      // If the button that opened this dialog is gone, the dialog below gets the focus.
      const next = before?.isConnected && before !== document.body ? before : openDialogs.at(-1)
      if (isFree && next instanceof HTMLElement) next.focus({ preventScroll: true })
    }
  }, [keepsFocus])
  return dialog
}

function hasExpandedControlOutside(dialog: HTMLElement): boolean {
  const expanded = [...gameSection(dialog).querySelectorAll('[aria-expanded="true"]')]
  return expanded.some((control) => !dialog.contains(control))
}

function trapFocus(event: KeyboardEvent, dialog: HTMLElement): void {
  const reachable = [...dialog.querySelectorAll<HTMLElement>(tabStops)].filter(
    ({ offsetParent, tabIndex }) => offsetParent && tabIndex >= 0,
  )
  const edge = event.shiftKey ? reachable[0] : reachable.at(-1)
  const other = event.shiftKey ? reachable.at(-1) : reachable[0]
  const { activeElement } = document
  if (activeElement !== edge && activeElement !== dialog && dialog.contains(activeElement)) return
  if (activeElement === dialog && !event.shiftKey) return
  event.preventDefault()
  other?.focus()
}
