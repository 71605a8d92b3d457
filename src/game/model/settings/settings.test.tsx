/*
 * Exercises the graphics and vibration settings through real local storage. One table puts raw
 * texts under the keys and reads every setting back; the last test goes through the setters and
 * records the events they dispatch, first with working storage and then with storage that throws.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import {
  fxEvent,
  getFxLevels,
  getFxMode,
  getScreenColor,
  getScreenFx,
  screenFxEvent,
  setFxLevels,
  setFxMode,
  setScreenColor,
  setScreenFx,
} from './graphics.ts'
import { getVibration, setVibration } from './vibration.ts'

beforeEach(() => localStorage.clear())
afterEach(() => vi.restoreAllMocks())

const [fx, screenFx, screenColor, levels, vibe] = [
  'zorboclimb.fx.v1',
  'zorboclimb.screenfx.v1',
  'zorboclimb.screencolor.v1',
  'zorboclimb.fxlevels.v1',
  'zorboclimb.vibe',
]

const readAll = () => [getFxMode(), getScreenFx(), getScreenColor(), getFxLevels(), getVibration()]
const defaults = ['off', 'none', 'cores', { crt: 100, prisma: 70 }, true]

// Levels are rounded, then limited to 10–100: 5.4 becomes 5, then 10, and "55.5" becomes 56. A
// null counts as 0 and so gives 10, while a missing level or an object gives the default. A stored
// colour mode wins over the old `cinza` screen effect.
test.each([
  [{}, defaults],
  [{ [fx]: 'CRT', [screenFx]: 'Prisma', [screenColor]: 'grey', [levels]: '7', [vibe]: '' }, defaults],
  [{ [fx]: 'vcrt', [screenFx]: 'cinza', [vibe]: '0' }, ['vcrt', 'none', 'cinza', defaults[3], false]],
  [{ [screenFx]: 'cinza', [screenColor]: 'cores' }, defaults],
  [{ [levels]: '{"crt":5.4,"prisma":250}' }, ['off', 'none', 'cores', { crt: 10, prisma: 100 }, true]],
  [{ [levels]: '{"crt":null}' }, ['off', 'none', 'cores', { crt: 10, prisma: 70 }, true]],
  [
    { [levels]: '{"crt":"55.5","prisma":{"valueOf":1}}' },
    ['off', 'none', 'cores', { crt: 56, prisma: 70 }, true],
  ],
])('reads %j', (stored, settings) => {
  for (const [key, text] of Object.entries(stored)) localStorage.setItem(key, text)
  expect(readAll()).toEqual(settings)
})

test('announces a change once it is stored, and nothing if storage refuses it', () => {
  const events: string[] = []
  // Reads the settings while the event is being handled, which proves that the new value is stored
  // before listeners run.
  const listen = (event: Event) => events.push(`${event.type} ${getFxMode()} ${getScreenFx()}`)
  window.addEventListener(fxEvent, listen)
  window.addEventListener(screenFxEvent, listen)
  const change = () => {
    setFxMode('crt')
    setScreenFx('prisma')
    setScreenColor('cinza')
    setFxLevels({ crt: 3, prisma: 44.6 })
    setVibration(false)
  }
  change()
  expect(readAll()).toEqual(['crt', 'prisma', 'cinza', { crt: 10, prisma: 45 }, false])
  expect(events).toEqual([
    'zorbofx crt none',
    'zorboscreenfx crt prisma',
    'zorboscreenfx crt prisma',
    'zorboscreenfx crt prisma',
  ])

  // Clears the first round's values, so that the defaults read below show that nothing was
  // written. The listeners stay attached, so the count of 4 would grow if a refused change were
  // announced.
  localStorage.clear()
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('quota')
  })
  change()
  expect(events).toHaveLength(4)
  expect(readAll()).toEqual(defaults)
  window.removeEventListener(fxEvent, listen)
  window.removeEventListener(screenFxEvent, listen)
})
