import { asRecord } from '#game/model/rawData.ts'

/** A hand-drawn picture in compact form: one character per cell, row by row, for a colour of the palette. */
export interface PixelSprite {
  w: number
  h: number
  /** Colours as `#rrggbb`. Only the first 62 can be used. */
  palette: readonly string[]
  data: string
  /** How many cells the picture extends beyond the frame, to the left and above. */
  ox?: number
  oy?: number
  /** The part of the picture that is drawn behind the hero. */
  back?: PixelSprite
  /** The pictures that follow this one in its animation. */
  frames?: readonly PixelSprite[]
  /** Pictures per second; 6 by default. */
  fps?: number
}

/** The size of the hero's frame in cells, which most sprites have. */
export const spriteWidth = 34
export const spriteHeight = 50

/** `.` is an empty cell. The symbol at position k is the k-th colour of the palette. */
const symbols = '.abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789'

/**
 * Packs colours in cell order, with an empty string for transparent cells. From the 63rd on, colours are replaced with
 * the first.
 */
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

/** Returns the colours of the top-left `w` by `h` cells, with an empty string for transparent ones. */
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

/** Whether an outside value has everything that drawing needs, including its frames and the part behind the hero. */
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

/**
 * Visits every coloured cell. Operators' drawings arrive as plain JSON: anything missing or out of range counts as
 * empty.
 */
export function forEachColour(
  { w, h, palette, data }: PixelSprite,
  visit: (colour: string, x: number, y: number) => void,
) {
  for (let cell = 0; cell < Math.min(w * h, data?.length ?? 0); cell++) {
    const colour = palette?.[symbols.indexOf(data[cell]!) - 1]
    if (colour) visit(colour, cell % w, Math.floor(cell / w))
  }
}
