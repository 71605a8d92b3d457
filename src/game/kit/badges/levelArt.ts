/*
 * Builds a badge's motif from its metric and stage: a palette name `c`, a main shape `p` and an
 * optional `detail`, which paintBadge fills over the main shape in one dark colour. An entry runs
 * only when called with a stage and returns drawing functions; paths come into being when
 * recordArtPath passes them a recorder. That delay lets entries use constants declared below the
 * table, such as `flame` and `places`, so none may be called before the module has loaded. Stages
 * have no upper limit here: entries clamp through `forStage`, compare the stage, or let a count
 * grow with it.
 */
import {
  artBlaster,
  artBook,
  artBookLines,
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
  artHook,
  artHourglass,
  artMagnet,
  artMoon,
  artOrbit,
  artPlanet,
  artPrism,
  artQuill,
  artRocket,
  artSand,
  artShield,
  artShirt,
  artTopHat,
  artWings,
  winged,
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

/** The motifs of metrics with several badges, by metric. `stage` counts the badges of a metric from 0. */
export const BADGE_LEVEL_ART: Readonly<Record<string, (stage: number) => BadgeArt>> = {
  // The colours, `places` and `detailsByPlace` are all indexed by stage, so a place inserted in
  // one list must be inserted in the others too. `places` ends at stage 8; stage 9 falls back to a
  // star with 8 + 9 = 17 as its last argument. Reading past the end of `detailsByPlace` gives
  // undefined, which means no detail.
  height: (stage) => ({
    c: forStage(stage, ['green', 'sky', 'violet', 'blue', 'sky', 'gold', 'white', 'pink', 'violet', 'white']),
    p: places[stage] ?? figures(artStar(32, 32, 15, 8 + stage), artCircle(32, 32, 5)),
    detail: detailsByPlace[stage],
  }),
  perfects: (stage) => ({
    c: stage < 2 ? 'red' : 'gold',
    p: forStage(stage, [
      figures(artRing(32, 32, 17, 17, 5), artCircle(32, 32, 9)),
      figures(artStar(32, 25, 15, 4), artRoundRect(14, 42, 36, 7)),
      figures(artPoly(12, 10, 23, 10, 32, 21, 41, 10, 52, 10, 38.5, 26, 25.5, 26), artCircle(32, 40.5, 11)),
      artCrown,
    ]),
    detail: forStage(stage, [
      artCircle(32, 32, 4),
      artCircle(32, 25, 2.5),
      artCircle(32, 40.5, 4.6),
      artStar(32, 36, 6, 4),
    ]),
  }),
  // Each chevron is the previous one moved up by 7 units. It is 4 units thick, which leaves a gap
  // of 3. The count is not clamped: at stage 3 the top tip is at 34 - 21 = 13, and each later
  // stage climbs further.
  streak: (stage) => ({
    c: 'orange',
    p: each(stage + 1, (n) =>
      artPoly(
        ...[20, 42 - 7 * n, 32, 34 - 7 * n, 44, 42 - 7 * n],
        ...[44, 46 - 7 * n, 32, 38 - 7 * n, 20, 46 - 7 * n],
      ),
    ),
    detail: stage < 2 ? undefined : artBolt(32, 26, 8 + stage),
  }),
  // The core must follow its flame: where the flame is placed at 35, 32, so is the core. On the
  // winged flame it takes the same placement, 32, 33 at 0.72, as the dots on the winged book in
  // `uniqueCards`.
  fever: (stage) => ({
    c: 'fire',
    p: forStage(stage, [
      flame,
      figures(placed(flame, 35, 32), placed(flame, 17, 40, 0.5)),
      winged(flame),
      figures(artStar(32, 32, 18, 12), artCircle(32, 32, 10)),
    ]),
    detail: forStage(stage, [
      flameCore,
      placed(flameCore, 35, 32),
      placed(flameCore, 32, 33, 0.72),
      artCircle(32, 32, 4),
    ]),
  }),
  cleanHeight: (stage) => ({
    c: 'white',
    p: forStage(stage, [artFeather, artShield, artWings]),
    detail: forStage(stage, [artQuill, artCircle(32, 31, 5), artStar(32, 32, 6, 4)]),
  }),
  stars: (stage) => ({
    c: 'gold',
    p: forStage(stage, [
      artStar(32, 32, 13),
      figures(artStar(38, 24, 13), artCurve('M27 26 L35 34 Q26 43 13 49 Q21 38 27 26 Z'), artStar(44, 44, 6)),
    ]),
    detail: stage < 1 ? undefined : artStar(38, 24, 5),
  }),
  picks: (stage) => ({
    c: 'violet',
    p: forStage(stage, [
      artCard(),
      twoCards,
      artBook,
      figures(artRoundRect(16, 14, 5, 36), artRoundRect(23, 14, 25, 36)),
      figures(placed(artBook, 32, 37, 0.95), placed(artCrown, 32, 16, 0.55)),
    ]),
    detail: forStage(stage, [
      artStar(32, 31.5, 4, 4),
      artStar(36, 33.5, 5, 4),
      figures(artBookLines, artStar(32, 34, 6, 4)),
      artStar(35.5, 32, 7, 4),
      figures(placed(artBookLines, 32, 37, 0.95), artStar(32, 38, 4 + stage, 4)),
    ]),
  }),
  // Up to stage 2 the marks count the cards. Stage 1 moves them 4.5 to the right because the front
  // card of `twoCards` is drawn at 28 instead of 24. From stage 3 on, dots on the pages count
  // instead, and they alone tell stage 3 from stage 5, which both show the plain book.
  uniqueCards: (stage) => ({
    c: 'blue',
    p: forStage(stage, [
      artCard(),
      twoCards,
      figures(
        artCard(24, 20),
        artPoly(13, 21, 21.5, 17, 21.5, 43, 19, 44),
        artPoly(51, 21, 42.5, 17, 42.5, 43, 45, 44),
      ),
      artBook,
      winged(artBook),
      artBook,
    ]),
    detail:
      stage < 3
        ? marks(stage + 1, (x) => artCircle(stage === 1 ? x + 4.5 : x, 33, 1.8))
        : placed(dotsOnPages(stage + 1), 32, stage === 4 ? 33 : 32, stage === 4 ? 0.72 : 1),
  }),
  maxCards: (stage) => ({
    c: 'pink',
    p: figures(
      artCard(24, 21),
      artPoly(32, 9, 46, 22, 18, 22),
      ...(stage > 0 ? [artRoundRect(14, 25, 7.6, 20)] : []),
      ...(stage > 1 ? [artRoundRect(42.4, 25, 7.6, 20)] : []),
    ),
    detail: marks(stage + 1, (x) => artRoundRect(x - 1.2, 27, 2.4, 15)),
  }),
  // The die shows 2 pips at stage 0 and 3 at stage 1, where the pips take the same placement as
  // the smaller die. Stage 2 is a clock, so the die returns at stage 3 with 3 + 2 = 5 pips.
  rerolls: (stage) => ({
    c: 'green',
    p:
      stage === 1
        ? figures(placed(artHexagon, 32, 31.5, 0.62), turningArrow, placed(turningArrow, 32, 32, -1))
        : stage === 2
          ? figures(artClockFace, artRoundRect(28, 11, 8, 5))
          : artHexagon,
    detail:
      stage === 1
        ? placed(pips(3), 32, 31.5, 0.62)
        : stage === 2
          ? figures(artClockHands, artCircle(32, 32, 2.5))
          : pips(stage + 2),
  }),
  treasures: (stage) => ({
    c: 'gold',
    p: stage < 1 ? artChest : figures(artChest, artStar(15, 15, 5, 4), artStar(49, 15, 5, 4)),
    detail: figures(
      artRoundRect(18, 28, 28, 2.2),
      artRoundRect(28.5, 26, 7, 9),
      ...(stage > 0 ? [artRoundRect(22, 18, 2.5, 29), artRoundRect(39.5, 18, 2.5, 29)] : []),
    ),
  }),
  // In the last row of details, even lines start at 23 + n and are 8 - n wide, so they all end at
  // 31, while odd lines start at 33. This keeps a gap of 2 units down the middle as the lines get
  // shorter towards the bottom.
  orange: (stage) => ({
    c: 'orange',
    p: forStage(stage, [
      placed(artCarrot(), 32, 34, 1.25),
      figures(
        placed(artCarrot(), 32, 25, 0.95),
        artRoundRect(12, 29, 40, 6),
        artPoly(16, 37.4, 48, 37.4, 44, 50, 20, 50),
      ),
      figures(artPoly(32, 6, 52, 16, 12, 16), placed(artCarrot(), 32, 34, 0.8), artRoundRect(14, 36, 36, 14)),
      figures(placed(artCrown, 32, 17, 0.75), artCurve('M21 30 Q32 26 43 30 Q42 40 32 53 Q22 40 21 30 Z')),
    ]),
    detail: forStage(stage, [
      figures(artLine(2.4, 24, 32, 32, 32), artLine(2.4, 32, 39, 37, 39)),
      marks(stage + 1, (x) => artRoundRect(x - 1.2, 40, 2.4, 7)),
      marks(stage + 1, (x) => artRoundRect(x - 1.2, 40, 2.4, 7)),
      each(stage + 1, (n) => artRoundRect(n % 2 ? 33 : 23 + n, 32 + 3.6 * n, 8 - n, 2)),
    ]),
  }),
  ruby: (stage) => ({
    c: 'red',
    p:
      stage < 1
        ? artPoly(20, 18, 44, 18, 51, 30, 39, 48, 25, 48, 13, 30)
        : figures(cutGem, artStar(49, 15, 6, 4)),
    detail: stage < 1 ? artLine(2.2, 21, 29, 43, 29, 32, 46, 21, 29) : cutGemFacet,
  }),
  // The detail repeats its first point, 28, 20, at the end to close the inner outline.
  emerald: (stage) => ({
    c: 'green',
    p: figures(
      artPoly(25, 13, 39, 13, 47, 21, 47, 43, 39, 51, 25, 51, 17, 43, 17, 21),
      ...(stage > 0 ? [artPoly(50, 30, 55, 37, 51, 49, 49, 41)] : []),
    ),
    detail: artLine(
      2,
      28,
      20,
      36,
      20,
      40.5,
      24.5,
      40.5,
      39.5,
      36,
      44,
      28,
      44,
      23.5,
      39.5,
      23.5,
      24.5,
      28,
      20,
    ),
  }),
  diamond: (stage) => ({
    c: 'white',
    p: figures(cutGem, ...(stage > 0 ? [artStar(15, 15, 5, 4), artStar(49, 15, 5, 4)] : [])),
    detail: cutGemFacet,
  }),
  items: (stage) => ({
    c: 'ink',
    p: forStage(stage, [
      artTopHat,
      figures(artHanger, artStar(48, 20, 6, 4)),
      figures(placed(artHook, 32, 23, 0.8), placed(artShirt, 32, 36)),
    ]),
    detail: forStage(stage, [
      artRoundRect(23, 33, 18, 5),
      artStar(48, 20, 2, 4),
      figures(artLine(2, 32, 31, 32, 50), artCircle(36, 36, 1.5), artCircle(36, 42, 1.5)),
    ]),
  }),
  skins: (stage) => ({
    c: 'pink',
    p: artHeroHead,
    detail:
      stage < 1
        ? figures(artEllipse(26, 36.5, 2.8, 3.6), artEllipse(38, 36.5, 2.8, 3.6))
        : figures(artRing(25, 36, 7, 5, 3), artRing(39, 36, 7, 5, 3), artCircle(32, 43, 2)),
  }),
  // The dots lie 6 units apart around x = 32: at stage 2 they are at 26, 32 and 38.
  classicRuns: (stage) => ({
    c: 'red',
    p:
      stage < 3
        ? figures(
            joystick,
            ...(stage > 0 ? [artRoundRect(15, 47, 8, 4)] : []),
            ...(stage > 1 ? [artRoundRect(41, 47, 8, 4)] : []),
          )
        : artCrown,
    detail: each(stage + 1, (n) => artCircle(32 + 6 * (n - stage / 2), 40, 2)),
  }),
  advRuns: (stage) => ({
    c: 'green',
    p: forStage(stage, [
      artFlag,
      artBook,
      figures(placed(artBook, 32, 36), sword),
      figures(placed(artBook, 32, 38, 0.9), artStar(32, 17, 10, 6)),
    ]),
    detail: forStage(stage, [
      artStar(32, 25.5, 4, 4),
      figures(artBookLines, artStar(32, 34, 5, 4)),
      figures(placed(artBookLines, 32, 36), artCircle(32, 38, 4 + stage)),
      figures(placed(artBookLines, 32, 38, 0.9), artCircle(32, 39, 4 + stage)),
    ]),
  }),
  // The hands on the winged clock are scaled by 0.8, close to the 0.72 used for other winged
  // motifs times the 1.1 of this clock face.
  playSeconds: (stage) => ({
    c: 'sky',
    p: forStage(stage, [artClockFace, artHourglass, winged(placed(artClockFace, 32, 32, 1.1))]),
    detail: forStage(stage, [artClockHands, artSand, placed(artClockHands, 32, 33, 0.8)]),
  }),
  platforms: (stage) => ({
    c: 'blue',
    p: figures(
      each(stage < 1 ? 3 : 5, (n) => artRoundRect(17 + 15 * (n % 2), 42 - 6 * n, 15, 4)),
      ...(stage > 0 ? [placed(artFlag, 42, 16.5, 0.45)] : []),
    ),
    detail: stage < 1 ? undefined : artCircle(41.5, 14.5, 1),
  }),
  // The gaps of 2 units between roof, columns and base survive in pixel art. After recordArtPath
  // shrinks the motif, the roof ends at 24.96 and the columns start at 26.72, so the row of cells
  // with its middle at 25 stays empty. Without such a row, the roof would get no dark edge above
  // the columns.
  relicsOwned: (stage) => ({
    c: 'violet',
    p:
      stage < 1
        ? figures(
            placed(artOrbit, 32, 25),
            artRoundRect(21, 39, 22, 4),
            artPoly(27, 45, 37, 45, 41, 51, 23, 51),
          )
        : figures(
            artPoly(32, 11, 51, 24, 13, 24),
            ...[16, 28, 40].map((x) => artRoundRect(x, 26, 8, 17)),
            artRoundRect(13, 45, 38, 5),
          ),
    detail:
      stage < 1 ? artCircle(32, 25, 3) : figures(placed(artPrism, 32, 19, 0.3), artCircle(32, 47.5, 1.2)),
  }),
  puMagnet: (stage) => ({
    c: 'red',
    p: artMagnet,
    detail: figures(
      magnetCaps,
      ...(stage > 0 ? [artStar(32, 22, 4, 4), artCircle(23, 30, 1.6), artCircle(41, 30, 1.6)] : []),
    ),
  }),
  // The caps take the same placement as the magnet, so both must be changed together.
  magnetPulls: (stage) => ({
    c: 'red',
    p: figures(
      placed(artMagnet, 32, 25, 0.85),
      placed(artCarrot(), 32, 45, 0.62),
      ...(stage > 0 ? [artRing(32, 44, 21, 8, 2.4)] : []),
    ),
    detail: placed(magnetCaps, 32, 25, 0.85),
  }),
  puGun: (stage) => ({
    c: 'blue',
    p: placed(
      figures(artBlaster, ...(stage > 0 ? [artRoundRect(21, 20, 6, 5), artRoundRect(32, 20, 6, 5)] : [])),
      34,
      30,
      1.3,
    ),
    detail: placed(
      figures(artRoundRect(24, 29, 15, 2), ...(stage > 0 ? [artStar(25.5, 38, 3.5, 4)] : [])),
      34,
      30,
      1.3,
    ),
  }),
  shots: (stage) => ({
    c: 'sky',
    p: each(stage < 1 ? 2 : 4, (n) => {
      // Centres the row on 32: two shots are at 27.5 and 36.5, four run from 18.5 to 45.5.
      const x = 32 + 9 * (n - (stage < 1 ? 0.5 : 1.5))
      const y = 32 + (n % 2 ? 5 : -5)
      return artPoly(x + 6, y - 11, x + 5, y - 3, x - 2, y + 10, x - 6, y + 11, x - 5, y + 3, x + 2, y - 10)
    }),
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
    p: figures(artShield, ...(stage > 0 ? [artRoundRect(11, 23, 5, 18), artRoundRect(48, 23, 5, 18)] : [])),
    detail: stage < 1 ? artStar(32, 31, 8, 4) : artRoundRect(27, 26, 10, 10),
  }),
  rescues: () => ({
    c: 'green',
    p: artRing(32, 32, 18, 18, 10.5),
    detail: each(4, (n) => {
      // Odd multiples of 45 degrees put the four bars on the diagonals of the ring.
      const angle = ((2 * n + 1) * Math.PI) / 4
      const at = (radius: number) => [32 + radius * Math.cos(angle), 32 + radius * Math.sin(angle)]
      return artLine(5, ...at(10), ...at(15.5))
    }),
  }),
  // The windows of the small rockets are worked out by hand from the large one: 5 units above the
  // middle becomes 5 * 0.75 = 3.75, so about 32 for the rocket at 36, and the radius 3.5 becomes
  // about 2.6. Moving or resizing a rocket means recalculating its window.
  rockets: (stage) => ({
    c: 'fire',
    p: stage < 1 ? artRocket : figures(placed(artRocket, 22, 36, 0.75), placed(artRocket, 42, 28, 0.75)),
    detail: stage < 1 ? artCircle(32, 27, 3.5) : figures(artCircle(22, 32, 2.6), artCircle(42, 24, 2.6)),
  }),
}

/** Returns the row for the stage, or the last row for later stages. */
function forStage<T>(stage: number, rows: readonly T[]): T {
  // Needs at least one row and a stage of 0 or more. With three rows, stage 5 reads index 2.
  // Callers build all the rows before one is picked, so each row must be valid for every stage.
  return rows[Math.min(stage, rows.length - 1)]!
}

/**
 * Calls `draw` with 0 to count - 1 right away and combines the results into one drawing.
 */
function each(count: number, draw: (n: number) => DrawFigures): DrawFigures {
  return figures(...Array.from({ length: count }, (_, n) => draw(n)))
}

/** Draws marks in a row. In pixel art, each is one cell wide, with a cell between them. */
function marks(count: number, draw: (x: number) => DrawFigures): DrawFigures {
  // The numbers allow for the later shrinking by 0.88: 33.1 * 0.88 + 3.84 is about 33, the middle
  // of a cell, and 4.545 * 0.88 is about 4, the width of two cells. An even count shifts the row
  // by half a step, 2 units, which again lands on cell middles.
  return each(count, (n) => draw(33.1 + 4.545 * (n - (count - 1) / 2)))
}

/** Draws dots, alternating between the left and the right page of a book. */
function dotsOnPages(count: number): DrawFigures {
  const rows = Math.ceil(count / 2)
  // Rows are centred on y = 34. Five dots make three rows at 28, 34 and 40, and the last one has
  // only a left dot.
  return each(count, (n) => artCircle(n % 2 ? 40 : 24, 34 + 6 * (Math.floor(n / 2) - (rows - 1) / 2), 2))
}

/** Draws pips, spread evenly over the three visible sides of a die. */
function pips(count: number): DrawFigures {
  // Each side has the middle of its face and the slope of the line its pips follow.
  const sides = [
    [25, 36.5, 0.5],
    [39, 36.5, -0.5],
    [32, 24.5, 0],
  ] as const
  return each(count, (n) => {
    const [x, y, slope] = sides[n % 3]!
    // Pips are dealt to the sides in turn, so earlier sides get the extra ones. With 5 pips, the
    // sides hold 2, 2 and 1; the first side puts its pair at 22.5, 35.25 and 27.5, 37.75, and a
    // single pip stays in the middle.
    const onSide = Math.ceil((count - (n % 3)) / 3)
    const along = 5 * (Math.floor(n / 3) - (onSide - 1) / 2)
    return artCircle(x + along, y + slope * along, 2.2)
  })
}

/**
 * The back card is only a strip along the top and left. It stops at 25.5 and 17.5, short of the
 * front card at 28, 20, because overlapping figures would merge into one shape.
 */
const twoCards = figures(artCard(28, 20), artPoly(19, 14, 36, 14, 36, 17.5, 25.5, 17.5, 25.5, 41, 19, 41))
const cutGem = artPoly(21, 17, 43, 17, 52, 28, 32, 51, 12, 28)
/**
 * One stroke draws both the belt and the V below it, by running back along the belt to reach the
 * start of the V.
 */
const cutGemFacet = artLine(2, 14, 28, 50, 28, 32, 28, 24, 28, 32, 48, 40, 28)
const turningArrow = artCurve('M12 31 C12 18 24 11 35 13 L35 8 L44 16 L35 23 L35 18.5 C26 17 18 22 17.5 31 Z')
const flame = artCurve(
  'M32 12 C34 20 46 25 46 37 C46 46 40 50 32 50 C24 50 18 46 18 37 C18 31 21 28 24 23 C25 27 26 28 28 29 C31 24 32 18 32 12 Z',
)
const flameCore = artCurve(
  'M32 30 C33 34 39 36 39 41 C39 45 36 47 32 47 C28 47 25 45 25 41 C25 36 31 34 32 30 Z',
)
const sword = figures(artPoly(32, 5, 35.5, 10, 35.5, 21, 28.5, 21, 28.5, 10), artRoundRect(23, 19, 18, 4))
const joystick = figures(artCircle(32, 18, 7), artRoundRect(29.5, 22, 5, 13), artRoundRect(16, 34, 32, 12))
const magnetCaps = figures(artRoundRect(19, 37, 8, 4), artRoundRect(37, 37, 8, 4))

/** Draws the part of a planet between two heights, measured from its middle. The planet leans a little. */
function planetBand(top: number, bottom: number): DrawFigures {
  const lean = -0.3
  // Goes down the right side and back up the left, so the 18 corners form one outline that does
  // not cross itself.
  const edge = [
    ...Array.from({ length: 9 }, (_, n) => [1, n / 8]),
    ...Array.from({ length: 9 }, (_, n) => [-1, 1 - n / 8]),
  ]
  const corners = edge.map(([side, part]) => {
    const y = top + (bottom - top) * part!
    // Half the width of a circle with radius 14 at this height. Both heights must stay within -14
    // and 14, or the root is NaN.
    const x = side! * Math.sqrt(14 ** 2 - y ** 2)
    // Turns the corner by `lean` around the middle. As y points down, the negative angle raises
    // the right side.
    return [32 + x * Math.cos(lean) - y * Math.sin(lean), 32 + x * Math.sin(lean) + y * Math.cos(lean)]
  })
  return artPoly(...corners.flat())
}

const smallSun = figures(
  artCircle(23, 24, 6.9),
  each(8, (n) => {
    const [x, y] = [Math.cos((n * Math.PI) / 4), Math.sin((n * Math.PI) / 4)]
    return artLine(2.8, 23 + 10.6 * x, 24 + 10.6 * y, 23 + 11.4 * x, 24 + 11.4 * y)
  }),
)

/** The places that the climb passes, in order. */
const places: readonly DrawFigures[] = [
  figures(
    smallSun,
    artPoly(14, 49, 14, 43, 24, 43, 24, 38, 33, 38, 33, 32, 42, 32, 42, 26, 51, 26, 51, 40, 45, 49),
  ),
  figures(artPoly(32, 8, 51, 20.5, 13, 20.5), artPoly(24.5, 24.2, 39.5, 24.2, 42, 51, 22, 51)),
  artPlanet,
  artRocket,
  figures(
    planetBand(-14, -6),
    planetBand(-3.6, 4.6),
    planetBand(7, 14),
    artCircle(13, 20, 3.6),
    artCircle(50, 46, 3.6),
  ),
  figures(artStar(42, 22, 11), artStar(20, 41, 11), artLine(2.6, 29, 34, 33.5, 29.5)),
  figures(artMoon, artStar(42, 24, 5), artStar(46, 38, 4)),
  figures(
    artRoundRect(14, 23, 36, 2.4),
    ...[
      [14, 24],
      [23, 41],
      [32, 24],
      [41, 41],
      [50, 24],
    ].map(([x, y]) => artStar(x!, y!, 7, 4, 3.5)),
  ),
  figures(artRing(32, 32, 21, 9, 3.6, 0.7), artRing(32, 32, 21, 9, 3.6, -0.7), artCircle(32, 32, 5)),
]
/**
 * Matches `places` by index, so the undefined entries must stay to keep later details with their
 * places.
 */
const detailsByPlace: readonly (DrawFigures | undefined)[] = [
  undefined,
  artRoundRect(28.5, 40, 7, 11),
  figures(artCircle(30, 28, 2), artRing(32, 34, 12, 4, 1.6, -0.4)),
  artCircle(32, 27, 3.5),
  artPoly(31, 28, 35, 34, 27, 34),
  undefined,
  artCircle(21, 32, 2),
]
