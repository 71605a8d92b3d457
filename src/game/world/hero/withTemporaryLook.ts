import { currentSkin, setCurrentSkin } from '#game/model/catalog/skins.ts'
import { currentFurId, setCurrentFur } from '#game/model/furs/currentFur.ts'

interface TemporaryLook {
  skin: string | null
  /** Undefined keeps the hero's current fur. */
  fur: string | null | undefined
}

/** Draws the hero in another look, then restores the current one, even if drawing fails. */
export function withTemporaryLook({ skin, fur }: TemporaryLook, draw: () => void): void {
  const worn = { skin: currentSkin()?.id ?? null, fur: currentFurId() }
  setCurrentSkin(skin)
  if (fur !== undefined) setCurrentFur(fur)
  try {
    draw()
  } finally {
    setCurrentSkin(worn.skin)
    setCurrentFur(worn.fur)
  }
}
