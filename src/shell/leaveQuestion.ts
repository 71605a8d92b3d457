/** Work that the visitor could lose, for example by closing the page. */
export interface UnsavedWork {
  exists: () => boolean
  /** Discards the work, once the visitor has agreed. */
  forget: () => void
  /** Whether the device stores the work, so that closing the page loses nothing. */
  isKept?: boolean
}

const works = new Set<UnsavedWork>()
let isLifted = false

/** Makes the browser ask before the page is left, if `when` returns true. Returns a function that stops this. */
export function askBeforeLeaving(when: () => boolean): () => void {
  const ask = (event: BeforeUnloadEvent) => {
    if (isLifted || !when()) return
    event.preventDefault()
    // Older browsers ask only if this is set.
    event.returnValue = ''
  }
  window.addEventListener('beforeunload', ask)
  return () => window.removeEventListener('beforeunload', ask)
}

/** Like `askBeforeLeaving`, for work that can also be lost in other ways, for example by signing out. */
export function askBeforeLosing(work: UnsavedWork): () => void {
  works.add(work)
  const stopAsking = work.isKept ? () => {} : askBeforeLeaving(work.exists)
  return () => {
    works.delete(work)
    stopAsking()
  }
}

/** If there is unsaved work, asks the question, and discards the work after a yes. Returns false after a no. */
export function mayLoseWork(question: string): boolean {
  const lost = [...works].filter(({ exists }) => exists())
  if (lost.length > 0 && !confirm(question)) return false
  for (const { forget } of lost) forget()
  return true
}

/** Reloads the page without the browser's question about unsaved work. */
export function reloadPage(): void {
  isLifted = true
  location.reload()
}
