import { asRecord } from '#game/model/rawData.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { localStore } from '#shell/storage.ts'

/** The accessory that stands for the drawing that an operator tries on. */
export const STUDIO_TRY_ID = 'studio:try'

/** A drawing from the panel's builder, worn on this device before it is published. */
export interface StudioTry {
  id: string
  name: string
  art: PixelSprite
}

const storageKey = 'zorboclimb.studioTry.v1'

/** Undefined until it is first asked for. From then on the page keeps to it, whatever other tabs store. */
let held: StudioTry | null | undefined
let version = 0

export function getStudioTry(): StudioTry | null {
  if (held === undefined) {
    const stored = localStore.readJson(storageKey)
    held = isStudioTry(stored) ? stored : null
  }
  return held
}

export function getStudioTryArt(): PixelSprite | null {
  return getStudioTry()?.art ?? null
}

/** Rises with every change, for the keys of cached drawings. */
export function getStudioTryVersion(): number {
  return version
}

/** Puts the drawing on in place of any other; null takes it off. */
export function setStudioTry(record: StudioTry | null): void {
  held = record
  version++
  if (record) localStore.writeJson(storageKey, record)
  else localStore.remove(storageKey)
}

function isStudioTry(stored: unknown): stored is StudioTry {
  const { id, art } = asRecord(stored)
  return typeof id === 'string' && typeof asRecord(art).data === 'string'
}
