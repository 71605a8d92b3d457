/*
 * Checks the table of fur palettes against the holiday sets it draws on, and how the current fur
 * follows that table. The current fur is shared module state, so each test ends by restoring the
 * natural coat.
 */
import { afterEach, expect, test } from 'vitest'
import { HOLIDAY_SETS } from '#game/model/sets/holidays.ts'
import { currentFurBasePalette, currentFurId, setCurrentFur } from './currentFur.ts'
import { FUR_PALETTES } from './palettes.ts'

afterEach(() => setCurrentFur(null))

test('has sparkles and facets only where no pattern replaces them', () => {
  const palettes = [...FUR_PALETTES.values()]
  expect(palettes.filter((palette) => palette.fx && (palette.stars || palette.facet))).toEqual([])
  expect(FUR_PALETTES.get('fur_nebula')?.stars).toBe(true)
  expect(FUR_PALETTES.get('fur_prism')?.facet).toHaveLength(5)
})

test("leaves the sets' palettes unchanged", () => {
  // The table's entry has a pattern that the set's own palette lacks. Adding it to the shared
  // object instead of a copy would show up here.
  const midnight = HOLIDAY_SETS.find((set) => set.id === 'midnight')?.fur
  expect(midnight).toMatchObject({ T: '#221e2c', stars: true })
  expect(midnight).not.toHaveProperty('fx')
  expect(FUR_PALETTES.get('fur_h_midnight')).toMatchObject({ T: '#221e2c', fx: 'velvet' })
})

test('keeps the palette that a fur had when it was put on', () => {
  const id = 'fur_custom_test'
  const before = { ...FUR_PALETTES.get('fur_sky')! }
  FUR_PALETTES.set(id, before)
  setCurrentFur(id)
  // The palette is looked up when the fur is put on and then held, so deleting the entry has no
  // effect until the next `setCurrentFur`.
  FUR_PALETTES.delete(id)
  expect([currentFurId(), currentFurBasePalette()]).toEqual([id, before])
  setCurrentFur(id)
  expect([currentFurId(), currentFurBasePalette()]).toEqual([null, null])
})
