/*
 * Checks in a real browser which quick presses `ignoreDoublePresses` lets through. Small
 * components change under the pointer when they are pressed, and the tests press again at the same
 * place, nearby or on another element. The tests wait with `longerThanDoublePress` wherever a
 * press must not count as the second half of an earlier one. Most presses come from `tap`, which
 * sends a `pointerdown` and then a click to whatever lies at the given point at that moment.
 */
import { type MouseEvent, useState } from 'react'
import { flushSync } from 'react-dom'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { Button } from './Button.tsx'
import { ignoreDoublePresses } from './doublePress.ts'
import { FaqList } from './FaqList.tsx'
import { longerThanDoublePress } from './longerThanDoublePress.fixture.ts'
import '#shell/theme.css'

// Called once for the whole file, so the filter is active in all tests below.
ignoreDoublePresses()

/** Buttons that disappear when they are pressed. The next one then moves to their place. */
function Buttons() {
  const [names, setNames] = useState(['A', 'B', 'C', 'D'])
  const remove = (name: string) => setNames(names.filter((other) => other !== name))
  const style = { display: 'block', width: 80, height: 80 }
  return names.map((name) => (
    <button key={name} type="button" style={style} onClick={() => remove(name)}>
      {name}
    </button>
  ))
}

/** Taps as on a phone, which doesn't report double taps. If `touch` is from a mouse, clicks. */
function tap(clientX: number, clientY: number, touch = new PointerEvent('pointerdown')): void {
  // An event's time stamp is set when it is created, not when it is dispatched. A test can
  // therefore pass a `touch` that it created earlier to imitate a press that arrives late.
  dispatchEvent(touch)
  const place = { clientX, clientY, bubbles: true, cancelable: true }
  const press = new PointerEvent('click', { ...place, detail: 1, pointerType: touch.pointerType || 'touch' })
  // `flushSync` makes React update the page before this returns, so the next tap already finds the
  // changed elements.
  flushSync(() => document.elementFromPoint(clientX, clientY)!.dispatchEvent(press))
}

test('the second half of a double press does nothing, but a quick press elsewhere counts', async () => {
  const { container } = await render(<Buttons />)
  // The next finger rests on the screen for a while, or the page is busy and receives its tap late.
  const touch = new PointerEvent('pointerdown')
  // The first click removes A and B moves to its place. The second click lands on B and must not
  // remove it.
  await page.getByRole('button', { name: 'A' }).dblClick()
  expect(container.textContent).toBe('BCD')
  const { left, top } = container.firstElementChild!.getBoundingClientRect()
  await longerThanDoublePress()
  // The wait alone would let this tap through. It must be ignored because its `pointerdown` dates
  // from before the double click.
  tap(left + 40, top + 40, touch)
  expect(container.textContent).toBe('BCD')
  await longerThanDoublePress()
  tap(left + 40, top + 40)
  // Five pixels further is still the same place, so C survives. The next tap, at 120, hits D, the
  // second of the two remaining buttons, and counts although it is just as quick.
  tap(left + 45, top + 45)
  expect(container.textContent).toBe('CD')
  tap(left + 40, top + 120)
  expect(container.textContent).toBe('C')
  await longerThanDoublePress()
  // A screen reader's press in Firefox: no `pointerdown` precedes it.
  const place = { clientX: left + 40, clientY: top + 79 }
  const press = new PointerEvent('click', { ...place, detail: 1, bubbles: true, cancelable: true })
  flushSync(() => container.firstElementChild!.dispatchEvent(press))
  expect(container.textContent).toBe('')
})

interface QuestionProps {
  /** Whether the button that asks also confirms, as in the shop. */
  isSameButton?: boolean
  onConfirm: () => void
  onAdd?: () => void
}

/**
 * Defined outside the component so that its identity stays the same. React then calls it only when
 * a button is mounted or removed (with null), not on every render, which would pull the focus back
 * from "Add".
 */
const takeFocus = (button: HTMLElement | null) => button?.focus()

/** A button that asks, and then one in its place that takes the focus and confirms, above a button that stays. */
function Question({ isSameButton, onConfirm, onAdd }: QuestionProps) {
  const [isAsked, setIsAsked] = useState(false)
  const style = { display: 'block', width: 80, height: 80 }
  // The label can also serve as the key. A changed key replaces the button with a new element,
  // which takes the focus; with `isSameButton`, the element stays and only its text and handler
  // change.
  const label = isAsked ? 'Confirm' : 'Ask'
  return (
    <>
      <button
        key={isSameButton ? '' : label}
        ref={takeFocus}
        type="button"
        style={style}
        onClick={isAsked ? onConfirm : () => setIsAsked(true)}
      >
        {label}
      </button>
      <button type="button" style={style} onClick={onAdd}>
        Add
      </button>
    </>
  )
}

