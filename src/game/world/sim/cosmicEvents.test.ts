/*
 * Steps a `CosmicEvents` by hand, passing the time, the altitude, the position of the hero's feet
 * and the language. A step reports at most one event, a milestone or a reward, and the tests then
 * look at the state it leaves behind. Rewards are tied to a platform object, which the tests move
 * or remove between steps.
 */
import { expect, test } from 'vitest'
import { CosmicEvents } from './cosmicEvents.ts'

const platform = () => ({ x: 100, y: -500, w: 80, gone: false })
/** The position of the hero's feet on the platform, where his body touches the reward. */
const near = [140, -500] as const

test.each([
  [2000, 'en', '500 m · Earth orbit', 1],
  [4100, 'pt', '1.000 m · Conexão interestelar', -1],
  [6000, 'en', '1,500 m · Beyond the stars', 1],
  [20000, 'es', '5000 m · Más allá de las estrellas', -1],
] as const)('at %i a banner names the region and the wind turns', (alt, language, notice, windDirection) => {
  const cosmic = new CosmicEvents()
  expect(cosmic.step(0.01, 1999, 0, 0, language)).toBeUndefined()
  // Four units of altitude make one metre. The banner names the milestone and not the current
  // height: 4100 would be 1025 m, but the text says 1,000 m.
  expect(cosmic.step(0.01, alt, 0, 0, language)).toBe('milestone')
  expect(cosmic).toMatchObject({ notice, windDirection, banner: 3.5, wind: 2.5 })
  expect(cosmic.step(1, alt, 0, 0, language)).toBeUndefined()
  // Both timers have run down by the 1 second of this step, and the same milestone isn't reported
  // twice.
  expect(cosmic).toMatchObject({ banner: 2.5, wind: 1.5 })
})

test('a reward moves with its platform until the hero touches it', () => {
  const cosmic = new CosmicEvents()
  const plat = platform()
  expect(cosmic.place('fibre', plat)).toBe(true)
  expect(cosmic.place('shield', platform())).toBe(false)
  // The reward floats 28 units above the middle of the platform: 100 + 80 / 2 = 140.
  expect({ ...cosmic.reward }).toEqual({ kind: 'fibre', x: 140, y: -528 })
  plat.x += 50
  expect(cosmic.step(0.01, 100, ...near, 'pt')).toBeUndefined()
  expect(cosmic.reward?.x).toBe(190)
  plat.x -= 50
  // The step that reaches a milestone doesn't check whether the hero touches the reward.
  expect(cosmic.step(0.01, 2000, ...near, 'pt')).toBe('milestone')
  expect(cosmic.step(0.01, 2000, ...near, 'pt')).toBe('reward')
  expect(cosmic).toMatchObject({ reward: null, boost: 3.5, shield: false })
  // The reward is gone, yet a new one is still refused right after the hero has taken it.
  expect(cosmic.place('shield', plat)).toBe(false)
})

test('a reward disappears with its platform, or when it is far below', () => {
  const cosmic = new CosmicEvents()
  const plat = platform()
  cosmic.place('shield', plat)
  plat.gone = true
  expect(cosmic.step(0.01, 100, ...near, 'pt')).toBeUndefined()
  expect(cosmic.reward).toBeNull()
  cosmic.place('shield', platform())
  // `y` grows downwards, so with his feet at -1100 the hero is 572 units above the reward at -528.
  cosmic.step(0.01, 100, 140, -1100, 'pt')
  expect(cosmic.reward).toBeNull()
})
