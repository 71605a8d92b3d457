/*
 * Checks the sky's colour table against the zones of scenery, and the parallax and zoom helpers
 * that place things in the view. Expected positions follow from the helpers' factors, so changing
 * a band or a factor means recalculating them.
 */
import { expect, test } from 'vitest'
import { cameraOffsetAt, drawWrapped, landmarkY, parallaxWrap } from '#game/world/draw/parallax.ts'
import { visibleBand } from '#game/world/draw/view.ts'
import { SKY_STOPS, skyColours } from './sky.ts'
import { spaceZones } from './spaceZones.ts'

test("keeps the sky's colours throughout a band, and blends them at its end", () => {
  const day = (altitude: number) => skyColours(altitude, false).join(' ')
  expect([day(-5), day(0), day(99)]).toEqual(Array(3).fill('rgb(227,245,230) rgb(246,251,239)'))
  expect([day(800), day(1300)]).toEqual(Array(2).fill('rgb(143,200,238) rgb(228,242,251)'))
  // The colours change gradually between altitudes 1300 and 1500; 1350 is a quarter of the way.
  expect(day(1350)).toBe('rgb(114,159,200) rgb(190,201,223)')
  // The last stop has no successor, so its colours hold at any higher altitude.
  expect([day(25_500), day(90_000)]).toEqual(Array(2).fill('rgb(26,20,4) rgb(0,0,0)'))
  expect(skyColours(0, true)).toEqual(['rgb(15,42,36)', 'rgb(22,38,31)'])
})

test('every band of the sky beyond near space has its own scenery', () => {
  // Tests the midpoint between neighbouring stops. The last band has no end, so twice its start
  // stands in, giving 38,250.
  const places = SKY_STOPS.filter(([from]) => from > 4000).map(([from], at, bands) => {
    const middle = (from + (bands[at + 1]?.[0] ?? 2 * from)) / 2
    return spaceZones.filter((zone) => zone.from <= middle && middle <= zone.to)
  })
  expect(places.filter((found) => found.length !== 1)).toEqual([])
  // Also fails if a zone matches no band, or if the zones are out of order.
  expect(places.flat()).toEqual(spaceZones)
})

test('landmarks reach their place in the middle of their band, and come around again', () => {
  const galaxy = { altitude: 6450, place: 0.35, factor: 0.04, above: 200, below: 300 }
  for (const height of [450, 800]) {
    const at = (altitude: number) => landmarkY(galaxy, cameraOffsetAt(altitude, height), height)
    expect(at(6450)).toBeCloseTo(0.35 * height)
    // 100 altitude units move the camera by 1000, and the landmark by 0.04 of that.
    expect(at(6550) - at(6450)).toBeCloseTo(0.04 * 1000)
    // One full cycle is the view plus the 200 above and 300 below it.
    expect(at(6450 + (height + 500) / 0.4)).toBeCloseTo(0.35 * height)
  }
  // 10 - 50 = -40, which wraps to 20.
  expect(parallaxWrap(10, -100, 0.5, 30)).toBe(20)
  const places: number[] = []
  for (const place of [5, 50, 95]) drawWrapped(place, 10, 100, (drawn) => places.push(drawn))
  // Places within 10 of an edge are drawn again one view height away: 5 also at 105, and 95 also
  // at -5.
  expect(places).toEqual([5, 105, 50, 95, -5])
})

test('returns the part of the view that is visible when zoomed in', () => {
  expect(visibleBand(600, 1)).toEqual({ top: -0, bottom: 600 })
  const { top, bottom } = visibleBand(1000, 2.6)
  expect([Math.round(top), Math.round(bottom)]).toEqual([382, 766])
})
