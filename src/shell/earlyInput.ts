import { useEffect, useState } from 'react'
import { languageKey } from './languages.ts'

/** The parts of a page that React hydrates at different times, as selectors. */
type Part = 'main' | 'body > header'

interface EarlyClicks {
  /** The buttons to press again, in order. */
  pressed: Set<HTMLButtonElement>
  /** Whether React handles presses in this part now. */
  isOver: boolean
  keep: (event: Event) => void
}

declare global {
  interface Window {
    __earlyClick?: Partial<Record<Part, EarlyClicks>>
  }
}

/**
 * Records which buttons are pressed before the page's code has loaded. Each counts once, since people press again if
 * nothing happens. The function must be self-contained, because its source text goes into the page.
 */
function keepEarlyClicks(...parts: Part[]): void {
  window.__earlyClick = {}
  for (const part of parts) {
    const clicks: EarlyClicks = { pressed: new Set(), isOver: false, keep }
    function keep({ target }: Event) {
      const button = (target as Element).closest<HTMLButtonElement>(`${part} button[type=button]`)
      if (!button) return
      clicks.pressed.delete(button)
      if (!clicks.isOver) clicks.pressed.add(button)
    }
    addEventListener('click', keep, true)
    window.__earlyClick[part] = clicks
  }
}

/**
 * Stores the language when somebody presses a language link before the page's code has loaded. Otherwise the next page
 * would move a first-time visitor back to the browser's language.
 */
const storeLanguageChoice = `addEventListener('click',function(e){var l=e.target.closest('a[hreflang]');try{l&&localStorage.setItem('${languageKey}',l.hreflang.slice(0,2))}catch(e){}},true)`

/** Runs inline, before the page's code has loaded. */
export const earlyClickCapture = `(${keepEarlyClicks})('main','body > header');${storeLanguageChoice}`

/**
 * For parts of a page that begin with buttons or fields. Repeats what visitors typed, chose and pressed before the part
 * was hydrated, which takes a few seconds on slow phones.
 */
export function useEarlyInput(part: Part = 'main'): void {
  // An initial state function runs only once, during the first render.
  useState(() => endEarlyClicks(part))
  useEffect(() => {
    for (const field of document.querySelectorAll<HTMLInputElement>(`${part} input`)) repeatEntry(field)
    void repeatEarlyClicks(part)
  }, [part])
}

/**
 * Stops remembering presses at the first render: from then on, React handles every press, including one whose event
 * is being dispatched right now. Repeating that one could close again what it has just opened.
 */
function endEarlyClicks(part: Part): void {
  const clicks = typeof window === 'undefined' ? undefined : window.__earlyClick?.[part]
  if (!clicks) return
  clicks.isOver = true
  if (window.event?.type === 'click') clicks.keep(window.event)
}

async function repeatEarlyClicks(part: Part): Promise<void> {
  const clicks = window.__earlyClick?.[part]
  if (!clicks) return
  delete window.__earlyClick![part]
  removeEventListener('click', clicks.keep, true)
  for (const button of clicks.pressed) {
    // A button may need the contents of the fields, or be replaced by the previous press. The page knows that only
    // after it has rendered again.
    await null
    if (button.isConnected) button.click()
  }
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
