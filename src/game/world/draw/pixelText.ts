import type { Pen } from '#game/art/paint/pen.ts'
import { drawPicture } from '#game/art/paint/picture.ts'
import { clamp } from '#game/model/numbers.ts'
import { minWorldWidth } from '#game/world/sim/worldOps.ts'
import { accents, glyphs } from './pixelFont.data.ts'

/** The usual size of a font dot in world units: one canvas pixel on most screens. */
const defaultDot = 2.16
const height = 7

type Dot = readonly [column: number, row: number]

interface Line {
  /** The dots of each letter. */
  letters: readonly (readonly Dot[])[]
  width: number
}

/**
 * Draws a line of capital letters made of whole pixels, because normal text is blurred on such a small canvas. The text
 * is centred on `x`, with its baseline at `y`. The colours alternate from letter to letter.
 */
export function drawPixelText(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  colours: readonly string[],
  outline = '#0a0e1e',
): void {
  const line = layOutText(text)
  const dot = dotSize(pen)
  const reach = (line.width / 2 + 2) * dot
  const key = `text ${text}|${colours.join()}|${outline}`
  drawPicture(pen, key, x, y, [reach, (height + 5) * dot, reach, 3 * dot], (picture) => {
    const left = Math.round(-line.width / 2)
    const paint = (grown: number, colourOf: (letter: number) => string) =>
      line.letters.forEach((dots, letter) => {
        for (const [column, row] of dots) {
          const top = (row - height - grown) * dot
          const size = (1 + 2 * grown) * dot
          picture.box((left + column - grown) * dot, top, size, size, colourOf(letter))
        }
      })
    paint(1, () => outline)
    paint(0, (letter) => colours[letter % colours.length]!)
  })
}

/** Returns the text's width in world units. */
export function pixelTextWidth(pen: Pen, text: string): number {
  return layOutText(text).width * dotSize(pen)
}

/**
 * Returns the factor by which text is enlarged on small screens, where each dot still needs a whole pixel. Multiply the
 * line height by this factor.
 */
export function textScale({ scale }: Pen, worldWidth: number): number {
  return clamp(1 / (defaultDot * scale), 1, worldWidth / minWorldWidth)
}

export function dotSize({ scale }: Pen): number {
  return Math.max(1, Math.round(defaultDot * scale)) / scale
}

function layOutText(text: string): Line {
  const letters: Dot[][] = []
  let width = 0
  for (const character of text.toUpperCase().normalize('NFD')) {
    const accent = accents[character]
    if (accent) {
      const letter = letters.at(-1)
      const middle = width - 3
      letter?.push(...accent.map(([column, row]) => [middle + column, row] as const))
      continue
    }
    const columns = glyphs[character] ?? glyphs['?']!
    letters.push(
      columns.flatMap((bits, column) =>
        Array.from({ length: height }, (_, row) => [width + column, row] as const).filter(
          ([, row]) => bits & (1 << row),
        ),
      ),
    )
    width += columns.length + 1
  }
  return { letters, width: width - 1 }
}