test.for([false, true])(
  'a double press only asks, but presses twice on a button that stays',
  async (isSameButton) => {
    const onConfirm = vi.fn()
    const onAdd = vi.fn()
    const { container } = await render(<Question {...{ isSameButton, onConfirm, onAdd }} />)
    const { left, top } = container.firstElementChild!.getBoundingClientRect()
    await longerThanDoublePress()
    // The two taps at 120 both press "Add". Of the two at 40, the first asks and the second, now
    // on "Confirm", is ignored.
    for (const y of [120, 120, 40, 40]) tap(left + 40, top + y)
    expect(container.textContent).toBe('ConfirmAdd')
    expect([onAdd.mock.calls.length, onConfirm.mock.calls.length]).toEqual([2, 0])
    await longerThanDoublePress()
    tap(left + 40, top + 40)
    expect(onConfirm).toHaveBeenCalledOnce()
  },
)

test('a quick click counts if the mouse was moved to another button', async () => {
  const { container } = await render(<Buttons />)
  await longerThanDoublePress()
  await userEvent.click(container, { position: { x: 40, y: 70 } })
  // After A is gone, C covers the heights from 80 to 160, so the click at 95 removes it. It is
  // only 25 pixels from the first click, but on another button.
  await userEvent.click(container, { position: { x: 40, y: 95 } })
  expect(container.textContent).toBe('BD')
})

test('a trembling mouse only asks too, even if it moves between the clicks', async () => {
  const onConfirm = vi.fn()
  const { container } = await render(<Question onConfirm={onConfirm} />)
  await longerThanDoublePress()
  const { left, top } = container.firstElementChild!.getBoundingClientRect()
  // The clicks are 9 pixels apart, and both land on the button that asks.
  for (const x of [40, 49]) tap(left + x, top + 40, new PointerEvent('pointerdown', { pointerType: 'mouse' }))
  expect(container.textContent).toBe('ConfirmAdd')
  expect(onConfirm).not.toHaveBeenCalled()
})

test.for([false, true])(
  'with a keyboard, a quick second press only asks too, but counts on another button',
  async (isSameButton) => {
    const onConfirm = vi.fn()
    const onAdd = vi.fn()
    await render(<Question {...{ isSameButton, onConfirm, onAdd }} />)
    await longerThanDoublePress()
    // Without frames, the presses are quick even on a busy machine.
    const frames = vi.spyOn(window, 'requestAnimationFrame').mockReturnValue(0)
    // The focus starts on the button that asks. The first Enter asks and the second is ignored;
    // after Tab, Enter and the final space both press "Add".
    await userEvent.keyboard('{Enter}{Enter}{Tab}{Enter} ')
    frames.mockRestore()
    expect([onConfirm.mock.calls.length, onAdd.mock.calls.length]).toEqual([0, 2])
    await longerThanDoublePress()
    await userEvent.keyboard('{Shift>}{Tab}{/Shift}{Enter}')
    expect(onConfirm).toHaveBeenCalledOnce()
  },
)

test('five rapid taps only ask, even if a slow browser sends no click after some of them', async () => {
  const onConfirm = vi.fn()
  const { container } = await render(<Question onConfirm={onConfirm} />)
  await longerThanDoublePress()
  const { left, top } = container.firstElementChild!.getBoundingClientRect()
  // `performance.now()` and event time stamps count from the same origin, so the simulated times
  // fit those of real events.
  const start = performance.now()
  // Sets the time, because a busy machine would tap more slowly.
  const pressTime = vi.spyOn(Event.prototype, 'timeStamp', 'get')
  // The taps come at 0, 290, 580, 870 and 1160 milliseconds. Clicks follow only the first and the
  // last two, so 870 milliseconds pass between the first two clicks. The fourth tap is recognised
  // as part of the series only if the `pointerdown` events in between count.
  for (const [taps, isClick] of [true, false, false, true, true].entries()) {
    pressTime.mockReturnValue(start + 290 * taps)
    if (isClick) tap(left + 40, top + 40)
    else dispatchEvent(new PointerEvent('pointerdown'))
    await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
  }
  pressTime.mockRestore()
  expect(onConfirm).not.toHaveBeenCalled()
})

test('a tap doesn’t confirm either if the question appears late, for example after a response', async () => {
  const onConfirm = vi.fn()
  const { container, rerender } = await render(<button type="button">Ask</button>)
  await longerThanDoublePress()
  const { left, top } = container.firstElementChild!.getBoundingClientRect()
  tap(left + 5, top + 5)
  await longerThanDoublePress()
  // Created before the question appears and used after it: the finger came down while the button
  // still said "Ask". The wait before this line rules out the earlier tap as the reason for
  // ignoring it.
  const touch = new PointerEvent('pointerdown')
  await rerender(
    <button type="button" onClick={onConfirm}>
      Confirm
    </button>,
  )
  tap(left + 5, top + 5, touch)
  expect(onConfirm).not.toHaveBeenCalled()
  await longerThanDoublePress()
  tap(left + 5, top + 5)
  expect(onConfirm).toHaveBeenCalledOnce()
})

