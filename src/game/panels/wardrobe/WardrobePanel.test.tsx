/*
 * Runs the wardrobe panel in a real browser and checks two results: the look that is stored, and
 * the tile in the middle of the row. Each test starts from the same stored player and drives the
 * panel with clicks, keys or synthetic wheel and touch events. Results that depend on scrolling
 * are polled. To prove that something does not happen, a test calls `fakeTimers` before the action
 * and `waitForRowToSettle` after it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { notifyLocalProgress } from '#game/model/announce.ts'
import { equipWardrobeItem, wornItems } from '#game/model/look/wardrobeItems.ts'
import { wornLook } from '#game/model/look/wornLook.ts'
import { wardrobeKey } from '#game/model/progress/keys.ts'
import { storeRichPlayer } from '#game/model/richPlayer.fixture.ts'
import '#shell/theme.css'
import { WardrobePanel } from './WardrobePanel.tsx'

beforeEach(async () => {
  await page.viewport(360, 640)
  storeRichPlayer()
  // Comes after the store, so that anything that reads progress again on this notice finds the new
  // player.
  notifyLocalProgress()
})

const open = async () => {
  const onClose = vi.fn()
  return { onClose, ...(await render(<WardrobePanel onClose={onClose} />)) }
}
const tab = (name: string) => page.getByRole('tab', { name })
/**
 * Exact, because a name given as a string otherwise also matches buttons that merely contain it.
 */
const tile = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * Returns the id of the centred piece. Tiles without a `data-item`, such as 'Padrão' or 'Nenhum',
 * are known by their title instead. Null while no tile is centred, so that polling goes on.
 */
const middle = () => {
  const centred = document.querySelector<HTMLElement>('[data-centered=true]')
  return centred && (centred.dataset.item ?? centred.title)
}

/**
 * `requestAnimationFrame` stays real: the row keeps scrolling and its frames can be awaited while
 * timeouts stand still.
 */
const fakeTimers = () => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })

/** Waits until the row has stopped, then long enough for the tile in the middle to be chosen. */
async function waitForRowToSettle() {
  const row = document.querySelector('.zorbo-visual-list')!
  let place: number
  do {
    // Compares positions two frames apart. If the row goes from 120 to 134, the loop repeats; if
    // it stays at 134, the loop ends.
    place = row.scrollLeft
    await new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)))
  } while (place !== row.scrollLeft)
  // Requires `fakeTimers` to have been called. 5000 ms is far more than the 220 ms after which a
  // row counts as stopped, so a final alignment and its second wait fit in too.
  await vi.advanceTimersByTimeAsync(5000)
  vi.useRealTimers()
}

test('shows what is worn, and puts on what the player brings to the middle', async () => {
  await open()
  await expect.poll(middle).toBe('hr_eagle')
  await page.getByRole('button', { name: 'Visuais anteriores' }).click()
  await expect.poll(() => wornLook().skin).toBe('r_cyber')

  await tab('Rastros').click()
  await expect.poll(middle).toBe('trail_h_eagle')
  const row = document.querySelector('.zorbo-visual-list')!
  // The wheel event goes first, so that the `scrollTo` after it passes for a scroll by hand.
  // Position 0 brings the tile for no trail to the middle, hence the null below.
  row.dispatchEvent(new WheelEvent('wheel', { deltaX: -1 }))
  row.scrollTo({ left: 0, behavior: 'instant' })
  await expect.poll(() => wornLook().trail).toBeNull()
})

test('follows a swipe that begins on an arrow', async () => {
  await open()
  await expect.poll(middle).toBe('hr_eagle')
  const arrow = page.getByRole('button', { name: 'Visuais anteriores' }).element()
  // Called without places, as for 'touchend', it sends an empty list, because no finger is left on
  // the screen.
  const touch = (type: string, ...places: number[]) => {
    const touches = places.map((clientX) => new Touch({ identifier: 1, target: arrow, clientX }))
    arrow.dispatchEvent(new TouchEvent(type, { touches, bubbles: true }))
  }
  // The finger travels 110 pixels to the right, from 20 to 130. The test doesn't fix which tile
  // this reaches, only that it is another one.
  touch('touchstart', 20)
  touch('touchmove', 70)
  touch('touchmove', 130)
  touch('touchend')
  await expect.poll(() => wornLook().skin).not.toBe('hr_eagle')
})

