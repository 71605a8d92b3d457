/*
 * Draws sample objects around the origin of a cell. The table `things` maps each row's name to a
 * function that takes a `Pen`, which carries the context, the style and the time; each cell makes
 * a new pen and calls its row's function. `platform`, `enemy` and `reward` are factories that run
 * when the module loads and return such functions, so they must be declared above `things`.
 */
import { Pen } from '#game/art/paint/pen.ts'
import { drawCosmicEffects } from '#game/world/draw/cosmicEffects.ts'
import { drawEnemiesPixel, drawEnemiesVector } from '#game/world/draw/enemies.ts'
import { drawCarrotVector } from '#game/world/draw/loot.ts'
import { drawPickupIcon } from '#game/world/draw/pickupIcons.ts'
import { drawCarrotPixel, drawChaosArrows, drawMagnetRing, drawPickupHalo } from '#game/world/draw/pickups.ts'
import { drawPlatform } from '#game/world/draw/platforms.ts'
import { WORLD_PALETTE } from '#game/world/draw/worldPalette.ts'
import { CosmicEvents, type CosmicRewardKind } from '#game/world/sim/cosmicEvents.ts'
import type { Enemy, EnemyKind } from '#game/world/sim/obstacleWaves.ts'
import type { Platform, PlatformKind } from '#game/world/sim/types.ts'
import type { Backdrop, DescribeSheet, SheetColumn } from './sheet.ts'

/**
 * Platforms, enemies, pickups and other objects of the climb, one per row, in both styles and against each sky. Pixel
 * art is drawn at the game's resolution.
 *
 *   --time=5,9.5   animation times to draw, in seconds
 */
const describe: DescribeSheet = (rows, { time = '5' }) => {
  // Pixel cells are drawn at 167 / 360 and then enlarged 720 / 167 times, which makes 2 pixels per
  // unit, the same size on the sheet as the vector cells.
  const column = (seconds: number, pixel: boolean, background: Backdrop): SheetColumn => ({
    title: `${pixel ? 'pixel' : 'vector'} ${background} ${seconds}`,
    width: 144,
    height: 64,
    origin: [72, 40],
    scale: pixel ? 167 / 360 : 2,
    ...(pixel && { magnified: (2 * 360) / 167 }),
    background,
    // A name that isn't in `things` throws here; `paintSheet` catches the error, lists it as a
    // fault and goes on with the next cell.
    draw: (ctx, row) => things[row]!(new Pen(ctx, pixel, seconds)),
  })
  return {
    rows: rows.length > 0 ? rows : Object.keys(things),
    columns: time
      .split(',')
      .flatMap((seconds) =>
        [false, true].flatMap((pixel) =>
          (['day', 'night', 'space'] as const).map((sky) => column(Number(seconds), pixel, sky)),
        ),
      ),
  }
}
export default describe

const platform =
  (kind: PlatformKind, extra: Partial<Platform> = {}, scene = {}) =>
  (pen: Pen) => {
    // The width is needed first, because `x`, `ox` and `coreW` derive from it: a width of 60 puts
    // the left edge at -30. `extra` is spread last, so it can still replace `coreW`, as the
    // widened platform does with 56.
    const { w = 76 } = extra
    const slab: Platform = {
      x: -w / 2,
      y: 0,
      w,
      coreW: w,
      kind,
      vx: 0,
      ox: -w / 2,
      gone: false,
      used: false,
      used2: false,
      carrot: null,
      star: false,
      puTaken: false,
      ground: false,
      branch: false,
      ...extra,
    }
    drawPlatform(pen, slab, { cameraOffset: 0, worldWidth: 72, warpFx: 0, anomaly: 0, ...scene })
  }

const enemy =
  (kind: EnemyKind, extra: Partial<Enemy> = {}) =>
  ({ ctx, pixel, time }: Pen) => {
    // Three enemies that differ in place and age: at 5 seconds they stand at x = -48, 0 and 48
    // with ages 4.67, 5 and 5.33. Only the right one is hit. `extra` applies to all three and
    // overrides these values.
    const items: Enemy[] = [-1, 0, 1].map((place) => ({
      ...{ kind, orbital: false, x: 48 * place, y: -10, vx: 60 * place, vy: 0, phase: 2 * place },
      ...{ age: time + place / 3, hit: place > 0, repel: 0, seek: null, fuse: 0 },
      ...extra,
    }))
    const draw = pixel ? drawEnemiesPixel : drawEnemiesVector
    draw(ctx, { items }, 0, WORLD_PALETTE, false)
  }

const powerUps = ({ ctx, pixel, time }: Pen) => {
  for (const [at, kind] of ['magnet', 'gun', 'chaos', 'life'].entries()) {
    // Centres at -54, -18, 18 and 54, evenly around the origin. The halo is drawn first, so the
    // icon lies on top of it.
    const x = 36 * at - 54
    drawPickupHalo(ctx, x, -10, time + at, pixel)
    drawPickupIcon(ctx, x, -10, kind, time, false, pixel)
  }
}

const carrots = ({ ctx, pixel }: Pen) => {
  // The height follows x: -13.3, -10 and about -6.6, so the outer carrots stand between whole
  // units.
  for (const x of [-30, 0, 30.7]) (pixel ? drawCarrotPixel : drawCarrotVector)(ctx, x, -10 + x / 9)
}

const reward =
  (kind: CosmicRewardKind) =>
  ({ ctx, pixel, time }: Pen) => {
    // New events for each cell, so that nothing placed in one is left for the next.
    const events = new CosmicEvents()
    events.place(kind, { x: 0, y: 18, w: 0, gone: false })
    drawCosmicEffects(ctx, events, 0, 0, 0, time, false, WORLD_PALETTE, true, 360, pixel)
  }

const things: Readonly<Record<string, (pen: Pen) => void>> = {
  normal: platform('normal'),
  moving: platform('moving', { w: 60, range: 40 }),
  gold: platform('gold'),
  sling: platform('sling'),
  warp: platform('warp'),
  'warp begins': platform('warp', {}, { warpFx: 0.35 }),
  boost: platform('boost'),
  double: platform('double'),
  'double, one jump left': platform('double', { left: 1 }),
  orbit: platform('orbit', { w: 60, oy: -8, rx: 40, ry: 20 }),
  star: platform('normal', { star: true }),
  'widened by 2 cards': platform('moving', { w: 80, coreW: 56, range: 10 }, { anomaly: 2 }),
  'put under the hero': platform('normal', { alt: 0.4 }),
  'there for him': platform('normal', { alt: 1 }),
  'spent gold': platform('gold', { spent: 0.6 }),
  'spent warp': platform('warp', { spent: 0.3 }),
  sniffer: enemy('sniffer'),
  'orbital sniffer': enemy('sniffer', { orbital: true }),
  packet: enemy('packet'),
  satellite: enemy('satellite'),
  noise: enemy('noise'),
  'power-ups': powerUps,
  carrots,
  'magnet ring': ({ ctx, pixel, time }) => drawMagnetRing(ctx, 0, 10, time, 5, pixel),
  'chaos arrows': ({ ctx, pixel, time }) => drawChaosArrows(ctx, 0, 0, time, 5, pixel),
  'rocket to take': reward('fibre'),
  'shield to take': reward('shield'),
}
