import { apkLoginKey } from '#game/model/progress/keys.ts'
import { backendSessionKey } from '#shell/backend.ts'
import { arrivedKey, begunKey, captureSession } from '#shell/sessionCapture.ts'
import { localStore, sessionStore } from '#shell/storage.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'

/**
 * Runs on every page: takes over a sign-in that comes back with the address, one on its way between the Android app and
 * the browser, or a session that lies stored. Hardly any page has any, so the rest of it is fetched only then.
 */
export function handleApkLoginReturn(): void {
  if (typeof window === 'undefined') return
  // A page that was kept before there was an inline script for it may still have it in its address.
  captureSession()
  const hasArrived = sessionStore.read(arrivedKey) !== null
  // Somebody left for a sign-in and came back without one.
  if (!hasArrived) sessionStore.remove(begunKey)
  const isConcerned =
    hasArrived ||
    location.search.includes('apk-login') ||
    [backendSessionKey(), apkLoginKey].some((key) => localStore.read(key) !== null)
  if (!isConcerned) return
  void whenNoTestRuns()
    .then(() => import('./handOver.ts'))
    .then(({ takeUpSignIn }) => takeUpSignIn())
    // Offline the next page tries again.
    .catch(() => {})
}
