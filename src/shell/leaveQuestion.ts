/** Something that would be lost with the page. */
export interface UnsavedWork {
  exists: () => boolean
  /** Throws it away once its owner has agreed. */
  forget: () => void
  /** The device keeps it, so that leaving the page loses nothing. */
  isKept?: boolean
}

const works = new Set<UnsavedWork>()
let isLifted = false

/** Lets the browser ask before the page is left, as long as `when` holds. Answers how to stop that. */
export function askBeforeLeaving(when: () => boolean): () => void {
  const ask = (event: BeforeUnloadEvent) => {
    if (isLifted || !when()) return
    event.preventDefault()
    // Older browsers ask only for this.
    event.returnValue = ''
  }
  window.addEventListener('beforeunload', ask)
  return () => window.removeEventListener('beforeunload', ask)
}

/** The same for work that is also lost in other ways, as by signing out. */
export function askBeforeLosing(work: UnsavedWork): () => void {
  works.add(work)
  const stopAsking = work.isKept ? () => {} : askBeforeLeaving(work.exists)
  return () => {
    works.delete(work)
    stopAsking()
  }
}

/** Asks the question where there is unsaved work, which is gone after a yes. Answers false after a no. */
export function mayLoseWork(question: string): boolean {
  const lost = [...works].filter(({ exists }) => exists())
  if (lost.length > 0 && !confirm(question)) return false
  for (const { forget } of lost) forget()
  return true
}

/** Reloads the page because we want to: nobody is asked whether it may be left. */
export function reloadPage(): void {
  isLifted = true
  location.reload()
}
