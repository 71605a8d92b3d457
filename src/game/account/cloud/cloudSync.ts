import { noteDeletedBackup } from '#game/account/backup/backupHost.ts'
import { formatPlayerId, getDeviceId } from '#game/account/playerId.ts'
import { restoreSession } from '#game/account/session/restoreSession.ts'
import {
  keptSessionKey,
  mayBeSignedIn,
  type SignedInUser,
  sessionUser,
  signedInUser,
  signOutHere,
  storedUserId,
} from '#game/account/session/signedIn.ts'
import { announce, announceLeaving, cloudAdoptedEvent, progressResetEvent } from '#game/model/announce.ts'
import { ownerKey, resetPendingKey, signingOutKey } from '#game/model/progress/keys.ts'
import { noteRefundsPaid } from '#game/model/progress/legacyRefund.ts'
import { resetLocalProgress } from '#game/model/progress/reset.ts'
import { mirrorWardrobe, readWardrobe } from '#game/model/progress/wardrobe.ts'
import { asRecord, stringList } from '#game/model/rawData.ts'
import { storageUnavailable } from '#shell/browserDatabase.ts'
import { underLock } from '#shell/locks.ts'
import { withTimeout } from '#shell/network.ts'
import { localStore } from '#shell/storage.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import {
  baseKey,
  forgetSignIn,
  noteSignIn,
  outboxKey,
  progressOwner,
  readBaseSnapshot,
  readOutbox,
  writeBaseSnapshot,
} from './bookkeeping.ts'
import { emptyCloudRecord, type PlayerGrant, readCloudRecord, readGrants } from './cloudHost.ts'
import { applyGrants } from './grants.ts'
import { captureDelta, hasChanged, hasPendingChanges, remindHost, sendSyncBatches } from './outbox.ts'
import { nonNegative, type ProgressRecord, readLocalRecord, writeRecord } from './progressRecord.ts'
import { applyServerRecord, meetCloud } from './serverRecord.ts'

/**
 * The cloud save. The game stores progress on the device alone; this brings the device and the player's cloud copy to
 * agree:
 *
 * - A sign-in notes what a guest has. When the cloud copy arrives, the device takes on the better of both, adds what was
 *   earned since, and has an owner from then on (`meetCloud`).
 * - Of the last agreement the device keeps a snapshot. What it holds beyond that becomes a batch: sums as differences,
 *   lists as what was added (`makeSyncBatch`). Batches wait in an outbox, which outlives a sign-out.
 * - The host adds each batch to the cloud copy, once by its id, and leaves out what the account was paid, or has paid
 *   for, on another device (`addChanges`). It answers with the whole copy.
 * - When the device has nothing more to tell, the copy takes the place of its progress, and is the new snapshot
 *   (`applyServerRecord`). That is how one device learns of another.
 * - A host may go back in time. When the copy lacks what was agreed on, the device brings it back (`remindHost`).
 * - A reset gives the copy a later epoch. Devices with an earlier one drop what they have and take it over (`adopt`).
 *
 * The page may die and the account may change at any moment: what belongs together is stored in one write, and after
 * every wait a task looks whether the progress is still its user's. Nor does another tab in which somebody plays wait for
 * any of this: `addToMissedWrite` adds up what both write at the same moment.
 */

const epochKey = 'zorboclimb.reset-epoch'
const mostPasses = 3
/** How long a sign-out waits for the last changes to be sent, and then for what still runs. */
const lastSyncMs = 4_000
const lastTaskMs = 1_500
/** How late another tab may hear of a sign-out and still pay its climb. */
const longestPayMs = 250

/** Raised by every sign-out: what began before gives up. */
let cloudGeneration = 0
// So does what goes on after the way back to a page that was kept. Others may have been at it meanwhile.
globalThis.addEventListener?.('pagehide', ({ persisted }) => {
  if (persisted) cloudGeneration += 1
})
let isSigningOut = false
let isResetting = false
let lastTask: Promise<unknown> = Promise.resolve()

/** Runs one task after another, in all tabs together where the browser can do that. */
export function runCloudTask<Result>(task: () => Promise<Result>): Promise<Result> {
  const run = lastTask.then(whenNoTestRuns).then(() => underLock('zorboclimb-cloud', task))
  lastTask = run.catch(() => {})
  return run
}

const loadCloud = sharedTask(loadCloudAfterSignIn)

/** Brings the cloud copy onto the device of whoever is signed in, and the device's changes there. Never rejects. */
export async function loadCloudProgress(): Promise<boolean> {
  const user = storedUserId()
  // The copy may take its time to come.
  if (user) noteSignIn(user)
  return loadCloud()
}

/** Sends the changes of the progress's owner. Without any it asks for nothing. Never rejects. */
export const syncCloudProgress = sharedTask(periodicSyncTask)

/** All calls before the task begins are answered by that one run; with false when it fails or nothing may run. */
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

async function loadCloudAfterSignIn(): Promise<boolean> {
  const generation = cloudGeneration
  const owner = progressOwner()
  const user = await signedInUser()
  if (!user || isOvertaken(owner, generation)) return false
  const cloud = await readCloudRecord(user)
  return !isOvertaken(owner, generation) && agree(user, cloud, generation)
}

