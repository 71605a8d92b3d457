declare global {
  interface Window {
    __earlyClick?: ((event: Event) => void) & { button?: HTMLButtonElement | null }
  }
}

/** Runs inline with the first paint: keeps the last press on a button of the page, which nothing may answer yet. */
export const earlyClickCapture = `addEventListener('click',window.__earlyClick=function k(e){k.button=e.target.closest('main button[type=button]')},true)`

/**
 * Repeats that press. For a page to call as soon as its buttons have come to life, which takes a slow phone some
 * seconds.
 */
export function repeatEarlyClick(): void {
  const keep = window.__earlyClick
  if (!keep) return
  removeEventListener('click', keep, true)
  delete window.__earlyClick
  if (keep.button?.isConnected) keep.button.click()
}
