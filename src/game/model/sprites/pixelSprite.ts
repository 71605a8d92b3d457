import { asRecord } from '#game/model/rawData.ts'

/** A hand-drawn picture as compact text: one character a cell, row by row, each naming a palette colour. */
export interface PixelSprite {
  w: number
  h: number
  /** Colours as `#rrggbb`; the first 62 can be addressed. */
  palette: readonly string[]
  data: string
  /** Cells by which the picture reaches beyond the frame, to the left and above. */
  ox?: number
  oy?: number
  /** What is drawn behind the hero instead. */
  back?: PixelSprite
  /** The pictures that follow this one when it is animated. */
  frames?: readonly PixelSprite[]
  /** Pictures a second, 6 when not given. */
  fps?: number
}

/** The hero's frame in cells, the usual size of a sprite. */
export const spriteWidth = 34
export const spriteHeight = 50

/** "." is an empty cell; the symbol at position k stands for the k-th colour of the palette. */
const symbols = '.abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789'

/** Packs colours in cell order, the empty text for a transparent cell. A 63rd colour is written as the first. */
export function encodeSprite(cells: readonly string[], w = spriteWidth, h = spriteHeight): PixelSprite {
  const palette: string[] = []
  const data = cells.map((colour) => {
    if (!colour) return symbols[0]
    const known = palette.indexOf(colour)
    if (known >= 0) return symbols[known + 1]
    if (palette.length === symbols.length - 1) return symbols[1]
    palette.push(colour)
    return symbols[palette.length]
  })
  return { w, h, palette, data: data.join('') }
}

/** The colours of the top-left `w` by `h` cells, the empty text for a transparent one. */
export function decodeSprite(
  sprite: PixelSprite | null | undefined,
  w = spriteWidth,
  h = spriteHeight,
): string[] {
  const cells = Array<string>(w * h).fill('')
  if (sprite) {
    forEachColour(sprite, (colour, x, y) => {
      if (x < w && y < h) cells[y * w + x] = colour
    })
  }
  return cells
}

/** Whether a value from outside has all that drawing needs, in its frames and behind the hero too. */
export function isPixelSprite(raw: unknown): raw is PixelSprite {
  const { w, h, palette, data, back, frames } = asRecord(raw)
  return (
    typeof w === 'number' &&
    typeof h === 'number' &&
    typeof data === 'string' &&
    Array.isArray(palette) &&
    (!back || isPixelSprite(back)) &&
    (!frames || (Array.isArray(frames) && frames.every(isPixelSprite)))
  )
}

/** Operators' drawings arrive as plain JSON: whatever is missing or out of range is an empty cell. */
export function forEachColour(
  { w, h, palette, data }: PixelSprite,
  visit: (colour: string, x: number, y: number) => void,
) {
  for (let cell = 0; cell < Math.min(w * h, data?.length ?? 0); cell++) {
    const colour = palette?.[symbols.indexOf(data[cell]!) - 1]
    if (colour) visit(colour, cell % w, Math.floor(cell / w))
  }
}