test('people who press steadily get on, even on a slow phone', async () => {
  // Delays a frame by 200 milliseconds. Only the first frame requested after the mock is set is
  // slow; later ones behave normally.
  const slowFrame = (show: FrameRequestCallback) => Number(setTimeout(show, 200))
  const onConfirm = vi.fn()
  const { container } = await render(<Question onConfirm={onConfirm} />)
  await longerThanDoublePress()
  vi.spyOn(window, 'requestAnimationFrame').mockImplementationOnce(slowFrame)
  const { left, top } = container.firstElementChild!.getBoundingClientRect()
  // Each poll taps once more and returns the number of confirmations so far. The first tap asks,
  // and one of the following, at intervals of 300 milliseconds, has to confirm within 4 seconds.
  const tapAgain = () => {
    tap(left + 40, top + 40)
    return onConfirm.mock.calls.length
  }
  await expect.poll(tapAgain, { interval: 300, timeout: 4000 }).toBe(1)
  vi.restoreAllMocks()
})

/** A card that the next one replaces when it is chosen. */
function Cards({ onChoose }: { onChoose: (card: number) => void }) {
  const [card, setCard] = useState(1)
  const choose = () => {
    onChoose(card)
    setCard(card + 1)
  }
  // The attribute marks a group in which every quick press counts. The new key replaces the button
  // after each choice, which is the case where a second press at the same place would otherwise be
  // ignored.
  return (
    <div data-quick-presses="all">
      <button key={card} type="button" style={{ width: 80, height: 80 }} onClick={choose}>
        {card}
      </button>
    </div>
  )
}

test('quick presses in a group of choices all count, even if each one replaces the choices', async () => {
  const onChoose = vi.fn()
  const { container } = await render(<Cards onChoose={onChoose} />)
  const { left, top } = container.getBoundingClientRect()
  await longerThanDoublePress()
  for (const _ of 'AB') tap(left + 40, top + 40)
  expect(onChoose.mock.calls).toEqual([[1], [2]])
})

test('quick presses on the texts beside checkboxes all count', async () => {
  const { container } = await render(
    ['A', 'B'].map((name) => (
      <label key={name} style={{ display: 'block', height: 40 }}>
        <input type="checkbox" /> {name}
      </label>
    )),
  )
  await longerThanDoublePress()
  const { left, top } = container.getBoundingClientRect()
  // A click on a label makes the browser send another click to its checkbox. That one must not be
  // taken for a double press, or the box would stay unchecked.
  for (const y of [20, 60]) tap(left + 25, top + y)
  expect(container.querySelectorAll(':checked')).toHaveLength(2)
})

test('a double press opens an answer and leaves it open, even if the finger moves to what is below', async () => {
  const { container } = await render(
    <>
      <FaqList items={['A', 'B'].map((q) => ({ q, a: '' }))} />
      <details>
        <summary>C</summary>
      </details>
    </>,
  )
  await longerThanDoublePress()
  const [first, second] = container.querySelectorAll('button')
  const { left, bottom } = first!.getBoundingClientRect()
  for (const _ of 'ab') tap(left + 5, bottom - 5)
  // The opened answer has pushed the second question down, so its position is measured again. The
  // tap there still belongs to the rapid series and must not open it.
  tap(left + 5, second!.getBoundingClientRect().top + 5)
  expect([first!.ariaExpanded, second!.ariaExpanded]).toEqual(['true', 'false'])
  await longerThanDoublePress()
  const third = container.querySelector('summary')!.getBoundingClientRect()
  // The browser itself toggles `details`, without a click handler. A second tap that got through
  // would close it again.
  for (const _ of 'ab') tap(third.left + 5, third.top + 5)
  expect(container.querySelector('details')!.open).toBe(true)
})

test('a double press follows a link once, but a quick press on the link beside it counts', async () => {
  // Prevents the navigation, which would leave the test page.
  const onFollow = vi.fn((event: MouseEvent) => event.preventDefault())
  const { container } = await render(
    ['A', 'B'].map((name) => (
      <a key={name} href="/" style={{ display: 'block', height: 30 }} onClick={onFollow}>
        {name}
      </a>
    )),
  )
  await longerThanDoublePress()
  const { left, top } = container.getBoundingClientRect()
  // The first two taps hit link A and the third, 20 pixels lower, hits B. One of the three is
  // ignored, which leaves two.
  for (const y of [20, 20, 40]) tap(left + 5, top + y)
  expect(onFollow).toHaveBeenCalledTimes(2)
})

/** Undoes and redoes a single step. */
function Steps() {
  const [isUndone, setIsUndone] = useState(false)
  return (
    <>
      <Button disabled={isUndone} onClick={() => setIsUndone(true)}>
        Undo
      </Button>
      <Button disabled={!isUndone} onClick={() => setIsUndone(false)}>
        Redo
      </Button>
    </>
  )
}

test('a quick press counts beside a button that the press before has disabled', async () => {
  const { container } = await render(<Steps />)
  await longerThanDoublePress()
  const [undo, redo] = container.querySelectorAll('button')
  const { right, top } = undo!.getBoundingClientRect()
  tap(right - 5, top + 5)
  expect(undo!.ariaDisabled).toBe('true')
  // The two taps are close together, on either side of the border between the buttons. "Undo" is
  // disabled but stays in its place, so this press was meant for "Redo" and enables "Undo" again.
  tap(redo!.getBoundingClientRect().left + 5, top + 5)
  expect(undo!.ariaDisabled).toBe(null)
})
