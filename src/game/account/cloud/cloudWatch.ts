import type { User } from '@supabase/supabase-js'
import { reportPlayerStats } from '#game/account/playerReport.ts'
import { refillRankingTickets } from '#game/account/ranking/tickets.ts'
import { isApkWrapper, startApkGoogleLogin } from '#game/account/session/androidApp.ts'
import { restoreSession, watchAuthTokens } from '#game/account/session/restoreSession.ts'
import { hasLocalSession, isGoogleUser, storedUser, storedUserId } from '#game/account/session/signedIn.ts'
import { signInReturnUrl } from '#game/account/session/signInUrls.ts'
import { signInWithGoogle } from '#game/account/session/signInWithGoogle.ts'
import { type Announcement, announce, progressResetEvent } from '#game/model/announce.ts'
import { ownerKey } from '#game/model/progress/keys.ts'
import { backend, backendSessionKey } from '#shell/backend.ts'
import { channel } from '#shell/channel.ts'
import { isOffline } from '#shell/network.ts'
import { createObservable } from '#shell/observable.ts'
import { forgetSignIn } from '#shell/signInReturn.ts'
import { isTestRunning, whenNoTestRuns } from '#shell/testRunning.ts'
import {
  loadCloudProgress,
  prepareForSignedInUser,
  signOutAndReset,
  syncCloudProgress,
  wipeIfOwnerSignedOut,
} from './cloudSync.ts'
import { hasPendingChanges } from './outbox.ts'
import { restoreOverwrittenChanges } from './restoreOverwrittenChanges.ts'
import { progressOwner } from './syncState.ts'

/** Decides when to sync the device with the cloud, and which status the player sees. */

/**
 * `idle`: nothing to report. `local`: the progress is saved only on this device, because it is offline, a speed test is
 * running or the session couldn't be restored yet.
 */
export type CloudSaveStatus = 'idle' | 'busy' | 'ok' | 'local' | 'err'

interface CloudSave {
  status: CloudSaveStatus
  account: { email: string; isGoogle: boolean } | null
}

export const cloudSave = createObservable<CloudSave>({ status: 'idle', account: null })

const pushEveryMs = 30_000
const changes: readonly Announcement[] = [
  'zorbo-local-progress',
  'zorbo-purchase-applied',
  'zorbo-season-pass',
  'zorbo:missions',
  'zorbo-daily-reward',
]

const watchers = new Set<{ onSynced: () => void }>()
let stopWatching = () => {}

/**
 * Keeps the device and the cloud in sync. Calls `onSynced` whenever the cloud's progress has been loaded. Returns a
 * function that stops this.
 */
export function watchCloud(onSynced: () => void): () => void {
  const watcher = { onSynced }
  if (watchers.size === 0) stopWatching = watch()
  // The game is already watching, and the settings have opened. Check whether the host still responds, because the last
  // sync may be old.
  else if (reportedUserId) void pull()
  watchers.add(watcher)
  return () => {
    if (watchers.delete(watcher) && watchers.size === 0) stopWatching()
  }
}

function watch(): () => void {
  const stop = new AbortController()
  const on = (target: EventTarget, event: string, action: () => void) =>
    target.addEventListener(event, action, { signal: stop.signal })
  const push = () => {
    if (hasUnsentProgress()) void showSync(syncCloudProgress())
  }
  const pullAgain = () => void (reportedUserId ? pull() : connect())
  on(window, 'online', () => {
    void refillRankingTickets()
    pullAgain()
  })
  on(window, 'offline', () => reportedUserId && showSavedLocally())
  on(document, 'visibilitychange', () => (document.hidden ? push() : pullAgain()))
  // Falls back to the signed-in user, because the progress has no owner until their cloud copy has loaded for the first
  // time.
  const player = () => progressOwner() ?? storedUserId()
  let leftBy: string | null = null
  on(window, 'pagehide', () => {
    leftBy = player()
    push()
  })
  // The Android app may add the session to the URL of a page that is already open.
  on(window, 'hashchange', pullAgain)
  // Updates the page when it returns from the back/forward cache, because few browsers report what other tabs stored in
  // the meantime.
  const comeBack = ({ persisted }: PageTransitionEvent) => {
    if (!persisted) return
    if (leftBy && leftBy !== player()) return announce(progressResetEvent)
    announce('zorbo-prefs-restored')
    if (!hasLocalSession()) onUserChange(null)
    if (cloudSave.view().account) return
    // End the sign-in: the player came back from the sign-in page without signing in.
    forgetSignIn()
    cloudSave.change({ status: 'idle' })
  }
  window.addEventListener('pageshow', comeBack, { signal: stop.signal })
  const onStorageChange = (write: StorageEvent) => {
    restoreOverwrittenChanges(write)
    if (write.newValue !== null) return
    // Another tab has signed out. Check for a session again: this page's backend client may have missed the sign-out,
    // or reported it while the player's progress was still on the device.
    if (write.key === backendSessionKey() || (write.key === ownerKey && !reportedUserId)) onUserChange(null)
  }
  window.addEventListener('storage', onStorageChange, { signal: stop.signal })
  for (const change of changes) on(window, change, push)
  const timer = setInterval(() => {
    if (document.hidden) return
    const { status } = cloudSave.view()
    const hasFailed = status === 'err' || status === 'local'
    // Load the cloud copy again after a failure. Until the first load succeeds, the progress has no owner, so `push`
    // would send nothing.
    if (reportedUserId && hasFailed && navigator.onLine) void pull()
    else push()
    // Check again for a session, because another tab may have signed in since the last check.
    if (!disconnect) void connect()
  }, pushEveryMs)

  void refillRankingTickets()
  void prepareForSignedInUser()
  void connect()
  return () => {
    stop.abort()
    clearInterval(timer)
    disconnect?.()
    disconnect = null
    reportedUserId = null
  }
}

