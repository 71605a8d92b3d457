/*
 * Checks the studio's logic by calling its functions directly, without rendering an editor. It
 * covers the comparison of two versions, the queue of farm events, the export and import of
 * elements, and the rules for drawings and shapes. The import tests show two kinds of response: a
 * file that makes no sense as a whole is refused, while single wrong values are corrected or
 * dropped.
 */
import { expect, test } from 'vitest'
import { brasiliaToIso } from '#game/model/calendar/brasiliaTime.ts'
import { newContentEntry } from '#game/model/custom/elements.ts'
import type { BuilderContent } from '#game/model/live/state.ts'
import { encodeSprite } from '#game/model/sprites/pixelSprite.ts'
import { eventStatus, moveEvent } from './colours/farmEvents.ts'
import { animationFrame, elementsBeyondLimits } from './elements/elementArt.ts'
import { elementFile, newElementId, readElementFile } from './elements/elementFiles.ts'
import { shapeIndexAt } from './elements/VectorBoard.tsx'
import { diffBuilderData } from './history/diffBuilderData.ts'

const event = (id: string, endsAt: string) => ({ id, name: id, endsAt, colors: {} })

test('compares versions by their content, not by the order of its properties', () => {
  const sprite = encodeSprite(Array<string>(34 * 50).fill('#ffffff'))
  const before: BuilderContent = {
    sprites: { a: sprite, b: sprite },
    cards: { loot: { L: '#111111', M: '#222222' } },
    farm: { soil: '#333333' },
    farmEvents: [event('x', '1'), event('y', '2')],
    missions: [{ id: 'c_a' }, { id: 'c_b' }],
  }
  // Sprite `a` is an equal copy and the keys have changed places, neither of which may be
  // reported. In `b`, the palette alone differs. The order of the two lists does count, unlike the
  // order of keys.
  const now: BuilderContent = {
    sprites: { b: { ...sprite, palette: ['#000000'] }, a: { ...sprite } },
    cards: { loot: { M: '#222222', L: '#999999' } },
    farm: {},
    farmEvents: [event('y', '2'), event('x', '1')],
    missions: [{ id: 'c_c', text: { pt: 'Suba' } }, { id: 'c_b' }, { id: 'c_a' }],
  }
  expect(diffBuilderData(before, now)).toEqual([
    { area: 'sprites', id: 'b' },
    { area: 'cards', id: 'loot', field: 'L', from: '#111111', to: '#999999' },
    { area: 'farm', id: 'soil', from: '#333333', to: undefined },
    { area: 'farm', id: 'x', field: 'programação' },
    { area: 'farm', id: 'y', field: 'programação' },
    { area: 'missions', id: 'c_c', field: 'Suba' },
    { area: 'missions', id: 'ordem' },
  ])
  // Without an earlier version there is nothing to compare with, so no differences are reported.
  expect(diffBuilderData(null, {})).toEqual([])
})

test('activates the first event in the list that has not ended', () => {
  const now = Date.parse('2026-06-01T12:00Z')
  const events = [
    event('over', '2026-05-01T12:00Z'),
    event('on', '2026-06-02T12:00Z'),
    event('next', '2026-07-01T12:00Z'),
  ]
  // Keeps the part of the status before the first separator, so the test doesn't depend on the
  // details after it.
  const states = (list: readonly ReturnType<typeof event>[]) =>
    list.map((entry) => `${entry.id}: ${eventStatus(entry, list, now).split(' · ')[0]}`)
  expect(states(events)).toEqual(['over: Encerrado', 'on: No ar agora', 'next: Na fila'])
  // Moving the last event up by one puts it before `on`. It now goes live although it ends later,
  // because the position in the list decides, not the date.
  expect(states(moveEvent(events, 2, -1))).toEqual(['over: Encerrado', 'next: No ar agora', 'on: Na fila'])
  expect(moveEvent(events, 0, -1)).toBe(events)
  // Brasília is three hours behind UTC, so 10:00 becomes 13:00. A missing time or a year with five
  // digits gives undefined instead of an error.
  expect([
    brasiliaToIso('2026-06-01T10:00'),
    brasiliaToIso('2026-06-01T'),
    brasiliaToIso('10000-01-01T00:00'),
  ]).toEqual(['2026-06-01T13:00:00.000Z', undefined, undefined])
})

test('an exported element can be imported as a new one', async () => {
  const art = encodeSprite(Array<string>(64 * 64).fill('#123456'), 64, 64)
  const element = {
    ...newContentEntry('enemy', newElementId()),
    name: 'Vespa',
    shapes: [
      { kind: 'path' as const, x: 0, y: 0, w: 1, h: 1, fill: '#ffffff', points: [{ x: 1.23456, y: 2 }] },
    ],
  }
  // The round trip keeps the drawing and its offset, but rounds coordinates to two decimals:
  // 1.23456 comes back as 1.23. The new id keeps the import from colliding with the element it was
  // exported from.
  const back = await readElementFile(elementFile(element, { ...art, ox: 15, oy: 10 }))
  expect(back).toMatchObject({
    name: 'Vespa',
    pixel: { ox: 15, data: art.data },
    shapes: [{ points: [{ x: 1.23 }] }],
  })
  expect(back.id).not.toBe(element.id)
})

