/*
 * Checks in a real browser that icons keep their widths when the graphic style changes, and that a
 * celebration burst lands at a recent press and later goes away. The first test renders once and
 * switches the style on the mounted icons. The second runs on fake timers and a section of known
 * position, so that places and lifetimes are exact.
 */
import { flushSync } from 'react-dom'
import { afterEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { celebrate } from '#game/kit/celebrate.ts'
import { setFxMode } from '#game/model/settings/graphics.ts'
import { GoalIcon, RankMedal } from './GoalIcon.tsx'
import { GOAL_ICON_BITMAPS } from './goalIcons.data.ts'
import { UiIcon } from './UiIcon.tsx'

// Timers and the graphic style are shared by the whole module, so they are reset even after a
// failed test.
afterEach(() => {
  vi.useRealTimers()
  setFxMode('off')
})

test('icons follow the graphic style at the same size', async () => {
  const { container } = await render(
    <>
      <GoalIcon kind="medal" size={24} />
      <UiIcon kind="pause" />
      <GoalIcon kind="carrot" />
      <RankMedal i={5} />
    </>,
  )
  const sizes = () =>
    [...container.querySelectorAll('svg, canvas')].map((icon) => icon.getBoundingClientRect().width)
  /** Returns the colour of every cell of an icon. */
  const cellsOf = (icon: number) => {
    // One path draws all cells of one colour, each cell starting with its own `M`. A path with two
    // of them splits into three parts, which counts as 2.
    const paths = [...container.querySelectorAll('svg')[icon]!.querySelectorAll('[shape-rendering] > path')]
    return paths.flatMap((path) =>
      Array(path.getAttribute('d')!.split('M').length - 1).fill(path.getAttribute('fill')),
    )
  }
  expect(sizes()).toEqual([24, 18, 16])
  expect(cellsOf(0)).toHaveLength(0)
  expect(container.textContent).toBe('#6')

  // Without `flushSync`, the sizes below could be read before React has rendered the new style.
  flushSync(() => setFxMode('pixel'))
  expect(sizes()).toEqual([24, 18, 16])
  // Dots in the bitmap are empty cells and draw nothing.
  expect(cellsOf(0)).toHaveLength(GOAL_ICON_BITMAPS.medal.join('').replaceAll('.', '').length)
  expect(cellsOf(1)).toHaveLength(60)
  expect([...new Set(cellsOf(0))].sort()).toEqual(['#246e8c', '#3f8cff', '#5fc8e8', '#d8f6ff', '#ffffff'])
})

test('a burst appears where the player has just pressed, and disappears in time', () => {
  vi.useFakeTimers()
  const section = document.createElement('section')
  section.className = 'zorbo-game'
  section.style.cssText = 'position: fixed; left: 30px; top: 20px; width: 300px; height: 200px'
  document.body.append(section)
  const bursts = () => [...section.querySelectorAll<HTMLElement>('.zorbo-celebrate')]
  const press = (age: number) => {
    const event = new PointerEvent('pointerdown', { clientX: 130, clientY: 90 })
    // `timeStamp` is read-only on events, so an own property has to cover it.
    Object.defineProperty(event, 'timeStamp', { value: performance.now() - age })
    window.dispatchEvent(event)
  }

  press(1400)
  celebrate('buy')
  // The position is relative to the section: 130 − 30 = 100 and 90 − 20 = 70.
  expect(bursts()[0]!.style).toMatchObject({ left: '100px', top: '70px' })
  expect(bursts()[0]!.children).toHaveLength(8)
  vi.advanceTimersByTime(500)
  press(1600)
  celebrate('claim')
  // A press 1600 ms old no longer counts, whereas 1400 ms did, so this burst gets no inline
  // position.
  expect(bursts()[1]!.style.left).toBe('')
  vi.advanceTimersByTime(400)
  // The first burst is now 900 ms old and gone; the second is 400 ms old.
  expect(bursts().map(({ dataset }) => dataset.kind)).toEqual(['claim'])
  vi.advanceTimersByTime(500)
  expect(bursts()).toEqual([])
  section.remove()
})
