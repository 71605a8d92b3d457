/*
 * Maps each metric to one fixed motif: a palette name `c`, a main shape `p` that is lit and
 * rimmed, and an optional `detail` laid over it in a single dark colour. The table is built as
 * soon as the module loads, so the constants it uses, including the arrow function `around`, must
 * be declared above it. The values are drawing functions that recordArtPath later runs with a
 * recorder. Figures within `p` add up, so anything that should look like a hole or a marking
 * belongs in `detail`. Some motifs, such as `shares` and `mixedRuns`, have no detail.
 */
import {
  artCalendar,
  artCheck,
  artClipboard,
  artCrown,
  artFeather,
  artFlag,
  artGift,
  artGoggles,
  artHeroHead,
  artHexagon,
  artHourglass,
  artMoon,
  artPrism,
  artQuill,
  artRune,
  artSand,
  artShirt,
  artSkateboard,
  artSpeaker,
  artSwoosh,
  artTopHat,
  artTrophy,
  artWings,
} from './artShapes.ts'
import type { BadgeArt } from './badgeArt.ts'
import {
  artBolt,
  artCircle,
  artCurve,
  artEllipse,
  artLine,
  artPoly,
  artRing,
  artRoundRect,
  artStar,
  figures,
  placed,
} from './figures.ts'
import type { DrawFigures } from './pathRecorder.ts'

/**
 * The eyes sit 5.5 units to either side of x = 32, in the coordinates of `artHeroHead` before it
 * is placed. `allSkins` therefore gives the head and the eyes the same placement, 32, 37 at 0.85;
 * if only one of them were changed, the eyes would slide across the face. They have to be a
 * detail, because as part of the main shape they would merge with the head. The `skins` badges in
 * levelArt.ts draw their own, slightly larger eyes at 26 and 38, so a change here does not reach
 * them.
 */
const eyes = figures(artEllipse(26.5, 37, 2.2, 3), artEllipse(37.5, 37, 2.2, 3))

/** Blocks along the top, the left side and the diagonal of a square. */
const pixelBlocks = figures(
  ...[0, 1, 2, 3].flatMap((t) =>
    [0, 1, 2, 3]
      .filter((n) => n === 0 || t === 0 || n === t)
      .map((n) => artRoundRect(20 + 6 * n, 20 + 6 * t, 5, 5)),
  ),
)

/**
 * Lays seven dots out in rows of three, from left to right: k = 0 is at 23, 31, k = 2 at 41, 31
 * and k = 3 starts the next row at 23, 37. The seventh dot, k = 6, stands alone at 23, 43. The row
 * step of 6 leaves 2 units between dots of radius 2, which is just enough for pixel art: after
 * shrinking, the first row ends at 32.88 and the second starts at 34.64, so the cells with their
 * middle at 33 stay empty and the rows do not run together.
 */
const weekDots = figures(
  ...Array.from({ length: 7 }, (_, k) => artCircle(23 + 9 * (k % 3), 31 + 6 * Math.floor(k / 3), 2)),
)

/**
 * Spreads `count` circles of radius `r` over an ellipse with the middle x, y and the half axes rx
 * and ry. `allRelicsRun` uses half axes of 17 and 12, one less than those of its ring, so that the
 * circles sit on the ring like beads. `allRelicsRank` passes 19 for both and gets a true circle
 * around the head. Nothing keeps neighbours apart, so a larger count or radius has to be checked
 * against the spacing: the closest beads of `allRelicsRun` have their middles 12 units apart,
 * which leaves 4 between their edges. A count of 0 draws nothing.
 */
