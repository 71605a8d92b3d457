import {
  artBlaster,
  artBook,
  artCard,
  artCarrot,
  artChest,
  artClockFace,
  artClockHands,
  artCrown,
  artFeather,
  artFlag,
  artHanger,
  artHeroHead,
  artHexagon,
  artMagnet,
  artMoon,
  artOrbit,
  artPlanet,
  artPrism,
  artRing,
  artRocket,
  artShield,
  artShirt,
  artTopHat,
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

/** The motifs of counters with several badges, by metric. They grow with the stage, which counts from 0. */
export const BADGE_LEVEL_ART: Readonly<Record<string, (stage: number) => BadgeArt>> = {
  height: (stage) => ({
    c: upTo(stage, ['green', 'sky', 'violet', 'blue', 'sky', 'gold', 'white', 'pink', 'violet', 'white']),
    p: stage < places.length ? places[stage]! : figures(artStar(32, 32, 15, 8 + stage), artCircle(32, 32, 5)),
    detail: placeDetails[stage],
  }),
  perfects: (stage) => ({
    c: stage < 2 ? 'red' : 'gold',
    p: upTo(stage, [
      figures(artBand(32, 32, 17, 17, 5), artCircle(32, 32, 9)),
      figures(artStar(32, 26, 14, 4), artRoundRect(16, 42, 32, 6)),
      figures(
        artPoly(19, 13, 28, 13, 34, 28, 26, 32),
        artPoly(45, 13, 36, 13, 30, 28, 38, 32),
        artCircle(32, 38, 11),
      ),
      artCrown,
    ]),
    detail: upTo(stage, [
      artCircle(32, 32, 4),
      artCircle(32, 26, 2),
      artCircle(32, 38, 4),
      artStar(32, 36, 6, 4),
    ]),
  }),
  streak: (stage) => ({
    c: 'orange',
    p: each(stage + 1, (n) => placed(chevron, 32, 32 - 7 * n)),
    detail: stage < 2 ? undefined : artBolt(32, 26, 8 + stage),
  }),
  fever: (stage) => ({
    c: 'fire',
    p: upTo(stage, [
      flame,
      figures(placed(flame, 35, 32), placed(flame, 19, 40, 0.45)),
      figures(artWings, placed(flame, 32, 33, 0.9)),
      figures(artStar(32, 32, 18, 12), artCircle(32, 32, 10)),
    ]),
    detail: upTo(stage, [
      flameCore,
      placed(flameCore, 35, 32),
      placed(flameCore, 32, 33, 0.9),
      artCircle(32, 32, 4),
    ]),
  }),
  cleanHeight: (stage) => ({
    c: 'white',
    p: upTo(stage, [artFeather, artShield, artWings]),
    detail: upTo(stage, [artLine(2, 21, 47, 40, 23), artCircle(32, 32, 5), artStar(32, 30, 6, 4)]),
  }),
  stars: (stage) => ({
    c: 'gold',
    p: upTo(stage, [
      artStar(32, 32, 13),
      figures(artStar(38, 24, 12), artCurve('M28 26 L34 33 Q26 43 13 49 Q22 38 28 26 Z'), artStar(44, 44, 5)),
    ]),
    detail: stage < 1 ? undefined : artStar(38, 24, 5),
  }),
  picks: (stage) => ({
    c: 'violet',
    p: upTo(stage, [
      artCard(),
      figures(artCard(28, 20), artPoly(20, 15, 36, 15, 36, 18, 26, 18, 26, 42, 20, 42)),
      artBook,
      figures(artRoundRect(17, 15, 5, 34), artRoundRect(24, 15, 23, 34)),
      figures(placed(artBook, 32, 37, 0.9), placed(artCrown, 32, 18, 0.5)),
    ]),
    detail: artStar(upTo(stage, [32, 36, 32, 35.5, 32]), upTo(stage, [31.5, 33.5, 35, 32, 39]), 4 + stage, 4),
  }),
  uniqueCards: (stage) => ({
    c: 'blue',
    p: upTo(stage, [
      artCard(),
      figures(artCard(28, 20), artPoly(20, 15, 36, 15, 36, 18, 26, 18, 26, 42, 20, 42)),
      figures(
        artCard(24, 20),
        artPoly(14, 20, 22, 17, 22, 42, 19, 43),
        artPoly(50, 20, 42, 17, 42, 42, 45, 43),
      ),
      artBook,
      figures(placed(artBook, 32, 36), artWings),
      artBook,
    ]),
    detail: each(stage + 1, (n) => artCircle(32 + 5 * (n - stage / 2), 35, 1.7)),
  }),
  maxCards: (stage) => ({
    c: 'pink',
    p: figures(
      artCard(24, 21),
      artPoly(32, 10, 41, 20, 23, 20),
      ...(stage > 0 ? [artRoundRect(14, 26, 8, 19)] : []),
      ...(stage > 1 ? [artRoundRect(42, 26, 8, 19)] : []),
    ),
    detail: each(stage + 1, (n) => artRoundRect(31 + 4 * (n - stage / 2), 30, 2.4, 12)),
  }),
  rerolls: (stage) => ({
    c: 'green',
    p:
      stage === 1
        ? figures(
            placed(artHexagon, 32, 32, 0.75),
            artCurve('M13 30 C14 18 24 12 34 13 L34 9 L42 15 L34 21 L34 17 C26 16 19 21 18 30 Z'),
            artCurve('M51 34 C50 46 40 52 30 51 L30 55 L22 49 L30 43 L30 47 C38 48 45 43 46 34 Z'),
          )
        : stage === 2
          ? figures(artClockFace, artRoundRect(28, 11, 8, 6))
          : artHexagon,
    detail:
      stage === 2
        ? figures(artClockHands, artCircle(32, 32, 2.5))
        : each(stage + 2, (n) => artCircle(32 + 5 * (n - (stage + 1) / 2), 32, 2)),
  }),
  treasures: (stage) => ({
    c: 'gold',
    p: stage < 1 ? artChest : figures(artChest, artStar(16, 15, 5, 4), artStar(48, 15, 5, 4)),
    detail: figures(
      artRoundRect(18, 29, 28, 2),
      artRoundRect(29, 27, 6, 8),
      ...(stage > 0 ? [artRoundRect(22, 18, 2.5, 29), artRoundRect(39.5, 18, 2.5, 29)] : []),
    ),
  }),
  orange: (stage) => ({
    c: 'orange',
    p: upTo(stage, [
      artCarrot(),
      figures(artCarrot(32, 22, 10), artCurve('M14 29 L50 29 L45 48 L19 48 Z')),
      figures(artPoly(32, 9, 51, 21, 13, 21), artCarrot(32, 32, 8), artRoundRect(16, 36, 32, 13)),
      figures(placed(artCrown, 32, 18, 0.6), artCarrot(32, 38, 11)),
    ]),
    detail:
      stage < 1
        ? artLine(2, 28, 32, 34, 32)
        : each(stage + 1, (n) => artRoundRect(31 + 5 * (n - stage / 2), 40, 2.4, 6)),
  }),
  ruby: (stage) => ({
    c: 'red',
    p:
      stage < 1
        ? artPoly(32, 15, 46, 23, 46, 41, 32, 49, 18, 41, 18, 23)
        : figures(artPoly(22, 18, 42, 18, 50, 28, 32, 49, 14, 28), artStar(48, 15, 5, 4)),
    detail: stage < 1 ? artPoly(32, 22, 40, 38, 24, 38) : artPoly(24, 28, 40, 28, 32, 42),
  }),
  emerald: (stage) => ({
    c: 'green',
    p: figures(
      artPoly(25, 14, 39, 14, 46, 21, 46, 43, 39, 50, 25, 50, 18, 43, 18, 21),
      ...(stage > 0 ? [artPoly(50, 32, 54, 38, 50, 48, 47, 40)] : []),
    ),
    detail: artPoly(28, 21, 36, 21, 40, 25, 40, 39, 36, 43, 28, 43, 24, 39, 24, 25),
  }),
  diamond: (stage) => ({
    c: 'white',
    p: figures(
      artPoly(21, 19, 43, 19, 51, 29, 32, 50, 13, 29),
      ...(stage > 0 ? [artStar(16, 15, 5, 4), artStar(48, 14, 5, 4)] : []),
    ),
    detail: artPoly(25, 29, 39, 29, 32, 43),
  }),
  items: (stage) => ({
    c: 'ink',
    p: upTo(stage, [
      artTopHat,
      artHanger,
      figures(placed(artHanger, 32, 24, 0.7), placed(artShirt, 32, 38, 0.9)),
    ]),
    detail: upTo(stage, [artRoundRect(23, 33, 18, 5), artStar(32, 39, 5, 4), artRoundRect(30, 32, 4, 18)]),
  }),
  skins: (stage) => ({
    c: 'pink',
    p: artHeroHead,
    detail:
      stage < 1
        ? figures(artEllipse(26.5, 37, 2.2, 3), artEllipse(37.5, 37, 2.2, 3))
        : figures(artRoundRect(18, 33, 28, 7), artCircle(32, 43, 2)),
  }),
  classicRuns: (stage) => ({
    c: 'red',
    p:
      stage < 3
        ? figures(
            joystick,
            ...(stage > 0 ? [artRoundRect(14, 46, 8, 5)] : []),
            ...(stage > 1 ? [artRoundRect(42, 46, 8, 5)] : []),
          )
        : artCrown,
    detail: each(stage + 1, (n) => artCircle(32 + 6 * (n - stage / 2), 40, 2)),
  }),
  advRuns: (stage) => ({
    c: 'green',
    p: upTo(stage, [
      artFlag,
      artBook,
      figures(artBook, artPoly(32, 9, 37, 24, 27, 24)),
      figures(placed(artBook, 32, 36), artStar(32, 17, 9, 6)),
    ]),
    detail:
      stage < 2 ? artStar(stage ? 32 : 33, stage ? 35 : 26, 4 + stage, 4) : artCircle(32, 36, 4 + stage),
  }),
  playSeconds: (stage) => ({
    c: 'sky',
    p: upTo(stage, [
      artClockFace,
      figures(
        artRoundRect(19, 14, 26, 5),
        artRoundRect(19, 45, 26, 5),
        artCurve('M22 21 L42 21 Q42 29 35 32 Q42 35 42 43 L22 43 Q22 35 29 32 Q22 29 22 21 Z'),
      ),
      figures(artWings, placed(artClockFace, 32, 34, 0.85)),
    ]),
    detail:
      stage === 1
        ? figures(artCurve('M25 43 Q32 33 39 43 Z'), artPoly(26, 25, 38, 25, 32, 30))
        : artClockHands,
  }),
  platforms: (stage) => ({
    c: 'blue',
    p: figures(
      each(stage < 1 ? 3 : 5, (n) => artRoundRect(17 + 15 * (n % 2), 42 - 6 * n, 15, 4)),
      ...(stage > 0 ? [placed(artFlag, 40, 16, 0.4)] : []),
    ),
  }),
  relicsOwned: (stage) => ({
    c: 'violet',
    p:
      stage < 1
        ? figures(placed(artOrbit, 32, 28), artPoly(29, 38, 35, 38, 40, 50, 24, 50))
        : figures(
            artPoly(32, 12, 50, 24, 14, 24),
            ...[17, 28.5, 40].map((x) => artRoundRect(x, 26, 7, 17)),
            artRoundRect(14, 45, 36, 5),
          ),
    detail: stage < 1 ? artCircle(32, 28, 3) : placed(artPrism, 32, 19, 0.3),
  }),
  puMagnet: (stage) => ({
    c: 'red',
    p: artMagnet,
    detail: figures(
      magnetCaps,
      ...(stage > 0 ? [artStar(32, 24, 4, 4), artCircle(23, 28, 1.5), artCircle(41, 28, 1.5)] : []),
    ),
  }),
  magnetPulls: (stage) => ({
    c: 'red',
    p: figures(artMagnet, artCarrot(32, 44, 6), ...(stage > 0 ? [artBand(32, 40, 21, 9, 2.4)] : [])),
    detail: magnetCaps,
  }),
  puGun: (stage) => ({
    c: 'blue',
    p: figures(artBlaster, ...(stage > 0 ? [artRoundRect(22, 20, 6, 5), artRoundRect(32, 20, 6, 5)] : [])),
    detail: figures(artRoundRect(24, 29, 15, 2), ...(stage > 0 ? [artStar(26, 38, 3, 4)] : [])),
  }),
  shots: (stage) => ({
    c: 'sky',
    p: each(stage < 1 ? 2 : 4, (n) => artLine(5, 18 + 7 * n, 30 + 4 * (n % 2), 26 + 7 * n, 18 + 4 * (n % 2))),
  }),
  kills: (stage) => ({
    c: 'red',
    p: figures(
      artCircle(32, 34, 12),
      artPoly(17, 13, 28, 23, 21, 30),
      artPoly(47, 13, 36, 23, 43, 30),
      ...(stage > 0 ? [artStar(14, 42, 5, 4), artStar(50, 42, 5, 4)] : []),
    ),
    detail: figures(artCircle(27, 33, 2.5), artCircle(37, 33, 2.5), artLine(2, 26, 42, 40, 38)),
  }),
  shieldBlocks: (stage) => ({
    c: 'sky',
    p: figures(artShield, ...(stage > 0 ? [artRoundRect(11, 24, 5, 16), artRoundRect(48, 24, 5, 16)] : [])),
    detail: stage < 1 ? artStar(32, 31, 8, 4) : artRoundRect(27, 27, 10, 10),
  }),
  rescues: () => ({
    c: 'green',
    p: artRing,
    detail: figures(
      artCircle(32, 32, 6),
      ...[0, 1, 2, 3].map((n) => {
        const [x, y] = [Math.cos((n * Math.PI) / 2 + Math.PI / 4), Math.sin((n * Math.PI) / 2 + Math.PI / 4)]
        return artLine(4, 32 + 8 * x, 32 + 8 * y, 32 + 13 * x, 32 + 13 * y)
      }),
    ),
  }),
  rockets: (stage) => ({
    c: 'fire',
    p: stage < 1 ? artRocket : figures(placed(artRocket, 23, 34, 0.75), placed(artRocket, 42, 30, 0.75)),
    detail: stage < 1 ? artCircle(32, 26, 3.5) : figures(artCircle(23, 30, 2.5), artCircle(42, 26, 2.5)),
  }),
}

/** The row for the stage; the last one for all later stages. */
function upTo<T>(stage: number, rows: readonly T[]): T {
  return rows[Math.min(stage, rows.length - 1)]!
}

function each(count: number, draw: (n: number) => DrawFigures): DrawFigures {
  return figures(...Array.from({ length: count }, (_, n) => draw(n)))
}

const chevron = artPoly(20, 42, 32, 34, 44, 42, 44, 46, 32, 38, 20, 46)
const flame = artCurve(
  'M32 12 C34 20 46 25 46 37 C46 46 40 50 32 50 C24 50 18 46 18 37 C18 31 21 28 24 23 C25 27 26 28 28 29 C31 24 32 18 32 12 Z',
)
const flameCore = artCurve(
  'M32 30 C33 34 39 36 39 41 C39 45 36 47 32 47 C28 47 25 45 25 41 C25 36 31 34 32 30 Z',
)
const joystick = figures(artCircle(32, 18, 7), artRoundRect(29.5, 22, 5, 13), artRoundRect(16, 34, 32, 12))
const magnetCaps = figures(artRoundRect(19, 40, 8, 6), artRoundRect(37, 40, 8, 6))

/** What the climb passes, place by place. */
const places: readonly DrawFigures[] = [
  figures(
    artCircle(32, 24, 9),
    artPoly(14, 49, 14, 43, 22, 43, 22, 38, 30, 38, 30, 35, 40, 35, 40, 40, 50, 40, 50, 49),
  ),
  figures(artPoly(32, 11, 50, 25, 14, 25), artRoundRect(23, 27, 18, 22)),
  artPlanet,
  artRocket,
  figures(artCircle(32, 32, 11), artCircle(14, 22, 3.5), artCircle(50, 42, 3)),
  figures(artStar(38, 25, 13), artStar(20, 44, 7), artLine(2, 20, 44, 38, 25)),
  figures(artMoon, artStar(42, 24, 5), artStar(46, 38, 4)),
  figures(
    artRoundRect(14, 23, 36, 2.4),
    ...[
      [14, 24],
      [23, 40],
      [32, 24],
      [41, 40],
      [50, 24],
    ].map(([x, y]) => artStar(x!, y!, 6, 4)),
  ),
  figures(artBand(32, 32, 19, 8, 2.6, 0.6), artBand(32, 32, 19, 8, 2.6, -0.6), artCircle(32, 32, 5)),
]
const placeDetails: readonly (DrawFigures | undefined)[] = [
  undefined,
  artRoundRect(29, 38, 6, 11),
  artCircle(29, 30, 2.5),
  artCircle(32, 27, 3.5),
  artPoly(32, 27, 37, 35, 27, 35),
  undefined,
  artCircle(21, 32, 2),
]