async function pull(): Promise<void> {
  if (document.hidden) return
  const isLoaded = await showSync(loadCloudProgress())
  // After a sign-in, this lists the device under the account, which now owns its progress.
  void reportPlayerStats()
  if (isLoaded) for (const { onSynced } of watchers) onSynced()
}

/** Returns whether the signed-in user has progress on this device that isn't in the cloud yet. */
export function hasUnsentProgress(): boolean {
  const user = storedUserId()
  return user !== null && user === progressOwner() && hasPendingChanges(user)
}

let latestSync: Promise<boolean> | null = null

/** Shows the status of a sync until the next one begins. */
async function showSync(sync: Promise<boolean>): Promise<boolean> {
  latestSync = sync
  // A speed test delays the sync until it ends.
  cloudSave.change({ status: isOffline() || isTestRunning() ? 'local' : 'busy' })
  const isSynced = await sync
  if (sync === latestSync) cloudSave.change({ status: isOffline() ? 'local' : isSynced ? 'ok' : 'err' })
  return isSynced
}

/** The user that the backend's client last reported. */
let reportedUserId: string | null = null
let isConnecting = false
let disconnect: (() => void) | null = null

/** Listens for sign-ins and sign-outs. Loads the backend's client only if somebody may be signed in. */
async function connect(): Promise<void> {
  if (disconnect || !hasLocalSession()) return handleMissingSession()
  if (isConnecting) return
  isConnecting = true
  // The client may report the user only after a speed test, or not at all offline, so show the stored account for now.
  showSavedLocally()
  try {
    await whenNoTestRuns()
    const { auth } = await backend()
    if (watchers.size === 0) return
    void watchAuthTokens()
    const { data } = auth.onAuthStateChange((_, session) => onUserChange(session?.user ?? null))
    disconnect = () => data.subscription.unsubscribe()
  } catch {
    // Ignored: the client can't be loaded offline, and the next call tries again.
  } finally {
    isConnecting = false
  }
}

/**
 * Called with the signed-in user, or null. The client repeats the call for the same user whenever the player returns to
 * the page. Must not return a promise, because the client would wait for it.
 */
function onUserChange(user: User | null): void {
  if (!user) {
    reportedUserId = null
    void handleMissingSession()
    return
  }
  cloudSave.change({ account: accountOf(user) })
  if (user.id === reportedUserId) return
  reportedUserId = user.id
  void pull()
}

/**
 * Restores a lost session, or removes the progress from the device if its owner has signed out. Hidden tabs leave this
 * to the visible tab, so that its climb is credited.
 */
async function handleMissingSession(): Promise<void> {
  const { account } = cloudSave.view()
  const mayHaveUser = () => hasLocalSession() || progressOwner() !== null
  if ((document.hidden && progressOwner()) || !(account || mayHaveUser())) return
  await whenNoTestRuns()
  if ((await restoreSession()) === 'signed-out') await wipeIfOwnerSignedOut()
  if (reportedUserId && storedUserId()) return
  if (mayHaveUser()) return showSavedLocally()
  cloudSave.set({ status: 'idle', account: null })
  // Another tab has signed out and removed the progress that this page still shows.
  if (account) announce(progressResetEvent)
}

/** Shows the account with the status `local`: somebody is signed in, but the backend can't be reached. */
function showSavedLocally(): void {
  const { account } = cloudSave.view()
  cloudSave.change({ status: 'local', account: account ?? accountOf(storedUser()) })
}

function accountOf(user: { email?: unknown }): CloudSave['account'] {
  const { email } = user
  return email && typeof email === 'string' ? { email, isGoogle: isGoogleUser(user) } : null
}

/** Signs the player in with Google, by redirect or in a separate window. */
export async function signIn(): Promise<void> {
  // Don't redirect while offline: the browser would replace the game with an error page.
  if (!navigator.onLine) return cloudSave.change({ status: 'err' })
  cloudSave.change({ status: 'busy' })
  if (isApkWrapper()) {
    startApkGoogleLogin()
    cloudSave.change({ status: 'idle' })
    return
  }
  try {
    const isHere = await signInWithGoogle(signInReturnUrl(location.href, channel()))
    // Browsers may block storage in a frame, which loses the session.
    if (isHere && !hasLocalSession()) throw new Error('The browser did not store the session')
    if (isHere && !disconnect) await connect()
  } catch {
    cloudSave.change({ status: 'err' })
  }
}

/** Signs the player out, removes their progress from this device, and reloads the page. */
export function signOut(): void {
  // A running sync fails without its session, but the sign-out sends the changes.
  latestSync = null
  cloudSave.change({ status: 'busy' })
  void signOutAndReset()
}
