/*
 * Renders custom elements onto a canvas and probes single cells, to pin down which source of
 * artwork wins, how shapes are filled and how animations move over time. The local `paint`
 * supplies a complete element, so each test names only the fields it cares about.
 */
import { expect, test } from 'vitest'
import { type BuilderElement, newContentEntry } from '#game/model/custom/elements.ts'
import { encodeSprite } from '#game/model/sprites/pixelSprite.ts'
import { customAnimationPose, drawCustomSprite } from './elementArt.ts'

const full = (colour: string) => encodeSprite(Array(34 * 50).fill(colour))
const [red, green, blue] = ['#ff0000', '#00ff00', '#0000ff'] as const
const shape = { kind: 'rect' as const, fill: blue, x: 0, y: 0, w: 34, h: 50 }

// Rows follow the order of precedence: each one drops the source that won before it. The third
// also shows that a frame animation with an empty list falls through to the shapes.
test.each([
  ['a frame of its animation', { animation: frames(), pixel: full(red), shapes: [shape] }, green],
  ['its picture', { pixel: full(red), shapes: [shape] }, red],
  ['its shapes', { animation: { ...frames(), frames: [] }, shapes: [shape] }, blue],
  ['a placeholder', {}, '#e2465a'],
])('draws %s first', (_, changes, colour) => {
  // At 1.2 seconds of a 2-second cycle with two frames, the second frame is showing, hence green
  // rather than blue.
  expect(paint(changes, 1.2)(17, 25)).toBe(colour)
})

test('draws ellipses, filled paths and lines', () => {
  const at = paint({
    shapes: [
      { ...shape, kind: 'ellipse', fill: red, w: 10, h: 10 },
      {
        ...shape,
        kind: 'path',
        fill: green,
        x: 14,
        points: [
          { x: 0, y: 0 },
          { x: 20, y: 0 },
          { x: 20, y: 20 },
          { x: 0, y: 20 },
        ],
        closed: true,
      },
      {
        ...shape,
        kind: 'path',
        fill: blue,
        y: 40,
        stroke: 4,
        points: [
          { x: 4, y: 0 },
          { x: 30, y: 0 },
        ],
      },
      { ...shape, kind: 'path', fill: blue, x: 20, y: 30, stroke: 8, points: [{ x: 0, y: 0 }] },
    ],
  })
  // Probes the ellipse's middle and the empty corner of its box, the inside of the closed path,
  // the line and a cell below its 4-unit stroke. The last cell stays empty because a path with a
  // single point draws nothing.
  expect([at(5, 5), at(0, 0), at(20, 8), at(15, 40), at(15, 45), at(20, 30)]).toEqual([
    red,
    '',
    green,
    blue,
    '',
    '',
  ])
})

test('spins around the middle of its box', () => {
  const spin = { preset: 'spin' as const, duration: 2, strength: 3 }
  // The shape fills only the left half, so a turn becomes visible.
  const element = { animation: spin, shapes: [{ ...shape, w: 17 }] }
  expect([paint(element, 0)(5, 25), paint(element, 0)(29, 25)]).toEqual([blue, ''])
  // Half of the 2-second cycle is half a turn. It moves the blue to the right half, which shows
  // that the pivot is the middle of the 34-cell width and not of the shape.
  expect([paint(element, 1)(5, 25), paint(element, 1)(29, 25)]).toEqual(['', blue])
})

test('plays all frames once per cycle', () => {
  const animation = { ...frames(), duration: 2 }
  // Two frames share 2 seconds, so the second starts at 1 and the cycle restarts at 2. Times
  // before 0 show the first frame.
  expect([-1, 0, 0.9, 1, 2].map((time) => customAnimationPose(animation, time).frame)).toEqual([
    0, 0, 0, 1, 0,
  ])
  // Without an animation the pose is neutral, whatever the time.
  expect(customAnimationPose(undefined, 0.5)).toEqual({ y: 0, scale: 1, rotation: 0, frame: 0 })
})

function frames() {
  return { preset: 'frames' as const, duration: 2, strength: 3, frames: [full(blue), full(green)] }
}

/** Draws the element. Returns a function that reads a cell's colour, or an empty string if the cell is transparent. */
function paint(changes: Partial<BuilderElement>, time = 0) {
  const canvas = document.createElement('canvas')
  canvas.width = 34
  canvas.height = 50
  const ctx = canvas.getContext('2d')!
  drawCustomSprite(ctx, { ...newContentEntry('enemy', 'x'), ...changes }, time)
  // Reads the canvas on demand, so one drawing can be probed at several cells.
  return (x: number, y: number) => {
    const [r, g, b, a] = ctx.getImageData(x, y, 1, 1).data
    return a ? `#${[r, g, b].map((part) => part!.toString(16).padStart(2, '0')).join('')}` : ''
  }
}
