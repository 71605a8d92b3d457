/*
 * Builds a contact sheet of single moments, staged in worlds that start out alike. Each cell gets
 * a new world from `worldAt`, sets its style and `t`, lets the row's entry in `moments` change it,
 * and then draws it. The entries write straight into the world's fields instead of playing up to
 * the moment. The skin and the effects mode are set through functions outside the world, so a new
 * world doesn't renew them; `draw` clears the skin before each moment.
 */
import { applyRetroFilter } from '#game/kit/retroFilter.ts'
import { setCurrentSkin } from '#game/model/catalog/skins.ts'
import { setFxMode } from '#game/model/settings/graphics.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import type { GameWorld } from '#game/world/gameWorld.ts'
import type { WarpTransit } from '#game/world/sim/types.ts'
import { worldAt } from './sampleWorld.ts'
import type { DescribeSheet, SheetColumn } from './sheet.ts'

/** Effects around the hero and texts in front of the world, one per row, in both styles by day and by night. */
const describe: DescribeSheet = (rows) => ({
  rows: rows.length > 0 ? rows : Object.keys(moments),
  columns: [false, true].flatMap((pixel) =>
    [false, true].map(
      (night): SheetColumn => ({
        title: `${pixel ? 'pixel' : 'vector'} ${night ? 'night' : 'day'}`,
        width: 360,
        height: 400,
        scale: pixel ? 167 / 360 : 1,
        ...(pixel && { magnified: 2 }),
        background: '#000000',
        draw(ctx, row) {
          const world = worldAt(600, 360, false)
          // Style and `t` are set before the moment runs, because `wear` reads both: it picks the
          // effects mode by `pixel` and counts the trail's times back from `t`.
          world.pixel = pixel
          world.t = 3.3
          setCurrentSkin(null)
          // A row without an entry leaves the world as it is, so its cells show the plain scene
          // instead of failing.
          moments[row]?.(world)
          const { canvas } = ctx
          world.draw(ctx, canvas.width, canvas.height, night)
          ctx.setTransform(1, 0, 0, 1, 0, 0)
          if (pixel) applyRetroFilter(ctx, canvas.width, canvas.height)
        },
      }),
    ),
  ),
})
export default describe

const moments: Record<string, (world: GameWorld) => void> = {
  'cracked ground': (world) => onGround(world, -40),
  'broken ground'(world) {
    onGround(world, 25)
    // `onGround` has set `t` to 1.4, so this is 1.3, which is 0.3 after the crack's 1.
    world.groundHole = { x: world.bx, t: world.t - 0.1 }
  },
  'trail and relics'(world) {
    wear(world, 'trail_fire', null)
    Object.assign(world, { adventure: true, relics: relicTable.map(({ id }) => id) })
  },
  'music and halo': (world) => wear(world, 'trail_music', 'celestial'),
  'mist and helmet': (world) => wear(world, 'trail_mist', 'r_cosmico'),
  popups(world) {
    const { bx: x, by: y } = world
    world.popups.push(
      { x, y: y - 60, text: 'PERFECT!', t: 1, color: 'iris' },
      { x, y: y - 95, text: '+3 🥕', t: 1, color: '#ffb15c' },
      { x, y: y - 130, text: 'WARP!', t: 0.7, color: '#d946ef' },
      { x, y: y - 165, text: '+5', t: 1, color: '#111111' },
    )
  },
  'warning and record'(world) {
    world.obstacles.wavePhase = 'warning'
    world.recordH = 153
  },
  'fever and immunity'(world) {
    Object.assign(world, { fever: 9, magnetT: 5, chaosT: 5 })
    world.obstacles.immunity = 1
  },
  'seismic wave and wings': (world) =>
    Object.assign(world, { seisFx: 0.3, seisX: world.bx, seisY: world.by, infFlap: 0.3 }),
  // Steps of one radian never repeat an angle, so the 30 particles spread around the centre, 80 to
  // each side and 60 to 89 up and down.
  nova: (world) =>
    Object.assign(world, {
      novaT: 0.9,
      novaX: world.bx,
      novaY: world.by - 15,
      novaParts: Array.from({ length: 30 }, (_, at) => ({
        x: world.bx + 80 * Math.cos(at),
        y: world.by + (60 + at) * Math.sin(at),
        vx: 0,
        vy: 0,
        c: at % 2 ? '#ffd23f' : '#c8a6ff',
      })),
    }),
  'warp begins': (world) => warp(world, 0.5),
  'warp ends': (world) => warp(world, 2.7),
  'shots and sparks'(world) {
    const { bx: x, by: y } = world
    for (let at = 0; at < 6; at += 1) {
      // Six points one radian apart on a circle of radius 60. `tx` and `ty` lie twice as far from
      // its centre: the first shot has x + 60 and x + 120.
      const [dx, dy] = [60 * Math.cos(at), 60 * Math.sin(at)]
      world.shots.push({ x: x + dx, y: y - 90 + dy, tx: x + 2 * dx, ty: y - 90 + 2 * dy, t: 0.1, target: {} })
      world.sparks.push({ x: x + dx / 2, y: y - 90 + dy / 2, vx: 0, vy: 0, t: 0.1 * at, hue: 50 * at })
    }
  },
  'shield, rocket and wind': (world) =>
    Object.assign(world.cosmic, {
      shield: true,
      boost: 2,
      wind: 2,
      banner: 2,
      notice: '500 m · Órbita terrestre',
    }),
}

/** Puts a trail and an outfit on the hero, who rises to the right with the trail behind him. */
function wear(world: GameWorld, trail: string, skin: string | null): void {
  setCurrentSkin(skin)
  setFxMode(world.pixel ? 'pixel' : 'off')
  Object.assign(world, { trail, accessory: null, vy: -300 })
  world.trailPts.length = 0
  for (let at = 0; at < 24; at += 1) {
    // Oldest point first: `age` falls from 24 / 40 = 0.6 to 1 / 40 = 0.025, so the trail starts 54
    // left of `world.bx` and 122 below `world.by` and ends 2.25 left and 4.5 above.
    const age = (24 - at) / 40
    world.trailPts.push({ x: world.bx - 90 * age, y: world.by - 10 + 220 * age, t: world.t - age, n: at })
  }
}

function onGround(world: GameWorld, by: number): void {
  // The reset comes before the assignments, so that the values set here stand. `t` replaces the
  // 3.3 from `draw`.
  world.reset()
  Object.assign(world, { by, t: 1.4, groundCrack: { x: world.bx - 20, t: 1 } })
}

function warp(world: GameWorld, seconds: number): void {
  const { bx: x, by: y } = world
  // `worldAt` puts the hero's platform last when the altitude is above 0, so `at(-1)` finds it
  // here.
  const platform = world.plats.at(-1)!
  const transit: WarpTransit = {
    e: seconds,
    x0: x,
    y0: y,
    x1: x,
    y1: y + 24,
    t: platform,
    c0: y,
    arrived: true,
  }
  Object.assign(world, { warpS: transit, warpFx: 0.3 })
}
