import { useState } from 'react'
import { flushSync } from 'react-dom'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { ignoreSecondPress } from './doublePress.ts'

/** Buttons that disappear when they are pressed. The next one then moves to their place. */
function Buttons() {
  const [names, setNames] = useState(['A', 'B', 'C', 'D'])
  return names.map((name) => (
    <button
      key={name}
      type="button"
      style={{ display: 'block', width: 80, height: 80 }}
      onClick={(press) => {
        ignoreSecondPress(press)
        setNames(names.filter((other) => other !== name))
      }}
    >
      {name}
    </button>
  ))
}

/** Returns a tap as on an older iPhone, which reports neither a double tap nor the pointer type. */
const newTap = (clientX: number, clientY: number) =>
  new MouseEvent('click', { clientX, clientY, detail: 1, bubbles: true, cancelable: true })

function tap(press: MouseEvent): void {
  const target = document.elementFromPoint(press.clientX, press.clientY)!
  flushSync(() => target.dispatchEvent(press))
}

test('the second half of a double press does nothing, but a quick press elsewhere counts', async () => {
  const { container } = await render(<Buttons />)
  await page.getByRole('button', { name: 'A' }).dblClick()
  expect(container.textContent).toBe('BCD')
  const { left, top } = container.firstElementChild!.getBoundingClientRect()
  // A busy page receives the next tap late.
  const late = newTap(left + 40, top + 40)
  await new Promise((resolve) => setTimeout(resolve, 500))
  tap(late)
  expect(container.textContent).toBe('BCD')
  tap(newTap(left + 40, top + 40))
  tap(newTap(left + 45, top + 45))
  expect(container.textContent).toBe('CD')
  tap(newTap(left + 40, top + 120))
  expect(container.textContent).toBe('C')
})
