/*
 * Renders the components about set bonuses in a browser, for a stored player who starts each test
 * wearing a complete set. Presses, wardrobe changes and faked time drive them, and the assertions
 * read the resulting DOM. Updates are wrapped in `flushSync`, so that React has rendered before
 * the next line looks at the page.
 */
import { flushSync } from 'react-dom'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { notifyLocalProgress } from '#game/model/announce.ts'
import { equipWardrobeItem } from '#game/model/look/wardrobeItems.ts'
import { wornLook } from '#game/model/look/wornLook.ts'
import { gemsKey } from '#game/model/progress/keys.ts'
import { storeRichPlayer } from '#game/model/richPlayer.fixture.ts'
import { FullSetLine } from './FullSetLine.tsx'
import { RunSetBonusChip } from './RunSetBonusChip.tsx'
import { SetBonusButton } from './SetBonusButton.tsx'
import { WearSetBadge } from './WearSetBadge.tsx'

beforeEach(() => {
  storeRichPlayer()
  // Comes after the storing, so that whoever is told reads the new progress.
  notifyLocalProgress()
  vi.useFakeTimers()
})
afterEach(() => void vi.useRealTimers())

const wait = (ms: number) => flushSync(() => vi.advanceTimersByTime(ms))
const button = () => document.querySelector('button')!
const press = () => flushSync(() => button().click())

test('the lobby shows a complete set for as long as it is worn, in this tab and in others', async () => {
  await render(<SetBonusButton />)
  const tip = () => document.querySelector('[role=status]')
  press()
  expect(tip()?.textContent).toContain('4/4')
  // One millisecond short of the limit the tip is still open, which pins its duration to exactly
  // six seconds.
  wait(5999)
  expect(tip()).not.toBeNull()
  wait(1)
  expect(tip()).toBeNull()
  press()
  press()
  expect(tip()).toBeNull()

  flushSync(() => equipWardrobeItem('trails', null))
  expect(button()).toBeNull()
  flushSync(() => equipWardrobeItem('trails', 'trail_h_eagle'))
  expect(button()).not.toBeNull()
  localStorage.removeItem(gemsKey)
  // Browsers send `storage` events to other tabs and not to the one that made the change, so the
  // test dispatches one itself.
  flushSync(() => window.dispatchEvent(new StorageEvent('storage', { key: gemsKey })))
  expect(button()).toBeNull()
})

test('during a climb, the bonus is described in words for five seconds', async () => {
  const { container } = await render(<RunSetBonusChip />)
  const state = () => [
    (container.firstElementChild as HTMLElement).dataset.expanded,
    button().getAttribute('aria-expanded'),
  ]
  expect(state()).toEqual(['true', 'false'])
  wait(3000)
  press()
  wait(2000)
  // The press came at 3 seconds, so at 5 the description has closed but the tip has 3 more seconds
  // to go.
  expect(state()).toEqual(['false', 'true'])
  wait(3000)
  expect(state()).toEqual(['false', 'false'])
})

test('the badge of a complete set puts it on', async () => {
  // With the skin off, the set is still owned in full but no longer worn, which makes the badge
  // ready.
  equipWardrobeItem('skins', null)
  const onWear = vi.fn()
  // Calls `wornLook` whenever a badge is made, so a rerender sees what the press has changed.
  const badge = (id: string) => <WearSetBadge id={id} equipped={wornLook()} onWear={onWear} />
  const { rerender } = await render(badge('h_eagle'))
  expect([button().dataset.state, button().textContent]).toEqual(['ready', 'Vestir conjunto 4/4'])
  press()
  expect([onWear.mock.calls.length, wornLook().skin]).toEqual([1, 'hr_eagle'])
  await rerender(badge('h_eagle'))
  expect([button().disabled, button().textContent?.endsWith('✓')]).toEqual([true, true])
  await rerender(badge('r_cyber'))
  expect([button().disabled, button().textContent?.endsWith('1/4')]).toEqual([true, true])
  await rerender(badge('tophat_of_nobody'))
  expect(button()).toBeNull()
})

test('the line under a piece describes the bonus of its set', async () => {
  const { container } = await render(<FullSetLine id="h_eagle" />)
  expect(container.textContent).toMatch(/^Usando o conjunto completo «.+» \(.+\): .+/)
})
