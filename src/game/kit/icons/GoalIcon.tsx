import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { CurrencyIcon } from './CurrencyIcon.tsx'
import { GoalIconVector } from './GoalIconVector.tsx'
import { GOAL_ICON_BITMAPS, type GoalIconKind, MEDAL_KINDS } from './goalIcons.data.ts'
import { iconPalette } from './iconPalette.ts'
import { PixelCells } from './PixelCells.tsx'

interface GoalIconProps {
  kind: GoalIconKind | 'carrot'
  /** In CSS pixels. */
  size?: number
}

/** A small picture next to some text, in the game's current style. */
export function GoalIcon({ kind, size = 16 }: GoalIconProps) {
  const isPixelArt = usePixelArtMode()
  if (kind === 'carrot') {
    return (
      <span className="inline-block shrink-0 align-[-0.15em] leading-none">
        <CurrencyIcon id="carrot" size={size} />
      </span>
    )
  }
  const Icon = isPixelArt ? GoalIconPixel : GoalIconVector
  return <Icon kind={kind} size={size} />
}

export function GoalIconPixel({ kind, size }: { kind: GoalIconKind; size: number }) {
  const palette = iconPalette(kind)
  return (
    <PixelCells
      bitmap={GOAL_ICON_BITMAPS[kind]}
      colourOf={(letter) => palette[letter]}
      size={size}
      className="inline-block shrink-0 align-[-0.15em]"
    />
  )
}

/** The picture for a place in a ranking, counted from 0. From the sixth place on, it is only a number. */
export function RankMedal({ i, size = 18 }: { i: number; size?: number }) {
  const kind = MEDAL_KINDS[i]
  return kind ? <GoalIcon kind={kind} size={size} /> : `#${i + 1}`
}
