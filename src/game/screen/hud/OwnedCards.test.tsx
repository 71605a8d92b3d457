/*
 * Renders the owned-cards strip and the end-of-run chips in a real browser page and reads the
 * results back from the DOM. One test covers which cards appear and in what order. The other
 * covers scrolling, where the strip stops pointer events before they reach the document.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import '#game/screen/stage/game.css'
import { OwnedCardChips, OwnedCardsStrip } from './OwnedCards.tsx'

const titles = () => [...document.querySelectorAll('li')].map(({ title }) => title)
const strip = () => document.querySelector<HTMLElement>('.zorbo-owned')!

test('lists the cards in the order they were picked, except treasures', async () => {
  const levels = { spring: 2, shield: 5, chest: 1, legs: 0 }
  // `gone` matches no card, `chest` is a treasure and `legs` has level 0, so of these five only
  // `shield` and `spring` remain.
  const order = ['shield', 'gone', 'spring', 'chest', 'legs']
  const screen = await render(<OwnedCardsStrip levels={levels} order={order} pixel />)
  expect(titles()).toEqual(['Campo de Força', 'Super Mola'])
  expect([...document.querySelectorAll('li')].map((card) => card.querySelectorAll('i').length)).toEqual([
    3, 2,
  ])
  // An empty order falls back to the card table, where `spring` comes before `shield`.
  await screen.rerender(<OwnedCardsStrip levels={levels} order={[]} pixel={false} />)
  expect(titles()).toEqual(['Super Mola', 'Campo de Força'])

  await screen.rerender(<OwnedCardChips levels={levels} />)
  expect(titles()).toEqual(['Super Mola', 'Campo de Força'])
  // The levels 2 and 5 side by side, not the number 25.
  expect(document.querySelector('ul')!.textContent).toBe('25')
  await screen.rerender(<OwnedCardChips levels={{ chest: 1 }} />)
  expect(titles()).toEqual([])
})

test('reacts to the mouse only if the list scrolls, and then keeps it from steering', async () => {
  await page.viewport(800, 800)
  const cards = ['spring', 'legs', 'feet', 'shield', 'emp', 'damper', 'magnet', 'harvest', 'dice', 'stars']
  const levels = Object.fromEntries(cards.map((id) => [id, 1]))
  const moves: string[] = []
  // Records whether a move that got as far as the document came from inside the strip.
  const recordMove = (event: Event) =>
    moves.push(String((event.target as Element).closest('.zorbo-owned') !== null))
  document.addEventListener('pointermove', recordMove)
  const move = () => strip().dispatchEvent(new PointerEvent('pointermove', { bubbles: true }))
  const draw = (count: number) => (
    <div className="zorbo-game">
      <OwnedCardsStrip levels={levels} order={cards.slice(0, count)} pixel />
    </div>
  )
  const screen = await render(draw(2))
  expect(strip().dataset.overflow).toBe('false')
  move()
  await screen.rerender(draw(10))
  await expect.poll(() => strip().dataset.overflow).toBe('true')
  move()
  document.removeEventListener('pointermove', recordMove)
  // One entry from two moves: the short list let the first through, and the overflowing list
  // stopped the second.
  expect(moves).toEqual(['true'])

  const tips = () => [...strip().querySelectorAll('.zorbo-owned-tip')].map(({ className }) => className)
  expect(tips()).toEqual(['zorbo-owned-tip zorbo-owned-tip-down'])
  // The browser limits this to the end of the list, so only the upward hint is left.
  strip().querySelector('ul')!.scrollTop = 10_000
  await expect.poll(tips).toEqual(['zorbo-owned-tip'])
})
