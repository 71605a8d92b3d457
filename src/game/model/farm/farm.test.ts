/*
 * Checks how operators' colours and timed events combine into the daytime palette, and how the
 * farm's seasons are chosen. The palette and its refresh time are module state, so they are reset
 * after each test, and the order of calls within a test matters.
 */
import { afterEach, expect, test, vi } from 'vitest'
import {
  currentFarmEvent,
  FARM_DAY_DEFAULTS,
  FARM_NIGHT_PALETTE,
  type FarmEvent,
  farmDayPalette,
  farmScenePalette,
  resolveFarmPalette,
  setFarmPalette,
} from './palette.ts'

afterEach(() => {
  vi.useRealTimers()
  setFarmPalette()
})

const now = Date.parse('2026-06-01T12:00:00Z')
const hour = 3_600_000

function event(id: string, endsInMs: number, colors: FarmEvent['colors'] = {}): FarmEvent {
  return { id, name: id, endsAt: new Date(now + endsInMs).toISOString(), colors }
}

test('colours trees and fences like the bushes and the wood', () => {
  expect(resolveFarmPalette()).toEqual(FARM_DAY_DEFAULTS)
  expect(resolveFarmPalette({ bush: '#000001', woodLo: '#000002' })).toEqual({
    ...FARM_DAY_DEFAULTS,
    bush: '#000001',
    treeLeaf: '#000001',
    woodLo: '#000002',
    treeTrunkLo: '#000002',
    fenceLo: '#000002',
  })
  // A derived part's own colour wins over its source: the fence ignores `wood`, but the trunk
  // follows it.
  expect(resolveFarmPalette({ wood: '#000001', fence: '#000002' })).toMatchObject({
    treeTrunk: '#000001',
    fence: '#000002',
  })
})

test('uses the first event of the list that has not ended', () => {
  const activeEventId = (events: FarmEvent[], later = 0) => currentFarmEvent(events, now + later)?.id
  const short = event('short', hour)
  const long = event('long', 48 * hour)
  // An event is over at the exact millisecond of its end.
  expect([
    activeEventId([short, long]),
    activeEventId([short, long], hour),
    activeEventId([short, long], 48 * hour),
  ]).toEqual(['short', 'long', undefined])
  expect(activeEventId([long, short])).toBe('long')
  // An unreadable end time parses to NaN, which is never later than now, so the event is skipped.
  expect(activeEventId([{ ...short, endsAt: 'soon' }, long])).toBe('long')
})

test('recolours the day while an event lasts, never the night or a preview', () => {
  setFarmPalette({ snow: '#111111', soil: '#222222' }, [event('party', 1500, { snow: '#333333' })], now)
  expect(farmDayPalette).toMatchObject({ snow: '#333333', soil: '#222222' })
  const snowAt = (later: number) => farmScenePalette(false, undefined, now + later).snow
  // The event ends at 1500 ms, but colours refresh once per clock second. The call at 1999 ms
  // shares its second with the one at 1499 ms and still gets the event's snow; 2000 ms starts a
  // new second.
  expect([0, 1499, 1999, 2000].map(snowAt)).toEqual(['#333333', '#333333', '#333333', '#111111'])

  expect(farmScenePalette(true, undefined, now)).toBe(FARM_NIGHT_PALETTE)
  // A preview takes precedence over the night and builds on the built-in colours, ignoring the
  // permanent ones.
  expect(farmScenePalette(true, { soil: '#444444' }, now)).toEqual({ ...FARM_DAY_DEFAULTS, soil: '#444444' })
  expect(farmDayPalette.soil).toBe('#222222')
})

test('starts with the decor of the day and takes at most three seasons', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-12T12:00Z') })
  // `decorSeasons` is computed when its module loads, so the clock is set first and a fresh copy
  // is imported.
  vi.resetModules()
  const seasons = await import('./seasons.ts')
  expect(seasons.decorSeasons).toEqual(['halloween', 'criancas', 'primavera'])
  seasons.setFarmSeasons(['verao', 'unheard-of', 'natal', 'pascoa'])
  expect(seasons.decorSeasons).toEqual(['verao', 'unheard-of', 'natal'])
})
