import { type MouseEvent, useState } from 'react'
import { flushSync } from 'react-dom'
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { Button } from './Button.tsx'
import { ignoreSecondHalves } from './doublePress.ts'
import { FaqList } from './FaqList.tsx'
import { longerThanDoublePress } from './longerThanDoublePress.fixture.ts'
import '#shell/theme.css'

ignoreSecondHalves()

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

/** Taps as on a phone, which doesn't report double taps. */
function tap(clientX: number, clientY: number, touch = new PointerEvent('pointerdown')): void {
  dispatchEvent(touch)
  const place = { clientX, clientY, bubbles: true, cancelable: true }
  const press = new PointerEvent('click', { ...place, detail: 1, pointerType: 'touch' })
  flushSync(() => document.elementFromPoint(clientX, clientY)!.dispatchEvent(press))
}

test('the second half of a double press does nothing, but a quick press elsewhere counts', async () => {
  const { container } = await render(<Buttons />)
  // The next finger rests on the screen for a while, or the page is busy and receives its tap late.
  const touch = new PointerEvent('pointerdown')
  await page.getByRole('button', { name: 'A' }).dblClick()
  expect(container.textContent).toBe('BCD')
  const { left, top } = container.firstElementChild!.getBoundingClientRect()
  await longerThanDoublePress()
  tap(left + 40, top + 40, touch)
  tap(left + 40, top + 40)
  expect(container.textContent).toBe('BCD')
  await longerThanDoublePress()
  tap(left + 40, top + 40)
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

/** A button that is replaced by the one that confirms, above a button that stays. */
function Question({ onConfirm, onAdd }: { onConfirm: () => void; onAdd: () => void }) {
  const [isAsked, setIsAsked] = useState(false)
  const style = { display: 'block', width: 80, height: 80 }
  return (
    <>
      {isAsked ? (
        <button key="confirm" type="button" style={style} onClick={onConfirm}>
          Confirm
        </button>
      ) : (
        <button key="ask" type="button" style={style} onClick={() => setIsAsked(true)}>
          Ask
        </button>
      )}
      <button type="button" style={style} onClick={onAdd}>
        Add
      </button>
    </>
  )
}

test('a double press only asks, but presses twice on a button that stays', async () => {
  const onConfirm = vi.fn()
  const onAdd = vi.fn()
  const { container } = await render(<Question {...{ onConfirm, onAdd }} />)
  const { left, top } = container.firstElementChild!.getBoundingClientRect()
  await longerThanDoublePress()
  for (const y of [120, 120, 40, 40]) tap(left + 40, top + y)
  expect(container.textContent).toBe('ConfirmAdd')
  expect([onAdd.mock.calls.length, onConfirm.mock.calls.length]).toEqual([2, 0])
  await longerThanDoublePress()
  tap(left + 40, top + 40)
  expect(onConfirm).toHaveBeenCalledOnce()
})

/** A card that the next one replaces when it is chosen. */
function Cards({ onChoose }: { onChoose: (card: number) => void }) {
  const [card, setCard] = useState(1)
  const choose = () => {
    onChoose(card)
    setCard(card + 1)
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset has a border
    <div role="group">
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
  for (const y of [20, 60]) tap(left + 25, top + y)
  expect(container.querySelectorAll(':checked')).toHaveLength(2)
})

test('a double press opens an answer and leaves it open, but a quick press on the next question counts', async () => {
  const { container } = await render(<FaqList items={['A', 'B'].map((q) => ({ q, a: '' }))} />)
  await longerThanDoublePress()
  const [first, second] = container.querySelectorAll('button')
  const { left, bottom } = first!.getBoundingClientRect()
  for (const _ of 'ab') tap(left + 5, bottom - 5)
  tap(left + 5, second!.getBoundingClientRect().top + 5)
  expect([first!.ariaExpanded, second!.ariaExpanded]).toEqual(['true', 'true'])
})

test('a double press follows a link once, but a quick press on the link beside it counts', async () => {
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
  tap(redo!.getBoundingClientRect().left + 5, top + 5)
  expect(undo!.ariaDisabled).toBe(null)
})
