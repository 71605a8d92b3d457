import { useEffect, useState } from 'react'
import { languageKey } from './languages.ts'

declare global {
  interface Window {
    __earlyClick?: ((event: Event) => void) & { pressed: Set<HTMLButtonElement> }
  }
}

/**
 * Records which buttons are pressed before the page's code has loaded, in order. Each counts once, since people press
 * again if nothing happens. The function must be self-contained, because its source text goes into the page.
 */
function keepEarlyClicks(): void {
  const pressed = new Set<HTMLButtonElement>()
  const keep = ({ target }: Event) => {
    const button = (target as Element).closest<HTMLButtonElement>('button[type=button]')
    if (!button) return
    pressed.delete(button)
    pressed.add(button)
  }
  window.__earlyClick = Object.assign(keep, { pressed })
  addEventListener('click', keep, true)
}

/**
 * Stores the language when somebody presses a language link before the page's code has loaded. Otherwise the next page
 * would move a first-time visitor back to the browser's language.
 */
const storeLanguageChoice = `addEventListener('click',function(e){var l=e.target.closest('a[hreflang]');try{l&&localStorage.setItem('${languageKey}',l.hreflang.slice(0,2))}catch(e){}},true)`

/** Runs inline, before the page's code has loaded. */
export const earlyClickCapture = `(${keepEarlyClicks})();${storeLanguageChoice}`

/**
 * Repeats what visitors typed, chose and pressed before the page was hydrated, which takes a few seconds on slow phones.
 * For the component around all pages.
 */
export function useEarlyInput(): void {
  // An initial state function runs only once, during the first render.
  useState(endEarlyClicks)
  useEffect(() => void repeatEarlyInput(), [])
}

/**
 * Stops recording presses at the first render: from then on, React handles every press, including one whose event is
 * being dispatched right now. Repeating that one could close again what it has just opened.
 */
function endEarlyClicks(): void {
  const keep = typeof window === 'undefined' ? undefined : window.__earlyClick
  if (!keep) return
  removeEventListener('click', keep, true)
  const { event } = window
  if (event?.type === 'click') keep.pressed.delete((event.target as Element).closest('button')!)
}

async function repeatEarlyInput(): Promise<void> {
  const pressed = window.__earlyClick?.pressed ?? []
  delete window.__earlyClick
  // React hydrates the rest of the page later, or as soon as it is used, but not while this component's effects run.
  await null
  // Reads all entries first, because React resets the other fields when it learns of one.
  const entries = Array.from(document.querySelectorAll<HTMLInputElement>('main input'), readEntry)
  for (const repeat of entries) repeat?.()
  for (const button of pressed) {
    // A button may need the contents of the fields, or be replaced by the previous press. The page knows that only
    // after it has rendered again.
    await null
    if (button.isConnected) button.click()
  }
}

/**
 * Returns a function that tells React about an entry made before hydration. React leaves such an entry in the field, but
 * ignores it.
 */
function readEntry(field: HTMLInputElement): (() => void) | undefined {
  const isChoice = field.type === 'radio' || field.type === 'checkbox'
  const [member, known] = isChoice
    ? (['checked', field.defaultChecked] as const)
    : (['value', field.defaultValue] as const)
  const entry = field[member]
  // Of several radio buttons, only the chosen one needs repeating.
  if (entry === known || (field.type === 'radio' && !entry)) return
  return () => {
    // Makes React hydrate the field, if it hasn't yet.
    field.dispatchEvent(new Event('keyup', { bubbles: true }))
    // React ignores an event if the field still has the value it last saw. Assigning to the field updates that value,
    // but the prototype's setter bypasses it.
    Object.assign(field, { [member]: known })
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, member)?.set?.call(field, entry)
    field.dispatchEvent(new Event(isChoice ? 'click' : 'input', { bubbles: true }))
  }
}
