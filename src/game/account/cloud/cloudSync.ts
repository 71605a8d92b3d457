import { markBackupDeleted } from '#game/account/backup/backupRequests.ts'
import { getDeviceId } from '#game/account/ownPlayerId.ts'
import { restoreSession } from '#game/account/session/restoreSession.ts'
import {
  confirmedUser,
  type EndedSession,
  endSession,
  hasLocalSession,
  keptSessionKey,
  readKeptSession,
  type SignedInUser,
  sessionUser,
  storedUserId,
} from '#game/account/session/signedIn.ts'
import {
  announce,
  announceProgressLeaving,
  cloudAdoptedEvent,
  progressResetEvent,
} from '#game/model/announce.ts'
import { formatPlayerId } from '#game/model/playerIds.ts'
import { ownerKey, resetPendingKey } from '#game/model/progress/keys.ts'
import { markRefundsPaid } from '#game/model/progress/legacyRefund.ts'
import { resetLocalProgress } from '#game/model/progress/reset.ts'
import { mirrorWardrobe, readWardrobe } from '#game/model/progress/wardrobe.ts'
import { asRecord, stringList } from '#game/model/rawData.ts'
import type { PlayerGrant } from '#game/model/save/grants.ts'
import {
  achievementsIn,
  nonNegative,
  type ProgressRecord,
  wardrobeIn,
} from '#game/model/save/progressRecord.ts'
import { createTemporaryClient } from '#shell/backend.ts'
import { createStorageError } from '#shell/browserDatabase.ts'
import { withLock } from '#shell/locks.ts'
import { isOffline, isSiteReachable, withTimeout } from '#shell/network.ts'
import { reportSignOut, signOutLock } from '#shell/signOuts.ts'
import { localStore, sessionStore } from '#shell/storage.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { clearCloudRecord, readCloudRecord, readGrants } from './cloudRequests.ts'
import { applyGrants, applyServerRecord, mergeWithCloud } from './cloudToDevice.ts'
import { readLocalRecord, writeLocalRecord } from './localRecord.ts'
import {
  captureDelta,
  hasChangesSinceSync,
  hasPendingChanges,
  resendLostProgress,
  sendSyncBatches,
} from './outbox.ts'
import {
  baseKey,
  outboxKey,
  progressOwner,
  readBaseSnapshot,
  readOutbox,
  takeSignInSnapshot,
  writeBaseSnapshot,
} from './syncState.ts'

/**
 * The cloud save. The game itself stores progress only on the device. This file syncs the device with the player's
 * cloud copy:
 *
 * - A sign-in takes a snapshot of the guest's progress. When the cloud copy has loaded, the device merges the two,
 *   keeps the better values, and adds what was earned since the sign-in. The progress then belongs to the user
 *   (`mergeWithCloud`).
 * - The device keeps a snapshot of the last sync. Later changes become a batch: sums as differences, lists as
 *   additions (`makeSyncBatch`). Batches wait in an outbox, which survives a sign-out.
 * - The host adds each batch to the cloud copy once, recognising it by its id, and returns the whole copy. One-time
 *   rewards and purchases that another device has already sent don't count again (`addChanges`).
 * - Once the device has sent everything, the copy replaces its progress and becomes the new snapshot
 *   (`applyServerRecord`). This is how changes from other devices arrive.
 * - When a player signs out, or somebody else signs in, one transaction removes the player's progress from the device
 *   and credits the climb in this tab. Climbs in other tabs earn nothing (`wipeLocalProgress`).
 * - If the host has lost data from the last sync, the device sends it again (`resendLostProgress`).
 * - A reset gives the copy a later epoch. Devices with an earlier epoch replace their progress with the copy
 *   (`adoptCloudRecord`).
 *
 * The page may die and the account may change at any moment. So related data is stored in one write, and after every
 * `await`, a task checks that the progress still belongs to its user. Other tabs stay playable during a sync: if two
 * tabs write at the same moment, `restoreOverwrittenChanges` combines their changes.
 */

