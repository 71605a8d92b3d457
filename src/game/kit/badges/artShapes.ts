/*
 * Builds the outlines of badge pictures as `DrawFigures`, functions that add lines and curves to
 * the path they are given. The shapes share one coordinate space, in which y grows downwards and x
 * = 32 is the middle, so the mirror image of x is 64 - x. The constants are built once, when the
 * module loads, and can reuse earlier ones. `artCarrot`, `artCard` and `winged` build a new shape
 * at each call, for badges that need another position, size or content.
 */
import {
  artCircle,
  artCurve,
  artEllipse,
  artLine,
  artPoly,
  artRoundRect,
  figures,
  placed,
} from './figures.ts'
import type { DrawFigures } from './pathRecorder.ts'

/**
 * Shapes that several badges use. Some have a gap from x = 30.7 to 33, one cell wide in pixel art, to separate parts of
 * the same colour.
 */

export const artShield = artPoly(32, 17, 46, 23, 43, 36, 32, 48, 21, 36, 18, 23)

/**
 * `r` scales the root, but the leaves keep fixed offsets. With the defaults, the root runs from y
 * = 26.5 to its tip at 46, and the middle leaf reaches up to 13.
 */
export function artCarrot(x = 32, y = 33, r = 13): DrawFigures {
  return figures(
    artPoly(x - 0.6 * r, y - 0.5 * r, x + 0.6 * r, y - 0.5 * r, x, y + r),
    artEllipse(x, y - 0.42 * r, 0.62 * r, 0.3 * r),
    artPoly(
      ...[x - 2, y - 0.5 * r],
      ...[x - 8, y - r - 5],
      ...[x, y - r],
      ...[x + 8, y - r - 5],
      ...[x + 2, y - 0.5 * r],
    ),
    artPoly(x - 3, y - 0.5 * r, x, y - r - 7, x + 3, y - 0.5 * r),
  )
}

export function artCard(x = 24, y = 18): DrawFigures {
  return artRoundRect(x, y, 16, 27)
}

export const artBook = figures(
  artPoly(17, 20, 30.7, 24, 30.7, 47.6, 17, 44),
  artPoly(33, 23.6, 47, 20, 47, 44, 33, 47.6),
)
export const artCrown = artPoly(19, 22, 27, 29, 32, 16, 37, 29, 45, 22, 42, 44, 22, 44)
export const artPrism = artPoly(32, 17, 46, 42, 18, 42)
/**
 * The slanted edges are separated too: the upper face ends at y = 23 on the left and 31 in the
 * middle, while the lower faces begin at 25.6 and 33.
 */
export const artHexagon = figures(
  artPoly(32, 15, 46, 23, 32, 31, 18, 23),
  artPoly(18, 25.6, 30.7, 33, 30.7, 48.3, 18, 41),
  artPoly(33, 33, 46, 25.6, 46, 41, 33, 48.3),
)
export const artCheck = artPoly(23, 32, 28, 37, 40, 24, 43, 28, 28, 43, 20, 35)
export const artClockFace = artCircle(32, 32, 14)
export const artClockHands = figures(artRoundRect(30, 21, 3, 13), artRoundRect(31, 31, 10, 3))
export const artOrbit = figures(
  artCircle(32, 32, 8),
  artCircle(19, 23, 3),
  artCircle(45, 25, 3),
  artCircle(41, 44, 3),
)
export const artTopHat = figures(artRoundRect(23, 17, 18, 23), artRoundRect(16, 39, 32, 6))
export const artGoggles = figures(
  artRoundRect(17, 26, 13, 11),
  artRoundRect(34, 26, 13, 11),
  artRoundRect(29, 28, 6, 3),
)
export const artCalendar = figures(
  artRoundRect(17, 22, 30, 26),
  artRoundRect(22, 16, 3, 12),
  artRoundRect(39, 16, 3, 12),
)
export const artClipboard = figures(artRoundRect(20, 18, 24, 29), artRoundRect(27, 14, 10, 7))
export const artSpeaker = figures(artRoundRect(19, 17, 17, 30), artCircle(27, 37, 6), artCircle(27, 24, 3))
export const artSkateboard = figures(artRoundRect(16, 30, 32, 7), artCircle(23, 42, 4), artCircle(41, 42, 4))
export const artBlaster = figures(artRoundRect(18, 26, 24, 8), artPoly(22, 34, 30, 34, 27, 45, 20, 45))
export const artFlag = figures(artRoundRect(21, 17, 3, 31), artPoly(24, 18, 45, 22, 37, 28, 45, 33, 24, 32))
export const artShirt = artPoly(23, 20, 32, 25, 41, 20, 49, 29, 41, 33, 41, 47, 23, 47, 23, 33, 15, 29)
export const artRune = figures(
  artPoly(32, 16, 44, 40, 40, 43, 32, 27, 24, 43, 20, 40),
  artRoundRect(24, 34, 16, 3),
  artRoundRect(30, 37, 4, 12),
)
export const artRocket = figures(
  artPoly(32, 14, 40, 26, 38, 39, 26, 39, 24, 26),
  artPoly(25, 30, 17, 42, 26, 39),
  artPoly(39, 30, 47, 42, 38, 39),
  artPoly(28, 41, 32, 51, 36, 41),
)
/**
 * `bothSides` is called here while the module loads, above its definition. That works because
 * function declarations are hoisted; an arrow function in a `const` would throw.
 */