test.each<[string, unknown]>([
  ['an unknown kind', { kind: 'boss', name: 'a', shapes: [] }],
  ['no shapes', { kind: 'enemy', name: 'a' }],
  ['a name that is not a string', { kind: 'enemy', name: 5, shapes: [] }],
  [
    'an impossible drawing',
    { kind: 'enemy', name: 'a', shapes: [], pixel: { w: 900, h: 1, palette: [], data: '' } },
  ],
  ['too much content', { kind: 'enemy', name: 'a'.repeat(1_000_000), shapes: [] }],
])('refuses a file with %s', async (_, content) => {
  await expect(readElementFile(new File([JSON.stringify(content)], 'a.json'))).rejects.toThrow()
})

test('corrects the invalid values of an imported element', async () => {
  const content = {
    kind: 'enemy',
    name: 'a',
    shapes: [],
    interval: 0,
    minAltitude: 500,
    maxAltitude: 5,
    speed: 'fast',
    junk: 1,
  }
  const element = await readElementFile(new File([JSON.stringify(content)], 'a.json'))
  // The interval is raised from 0 to 0.5, and the maximum altitude from 5 to the minimum of 500. A
  // speed that isn't a number becomes 60.
  expect(element).toMatchObject({ interval: 0.5, minAltitude: 500, maxAltitude: 500, speed: 60 })
  expect(element).not.toHaveProperty('junk')
})

test('corrects the invalid values of an imported drawing', async () => {
  const symbols = 'abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789'
  const palette = Array.from({ length: 70 }, (_, at) => `#0000${String(at + 10)}`)
  const frame = { w: 34, h: 50, palette, data: symbols.padEnd(34 * 50, '.') }
  // Colour 1 is invalid, so the cells that use its symbol `b` must become empty, and later colours
  // move up by one symbol.
  const sprite = { ...frame, palette: palette.with(1, 'red'), ox: '5', oy: 3, frames: Array(20).fill(frame) }
  const content = {
    ...{ kind: 'enemy', name: 'a', interval: '4', price: 'much', tier: 'odd' },
    shapes: [{ kind: 'rect', fill: '#000000', w: '9', closed: 'yes', points: 5 }, { kind: 'star' }, null],
    pixel: { ...sprite, fps: 1000, back: { ...frame, fps: -1 } },
    animation: { preset: 'frames', duration: 'long', frames: Array(20).fill(frame) },
  }
  const { interval, shapes, pixel, animation } = await readElementFile(
    new File([JSON.stringify(content)], 'a.json'),
  )
  expect([interval, shapes.length, animation?.frames?.length, pixel?.frames?.length]).toEqual([4, 1, 12, 12])
  // The data began with `abcd`. With colour 1 gone, `b` turns into a dot, `c` into `b` and `d`
  // into `c`.
  expect(pixel).toMatchObject({ fps: 60, oy: 3, data: expect.stringMatching(/^a\.bc/) })
  // The 70 colours are cut to 62, one for each symbol, and the invalid one among them is dropped,
  // which leaves 61.
  expect([pixel!.palette.length, pixel!.ox, pixel!.back!.fps]).toEqual([61, undefined, undefined])
})

test("crops a large drawing to the hero's frame for animations", () => {
  const cells = Array<string>(64 * 64).fill('')
  // Column 15, row 10 is the top left corner of the hero's frame, so this cell must come first in
  // the cropped data.
  cells[10 * 64 + 15] = '#123456'
  expect(animationFrame({ ...encodeSprite(cells, 64, 64), ox: 15, oy: 10 })).toMatchObject({
    w: 34,
    h: 50,
    data: expect.stringMatching(/^a\.+$/),
  })
})

test('finds the elements that the game ignores, and the topmost shape', () => {
  const enemies = Array.from({ length: 22 }, (_, at) => newContentEntry('enemy', `e${at}`))
  // The first 20 enemies count, so those with index 20 and 21 are beyond the limit.
  expect([...elementsBeyondLimits(enemies)]).toEqual(['e20', 'e21'])
  const box = { kind: 'rect' as const, x: 5, y: 5, w: 5, h: 5, fill: '#000000' }
  // Later shapes lie on top, so index 1 wins. The box spans 5 to 10 with its edge included: x = 10
  // hits, and x = 11 gives -1.
  expect([shapeIndexAt([box, box], { x: 10, y: 10 }), shapeIndexAt([box], { x: 11, y: 10 })]).toEqual([1, -1])
})