const epochKey = 'zorboclimb.reset-epoch'
/**
 * Session storage key, set when a signed-out player's progress has been removed from this device: `saved` if the host
 * has confirmed that all of it is in their account, otherwise `unknown`.
 */
export const leftAccountKey = 'zq:left-account'
const maxSyncRounds = 3
const cloudLock = 'zorboclimb-cloud'
/** How long a sign-out waits for the last sync. */
const lastSyncTimeoutMs = 4_000
/** The same if everything has been sent, and the host only has to confirm it. */
const confirmationTimeoutMs = 1_000

/** Incremented by every sign-out, which cancels the tasks that began before it. */
let cloudGeneration = 0
// Also cancels running tasks when the page enters the back/forward cache: other tabs may change the progress before the
// page returns.
globalThis.addEventListener?.('pagehide', ({ persisted }) => {
  if (persisted) cloudGeneration += 1
})
let isResetting = false
let lastTask: Promise<unknown> = Promise.resolve()

/** Runs one task at a time, across all tabs if the browser supports locks. */
export function runCloudTask<Result>(task: () => Promise<Result>): Promise<Result> {
  const run = lastTask.then(whenNoTestRuns).then(() => withLock(cloudLock, task))
  lastTask = run.catch(() => {})
  return run
}

const loadCloud = sharedTask(syncNow)

/** Loads the signed-in user's cloud copy and sends this device's changes. Resolves with whether it worked. */
export async function loadCloudProgress(): Promise<boolean> {
  await prepareForSignedInUser()
  return loadCloud()
}

/**
 * Prepares the device for the signed-in user before their cloud copy has loaded: removes another player's progress, or
 * takes a snapshot of the guest's.
 */
export async function prepareForSignedInUser(): Promise<void> {
  const user = storedUserId()
  const owner = progressOwner()
  if (!user) return
  if (owner && owner !== user) await wipeLocalProgress(owner)
  else takeSignInSnapshot(user)
}

/** Syncs if the progress's owner has unsent changes. Resolves with false on failure, and never rejects. */
export const syncCloudProgress = sharedTask(syncIfChanged)

/**
 * Wraps a task, so that all calls made before it begins share one run. Resolves with false if the task fails or must
 * not run.
 */
function sharedTask(task: () => Promise<boolean>): () => Promise<boolean> {
  let next: Promise<boolean> | null = null
  const forget = () => {
    next = null
    return false
  }
  return async () => {
    if (isResetting || localStore.read(resetPendingKey) === '1') return false
    next ??= runCloudTask(() => {
      forget()
      return task()
    }).catch(forget)
    return next
  }
}

async function syncNow(): Promise<boolean> {
  const generation = cloudGeneration
  const owner = progressOwner()
  const user = await confirmedUser()
  if (!user || (owner && owner !== user.id) || isTaskCancelled(owner, generation)) return false
  const cloud = await readCloudRecord(user)
  if (isTaskCancelled(owner, generation)) return false
  const isMerged = owner && readBaseSnapshot(owner)
  return isMerged ? syncWithCloud(user, cloud, generation) : mergeFirstTime(user, cloud, generation)
}

/** Like `syncNow`, but without a request if there is nothing to send. */
async function syncIfChanged(): Promise<boolean> {
  const owner = progressOwner()
  // Checks for changes without creating a batch. Otherwise, weeks of offline play would fill the storage with batches.
  return !owner || !hasPendingChanges(owner) || syncNow()
}

function isTaskCancelled(owner: string | null, generation: number): boolean {
  return generation !== cloudGeneration || progressOwner() !== owner
}

