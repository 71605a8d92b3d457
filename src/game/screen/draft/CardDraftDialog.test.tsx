/*
 * Drives the card dialog in a real browser page and checks the timer, picking, locking, rerolls,
 * keyboard focus and fit on small screens. The tests share `defaultProps`, whose `onPick` mock
 * records the picks, and override single props by spreading others after it. With those defaults
 * there are neither reroll nor lock buttons, so the cards are the only buttons. The clock is fake
 * and starts at 0 for each test, which makes the countdown exact; the double press test switches
 * back to the real one.
 */
import { useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { findCard } from '#game/model/cards/cards.ts'
import '#game/screen/stage/game.css'
import { ignoreDoublePresses } from '#shell/kit/doublePress.ts'
import '#shell/theme.css'
import { CardDraftDialog } from './CardDraftDialog.tsx'

const cards = (...ids: string[]) => ids.map((id) => findCard(id)!)
const offer = cards('spring', 'shield', 'bag')
const defaultProps = { offer, levels: {}, rerolls: 0, onPick: vi.fn(), onReroll: vi.fn() }

beforeEach(() => void vi.useFakeTimers({ now: 0 }))
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  // The mock lives at module level, so without this reset a test would also see the picks of
  // earlier tests.
  defaultProps.onPick.mockReset()
})

test('picks the locked card of the current offer when the time is up', async () => {
  const timer = page.getByRole('timer')
  const screen = await render(<CardDraftDialog {...defaultProps} timeLimit={20} />)
  expect(timer.element().textContent).toBe('Tempo 0:20')
  // The timer ticks every 250 ms. Its last tick here is at 15,000 ms, when 5 seconds are left,
  // which is also the first value that sets the alarm.
  vi.advanceTimersByTime(15_100)
  await expect.element(timer).toHaveTextContent('Tempo 0:05')
  expect(timer.element()).toHaveAttribute('data-alarm', 'true')

  // A new offer, which must not extend the time limit.
  const others = { ...defaultProps, offer: cards('legs', 'emp'), locked: 'emp' }
  await screen.rerender(<CardDraftDialog {...others} timeLimit={20} />)
  // This brings the clock to 19,900 ms. The last tick, at 19,750 ms, rounds the remaining 0.25 s
  // up to 1, so nothing is picked yet.
  vi.advanceTimersByTime(4800)
  expect(defaultProps.onPick).not.toHaveBeenCalled()
  // The tick at 20,000 ms picks `emp`, which comes from the new props although the interval began
  // under the old offer. The rest of the minute shows that the pick isn't repeated.
  vi.advanceTimersByTime(60_000)
  expect(defaultProps.onPick.mock.calls).toEqual([['emp']])
})

test('picks a random card if the locked one is gone, and none without a time limit or cards', async () => {
  // With three cards, 0.5 gives index floor(0.5 × 3) = 1, which is `shield`.
  vi.spyOn(Math, 'random').mockReturnValue(0.5)
  for (const props of [{ locked: 'legs', timeLimit: 1 }, { timeLimit: 0 }, { timeLimit: 1, offer: [] }]) {
    const screen = await render(<CardDraftDialog {...defaultProps} {...props} />)
    // The limits are 1 or 0, so each one doubles as the expected number of timers.
    expect(document.querySelectorAll('[role="timer"]').length).toBe(props.timeLimit)
    vi.advanceTimersByTime(5000)
    await screen.unmount()
  }
  expect(defaultProps.onPick.mock.calls).toEqual([['shield']])
})

test('shows the next effect of a card, and its current level', async () => {
  await render(<CardDraftDialog {...defaultProps} levels={{ spring: 1 }} />)
  // `shield` in the middle is skipped. `bag` is a treasure, which in the default pixel style shows
  // its own label and no level pips.
  const [spring, , bag] = page.getByRole('button').elements()
  expect(spring!.textContent).toMatch(/Mobilidade.*Super Mola.*− /)
  expect(spring!.querySelector('[role="img"]')).toHaveAttribute('aria-label', 'Nv 1/3')
  expect(bag!.textContent).toMatch(/^Tesouro lendário/)
  expect(bag!.querySelector('[role="img"]')).toBeNull()
})

