import { useEffect, useState } from 'react'

declare global {
  interface Window {
    __earlyClick?: ((event: Event) => void) & { button?: HTMLButtonElement | null }
  }
}

/** Runs inline with the first paint: keeps the last press on a button of the page, which nothing may answer yet. */
export const earlyClickCapture = `addEventListener('click',window.__earlyClick=function k(e){k.button=e.target.closest('main button[type=button]')},true)`

/**
 * For a page that begins with buttons or fields: what was typed, chosen and pressed before they came to life, which takes
 * a slow phone some seconds, counts as soon as they have.
 */
export function useEarlyInput(): void {
  // Runs once, while the page is first drawn.
  useState(endEarlyClicks)
  useEffect(() => {
    for (const field of document.querySelectorAll<HTMLInputElement>('main input')) repeatEntry(field)
    // The button may need what stands in the fields, which the page knows once it is drawn again.
    queueMicrotask(repeatEarlyClick)
  }, [])
}

/**
 * Keeps no more of them once the page is first drawn: from then on each press is answered, also one that the browser is
 * telling of right now. Repeated, it would close again what it has just opened.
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

/** React itself leaves an early entry on the screen, and goes on without it. */
function repeatEntry(field: HTMLInputElement): void {
  const isChoice = field.type === 'radio' || field.type === 'checkbox'
  const [member, known] = isChoice
    ? (['checked', field.defaultChecked] as const)
    : (['value', field.defaultValue] as const)
  const entry = field[member]
  // Of several radio buttons, the one that was chosen tells it all.
  if (entry === known || (field.type === 'radio' && !entry)) return
  // What a script writes into a field is no news to React, unless it takes the prototype's way.
  Object.assign(field, { [member]: known })
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, member)?.set?.call(field, entry)
  field.dispatchEvent(new Event(isChoice ? 'click' : 'input', { bubbles: true }))
}
