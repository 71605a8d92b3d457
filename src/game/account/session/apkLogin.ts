import { apkLoginKey, isApkWrapper, isHandOverUnderWay } from '#game/account/updates/apkShell.ts'
import { backendSessionKey } from '#shell/backend.ts'
import { arrivedSession, forgetArrivedSession, receiveSession } from '#shell/signInReturn.ts'
import { localStore } from '#shell/storage.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { restoreSession, returnedSession } from './keptSession.ts'

/**
 * Runs on every page: takes over a sign-in that comes back with the address, one on its way between the Android app and
 * the browser, or a session that lies stored. Hardly any page has any, so the rest of it is fetched only then.
 */
export function handleApkLoginReturn(): void {
  if (typeof window === 'undefined') return
  receiveSession()
  const step = nextStep()
  // Offline the next page tries again.
  if (step)
    void whenNoTestRuns()
      .then(step)
      .catch(() => {})
}

function nextStep(): (() => Promise<unknown>) | null {
  if (!isApkWrapper()) {
    if (new URLSearchParams(location.search).get('apk-login') === '1')
      localStore.write(apkLoginKey, `${Date.now()}`)
    if (isHandOverUnderWay()) return async () => (await import('./handOver.ts')).handSessionOver()
  }
  if (returnedSession()) return restoreSession
  // What others have sent would take what is played here into an account of theirs.
  if (arrivedSession()?.origin !== 'recovery') forgetArrivedSession()
  if (localStore.read(backendSessionKey()) === null) return null
  return async () => (await import('./handOver.ts')).adoptStoredSession()
}
