import type { CooldownEntry } from '#game/world/sim/types.ts'

/** The circumference of a ring, in SVG units. */
export const ringLength = 2 * Math.PI * 16

interface RingBox {
  id: string
  box: HTMLElement
  ring: SVGElement | null
  icon: HTMLElement | null
  stars: readonly HTMLElement[]
  bullets: readonly HTMLElement[]
}

const rings = new WeakMap<Element, readonly RingBox[]>()

/**
 * Finds the rings inside an element, so that updates don't have to search for them. Call it again whenever the rings
 * may have changed.
 */
export function indexCooldownRings(root: Element | null): void {
  if (!root) return
  const boxes = [...root.querySelectorAll<HTMLElement>('[data-cdbox]')]
  rings.set(
    root,
    boxes.map((box) => ({
      id: box.dataset.cdbox!,
      box,
      ring: box.querySelector<SVGElement>('[data-cd]'),
      icon: box.querySelector<HTMLElement>('[data-cdicon]'),
      stars: findMarks(box, 'cdstar'),
      bullets: findMarks(box, 'cdbullet'),
    })),
  )
}

function findMarks(box: HTMLElement, name: 'cdstar' | 'cdbullet'): HTMLElement[] {
  const marks = [...box.querySelectorAll<HTMLElement>(`[data-${name}]`)]
  return marks.sort((a, b) => Number(a.dataset[name]) - Number(b.dataset[name]))
}

/** Shows how far each ability has recharged, and hides the rings of abilities without an entry. */
export function updateCooldownRings(root: Element | null, entries: readonly CooldownEntry[]): void {
  if (!root) return
  if (!rings.has(root)) indexCooldownRings(root)
  for (const { id, box, ring, icon, stars, bullets } of rings.get(root)!) {
    const entry = entries.find((candidate) => candidate.id === id)
    if (box.hidden === Boolean(entry)) box.hidden = !entry
    if (!entry) continue
    const { k, n = 0 } = entry
    if (ring) {
      ring.style.strokeDashoffset = String(ringLength * (1 - k))
      set(ring, 'strokeWidth', k >= 1 ? '4.5' : '3.5')
    }
    if (icon) set(icon, 'opacity', '1')
    for (const marks of [stars, bullets]) {
      for (const [index, mark] of marks.entries()) set(mark, 'opacity', index < n ? '1' : '0')
    }
  }
}

/** Only writes a style that has changed, because even writing the same value again takes time. */
function set(element: HTMLElement | SVGElement, name: 'strokeWidth' | 'opacity', value: string): void {
  if (element.style[name] !== value) element.style[name] = value
}
