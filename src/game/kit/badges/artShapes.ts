import { artCircle, artCurve, artEllipse, artPoly, artRoundRect, figures } from './figures.ts'
import type { DrawFigures } from './pathRecorder.ts'

/** Things that several badges show. */

export const artShield = artPoly(32, 17, 46, 23, 43, 36, 32, 48, 21, 36, 18, 23)

export function artCarrot(x = 32, y = 33, r = 13): DrawFigures {
  return figures(
    artPoly(x - 0.6 * r, y - 0.5 * r, x + 0.6 * r, y - 0.5 * r, x, y + r),
    artPoly(
      ...[x - 2, y - 0.5 * r],
      ...[x - 8, y - r - 5],
      ...[x, y - r],
      ...[x + 8, y - r - 5],
      ...[x + 2, y - 0.5 * r],
    ),
  )
}

export function artCard(x = 24, y = 18): DrawFigures {
  return artRoundRect(x, y, 16, 27)
}

export const artBook = artPoly(17, 20, 31, 24, 47, 20, 47, 44, 32, 48, 17, 44)
export const artCrown = artPoly(19, 22, 27, 29, 32, 16, 37, 29, 45, 22, 42, 44, 22, 44)
export const artPrism = artPoly(32, 17, 46, 42, 18, 42)
export const artHexagon = artPoly(32, 16, 46, 24, 46, 41, 32, 49, 18, 41, 18, 24)
export const artCheck = artPoly(23, 32, 28, 37, 40, 24, 43, 28, 28, 43, 20, 35)
export const artClockFace = artCircle(32, 32, 14)
export const artClockHands = figures(artRoundRect(30, 21, 3, 13), artRoundRect(31, 31, 10, 3))
export const artRing = figures(artCircle(32, 32, 14), artCircle(32, 32, 7))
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
export const artTrophy = figures(
  artCurve(
    'M21 17 L43 17 L42 29 Q41 35 34 37 L34 42 L42 42 L42 47 L22 47 L22 42 L30 42 L30 37 Q23 35 22 29 Z',
  ),
  artCurve('M21 20 L15 20 C13 32 21 35 25 33 L24 29 C19 30 18 26 18 23 L22 23 Z'),
  artCurve('M43 20 L49 20 C51 32 43 35 39 33 L40 29 C45 30 46 26 46 23 L42 23 Z'),
)
export const artHeroHead = artCurve(
  'M24 27 C18 20 16 11 21 10 C26 9 29 17 30 25 L34 25 C35 17 38 9 43 10 C48 11 46 20 40 27 ' +
    'C46 29 49 33 49 38 C49 44 41 47 32 47 C23 47 15 44 15 38 C15 33 18 29 24 27 Z',
)
export const artWings = figures(
  artCurve(
    'M31 33 C28 22 21 14 11 12 C10 17 11 21 14 24 C12 24 12 24 12 25 C13 30 16 33 19 33 C18 34 18 34 18 35 C21 39 26 41 31 40 Z',
  ),
  artCurve(
    'M33 33 C36 22 43 14 53 12 C54 17 53 21 50 24 C52 24 52 24 52 25 C51 30 48 33 45 33 C46 34 46 34 46 35 C43 39 38 41 33 40 Z',
  ),
)
export const artChest = artCurve(
  'M18 28 C18 19 24 17 32 17 C40 17 46 19 46 28 L46 45 Q46 47 44 47 L20 47 Q18 47 18 45 Z',
)
export const artHanger = figures(
  artCurve(
    'M30 30 L30 26 C30 23 35 23 35 20 C35 17 30 17 30 20 L27 20 C27 13 38 13 38 20 C38 24 34 25 34 27 L34 30 Z',
  ),
  artCurve('M32 28 L51 42 Q52 46 49 46 L15 46 Q12 46 13 42 Z'),
)
export const artMagnet: DrawFigures = (path) => {
  path.moveTo(19, 46)
  path.lineTo(19, 31)
  path.arc(32, 31, 13, Math.PI, 0)
  path.lineTo(45, 46)
  path.lineTo(37, 46)
  path.lineTo(37, 31)
  path.arc(32, 31, 5, 0, Math.PI, true)
  path.lineTo(27, 46)
  path.closePath()
}
export const artFeather = artCurve('M22 46 C14 34 26 17 45 18 C49 32 36 46 22 46 Z')
export const artMoon: DrawFigures = (path) => {
  path.moveTo(40, 18)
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
export const artSwoosh = artCurve('M18 47 C32 46 42 36 46 18 C36 30 30 32 22 33 C30 35 26 42 18 47 Z')
