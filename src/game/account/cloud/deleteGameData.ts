import { removeDeletedBackups } from '#game/account/backup/backupHost.ts'
import { gameFunctionIds } from '#game/account/functionIds.ts'
import { forgetSession, sessionUser } from '#game/account/session/signedIn.ts'
import { resetPendingKey } from '#game/model/progress/keys.ts'
import { reloadPage } from '#shell/leaveQuestion.ts'
import { withLock, withLockIfFree } from '#shell/locks.ts'
import { withTimeout } from '#shell/network.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { localStore } from '#shell/storage.ts'
import { clearCloudResetFlag, eraseLocalProgress, resetCloudProgress } from './cloudSync.ts'

/** Held as long as a deletion runs, so that a mark left by a dead page can be told from it. */
const lockName = 'zorboclimb-deletion'
const signOutMs = 2_000

/** The account that this page has deleted. */
let goneAccount: string | null = null

/** Deletes all progress, and the account if one is given. Then the game starts anew. Rejects when it fails. */
export async function deleteGameData({ account }: { account: string | null }): Promise<void> {
  await withLock(lockName, () => deleteAll(account))
  reloadPage()
}

/** Does what deletions have left to do: the page begins anew after each, or has died in the middle. */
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
    await eraseLocalProgress(goneAccount)
  } catch (error) {
    clearCloudResetFlag()
    localStore.remove(resetPendingKey)
    throw error
  }
}

/** Another try after the account has gone is left with the device. */
async function deleteAccount(account: string): Promise<void> {
  if (goneAccount !== account) {
    const user = await sessionUser()
    // Another tab may have signed somebody else in since the player was asked.
    if (user?.id !== account) throw new Error('The account is not signed in')
    await callServerFunction(gameFunctionIds.deleteAccount, undefined, { session: user, isUrgent: true })
    goneAccount = user.id
  }
  // Its session ended with it: nobody waits for an answer to that.
  await withTimeout(forgetSession(), signOutMs).catch(() => {})
}
