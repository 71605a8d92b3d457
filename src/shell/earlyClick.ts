import { useEffect, useState } from 'react'

declare global {
  interface Window {
    __earlyClick?: ((event: Event) => void) & { button?: HTMLButtonElement | null }
  }
}

/** Runs inline with the first paint: keeps the last press on a button of the page, which nothing may answer yet. */
export const earlyClickCapture = `addEventListener('click',window.__earlyClick=function k(e){k.button=e.target.closest('main button[type=button]')},true)`

/** Makes that press count as soon as the page's buttons have come to life, which takes a slow phone some seconds. */
export function useEarlyClick(): void {
  // Runs once, while the page is first drawn.
  useState(endEarlyClicks)
  useEffect(repeatEarlyClick, [])
}

/**
 * Keeps no more of them once the page is first drawn: from then on each press is answered, also one that the browser is
 * telling of right now. Repeated, it would close again what it has just opened.
 */
function endEarlyClicks(): void {
  const keep = typeof window === 'undefined' ? undefined : window.__earlyClick
  if (!keep) return
  removeEventListener('click', keep, true)
  if (window.event?.type === 'click') keep.button = null
}

function repeatEarlyClick(): void {
  const keep = window.__earlyClick
  if (!keep) return
  delete window.__earlyClick
  if (keep.button?.isConnected) keep.button.click()
}
