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

/** Reloads the page because we want to: nobody is asked whether it may be left. */
export function reloadPage(): void {
  isLifted = true
  location.reload()
}
