/** How long what is left of a closed dialog stays. */
export const DIALOG_EXIT_MS = 210
/** The after-run goals have an end of their own, and the game itself is no dialog. */
export const DIALOG_EXIT_SKIP = ".zorbo-rungoals, [aria-label='Zorbo Climb']"
const cloneClass = 'zorbo-glitch-exit'

/** Lets every dialog below an element go with a flicker. Answers how to stop that. */
export function watchGlitchExit(root: Element): () => void {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return () => {}
  const observer = new MutationObserver((mutations) => {
    for (const { removedNodes, target, nextSibling } of mutations) {
      for (const node of removedNodes) {
        if (node instanceof HTMLElement && holdsDialog(node)) cloneClosingDialog(node, target, nextSibling)
      }
    }
  })
  observer.observe(root, { childList: true, subtree: true })
  return () => observer.disconnect()
}

function holdsDialog(element: HTMLElement): boolean {
  if (element.classList.contains(cloneClass)) return false
  return element.matches('[role="dialog"]') || element.querySelector(':scope > [role="dialog"]') !== null
}

/** Puts a lifeless copy where the dialog was: it takes no focus, no press, and is not read out. */
export function cloneClosingDialog(element: HTMLElement, parent: Node, next: Node | null): void {
  if (!parent.isConnected || element.matches(DIALOG_EXIT_SKIP)) return
  const copy = element.cloneNode(true) as HTMLElement
  copyPictures(element, copy)
  // Whoever looks for open dialogs must not find it, also where the dialog lay in a layer.
  for (const part of [copy, ...copy.querySelectorAll('[role="dialog"]')]) {
    part.removeAttribute('role')
    part.removeAttribute('aria-modal')
  }
  copy.setAttribute('aria-hidden', 'true')
  copy.inert = true
  copy.classList.add(cloneClass)
  for (const part of copy.querySelectorAll('[id]')) part.removeAttribute('id')
  parent.insertBefore(copy, next?.parentNode === parent ? next : null)
  setTimeout(() => copy.remove(), DIALOG_EXIT_MS)
}

/** A copied canvas is empty. */
function copyPictures(from: HTMLElement, to: HTMLElement): void {
  const copies = to.querySelectorAll('canvas')
  for (const [index, canvas] of from.querySelectorAll('canvas').entries()) {
    try {
      copies[index]?.getContext('2d')?.drawImage(canvas, 0, 0)
    } catch {
      // One without pixels can't be copied.
    }
  }
}
