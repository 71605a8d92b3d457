/** Work that the visitor could lose, for example by closing the page. */
export interface UnsavedWork {
  exists: () => boolean
  /** Discards the work, once the visitor has agreed. */
  forget: () => void
  /** Whether the device stores the work, so that closing the page loses nothing. */
  isStored?: boolean
}

const registeredWork = new Set<UnsavedWork>()
let isDisabled = false

/** Makes the browser ask before the page is left, if `when` returns true. Returns a function that stops this. */
export function askBeforeLeaving(when: () => boolean): () => void {
  const ask = (event: BeforeUnloadEvent) => {
    if (isDisabled || !when()) return
    event.preventDefault()
    // Older browsers ask only if this is set.
    event.returnValue = ''
  }
  window.addEventListener('beforeunload', ask)
  return () => window.removeEventListener('beforeunload', ask)
}

/** Like `askBeforeLeaving`, for work that can also be lost in other ways, for example by signing out. */
export function askBeforeLosing(work: UnsavedWork): () => void {
  registeredWork.add(work)
  const stopAsking = work.isStored ? () => {} : askBeforeLeaving(work.exists)
  return () => {
    registeredWork.delete(work)
    stopAsking()
  }
}

/** If there is unsaved work, asks the visitor whether to discard it. Returns false if they want to keep it. */
export function confirmLosingWork(question: string): boolean {
  const lost = [...registeredWork].filter(({ exists }) => exists())
  if (lost.length > 0 && !confirm(question)) return false
  for (const { forget } of lost) forget()
  return true
}

/** Reloads the page without the browser's question about unsaved work. */
export function reloadPage(): void {
  isDisabled = true
  location.reload()
}
