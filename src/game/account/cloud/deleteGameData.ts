import { removeDeletedBackups } from '#game/account/backup/backupRequests.ts'
import { endSession, sessionUser, storedUserId, userIdEvenOffline } from '#game/account/session/signedIn.ts'
import { resetPendingKey } from '#game/model/progress/keys.ts'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import { reloadPage } from '#shell/leaveQuestion.ts'
import { withLock, withLockIfFree } from '#shell/locks.ts'
import { createObservable } from '#shell/observable.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { localStore } from '#shell/storage.ts'
import { clearCloudResetFlag, eraseLocalProgress, resetCloudProgress } from './cloudSync.ts'

interface Deletion {
  /** The account that would be deleted too; null if nobody is signed in, undefined while the game checks. */
  account?: string | null
  /** Missing until the player confirms the deletion. */
  status?: 'running' | 'failed'
}

/**
 * The deletion that the player has been asked about. It belongs to the page, because the settings may close while it
 * runs. Undefined if there is none, and null after the player cancels, so that the button gets the focus back.
 */
export const deletion = createObservable<Deletion | null | undefined>(undefined)

/** The lock for deletions. If it is free although `resetPendingKey` is set, the page that was deleting has died. */
const lockName = 'zorboclimb-deletion'

const timeoutMs = 20_000

/** The account that this page has deleted. */
let deletedAccount: string | null = null

/** Asks the player whether to delete everything. */
export async function askBeforeDeletion(): Promise<void> {
  const question: Deletion = {}
  deletion.set(question)
  const account = await userIdEvenOffline()
  if (deletion.view() === question) deletion.set({ account })
}

/** Forgets the question when the settings close or show another tab, unless the player has confirmed the deletion. */
export function forgetQuestion(): void {
  if (!deletion.view()?.status) deletion.set(undefined)
}

/** Begins the deletion. `account` is the account that the player was asked about. */
export async function confirmDeletion(account: string | null): Promise<void> {
  deletion.set({ account, status: 'running' })
  const user = storedUserId()
  // If somebody has signed in from another tab since the question was asked, asks again, because their account would be
  // deleted too.
  if (user && user !== account) return deletion.set({ account: user })
  await deleteGameData({ account }).catch(() => deletion.set({ account, status: 'failed' }))
}

/** Deletes all progress, and the account if one is given, then reloads the page. Rejects on failure. */
export async function deleteGameData({ account }: { account: string | null }): Promise<void> {
  await withLock(lockName, () => deleteAll(account))
  reloadPage()
}

/**
 * Called when a page opens. If an earlier page died during a deletion, allows syncing again, and deletes the backups
 * that are still on the host.
 */
export async function endAbandonedDeletion(): Promise<void> {
  void removeDeletedBackups()
  if (localStore.read(resetPendingKey) === null) return
  await withLockIfFree(lockName, () => localStore.remove(resetPendingKey))
}

async function deleteAll(account: string | null): Promise<void> {
  localStore.write(resetPendingKey, '1')
  try {
    if (account) await deleteAccount(account)
    else await resetCloudProgress(null)
    await eraseLocalProgress(deletedAccount)
  } catch (error) {
    clearCloudResetFlag()
    localStore.remove(resetPendingKey)
    throw error
  }
}

/** Deletes the account, unless this page has already done so in an earlier attempt. */
async function deleteAccount(account: string): Promise<void> {
  if (deletedAccount !== account) {
    const user = await sessionUser()
    // Stop if another tab has signed in somebody else since the player confirmed the deletion.
    if (user?.id !== account) throw new Error('The account is not signed in')
    // Cancels the request as well, so that a deletion that was reported as failed doesn't happen later.
    const signal = AbortSignal.timeout(timeoutMs)
    const options = { session: user, isUrgent: true, signal }
    await callServerFunction(gameFunctionIds.deleteAccount, undefined, options)
    deletedAccount = user.id
  }
  // Somebody else may have signed in during the request.
  if (storedUserId() === account) endSession()
}
