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
 * The statistics shown over the climb. The play loop writes them directly into their elements, so that React doesn't
 * have to render during the climb. To show one, use `<b ref={game.hud.refs.height} />` without children.
 */
export class HudTexts {
  readonly refs: Readonly<Record<HudNumber, RefCallback<HTMLElement>>>
  /** The bar whose width shows the progress towards the next card. */
  readonly nextCardBar: RefCallback<HTMLElement>

  private readonly listeners = new Set<() => void>()
  private readonly elements = new Map<string, Set<HTMLElement>>()
  private readonly texts = new Map<string, string>([['fps', '…']])

  constructor() {
    const refs = hudNumbers.map((name) => [name, this.createTextRef(name, writeText)])
    this.refs = Object.fromEntries(refs)
    this.nextCardBar = this.createTextRef('nextCardBar', writeWidth)
  }

  write(name: HudNumber, text: string): void {
    this.update(name, text, writeText)
  }

  /** Updates the bar that shows the progress towards the next card, from 0 to 1. */
  writeProgress(progress: number): void {
    this.update('nextCardBar', `${Math.round(progress * 100)}%`, writeWidth)
  }

  /** Calls the listener whenever the statistics are updated during a climb, about seven times a second. */
  readonly watch = (listener: () => void): (() => void) => {
    this.listeners.add(listener)
    return () => void this.listeners.delete(listener)
  }

  notifyListeners(): void {
    for (const listener of this.listeners) listener()
  }

  private update(name: string, text: string, write: (element: HTMLElement, text: string) => void): void {
    if (this.texts.get(name) === text) return
    this.texts.set(name, text)
    for (const element of this.elements.get(name) ?? []) write(element, text)
  }

  private createTextRef(
    name: string,
    write: (element: HTMLElement, text: string) => void,
  ): RefCallback<HTMLElement> {
    const elements = new Set<HTMLElement>()
    this.elements.set(name, elements)
    return (element) => {
      if (!element) return
      elements.add(element)
      write(element, this.texts.get(name) ?? '')
      return () => void elements.delete(element)
    }
  }
}

/** Reuses the text node, which spares the browser from recalculating the element's style. */
function writeText(element: HTMLElement, text: string): void {
  const { firstChild } = element
  if (firstChild) firstChild.nodeValue = text
  else element.textContent = text
}

function writeWidth(element: HTMLElement, width: string): void {
  element.style.width = width
}
