import { localStore } from '#shell/storage.ts'
import { clearMirror, storageUnavailable } from './wardrobeMirror.ts'

const prefix = 'zorboclimb.'

/** What belongs to the device rather than to the player's progress. */
const keptKeys: ReadonlySet<string> = new Set(
  [
    'reset-epoch',
    'rank-ownership.v1',
    'fx',
    'audio.v1',
    'fps',
    'perf',
    'res',
    'edges',
    'expanded-background',
    'mode',
    'vibe',
    'seen-version',
    'seasonSeen.v1',
    'passSeasonSeen.v1',
  ].map((name) => prefix + name),
)
const backupIdKey = 'zorboclimb.backup-id.v1'

/**
 * Wipes the player's progress from the device. Rejects when the wardrobe's mirror cannot be emptied; then
 * everything is still there. Nothing is announced: the callers write their own state afterwards.
 */
export async function resetLocalProgress(keepBackupId = false): Promise<void> {
  await clearMirror(() => {
    const keys = localStore.keys()
    if (!keys) throw storageUnavailable()
    for (const key of keys) {
      const isKept = keptKeys.has(key) || (keepBackupId && key === backupIdKey)
      if (key.startsWith(prefix) && !isKept && !localStore.remove(key)) throw storageUnavailable()
    }
  })
}
