import { asRecord } from '#game/model/rawData.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { localStore } from '#shell/storage.ts'

/** The accessory id of the drawing that an operator is trying on. */
export const STUDIO_TRY_ID = 'studio:try'

/** A drawing that an operator tries on in the game, on this device only, before publishing it. */
export interface StudioTry {
  id: string
  name: string
  art: PixelSprite
}

const storageKey = 'zorboclimb.studioTry.v1'

/** Undefined until it is first read from storage. After that, changes in other tabs are ignored. */
let currentTry: StudioTry | null | undefined
let version = 0

export function getStudioTry(): StudioTry | null {
  if (currentTry === undefined) {
    const stored = localStore.readJson(storageKey)
    currentTry = isStudioTry(stored) ? stored : null
  }
  return currentTry
}

export function getStudioTryArt(): PixelSprite | null {
  return getStudioTry()?.art ?? null
}

/** Returns a number for the keys of cached drawings. Every call of `setStudioTry` increases it. */
export function getStudioTryVersion(): number {
  return version
}

/** Stores a drawing for the hero to wear, in place of the current one. Null removes it. */
export function setStudioTry(record: StudioTry | null): void {
  currentTry = record
  version++
  if (record) localStore.writeJson(storageKey, record)
  else localStore.remove(storageKey)
}

function isStudioTry(stored: unknown): stored is StudioTry {
  const { id, art } = asRecord(stored)
  return typeof id === 'string' && typeof asRecord(art).data === 'string'
}
