/*
 * Keeps the vibration setting, which is on unless exactly `0` is stored.
 */
import { localStore } from '#shell/storage.ts'

const vibrationKey = 'zorboclimb.vibe'

export function getVibration(): boolean {
  return localStore.read(vibrationKey) !== '0'
}

export function setVibration(on: boolean): void {
  localStore.write(vibrationKey, on ? '1' : '0')
}
