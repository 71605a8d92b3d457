import type { Pen } from '#game/art/paint/pen.ts'
import { dotSize } from './pixelText.ts'

/** One colour for the whole mask, or one for each of its letters. */
type MaskColours = string | Readonly<Record<string, string>>

const around = [
  [-1, 0],
  [1, 0],
  [0, -1],
  [0, 1],
] as const

/** Paints a small icon from its mask, one dot per letter, centred on the origin. */
export function paintMask(pen: Pen, rows: readonly string[], colours: MaskColours, outline?: string): void {
  const dot = dotSize(pen)
  const left = -Math.floor(rows[0]!.length / 2)
  const top = -Math.floor(rows.length / 2)
  const paint = (across: number, down: number, paintColours: MaskColours) => {
    for (const [row, line] of rows.entries()) {
      for (const [column, letter] of [...line].entries()) {
        if (letter === ' ') continue
        const colour = typeof paintColours === 'string' ? paintColours : paintColours[letter]!
        pen.box((left + column + across) * dot, (top + row + down) * dot, dot, dot, colour)
      }
    }
  }
  if (outline) for (const [across, down] of around) paint(across, down, outline)
  paint(0, 0, colours)
}

/**
 * Returns whether there are enough pixels for details one unit wide. During play, two units share a pixel, and minor
 * details are left out.
 */
export function hasFineDetail({ scale }: Pen): boolean {
  return scale > 0.75
}