test('puts on the piece pressed last as soon as the tab changes or the panel closes', async () => {
  const { unmount } = await open()
  // The native `click()` calls below run one right after the other. Awaiting the locator's own
  // click could give the row time to settle, and the early choice would go untested.
  const previous = page.getByRole('button', { name: 'Visuais anteriores' })
  ;(previous.element() as HTMLElement).click()
  ;(tab('Cor').element() as HTMLElement).click()
  await expect.poll(() => wornLook().skin).toBe('r_cyber')
  await expect.poll(middle).toBe('fur_h_eagle')
  ;(previous.element() as HTMLElement).click()
  await unmount()
  // Checked without polling, since the choice must already be stored when the unmount is done.
  expect(wornLook().color).toBe('fur_caramel')
})

test('does not put a relic back into use when only the focus moves', async () => {
  await open()
  await tab('Relíquias').click()
  await expect.poll(middle).toBe('relic_dice')
  // The dice is in use and already in the middle, so pressing it puts it away.
  await tile('Dado Encantado').click()
  expect(wornItems('relics')).toEqual([null])
  fakeTimers()
  // Focus goes two places forward and then two back, so it returns to where it was without any key
  // that moves the row.
  await userEvent.keyboard('{Tab}{Tab}')
  await userEvent.tab({ shift: true })
  await userEvent.tab({ shift: true })
  await waitForRowToSettle()
  expect(wornItems('relics')).toEqual([null])
  ;(tile('Dado Encantado').element() as HTMLElement).focus()
  // An arrow key does count as the player's move, unlike the focus before it.
  await userEvent.keyboard('{ArrowRight}')
  await expect.poll(() => wornItems('relics')).toEqual(['relic_star'])
})

test('takes everything off, offers the set again, and shows changes from other tabs', async () => {
  const { onClose } = await open()
  const panel = page.getByRole('dialog', { name: 'Visual' })
  await page.getByRole('button', { name: 'Guardar tudo' }).click()
  expect(Object.values(wornLook())).toEqual([null, null, null, null])
  await expect.poll(middle).toBe('Padrão')
  await expect.element(page.getByRole('button', { name: 'Guardar tudo' })).not.toBeInTheDocument()
  // The pressed button has just vanished. If the panel didn't take over the focus, keys such as
  // Escape would have no target inside it.
  await expect.element(panel).toHaveFocus()

  const stored = JSON.parse(localStorage.getItem(wardrobeKey)!)
  localStorage.setItem(wardrobeKey, JSON.stringify({ ...stored, color: 'fur_h_eagle' }))
  // Browsers send this event only to other documents, never to the one that wrote the value, so
  // the test has to send it itself.
  window.dispatchEvent(new StorageEvent('storage', { key: wardrobeKey }))
  await tab('Cor').click()
  await page.getByRole('button', { name: 'Vestir conjunto Águia da Liberdade' }).click()
  expect(wornLook().skin).toBe('hr_eagle')
  await expect.element(panel).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  expect(onClose).toHaveBeenCalled()
})

test('taking everything off also cancels the choice of the tile that is moving to the middle', async () => {
  // Must precede `open`, so that the row starts at 'Nenhum' and any other tile would be a new
  // choice.
  equipWardrobeItem('trails', null)
  await open()
  await tab('Rastros').click()
  await expect.poll(middle).toBe('Nenhum')
  fakeTimers()
  ;(page.getByRole('button', { name: 'Próximos visuais' }).element() as HTMLElement).click()
  ;(page.getByRole('button', { name: 'Guardar tudo' }).element() as HTMLElement).click()
  await waitForRowToSettle()
  // The null trail shows that the pending choice was dropped, and the tile that the row came back.
  expect([wornLook().trail, middle()]).toEqual([null, 'Nenhum'])
})