/** Merges the progress on this device with the user's cloud copy. The progress then belongs to the user. */
async function mergeFirstTime(
  user: SignedInUser,
  cloud: ProgressRecord,
  generation: number,
): Promise<boolean> {
  const owner = progressOwner()
  let newest: ProgressRecord | undefined = cloud
  // Changes left unsent at an earlier sign-out already belong to the account, so they are sent before merging.
  if (readOutbox(user.id).length > 0) {
    const sent = await sendSyncBatches(user.id)
    newest = sent.ok ? sent.data : undefined
  }
  newest &&= await resendLostProgress(user.id, newest)
  const added = newest && !owner ? await fetchGrantsFromDevice(user, newest) : []
  if (!newest || isTaskCancelled(owner, generation) || storedUserId() !== user.id) return false
  if (owner && wasResetLater(newest))
    return adoptCloudRecord(user.id, newest, () => isTaskCancelled(owner, generation))
  return mergeWithCloud(user.id, newest, added) && syncWithCloud(user, newest, generation)
}

/**
 * An operator may already have added this device's guest progress to the account, as a grant. Resolves with the grants
 * of this kind that the cloud copy includes.
 */
async function fetchGrantsFromDevice(user: SignedInUser, cloud: ProgressRecord): Promise<PlayerGrant[]> {
  const listed = stringList(cloud.grants)
  if (listed.length === 0) return []
  const here = formatPlayerId(getDeviceId(), 'D')
  const grants = await readGrants(user)
  return grants.filter(
    ({ id, items, reversed_at }) => listed.includes(id) && !reversed_at && asRecord(items).from === here,
  )
}

async function syncWithCloud(
  user: SignedInUser,
  cloud: ProgressRecord,
  generation: number,
): Promise<boolean> {
  const isCancelled = () => isTaskCancelled(user.id, generation)
  if (wasResetLater(cloud)) return adoptCloudRecord(user.id, cloud, isCancelled)
  // Credit new grants separately, although the cloud copy already contains them, so that the game announces them.
  const known = stringList(readLocalRecord().grants)
  const given = stringList(cloud.grants).filter((id) => !known.includes(id))
  if (given.length > 0 && !(await fetchGrants(user.id, given))) return false
  let newest: ProgressRecord | undefined = cloud
  for (let pass = 0; pass < maxSyncRounds; pass += 1) {
    // Creates a new batch only if the outbox is empty. Otherwise, batches would pile up while the host accepts none.
    if (readOutbox(user.id).length === 0 && !captureDelta(user.id)) break
    const sent = await sendSyncBatches(user.id)
    if (isCancelled()) return false
    if (sent.data && wasResetLater(sent.data)) return adoptCloudRecord(user.id, sent.data, isCancelled)
    if (!sent.ok) return false
    newest = sent.data
  }
  if (hasPendingChanges(user.id)) return false
  newest &&= await resendLostProgress(user.id, newest)
  if (isCancelled() || hasPendingChanges(user.id)) return false
  // The last response contained no record, and the copy read earlier is outdated, so there is nothing to apply.
  if (!newest) return true
  return wasResetLater(newest)
    ? adoptCloudRecord(user.id, newest, isCancelled)
    : applyServerRecord(user.id, newest)
}

/**
 * Credits the user's grants: all of them, or only those with the given ids. Resolves with the ids that are new on this
 * device, or null if the request fails or the user signs out in the meantime.
 */
export async function fetchGrants(uid: string, ids?: readonly string[]): Promise<string[] | null> {
  const owner = progressOwner()
  const generation = cloudGeneration
  const user = await sessionUser().catch(() => null)
  if (user?.id !== uid) return null
  const grants = await readGrants(user).catch(() => null)
  if (!grants || isTaskCancelled(owner, generation)) return null
  // Moves progress made during the request to the outbox. Otherwise, `applyGrants` would mark it as already sent.
  captureDelta(uid)
  return hasChangesSinceSync(uid)
    ? []
    : applyGrants(ids ? grants.filter(({ id }) => ids.includes(id)) : grants)
}

/** Returns whether the cloud copy was reset later than the device's progress. */
function wasResetLater(record: ProgressRecord): boolean {
  return nonNegative(record.epoch) > nonNegative(localStore.readJson(epochKey))
}

