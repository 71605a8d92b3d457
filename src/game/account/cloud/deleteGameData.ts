import { removeDeletedBackups } from '#game/account/backup/backupHost.ts'
import { gameFunctionIds } from '#game/account/functionIds.ts'
import { endSession, sessionUser } from '#game/account/session/signedIn.ts'
import { resetPendingKey } from '#game/model/progress/keys.ts'
import { reloadPage } from '#shell/leaveQuestion.ts'
import { withLock, withLockIfFree } from '#shell/locks.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { localStore } from '#shell/storage.ts'
import { clearCloudResetFlag, eraseLocalProgress, resetCloudProgress } from './cloudSync.ts'

/** The lock for deletions. If it is free although `resetPendingKey` is set, the page that was deleting has died. */
const lockName = 'zorboclimb-deletion'

/** The account that this page has deleted. */
let deletedAccount: string | null = null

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
    else await resetCloudProgress()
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
    await callServerFunction(gameFunctionIds.deleteAccount, undefined, { session: user, isUrgent: true })
    deletedAccount = user.id
  }
  endSession()
}
