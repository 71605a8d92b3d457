/*
 * Paints single enemies on small canvases and examines the pixels, then looks into the sprite
 * cache that the pixel style fills. The first test holds both styles to the same limits for size
 * and opacity. The others concern pixel art: a steady picture in flight, the cache's size and the
 * sprites prepared during a warning.
 */
import { beforeEach, expect, test } from 'vitest'
import { createRecordingCanvas } from '#game/art/paint/recordingCanvas.fixture.ts'
import type { Enemy, EnemyKind } from '#game/world/sim/obstacleWaves.ts'
import { drawEnemiesPixel, drawEnemiesVector, ENEMY_SPRITES, enemySprite } from './enemies.ts'
import { WORLD_PALETTE } from './worldPalette.ts'

const kinds: EnemyKind[] = ['sniffer', 'packet', 'noise', 'satellite']

function enemy(kind: EnemyKind, extra: Partial<Enemy> = {}): Enemy {
  const flight = { x: 0, y: 0, vx: 40, vy: 0, age: 1, phase: 1 }
  return { kind, orbital: false, ...flight, hit: false, repel: 0, seek: null, fuse: 0, ...extra }
}

// The cache belongs to the module and outlives a test, so sprites from an earlier one would spoil
// the counts.
beforeEach(() => ENEMY_SPRITES.clear())

test('draws every enemy within 40 units, ghosts fainter, and leaves the canvas state unchanged', () => {
  const faults: unknown[] = []
  for (const draw of [drawEnemiesVector, drawEnemiesPixel]) {
    for (const kind of kinds) {
      const opacities = [false, true].map((hit) => {
        const canvas = createRecordingCanvas(120, 120)
        // The ghost sniffer is also the orbital one, so that this look gets drawn too.
        const orbital = kind === 'sniffer' && hit
        draw(canvas.ctx, { items: [enemy(kind, { hit, orbital })] }, 5, WORLD_PALETTE, false)
        const { left, top, right, bottom } = canvas.paintedBox()!
        // Positions count from the middle of the canvas. The vertical ones lose the offset of 5
        // passed to `draw`, and one pixel of tolerance is added to the 40 units.
        const isNear = Math.min(left, top - 5) >= -41 && Math.max(right, bottom - 5) <= 41
        const unrestoredSettings = Object.keys(canvas.unrestoredSettings())
        if (!isNear || unrestoredSettings.length > 0 || canvas.brokenCalls().length > 0) {
          faults.push([draw.name, kind, hit, unrestoredSettings, left, top, right, bottom])
        }
        // Every fourth byte is an alpha value, so this is the strongest opacity among 16 pixels
        // near the enemy's middle.
        return Math.max(...canvas.ctx.getImageData(58, 62, 4, 4).data.filter((_, at) => at % 4 === 3))
      })
      expect([draw.name, kind, opacities[0], opacities[1]! < 200]).toEqual([draw.name, kind, 255, true])
    }
  }
  expect(faults).toEqual([])
})

test('a flying parcel looks the same everywhere on a small canvas', () => {
  const pictures = new Set<string>()
  for (let frame = 0; frame < 60; frame += 1) {
    const { ctx, paintedBox } = createRecordingCanvas(100, 100)
    // At this scale the parcel moves about 0.42 pixels per frame, so its exact position keeps
    // falling between pixels.
    ctx.scale(0.464, 0.464)
    const parcel = enemy('packet', { x: 0.9 * frame - 27, age: frame / 30, phase: 2 })
    drawEnemiesPixel(ctx, { items: [parcel] }, 0, WORLD_PALETTE, false)
    const { left, top, right, bottom } = paintedBox()!
    // The box counts from the middle, so 50 turns it into canvas coordinates. The set keeps equal
    // pictures only once.
    pictures.add(String(ctx.getImageData(left + 50, top + 50, right - left, bottom - top).data))
  }
  // There are only two pictures: one with open eyes, and one with closed eyes.
  expect(pictures.size).toBeLessThanOrEqual(2)
})

test('caches 192 looks, and drops the oldest', () => {
  const sprite = (look: number) =>
    enemySprite(
      enemy('packet'),
      { ...WORLD_PALETTE, accent: `#0000${look.toString(16).padStart(2, '0')}` },
      true,
    )
  const first = sprite(0)
  for (let look = 1; look < 192; look += 1) sprite(look)
  // At scale 1 a sprite measures twice the reach of 40 units.
  expect([sprite(0) === first, first?.width]).toEqual([true, 80])
  // The first sprite was looked up just before, yet it is the one to go: age counts from painting,
  // not from last use.
  sprite(192)
  expect([ENEMY_SPRITES.size, sprite(0) === first]).toEqual([192, false])
})

test("paints the next wave's sprites while the wave is announced, one per frame", () => {
  const { ctx } = createRecordingCanvas(100, 100)
  const looks = new Set<string>()
  for (let frame = 0; frame < 30; frame += 1) {
    const waves = { items: [], wavePhase: 'warning' as const, waveLeft: 3.5 - frame / 60 }
    drawEnemiesPixel(ctx, waves, 0, WORLD_PALETTE, false)
    // Compares with the looks known before this frame, so two sprites painted in one frame would
    // fail.
    expect(ENEMY_SPRITES.size - looks.size).toBeLessThanOrEqual(1)
    for (const look of ENEMY_SPRITES.keys()) looks.add(look)
  }
  // Cuts the keys down to the kind, as speed and animation add many variants. Sniffers keep a
  // second part, because they are prepared in two forms.
  const seen = new Set(
    [...looks].map((look) =>
      look
        .split('|')
        .slice(0, look.startsWith('sniffer') ? 2 : 1)
        .join(' '),
    ),
  )
  expect([...seen].sort()).toEqual(['noise', 'packet', 'satellite', 'sniffer false', 'sniffer true'])
})