/** Replaces the device's progress with the cloud copy, which was reset more recently. */
async function adoptCloudRecord(
  uid: string,
  record: ProgressRecord,
  isCancelled: () => boolean,
): Promise<boolean> {
  const isWiped = await resetLocalProgress(true, (wipe) => {
    if (isCancelled()) return
    wipeExceptSession(wipe)
    writeLocalRecord(record)
    markRefundsPaid()
    localStore.write(ownerKey, uid)
    writeBaseSnapshot(uid, record)
  })
  if (!isWiped) return false
  mirrorWardrobe(readWardrobe())
  announce(cloudAdoptedEvent)
  return true
}

/** Whether a wipe has failed, for example because IndexedDB doesn't work. It is tried again after a reload. */
let hasWipeFailed = false

/**
 * Removes the owner's progress from the device. Their unsent changes and the snapshot of the last sync are kept for
 * their next sign-in on this device. The device's earlier backup stays available under its code, so the next backup
 * gets a new code. Resolves with whether the progress was removed.
 */
async function wipeLocalProgress(owner: string): Promise<boolean> {
  // Skip the wipe if an earlier one has failed, or if a pending deletion will remove the progress anyway.
  if (hasWipeFailed || localStore.read(resetPendingKey) === '1') return false
  try {
    return await resetLocalProgress(false, (wipe) => {
      const user = storedUserId()
      // If the owner has signed in again in the meantime, their progress stays.
      if (progressOwner() !== owner || user === owner) return
      announceProgressLeaving()
      captureDelta(owner)
      wipeExceptSession(wipe)
      localStore.remove(epochKey)
      // Everything earned after this snapshot belongs to the user who is now signed in.
      if (user) takeSignInSnapshot(user)
      announce('zorbo-local-progress')
    })
  } catch {
    hasWipeFailed = true
    return false
  }
}

/** Wipes the progress but keeps the signed-in user's session, because the progress may belong to somebody else. */
function wipeExceptSession(wipe: () => void): void {
  const session = readKeptSession()
  wipe()
  if (session && session.uid === storedUserId()) localStore.writeJson(keptSessionKey, session)
}

/**
 * Empties the cloud copy of the signed-in user, who must be `account`, and stops syncing. The caller then has to call
 * `eraseLocalProgress` and reload the page. Rejects on failure, and syncing then continues. If only the response was lost,
 * the cloud copy has been emptied.
 */
export async function resetCloudProgress(account = storedUserId()): Promise<void> {
  isResetting = true
  try {
    await runCloudTask(() => clearCloud(account))
  } catch (error) {
    isResetting = false
    throw error
  }
}

async function clearCloud(account: string | null): Promise<void> {
  const user = await confirmedUser()
  // Another tab may have signed in somebody else while this task was waiting.
  if (user && user.id !== account) throw new Error('Somebody else is signed in')
  const cloud = user ? await readCloudRecord(user) : {}
  const local = readLocalRecord()
  // Later than any known reset, so that devices with wrong clocks also recognise it as new.
  const epoch = Math.max(Date.now(), nonNegative(cloud.epoch) + 1, nonNegative(local.epoch) + 1)
  if (user) await clearCloudRecord(user, epoch)
  // Only a guest's progress gets the new epoch now. An account's progress keeps its old epoch: if the page closes
  // before the wipe, the next sync then replaces the progress with the emptied cloud copy.
  if (progressOwner() === null && !localStore.write(epochKey, String(epoch))) throw createStorageError()
}

/** Allows syncing again after a failed deletion. */
export function clearCloudResetFlag(): void {
  isResetting = false
}

/**
 * Completes a deletion: removes all progress from this device, and schedules the deletion of its backup on the host.
 * Keeps the unsent changes of the progress's owner, unless their account was deleted.
 */
export function eraseLocalProgress(deletedAccount: string | null = null): Promise<boolean> {
  return resetLocalProgress(false, (wipe) => {
    const owner = progressOwner()
    markBackupDeleted()
    if (owner) captureDelta(owner)
    wipe()
    // Don't use `owner` here: the progress may belong to another user, whose account isn't being deleted or reset.
    const account = deletedAccount ?? storedUserId()
    if (account) localStore.remove(baseKey(account))
    if (deletedAccount) localStore.remove(outboxKey(deletedAccount))
  })
}

