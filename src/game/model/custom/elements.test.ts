/*
 * Tests how raw builder content becomes elements that the game can use. Most cases start from
 * `newContentEntry`, damage some fields and compare the result of `normalizeCustomContent`; the
 * last one goes through `loadCustomContent`, which replaces the shared list `customElements`.
 */
import { expect, test } from 'vitest'
import { encodeSprite } from '#game/model/sprites/pixelSprite.ts'
import {
  contentKinds,
  contentTemplates,
  customElements,
  defaultFur,
  loadCustomContent,
  newContentEntry,
  normalizeCustomContent,
} from './elements.ts'

const enemy = (changes = {}) => ({ ...newContentEntry('enemy', 'custom_1'), ...changes })

test('does not change a new element of any kind', () => {
  for (const kind of contentKinds) {
    const entry = newContentEntry(kind, 'x')
    // Compares a subset, because normalizing also adds fields that a new entry lacks, such as
    // `price` and `forSale`.
    expect(normalizeCustomContent(entry)).toMatchObject(entry)
  }
  expect(newContentEntry('fur', 'x')).toMatchObject({ name: 'Novo pelagem', fur: defaultFur })
})

test('clamps every field to its limits and keeps the others', () => {
  const element = normalizeCustomContent(
    enemy({
      name: 'x'.repeat(99),
      template: 'carrot',
      minAltitude: 300,
      maxAltitude: 200,
      interval: 0,
      speed: '80',
      amplitude: Number.NaN,
      width: 900,
      tier: 'toString',
      fur: defaultFur,
      note: 'kept',
    }),
  )
  // The lower limit of `maxAltitude` is `minAltitude`, so 200 rises to 300. Values that aren't
  // usable numbers, the string '80' and NaN, give the defaults 60 and 40, while numbers out of
  // range move to the nearest limit. The fur goes because the kind is 'enemy'.
  expect(element).toMatchObject({
    name: 'x'.repeat(80),
    template: contentTemplates.enemy[0],
    minAltitude: 300,
    maxAltitude: 300,
    interval: 0.5,
    speed: 60,
    amplitude: 40,
    width: 150,
    forSale: false,
    price: 500,
    tier: 'basic',
    fur: undefined,
    note: 'kept',
  })
})

test('reads the colours of a fur one by one, and a gradient of two to four', () => {
  const fur = (value: unknown) => normalizeCustomContent({ ...newContentEntry('fur', 'x'), fur: value }).fur
  expect(fur({ L: '#ABCDEF', T: 'red', grad: ['#000000'] })).toEqual({ ...defaultFur, L: '#ABCDEF' })
  // The invalid 'x' is filtered out before the cut to four, so it doesn't take up a place.
  const five = ['#000001', '#000002', 'x', '#000003', '#000004', '#000005']
  expect(fur({ grad: five })?.grad).toEqual(['#000001', '#000002', '#000003', '#000004'])
})

test('drops the frames and shapes that cannot be drawn', () => {
  // A frame has 34 × 50 = 1700 pixels with one character of data each, so dropping a single
  // character makes it invalid.
  const frame = encodeSprite(Array(1700).fill('#ff0000'))
  const short = { ...frame, data: frame.data.slice(1) }
  const named = { ...frame, palette: ['red'] }
  const { animation, shapes } = normalizeCustomContent(
    enemy({
      animation: { preset: 'dance', duration: 99, frames: [short, named, ...Array(11).fill(frame)] },
      shapes: [
        { kind: 'rect', fill: 'red' },
        { kind: 'star', fill: '#ff0000' },
        { kind: 'path', fill: '#ff0000', x: 99, points: [{ x: -5, y: 60, z: 1 }], closed: true },
      ],
    }),
  )
  // The list is cut to 12 frames before the invalid ones are removed: of the 13 given, 12 are
  // looked at and 2 of those fail, which leaves 10.
  expect(animation).toEqual({ preset: 'none', duration: 20, strength: 3, frames: Array(10).fill(frame) })
  // Points are rebuilt from `x` and `y`, so `z` disappears, whereas the shape's own extra fields,
  // here `closed`, are kept.
  expect(shapes).toEqual([
    {
      kind: 'path',
      fill: '#ff0000',
      x: 34,
      y: 0,
      w: 10,
      h: 10,
      stroke: 1,
      points: [{ x: 0, y: 50 }],
      closed: true,
    },
  ])
})

test('loads up to 20 enabled enemies and collectibles, and leaves out what it cannot read', () => {
  const good = Array.from({ length: 25 }, (_, i) => enemy({ id: `custom_${i}` }))
  loadCustomContent([
    null,
    enemy({ enabled: false }),
    newContentEntry('platform', 'x'),
    enemy({ name: 5 }),
    enemy({ shapes: null }),
    enemy({ kind: 'constructor' }),
    ...good,
  ])
  // The limit of 20 applies after the unusable entries are gone, so the six at the front don't
  // reduce the number of good ones.
  expect(customElements.map((element) => element.id)).toEqual(good.slice(0, 20).map((element) => element.id))
  loadCustomContent(null)
  expect(customElements).toEqual([])
})
