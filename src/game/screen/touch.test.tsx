import { afterEach, expect, test, vi } from 'vitest'
import { cdp, type Locator, page } from 'vitest/browser'
import { storeRichPlayer } from '#game/model/richPlayer.fixture.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
import { ignoreDoublePresses } from '#shell/kit/doublePress.ts'
import '#shell/theme.css'
import { Fingers } from '#shell/fingers.fixture.ts'
import { freezeRun, openGame, waitForFirst } from './openGame.fixture.tsx'

ignoreDoublePresses()

afterEach(async () => {
  vi.restoreAllMocks()
  await fingers.liftAll()
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const fingers = new Fingers((touch) => cdp().send('Input.dispatchTouchEvent', touch))
const thumb = 1
const other = 2

async function tap(finger: number, target: Locator) {
  await expect.element(target).toBeVisible()
  const element = target.element()
  // Scrolls to the element if it is out of view. Its position depends on the season's offers.
  element.scrollIntoView({ block: 'nearest', behavior: 'instant' })
  const { x, y, width, height } = element.getBoundingClientRect()
  await fingers.press(finger, x + width / 2, y + height / 2)
  await fingers.lift(finger)
}

/** Starts a climb with these cards by tapping on a phone, and freezes it while the hero is in the air. */
async function climb(cards: readonly string[] = []): Promise<GameWorld> {
  await page.viewport(360, 640)
  localStorage.setItem('zorboclimb.mode', 'adv')
  freezeRun()
  const { arm } = GameWorld.prototype
  const armed = new Promise<GameWorld>((resolve) => {
    vi.spyOn(GameWorld.prototype, 'arm').mockImplementation(function (this: GameWorld) {
      arm.call(this)
      this.startPicks = 0
      for (const card of cards) this.applyCard(card)
      resolve(this)
    })
  })
  await openGame()
  await tap(thumb, button('Escalar!'))
  await expect.element(button('Pausar')).toBeVisible()
  return armed
}

test('while one finger steers, another one can pick a card and pause', async () => {
  const world = await climb()
  await fingers.press(thumb, 180, 500)
  await fingers.move(thumb, 230, 500)
  await expect.poll(() => world.targetX).toBeCloseTo(180 + 65)
  world.draftReady = true
  const dialog = page.getByRole('dialog')
  await expect.element(dialog).toBeVisible()
  // Repeats the press until it works, because new cards ignore presses at first.
  const pickCard = async () => {
    await tap(other, dialog.getByRole('button').first())
    return dialog.elements().length
  }
  await expect.poll(pickCard, { interval: 300 }).toBe(0)
  await expect.element(button('Pausar')).toBeVisible()
  await fingers.move(thumb, 180, 500)
  await expect.poll(() => world.targetX).toBeLessThan(130)
  await tap(other, button('Pausar'))
  await expect.element(button('Encerrar partida')).toBeVisible()
  await fingers.lift(thumb)
})

test('a finger can steer from the cards at the edge, and scroll them', async () => {
  const cards = ['spring', 'legs', 'feet', 'shield', 'emp', 'damper', 'magnet', 'harvest', 'dice', 'stars']
  const world = await climb([...cards, 'gun', 'rocket'])
  const { x, y } = document.querySelector('.zorbo-owned')!.getBoundingClientRect()
  const list = document.querySelector('.zorbo-owned ul')!
  await fingers.swipe(x + 15, y + 100, x - 35, y + 100)
  await expect.poll(() => world.targetX).toBeCloseTo(180 - 65)
  await fingers.swipe(x + 15, y + 150, x + 15, y + 50)
  await expect.poll(() => list.scrollTop).toBeGreaterThan(20)
})

test('a finger can scroll the results back up, wherever it starts', async () => {
  const world = await climb()
  world.over = true
  world.onEvent?.('over')
  await page.viewport(360, 500)
  await expect.element(button('Jogar novamente')).toBeVisible()
  const results = document.querySelector('.zorbo-results-body')!
  const picture = results.querySelector('canvas')!
  results.scrollTop = 30
  const { x, y, height } = picture.getBoundingClientRect()
  const middle = y + height / 2
  await expect.poll(() => document.elementFromPoint(x + 75, middle)).toBe(picture)
  await fingers.swipe(x + 75, middle, x + 75, middle + 200)
  await expect.poll(() => results.scrollTop).toBe(0)

  // Simulates an open on-screen keyboard, which can leave the visible page wider than it is high.
  await page.viewport(390, 330)
  const again = button('Jogar novamente').element().getBoundingClientRect()
  expect([again.left >= 0, again.right <= 390, again.bottom <= 330]).toEqual([true, true, true])
})

test('beside a resting finger, two quick taps only ask before buying, and another tap buys', async () => {
  await page.viewport(360, 640)
  storeRichPlayer()
  await openGame()
  await tap(thumb, button('Loja'))
  await tap(thumb, page.getByRole('button', { name: /Disponível/ }).first())
  const buy = page.getByRole('button', { name: /^Comprar/ })
  const confirm = page.getByRole('button', { name: /^Confirmar/ })
  await expect.element(buy).toBeVisible()
  await fingers.press(thumb, 5, 90)
  const start = performance.now()
  // Stops the clock, so that the taps are quick even on a slow machine.
  vi.spyOn(performance, 'now').mockReturnValue(start)
  const pressTime = vi.spyOn(Event.prototype, 'timeStamp', 'get').mockImplementation(function (this: Event) {
    // The game's own events are late, as on a busy phone.
    return this.isTrusted ? start : start + 400
  })
  await tap(other, buy)
  await tap(other, confirm)
  await expect.element(confirm).toBeVisible()
  pressTime.mockReturnValue(start + 800)
  await tap(other, confirm)
  await expect.element(page.getByText('Vestindo agora', { exact: false })).toBeVisible()
})

test('a pop-up ignores a press that began before it was visible, but no screen reader’s', async () => {
  localStorage.clear()
  const press = pressTooSoon('.zorbo-announcement button')
  await openGame({}, { hasNews: true })
  expect(await press).toBe(false)
  // As in Firefox, which sends no `pointerdown` before it.
  const click = new PointerEvent('click', { bubbles: true, cancelable: true, detail: 1 })
  expect(document.querySelector('.zorbo-announcement button')!.dispatchEvent(click)).toBe(true)
})

test('the results ignore a press that began before they were visible', async () => {
  const world = await climb()
  const press = pressTooSoon('.zorbo-results:not([hidden]) .zorbo-play-btn')
  world.over = true
  world.onEvent?.('over')
  expect(await press).toBe(false)
})

/**
 * Presses a button that has only just appeared, and releases it once its dialog accepts presses. Returns false if the
 * game ignored the click.
 */
async function pressTooSoon(selector: string): Promise<boolean> {
  const target = await waitForFirst(() => document.querySelector(selector))
  target.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  await expect.poll(() => getComputedStyle(target).pointerEvents).toBe('auto')
  const finger = { detail: 1, pointerType: 'touch' }
  return target.dispatchEvent(new PointerEvent('click', { ...finger, bubbles: true, cancelable: true }))
}
