import { clamp } from '#game/model/numbers.ts'
import { spriteHeight, spriteWidth } from '#game/model/sprites/pixelSprite.ts'
import { type Bitmap, eyes, face, LIMB_POSES, type LimbPose, leftEar, rightEar } from './heroSprite.data.ts'

/** The top left corner of the sprite, relative to the hero's feet. */
export const spriteLeft = -17
export const spriteTop = -47

/** The eyes: 0 open, 1 blinking, 2 dead. */
export type Expression = 0 | 1 | 2
/** 0 rising, 1 level, 2 falling. */
export type VerticalDirection = 0 | 1 | 2

/** The segments of the hero's sprite. Parts such as `all` or `ears` combine several segments. */
type Segment = 'base' | 'front' | 'back' | 'earL' | 'earR'

const segmentsOfPart: ReadonlyMap<string, readonly Segment[]> = new Map([
  ['all', ['base', 'earL', 'earR', 'front']],
  ['base', ['base']],
  ['front', ['front']],
  ['back', ['back']],
  ['ears', ['earL', 'earR']],
  ['earsB', ['earL', 'earR']],
  ['earL', ['earL']],
  ['earLB', ['earL']],
  ['earR', ['earR']],
  ['earRB', ['earR']],
])

const letterCache = new Map<string, readonly string[]>()
const maxCachedLetters = 400

/**
 * Returns the letter that stands for each cell's colour, row by row, with an empty string for empty cells. If the part
 * is unknown, all cells are empty.
 */
export function heroLetters(
  expression: Expression,
  verticalDirection: VerticalDirection,
  part: string,
  spinStep: number,
  poseCode: number,
): readonly string[] {
  const key = `${expression} ${verticalDirection} ${part} ${spinStep} ${poseCode}`
  const known = letterCache.get(key)
  if (known) return known
  if (letterCache.size >= maxCachedLetters) letterCache.clear()
  const letters = paintLetters(expression, verticalDirection, part, spinStep, poseCode)
  letterCache.set(key, letters)
  return letters
}

function paintLetters(
  expression: Expression,
  verticalDirection: VerticalDirection,
  part: string,
  spinStep: number,
  poseCode: number,
): string[] {
  const cells = Array<string>(spriteWidth * spriteHeight).fill('')
  const segments = segmentsOfPart.get(part) ?? []
  if (segments.includes('base')) {
    const tail = tailPlace(spinStep)
    if (tail.depth <= 0) paintShape(cells, sideTail(tail.x))
  }
  const isSeenFromBehind = part.endsWith('B')
  if (segments.includes('earL')) paintEar(cells, leftEar, verticalDirection, isSeenFromBehind)
  if (segments.includes('earR')) paintEar(cells, rightEar, verticalDirection, isSeenFromBehind)
  if (segments.includes('base')) paintBody(cells, spinStep, poseCode)
  if (segments.includes('front')) paintFace(cells, expression)
  if (segments.includes('back')) paintShape(cells, { x: 0, y: -7, rx: 3.2, ry: 3, shade: backTailShade })
  return cells
}

function paintBody(cells: string[], spinStep: number, poseCode: number) {
  const pose = LIMB_POSES.get(poseCode) ?? LIMB_POSES.get(0)!
  const limbs = limbsOf(pose, spinStep, poseCode)
  for (const limb of limbs) if (limb.depth <= 0) paintShape(cells, limb)
  paintShape(cells, { x: 0, y: -6.5, rx: 7.2, ry: 6.4, exponent: 2.1 })
  paintShape(cells, { x: 0, y: -21, rx: 11.6, ry: 10.2, exponent: 2.45, taper: 0.1 })
  for (let x = -5; x <= 4; x++) {
    const chin = cellIndex(x, -11)
    if (cells[chin]) cells[chin] = 'D'
  }
  for (const limb of limbs) if (limb.depth > 0) paintShape(cells, limb)
  const tail = tailPlace(spinStep)
  if (tail.depth > 0 && spinStep) paintShape(cells, sideTail(tail.x))
}

/**
 * An oval. A higher `exponent` makes it more rectangular, `rotation` turns it, and `taper` widens it towards the
 * bottom.
 */
interface Shape {
  x: number
  y: number
  rx: number
  ry: number
  rotation?: number
  exponent?: number
  taper?: number
  shade?: Shade
}

/**
 * Returns the palette letter for a point of a shape. `nx` and `ny` run from -1 to 1 across the shape, `r` from 0 in the
 * middle to 1 at the rim.
 */
type Shade = (nx: number, ny: number, r: number) => string

function paintShape(
  cells: string[],
  { x, y, rx, ry, rotation = 0, exponent = 2, taper = 0, shade = furShadeLetter }: Shape,
) {
  const reach = Math.max(rx, ry) * (1 + taper) + 1
  const [cos, sin] = [Math.cos(rotation), Math.sin(rotation)]
  const lastRow = clamp(Math.ceil(y + reach) - spriteTop, 0, spriteHeight)
  const lastColumn = clamp(Math.ceil(x + reach) - spriteLeft, 0, spriteWidth)
  for (let row = clamp(Math.floor(y - reach) - spriteTop, 0, spriteHeight); row < lastRow; row++) {
    const dy = row + spriteTop + 0.5 - y
    for (
      let column = clamp(Math.floor(x - reach) - spriteLeft, 0, spriteWidth);
      column < lastColumn;
      column++
    ) {
      const dx = column + spriteLeft + 0.5 - x
      const down = -dx * sin + dy * cos
      const nx = (dx * cos + dy * sin) / (rx * (1 + (taper * down) / ry))
      const ny = down / ry
      const r = (Math.abs(nx) ** exponent + Math.abs(ny) ** exponent) ** (1 / exponent)
      if (r < 1) cells[row * spriteWidth + column] = shade(nx, ny, r)
    }
  }
}

