/*
 * Checks that the relic tables match `relicTable` and that hues wrap around.
 */
import { expect, test } from 'vitest'
import { relicTable } from '#game/model/wallet/relics.ts'
import { gemHueColor, RELIC_ORBITS, relicIcons } from './relicLook.ts'

test('gives every relic an icon and an orbit', () => {
  expect(relicTable.map(({ id }) => relicIcons.get(id))).toEqual([
    ...['ruby', 'emerald', 'diamond'],
    ...['gold', 'prism', 'heart'],
  ])
  // Compares the order too, so orbits must be listed in the order of `relicTable`.
  expect([...RELIC_ORBITS.keys()]).toEqual(relicTable.map(({ id }) => id))
})

test('accepts hues below 0 and above 360 degrees', () => {
  // -90 + 360 = 270, and 480 - 360 = 120.
  expect([-90, 30, 480].map((hue) => gemHueColor(hue, 60))).toEqual([
    'hsl(270, 95%, 60%)',
    'hsl(30, 95%, 60%)',
    'hsl(120, 95%, 60%)',
  ])
})