export const artTrophy = figures(
  artCurve(
    'M21 17 L43 17 L42 29 Q41 35 34 37 L34 42 L42 42 L42 47 L22 47 L22 42 L30 42 L30 37 Q23 35 22 29 Z',
  ),
  bothSides('M21 20 L15 20 C13 32 21 35 25 33 L24 29 C19 30 18 26 18 23 L22 23 Z'),
)
export const artHeroHead = artCurve(
  'M24 27 C18 20 16 11 21 10 C26 9 29 17 30 25 L34 25 C35 17 38 9 43 10 C48 11 46 20 40 27 ' +
    'C46 29 49 33 49 38 C49 44 41 47 32 47 C23 47 15 44 15 38 C15 33 18 29 24 27 Z',
)
/**
 * The outline ends at x = 31 and its mirror image starts at 33, which leaves a gap of 2 between
 * the wings.
 */
export const artWings = bothSides(
  'M31 33 C28 22 21 14 11 12 C10 17 11 21 14 24 L12 25 C13 30 16 33 19 33 L18 35 C21 39 26 41 31 40 Z',
)
export const artChest = artCurve(
  'M18 28 C18 19 24 17 32 17 C40 17 46 19 46 28 L46 45 Q46 47 44 47 L20 47 Q18 47 18 45 Z',
)
export const artHook = artCurve(
  'M34 31 L34 26 C34 23 29.5 23 29.5 20 C29.5 17 34 17 34 20 L38 20 C38 12 25.5 12 25.5 20 C25.5 25 30 25 30 27 L30 31 Z',
)
/**
 * The inner triangle runs in the opposite direction to the outer edge, so a nonzero fill leaves it
 * open.
 */
export const artHanger = figures(
  artHook,
  artCurve('M32 28 L52 42 Q53 47 49 47 L15 47 Q11 47 12 42 L32 28 L32 34 L20 42 L44 42 L32 34 Z'),
)
export const artMagnet: DrawFigures = (path) => {
  path.moveTo(19, 46)
  path.lineTo(19, 31)
  path.arc(32, 31, 13, Math.PI, 0)
  path.lineTo(45, 46)
  path.lineTo(37, 46)
  path.lineTo(37, 31)
  // `true` takes the inner arc back over the top, from x = 37 to 27. Without it, the arc would
  // bulge down between the arms.
  path.arc(32, 31, 5, 0, Math.PI, true)
  path.lineTo(27, 46)
  path.closePath()
}
export const artFeather = figures(
  artCurve(
    'M21 46 C13 35 23 17 47 14 C48 20 47 25 45 29 L38 30 L43 33 C41 37 38 40 35 42 L29 41 L32 44 C28 46 24 47 21 46 Z',
  ),
  artLine(2.6, 17, 50, 24, 42),
)
export const artQuill = artLine(1.8, 21, 46, 40, 22)
export const artMoon: DrawFigures = (path) => {
  path.moveTo(40, 18)
  // Goes the long way round, through x = 16 on the left. The curve back passes x = 28.5 halfway,
  // so the crescent is 12.5 wide there.
  path.arc(32, 32, 16, -1.05, 1.05, true)
  path.quadraticCurveTo(17, 32, 40, 18)
  path.closePath()
}
export const artPlanet = figures(artCircle(32, 33, 10), artEllipse(32, 33, 20, 5, -0.4))
export const artGift = figures(
  artRoundRect(20, 26, 24, 21),
  artRoundRect(17, 23, 30, 6),
  artCurve('M32 23 C28 12 17 13 20 19 C21 22 27 23 32 23 Z'),
  artCurve('M32 23 C36 12 47 13 44 19 C43 22 37 23 32 23 Z'),
)
export const artSwoosh = figures(
  artCurve('M13 47 C27 46 36 38 40 24 L47 28 C42 41 30 49 13 47 Z'),
  artCurve('M15 38 C24 38 31 32 34 21 L37.5 22.5 C35 34 27 41 15 38 Z'),
)

export const artHourglass = figures(
  artRoundRect(18, 13, 28, 6),
  artRoundRect(18, 45, 28, 6),
  artCurve('M21 21 L43 21 Q43 29 36 32 Q43 35 43 43 L21 43 Q21 35 28 32 Q21 29 21 21 Z'),
)
/**
 * Fits the coordinates of `artHourglass`. The heap peaks at y = 38, not 33, because a quadratic
 * curve gets only halfway to its control point.
 */
export const artSand = figures(artCurve('M25 43 Q32 33 39 43 Z'), artPoly(26, 25, 38, 25, 32, 30))

/** The edges of the lower pages in an open book. */
export const artBookLines = figures(artLine(1.8, 18, 40.4, 30.7, 44), artLine(1.8, 33, 44, 46, 40.4))

/** Shrinks a shape and puts it between a pair of wings. */
export function winged(shape: DrawFigures): DrawFigures {
  // The wing reaches in to x = 21 and its mirror image to 43, which leaves 22 for the shape. At a
  // scale of 0.72, a shape 30 wide takes up 21.6.
  const wing =
    'M21 27 C20 20 16 15 10 14 C9 19 10 23 13 25 L11 25 C11 30 14 32 17 32 L16 33 C17 36 19 38 21 38 Z'
  return figures(placed(shape, 32, 33, 0.72), bothSides(wing))
}

/** Draws an outline, and its mirror image to the right of the middle. */
function bothSides(outline: string): DrawFigures {
  let isX = false
  // Every second number, starting with the first, is taken as an x, so `M21 20` becomes `M43 20`.
  // The outline must therefore use absolute commands with whole x and y pairs, not `H`, `V` or
  // `A`, and no negative numbers, because the pattern skips the sign.
  const mirrored = outline.replace(/[\d.]+/g, (number) => {
    isX = !isX
    return isX ? String(64 - Number(number)) : number
  })
  return figures(artCurve(outline), artCurve(mirrored))
}