test('offers rerolls for carrots, and keeps one card through them', async () => {
  const onLock = vi.fn()
  const reroll = page.getByRole('button', { name: /Trocar cartas/ })
  const draw = (props: object) => <CardDraftDialog {...defaultProps} rerolls={2} rerollCost={50} {...props} />
  const press = (name: string) =>
    (page.getByRole('button', { name }).first().element() as HTMLElement).click()
  // Exactly enough carrots: the button is disabled only when `coins < rerollCost`, so 50 of 50
  // still pays.
  const screen = await render(draw({ coins: 50, onLock, locked: 'shield' }))
  expect([reroll.element().textContent, (reroll.element() as HTMLButtonElement).disabled]).toEqual([
    'Trocar cartas (2)50',
    false,
  ])
  // Pressing the locked card's button unlocks it with `null`. The mock doesn't change the `locked`
  // prop, so `shield` stays locked and the first "Travar" button belongs to `spring`.
  press('Travada')
  press('Travar')
  expect(onLock.mock.calls).toEqual([[null], ['spring']])

  await screen.rerender(draw({ coins: 49, onLock, grimoire: true }))
  expect(reroll.element().textContent).toContain('sem cenouras')
  expect(reroll.element()).toBeDisabled()
  // A grimoire offers every card, so there is no need to lock one.
  expect(page.getByRole('button', { name: 'Travar' }).elements()).toEqual([])
  // The first list item is a category heading, not a card, because the first card has no
  // predecessor with the same category.
  expect(
    page
      .getByRole('listitem')
      .elements()
      .map(({ textContent }) => textContent)[0],
  ).toBe('Mobilidade')
})

test('counts down the opening picks, and moves between cards with the arrow keys', async () => {
  const screen = await render(<CardDraftDialog {...defaultProps} opening={{ left: 2, total: 2 }} />)
  expect(page.getByRole('dialog', { name: 'Escolha sua carta inicial' }).element().textContent).toContain(
    'carta 2 de 2',
  )
  const cardButtons = page.getByRole('button').elements()
  // The event has to bubble, because the key handler is on the list and not on the cards.
  const press = (key: string, repeat = false) =>
    document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, repeat, bubbles: true }))
  const focused = () => cardButtons.indexOf(document.activeElement as HTMLElement)
  expect(focused()).toBe(0)
  // Going left from the first card wraps around: (0 − 1) % 3 is −1, which `at` reads as the last
  // card, index 2.
  press('ArrowLeft')
  expect(focused()).toBe(2)
  // Simulates an arrow key that is still held down from steering.
  press('ArrowRight', true)
  expect(focused()).toBe(2)
  press('ArrowRight')
  expect(focused()).toBe(0)
  // With a single opening pick the counter is left out.
  await screen.rerender(<CardDraftDialog {...defaultProps} opening={{ left: 1, total: 1 }} />)
  expect(screen.container.textContent).not.toContain('carta 1')
})

test('keeps the focus in the dialog when the player tabs in either direction', async () => {
  await render(
    <>
      <a href="/elsewhere">Another page</a>
      <CardDraftDialog {...defaultProps} rerolls={1} />
      <a href="/elsewhere">Another page</a>
    </>,
  )
  const dialog = page.getByRole('dialog').element()
  // The dialog has four buttons, three cards and the reroll. Six presses each way therefore pass
  // its end, where the focus would otherwise reach one of the links around it.
  for (const key of [...Array(6).fill('{Tab}'), ...Array(6).fill('{Shift>}{Tab}{/Shift}')]) {
    await userEvent.keyboard(key)
    expect(document.activeElement!.closest('[role="dialog"]')).toBe(dialog)
  }
})

test.each([
  [740, 360],
  [568, 320],
])('fits four cards and all their buttons on a phone of %i × %i', async (width, height) => {
  await page.viewport(width, height)
  const props = {
    ...defaultProps,
    offer: cards('spring', 'shield', 'emp', 'magnet'),
    rerolls: 2,
    timeLimit: 20,
  }
  await render(
    <div className="zorbo-game zorbo-fullscreen zorbo-fmt-wide">
      <div className="zorbo-score" />
      <div className="zorbo-field">
        <CardDraftDialog {...props} onLock={vi.fn()} />
      </div>
    </div>,
  )
  // Equal heights mean that nothing overflows vertically. The lock buttons, timer and rerolls are
  // all switched on to make the content as tall as possible.
  const { scrollHeight, clientHeight } = page.getByRole('dialog').element()
  expect(scrollHeight).toBe(clientHeight)
})

/**
 * Keeps the reroll count in state, so that each press that gets through visibly lowers it.
 */
function Draft() {
  const [rerolls, setRerolls] = useState(3)
  return <CardDraftDialog {...defaultProps} rerolls={rerolls} onReroll={() => setRerolls(rerolls - 1)} />
}

test('a double press pays for only one reroll', async () => {
  // The two clicks are real input, so the clock has to run between them.
  vi.useRealTimers()
  ignoreDoublePresses()
  await render(<Draft />)
  const reroll = page.getByRole('button', { name: /Trocar cartas/ })
  // The count goes from 3 to 2; a second accepted click would leave 1.
  await reroll.dblClick()
  expect(reroll.element().textContent).toBe('Trocar cartas (2)')
})
