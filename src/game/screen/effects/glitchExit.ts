/** How long what is left of a closed dialog stays. */
export const DIALOG_EXIT_MS = 210
/** The after-run goals have an end of their own, and the game itself is no dialog. */
export const DIALOG_EXIT_SKIP = ".zorbo-rungoals, [aria-label='Zorbo Climb']"
/** Of the copy that is left of a closed dialog. */
export const cloneClass = 'zorbo-glitch-exit'

/** How far what scrolls was scrolled: once removed, it no longer tells. */
const scrolled = new WeakMap<Element, { left: number; top: number }>()

/** Lets every dialog below an element go with a flicker. Answers how to stop that. */
export function watchGlitchExit(root: Element): () => void {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return () => {}
  const recordScroll = ({ target }: Event) => {
    if (!(target instanceof Element)) return
    scrolled.set(target, { left: target.scrollLeft, top: target.scrollTop })
  }
  const observer = new MutationObserver((mutations) => {
    for (const { removedNodes, target, nextSibling } of mutations) {
      for (const node of removedNodes) {
        if (node instanceof HTMLElement && holdsDialog(node)) cloneClosingDialog(node, target, nextSibling)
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

function holdsDialog(element: HTMLElement): boolean {
  if (element.classList.contains(cloneClass)) return false
  return element.matches('[role="dialog"]') || element.querySelector(':scope > [role="dialog"]') !== null
}

/** Puts a lifeless copy where the dialog was: it takes no focus, no press, and is not read out. */
export function cloneClosingDialog(element: HTMLElement, parent: Node, next: Node | null): void {
  // What has faded away already doesn't come back to leave once more.
  if (!parent.isConnected || element.matches(`${DIALOG_EXIT_SKIP}, .zorbo-fade-leave`)) return
  const copy = element.cloneNode(true) as HTMLElement
  copy.classList.add(cloneClass)
  parent.insertBefore(copy, next?.parentNode === parent ? next : null)
  scrollAlike(element, copy)
  copyPictures(element, copy)
  // Whoever looks for open dialogs must not find it, also where the dialog lay in a layer.
  for (const part of [copy, ...copy.querySelectorAll('[role="dialog"]')]) {
    part.removeAttribute('role')
    part.removeAttribute('aria-modal')
  }
  copy.setAttribute('aria-hidden', 'true')
  copy.inert = true
  for (const part of copy.querySelectorAll('[id]')) part.removeAttribute('id')
  setTimeout(() => copy.remove(), DIALOG_EXIT_MS)
}

function scrollAlike(from: HTMLElement, to: HTMLElement): void {
  const copies = to.getElementsByTagName('*')
  for (const [index, element] of [...from.getElementsByTagName('*')].entries()) {
    const offset = scrolled.get(element)
    if (offset) copies[index]?.scrollTo({ ...offset, behavior: 'instant' })
  }
}

/** A copied canvas is empty. Of hundreds of tiles, only those in sight are worth their picture. */
function copyPictures(from: HTMLElement, to: HTMLElement): void {
  const originals = from.querySelectorAll('canvas')
  const view = (to.querySelector(':scope > [role="dialog"]') ?? to).getBoundingClientRect()
  const seen = [...to.querySelectorAll('canvas')].map((copy, index) => {
    // The rows of a long list are laid out when they come into sight. To ask what is in them costs that work.
    const { top, bottom, left, right } = (copy.closest('li') ?? copy).getBoundingClientRect()
    const isSeen = bottom > view.top && top < view.bottom && right > view.left && left < view.right
    return isSeen ? { copy, original: originals[index]! } : null
  })
  for (const picture of seen) {
    try {
      picture?.copy.getContext('2d')?.drawImage(picture.original, 0, 0)
    } catch {
      // One without pixels can't be copied.
    }
  }
}
