import type { User } from '@supabase/supabase-js'
import { refillRankingTickets } from '#game/account/ranking/tickets.ts'
import { isApkWrapper, startApkGoogleLogin } from '#game/account/session/apkShell.ts'
import { isGoogleUser, signInReturnUrl } from '#game/account/session/googleSignIn.ts'
import { restoreSession, watchAuthTokens } from '#game/account/session/restoreSession.ts'
import { mayBeSignedIn, storedUser, storedUserId } from '#game/account/session/signedIn.ts'
import { signInWithGoogle } from '#game/account/session/signInWithGoogle.ts'
import { type Announcement, announce, progressResetEvent } from '#game/model/announce.ts'
import { ownerKey } from '#game/model/progress/keys.ts'
import { backend } from '#shell/backend.ts'
import { channel } from '#shell/channel.ts'
import { isOffline } from '#shell/network.ts'
import { createObservable } from '#shell/observable.ts'
import { forgetArrivedSession } from '#shell/signInReturn.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { progressOwner } from './bookkeeping.ts'
import {
  loadCloudProgress,
  payBeforeSignOut,
  signOutAndReset,
  syncCloudProgress,
  wipeIfOwnerSignedOut,
} from './cloudSync.ts'
import { addToMissedWrite } from './missedWrites.ts'

/** When device and cloud are brought to agree, and what the player is told of it. */

/**
 * `idle`: there is nothing to tell. `local`: the progress is on this device only, for want of a network or of a
 * session that may still come back.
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
 * Keeps device and cloud in step for as long as anybody asks for it. `onSynced` is told whenever the cloud's progress
 * was loaded. Answers how to stop.
 */
export function watchCloud(onSynced: () => void): () => void {
  const watcher = { onSynced }
  if (watchers.size === 0) stopWatching = watch()
  watchers.add(watcher)
  return () => {
    if (watchers.delete(watcher) && watchers.size === 0) stopWatching()
  }
}

function watch(): () => void {
  const stop = new AbortController()
  const on = (target: EventTarget, event: string, action: () => void) =>
    target.addEventListener(event, action, { signal: stop.signal })
  const push = () => void syncCloudProgress()
  const pullAgain = () => void (signedIn ? pull() : connect())
  on(window, 'online', () => {
    void refillRankingTickets()
    pullAgain()
  })
  on(document, 'visibilitychange', () => (document.hidden ? push() : pullAgain()))
  // Until a player's cloud copy has come for the first time, the progress is nobody's.
  const player = () => progressOwner() ?? storedUserId()
  let leftBy: string | null = null
  on(window, 'pagehide', () => {
    leftBy = player()
    push()
  })
  // The Android app may put the session into the address of the page that is still open.
  on(window, 'hashchange', pullAgain)
  // The page was kept for the way back, and hardly any browser tells it what others have stored meanwhile.
  const comeBack = ({ persisted }: PageTransitionEvent) => {
    if (!persisted) return
    if (leftBy && leftBy !== player()) return announce(progressResetEvent)
    announce('zorbo-prefs-restored')
    if (cloudSave.view().account) return
    // Somebody left for the sign-in, and came back without one.
    forgetArrivedSession()
    cloudSave.change({ status: 'idle' })
  }
  window.addEventListener('pageshow', comeBack, { signal: stop.signal })
  // Of another tab's sign-out the client may tell before the storage does, where the progress is what goes last.
  const seeStored = (write: StorageEvent) => {
    payBeforeSignOut(write)
    if (write.key === ownerKey && write.newValue === null && !signedIn) void lookForSession()
    addToMissedWrite(write)
  }
  window.addEventListener('storage', seeStored, { signal: stop.signal })
  for (const change of changes) on(window, change, push)
  const timer = setInterval(() => {
    if (document.hidden) return
    const { status } = cloudSave.view()
    const hasFailed = status === 'err' || status === 'local'
    // Until the first load has succeeded, the progress is nobody's and there is nothing to send.
    if (signedIn && hasFailed && navigator.onLine) void pull()
    else push()
    // Another tab may have signed in since.
    if (!disconnect) void connect()
  }, pushEveryMs)

  void refillRankingTickets()
  void connect()
  return () => {
    stop.abort()
    clearInterval(timer)
    disconnect?.()
    disconnect = null
    signedIn = null
  }
}

