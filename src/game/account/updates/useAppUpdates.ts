/*
 * Merges two sources of updates into one answer. In the app, an effect polls for an offered APK
 * and listens for window events about screens and APKs; in a browser, the phase of the update
 * engine decides. One abort signal removes the listeners and discards a poll result that arrives
 * after unmounting.
 */
import { useEffect, useState } from 'react'
import { isApkWrapper } from '#game/account/session/androidApp.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { useUpdateState, useUpdateWatch } from '#shell/updates/updateEngine.ts'
import { type ApkInfo, fetchOfferedApk } from './apkUpdates.ts'

const pollMs = 900_000
const minMsBetween = 60_000

/** Returns the updates that are waiting to be installed or applied. */
export function useAppUpdates(): { screens: boolean; apk: ApkInfo | null; pending: boolean } {
  const { phase } = useUpdateState()
  // Null until the effect has run, so the first render neither enables the update watch nor
  // reports a newer page.
  const [isApp, setIsApp] = useState<boolean | null>(null)
  const [screens, setScreens] = useState(false)
  const [apk, setApk] = useState<ApkInfo | null>(null)
  useUpdateWatch({ enabled: isApp === false })

  useEffect(() => {
    setIsApp(isApkWrapper())
    if (!isApkWrapper()) return
    const leaving = new AbortController()
    const { signal } = leaving
    // Lets the first poll through right after page load: at 0 ms the difference is already 60,000,
    // which is not below the minimum.
    let lastPoll = -minMsBetween
    const readScreens = () => setScreens(window.__zorboUpdate === 'ready')
    async function poll() {
      if (!navigator.onLine || document.hidden || performance.now() - lastPoll < minMsBetween) return
      // Set before the first await, so events that arrive during a slow request are held back too.
      lastPoll = performance.now()
      await whenNoTestRuns()
      try {
        window.ZorboScreenUpdate?.checkAutomatically?.()
        const { offered } = await fetchOfferedApk()
        if (!signal.aborted) setApk(offered)
      } catch {
        // Ignored: the last known update stays visible.
      }
    }
    readScreens()
    void poll()
    const timer = setInterval(poll, pollMs)
    window.addEventListener('zorbo:update', readScreens, { signal })
    window.addEventListener('zorbo:apkinfo', ({ detail }) => setApk(detail as ApkInfo | null), { signal })
    window.addEventListener('online', poll, { signal })
    document.addEventListener('visibilitychange', poll, { signal })
    return () => {
      leaving.abort()
      clearInterval(timer)
    }
  }, [])

  const isPageNewer = isApp === false && (phase === 'available' || phase === 'ready')
  return { screens, apk, pending: screens || apk !== null || isPageNewer }
}