/** Returns how much light a point gets. The light comes from the upper left. */
function lightAt(nx: number, ny: number): number {
  return -0.55 * nx - 0.85 * ny
}

function furShadeLetter(nx: number, ny: number, r: number): string {
  const light = lightAt(nx, ny)
  if (light > 0.75 && r > 0.45 && r < 0.85) return 'H'
  if (light > 0.25) return 'L'
  if (light > -0.5) return 'T'
  return r > 0.86 ? 'K' : 'D'
}

function limbShade(nx: number, ny: number, r: number): string {
  const light = lightAt(nx, ny)
  if (r > 0.78 && light < 0.1) return 'K'
  if (light > 0.45) return 'L'
  return light > -0.15 ? 'T' : 'D'
}

function sideTailShade(nx: number, ny: number): string {
  return -nx - ny > 0 ? 'L' : 'T'
}

function backTailShade(nx: number, ny: number, r: number): string {
  if (-nx - ny > 0.4) return 'H'
  return r < 0.8 ? 'L' : 'T'
}

/**
 * Returns a point's position after the hero turns. `across` is its sideways distance from the axis of rotation, `depth`
 * its distance in front of the axis.
 */
function yaw(across: number, depth: number, spinStep: number): { x: number; depth: number } {
  const angle = (spinStep * Math.PI) / 8
  return {
    x: across * Math.cos(angle) + depth * Math.sin(angle),
    depth: -across * Math.sin(angle) + depth * Math.cos(angle),
  }
}

function tailPlace(spinStep: number): { x: number; depth: number } {
  const place = yaw(-4, -6, spinStep)
  // Seen from the front, the tail sticks out at the hero's side.
  return spinStep ? place : { ...place, x: -7.5 }
}

function sideTail(x: number): Shape {
  return { x, y: -3.5, rx: 2.4, ry: 2.2, shade: sideTailShade }
}

function limbsOf({ ay, ar, ax, fy, sp }: LimbPose, spinStep: number, poseCode: number) {
  const cos = Math.cos((spinStep * Math.PI) / 8)
  return [-1, 1].flatMap((side) => {
    const arm = yaw(side * 6.6 * ax, 0.5, spinStep)
    const foot = yaw(side * 3.8 * sp, 1.5, spinStep)
    return [
      { ...arm, y: ay, rx: 1.9, ry: 2.8, rotation: side * (cos < 0 ? -1 : 1) * ar, shade: limbShade },
      {
        ...foot,
        y: fy,
        rx: 3.4 * Math.max(0.55, Math.abs(cos)),
        ry: poseCode === 3 ? 2.4 : 1.9,
        exponent: 2.3,
        shade: limbShade,
      },
    ]
  })
}

/** The fur colours that replace those of the inner ear when the hero is seen from behind. */
const lettersFromBehind: ReadonlyMap<string, string> = new Map([
  ['y', 'L'],
  ['O', 'T'],
  ['o', 'T'],
])
/** The number of rows in an ear's tip, which stretches when the hero falls and bends when he rises. */
const tipRows = 6

function paintEar(
  cells: string[],
  ear: Bitmap,
  verticalDirection: VerticalDirection,
  isSeenFromBehind: boolean,
) {
  visit(ear, (letter, x, y, row) => {
    const shown = (isSeenFromBehind && lettersFromBehind.get(letter)) || letter
    setCell(cells, x, y, shown)
    if (row < tipRows) setCell(cells, x, y - (verticalDirection - 1), shown)
  })
}

function paintFace(cells: string[], expression: Expression) {
  const paint = (letter: string, x: number, y: number) => setCell(cells, x, y, letter)
  const rows = eyes[expression]
  visit({ x: -8, y: -25, rows }, paint)
  // When the hero is dead, leave out the first column of the eye on the right.
  visit({ x: 2, y: -25, rows: expression === 2 ? rows.map((row) => row.slice(1)) : rows }, paint)
  for (const bitmap of face) visit(bitmap, paint)
}

function visit({ x, y, rows }: Bitmap, paint: (letter: string, x: number, y: number, row: number) => void) {
  rows.forEach((letters, row) => {
    for (let column = 0; column < letters.length; column++) {
      if (letters[column] !== '.') paint(letters[column]!, x + column, y + row, row)
    }
  })
}

function setCell(cells: string[], x: number, y: number, letter: string) {
  const [column, row] = [x - spriteLeft, y - spriteTop]
  if (column >= 0 && column < spriteWidth && row >= 0 && row < spriteHeight) {
    cells[row * spriteWidth + column] = letter
  }
}

function cellIndex(x: number, y: number): number {
  return (y - spriteTop) * spriteWidth + x - spriteLeft
}
