/*
 * Checks the pixel editor's data functions without rendering anything: the conversion between
 * layers and stored sprites, the painting helpers and the undo history. Layers are flat arrays of
 * colours, row by row, in which an empty string marks an empty cell. Several checks use `toBe`,
 * because getting the same array back is how callers learn that nothing changed.
 */
import { expect, test } from 'vitest'
import { encodeSprite } from '#game/model/sprites/pixelSprite.ts'
import {
  canvasSide,
  type EditorFrame,
  emptyFrame,
  emptyLayer,
  type Layer,
  loadEditorFrames,
  storeEditorFrames,
} from './editorFrames.ts'
import { amend, beginHistory, commit, redo, undo } from './frameHistory.ts'
import { cellsBetween, fillArea, paintCells } from './tools.ts'

const at = (column: number, row: number) => row * canvasSide + column
const dot = (column: number, row: number, colour = '#ff0000'): Layer =>
  emptyLayer.with(at(column, row), colour)

test('reads a drawing back as it was stored, and stores nothing for an empty one', () => {
  const frames: EditorFrame[] = [
    { front: dot(0, 0), back: dot(63, 63) },
    { front: dot(32, 57, '#00ff00'), back: emptyLayer },
  ]
  const sprite = storeEditorFrames(frames, 9)!
  expect(sprite).toMatchObject({ w: 64, h: 64, ox: 15, oy: 10, fps: 9, back: { w: 64 } })
  expect(loadEditorFrames(sprite)).toEqual({ frames, fps: 9 })
  // Frames with nothing drawn give no sprite at all, which makes `useDrawing` remove the target's
  // entry from the draft.
  expect(storeEditorFrames([emptyFrame, emptyFrame], 6)).toBeUndefined()
  const single = storeEditorFrames(frames.slice(0, 1), 9)!
  expect([single.frames, single.fps]).toEqual([undefined, undefined])
})

test("a drawing of the hero's size opens at the hero's position", () => {
  const sprite = encodeSprite(Array.from({ length: 34 * 50 }, (_, index) => (index === 0 ? '#123456' : '')))
  expect(loadEditorFrames(sprite).frames[0]!.front[at(15, 10)]).toBe('#123456')
})

test('replaces a colour beyond the limit with the nearest one', () => {
  const colours = Array.from(
    { length: 62 },
    (_, index) => `#0000${(4 * index).toString(16).padStart(2, '0')}`,
  )
  // Cell 62 gets the 63rd colour. The closest of the other 62 is the last one, 4 * 61 = 244, or f4
  // in hexadecimal.
  const layer = emptyLayer.map((_, index) => colours[index] ?? (index === 62 ? '#0101f5' : ''))
  const stored = loadEditorFrames(storeEditorFrames([{ front: layer, back: emptyLayer }], 6)).frames[0]!
  expect(stored.front[62]).toBe('#0000f4')
})

test('paints every cell between two points, and its mirror image', () => {
  // Four steps give the rows 0, 0.5, 1, 1.5 and 2. `Math.round` turns 0.5 into 1 and 1.5 into 2.
  expect(cellsBetween([0, 0], [4, 2])).toEqual([
    [0, 0],
    [1, 1],
    [2, 1],
    [3, 2],
    [4, 2],
  ])
  const both = paintCells(emptyLayer, [[10, 5]], '#fff', true)
  expect([both[at(10, 5)], both[at(53, 5)]]).toEqual(['#fff', '#fff'])
  expect(paintCells(both, [[10, 5]], '#fff', true)).toBe(both)
  expect(paintCells(emptyLayer, [[64, 0]], '#fff', false)).toBe(emptyLayer)
})

test('fills what an outline encloses, and nothing beyond it', () => {
  // The outline of a 5 by 5 square without its corners. The fill spreads in four directions but
  // not diagonally, so it can't slip out there and paints the 3 by 3 cells inside.
  const walls = [1, 2, 3].flatMap((step) => [
    [step, 0],
    [step, 4],
    [0, step],
    [4, step],
  ]) as [number, number][]
  const outline = paintCells(emptyLayer, walls, '#000', false)
  const inside = fillArea(outline, [2, 2], '#fff')
  expect(inside.filter((colour) => colour === '#fff')).toHaveLength(9)
  expect(fillArea(inside, [2, 2], '#fff')).toBe(inside)
})

test('undoes a whole stroke in one step, and limits the number of undo steps', () => {
  const one = [emptyFrame]
  const two = [emptyFrame, { front: dot(1, 1), back: emptyLayer }]
  let history = commit(beginHistory(one), two, 1)
  // Belongs to the step that `commit` began, so the single `undo` below goes back past both
  // changes.
  history = amend(history, two.toReversed())
  history = undo(history)
  expect([history.frames, history.current]).toEqual([one, 0])
  history = redo(history)
  expect(history.frames).toEqual(two.toReversed())
  for (let step = 0; step < 60; step += 1) history = commit(history, [emptyFrame])
  expect(history.undo).toHaveLength(41)
})
