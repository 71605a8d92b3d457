import { localStore } from '#shell/storage.ts'
import { followWrites, type MissedWrite } from '#shell/storageMissedWrites.ts'
import { addChanges } from './addChanges.ts'
import { PROGRESS_KEYS, type ProgressRecord, writeRecord } from './progressRecord.ts'
import { makeSyncBatch } from './syncBatch.ts'

/** The others tell what the cloud save has done, which one tab at a time does. */
const playedKeys = PROGRESS_KEYS.filter(({ member }) => member !== 'epoch' && member !== 'grants')
const findCommonText = followWrites(playedKeys.map(({ key }) => key))

/**
 * Run it with whatever the browser tells of other tabs' writes. Two tabs may change the progress at the same moment, as
 * when one takes over what another device has earned while somebody earns something in the other. The one whose text
 * stays then adds its own changes to what it had not seen.
 */
export function addToMissedWrite(write: MissedWrite): void {
  const common = findCommonText(write)
  const played = playedKeys.find(({ key }) => key === write.key)
  if (common === undefined || !played) return
  // A wipe: what is left here belongs to somebody who has signed out.
  if (write.newValue === null) return void localStore.remove(played.key)
  const recordOf = (text: string | null): ProgressRecord => ({ [played.member]: JSON.parse(text ?? 'null') })
  const mine = recordOf(localStore.read(played.key))
  const theirs = recordOf(write.newValue)
  const changes = makeSyncBatch('', { at: 0, snap: recordOf(common) }, mine)
  const both = changes ? addChanges(theirs, changes) : theirs
  writeRecord({ [played.member]: both[played.member] })
}
