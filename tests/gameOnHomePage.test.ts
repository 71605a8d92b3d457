/*
 * Plays the game embedded in the home page and checks what visitors see and where it stays:
 * dialogs, buttons and the text below. The tests share one `site` and get their page from
 * `site.visit`. Those about stability note the top of an element, cause an event such as a lost
 * connection or a late download, and compare the top afterwards. Labels are matched in Portuguese,
 * so a changed text in the interface breaks these tests too.
 */
import type { Locator } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { signInStateKey } from '#shell/sessionCapture.ts'
import { fingersOn, phone } from './support/fingers.ts'
import { expectInView, isInView } from './support/inView.ts'
import { openSite, type Site } from './support/site.ts'

let site: Site
beforeAll(async () => {
  site = await openSite()
})
afterAll(() => site.close())

test.each([
  [360, 640],
  [390, 740],
  [740, 360],
  [1366, 680],
])(
  'in a window of %i × %i, a first visitor sees the game and everything that it asks',
  async (width, height) => {
    // Treats the first three sizes as phones, including 740 × 360, which is a phone on its side.
    // They are tapped, and the desktop window is clicked, because `tap` needs a context with
    // touch.
    const isPhone = width < 1000
    const page = await site.visit('/', {
      ...(isPhone ? phone(width, height) : { viewport: { width, height } }),
      // Reduced motion skips the game's splash screen, so the game is ready sooner.
      reducedMotion: 'reduce',
    })
    const button = (name: string) => page.getByRole('button', { name })
    const press = (target: Locator) => (isPhone ? target.tap() : target.click())
    await press(button('INICIAR TESTE'))
    await expectInView(button('Enquanto mede, jogar Zorbo Climb'))
    await press(button('Cancelar'))

    await press(button('Jogar Zorbo Climb'))
    // Several dialogs open by themselves: first news about collections and the season pass, and last the daily reward.
    const greeting = page.getByRole('dialog').and(page.locator('[aria-modal="true"]'))
    const claim = greeting.getByRole('button', { name: 'Resgatar prêmio' })
    // Matches whichever of the two buttons is shown, so the loop below can answer a dialog without
    // knowing which one is open.
    const answer = greeting.getByRole('button', { name: 'Agora não' }).or(claim)
    await expectInView(answer)
    const goOn = greeting.getByRole('button', { name: 'Continuar' })
    // Each poll answers at most one dialog and reports whether "Continuar" has appeared. The check
    // with `isInView` matters, because Playwright scrolls to a button before it presses it and
    // would hide that a visitor couldn't see it. A button that stays out of view is never pressed,
    // and the poll times out.
    const pressUntilOver = async () => {
      if ((await answer.isVisible()) && (await isInView(answer))) await press(answer)
      return goOn.isVisible()
    }
    await expect.poll(pressUntilOver, { timeout: 60_000 }).toBe(true)
    await expectInView(goOn)
    // Called repeatedly, because the button ignores presses for a moment after it appears.
    const pressUntilGone = async () => {
      if (await goOn.isVisible()) await press(goOn)
      return goOn.isVisible()
    }
    await expect.poll(pressUntilGone, { interval: 500 }).toBe(false)
    await expectInView(button('Escalar!'))

    // Checks that the offline message above the game doesn't move the game.
    const top = async () => (await button('Escalar!').boundingBox())!.y
    const topOnline = await top()
    await page.context().setOffline(true)
    await page.getByText('Você está sem conexão com a internet.').waitFor()
    // With -1 as the precision, `toBeCloseTo` accepts differences below 10 / 2 = 5 px. A top of
    // 212 instead of 210 passes, 216 doesn't.
    await expect.poll(top).toBeCloseTo(topOnline, -1)
    await page.context().setOffline(false)

    // Opens a dialog, to check that the page can still be scrolled.
    await press(button('Prêmios diários'))
    const box = (await greeting.boundingBox())!
    const middle = box.x + box.width / 2
    const place = () => page.evaluate(() => scrollY)
    // Waits until the page has scrolled to the dialog.
    let before = -1
    // Compares two readings taken half a second apart. With readings of 0, 420 and 420, it returns
    // false, false and true. The start value of -1 makes the first poll fail, so a single reading
    // never counts as settled. Afterwards `before` holds the resting position, which the check
    // after the scroll gesture needs.
    const isSettled = async () => {
      const last = before
      before = await place()
      return before === last
    }
    await expect.poll(isSettled, { interval: 500 }).toBe(true)
    if (isPhone) {
      // Drags the finger down from 50 px below the dialog's upper edge to its lower edge. That
      // moves the page towards its top, as the negative wheel distance does on a desktop, so
      // `scrollY` must fall.
      await (await fingersOn(page)).swipe(middle, box.y + 50, middle, box.y + box.height)
    } else {
      await greeting.hover()
      await page.mouse.wheel(0, -60)
    }
    await expect.poll(place).toBeLessThan(before)

    // Scrolls to the button that closes the game. After the click, the button that opens the game must be in view.
    await button('Fechar jogo').evaluate((close) => close.scrollIntoView())
    await press(button('Fechar jogo'))
    await expectInView(button('Jogar Zorbo Climb'))
    await page.context().close()
  },
)

