import { localStore } from '#shell/storage.ts'
import { followWrites, type MissedWrite } from '#shell/storageMissedWrites.ts'
import { addChanges } from './addChanges.ts'
import { PROGRESS_KEYS, type ProgressRecord, writeRecord } from './progressRecord.ts'
import { makeSyncBatch } from './syncBatch.ts'

/** Keys that playing changes. The others belong to the cloud save, which runs in only one tab at a time. */
const playedKeys = PROGRESS_KEYS.filter(({ member }) => member !== 'epoch' && member !== 'grants')
const findCommonText = followWrites(playedKeys.map(({ key }) => key))

/**
 * Call this with every storage event. Two tabs may change the progress at the same moment, for example when one loads
 * another device's earnings while the player earns something in the other. The tab whose value remains then adds its
 * changes to the value that it had missed.
 */
export function addToMissedWrite(write: MissedWrite): void {
  const common = findCommonText(write)
  const played = playedKeys.find(({ key }) => key === write.key)
  if (common === undefined || !played) return
  // The other tab has wiped the progress: what is left here belongs to somebody who has signed out.
  if (write.newValue === null) return void localStore.remove(played.key)
  const recordOf = (text: string | null): ProgressRecord => ({ [played.member]: JSON.parse(text ?? 'null') })
  const mine = recordOf(localStore.read(played.key))
  const theirs = recordOf(write.newValue)
  const changes = makeSyncBatch('', { at: 0, snap: recordOf(common) }, mine)
  const both = changes ? addChanges(theirs, changes) : theirs
  writeRecord({ [played.member]: both[played.member] })
}
