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
  artMoon,
  artPrism,
  artRune,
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
  artBand,
  artBolt,
  artCircle,
  artCurve,
  artEllipse,
  artLine,
  artPoly,
  artRoundRect,
  artStar,
  figures,
  placed,
} from './figures.ts'
import type { DrawFigures } from './pathRecorder.ts'

const eyes = figures(artEllipse(26.5, 37, 2.2, 3), artEllipse(37.5, 37, 2.2, 3))

/** The pixels of a letter-like sign, three sides of which are complete. */
const pixelBlocks = figures(
  ...[0, 1, 2, 3].flatMap((t) =>
    [0, 1, 2, 3]
      .filter((n) => n === 0 || t === 0 || n === t)
      .map((n) => artRoundRect(20 + 6 * n, 20 + 6 * t, 5, 5)),
  ),
)

const weekDots = figures(
  ...Array.from({ length: 7 }, (_, k) => artCircle(23 + 9 * (k % 3), 31 + 6 * Math.floor(k / 3), 2)),
)

const around = (count: number, x: number, y: number, rx: number, ry: number, r: number): DrawFigures =>
  figures(
    ...Array.from({ length: count }, (_, k) => {
      const angle = (2 * Math.PI * k) / count - Math.PI / 2
      return artCircle(x + rx * Math.cos(angle), y + ry * Math.sin(angle), r)
    }),
  )