/**
 * Signs the player out, then sends their last changes and removes their progress from the device. If the page closes
 * too early, the next page removes the progress.
 */
export async function signOutAndReset(): Promise<void> {
  const session = endSession()
  // Ends the session at the host even if the tab is closed during the last sync.
  if (session) addEventListener('pagehide', () => void reportSignOut(session.access_token))
  // Credits this tab's climb, so that the last changes include its earnings.
  announceProgressLeaving()
  await removeSignedOutProgress(session)
  announce(progressResetEvent)
}

/**
 * Resolves with the cloud copy, or null if the changes couldn't be sent. Doesn't wait for a running speed test, because
 * the sign-out soon reloads the page, which ends the test.
 */
function sendLastChanges(session: EndedSession): Promise<ProgressRecord | null> {
  const send = async (user: SignedInUser) => {
    const { ok, data } = await sendSyncBatches(session.id, user)
    return ok ? (data ?? readCloudRecord(user)) : null
  }
  return withLock(cloudLock, async () => {
    captureDelta(session.id)
    const cloud = await send(session).catch(() => null)
    if (cloud || !(await isSiteReachable())) return cloud
    // The token may have expired, for example while the device was asleep. If so, `setSession` renews it.
    const { auth } = await createTemporaryClient()
    const { data } = await auth.setSession(session)
    return data.session && send({ ...session, ...data.session })
  })
}

/**
 * Called when the backend reports a sign-out or no session. Removes the progress from the device, unless its owner's
 * session may be restored later. Resolves with whether the progress on this device no longer has an owner.
 */
export async function wipeIfOwnerSignedOut(): Promise<boolean> {
  const isOver = progressOwner() !== null && (await restoreSession()) === 'signed-out'
  if (isOver && (await removeSignedOutProgress())) announce(progressResetEvent)
  return progressOwner() === null
}

/**
 * Removes the progress of a player without a session. If they have just signed out here, first sends their last changes
 * with that session, and ends it at the host. Resolves with whether this page has removed the progress.
 */
async function removeSignedOutProgress(session: EndedSession | null = null): Promise<boolean> {
  const owner = progressOwner()
  const remove = async () => {
    const timeoutMs = session && hasPendingChanges(session.id) ? lastSyncTimeoutMs : confirmationTimeoutMs
    // Both wait until the running task has ended.
    const lastSync = session ? sendLastChanges(session) : withLock(cloudLock, () => null)
    const cloud = await waitAtMost(timeoutMs, lastSync)
    if (session) void reportSignOut(session.access_token)
    cloudGeneration += 1
    // Check for a session again, because somebody may have signed in during the wait.
    if (!owner || hasLocalSession() || !(await wipeLocalProgress(owner))) return false
    const isSaved = session?.id === owner && hasEarnings(cloud ?? {}) && readOutbox(owner).length === 0
    sessionStore.write(leftAccountKey, isSaved ? 'saved' : 'unknown')
    return true
  }
  // Until this has ended, no other tab removes the progress or ends the session at the backend. The lock request fails
  // if this page enters the back/forward cache.
  return withLock(signOutLock, remove).catch(() => false)
}

/** Returns whether a player has ever earned anything. New accounts haven't, nor have those that were just reset. */
function hasEarnings(record: ProgressRecord): boolean {
  const { counters } = achievementsIn(record)
  return nonNegative(wardrobeIn(record).coins) > 0 || Object.keys(asRecord(counters)).length > 0
}

/**
 * Resolves with a task's result, or null if it fails or takes too long. Doesn't wait offline, because the task would
 * only wait for the network.
 */
function waitAtMost<Result>(ms: number, work: Promise<Result>): Promise<Result | null> {
  return withTimeout(work, isOffline() ? 0 : ms).catch(() => null)
}
