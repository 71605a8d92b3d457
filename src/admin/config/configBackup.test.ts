import { expect, test } from 'vitest'
import type { LiveConfig } from '#game/model/live/state.ts'
import { maxBackupLength, parseConfigBackup } from './configBackup.ts'

const sprite = (w: number, h: number, more: object = {}) => ({
  ...{ w, h, palette: ['#Ff0000'], data: '0'.repeat(w * h) },
  ...more,
})
const element = (more: object = {}) => ({
  ...{ id: 'custom_1', name: 'Inimigo', kind: 'enemy', enabled: true, template: 'drop' },
  ...{ minAltitude: 0, maxAltitude: 10, interval: 1, speed: 1, amplitude: 0, width: 30, value: 0 },
  ...{ power: '', drawback: 0, shapes: [{ kind: 'rect', x: 0, y: 0, w: 1, h: 1, fill: 'red' }], ...more },
})
const card = (more: object) => ({
  ...{ id: 'c_1', enabled: true, cat: 'loot', max: 1, good: { power: 'jump', pct: 5 } },
  ...{ iconFrom: 'bag', name: { pt: 'a' }, desc: {}, ...more },
})
const file = (data: object, more: object = {}) => ({
  format: 'zorbo-adm-config',
  version: 1,
  exportedAt: '2026-12-23T10:00:00.000Z',
  channels: [{ key: 'live', data }],
  ...more,
})
const built = (builder: object) => file({ builder })
const channels = (...keys: string[]) => file({}, { channels: keys.map((key) => ({ key, data: {} })) })
const read = (backup: object) => parseConfigBackup(JSON.stringify(backup))

/** Returns a backup whose most deeply nested value is at `level`. */
const nested = (level: number): object => {
  let value: unknown = 1
  // `deep` is at level 7, and each array around the value adds a level.
  for (let at = 7; at < level; at += 1) value = [value]
  return built({ elements: [element({ deep: value })] })
}

test('reads a complete configuration without losing anything', () => {
  const data = {
    ...{
      tabs: { relics: false },
      seasons: { natal: true },
      items: { cap: { off: true, cost: { star: 1 } } },
    },
    ...{ daily: { on: true, days: [{ coins: 5 }], rotation: ['cap'], duplicate: {} } },
    ...{ howto: { edit: { a: { off: true } }, extra: [{ adv: true, title: {}, text: { es: 'x' } }] } },
    notice: { on: true, text: { pt: 'Oi' }, until: '2027-01-01T00:00:00Z' },
    builder: {
      sprites: { default: sprite(128, 128, { back: sprite(2, 2), frames: [sprite(1, 1)], fps: 60 }) },
      elements: [element({ animation: { preset: 'spin', duration: 1, strength: 0 }, ours: 1 })],
      customCards: [card({ bad: { power: 'fall', pct: 50 } })],
      farmEvents: [{ id: 'f', name: 'Festa', endsAt: '2027-01-01T00:00:00Z', colors: { sky: '#fff' } }],
    },
  } satisfies LiveConfig | object
  expect(read(file(data)).channels).toEqual([{ key: 'live', data }])
  expect(read(channels('live', 'live:google_play')).channels).toHaveLength(2)
})

test.each<[string, object, string | RegExp]>([
  ['too many levels of nesting', nested(33), 'Arquivo muito complexo.'],
  [
    'a property name with a special meaning in JavaScript',
    built({ skins: { constructor: {} } }),
    'Campo inválido no arquivo.',
  ],
  ['a duplicate channel', channels('live', 'live'), 'Canais repetidos.'],
  [
    'a drawing with too few cells',
    built({ sprites: { a: sprite(2, 2, { back: sprite(2, 2, { data: '000' }) }) } }),
    /Desenho incompleto/,
  ],
  ['a drawing that is too wide', built({ sprites: { a: sprite(129, 1) } }), /w/],
  ['an unknown property', file({ extra: 1 }), /extra/],
  [
    'a card effect above the limit',
    built({ customCards: [card({ good: { power: 'jump', pct: 51 } })] }),
    /pct/,
  ],
  ['a card with half a level', built({ customCards: [card({ max: 2.5 })] }), /max/],
  [
    'a shape without a width',
    built({ elements: [element({ shapes: [{ kind: 'rect', x: 0, y: 0, w: 0, h: 1, fill: '' }] })] }),
    /w/,
  ],
  ['too many elements', built({ elements: Array(1001).fill(element()) }), /elements/],
  ['a later version', file({}, { version: 2 }), /version/],
  ['a version in quotes', file({}, { version: '1' }), /version/],
  ['no channel', channels(), /channels/],
  ['21 channels', channels(...Array.from({ length: 21 }, (_, at) => `live:c${at}`)), /channels/],
  ...['live:', 'live:Web', 'live:a-b', 'live:a:b', 'other'].map((key): [string, object, RegExp] => [
    `the channel ${key}`,
    channels(key),
    /key/,
  ]),
])('refuses %s', (_, backup, message) => {
  expect(() => read(backup)).toThrow(message)
})

test('accepts a file that just fits the limits', () => {
  expect(() => read(nested(32))).not.toThrow()
  expect(() => read(built({ elements: Array(1000).fill(element()) }))).not.toThrow()
  const text = JSON.stringify(file({}))
  expect(() => parseConfigBackup(text.padEnd(maxBackupLength))).not.toThrow()
  expect(() => parseConfigBackup(text.padEnd(maxBackupLength + 1))).toThrow('Arquivo maior que 8 MB.')
})
