import { applyRetroFilter } from '#game/kit/retroFilter.ts'
import { setFarmSeasons } from '#game/model/farm/seasons.ts'
import type { PresentationPose } from '#game/world/sim/types.ts'
import { worldAt } from './sampleWorld.ts'
import type { DescribeSheet, SheetColumn } from './sheet.ts'

/**
 * The world as the game draws it, in each band of the climb and between bands. Rows are altitudes. The columns show
 * both styles, by day and by night. Pixel art is drawn at the game's resolution.
 *
 *   --width=360 --height=640   the world's size in units; 577 by 360 is a wide screen
 *   --time=5,9.5               animation times to draw, in seconds
 *   --season=natal,carnaval    the farm's decor
 *   --lobby=2.6                zooms in like the lobby
 *   --crowd=no                 without platforms, enemies and other objects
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
      const pose: PresentationPose = zoom
        ? { zoom, time, cameraY: (size.height * -0.2) / zoom }
        : { time, progress: 1 }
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
