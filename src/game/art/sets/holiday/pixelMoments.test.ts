/*
 * Checks animated cell drawings by replaying them into a map from position to colour and reading
 * selected cells at chosen times. The tests cover a countdown, growing drips and a colour change,
 * and they need no real canvas.
 */
import { expect, test } from 'vitest'
import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import { frevo } from './frevo.ts'
import { icecream } from './icecream.ts'
import { midnight } from './midnight.ts'

/** Tests of pixel drawings that change over time. They compare the painted cells. */

function cellsOf(paint: (plot: PixelPlot) => void): Map<string, string> {
  const cells = new Map<string, string>()
  paint((left, top, w, h, colour) => {
    // Later rectangles overwrite earlier ones, as on a real surface, so the map holds the final
    // colours.
    for (let y = top; y < top + h; y++) for (let x = left; x < left + w; x++) cells.set(`${x} ${y}`, colour)
  })
  return cells
}

/**
 * An empty object is enough while the cell branch leaves the context alone; calling a canvas
 * method on it would throw.
 */
const noCanvas = {} as CanvasRenderingContext2D

test.each([
  [0, ['###  ###', '#    # #', '###  ###', '  #    #']],
  [59.5, ['###  ###', '# #  # #', '# #  # #', '# #  # #']],
  [60, ['###  ###', '#    # #', '###  ###', '  #    #']],
])('the midnight hat counts down the minute: %s s', (time, display) => {
  const cells = cellsOf((plot) => midnight.item?.(noCanvas, time, true, plot, 'front'))
  // Any colour but the display's red counts as blank. The rows spell 59 at time 0, 00 at 59.5, and
  // 59 again at 60.
  const rows = [-36, -35, -34, -33].map((y) =>
    [-4, -3, -2, -1, 0, 1, 2, 3].map((x) => (cells.get(`${x} ${y}`) === '#ff3a3a' ? '#' : ' ')).join(''),
  )
  expect(rows).toEqual(display)
})

test('the drips of the ice-cream cape grow and shrink by a cell, and stay a cell shorter on the left', () => {
  const dripAt = (x: number, time: number) => {
    const cells = cellsOf((plot) => icecream.pixSil?.(plot, time, 1, shadeColor))
    let length = 0
    // Counts downwards from row -2 and stops at the first unpainted cell.
    while (cells.has(`${2 * x} ${-2 + length}`)) length++
    return length
  }
  expect([5, 4, -5].map((x) => [dripAt(x, 0), dripAt(x, 0.4)])).toEqual([
    [6, 5],
    [2, 3],
    [4, 5],
  ])
})

test('the lower edge of the frevo parasol changes colour', () => {
  const edgeAt = (time: number) =>
    cellsOf((plot) => frevo.item?.(noCanvas, time, true, plot, 'front')).get(
      `-24 ${Math.round(-38 + 0.8 * Math.sin(4 * time)) + 2}`,
    )
  expect([0, 0.4].map(edgeAt)).toEqual(['#e8304a', '#ffd23a'])
})
