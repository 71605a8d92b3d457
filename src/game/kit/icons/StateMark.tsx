/*
 * Shows a check mark or a lock, as cells in pixel art mode and as a Lucide icon otherwise. Both
 * tables are indexed by the same `kind`, so a new mark needs an entry in each. The cells use
 * `currentColor` to follow the surrounding text.
 */
import { Check, Lock } from 'lucide-react'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { PixelCells } from './PixelCells.tsx'

const vectors = { check: Check, lock: Lock }

const bitmaps = {
  check: [
    '............',
    '............',
    '..........##',
    '.........###',
    '........###.',
    '##.....###..',
    '###...###...',
    '.###.###....',
    '..#####.....',
    '...###......',
    '....#.......',
    '............',
  ],
  lock: [
    '............',
    '....####....',
    '...##..##...',
    '...#....#...',
    '...#....#...',
    '..########..',
    '..########..',
    '..###..###..',
    '..###..###..',
    '..########..',
    '..########..',
    '............',
  ],
}

/** Says that something was taken, or cannot be had yet, in the colour of the text around it. */
export function StateMark({
  kind,
  label,
  size = 18,
}: {
  kind: keyof typeof vectors
  label?: string
  size?: number
}) {
  const isPixelArt = usePixelArtMode()
  const Vector = vectors[kind]
  const icon = isPixelArt ? (
    <PixelCells bitmap={bitmaps[kind]} colourOf={colourOf} size={size} className="shrink-0" />
  ) : (
    <Vector aria-hidden="true" size={size} strokeWidth={kind === 'check' ? 3 : 2.25} className="shrink-0" />
  )
  // Both icons are hidden from screen readers, so a mark without a label is purely decorative.
  // With a label, the wrapper becomes the image that is announced.
  if (!label) return icon
  return (
    <span role="img" aria-label={label} className="inline-grid place-items-center">
      {icon}
    </span>
  )
}

function colourOf(letter: string) {
  return letter === '#' ? 'currentColor' : undefined
}