async function pull(): Promise<void> {
  if (document.hidden) return
  cloudSave.change({ status: 'busy' })
  const isLoaded = await loadCloudProgress()
  cloudSave.change({ status: isLoaded ? 'ok' : navigator.onLine ? 'err' : 'local' })
  if (isLoaded) for (const { onSynced } of watchers) onSynced()
}

/** The user whom the backend's client last named. */
let signedIn: string | null = null
let isConnecting = false
let disconnect: (() => void) | null = null

/** Listens to the backend's client, which is not even loaded while nobody can be signed in. */
async function connect(): Promise<void> {
  if (disconnect || !mayBeSignedIn()) return lookForSession()
  if (isConnecting) return
  isConnecting = true
  // The client names nobody until it has renewed their session.
  if (isOffline()) tellLocal()
  try {
    await whenNoTestRuns()
    const { auth } = await backend()
    if (watchers.size === 0) return
    void watchAuthTokens()
    const { data } = auth.onAuthStateChange((_, session) => hearOf(session?.user ?? null))
    disconnect = () => data.subscription.unsubscribe()
  } catch {
    // Offline its code can't be had. The next occasion tries again.
  } finally {
    isConnecting = false
  }
}

/** The client tells of the same user at every return to the page. It waits for what this returns: nothing. */
function hearOf(user: User | null): void {
  if (!user) {
    signedIn = null
    void lookForSession()
    return
  }
  cloudSave.change({ account: accountOf(user) })
  if (user.id === signedIn) return
  signedIn = user.id
  void pull()
}

/** Brings back a lost session, or lets the progress on the device go with its owner. */
async function lookForSession(): Promise<void> {
  const { account } = cloudSave.view()
  const isSomebodys = () => mayBeSignedIn() || progressOwner() !== null
  if (!account && !isSomebodys()) return
  await whenNoTestRuns()
  if ((await restoreSession()) === 'signed-out') await wipeIfOwnerSignedOut()
  if (signedIn) return
  if (isSomebodys()) return tellLocal()
  cloudSave.set({ status: 'idle', account: null })
  // Another tab has signed out and taken the progress along: what this page still shows is nobody's.
  if (account) announce(progressResetEvent)
}

/** Somebody is signed in, as far as the device knows, and can't be asked for. */
function tellLocal(): void {
  const { account } = cloudSave.view()
  cloudSave.change({ status: 'local', account: account ?? accountOf(storedUser()) })
}

function accountOf(user: { email?: unknown }): CloudSave['account'] {
  const { email } = user
  return email && typeof email === 'string' ? { email, isGoogle: isGoogleUser(user) } : null
}

/** Signs the player in with Google, on a page from which they come back or in a window of its own. */
export async function signIn(): Promise<void> {
  // Leaving now would only lead to the browser's own page about the network.
  if (!navigator.onLine) return cloudSave.change({ status: 'err' })
  cloudSave.change({ status: 'busy' })
  if (isApkWrapper()) {
    startApkGoogleLogin()
    cloudSave.change({ status: 'idle' })
    return
  }
  try {
    const isHere = await signInWithGoogle(signInReturnUrl(location.href, channel()))
    // Browsers may refuse storage to a frame, and then nobody stays signed in.
    if (isHere && !mayBeSignedIn()) throw new Error('Nothing can be stored')
    if (isHere && !disconnect) await connect()
  } catch {
    cloudSave.change({ status: 'err' })
  }
}

/** Takes some seconds without a network. The page begins anew after it. */
export function signOut(): void {
  cloudSave.change({ status: 'busy' })
  void signOutAndReset()
}
