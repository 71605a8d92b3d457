import { apkLoginKey } from '#game/model/progress/keys.ts'
import { backendSessionKey } from '#shell/backend.ts'
import { arrivedSessionKey, captureSession, signInStateKey } from '#shell/sessionCapture.ts'
import { localStore, sessionStore } from '#shell/storage.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'

/**
 * Runs on every page. Finishes a sign-in that redirected here, passes a session from the browser to the Android app, or
 * restores a stored session. Loads the code for this only if needed.
 */
export function handleApkLoginReturn(): void {
  if (typeof window === 'undefined') return
  // Old cached pages lack the inline script that moves a session out of the URL, so do it here too.
  captureSession()
  const hasArrived = sessionStore.read(arrivedSessionKey) !== null
  // End the sign-in if the player came back from the sign-in page without signing in.
  if (!hasArrived) sessionStore.remove(signInStateKey)
  const isConcerned =
    hasArrived ||
    location.search.includes('apk-login') ||
    [backendSessionKey(), apkLoginKey].some((key) => localStore.read(key) !== null)
  if (!isConcerned) return
  void whenNoTestRuns()
    .then(() => import('./handOver.ts'))
    .then(({ finishSignIn }) => finishSignIn())
    // Offline: the next page load tries again.
    .catch(() => {})
}