test('a climb paused before the phone’s screen was split continues with the hero in view', async () => {
  const page = await site.visit('/', { ...phone(412, 860), reducedMotion: 'reduce' })
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  await button('INICIAR TESTE').tap()
  await button('Enquanto mede, jogar Zorbo Climb').tap()
  await button('Escalar!').tap()
  // Waits until the climb runs, since the key could be pressed too early to pause it.
  await button('Pausar').waitFor()
  await page.keyboard.press('p')
  await button('Continuar').last().waitFor()
  // Half of a common phone's screen, without the browser's toolbar.
  await page.setViewportSize({ width: 360, height: 310 })
  await button('Continuar').last().tap()
  // The hero is drawn 62% of the way down.
  const hero = () =>
    page.locator('.zorbo-canvas').evaluate((canvas) => {
      // The top is measured from the window's edge, so the result can be compared with the
      // window's height of 310. A canvas of 400 px at the top puts the hero at 248, in view.
      // Starting at 100, it would put him at 348, below the edge.
      const { top, height } = canvas.getBoundingClientRect()
      return top + 0.62 * height
    })
  await expect.poll(hero).toBeLessThan(310)
  await page.context().close()
})

test('a game opened on the home page takes the focus, and is still there after a link back or a reload', async () => {
  const page = await site.visit('/', { viewport: { width: 1366, height: 600 }, reducedMotion: 'reduce' })
  await page.getByRole('button', { name: 'Jogar Zorbo Climb' }).click()
  const close = page.getByRole('button', { name: 'Fechar jogo' })
  await expectInView(close)
  // Polls, because the focus may move a moment after the game appears. It must land on the game's
  // own start button, not just anywhere in the game.
  await expect.poll(() => page.locator(':focus').textContent()).toBe('Escalar!')
  await page.getByRole('banner').getByRole('link', { name: 'Meu IP' }).click()
  await page.getByRole('heading', { name: 'Seu endereço IP público' }).waitFor()
  await page.goBack()
  await expectInView(close)
  await page.reload()
  await expectInView(close)
  await page.context().close()
})

test('players who signed in from the game in a finished test’s tab return to the game, but only once', async () => {
  // Begins the sign-in on a picture, because a page that is still starting would forget it.
  const page = await site.visit('/icon.png', { ...phone(390, 740), reducedMotion: 'reduce' })
  // Stores the same value that the address below carries as `state`, so the page can recognize the
  // sign-in as one begun in this tab.
  await page.evaluate((key) => sessionStorage.setItem(key, 'begun'), signInStateKey)
  // The sign-in stays unfinished, because the backend doesn't respond.
  await page.route('**/auth/**', (route) => route.abort())
  // Has the three parts of a JSON Web Token. The middle one sets an expiry decades ahead, so the
  // token doesn't count as expired.
  const token = `e30.${btoa('{"exp":4000000000}')}.abcd`
  await page.goto(`/?#access_token=${token}&refresh_token=b&state=begun`)
  const close = page.getByRole('button', { name: 'Fechar jogo' })
  // Nothing was pressed to open the game here; the address alone must do it.
  await expectInView(close)
  await close.click()
  await page.getByRole('link', { name: 'Privacidade' }).click()
  await page.getByRole('link', { name: 'ZorboTest, início' }).first().click()
  // The button that opens the game is there again, so coming back to the home page through links
  // didn't reopen the game.
  await page.getByRole('button', { name: 'Jogar Zorbo Climb' }).waitFor()
  await page.context().close()
})

test('a reader stays in place when a test fails and the game above the text reopens', async () => {
  const page = await site.visit('/', { viewport: { width: 1366, height: 650 }, reducedMotion: 'reduce' })
  const button = (name: string) => page.getByRole('button', { name })
  await button('Jogar Zorbo Climb').click()
  await button('Escalar!').waitFor()
  await button('INICIAR TESTE').click()
  await button('Cancelar').waitFor()
  const text = page.getByRole('heading', { name: 'Como o teste funciona' })
  await text.scrollIntoViewIfNeeded()
  const top = (await text.boundingBox())!.y
  // Cuts the connection during the measurement, which makes the test fail.
  await page.context().setOffline(true)
  await button('Escalar!').waitFor()
  expect((await text.boundingBox())!.y).toBeCloseTo(top, -1)
  await page.context().close()
})

