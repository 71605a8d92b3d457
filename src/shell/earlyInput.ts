import { useEffect, useState } from 'react'

declare global {
  interface Window {
    __earlyClick?: ((event: Event) => void) & { button?: HTMLButtonElement | null }
  }
}

/**
 * Runs inline, before the page's code has loaded: remembers the last button pressed, so that it can be pressed again.
 */
export const earlyClickCapture = `addEventListener('click',window.__earlyClick=function k(e){k.button=e.target.closest('main button[type=button]')},true)`

/**
 * For pages that begin with buttons or fields. Repeats what visitors typed, chose and pressed before the page was
 * hydrated, which takes a few seconds on slow phones.
 */
export function useEarlyInput(): void {
  // An initial state function runs only once, during the first render.
  useState(endEarlyClicks)
  useEffect(() => {
    for (const field of document.querySelectorAll<HTMLInputElement>('main input')) repeatEntry(field)
    // The button may need the contents of the fields, which the page knows only after it has rendered again.
    queueMicrotask(repeatEarlyClick)
  }, [])
}

/**
 * Stops remembering presses at the first render: from then on, React handles every press, including one whose event
 * is being dispatched right now. Repeating that one could close again what it has just opened.
 */
function endEarlyClicks(): void {
  const keep = typeof window === 'undefined' ? undefined : window.__earlyClick
  if (!keep) return
  removeEventListener('click', keep, true)
  if (window.event?.type === 'click') keep.button = null
}

function repeatEarlyClick(): void {
  const keep = window.__earlyClick
  if (!keep) return
  delete window.__earlyClick
  if (keep.button?.isConnected) keep.button.click()
}

/** Tells React about an entry made before hydration. React leaves such an entry in the field, but ignores it. */
function repeatEntry(field: HTMLInputElement): void {
  const isChoice = field.type === 'radio' || field.type === 'checkbox'
  const [member, known] = isChoice
    ? (['checked', field.defaultChecked] as const)
    : (['value', field.defaultValue] as const)
  const entry = field[member]
  // Of several radio buttons, only the chosen one needs repeating.
  if (entry === known || (field.type === 'radio' && !entry)) return
  // React ignores an event if the field still has the value it last saw. Assigning to the field updates that value,
  // but the prototype's setter bypasses it.
  Object.assign(field, { [member]: known })
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, member)?.set?.call(field, entry)
  field.dispatchEvent(new Event(isChoice ? 'click' : 'input', { bubbles: true }))
}
