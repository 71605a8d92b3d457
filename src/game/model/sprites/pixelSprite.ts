import { asRecord } from '#game/model/rawData.ts'

/** A hand-drawn picture in compact form, row by row. Each character stands for a cell's colour in the palette. */
export interface PixelSprite {
  w: number
  h: number
  /** Colours as `#rrggbb`. Only the first 62 are used. */
  palette: readonly string[]
  data: string
  /** The number of cells by which the picture extends beyond the hero's frame, on the left and at the top. */
  ox?: number
  oy?: number
  /** The part of the picture that is drawn behind the hero. */
  back?: PixelSprite
  /** The animation frames that follow this picture. */
  frames?: readonly PixelSprite[]
  /** Animation frames per second. Defaults to 6. */
  fps?: number
}

/** The width and height, in cells, of the hero's frames and most other sprites. */
export const spriteWidth = 34
export const spriteHeight = 50

/**
 * The characters used in sprites. `.` is an empty cell; the character at index k stands for the k-th colour of the
 * palette.
 */
const symbols = '.abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789'

/**
 * Encodes a list of cell colours, where an empty string is transparent. Only the first 62 colours are kept; any others
 * are replaced with the first one.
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

/** Returns the colours of the top-left `w` × `h` cells. Transparent cells are empty strings. */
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

/** Returns whether an untrusted value is a complete sprite that can be drawn, including its frames and back layer. */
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
 * Calls a function for every coloured cell. Missing or invalid cells count as empty, since operators' drawings are
 * unchecked JSON.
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