test('the text below stays in place when the game opens, and when a test hidden behind the header ends', async () => {
  const page = await site.visit('/', {
    ...phone(390, 740),
    reducedMotion: 'reduce',
    // `page.route` can't delay what a service worker downloads.
    serviceWorkers: 'block',
  })
  const button = (name: string) => page.getByRole('button', { name })
  const text = page.getByRole('heading', { name: 'Como o teste funciona' })
  const scrollPastTest = () =>
    page.getByRole('region', { name: 'Teste de velocidade' }).evaluate((test) => {
      // Leaves the region's lower edge 40 px below the window's top, wherever the page was before.
      // Both calls therefore give the same starting position, and the `top` measured after the
      // first still serves after the second.
      window.scrollBy({ top: test.getBoundingClientRect().bottom - 40, behavior: 'instant' })
      return new Promise(requestAnimationFrame)
    })
  const download = Promise.withResolvers<void>()
  // Keeps the game's code from arriving until `download` resolves, so that the text's position can
  // be measured while the game is still loading.
  await page.route('**/assets/GameScreen*', (route) => download.promise.then(() => route.continue()))
  await button('Jogar Zorbo Climb').tap()
  // The page scrolls to the game a few frames after the press.
  await page.waitForFunction(() => scrollY > 0)
  await scrollPastTest()
  const top = (await text.boundingBox())!.y
  download.resolve()
  await button('Escalar!').waitFor()
  expect((await text.boundingBox())!.y).toBeCloseTo(top, -1)

  await button('INICIAR TESTE').tap()
  await button('Cancelar').waitFor()
  await scrollPastTest()
  await page.context().setOffline(true)
  await button('Escalar!').waitFor()
  // The page would scroll to the error message only after two frames.
  await page.waitForTimeout(500)
  expect((await text.boundingBox())!.y).toBeCloseTo(top, -1)
  await page.context().close()
})

test('on a phone on its side, the start button stays in view when the network returns', async () => {
  const page = await site.visit('/', phone(740, 360))
  await page.waitForLoadState('networkidle')
  const start = page.getByRole('button', { name: 'INICIAR TESTE' })
  const notice = page.getByText('Você está sem conexão com a internet.')
  await page.context().setOffline(true)
  await notice.waitFor()
  // Jumps at once, because a smooth scroll might still be moving when the connection returns.
  await start.evaluate((button) => button.scrollIntoView({ block: 'center', behavior: 'instant' }))
  await page.context().setOffline(false)
  await notice.waitFor({ state: 'detached' })
  await expectInView(start)
  await page.context().close()
})

test('after a reload, the open game returns to its place when the network does', async () => {
  const page = await site.visit('/', { ...phone(360, 640), reducedMotion: 'reduce' })
  const button = (name: string) => page.getByRole('button', { name })
  // Appears over the button, and would receive a tap that began before.
  await page.getByRole('dialog', { name: 'Preferências de cookies' }).waitFor()
  await button('Jogar Zorbo Climb').tap()
  // Not `expectInView`: after a moment, the news for new players covers the button.
  const top = async () => (await button('Escalar!').boundingBox())!.y
  // The window is 640 px high, so the button's top must lie more than 40 px above its lower edge.
  await expect.poll(top).toBeLessThan(600)
  await page.reload()
  await expect.poll(top).toBeLessThan(600)
  const topBefore = await top()
  const notice = page.getByText('Você está sem conexão com a internet.')
  await page.context().setOffline(true)
  await notice.waitFor()
  await page.context().setOffline(false)
  await notice.waitFor({ state: 'detached' })
  expect(await top()).toBeCloseTo(topBefore, -1)
  await page.context().close()
})

test('a list that was scrolled and removed doesn’t stay in memory', async () => {
  const page = await site.visit('/')
  await page.waitForLoadState('networkidle')
  const list = await page.evaluateHandle(async () => {
    const element = document.createElement('div')
    element.style = 'height: 50px; overflow: auto'
    element.innerHTML = '<p style="height: 200px">'
    document.body.append(element)
    // Scrolls the list and then the whole document, so the list isn't the last thing scrolled. The
    // list is removed after the first pass, and the second `remove` changes nothing. The paragraph
    // is 200 px high in a box of 50 px, which leaves enough room to scroll by 40.
    for (const scrolled of [element, document.documentElement]) {
      scrolled.scrollTop = 40
      // An element's scroll event doesn't bubble, so the document hears it just in the capture
      // phase. With `once`, the listener goes away after the event.
      await new Promise((resolve) =>
        document.addEventListener('scroll', resolve, { capture: true, once: true }),
      )
      element.remove()
    }
    // A handle to the element itself would keep it in memory. The weak reference lets the garbage
    // collector take it, after which `deref` returns undefined.
    return new WeakRef(element)
  })
  await page.requestGC()
  expect(await list.evaluate((reference) => reference.deref() === undefined)).toBe(true)
})