async function periodicSyncTask(): Promise<boolean> {
  const owner = progressOwner()
  // Changes are not put among those to be sent before they can be: somebody who plays offline for weeks would fill
  // the storage with them.
  if (!owner || !hasPendingChanges(owner)) return true
  const generation = cloudGeneration
  const user = await signedInUser()
  if (user?.id !== owner || isOvertaken(owner, generation)) return false
  const cloud = await readCloudRecord(user)
  return !isOvertaken(owner, generation) && agree(user, cloud, generation)
}

function isOvertaken(owner: string | null, generation: number): boolean {
  return generation !== cloudGeneration || progressOwner() !== owner
}

async function agree(user: SignedInUser, cloud: ProgressRecord, generation: number): Promise<boolean> {
  const haveMet = progressOwner() === user.id && readBaseSnapshot(user.id) !== null
  return haveMet ? syncWithCloud(user, cloud, generation) : meet(user, cloud, generation)
}

/** Makes the progress on this device the user's, after that of another user has left. */
async function meet(user: SignedInUser, cloud: ProgressRecord, generation: number): Promise<boolean> {
  const before = progressOwner()
  if (before && before !== user.id && !(await wipeLocalProgress(before))) return false
  const owner = progressOwner()
  let newest: ProgressRecord | undefined = cloud
  // What the user left here unsent before a sign-out is the account's, not the device's.
  if (readOutbox(user.id).length > 0) {
    const sent = await sendSyncBatches(user.id)
    newest = sent.ok ? sent.data : undefined
  }
  newest &&= await remindHost(user.id, newest)
  const added = newest && !owner ? await grantsFromHere(user, newest) : []
  if (!newest || isOvertaken(owner, generation) || storedUserId() !== user.id) return false
  if (owner && isNewer(newest)) return adopt(user.id, newest, () => isOvertaken(owner, generation))
  return meetCloud(user.id, newest, added) && syncWithCloud(user, newest, generation)
}

/** What operators have added to the cloud copy out of the progress that was played here without an account. */
async function grantsFromHere(user: SignedInUser, cloud: ProgressRecord): Promise<PlayerGrant[]> {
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
  const isOver = () => isOvertaken(user.id, generation)
  if (isNewer(cloud)) return adopt(user.id, cloud, isOver)
  // The copy holds new grants already. Credited here by themselves, they are announced as what they are.
  const known = stringList(readLocalRecord().grants)
  const given = stringList(cloud.grants).filter((id) => !known.includes(id))
  if (given.length > 0 && !(await fetchGrants(user.id, given))) return false
  let newest: ProgressRecord | undefined = cloud
  for (let pass = 0; pass < mostPasses; pass += 1) {
    // A host that takes nothing, such as one whose disk is full, must not fill the device with batches.
    if (readOutbox(user.id).length === 0 && !captureDelta(user.id)) break
    const sent = await sendSyncBatches(user.id)
    if (isOver()) return false
    if (sent.data && isNewer(sent.data)) return adopt(user.id, sent.data, isOver)
    if (!sent.ok) return false
    newest = sent.data
  }
  if (hasPendingChanges(user.id)) return false
  newest &&= await remindHost(user.id, newest)
  if (isOver() || hasPendingChanges(user.id)) return false
  // An answer without a record tells nothing of the cloud copy, and the one read before is out of date.
  if (!newest) return true
  return isNewer(newest) ? adopt(user.id, newest, isOver) : applyServerRecord(user.id, newest)
}

/**
 * Credits what the operators gave to the user: everything, or the grants of these ids alone. Answers with the ids that
 * are new here; null when it can't be asked for, or the progress has gone to somebody else meanwhile.
 */
export async function fetchGrants(uid: string, ids?: readonly string[]): Promise<string[] | null> {
  const owner = progressOwner()
  const generation = cloudGeneration
  const user = await sessionUser().catch(() => null)
  if (user?.id !== uid) return null
  const grants = await readGrants(user).catch(() => null)
  if (!grants || isOvertaken(owner, generation)) return null
  // What was earned meanwhile must not count as agreed.
  captureDelta(uid)
  return hasChanged(uid) ? [] : applyGrants(ids ? grants.filter(({ id }) => ids.includes(id)) : grants)
}

/** Whether the copy was reset after the device's progress was. */
function isNewer(record: ProgressRecord): boolean {
  return nonNegative(record.epoch) > nonNegative(localStore.readJson(epochKey))
}

/** Puts a copy that was reset since in the place of the device's progress. */
async function adopt(uid: string, record: ProgressRecord, isOver: () => boolean): Promise<boolean> {
  const isWiped = await resetLocalProgress(true, (wipe) => {
    if (isOver()) return
    keepSession(wipe)
    writeRecord(record)
    noteRefundsPaid()
    localStore.write(ownerKey, uid)
    writeBaseSnapshot(uid, record)
  })
  if (!isWiped) return false
  mirrorWardrobe(readWardrobe())
  announce(cloudAdoptedEvent)
  return true
}

