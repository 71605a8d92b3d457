import type { RefCallback } from 'react'

const hudNumbers = [
  'time',
  'height',
  'carrots',
  'ruby',
  'emerald',
  'diamond',
  'stars',
  'score',
  'nextCard',
  'fps',
] as const
export type HudNumber = (typeof hudNumbers)[number]

/**
 * The numbers over the climb. The loop writes them straight into their elements: nothing is rendered while playing.
 * `<b ref={game.hud.refs.height} />` is all that an element needs; React must give it no children.
 */
export class HudTexts {
  readonly refs: Readonly<Record<HudNumber, RefCallback<HTMLElement>>>
  /** The bar below the next card's text: its width follows. */
  readonly nextCardBar: RefCallback<HTMLElement>

  private readonly listeners = new Set<() => void>()
  private readonly places = new Map<string, Set<HTMLElement>>()
  private readonly texts = new Map<string, string>([['fps', '…']])

  constructor() {
    const refs = hudNumbers.map((name) => [name, this.place(name, writeText)])
    this.refs = Object.fromEntries(refs)
    this.nextCardBar = this.place('nextCardBar', writeWidth)
  }

  write(name: HudNumber, text: string): void {
    this.put(name, text, writeText)
  }

  /** From 0 to 1. */
  writeProgress(progress: number): void {
    this.put('nextCardBar', `${Math.round(progress * 100)}%`, writeWidth)
  }

  /** Calls the listener whenever the numbers are written while playing, about seven times a second. */
  readonly watch = (listener: () => void): (() => void) => {
    this.listeners.add(listener)
    return () => void this.listeners.delete(listener)
  }

  announce(): void {
    for (const listener of this.listeners) listener()
  }

  private put(name: string, text: string, write: (element: HTMLElement, text: string) => void): void {
    if (this.texts.get(name) === text) return
    this.texts.set(name, text)
    for (const element of this.places.get(name) ?? []) write(element, text)
  }

  private place(name: string, write: (element: HTMLElement, text: string) => void): RefCallback<HTMLElement> {
    const elements = new Set<HTMLElement>()
    this.places.set(name, elements)
    return (element) => {
      if (!element) return
      elements.add(element)
      write(element, this.texts.get(name) ?? '')
      return () => void elements.delete(element)
    }
  }
}

/** A new text in the same node spares the browser from working out the element's style again. */
function writeText(element: HTMLElement, text: string): void {
  const { firstChild } = element
  if (firstChild) firstChild.nodeValue = text
  else element.textContent = text
}

function writeWidth(element: HTMLElement, width: string): void {
  element.style.width = width
}
