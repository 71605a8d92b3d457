import { useEffect, useState } from 'react'
import { languageKey } from './languages.ts'

declare global {
  interface Window {
    __earlyClick?: ((event: MouseEvent) => void) & { pressed: Map<HTMLButtonElement, MouseEvent> }
  }
}

/**
 * Records which buttons are pressed before the page's code has loaded, in order. Repeated presses of a button count
 * once, since people press again if nothing happens. The function must be self-contained, because its source text goes
 * into the page.
 */
function recordEarlyClicks(): void {
  const pressed = new Map<HTMLButtonElement, MouseEvent>()
  const recordClick = (click: MouseEvent) => {
    const button = (click.target as Element).closest<HTMLButtonElement>('button[type=button]')
    if (!button) return
    pressed.delete(button)
    pressed.set(button, click)
  }
  window.__earlyClick = Object.assign(recordClick, { pressed })
  addEventListener('click', recordClick, true)
}

/**
 * Stores the language when somebody presses a language link before the page's code has loaded. Otherwise the next page
 * would redirect a first-time visitor back to the browser's language.
 */
const languageChoiceScript = `addEventListener('click',function(e){var l=e.target.closest('a[hreflang]');try{l&&localStorage.setItem('${languageKey}',l.hreflang.slice(0,2))}catch(e){}},true)`

/** Runs inline, before the page's code has loaded. */
export const earlyClickScript = `(${recordEarlyClicks})();${languageChoiceScript}`

/**
 * Replays what visitors typed, selected and pressed before hydration, which takes a few seconds on slow phones. Call it
 * in the root component.
 */
export function useEarlyInput(): void {
  // `useState` calls its initialiser only once, during the first render.
  useState(stopRecordingClicks)
  useEffect(() => void replayEarlyInput(), [])
}

/**
 * Stops recording presses at the first render, because React handles all later ones. React also handles a press whose
 * event is being dispatched right now: replaying that press could close the menu that it has just opened.
 */
function stopRecordingClicks(): void {
  const recordClick = typeof window === 'undefined' ? undefined : window.__earlyClick
  if (!recordClick) return
  removeEventListener('click', recordClick, true)
  const { event } = window
  if (event?.type === 'click') recordClick.pressed.delete((event.target as Element).closest('button')!)
}

async function replayEarlyInput(): Promise<void> {
  const pressed = window.__earlyClick?.pressed ?? new Map<HTMLButtonElement, MouseEvent>()
  delete window.__earlyClick
  // Wait until the root component's effects have run: React can't hydrate the rest of the page before that.
  await null
  // Read all fields before replaying any, because React resets the others when it handles the first one.
  const entries = Array.from(document.querySelectorAll<HTMLInputElement>('main input'), createFieldReplay)
  for (const replay of entries) replay?.()
  for (const [button, click] of pressed) {
    // Let the page render between presses: a button may depend on the fields, or be replaced after the previous press.
    await null
    // A copy of the click instead of `click()`, so that an impatient second press counts as part of a double press. It
    // could cancel the test that has just started.
    if (button.isConnected) button.dispatchEvent(new (click.constructor as typeof MouseEvent)('click', click))
  }
}

/**
 * Returns a function that reports a field's early input to React, or undefined if there is none. React leaves such
 * input in the field, but doesn't report it to the component.
 */
function createFieldReplay(field: HTMLInputElement): (() => void) | undefined {
  const isChoice = field.type === 'radio' || field.type === 'checkbox'
  const [property, known] = isChoice
    ? (['checked', field.defaultChecked] as const)
    : (['value', field.defaultValue] as const)
  const entry = field[property]
  // In a group of radio buttons, only the selected one has to be reported.
  if (entry === known || (field.type === 'radio' && !entry)) return
  return () => {
    // Makes React hydrate the field, if it hasn't yet.
    field.dispatchEvent(new Event('keyup', { bubbles: true }))
    // React ignores events unless the value has changed since React last saw it. So reset the value in a way that React
    // notices, then restore the input with the prototype's setter, which React doesn't notice.
    Object.assign(field, { [property]: known })
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, property)?.set?.call(field, entry)
    field.dispatchEvent(new Event(isChoice ? 'click' : 'input', { bubbles: true }))
  }
}
