/*
 * Tests the screen effects in a real browser, because they read canvas pixels, layout and pointer
 * events: the scanlines, the flickering copy of a closed dialog and the carrot cursor. Copies live
 * only briefly, so the tests poll for them or start waiting before the dialog closes. Spies
 * replace browser globals and are restored after each test.
 */
import { createRef, type RefObject, useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import '#game/screen/stage/game.css'
import { waitForFirst } from '#game/screen/openGame.fixture.tsx'
import { PictureCanvas } from '#game/world/pictures/PictureCanvas.tsx'
import { CarrotCursor } from './CarrotCursor.tsx'
import { CrtScanlines } from './CrtScanlines.tsx'
import { watchGlitchExit } from './glitchExit.ts'

// Without this, a faked pixel ratio or media query would leak into the next test.
afterEach(() => vi.restoreAllMocks())

test.each([
  { ratio: 1, opacities: [0, 0.2, 0, 0.2, 0] },
  // At a higher pixel ratio, there is also a faint light line between the dark ones.
  { ratio: 2, opacities: [0, 0.035, 0, 0.32, 0.32] },
])('draws scanlines at a pixel ratio of $ratio', async ({ ratio, opacities }) => {
  vi.spyOn(window, 'devicePixelRatio', 'get').mockReturnValue(ratio)
  const source = createRef<HTMLCanvasElement>()
  const { container } = await render(
    <div style={{ position: 'absolute', top: 0, width: 400, height: 100 }}>
      <CrtScanlines source={source} revision="" world={() => 1} />
      <canvas ref={source} style={{ width: 400, height: 100 }} />
    </div>,
  )
  const overlay = container.querySelector<HTMLCanvasElement>('.crt-overlay')!
  // The overlay is one pixel wide and has a row for each device pixel: at a ratio of 2, 200 rows
  // fill 100 CSS pixels.
  expect([overlay.width, overlay.height, overlay.style.height]).toEqual([1, 100 * ratio, '100px'])
  const { data } = overlay.getContext('2d')!.getImageData(0, 0, 1, opacities.length)
  // A pixel has four bytes, the last being its alpha, so row 3 is read from `data[15]`. An opacity
  // of 0.2 is stored as 51. Two digits of precision leave room for rounding to whole bytes.
  for (const [row, opacity] of opacities.entries()) expect(data[4 * row + 3]! / 255).toBeCloseTo(opacity, 2)
})

test('shows an inert copy of a closed dialog for a moment', async () => {
  const root = document.createElement('section')
  document.body.append(root)
  const stop = watchGlitchExit(root)
  // Replaces everything in the root, including a copy that still flickers, which must not be
  // copied again. The footer gives the dialog a next sibling, and the filled pixel shows later
  // whether the canvas was copied.
  const add = (markup: string) => {
    root.innerHTML = `${markup}<footer></footer>`
    const dialog = root.firstElementChild!
    const canvas = dialog.querySelector('canvas')
    if (canvas) canvas.getContext('2d')!.fillRect(0, 0, 1, 1)
    return dialog
  }
  const exitCopies = () => root.querySelectorAll<HTMLElement>('.zorbo-glitch-exit')
  add('<div role="dialog" aria-modal="true"><canvas id="art" width="1" height="1"></canvas></div>').remove()
  await expect.poll(exitCopies).toHaveLength(1)
  const [copy] = exitCopies()
  const canvas = copy!.querySelector('canvas')!
  expect([copy!.inert, copy!.getAttribute('role'), copy!.ariaModal, canvas.id]).toEqual([
    true,
    null,
    null,
    '',
  ])
  // Cloning a canvas leaves its pixels behind, so an opaque pixel proves that they were drawn over
  // separately.
  expect(canvas.getContext('2d')!.getImageData(0, 0, 1, 1).data[3]).toBe(255)
  // The copy must take the dialog's old place, not the end of the root.
  expect(copy!.nextElementSibling?.tagName).toBe('FOOTER')
  await expect.poll(exitCopies).toHaveLength(0)

  // Records which elements are measured. Measuring a canvas inside a row of a long list would force the browser to lay
  // out the row, even if it is out of view.
  const measure = vi.spyOn(Element.prototype, 'getBoundingClientRect')
  add('<div role="dialog"><ol><li><canvas width="1" height="1"></canvas></li></ol></div>').remove()
  await expect.poll(exitCopies).toHaveLength(1)
  // `contexts` holds the element each call was made on. The canvas lies in an `li`, so the row
  // should be measured instead.
  expect(measure.mock.contexts.filter((element) => element instanceof HTMLCanvasElement)).toEqual([])
  const inRow = exitCopies()[0]!.querySelector('canvas')!
  expect(inRow.getContext('2d')!.getImageData(0, 0, 1, 1).data[3]).toBe(255)
  measure.mockRestore()
  await expect.poll(exitCopies).toHaveLength(0)

  // A dialog flickers out if it or its parent is removed, but not if a more distant ancestor is. The goals shown after
  // a run never flicker.
  for (const [markup, copies] of [
    ['<div><p role="dialog"></p></div>', 1],
    ['<div><p><i role="dialog"></i></p></div>', 0],
    ['<div role="dialog" class="zorbo-rungoals"></div>', 0],
  ] as const) {
    add(markup).remove()
    // Mutation observers run as microtasks, so one `await` is enough. Polling for zero copies
    // could also pass after an unwanted copy had vanished.
    await null
    expect(exitCopies()).toHaveLength(copies)
    // In the first case the role sits on a child of the copied element, so it has to be removed
    // there too.
    expect(root.querySelectorAll('[role="dialog"]')).toHaveLength(0)
  }
  stop()
  add('<div role="dialog"></div>').remove()
  await null
  expect(exitCopies()).toHaveLength(0)
  root.remove()
})

test('copies the canvas of a closing dialog, then frees its pixels', async () => {
  const art = createRef<HTMLCanvasElement>()
  const { container } = await render(<PictureDialog art={art} />)
  // Keeps the canvas itself, because React clears the ref when the dialog unmounts.
  const picture = art.current!
  picture.getContext('2d')!.fillRect(0, 0, 1, 1)
  const stop = watchGlitchExit(container)
  // Starts waiting before the click, since the copy lasts only 210 ms and could be gone once the
  // click returns.
  const copy = waitForFirst(() => container.querySelector<HTMLCanvasElement>('.zorbo-glitch-exit canvas'))
  await page.getByRole('button').click()
  expect((await copy).getContext('2d')!.getImageData(0, 0, 1, 1).data[3]).toBe(255)
  // A width of 0 drops the pixels. If that came before the copying, `drawImage` would fail and the
  // check above would find nothing.
  await expect.poll(() => picture.width).toBe(0)
  stop()
})

/**
 * Closes through React state, so that the canvas is really unmounted. Removing the element by hand
 * wouldn't do that.
 */
function PictureDialog({ art }: { art: RefObject<HTMLCanvasElement | null> }) {
  const [isOpen, setIsOpen] = useState(true)
  return (
    isOpen && (
      <div role="dialog">
        <PictureCanvas ref={art} size={9} side={1} pixel />
        <button type="button" onClick={() => setIsOpen(false)}>
          Fechar
        </button>
      </div>
    )
  )
}

// Applies to the tests above as well. The game of the next test, from 100 to 400 across and 50 to
// 250 down, fits into this window.
beforeEach(() => page.viewport(600, 400))

test('draws a carrot at the mouse, but only over the game', async () => {
  // Bound before the spy is set, or the fake would call itself. Queries for a fine pointer are
  // answered as `all`, which matches even on a machine without a mouse.
  const real = window.matchMedia.bind(window)
  vi.spyOn(window, 'matchMedia').mockImplementation((query) => real(query.includes('fine') ? 'all' : query))
  const root = createRef<HTMLElement>()
  const draw = (hidden: boolean) => (
    <section
      ref={root}
      className="zorbo-game"
      style={{ position: 'absolute', left: 100, top: 50, width: 300, height: 200 }}
    >
      <CarrotCursor root={root} hidden={hidden} pixel={false} />
    </section>
  )
  const screen = await render(draw(true))
  const carrot = document.querySelector<HTMLElement>('.zorbo-carrot-cursor')!
  // Dispatched events run their listeners at once, so the result can be read straight away. Null
  // stands for a hidden cursor.
  const move = (clientX: number, clientY: number, more = {}) => {
    const event = { pointerType: 'mouse', clientX, clientY, bubbles: true, ...more }
    window.dispatchEvent(new PointerEvent('pointermove', event))
    return carrot.hidden ? null : carrot.style.transform
  }
  expect([move(150, 100), root.current!.dataset.carrotCursor]).toEqual([null, undefined])
  await screen.rerender(draw(false))
  // The section starts at 100, 50, so a pointer at 150, 100 is 50 pixels in on both axes.
  expect([move(150, 100), root.current!.dataset.carrotCursor]).toEqual(['translate(50px, 50px)', 'true'])
  expect(move(150, 100, { pointerType: 'touch' })).toBeNull()
  expect(move(500, 100)).toBeNull()
  // During a drag, the carrot cursor is also visible outside the game.
  expect(move(500, 100, { buttons: 1 })).toBe('translate(400px, 50px)')
  const leaf = carrot.querySelector<SVGElement>('[data-leaf]')!
  // The leaf swings in animation frames, hence the polling. The pattern wants a digit, so an angle
  // of `NaN` would fail.
  await expect.poll(() => leaf.style.transform).toMatch(/rotate\(-?\d/)
  await screen.rerender(draw(true))
  expect([carrot.hidden, root.current!.dataset.carrotCursor]).toEqual([true, undefined])
})