const around = (count: number, x: number, y: number, rx: number, ry: number, r: number): DrawFigures =>
  figures(
    ...Array.from({ length: count }, (_, k) => {
      // Subtracting a quarter turn puts the first circle at the top, and since y points down, the
      // others follow clockwise. For six circles the angles are -90, -30, 30, 90, 150 and 210
      // degrees, so one is at the very top and one at the very bottom. Without the shift, two
      // would lie at the far left and right instead, and the beads of `allRelicsRun` would reach
      // 32 + 17 + 4 = 53 instead of about 50.7. Dividing by `count`, not by count - 1, keeps the
      // last circle from landing on the first.
      const angle = (2 * Math.PI * k) / count - Math.PI / 2
      // The half axes stretch only the positions; the radius stays the same, so the circles remain
      // round on a flat ellipse. Equal angles then no longer mean equal distances. With 17 and 12,
      // the circle at k = 0 is at 32, 20, k = 1 at about 46.7, 26 and k = 2 at about 46.7, 38: the
      // first two are almost 16 units apart, the next two only 12. When choosing a radius, go by
      // the pairs at the sides, where the circles come closest if rx is larger than ry.
      return artCircle(x + rx * Math.cos(angle), y + ry * Math.sin(angle), r)
    }),
  )

/** The motifs by metric, for metrics whose badges all have the same motif. */
export const BADGE_STATIC_ART: Readonly<Record<string, BadgeArt>> = {
  'usedTier:basic': {
    c: 'green',
    p: artCurve('M32 28 Q22 19 15 21 Q11 32 15 43 Q22 45 32 36 Q42 45 49 43 Q53 32 49 21 Q42 19 32 28 Z'),
    detail: artRoundRect(28, 26, 8, 12),
  },
  'usedTier:style': {
    c: 'sky',
    p: placed(artGoggles, 32, 32, 1.2),
    detail: figures(artLine(2.6, 18, 33, 24, 27), artLine(2.6, 38, 33, 44, 27)),
  },
  'usedTier:epic': {
    c: 'violet',
    p: artTopHat,
    detail: figures(artStar(32, 25, 6, 4), artRoundRect(23, 33, 18, 5)),
  },
  'usedTier:legend': {
    c: 'gold',
    p: artCrown,
    detail: figures(artCircle(25.5, 38, 2.3), artCircle(32, 37, 3), artCircle(38.5, 38, 2.3)),
  },
  'usedRelic:relic_hourglass': { c: 'sky', p: artHourglass, detail: figures(artSand, artStar(32, 32, 2, 4)) },
  'usedRelic:relic_amulet': {
    c: 'green',
    p: figures(
      artCurve('M15 14 C15 28 24 34 32 36 C40 34 49 28 49 14 L45 14 C45 24 38 30 32 32 C26 30 19 24 19 14 Z'),
      artCircle(32, 41, 9),
    ),
    detail: artPoly(32, 35, 37, 41, 32, 47, 27, 41),
  },
  'usedRelic:relic_star': {
    c: 'gold',
    p: figures(artStar(32, 32, 18, 6), artCircle(32, 32, 9)),
    detail: figures(artStar(32, 32, 6, 6), artCircle(32, 20, 1.4), artCircle(32, 44, 1.4)),
  },
  'usedRelic:relic_prism': {
    c: 'white',
    p: figures(
      artPrism,
      artLine(2.6, 12, 37, 20, 33),
      artLine(2.6, 42, 31, 52, 33),
      artLine(2.6, 45, 36, 52, 40),
    ),
    detail: figures(artPoly(32, 20, 43.5, 40, 36, 40), artLine(2, 24, 34, 32, 32)),
  },
  'usedRelic:relic_dice': {
    c: 'violet',
    p: artHexagon,
    detail: figures(artCircle(24.5, 37, 2.6), artCircle(39.5, 37, 2.6)),
  },
  'usedRelic:relic_heart': {
    c: 'pink',
    p: artCurve('M32 45 C4 28 22 11 32 24 C42 11 60 28 32 45 Z'),
    detail: artBolt(32, 32, 8),
  },
  'setting:vertical': {
    c: 'sky',
    p: artRoundRect(22, 12, 20, 40),
    detail: figures(artRoundRect(25, 16, 14, 27), artCircle(32, 47.5, 2)),
  },
  'setting:wide': {
    c: 'blue',
    p: figures(
      artRoundRect(12, 18, 40, 24),
      artPoly(28, 41, 36, 41, 38, 46, 42, 46, 42, 50, 22, 50, 22, 46, 26, 46),
    ),
    detail: artRoundRect(16, 22, 32, 16),
  },
  'setting:arcade': {
    c: 'red',
    p: figures(
      artRoundRect(18.3, 11, 27.4, 7),
      artPoly(18.3, 18, 23, 18, 23, 32, 41, 32, 41, 18, 45.7, 18, 45.7, 32, 49, 37.5, 15, 37.5, 18.3, 32),
      artRoundRect(18.3, 39.8, 27.4, 11.5),
    ),
    detail: figures(artCircle(27.4, 34.8, 1.8), artCircle(36.6, 34.8, 1.8)),
  },
  'setting:fps': {
    c: 'green',
    p: figures(
      artCurve('M13 40 C12 8 52 8 51 40 L44 40 C44 17 20 17 20 40 Z'),
      artLine(4, 31, 37, 37, 27),
      artCircle(31, 37, 3.6),
      artRoundRect(16, 43, 32, 5.5),
    ),
    detail: figures(artLine(2.4, 14, 33, 19, 34), artLine(2.4, 23, 19, 26, 23), artLine(2.4, 41, 19, 38, 23)),
  },
  'setting:performance': { c: 'white', p: artFeather, detail: artQuill },
  'setting:dark': {
    c: 'violet',
    p: artMoon,
    detail: figures(artRoundRect(19, 28, 4, 2), artRoundRect(24, 31, 4, 2), artRoundRect(21, 37, 5, 2)),
  },
  'setting:en': {
    c: 'red',
    p: figures(
      artPoly(32, 7, 41, 18.3, 23, 18.3),
      artRoundRect(20.6, 20.7, 22.8, 16),
      artRoundRect(25.2, 39, 13.6, 12),
    ),
    detail: figures(
      artRing(32, 28.7, 6.4, 6.4, 2),
      artLine(1.8, 32, 25.5, 32, 29, 34, 29),
      artRoundRect(28, 42, 2.6, 6),
      artRoundRect(33.4, 42, 2.6, 6),
    ),
  },
  'setting:es': {
    c: 'orange',
    p: figures(artStar(32, 25, 16, 12, 11), artRoundRect(14, 42, 36, 8)),
    detail: figures(artRing(32, 25, 8, 8, 2.4), artPoly(17, 50, 24, 43, 29, 47, 37, 42, 47, 50)),
  },
  'setting:maxVolume': {
    c: 'blue',
    p: figures(artSpeaker, artLine(3.5, 41, 25, 41, 39), artLine(3.5, 48, 20, 48, 44)),
    detail: figures(artCircle(27.5, 37, 5.5), artCircle(27.5, 24, 3)),
  },
  'hitBy:packet': {
    c: 'orange',
    p: placed(artHexagon, 32, 32, 1.15),
    detail: figures(
      artPoly(21.5, 18.5, 27, 15.5, 42.5, 23.5, 37, 26.5),
      artPoly(37, 29, 42.5, 26, 42.5, 32, 37, 35),
    ),
  },
  'hitBy:noise': {
    c: 'pink',
    p: artLine(5, 13, 40, 20, 40, 20, 23, 30, 23, 30, 42, 39, 42, 39, 25, 45, 25, 45, 33, 51, 33),
  },
  'hitBy:satellite': {
    c: 'blue',
    p: figures(
      artRoundRect(26, 24, 12, 17),
      artRoundRect(11, 26, 12, 12),
      artRoundRect(41, 26, 12, 12),
      artRoundRect(22, 31, 20, 3),
      artLine(2.6, 32, 24, 32, 15),
      artCircle(32, 14, 3),
    ),
    detail: figures(artLine(1.8, 17, 27, 17, 37), artLine(1.8, 47, 27, 47, 37), artCircle(32, 32, 3.2)),
  },
  'hitBy:sniffer': {
    c: 'green',
    p: figures(
      artEllipse(32, 32, 12, 9),
      artLine(3.6, 22, 30, 14, 26, 14, 20),
      artLine(3.6, 42, 30, 50, 26, 50, 20),
      artRoundRect(7, 16, 14, 4.6),
      artRoundRect(43, 16, 14, 4.6),
      artLine(4.6, 26, 40, 23, 48),
      artLine(4.6, 38, 40, 41, 48),
    ),
    detail: figures(artCircle(27.4, 32, 2.8), artCircle(36.6, 32, 2.8)),
  },
  allSkins: {
    c: 'white',
    p: figures(placed(artHeroHead, 32, 37, 0.85), artRing(32, 13, 10, 4, 2.6)),
    detail: placed(eyes, 32, 37, 0.85),
  },
  celestialOwned: {
    c: 'sky',
    p: artWings,
    detail: figures(artRing(32, 21, 7, 3, 1.6), artCircle(32, 32, 2.5)),
  },
  colors: {
    c: 'pink',
    p: artCurve(
      'M32 15 C44 15 51 23 51 32 C51 39 45 39 41 38 C37 37 36 41 38 44 C40 48 36 49 32 49 C21 49 13 42 13 32 C13 22 21 15 32 15 Z',
    ),
    detail: figures(artCircle(22, 29, 3), artCircle(30, 22, 3), artCircle(40, 24, 3), artCircle(23, 39, 3)),
  },
  shopsComplete: {
    c: 'green',
    p: figures(artPoly(18, 15, 46, 15, 51, 27, 13, 27), artRoundRect(17, 29, 30, 20)),
    detail: figures(
      artRoundRect(21, 34, 8, 15),
      artRoundRect(33, 34, 10, 8),
      artPoly(23, 15, 27, 15, 26, 27, 20, 27),
      artPoly(37, 15, 41, 15, 44, 27, 38, 27),
    ),
  },
  allRelicsRun: {
    c: 'violet',
    p: figures(artRing(32, 32, 18, 13, 2.6), around(6, 32, 32, 17, 12, 4), artStar(32, 32, 8, 6)),
    detail: artStar(32, 32, 2, 6),
  },
  allRelicsRank: {
    c: 'white',
    p: figures(placed(artHeroHead, 32, 34, 0.72), around(6, 32, 32, 19, 19, 2.8)),
    detail: artStar(32, 37, 6, 4),
  },
  usedLanguages: {
    c: 'sky',
    p: figures(
      artCircle(32, 35, 12),
      artCurve('M11 13 L25 13 L25 21 L21 21 L17 25 L16 21 L11 21 Z'),
      artCurve('M39 13 L53 13 L53 21 L48 21 L47 25 L43 21 L39 21 Z'),
      artCurve('M40 43 L43 39 L44 43 L52 43 L52 51 L38 51 L38 43 Z'),
    ),
    detail: figures(artRoundRect(20, 34, 24, 2), artRing(32, 35, 6, 12, 2)),
  },
  fastEnd: {
    c: 'fire',
    p: figures(artBolt(27, 31, 18), artCircle(44, 42, 7), artRoundRect(42.5, 31, 3, 4)),
    detail: figures(artLine(2, 44, 38, 44, 42, 47, 42)),
  },
  offRuns: {
    c: 'pink',
    p: figures(
      artPoly(14, 50, 17, 40, 24, 47),
      artPoly(19, 38, 39, 18, 46, 25, 26, 45),
      artPoly(41, 16, 44, 13, 51, 20, 48, 23),
    ),
    detail: artLine(2, 24, 40.5, 41, 23),
  },
  pixelRuns: { c: 'green', p: pixelBlocks },
  crtRuns: {
    c: 'ink',
    p: figures(
      artRoundRect(14, 20, 36, 26),
      artRoundRect(23, 48, 18, 3),
      artLine(2.6, 32, 20, 23, 11),
      artLine(2.6, 32, 20, 41, 11),
    ),
    detail: figures(...[24, 29, 34, 39].map((y) => artRoundRect(18, y, 28, 2.6))),
  },
  shares: {
    c: 'sky',
    p: figures(
      artLine(4, 21, 32, 43, 20),
      artLine(4, 21, 32, 43, 44),
      artCircle(20, 32, 6),
      artCircle(43, 20, 6),
      artCircle(43, 44, 6),
    ),
  },
  warps: {
    c: 'violet',
    p: figures(artEllipse(32, 32, 13, 19, 0.4), artStar(17, 18, 5, 4), artStar(47, 46, 5, 4)),
    detail: artRing(32, 32, 9, 15, 4, 0.4),
  },
  rankings: {
    c: 'gold',
    p: figures(
      artRoundRect(13, 37, 12, 12),
      artRoundRect(26, 30, 12, 19),
      artRoundRect(39, 40, 12, 9),
      artStar(32, 20, 8),
    ),
    detail: artStar(32, 20.4, 2),
  },
  dailyWeek: { c: 'gold', p: artCalendar, detail: weekDots },
  dailyBoard: { c: 'sky', p: artClipboard, detail: artCheck },
  weeklyBoard: { c: 'gold', p: artTrophy, detail: placed(artCheck, 32, 25, 0.6) },
  seasonBoard: {
    c: 'green',
    p: figures(artCalendar, artCircle(45, 45, 7)),
    detail: figures(artPoly(29, 27, 35, 34, 29, 41, 23, 34), artRing(45, 45, 9, 9, 2)),
  },
  fullPass: {
    c: 'violet',
    p: figures(artRoundRect(16, 14, 5, 36), artRoundRect(23, 14, 25, 36)),
    detail: figures(artRing(35.5, 27, 9, 9, 2), artStar(35.5, 27, 5), artRoundRect(28, 41, 15, 3)),
  },
  dailySetRun: {
    c: 'pink',
    p: artGift,
    detail: figures(artRoundRect(30, 23, 4, 24), artCircle(24, 18, 1.5), artCircle(40, 18, 1.5)),
  },
  passSetRuns: {
    c: 'sky',
    p: artShirt,
    detail: figures(artCircle(32, 30, 1.6), artCircle(32, 35, 1.6), artRoundRect(23, 40, 18, 3)),
  },
  completeSetRun: {
    c: 'gold',
    p: figures(
      artRoundRect(16, 16, 14.5, 14.5),
      artRoundRect(33.5, 16, 14.5, 14.5),
      artRoundRect(16, 33.5, 14.5, 14.5),
      artRoundRect(33.5, 33.5, 14.5, 14.5),
    ),
    detail: artStar(32, 32, 11, 4),
  },
  mixedRuns: {
    c: 'pink',
    p: figures(
      artRoundRect(15, 15, 14, 14),
      artCircle(42, 22, 8),
      artStar(22, 42, 10, 4),
      artPoly(42, 34, 51, 49, 33, 49),
    ),
  },
  powerQuartet: {
    c: 'blue',
    p: figures(artRoundRect(14, 23, 36, 25), artRing(32, 22, 8, 7, 3.5)),
    detail: figures(
      artRoundRect(18, 28, 5, 5),
      artPoly(32, 26, 36, 31, 32, 36, 28, 31),
      artBolt(42, 32, 6),
      artCircle(22, 41, 3),
    ),
  },
  trailHeight: {
    c: 'sky',
    p: figures(artSwoosh, artStar(45, 17, 8)),
    detail: figures(artCircle(37, 37, 1.8), artCircle(29.5, 42.5, 1.8)),
  },
  runeHeight: { c: 'green', p: artRune, detail: figures(artCircle(28, 35.5, 1.5), artCircle(36, 35.5, 1.5)) },
  skaterHeight: {
    c: 'orange',
    p: figures(placed(artSkateboard, 32, 34), artBolt(32, 20, 10)),
    detail: artBolt(32, 20, 2.5),
  },
  goldRescues: {
    c: 'gold',
    p: figures(artWings, artRoundRect(15, 42, 34, 7)),
    detail: artStar(32, 45.5, 3, 4),
  },
  slingPerfects: {
    c: 'pink',
    p: figures(
      artRoundRect(29, 36, 6, 15),
      artLine(5, 31, 37, 20, 22),
      artLine(5, 33, 37, 44, 22),
      artStar(32, 18, 8, 4),
    ),
    detail: figures(artLine(2.2, 17, 23, 24, 23), artLine(2.2, 40, 23, 47, 23)),
  },
  classicBonusRuns: { c: 'gold', p: artFlag, detail: artStar(32, 25.5, 4) },
  platinum: {
    c: 'white',
    p: figures(
      artTrophy,
      artPoly(14, 37, 18, 42, 23, 45, 20, 48, 14, 44, 11, 39),
      artPoly(50, 37, 46, 42, 41, 45, 44, 48, 50, 44, 53, 39),
    ),
    detail: artStar(32, 26, 5),
  },
}
