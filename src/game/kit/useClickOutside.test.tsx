/*
 * Tests the handlers on a small layer by sending it the start and the end of a press separately.
 */
import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { useClickOutside } from './useClickOutside.ts'

function Layer({ onClose }: { onClose: () => void }) {
  return (
    <div {...useClickOutside(onClose)}>
      <p>window</p>
    </div>
  )
}

test('a layer closes at the end of a press outside its window, but not after a drag out of the window', async () => {
  const onClose = vi.fn()
  const { container } = await render(<Layer onClose={onClose} />)
  const layer = container.querySelector('div')!
  // Returns the total number of closes before and after the click. The events must bubble, because
  // React listens at its root.
  const press = (from: Element, to: Element) => {
    from.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
    const closedEarly = onClose.mock.calls.length
    to.dispatchEvent(new MouseEvent('click', { bubbles: true }))
    return [closedEarly, onClose.mock.calls.length]
  }
  // After a drag out of the window, the click lands on the layer itself; only the remembered start
  // of the press keeps it open.
  expect(press(layer.firstElementChild!, layer)).toEqual([0, 0])
  expect(press(layer, layer)).toEqual([0, 1])
})
