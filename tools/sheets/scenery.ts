import { applyRetroFilter } from '#game/kit/retroFilter.ts'
import { setFarmSeasons } from '#game/model/farm/seasons.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
import { liftTo, seededRandom, withRandom } from '#game/world/sim/playedRun.fixture.ts'
import type { Platform, PlatformKind, PresentationPose } from '#game/world/sim/types.ts'
import type { DescribeSheet, SheetColumn } from './sheet.ts'

/**
 * The world at every band of the climb and between two of them, as the game draws it: rows are altitudes, columns both
 * styles by day and by night. Pixel art has a canvas as small as the game's.
 *
 *   --width=360 --height=640   the world's size in units; 577 by 360 is a wide screen
 *   --time=5,9.5               the moments, in seconds
 *   --season=natal,carnaval    the farm's decor
 *   --lobby=2.6                looks as closely as the lobby does
 *   --crowd=no                 without platforms, enemies and what else is there
 */
const describe: DescribeSheet = (rows, options) => {
  const size = { width: Number(options.width ?? 360), height: Number(options.height ?? 640) }
  if (options.season !== undefined) setFarmSeasons(options.season.split(','))
  const column = (time: number, pixel: boolean, night: boolean): SheetColumn => ({
    ...size,
    title: `${pixel ? 'pixel' : 'vector'} ${night ? 'night' : 'day'} ${time} s`,
    scale: pixel ? 167 / 360 : 1,
    ...(pixel && { magnified: 2 }),
    background: '#000000',
    draw: (ctx, row) => {
      const world = worldAt(Number.parseInt(row, 10), size.width, options.crowd !== 'no')
      world.pixel = pixel
      const zoom = Number(options.lobby ?? 0)
      const pose: PresentationPose = zoom ? { zoom, time, cameraY: (size.height * -0.2) / zoom } : { time }
      const { canvas } = ctx
      world.draw(ctx, canvas.width, canvas.height, night, false, pose)
      ctx.setTransform(1, 0, 0, 1, 0, 0)
      if (pixel) applyRetroFilter(ctx, canvas.width, canvas.height)
    },
  })
  return {
    rows: rows.length > 0 ? rows : climb,
    columns: (options.time ?? '5')
      .split(',')
      .flatMap((time) =>
        [false, true].flatMap((pixel) => [false, true].map((night) => column(Number(time), pixel, night))),
      ),
  }
}
export default describe

const climb = [
  '0 farm',
  '25 farm sinks',
  '80 farm',
  '150 farm fades',
  '250 woods',
  '500 mountains',
  '900 sky',
  '1400 sky > stars',
  '1900 planet below',
  '2700 near space',
  '3600 > purple planet',
  '4300 glow orbs',
  '5050 aurora',
  '5700 aurora > galaxy',
  '6450 galaxy',
  '7200 galaxy > grid',
  '7950 grid',
  '8700 grid > constellation',
  '9450 constellation',
  '10200 constellation > starburst',
  '11000 starburst',
  '11800 starburst > spirals',
  '12550 spirals',
  '13300 spirals > black hole',
  '14050 black hole',
  '14800 black hole > towers',
  '15550 towers',
  '16300 towers > pairs',
  '17050 pairs',
  '17800 pairs > ships',
  '18550 ships',
  '19300 ships > rainbow',
  '20050 rainbow',
  '20800 rainbow > network',
  '21550 network',
  '22300 network > ringed planet',
  '23050 ringed planet',
  '23800 ringed planet > pulse',
  '24550 pulse',
  '25300 pulse > lattice',
  '26500 lattice',
]

const kinds: readonly PlatformKind[] = [
  'normal',
  'moving',
  'gold',
  'sling',
  'double',
  'boost',
  'orbit',
  'warp',
]

/** The hero on a platform at this altitude, and a little of everything above him. */
function worldAt(altitude: number, width: number, crowded: boolean): GameWorld {
  return withRandom(seededRandom(7), () => {
    const world = new GameWorld()
    world.setWorldWidth(width)
    world.accessory = 'jetpack'
    if (altitude > 0) liftTo(world, altitude)
    world.vy = -100
    const ground = world.plats.filter((platform) => platform.ground)
    const first = world.mk(width / 2 - 40, world.by, 80, 'normal')
    world.plats = altitude > 0 ? [...ground, first] : ground
    if (!crowded) return world
    kinds.forEach((kind, at) => {
      const x = width * [0.55, 0.12, 0.62, 0.2, 0.7, 0.1, 0.5, 0.3][at]!
      world.plats.push(Object.assign(world.mk(x, world.by - 45 * (at + 1), 72, kind), extras[at]))
    })
    const enemies = ['sniffer', 'packet', 'noise', 'satellite'] as const
    enemies.forEach((kind, at) => {
      world.obstacles.items.push({
        kind,
        orbital: false,
        x: width * [0.85, 0.45, 0.15, 0.8][at]!,
        y: world.by - 70 - 85 * at,
        vx: 30,
        vy: 0,
        age: 1 + at,
        phase: at,
        hit: false,
        repel: 0,
        seek: null,
        fuse: 0,
      })
    })
    return world
  })
}

const extras: readonly Partial<Platform>[] = [
  { carrot: { dx: 0, taken: false, n: 5 } },
  { star: true },
  { carrot: { dx: 0, taken: false, gem: 'ruby' } },
  { pu: 'magnet' },
  { star: true },
  { pu: 'gun' },
  { carrot: { dx: 0, taken: false, gem: 'diamond' } },
  { pu: 'life' },
]
