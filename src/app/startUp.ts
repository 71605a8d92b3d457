import { startPendingFlushLoop } from '#game/account/ranking/pendingFlushLoop.ts'
import { handleApkLoginReturn } from '#game/account/session/signInOnLoad.ts'
import { endInitialLoadWatch } from '#shell/initialLoad.ts'
import { ignoreDoublePresses } from '#shell/kit/doublePress.ts'
import { stripLanguagePrefix } from '#shell/languages.ts'
import { watchMissingCode } from '#shell/missingCode.ts'
import { isAdminPath } from '#shell/paths.ts'
import { recordSiteEvent, watchInstallEvents } from '#shell/reporting/siteEvents.ts'
import { reportSignOutsWhenOnline } from '#shell/signOuts.ts'
import { registerIdleServiceWorker, registerServiceWorker } from '#shell/worker/serviceWorker.ts'

let started = false
let reportedPath: string | undefined

/** Starts background tasks once per page load, even if the root component mounts again. */
export function startUp(): void {
  if (started) return
  started = true
  endInitialLoadWatch()
  watchMissingCode()
  watchInstallEvents()
  ignoreDoublePresses()
  registerIdleServiceWorker()
  // In the panel, a new service worker must not reload the page: unsaved edits would be lost.
  registerServiceWorker({ autoReload: !isAdminPath(stripLanguagePrefix(location.pathname)) })
  startPendingFlushLoop()
  handleApkLoginReturn()
  reportSignOutsWhenOnline()
}

/** Reports one page view per path. Another language or query doesn't count as a new view. */
export function reportPageView(path: string): void {
  if (path === reportedPath) return
  reportedPath = path
  recordSiteEvent('page_view', path)
}
