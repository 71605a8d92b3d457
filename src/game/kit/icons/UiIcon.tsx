/*
 * Draws a button symbol either from a bitmap or from a vector component, depending on the pixel
 * art setting, with both looked up by the same `kind`.
 */
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { PixelCells } from './PixelCells.tsx'
import { UI_ICON_BITMAPS, UI_ICON_VECTORS, type UiIconKind } from './uiIcons.data.ts'

/** A button's symbol, in the colour of its text. */
export function UiIcon({ kind, size = 18 }: { kind: UiIconKind; size?: number }) {
  const isPixelArt = usePixelArtMode()
  if (!isPixelArt) {
    const Icon = UI_ICON_VECTORS[kind]
    return <Icon aria-hidden="true" size={size} strokeWidth={2} className="shrink-0" />
  }
  // Only `#` cells are painted; other letters stay empty.
  return (
    <PixelCells
      bitmap={UI_ICON_BITMAPS[kind]}
      colourOf={(letter) => (letter === '#' ? 'currentColor' : undefined)}
      size={size}
      className="zorbo-native-icon shrink-0"
    />
  )
}
