/*
 * Builds the waving flags as pixel pictures, in one of two ways. For the detailed flags, paintFlag
 * makes a new 26 by 40 canvas and asks a Cloth function for the colour of each cell, so one loop
 * serves both countries. For coarse canvases, paintSmallFlag plots rows of colour letters straight
 * onto the given context. In both, the frame number alone sets the wave, so the same frame gives
 * the same picture and callers can keep the result.
 */
import { plotOn } from '#game/art/paint/paths.ts'

const ink = '#1a120c'
const width = 26
const height = 40

type Cloth = (column: number, row: number) => string

const smallFlags = {
  brflag: {
    colours: { g: '#009b3a', y: '#ffdf00', b: '#002776' },
    rows: ['ggggggggg', 'gggyyyggg', 'gyyybyyyg', 'yyybbbyyy', 'gyyybyyyg', 'gggyyyggg', 'ggggggggg'],
  },
  usflag: {
    colours: { b: '#1d3fa8', r: '#d62828', w: '#ffffff' },
    rows: ['bbbbrrrrr', 'bwbwwwwww', 'bbbbrrrrr', 'wbwbwwwww', 'rrrrrrrrr', 'wwwwwwwww', 'rrrrrrrrr'],
  },
} as const

/** Paints a flag for small canvases, on which two units share a pixel. The foot of the pole is at the origin. */
export function paintSmallFlag(
  ctx: CanvasRenderingContext2D,
  kind: keyof typeof smallFlags,
  frame: number,
): void {
  const scale = ctx.getTransform().a
  // Rounds two units to whole canvas pixels, at least one, then converts back to units, so dots
  // meet without blurred seams. At scale 0.75, 1.5 pixels round to 2 and a dot is 2.67 units wide.
  const dot = Math.max(1, Math.round(2 * scale)) / scale
  const plot = (column: number, row: number, rows: number, colour: string) => {
    ctx.fillStyle = colour
    ctx.fillRect(column * dot, row * dot, dot, rows * dot)
  }
  plot(0, -16, 16, '#7a5232')
  plot(0, -17, 1, '#e8c45a')
  const { rows, colours } = smallFlags[kind]
  rows.forEach((line, row) => {
    for (const [column, letter] of [...line].entries()) {
      // Drops a whole column by one dot or not at all. In frame 0, columns 4 to 6 drop and the
      // others stay.
      const wave = Math.sin(0.8 * frame - 0.9 * column) > 0.4 ? 1 : 0
      plot(1 + column, row - 16 + wave, 1, (colours as Readonly<Record<string, string>>)[letter]!)
    }
  })
}

/** Paints the flag of Brazil on its pole, in one of the twelve frames of the waving animation. */
export function paintBrazilFlagSprite(frame: number): HTMLCanvasElement {
  return paintFlag(frame, 14, brazil)
}

/**
 * Thirteen rows give each stripe exactly one row of pixels.
 */
export function paintUsFlagSprite(frame: number): HTMLCanvasElement {
  return paintFlag(frame, 13, unitedStates)
}

function paintFlag(frame: number, rows: number, colourAt: Cloth): HTMLCanvasElement {
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width, height })
  const plot = plotOn(canvas.getContext('2d')!)
  const pole = [ink, '#b8875a', '#7a5232', ink]
  for (const [column, colour] of pole.entries()) plot(1 + column, 3, 1, 37, colour)
  plot(2, 0, 2, 1, ink)
  const finial = [
    ['#fff0a0', '#e8c45a'],
    ['#e8c45a', '#a8862e'],
  ] as const
  for (const [row, colours] of finial.entries()) {
    for (const [column, colour] of [ink, ...colours, ink].entries()) plot(1 + column, 1 + row, 1, 1, colour)
  }
  for (let column = 0; column < 20; column += 1) {
    const wave = Math.round(Math.sin(0.8 * frame - 0.45 * column))
    for (let row = -1; row <= rows; row += 1) {
      // The cloth has no left edge because the dark last column of the pole already borders it.
      const isEdge = row === -1 || row === rows || column === 19
      // The wave moves only the target pixel. The colour is looked up at the unmoved column and
      // row, so the pattern travels with the cloth.
      plot(5 + column, 4 + row + wave, 1, 1, isEdge ? ink : colourAt(column, row))
    }
  }
  return canvas
}

const brazil: Cloth = (column, row) => {
  const fromGlobe = Math.hypot(column - 9.5, row - 6.5)
  if (fromGlobe <= 3.6) {
    // Measures the distance from an arc of radius 5.2 round (8.5, 2), which curves the white band
    // across the globe. Cell (9, 7) is 0.18 away, so it belongs to the band.
    const fromBand = Math.abs(Math.hypot(column - 8.5, row - 2) - 5.2)
    if (fromBand < 0.6) return row < 7 ? '#ffffff' : '#d8e2ee'
    if (fromGlobe > 2.9) return '#00164a'
    return column + row < 15 ? '#2457c4' : '#002776'
  }
  const across = (column - 9.5) / 8.5
  const down = (row - 6.5) / 5.5
  // Is 1 on the border of the rhombus and smaller inside. Cell (9, 2) gives 0.06 + 0.82 = 0.88,
  // which falls in the rim above 0.86.
  const fromMiddle = Math.abs(across) + Math.abs(down)
  if (fromMiddle <= 1) {
    if (fromMiddle > 0.86) return down < 0 && across < 0.2 ? '#fff59a' : '#c9a800'
    return down < -0.2 ? '#ffe94a' : '#ffdf00'
  }
  if (row === 0 || column === 0) return '#3fcf66'
  return row === 13 ? '#00692a' : '#009b3a'
}

const unitedStates: Cloth = (column, row) => {
  if (column <= 8 && row <= 6) {
    // Odd rows have stars at columns 1, 3, 5 and 7, even rows at 2, 4 and 6. The test comes before
    // the shading, so that stars in row 6 stay white.
    const isStar = row % 2 ? column % 2 === 1 && column < 8 : row > 0 && [2, 4, 6].includes(column)
    if (isStar) return '#ffffff'
    if (row === 0 || column === 0) return '#3a64d8'
    return row === 6 || column === 8 ? '#0f2a78' : '#1d3fa8'
  }
  if (row % 2) return row === 11 ? '#d8dde6' : '#ffffff'
  return row === 0 ? '#ff5a5a' : row === 12 ? '#9a1414' : '#d62828'
}
