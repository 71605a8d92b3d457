/**
 * What the screen calls that is not built yet. Whoever builds one of these deletes it here, and lets its callers import
 * the real one.
 */

/** Whether a newer version of the game waits to be applied. */
export function useAppUpdates(): { pending: boolean } {
  return { pending: false }
}

/** What the deletion of the player's data needs of the cloud save. The settings offer it once this is there. */
export const cloudDeletion = null as {
  deleteAccount: () => Promise<void>
  resetCloudProgress: () => Promise<void>
  clearCloudResetFlag: () => void
} | null
