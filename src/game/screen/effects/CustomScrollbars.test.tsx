/*
 * Mounts the custom scrollbars beside a scrolling list in a small game section, and checks when
 * bars appear, where they are placed, how they scroll the list and what is cleaned up. `Game`
 * fills the shared `root` ref, through which the bars find the section. The bars follow the page
 * with a delay, so most checks poll until the expected state is reached. The expected numbers
 * follow from the list's 108 pixel height and the content height given to `list`.
 */
import { createRef, type ReactNode } from 'react'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import '#game/screen/stage/game.css'
import { CustomScrollbars } from './CustomScrollbars.tsx'

const root = createRef<HTMLElement>()

/**
 * Sits at the page's top left corner, so positions in the section equal those in the viewport
 * unless a test moves the container.
 */
function Game({ children }: { children?: ReactNode }) {
  return (
    <section
      ref={root}
      className="zorbo-game"
      style={{ position: 'absolute', inset: '0 auto auto 0', width: 300, height: 300, display: 'block' }}
    >
      {children}
      <CustomScrollbars root={root} />
    </section>
  )
}

/** A list 108 pixels high, so that its scrollbar is 100 pixels long. `height` is the height of its content. */
const list = (height: number, more: object = {}) => (
  <div id="list" style={{ height: 108, overflowY: 'auto', paddingRight: 3 }} {...more}>
    <div style={{ height }} />
  </div>
)
/**
 * Looked up anew on each call, because a rerender may replace the list.
 */
const target = () => document.querySelector<HTMLElement>('#list')!
/**
 * A bar that isn't needed at the moment may stay in the document with `hidden` set, so only the
 * visible ones count.
 */
const bars = () =>
  [...document.querySelectorAll<HTMLElement>('.zorbo-scroll-track')].filter((bar) => !bar.hidden)

test('shows a bar for each element that scrolls, while it is needed and visible', async () => {
  await page.viewport(600, 500)
  const screen = await render(<Game>{list(50)}</Game>)
  // Polling for zero bars would succeed at once, before a wrong bar had a chance to appear. Hence
  // the wait for a frame.
  await new Promise(requestAnimationFrame)
  expect(bars()).toHaveLength(0)
  await screen.rerender(<Game>{list(1080)}</Game>)
  await expect.poll(bars).toHaveLength(1)
  // The list's own 3 pixels of padding are widened to make room for the bar.
  expect(target().style.paddingRight).toBe('16px')

  // Covers the list, whose scrollbar must then be hidden.
  const cover = <div style={{ position: 'absolute', inset: 0, background: '#fff' }} />
  await screen.rerender(
    <Game>
      {list(1080)}
      {cover}
    </Game>,
  )
  await expect.poll(bars).toHaveLength(0)
  await screen.rerender(<Game>{list(1080)}</Game>)
  await expect.poll(bars).toHaveLength(1)
  // The mere presence of this element hides the bar, even though it has no size or content here.
  await screen.rerender(
    <Game>
      {list(1080)}
      <div className="zorbo-rungoals" />
    </Game>,
  )
  await expect.poll(bars).toHaveLength(0)
  await screen.rerender(<Game />)
  // Once the list itself is gone, its track must be removed and not just hidden.
  await expect.poll(() => document.querySelectorAll('.zorbo-scroll-track')).toHaveLength(0)
})

test('puts the bar at the edge of a fixed element that is wider than its parent', async () => {
  await page.viewport(600, 500)
  await render(
    <Game>
      <div style={{ width: 100, height: 100, overflow: 'clip' }}>
        <div style={{ position: 'fixed', top: 0, left: 0, width: 200 }}>{list(1080)}</div>
      </div>
    </Game>,
  )
  // The list ends at 200, so the bar starts 11 pixels inside its edge. A bar that was limited by
  // the clipping parent would lie within the first 100 pixels instead.
  await expect.poll(() => bars()[0]?.style.left).toBe('189px')
})