/** The motifs of counters that have one, by metric. */
export const BADGE_STATIC_ART: Readonly<Record<string, BadgeArt>> = {
  'usedTier:basic': {
    c: 'green',
    p: artCurve('M32 28 Q22 19 15 21 Q11 32 15 43 Q22 45 32 36 Q42 45 49 43 Q53 32 49 21 Q42 19 32 28 Z'),
    detail: artRoundRect(28, 26, 8, 12),
  },
  'usedTier:style': { c: 'sky', p: artGoggles, detail: artLine(2.6, 21, 34, 26, 29) },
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
  'usedRelic:relic_hourglass': {
    c: 'sky',
    p: figures(
      artRoundRect(19, 14, 26, 5),
      artRoundRect(19, 45, 26, 5),
      artCurve('M22 21 L42 21 Q42 29 35 32 Q42 35 42 43 L22 43 Q22 35 29 32 Q22 29 22 21 Z'),
    ),
    detail: figures(
      artCurve('M25 43 Q32 33 39 43 Z'),
      artPoly(26, 25, 38, 25, 32, 30),
      artStar(32, 23, 1, 4),
    ),
  },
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
    p: artPrism,
    detail: figures(artPoly(32, 24, 32, 38, 24, 38), artLine(2.4, 34, 33, 41, 37)),
  },
  'usedRelic:relic_dice': {
    c: 'violet',
    p: artHexagon,
    detail: figures(
      artLine(2, 19, 25, 32, 32, 45, 25),
      artLine(2, 32, 32, 32, 48),
      artCircle(25, 37, 2.3),
      artCircle(39, 37, 2.3),
    ),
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
    p: artPoly(20, 13, 44, 13, 44, 32, 48, 37, 45, 40, 45, 51, 19, 51, 19, 40, 16, 37, 20, 32),
    detail: figures(artRoundRect(24, 18, 16, 12), artCircle(27, 37, 2), artCircle(36, 37, 2)),
  },
  'setting:fps': {
    c: 'green',
    p: figures(artCurve('M15 40 C14 10 50 10 49 40 Z'), artRoundRect(19, 42, 26, 5)),
    detail: figures(artLine(3, 31, 36, 39, 24), artLine(2, 20, 34, 23, 35), artLine(2, 26, 24, 28, 27)),
  },
  'setting:performance': { c: 'white', p: artFeather, detail: artLine(2, 21, 47, 40, 23) },
  'setting:dark': {
    c: 'violet',
    p: artMoon,
    detail: figures(artRoundRect(19, 28, 4, 2), artRoundRect(24, 31, 4, 2), artRoundRect(21, 37, 5, 2)),
  },
  'setting:en': {
    c: 'red',
    p: figures(artPoly(32, 9, 40, 22, 24, 22), artRoundRect(24, 23, 16, 28)),
    detail: figures(artCircle(32, 30, 5), artRoundRect(28, 39, 3, 8), artRoundRect(33.5, 39, 3, 8)),
  },
  'setting:es': {
    c: 'orange',
    p: figures(artStar(32, 28, 17, 12, 11), artRoundRect(14, 40, 36, 7)),
    detail: figures(artCircle(32, 28, 6), artPoly(16, 47, 24, 40, 29, 45, 36, 38, 48, 47)),
  },
  'setting:maxVolume': {
    c: 'blue',
    p: figures(artSpeaker, artLine(3.5, 41, 25, 41, 39), artLine(3.5, 48, 20, 48, 44)),
    detail: figures(artCircle(27.5, 37, 5.5), artCircle(27.5, 24, 3)),
  },
  'hitBy:packet': {
    c: 'orange',
    p: artPoly(32, 14, 48, 22, 48, 42, 32, 50, 16, 42, 16, 22),
    detail: figures(
      artLine(2, 17, 23, 32, 30, 47, 23),
      artLine(2, 32, 30, 32, 49),
      artPoly(22, 19, 27, 16.5, 42, 24, 42, 31, 37, 33, 37, 26.5),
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
      artEllipse(32, 31, 13, 12),
      artLine(4, 20, 28, 13, 22),
      artLine(4, 44, 28, 51, 22),
      artLine(4, 26, 41, 23, 49),
      artLine(4, 38, 41, 41, 49),
    ),
    detail: figures(artCircle(27, 30, 3.5), artCircle(37, 30, 3.5)),
  },
  allSkins: { c: 'white', p: artHeroHead, detail: figures(eyes, artBand(32, 13, 8, 3, 1.6)) },
  celestialOwned: {
    c: 'sky',
    p: artWings,
    detail: figures(artBand(32, 21, 7, 3, 1.6), artCircle(32, 32, 2.5)),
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
    p: figures(artBand(32, 32, 17, 12, 2.6), around(6, 32, 32, 16, 11, 4)),
    detail: artStar(32, 32, 8, 6),
  },
  allRelicsRank: {
    c: 'white',
    p: artHeroHead,
    detail: figures(artStar(32, 36, 6, 4), around(6, 32, 36, 12, 8, 1.5)),
  },
  usedLanguages: {
    c: 'sky',
    p: figures(
      artCircle(32, 35, 13),
      artCurve('M11 12 L25 12 L25 21 L20 21 L17 25 L16 21 L11 21 Z'),
      artCurve('M39 12 L53 12 L53 21 L48 21 L47 25 L44 21 L39 21 Z'),
    ),
    detail: figures(artRoundRect(19, 34, 26, 2), artBand(32, 35, 6, 13, 2)),
  },
  fastEnd: {
    c: 'fire',
    p: placed(artBolt(32, 32, 18), 30, 32),
    detail: artCircle(32, 32, 4),
  },
  offRuns: {
    c: 'pink',
    p: artPoly(16, 48, 18, 38, 39, 17, 47, 25, 26, 46),
    detail: artPoly(35, 21, 38, 18, 46, 26, 43, 29),
  },
  pixelRuns: { c: 'green', p: pixelBlocks },
  crtRuns: {
    c: 'ink',
    p: figures(artRoundRect(14, 17, 36, 27), artRoundRect(23, 46, 18, 4)),
    detail: figures(...[21, 26, 31, 36].map((y) => artRoundRect(18, y, 28, 3))),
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
    p: artEllipse(32, 32, 12, 18, 0.4),
    detail: figures(artEllipse(32, 32, 7, 12, 0.4), artStar(20, 20, 3, 4), artStar(44, 44, 3, 4)),
  },
  rankings: {
    c: 'gold',
    p: figures(artRoundRect(13, 36, 12, 13), artRoundRect(26, 29, 12, 20), artRoundRect(39, 39, 12, 10)),
    detail: artStar(32, 20, 7),
  },
  dailyWeek: { c: 'gold', p: artCalendar, detail: weekDots },
  dailyBoard: { c: 'sky', p: artClipboard, detail: artCheck },
  weeklyBoard: { c: 'gold', p: artTrophy, detail: placed(artCheck, 32, 25, 0.6) },
  seasonBoard: {
    c: 'green',
    p: figures(artCalendar, artCircle(44, 44, 7)),
    detail: artPoly(32, 28, 38, 35, 32, 42, 26, 35),
  },
  fullPass: {
    c: 'violet',
    p: figures(artRoundRect(17, 15, 5, 34), artRoundRect(24, 15, 24, 34)),
    detail: figures(artCircle(36, 28, 7), artRoundRect(29, 40, 14, 3)),
  },
  dailySetRun: {
    c: 'pink',
    p: artGift,
    detail: figures(artRoundRect(30, 23, 4, 24), artCircle(24, 18, 1.5), artCircle(40, 18, 1.5)),
  },
  passSetRuns: {
    c: 'sky',
    p: artShirt,
    detail: figures(artCircle(28, 31, 2), artCircle(36, 31, 2), artRoundRect(23, 37, 18, 4)),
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
    p: figures(artRoundRect(14, 23, 36, 25), artBand(32, 22, 8, 7, 3.5)),
    detail: figures(
      artRoundRect(18, 28, 5, 5),
      artPoly(32, 26, 36, 31, 32, 36, 28, 31),
      artBolt(42, 32, 6),
      artCircle(22, 41, 3),
    ),
  },
  trailHeight: {
    c: 'sky',
    p: artSwoosh,
    detail: figures(artStar(40, 28, 4, 4), artCircle(32, 36, 1.5), artCircle(26, 43, 1.5)),
  },
  runeHeight: { c: 'green', p: artRune, detail: figures(artCircle(28, 35.5, 1.5), artCircle(36, 35.5, 1.5)) },
  skaterHeight: { c: 'orange', p: artSkateboard, detail: artBolt(32, 23, 10) },
  goldRescues: {
    c: 'gold',
    p: figures(artWings, artRoundRect(15, 42, 34, 7)),
    detail: artStar(32, 45.5, 3, 4),
  },
  slingPerfects: {
    c: 'pink',
    p: figures(artRoundRect(29, 33, 6, 17), artLine(5, 31, 34, 21, 16), artLine(5, 33, 34, 43, 16)),
    detail: figures(artLine(2, 21, 18, 43, 18), artStar(32, 20, 5, 4)),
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
