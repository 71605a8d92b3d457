import { expect, test } from 'vitest'
import { placePanel } from './placePanel.ts'

const window = { width: 400, height: 800 }
const place = (top: number, right: number, height: number) =>
  placePanel({ top, bottom: top + 44, right }, { width: 300, height }, window)

test('stays beside its button and inside the window', () => {
  expect(place(8, 390, 500)).toEqual({ left: 90, top: 58 })
  expect(place(8, 399, 500).left).toBe(92)
  expect(place(8, 100, 500).left).toBe(8)
  // The first panel only fits above its button. The other two fit neither above nor below it.
  expect(place(600, 390, 500).top).toBe(94)
  expect(place(300, 390, 600).top).toBe(8)
  expect(place(8, 390, 790).top).toBe(8)
  // The panel stays inside the window, even if its button is scrolled out of view.
  expect([place(-400, 390, 500).top, place(900, 390, 500).top]).toEqual([8, 292])
})
