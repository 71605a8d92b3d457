import { expect, test } from 'vitest'
import { sparklinePath } from './sparklinePath.ts'

test.each([
  [[10, 20, 15], 'M0.0,35.0 L150.0,3.0 L300.0,19.0', 20],
  [[10, Number.NaN, 20], 'M0.0,35.0 L300.0,3.0', 20],
  [[0, 0], 'M0.0,67.0 L300.0,67.0', 0],
  [
    [
      { t: 0, v: 1 },
      { t: 1, v: 1 },
      { t: 4, v: 1 },
    ],
    'M0.0,3.0 L75.0,3.0 L300.0,3.0',
    1,
  ],
])('%j is drawn as %s', (data, line, largest) => {
  const drawing = sparklinePath(data)
  expect(drawing).toMatchObject({ line, largest })
  expect(drawing?.area).toBe(`${line} L300,70 L0,70 Z`)
})

test('a single point makes no chart', () => {
  expect(sparklinePath([5, Number.NaN])).toBeNull()
})
