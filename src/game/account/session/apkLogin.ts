import { apkLoginKey, apkLoginLifetimeMs, isApkWrapper } from '#game/account/updates/apkShell.ts'
import { backendSessionKey } from '#shell/backend.ts'
import { localStore } from '#shell/storage.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'

/**
 * Runs on every page: takes over a sign-in on its way between the Android app and the browser, or a session that lies
 * stored. Hardly any page has either, so the rest of it is fetched only then.
 */
export function handleApkLoginReturn(): void {
  if (typeof window === 'undefined') return
  const isHandedBack = isApkWrapper() && location.hash.includes('apk_at=')
  const isHandOver = !isApkWrapper() && isHandOverUnderWay()
  if (!isHandedBack && !isHandOver && localStore.read(backendSessionKey()) === null) return
  void whenNoTestRuns()
    .then(() => import('./handOver.ts'))
    .then(async (handOver) => {
      if (isHandedBack) await handOver.takeSessionBack()
      else if (isHandOver) await handOver.handSessionOver()
      else await handOver.adoptStoredSession()
    })
    // Offline the next page tries again.
    .catch(() => {})
}

function isHandOverUnderWay(): boolean {
  if (new URLSearchParams(location.search).get('apk-login') === '1') {
    localStore.write(apkLoginKey, `${Date.now()}`)
    return true
  }
  const start = Number(localStore.read(apkLoginKey) ?? 0)
  return start > 0 && Date.now() - start <= apkLoginLifetimeMs
}