/**
 * Takes the owner's progress off the device. What they have not sent waits for their next sign-in here, and what was
 * agreed on with the host stays known. The device's backup, made before somebody signed in, stays under its code: the
 * next one gets another.
 */
function wipeLocalProgress(owner: string): Promise<boolean> {
  return resetLocalProgress(false, (wipe) => {
    const user = storedUserId()
    // Whoever has signed in again meanwhile goes on with it.
    if (progressOwner() !== owner || user === owner) return
    announceLeaving()
    captureDelta(owner)
    keepSession(wipe)
    localStore.remove(epochKey)
    // Anybody else earns for their own account from here on.
    if (user) noteSignIn(user)
  })
}

/** Who is signed in doesn't depend on whose progress is here. */
function keepSession(wipe: () => void): void {
  const session = localStore.read(keptSessionKey)
  wipe()
  if (session) localStore.write(keptSessionKey, session)
}

/**
 * Empties the signed-in user's cloud copy. From then on the page loads and saves nothing more: the caller goes on to
 * `eraseLocalProgress` and a reload. Rejects when it fails, and leaves everything as it was.
 */
export async function resetCloudProgress(): Promise<void> {
  isResetting = true
  try {
    await runCloudTask(emptyCloud)
  } catch (error) {
    isResetting = false
    throw error
  }
}

async function emptyCloud(): Promise<void> {
  const user = await signedInUser()
  const cloud = user ? await readCloudRecord(user) : {}
  const local = readLocalRecord()
  // Devices whose clocks are wrong have to take it for a later reset, too.
  const epoch = Math.max(Date.now(), nonNegative(cloud.epoch) + 1, nonNegative(local.epoch) + 1)
  if (user) await emptyCloudRecord(user, epoch)
  // An account's progress only goes with the wipe. Should the page die before, the device takes over the emptied copy.
  if (progressOwner() === null && !localStore.write(epochKey, String(epoch))) throw storageUnavailable()
}

/** Lets the page load and save again after a deletion that failed. */
export function clearCloudResetFlag(): void {
  isResetting = false
}

/**
 * Ends a deletion: all progress leaves the device, and the host its backup. What its owner has yet to send is kept,
 * unless theirs is the account that was deleted.
 */
export function eraseLocalProgress(deletedAccount: string | null = null): Promise<boolean> {
  return resetLocalProgress(false, (wipe) => {
    const owner = progressOwner()
    noteDeletedBackup()
    if (owner) captureDelta(owner)
    wipe()
    // Somebody else's progress may be here still: theirs is not what is deleted.
    const account = deletedAccount ?? storedUserId()
    if (account) localStore.remove(baseKey(account))
    if (deletedAccount) localStore.remove(outboxKey(deletedAccount))
  })
}

/** The player's own sign-out. It takes the progress off the device, network or not. */
export async function signOutAndReset(): Promise<void> {
  if (isSigningOut) return
  isSigningOut = true
  const owner = progressOwner()
  try {
    // Before the last sync, which then sends what they have earned.
    if (owner) await payClimbs()
    await atMost(lastSyncMs, syncCloudProgress())
    cloudGeneration += 1
    await atMost(lastTaskMs, Promise.allSettled([lastTask, signOutHere()]))
    if (owner) await wipeLocalProgress(owner)
    else forgetSignIn()
  } finally {
    isSigningOut = false
    announce(progressResetEvent)
  }
}

/** Lets this tab and the others pay the climbs that are still on. */
async function payClimbs(): Promise<void> {
  announceLeaving()
  localStore.write(signingOutKey, String(Date.now()))
  await new Promise((resolve) => setTimeout(resolve, 2 * longestPayMs))
  localStore.remove(signingOutKey)
}

/** Run it with whatever the browser tells of other tabs' writes. A tab that hears too late would pay into a wiped device. */
export function payBeforeSignOut({ key, newValue }: Pick<StorageEvent, 'key' | 'newValue'>): void {
  if (key === signingOutKey && Date.now() - Number(newValue) < longestPayMs) announceLeaving()
}

/**
 * After the backend told of a sign-out, or of no session: takes the progress off the device unless its owner's session
 * may come back. Answers whether it belongs to nobody then.
 */
export async function wipeIfOwnerSignedOut(): Promise<boolean> {
  const owner = progressOwner()
  if (isSigningOut || !owner) return !owner
  if (localStore.read(resetPendingKey) === '1') return false
  if ((await restoreSession()) !== 'signed-out' || isSigningOut) return false
  isSigningOut = true
  try {
    cloudGeneration += 1
    await atMost(lastTaskMs, lastTask)
    // Somebody may have signed in again in the meantime.
    if (mayBeSignedIn() || !(await wipeLocalProgress(owner))) return false
    announce(progressResetEvent)
    return true
  } catch {
    return false
  } finally {
    isSigningOut = false
  }
}

async function atMost(ms: number, work: Promise<unknown>): Promise<void> {
  await withTimeout(work, ms).catch(() => {})
}