test('puts the bar of a dialog at its edge in grey too, wherever the game is in the page', async () => {
  await page.viewport(600, 500)
  const { container } = await render(
    <Game>
      <div className="zorbo-dialog-layer" style={{ position: 'fixed' }}>
        {list(1080)}
      </div>
    </Game>,
  )
  // Moved after rendering, so the bar's position must allow for the section's offset of 50 pixels
  // in the page.
  Object.assign(container.style, { position: 'absolute', top: '50px', left: '50px' })
  root.current!.dataset.screenColor = 'cinza'
  const rightEdge = (element?: Element) => element?.getBoundingClientRect().right
  await expect.poll(() => rightEdge(bars()[0])).toBe(rightEdge(target())! - 3)
})

test('scrolls by thumb, presses beside it, keys and wheel', async () => {
  await page.viewport(600, 500)
  const screen = await render(<Game>{list(1080)}</Game>)
  await expect.poll(bars).toHaveLength(1)
  const [bar] = bars()
  const thumb = bar!.firstElementChild as HTMLElement
  const at = () => Math.round(target().scrollTop)
  const frame = () => new Promise(requestAnimationFrame)
  // A proportional thumb would be 10 pixels long (108 of 1080), but it measures 24 so that it can
  // still be grabbed. The largest scroll position is 1080 − 108 = 972.
  expect([bar!.offsetHeight, thumb.offsetHeight, bar!.ariaValueMax]).toEqual([100, 24, '972'])

  const top = bar!.getBoundingClientRect().top
  const point = (type: string, element: Element, y: number) =>
    element.dispatchEvent(new PointerEvent(type, { pointerId: 9, clientY: top + y, bubbles: true }))
  // Smooth scrolling would make the list lag behind the thumb. The drag has to suspend it and put
  // it back on release, as the checks below show.
  target().style.scrollBehavior = 'smooth'
  point('pointerdown', thumb, 10)
  // The thumb can travel 100 − 24 = 76 pixels. Moving it by 48 − 10 = 38 is half of that, and half
  // of 972 is 486.
  point('pointermove', bar!, 48)
  expect(at()).toBe(486)
  point('pointerup', bar!, 48)
  // After the release, further moves must have no effect.
  point('pointermove', bar!, 90)
  expect([at(), target().style.scrollBehavior]).toEqual([486, 'smooth'])
  target().style.scrollBehavior = ''
  // The thumb is redrawn in a frame after the scroll, not together with it.
  await frame()
  expect([thumb.style.transform, bar!.ariaValueNow]).toEqual(['translateY(38px)', '486'])

  // A press beside the thumb moves it to the pointer, and the drag continues from there.
  point('pointerdown', bar!, 12)
  // The thumb is centred on the pointer: 12 minus half of 24 puts its top at 0.
  expect(at()).toBe(0)
  point('pointermove', bar!, 50)
  expect(at()).toBe(486)
  point('pointerup', bar!, 50)

  // Returns the new position, or false if the bar left the key to the browser.
  const press = (key: string) => {
    const event = new KeyboardEvent('keydown', { key, cancelable: true })
    bar!.dispatchEvent(event)
    return event.defaultPrevented && at()
  }
  // Each key starts from where the previous one ended. A page is the list's height of 108, and an
  // arrow moves by 40.
  expect(['End', 'Home', 'PageDown', 'ArrowDown', 'ArrowUp', 'x'].map(press)).toEqual([
    972,
    0,
    108,
    148,
    108,
    false,
  ])
  // Adds the wheel's 92 pixels to the 108 left by the keys.
  bar!.dispatchEvent(new WheelEvent('wheel', { deltaY: 92, cancelable: true }))
  expect(at()).toBe(200)

  await screen.unmount()
  expect(document.querySelectorAll('.zorbo-scroll-track')).toHaveLength(0)
})

test('restores the styles of a list that it no longer needs', async () => {
  const element = document.createElement('div')
  element.innerHTML =
    '<div id="list" style="height:50px;overflow:auto;padding-right:3px"><p style="height:99px"></p></div>'
  const screen = await render(<Game />)
  // Added outside React, so the list can still be inspected through `element` after the game is
  // unmounted.
  root.current!.append(element)
  // Waits until the list has been taken over; otherwise the checks below would pass without
  // anything to restore.
  await expect.poll(() => target().dataset.zorboScrollNative).toBe('true')
  await screen.rerender(<div />)
  expect(element.firstElementChild!.outerHTML).toContain('padding-right: 3px')
  expect(element.firstElementChild!.outerHTML).not.toContain('data-zorbo')
})
