import { currentSkin, setCurrentSkin } from '#game/model/catalog/skins.ts'
import { currentFurId, setCurrentFur } from '#game/model/furs/currentFur.ts'

interface BorrowedLook {
  skin: string | null
  /** Undefined keeps the one he wears. */
  fur: string | null | undefined
}

/** Draws while the hero wears something else. What he wore comes back, even when the drawing fails. */
export function borrowLook({ skin, fur }: BorrowedLook, draw: () => void): void {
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
