/*
 * Checks the painted badges in a real browser by reading pixels back and by asking whether points
 * lie inside paths. The tests go from whole pictures to single steps: merging shapes, the platinum
 * frame, the shading of pixel art, and finally the component that paints once it is scrolled into
 * view.
 */
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { activeAchievements, allAchievements } from '#game/model/achievements/table.ts'
import { scheduleStillRender } from '#game/world/pictures/stillRenders.ts'
import { BadgeCanvas } from './BadgeCanvas.tsx'
import { badgeFrameShape } from './badgeFrame.ts'
import { BADGE_ART_PALETTES, BADGE_FRAME_PALETTES } from './badgePalettes.data.ts'
import { artCircle, artPoly, artRoundRect, figures } from './figures.ts'
import { rasterizeBadgePath } from './fillBadgePath.ts'
import { paintBadge } from './paintBadge.ts'
import { recordArtPath } from './pathRecorder.ts'

/**
 * Each call makes a new canvas, so no test sees pixels or settings from another. Tests that only
 * need `isPointInPath` use it too.
 */
const canvas = () => document.createElement('canvas').getContext('2d', { willReadFrequently: true })!

const artOf = (id: string) => allAchievements.find((entry) => entry.id === id)!.art

/** Returns the colours of some points as `#rrggbb`, with an empty string for transparent ones. */
function coloursAt(context: CanvasRenderingContext2D, ...points: (readonly [x: number, y: number])[]) {
  return points.map(([x, y]) => {
    const [r, g, b, alpha] = context.getImageData(x, y, 1, 1).data
    // The padding keeps leading zeros: red 0, green 10 and blue 255 give `aff`, which becomes
    // `#000aff`.
    return alpha ? `#${((r! << 16) | (g! << 8) | b!).toString(16).padStart(6, '0')}` : ''
  })
}

function painted(art: number, pixel: boolean, unlocked = true) {
  const context = canvas()
  paintBadge(context, art, pixel, unlocked)
  return context
}

test('no two badges look the same, in either style', () => {
  for (const pixel of [true, false]) {
    // Equal pictures have equal data URLs and count once in the set, so a single duplicate makes
    // it smaller than the list.
    const pictures = new Set(activeAchievements.map(({ art }) => painted(art, pixel).canvas.toDataURL()))
    expect(pictures.size).toBe(activeAchievements.length)
  }
})

test('a badge shows its level, is grey without a glint until it is earned, and empty without an achievement', () => {
  const heart = artOf('usedRelic:relic_heart-1')
  // Relic badges have level 2, so the glint must have the lightest gold. The other point lies on
  // the motif and must have a dark pink.
  const [glint, bolt] = [[16, 12] as const, [30, 30] as const]
  expect(coloursAt(painted(heart, true), glint, bolt)).toEqual([
    BADGE_FRAME_PALETTES.gold[0],
    BADGE_ART_PALETTES.pink[3],
  ])
  const locked = painted(heart, true, false)
  const { data } = locked.getImageData(0, 0, 64, 64)
  // The largest gap between the colour channels of any pixel, leaving out alpha. The locked
  // palette isn't pure grey: `#6d6880` has a gap of 128 - 104 = 24, hence the limit of 30.
  const saturation = Math.max(
    ...Array.from({ length: 64 * 64 }, (_, at) => {
      const colour = [...data.subarray(4 * at, 4 * at + 3)]
      return Math.max(...colour) - Math.min(...colour)
    }),
  )
  expect(saturation).toBeLessThan(30)
  expect(coloursAt(locked, glint)).not.toEqual([BADGE_FRAME_PALETTES.locked[0]])

  const none = painted(heart, false)
  // Paints over the finished badge on the same canvas, so the old picture must be gone afterwards.
  paintBadge(none, -1, false, true)
  expect([none.canvas.width, none.getImageData(0, 0, 128, 128).data.some(Boolean)]).toEqual([128, false])
})

test('overlapping shapes are merged, regardless of the direction of their outlines', () => {
  const paths = recordArtPath(
    figures(
      artCircle(32, 32, 14),
      artCircle(32, 32, 7),
      artPoly(50, 10, 50, 14, 40, 14, 40, 10, 1),
      artRoundRect(38, 8, 9, 5),
    ),
  )
  // Each figure keeps a path of its own. Within one path, outlines with opposite directions could
  // cancel each other out and leave a hole.
  expect(paths).toHaveLength(4)
  const isIn = (x: number, y: number) => paths.some((path) => canvas().isPointInPath(path, x, y))
  // The recorded paths are drawn in towards the centre. (32, 45) is 13 units from the centre of a
  // circle with radius 14, yet outside; (41.7, 14.6) is below both boxes as given, yet inside.
  expect([isIn(32, 32), isIn(32, 44), isIn(32, 45), isIn(41.7, 14.6)]).toEqual([true, true, false, true])
})

test('the frame of the platinum badge has no holes on either side', () => {
  const frame = badgeFrameShape(4)
  const isIn = (x: number, y: number) => canvas().isPointInPath(frame, x, y)
  for (const [x, y] of [
    [13, 27],
    [8, 24],
    [27, 12],
  ] as const) {
    // Checks each point and its mirror image, such as x 13 and x 51, because a wrong corner order
    // in one wing would only show on that side.
    expect([isIn(x, y), isIn(64 - x, y)]).toEqual([true, true])
  }
})

test('pixel art is lit from the top left and has a dark edge at the bottom right, except for lines', () => {
  const square = new Path2D('M10 10H30V30H10Z')
  const line = new Path2D('M40 10H42V30H40Z')
  const { sky } = BADGE_ART_PALETTES
  const at = (litLines: boolean, outline = true) => {
    const context = canvas()
    rasterizeBadgePath(context, [square, line], sky, outline, litLines)
    return coloursAt(context, [10, 10], [20, 10], [20, 20], [28, 20], [20, 28], [8, 20], [40, 20])
  }
  // The points are the corner, top, middle, right and bottom of the square, then a spot to its
  // left, then the thin line. Without `litLines` the line has only the edge colour, and with no
  // outline either, the fourth colour of the palette.
  expect(at(false)).toEqual([sky[0], sky[0], sky[1], sky[4], sky[4], '', sky[4]])
  expect(at(true).at(-1)).toBe(sky[1])
  expect(at(false, false).at(-1)).toBe(sky[3])
})

test('a badge is painted when it comes into view, and again when it is earned', async () => {
  const badge = (unlocked: boolean) => (
    <div style={{ height: 200, overflow: 'auto' }}>
      <div style={{ height: 2000 }} />
      <BadgeCanvas art={0} pixel unlocked={unlocked} />
    </div>
  )
  const screen = await render(badge(false))
  const element = screen.container.querySelector('canvas')!
  const isPainted = () => element.getContext('2d')!.getImageData(0, 0, 64, 64).data.some(Boolean)
  // Waits long enough for a visible badge to be painted.
  await new Promise((resolve) => new IntersectionObserver(resolve).observe(element))
  // Without this wait, the check below would also pass for a badge that was merely about to be
  // painted.
  await new Promise<void>((resolve) => scheduleStillRender(resolve, true))
  expect([element.clientWidth, element.width, isPainted()]).toEqual([58, 128, false])
  element.scrollIntoView()
  await expect.poll(isPainted).toBe(true)
  // The locked picture is kept for comparison, since a repaint can only be noticed by a change in
  // the pixels.
  const locked = element.toDataURL()
  await screen.rerender(badge(true))
  await expect.poll(() => element.toDataURL()).not.toBe(locked)
})
