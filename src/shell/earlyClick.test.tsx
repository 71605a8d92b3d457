/*
 * Renders a button as the server would, presses it around the call of `hydrateRoot`, and expects a
 * count of exactly one. Before hydration the captured press has to be repeated; during it, React's
 * own handling must not be doubled.
 */
import { useState } from 'react'
import { hydrateRoot } from 'react-dom/client'
import { renderToString } from 'react-dom/server'
import { expect, test } from 'vitest'
import { earlyClickCapture, useEarlyClick } from './earlyClick.ts'

function Page() {
  const [presses, setPresses] = useState(0)
  useEarlyClick()
  return (
    <button type="button" onClick={() => setPresses((count) => count + 1)}>
      {presses}
    </button>
  )
}

test.each(['before', 'while'])('a press %s the page comes to life counts once', async (moment) => {
  const main = document.createElement('main')
  main.innerHTML = renderToString(<Page />)
  document.body.append(main)
  const button = main.querySelector('button')!
  // Runs the script's text as an inline script would, ahead of any press.
  new Function(earlyClickCapture)()
  // A call of `click` would keep the page from calling it, too.
  const press = () => button.dispatchEvent(new MouseEvent('click', { bubbles: true }))
  if (moment === 'before') press()
  const root = hydrateRoot(main, <Page />)
  if (moment === 'while') press()
  await expect.poll(() => button.textContent).toBe('1')
  // The poll ends at the first `1`, so this wait gives a wrongly repeated press time to show.
  await new Promise((resolve) => setTimeout(resolve, 100))
  expect(button.textContent).toBe('1')
  root.unmount()
  main.remove()
})
