import { afterEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { areSetsLoaded } from '#game/art/sets/loadedSets.ts'
import { currentSkin, setCurrentSkin } from '#game/model/catalog/skins.ts'
import { currentFurId, setCurrentFur } from '#game/model/furs/currentFur.ts'
import { setFxMode } from '#game/model/settings/graphics.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { markTestRunning } from '#shell/testRunning.ts'
import { type AvatarLook, drawAvatar } from './drawAvatar.ts'
import { animate } from './runAvatar.ts'
import { scheduleStillRender } from './stillRenders.ts'

afterEach(() => {
  setCurrentSkin(null)
  setCurrentFur(null)
  localStorage.clear()
  vi.restoreAllMocks()
})

const look: AvatarLook = {
  size: 40,
  pixel: true,
  skin: 'r_imperial',
  fur: null,
  accessory: null,
  trail: null,
  relics: [],
  framed: false,
}

test('borrows the look of the page only while it draws, even when drawing fails', () => {
  setCurrentSkin('celestial')
  setCurrentFur('fur_sky')
  const ctx = document.createElement('canvas').getContext('2d')!
  drawAvatar(ctx, look, 0)
  const worn = () => [currentSkin()?.id, currentFurId()]
  expect(worn()).toEqual(['celestial', 'fur_sky'])
  vi.spyOn(ctx, 'scale').mockImplementation(() => {
    expect(worn()).toEqual(['r_imperial', null])
    throw new Error('lost context')
  })
  expect(() => drawAvatar(ctx, look, 0)).toThrow('lost context')
  expect(worn()).toEqual(['celestial', 'fur_sky'])
})

test('in a small square neither a board nor the ears above a trail are cut off', () => {
  const edges = (change: Partial<AvatarLook>) => {
    const canvas = document.createElement('canvas')
    canvas.width = canvas.height = 80
    const ctx = canvas.getContext('2d', { willReadFrequently: true })!
    drawAvatar(ctx, { ...look, size: 80, pixel: false, skin: null, ...change }, 0)
    return [0, 79].map((row) => ctx.getImageData(0, row, 80, 1).data.some(Boolean))
  }
  expect(edges({ accessory: 'skateboard' })).toEqual([false, false])
  expect(edges({ trail: 'trail_dust' })[0]).toBe(false)
})

test('renders waiting avatars in order, past one that fails or is gone, until a frame is full', async () => {
  const frames: (() => void)[] = []
  let now = 0
  vi.spyOn(performance, 'now').mockImplementation(() => now)
  vi.spyOn(window, 'requestAnimationFrame').mockImplementation((step) => frames.push(() => step(now)))
  vi.spyOn(window, 'cancelAnimationFrame').mockImplementation((frame) => void delete frames[frame - 1])
  const rendered: string[] = []
  const schedule = (name: string, ms: number) =>
    scheduleStillRender(() => {
      rendered.push(name)
      now += ms
    })
  scheduleStillRender(() => {
    throw new Error('one fails')
  })
  const cancel = schedule('gone', 0)
  schedule('quick', 1)
  schedule('slow', 20)
  schedule('next', 1)
  cancel()
  expect(frames).toHaveLength(1)
  expect(frames[0]).toThrow('one fails')
  frames[1]!()
  expect(rendered).toEqual(['quick', 'slow'])
  frames[2]!()
  expect([rendered, frames.length]).toEqual([['quick', 'slow', 'next'], 3])

  schedule('taken back', 0)()
  schedule('later', 0)
  expect(Object.keys(frames)).toEqual(['0', '1', '2', '4'])
  frames[4]!()
})

test.each([0, 20])('draws again and again, at the most every %i ms', async (intervalMs) => {
  const draw = vi.fn()
  const canvas = document.createElement('canvas')
  document.body.append(canvas)
  const stop = animate(canvas, draw, intervalMs)
  await expect.poll(() => draw.mock.calls.length).toBeGreaterThan(2)
  stop()
  canvas.remove()
})

test('shows a sketch while a speed test runs, then the hero in the style that is asked for', async () => {
  const testIsOver = markTestRunning()
  setFxMode('pixel')
  const screen = await render(<ZorboAvatar size={100} skin="celestial" />)
  const shown = () => screen.container.firstElementChild!
  await new Promise((resolve) => setTimeout(resolve, 200))
  expect(shown().tagName).toBe('svg')
  testIsOver()
  await expect.poll(() => shown().tagName).toBe('CANVAS')
  expect((shown() as HTMLCanvasElement).width).toBe(47)
  await screen.rerender(<ZorboAvatar size={100} skin="celestial" style={null} />)
  expect((shown() as HTMLCanvasElement).width).toBe(100 * Math.min(3, devicePixelRatio))
  const isPainted = () =>
    (shown() as HTMLCanvasElement).getContext('2d')!.getImageData(0, 0, 100, 100).data.some(Boolean)
  await expect.poll(isPainted).toBe(true)
})

test('waits for the drawings of the sets before it shows the pieces of one', async () => {
  expect(areSetsLoaded()).toBe(false)
  const screen = await render(<ZorboAvatar size={100} accessory="z_leo" style={null} />)
  const hasCrown = () => {
    const canvas = screen.container.querySelector('canvas')
    if (!canvas) return false
    const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height)
    return data.some(
      (red, at) => at % 4 === 0 && red === 0xff && data[at + 1] === 0xbe && data[at + 2] === 0x48,
    )
  }
  await expect.poll(hasCrown).toBe(true)
})
