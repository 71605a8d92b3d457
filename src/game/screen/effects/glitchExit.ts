/** How long the copy of a closed dialog flickers before it is removed. */
export const DIALOG_EXIT_MS = 210
/**
 * Elements that don't flicker: the after-run goals, which have their own exit, and the game itself, which isn't a
 * dialog.
 */
export const DIALOG_EXIT_SKIP = ".zorbo-rungoals, [aria-label='Zorbo Climb']"
/** Marks the copy of a closed dialog. */
export const cloneClass = 'zorbo-glitch-exit'

/** Scroll positions by element, because removed elements lose theirs. */
const scrollPositions = new WeakMap<Element, { left: number; top: number }>()

/** Makes dialogs inside an element flicker out when they close. Returns a function that stops this. */
export function watchGlitchExit(root: Element): () => void {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return () => {}
  const recordScroll = ({ target }: Event) => {
    if (!(target instanceof Element)) return
    scrollPositions.set(target, { left: target.scrollLeft, top: target.scrollTop })
  }
  const observer = new MutationObserver((mutations) => {
    for (const { removedNodes, target, nextSibling } of mutations) {
      for (const node of removedNodes) {
        if (node instanceof HTMLElement && containsDialog(node)) cloneClosingDialog(node, target, nextSibling)
      }
    }
  })
  observer.observe(root, { childList: true, subtree: true })
  root.addEventListener('scroll', recordScroll, { capture: true, passive: true })
  return () => {
    observer.disconnect()
    root.removeEventListener('scroll', recordScroll, { capture: true })
  }
}

function containsDialog(element: HTMLElement): boolean {
  if (element.classList.contains(cloneClass)) return false
  return element.matches('[role="dialog"]') || element.querySelector(':scope > [role="dialog"]') !== null
}

/**
 * Puts a copy where the dialog was, to animate its exit. The copy can't be focused or pressed, and screen readers skip
 * it.
 */
export function cloneClosingDialog(element: HTMLElement, parent: Node, next: Node | null): void {
  // Skips dialogs that have already faded out, because a copy would make them reappear.
  if (!parent.isConnected || element.matches(`${DIALOG_EXIT_SKIP}, .zorbo-fade-leave`)) return
  const copy = element.cloneNode(true) as HTMLElement
  copy.classList.add(cloneClass)
  parent.insertBefore(copy, next?.parentNode === parent ? next : null)
  copyScrollPositions(element, copy)
  copyCanvases(element, copy)
  // Removes the dialog role from the copy, so that code that looks for open dialogs ignores it.
  for (const part of [copy, ...copy.querySelectorAll('[role="dialog"]')]) {
    part.removeAttribute('role')
    part.removeAttribute('aria-modal')
  }
  copy.setAttribute('aria-hidden', 'true')
  copy.inert = true
  for (const part of copy.querySelectorAll('[id]')) part.removeAttribute('id')
  setTimeout(() => copy.remove(), DIALOG_EXIT_MS)
}

function copyScrollPositions(from: HTMLElement, to: HTMLElement): void {
  const copies = to.getElementsByTagName('*')
  for (const [index, element] of [...from.getElementsByTagName('*')].entries()) {
    const offset = scrollPositions.get(element)
    if (offset) copies[index]?.scrollTo({ ...offset, behavior: 'instant' })
  }
}

/** Copies what the canvases show, because cloned canvases are empty. Skips those out of view: there may be hundreds. */
function copyCanvases(from: HTMLElement, to: HTMLElement): void {
  const originals = from.querySelectorAll('canvas')
  const view = (to.querySelector(':scope > [role="dialog"]') ?? to).getBoundingClientRect()
  const visible = [...to.querySelectorAll('canvas')].map((copy, index) => {
    // Measures the row of a long list instead of the canvas inside it. Measuring the canvas would force the browser to
    // lay out rows that are out of view.
    const { top, bottom, left, right } = (copy.closest('li') ?? copy).getBoundingClientRect()
    const isSeen = bottom > view.top && top < view.bottom && right > view.left && left < view.right
    return isSeen ? { copy, original: originals[index]! } : null
  })
  for (const picture of visible) {
    try {
      picture?.copy.getContext('2d')?.drawImage(picture.original, 0, 0)
    } catch {
      // Ignored: `drawImage` fails if the original canvas has a width or height of 0.
    }
  }
}
