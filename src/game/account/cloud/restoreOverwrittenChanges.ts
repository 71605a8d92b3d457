import { addChanges } from '#game/model/save/addChanges.ts'
import type { ProgressRecord } from '#game/model/save/progressRecord.ts'
import { makeSyncBatch } from '#game/model/save/syncBatch.ts'
import { localStore } from '#shell/storage.ts'
import { createOverwriteDetector, type StorageChange } from '#shell/storageOverwrites.ts'
import { PROGRESS_KEYS, writeLocalRecord } from './localRecord.ts'

/** Keys that change during play. The other keys are written only by the cloud save, in one tab at a time. */
const keysWrittenDuringPlay = PROGRESS_KEYS.filter(({ member }) => member !== 'epoch' && member !== 'grants')
const findCommonText = createOverwriteDetector(keysWrittenDuringPlay.map(({ key }) => key))

/**
 * Restores changes that were overwritten because two tabs wrote the same key at the same moment. The tab that wrote
 * last reapplies its changes on top of the other tab's value. Call this with every `storage` event.
 */
export function restoreOverwrittenChanges(write: StorageChange): void {
  const common = findCommonText(write)
  const played = keysWrittenDuringPlay.find(({ key }) => key === write.key)
  if (common === undefined || !played) return
  // Another tab has wiped the progress. Remove this tab's value too, because it is part of the wiped progress.
  if (write.newValue === null) return void localStore.remove(played.key)
  const recordOf = (text: string | null): ProgressRecord => ({ [played.member]: JSON.parse(text ?? 'null') })
  const mine = recordOf(localStore.read(played.key))
  const theirs = recordOf(write.newValue)
  const changes = makeSyncBatch('', { at: 0, snap: recordOf(common) }, mine)
  const both = changes ? addChanges(theirs, changes) : theirs
  writeLocalRecord({ [played.member]: both[played.member] })
}
