/*
 * Browser tests for components around the game: following its screen effects from outside, closing
 * an enlarged preview, pressing a pair of pictures and listing a reward. The first two tests add a
 * bare `zorbo-game` section before they need it, because the components look it up on the page.
 * That section and the effects mode outlive a test, so both are reset after each one.
 */
import { flushSync } from 'react-dom'
import { afterEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { RewardAmounts } from '#game/kit/RewardAmounts.tsx'
import { useScreenFx } from '#game/kit/useScreenFx.ts'
import { fxEvent, setFxMode } from '#game/model/settings/graphics.ts'
import { ArtPairButton } from './ArtPairButton.tsx'
import { EnlargedPreview } from './EnlargedPreview.tsx'

afterEach(() => {
  setFxMode('off')
  document.querySelector('.zorbo-game')?.remove()
})

function Probe() {
  return <output>{JSON.stringify(useScreenFx())}</output>
}

function addGameSection(content: string): HTMLElement {
  const section = document.createElement('section')
  section.className = 'zorbo-game'
  section.innerHTML = content
  document.body.append(section)
  return section
}

test('components outside the game can follow its screen effects', async () => {
  const { container } = await render(<Probe />)
  const seen = () => JSON.parse(container.textContent!)
  expect(seen()).toEqual({})

  const section = addGameSection(
    '<p class="prisma-screen" style="opacity: 0.7; background-size: 3px 3px"></p>',
  )
  section.dataset.screenColor = 'cinza'
  // The hook reads the page one animation frame after this event, so the result has to be polled.
  window.dispatchEvent(new Event(fxEvent))
  await expect
    .poll(seen)
    .toEqual({ filter: 'grayscale(1)', lcd: { op: '0.7', img: 'none', size: '3px 3px' } })
  // With both screens present the CRT one wins: `lcd` disappears although its element is still
  // there.
  section.innerHTML += '<p class="crt-screen" style="opacity: 0.45"></p>'
  window.dispatchEvent(new Event(fxEvent))
  await expect.poll(seen).toEqual({ filter: 'grayscale(1)', crt: 0.45 })
})

test('Escape closes an enlarged preview without reaching the game below', async () => {
  const section = addGameSection('')
  const [onClose, onKey] = [vi.fn(), vi.fn()]
  section.addEventListener('keydown', onKey)
  await render(<EnlargedPreview look={{ skin: null, fur: null, acc: null }} onClose={onClose} />)
  const layer = section.querySelector<HTMLElement>('[role=dialog]')!
  layer.querySelector<HTMLElement>('.zorbo-dialog')!.click()
  expect(onClose).not.toHaveBeenCalled()
  await userEvent.keyboard('{Escape}')
  expect([onClose.mock.calls.length, onKey.mock.calls.length]).toEqual([1, 0])
  // The mocked `onClose` leaves the preview open after Escape, so this click on the layer itself
  // makes the second call.
  layer.click()
  expect(onClose).toHaveBeenCalledTimes(2)
})

test('a pair of pictures is one button, and does not press anything around it', async () => {
  const [onOpen, onRow] = [vi.fn(), vi.fn()]
  const { container } = await render(<ArtPairButton kind="acc" id="tophat" onOpen={onOpen} />)
  // React handles events at its root container, so a handler that stops a click there shields only
  // the elements above. The listener therefore sits on the container's parent.
  container.parentElement!.addEventListener('click', onRow)
  const sides = () => [...container.querySelectorAll('canvas')].map(({ width }) => width)
  expect(sides()[1]).toBe(36)
  // Makes React apply the updates caused by the new mode at once, so the next line can read the
  // canvas without polling.
  flushSync(() => setFxMode('pixel'))
  expect(sides()[0]).not.toBe(36)
  container.querySelector('button')!.click()
  expect(onOpen).toHaveBeenCalledTimes(1)
  expect(onRow).not.toHaveBeenCalled()
})

// An amount of 0 is left out entirely: no "+0" for the coins, only "+1" and "+2".
test('a reward lists what it pays', async () => {
  const { container } = await render(<RewardAmounts amounts={{ coins: 0, star: 1, ruby: 2 }} />)
  expect(container.textContent).toBe('+1+2')
})
