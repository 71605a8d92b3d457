/*
 * Renders the rings with React, then changes them with `updateCooldownRings` and checks the DOM
 * directly. The helpers below read which rings are visible, how many marks are lit and how a ring
 * is styled.
 */
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { CardCooldownRings, PowerUpCooldownRings } from './CooldownRings.tsx'
import { indexCooldownRings, ringLength, updateCooldownRings } from './cooldownRings.ts'

/**
 * The ids of the visible rings, in document order.
 */
const ids = (root: Element) =>
  [...root.querySelectorAll<HTMLElement>('[data-cdbox]')]
    .filter(({ hidden }) => !hidden)
    .map(({ dataset }) => dataset.cdbox)
const countShownMarks = (root: Element, name: string) =>
  [...root.querySelectorAll<SVGElement>(`[data-${name}]`)].filter(({ style }) => style.opacity === '1').length
const ring = (root: Element, id: string) =>
  root.querySelector<SVGElement>(`[data-cdbox="${id}"] [data-cd]`)!.style

test('shows the abilities that the world reports, and how far they have recharged', async () => {
  const { container } = await render(
    <CardCooldownRings
      ids={['wings', 'no-card', 'shield']}
      relics={['relic_dice', 'relic_hourglass', 'relic_prism']}
    />,
  )
  // Cards get their rings immediately, relics only once the world reports them.
  expect(ids(container)).toEqual(['wings', 'shield'])
  // `shield` has a count of 2, while the others have none and count as 0. The entry `unknown` has
  // no ring and is ignored.
  updateCooldownRings(container, [
    { id: 'wings', k: 0.25 },
    { id: 'shield', k: 1, n: 2 },
    { id: 'relic_prism', k: 0 },
    { id: 'unknown', k: 1 },
  ])
  // The relic comes first although it was reported last: entries only show or hide rings, and
  // don't move them.
  expect(ids(container)).toEqual(['relic_prism', 'wings', 'shield'])
  // A quarter recharged leaves three quarters of the circumference as the offset.
  expect(Number(ring(container, 'wings').strokeDashoffset)).toBeCloseTo(ringLength * 0.75)
  expect([ring(container, 'wings').strokeWidth, ring(container, 'shield').strokeWidth]).toEqual([
    '3.5',
    '4.5',
  ])
  expect(countShownMarks(container, 'cdstar')).toBe(2)

  // `shield` and the relic are missing from this update, so their rings are hidden again.
  updateCooldownRings(container, [{ id: 'wings', k: 1 }])
  expect(ids(container)).toEqual(['wings'])
})

test('shows the ammunition, and the abilities of an accessory', async () => {
  const screen = await render(<PowerUpCooldownRings pixel={false} acc="gold" />)
  const { container } = screen
  expect(ids(container)).toEqual([])
  const powers = ['gun', 'aura', 'revive', 'viking'].map((id) => ({ id, k: 1, n: 7 }))
  updateCooldownRings(container, powers)
  // `viking` is reported too, but the `gold` accessory has no ring for it.
  expect([ids(container), countShownMarks(container, 'cdbullet')]).toEqual([['gun', 'aura', 'revive'], 7])

  // Another accessory has other rings, so they must be indexed again.
  await screen.rerender(<PowerUpCooldownRings acc="viking" />)
  // The container is still the same element, so without this call the update would use the rings
  // found earlier.
  indexCooldownRings(container)
  updateCooldownRings(container, powers)
  expect(ids(container)).toEqual(['gun', 'viking'])
  // Without a container, the update has to return without an error.
  updateCooldownRings(null, powers)
})
