import { useEffect, useState } from 'react'
import { reloadBlocked } from '#shell/reloadGuard.ts'
import { isStandalone } from '#shell/standalone.ts'
import { createPullGesture, pullIndicator } from './pullGesture.ts'

const updateGraceMs = 300

/** Lets visitors reload the installed app, which has no reload button, by pulling the page down. */
export function PullToRefresh() {
  const [shownPixels, setShownPixels] = useState(0)
  useEffect(() => {
    if (!isStandalone()) return
    const gesture = createPullGesture({ isBlocked, show: setShownPixels, refresh: updateAndReload })
    const start = ({ touches, target }: TouchEvent) =>
      gesture.start(touches[0]?.clientY ?? 0, scrollY, target)
    const move = ({ touches }: TouchEvent) => gesture.move(touches[0]?.clientY ?? 0, scrollY)
    const listeners = new AbortController()
    const passive = { passive: true, signal: listeners.signal }
    addEventListener('touchstart', start, passive)
    addEventListener('touchmove', move, passive)
    addEventListener('touchend', gesture.end, passive)
    addEventListener('touchcancel', gesture.cancel, passive)
    return () => listeners.abort()
  }, [])

  const indicator = pullIndicator(shownPixels)
  if (!indicator) return null
  return (
    <div
      aria-hidden="true"
      className="pointer-events-none fixed top-0 left-1/2 z-50 grid size-10 place-items-center rounded-full border bg-card text-xl text-primary shadow-soft"
      style={{
        transform: `translate(-50%, ${indicator.offsetPixels}px) rotate(${indicator.degrees}deg)`,
      }}
    >
      {indicator.sign}
    </div>
  )
}

function isBlocked(target?: EventTarget | null): boolean {
  return (
    reloadBlocked() ||
    document.documentElement.style.overscrollBehaviorY === 'none' ||
    (target instanceof Element && target.closest('canvas, [role="dialog"]') !== null)
  )
}

/** Reloads the page, after giving the service worker a moment to look for a newer version. */
async function updateAndReload() {
  if (navigator.onLine && 'serviceWorker' in navigator) {
    await navigator.serviceWorker
      .getRegistration()
      .then((registration) => registration?.update())
      .catch(() => {})
    await new Promise((resolve) => setTimeout(resolve, updateGraceMs))
  }
  location.reload()
}
