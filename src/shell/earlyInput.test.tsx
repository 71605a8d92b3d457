/*
 * Checks that input made on server-rendered HTML takes effect after hydration. `show` puts the
 * HTML into the document and starts the recording, then returns the function that hydrates it, so
 * a test can act before and right after that call. Results are polled, because the replay runs in
 * an effect and waits between its steps.
 */
import { type ReactNode, useState } from 'react'
import { hydrateRoot } from 'react-dom/client'
import { renderToString } from 'react-dom/server'
import { afterEach, expect, test } from 'vitest'
import { earlyClickScript, useEarlyInput } from './earlyInput.ts'
import { ignoreDoublePresses } from './kit/doublePress.ts'

const main = document.createElement('main')
/**
 * Replaced at each hydration with the clean-up for that root, which `afterEach` then calls.
 */
let leave = () => {}
afterEach(() => leave())

/** Shows the page as the server rendered it. Returns a function that hydrates it. */
function show(page: ReactNode): () => void {
  main.innerHTML = renderToString(page)
  document.body.append(main)
  new Function(earlyClickScript)()
  return () => {
    const root = hydrateRoot(main, page)
    leave = () => {
      root.unmount()
      main.remove()
    }
  }
}

// Not `click()`: browsers ignore a nested `click()` call on the same button.
const press = () => main.querySelector('button')!.dispatchEvent(new MouseEvent('click', { bubbles: true }))

function Counter() {
  const [presses, setPresses] = useState(0)
  useEarlyInput()
  return (
    <button type="button" onClick={() => setPresses((count) => count + 1)}>
      {presses}
    </button>
  )
}

// In the last row, three presses count once: the recording keeps one entry per button, and the
// press during hydration removes that entry because React handles it.
test.each([
  [1, 0],
  [0, 1],
  [2, 1],
])('%d presses before hydration and %d during it count once', async (before, meanwhile) => {
  const comeToLife = show(<Counter />)
  for (let n = 0; n < before; n++) press()
  comeToLife()
  if (meanwhile) press()
  // The replay deletes this property as it begins, so the count is read only after that.
  await expect.poll(() => window.__earlyClick).toBeUndefined()
  await expect.poll(() => main.textContent).toBe('1')
})

test('an impatient second press just after hydration doesn’t undo the first', async () => {
  // Sends a `pointerdown` too, and a click with the details of a touch, which the replayed copy
  // keeps.
  const tap = () => {
    dispatchEvent(new PointerEvent('pointerdown'))
    const finger = { detail: 1, pointerType: 'touch', bubbles: true, cancelable: true }
    main.querySelector('button')!.dispatchEvent(new PointerEvent('click', finger))
  }
  const comeToLife = show(<Counter />)
  tap()
  ignoreDoublePresses()
  comeToLife()
  await expect.poll(() => main.textContent).toBe('1')
  tap()
  // Gives a second count time to appear, since the text is already `1` before this tap.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(main.textContent).toBe('1')
})

/**
 * The button prints the component's state, not the fields' contents, so the test sees what React
 * was told.
 */
function Form() {
  const [entries, setEntries] = useState({ text: 'a', isTicked: true, choice: 1 })
  const [sent, setSent] = useState('')
  const enter = (entry: Partial<typeof entries>) => setEntries((before) => ({ ...before, ...entry }))
  useEarlyInput()
  return (
    <>
      <input value={entries.text} onChange={({ target }) => enter({ text: target.value })} />
      <input
        type="checkbox"
        checked={entries.isTicked}
        onChange={({ target }) => enter({ isTicked: target.checked })}
      />
      {[1, 2, 3].map((choice) => (
        <input
          key={choice}
          type="radio"
          name="choice"
          checked={choice === entries.choice}
          onChange={() => enter({ choice })}
        />
      ))}
      <button type="button" onClick={() => setSent(Object.values(entries).join())}>
        {sent}
      </button>
    </>
  )
}

test('text and choices entered before hydration are replayed, ahead of the press', async () => {
  const comeToLife = show(<Form />)
  // The inputs are the text field, the checkbox and three radio buttons; the gap skips the first
  // radio button, which is selected from the start.
  const [text, tick, , second] = main.querySelectorAll('input')
  text!.value = 'b'
  tick!.click()
  second!.click()
  press()
  comeToLife()
  // A press replayed ahead of the fields would print `a,true,1`.
  await expect.poll(() => main.textContent).toBe('b,false,2')
  expect([text!.value, tick!.checked, second!.checked]).toEqual(['b', false, true])
})
