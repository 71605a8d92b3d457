/*
 * Plays whole speed tests in a browser against a temporary host, from the start button through
 * latency, download and upload to the result, the game, the guides and the feedback form. Tests
 * follow the progress by waiting for the text of the status element, and break requests through
 * `site.host.faults`, which the host consults by path and method. The host and browser are shared,
 * but each visit has its own storage. Visits are in Brazilian Portuguese, so labels are Portuguese
 * until a test presses the language link.
 */
import type { Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest'
import { accessibilityFaults } from './support/accessibility.ts'
import { phone } from './support/fingers.ts'
import { expectInView } from './support/inView.ts'
import { openSite, type Site } from './support/site.ts'

let site: Site
beforeAll(async () => {
  site = await openSite()
})
// The faults apply to the whole host, so one left behind by a failed test would also break the
// tests after it.
afterEach(() => {
  site.host.faults = undefined
})
afterAll(() => site.close())

/**
 * Finds the button by its Portuguese name, so it only works before the language is switched.
 */
const start = (page: Page) => page.getByRole('button', { name: 'INICIAR TESTE' }).click()

test('a visitor measures, reads the result and a guide, switches the language and gives feedback', async () => {
  const page = await site.visit('/')
  // Used after presses on buttons that disappear, which would otherwise lose the focus.
  const expectFocusOn = (text: string) =>
    expect.poll(() => page.locator(':focus').textContent()).toContain(text)
  await page.getByRole('button', { name: 'Só necessários' }).click()
  await expectFocusOn('ZorboTest')
  await start(page)
  await page.getByRole('status').filter({ hasText: 'Testando download' }).waitFor()
  await page.getByRole('tab', { name: 'Zorbo Climb' }).click()
  await page.getByRole('status').filter({ hasText: 'Testando upload' }).waitFor()
  // Takes the top edge of the element right after `[data-testing]`, which moves if anything above
  // it grows or shrinks. It's read once during the upload and again when the test has finished and
  // its question has appeared. A shift from 300 to 301.5 pixels passes, one to 302 fails.
  const gameTop = () =>
    page.evaluate(() => document.querySelector('[data-testing] + *')!.getBoundingClientRect().top)
  const topWhileMeasuring = await gameTop()
  await page.getByText('Concluído ✓').waitFor()
  await page.getByText('O teste mediu bem a sua conexão?').waitFor()
  expect(Math.abs((await gameTop()) - topWhileMeasuring), 'the game moved').toBeLessThan(2)

  await page.getByRole('tab', { name: 'Resultado' }).click()
  await page.getByRole('heading', { name: 'Resultado técnico' }).waitFor()
  expect(await accessibilityFaults(page)).toEqual([])
  // A missing entry is read as an empty list, so the comparison below fails with a readable
  // difference.
  const history = await page.evaluate(() => JSON.parse(localStorage.getItem('qx:history:v1') ?? '[]'))
  expect(history).toEqual([
    expect.objectContaining({ download: expect.any(Number), upload: expect.any(Number), packetLoss: 0 }),
  ])
  expect(history[0].download).toBeGreaterThan(100)
  // The history is only shown if there is more than one test.
  await page.evaluate(
    (tests) => localStorage.setItem('qx:history:v1', JSON.stringify(tests)),
    [...history, { ...history[0], id: 'earlier' }],
  )

  const guide = page.getByRole('link', { name: '📘 Por que minha internet está lenta?' })
  await guide.scrollIntoViewIfNeeded()
  const figures = page.getByRole('heading', { name: 'Resultado técnico' })
  const placeOfFigures = async () => (await figures.boundingBox())?.y
  // Measured after scrolling to the guide's link, because going back must restore exactly this
  // scroll position.
  const placeBefore = await placeOfFigures()
  // From here every request gets a 502, so the guide can't load and the page has to offer another
  // try.
  site.host.faults = () => 502
  await guide.click()
  const retry = page.getByRole('button', { name: 'Tentar de novo' })
  await retry.waitFor()
  // The page checks with HEAD requests whether the site is back. While they fail, only the button opens the guide.
  site.host.faults = (_path, method) => (method === 'HEAD' ? 502 : undefined)
  await retry.click()
  await page.getByRole('heading', { name: 'Neste guia' }).waitFor()
  site.host.faults = undefined
  await page.goBack()
  // The position is undefined until the heading is rendered again, so this polls instead of
  // reading once.
  await expect.poll(placeOfFigures).toBe(placeBefore)

  await page.getByRole('link', { name: 'English' }).click()
  await page.getByRole('heading', { name: 'Technical result' }).waitFor()
  // The focused button disappears with the history, so the focus has to move to something that
  // remains.
  await page.getByRole('button', { name: 'Clear history' }).click()
  await expectFocusOn('Long stability test')

  // Reads each question before the next press. Quicker ones count as part of the double click.
  await page.getByRole('button', { name: '5/5' }).dblclick()
  await page.waitForTimeout(600)
  await page.getByRole('button', { name: '4/5' }).click()
  await page.waitForTimeout(600)
  await page.getByRole('button', { name: "Haven't played yet" }).dblclick()
  await page.getByRole('textbox', { name: 'Comments (optional)' }).fill('Nice')
  await page.waitForTimeout(600)
  // Only the request that stores the feedback fails. The form must then keep the comment and the
  // earlier answers for the second attempt.
  site.host.faults = (path) => (path === '/rest/v1/site_feedback' ? 500 : undefined)
  await page.getByRole('button', { name: 'Send' }).click()
  await page.getByRole('alert').filter({ hasText: 'We couldn’t send it.' }).waitFor()
  await expectFocusOn('Send')
  expect(await page.getByRole('textbox').inputValue()).toBe('Nice')
  site.host.faults = undefined
  await page.getByRole('button', { name: 'Send' }).click()
  await expectFocusOn('Thanks for your feedback!')
  // The single row shows that the failed attempt stored nothing and that each double click counted
  // once: if the second press on 5/5 had reached the next question, `site_rating` would be 5
  // instead of 4. Not having played is stored as a null `game_rating`.
  const { rows } = await site.host.database.admin.query('select * from site_feedback')
  expect(rows).toEqual([
    expect.objectContaining({
      test_rating: 5,
      site_rating: 4,
      game_rating: null,
      comment: 'Nice',
      lang: 'en',
      player_id: expect.stringMatching(/^D(-[0-9A-F]{4}){2}$/),
    }),
  ])
})

test('visitors who open the game during the pings can play it during the download, and see why the test ends if they almost leave', async () => {
  // In a window this small, the offer must be entirely visible without scrolling, which
  // `expectInView` checks before anything is clicked.
  const page = await site.visit('/', { viewport: { width: 320, height: 568 } })
  await start(page)
  const offer = page.getByRole('button', { name: 'Enquanto mede, jogar Zorbo Climb' })
  await expectInView(offer)
  await offer.click()
  const play = page.getByRole('button', { name: 'Escalar!' })
  await play.waitFor()
  // The offer was pressed during the pings, but the game's start button only counts as ready here
  // if the download is already under way.
  expect(await page.getByRole('status').first().textContent()).toBe('Testando download')
  await play.click()
  await page.getByRole('button', { name: 'Pausar' }).waitFor()
  // The handler must be in place before the reload asks its question. Dismissing it keeps the
  // visitor on the page, where the message about the cancelled test can be read.
  page.once('dialog', (question) => question.dismiss())
  // Reloads from inside the page, since `page.reload()` would wait for a navigation that the
  // dismissed question prevents.
  await page.evaluate(() => location.reload())
  await page.getByText('Teste cancelado. Nenhum resultado foi salvo.').waitFor()
  await page.context().close()
})

test('a climb continues when its test is cancelled, and the next test opens its own result', async () => {
  const page = await site.visit('/', { ...phone(390, 740), reducedMotion: 'reduce' })
  // Names match as parts of longer ones by default, so `exact` keeps similar buttons from being
  // found too.
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  await start(page)
  await button('Enquanto mede, jogar Zorbo Climb').tap()
  await button('Escalar!').tap()
  await button('Pausar').waitFor()
  await page.keyboard.press('p')
  // The locator is looked up anew at each use, so it serves both to see that the climb is paused
  // and, after the cancellation, to resume it.
  const goOn = button('Continuar').last()
  await goOn.waitFor()
  await button('Cancelar').tap()
  const outcome = page.getByText('Teste cancelado. Nenhum resultado foi salvo.')
  await expectInView(outcome)
  // The focus goes to the speed test although the game is still open.
  expect(await page.locator(':focus').getAttribute('aria-label')).toBe('Teste de velocidade')

  // Resume the climb. It soon ends because nobody steers, and its results appear below the start button.
  await goOn.tap()
  await button('INICIAR TESTE').waitFor()
  await expectInView(page.getByRole('dialog').getByRole('button', { name: 'Continuar' }))
  await start(page)
  // The new test must select its own tab by itself, even though the visitor was last in the game.
  await page.getByRole('tab', { name: 'Calculando', selected: true }).waitFor()
  await page.context().close()
})

test('pressing start counts even before the page’s scripts run', async () => {
  const page = await site.visit('/')
  // An init script only affects later navigations, so the first visit merely provides a page to
  // reload. The first `readystatechange` comes when the HTML is parsed but deferred scripts
  // haven't run yet. `once` prevents another press when the state becomes complete.
  await page.addInitScript(() => {
    const press = () => document.querySelector<HTMLElement>('main button')!.click()
    document.addEventListener('readystatechange', press, { once: true })
  })
  await page.reload()
  await page.getByRole('status').filter({ hasText: 'Medindo latência' }).waitFor()
})

test('cancelling a test stops every request, and the next one starts from the beginning', async () => {
  const page = await site.visit('/')
  const focused = page.locator(':focus')
  await start(page)
  await page.getByRole('status').filter({ hasText: 'Testando download' }).waitFor()
  // Starting moves the focus to the test's region. Tab must not be pressed earlier, or it would
  // start from another element and miss the cancel button.
  await expect.poll(() => focused.getAttribute('aria-label')).toBe('Teste de velocidade')
  await page.keyboard.press('Tab')
  expect(await focused.textContent()).toBe('Cancelar')
  await page.keyboard.press('Enter')
  await page.getByText('Teste cancelado. Nenhum resultado foi salvo.').waitFor()
  await expect.poll(() => focused.textContent()).toContain('INICIAR')
  // Counts only requests that begin after the cancellation is shown. Any within the next 700 ms
  // would mean that the test is still running in the background.
  let later = 0
  page.on('request', (request) => {
    if (request.url().includes('/api/test/')) later += 1
  })
  await page.waitForTimeout(700)
  expect(later).toBe(0)
  expect(await page.evaluate(() => localStorage.getItem('qx:history:v1'))).toBeNull()
  await start(page)
  // Latency is the first phase, so seeing it again shows that the new test didn't resume at the
  // download.
  await page.getByRole('status').filter({ hasText: 'Medindo latência' }).waitFor()
})

test('a test that transferred nothing isn’t rated, and its result opens even if its code loads late', async () => {
  const page = await site.visit('/', { viewport: { width: 360, height: 740 } })
  await page.getByRole('button', { name: 'Só necessários' }).click()
  // A mark on `window` is lost when the document is reloaded. Finding it later proves that the
  // retry fetched the missing code within the same page.
  await page.evaluate(() => Object.assign(window, { isSamePage: true }))
  // Combines two faults: the code of the result view is cut off, and `/api/test/download` and
  // `/api/test/upload` get a 503. Other requests succeed, so the test reaches a result in which
  // nothing was transferred.
  site.host.faults = (path) => {
    if (path.startsWith('/assets/ResultView')) return 'cut'
    return /^\/api\/test\/(down|up)load/.test(path) ? 503 : undefined
  }
  await start(page)
  const retry = page.getByRole('button', { name: 'Tentar de novo' })
  await retry.waitFor()
  site.host.faults = undefined
  await retry.click()
  const verdict = page.getByRole('heading', { name: 'Não conseguimos avaliar sua conexão' })
  await verdict.waitFor()
  expect(await page.evaluate(() => 'isSamePage' in window)).toBe(true)

  // Starts from the top, so that the button has to bring the verdict into the upper 300 of the
  // window's 740 pixels itself.
  await page.evaluate(() => scrollTo(0, 0))
  await page.getByRole('button', { name: 'Ver resultado' }).click()
  await expect.poll(async () => (await verdict.boundingBox())!.y).toBeLessThan(300)
  expect(await page.locator(':focus').textContent()).toBe('📊 Resultado')
})

test('uploads bypass the site’s service worker, where browsers would keep copies of them', async () => {
  const page = await site.visit('/')
  // Listens before the start, because a worker that opens sooner would be missed.
  const opened = page.waitForEvent('worker')
  await start(page)
  const thread = (await opened).url()
  // Looks up the registration whose scope covers the worker's own URL, which is the service worker
  // that would handle its requests. It has no script URL until it's active, hence the poll.
  const findServiceWorker = () =>
    page.evaluate(async (url) => {
      const registration = await navigator.serviceWorker.getRegistration(url)
      return registration?.active?.scriptURL
    }, thread)
  await expect.poll(findServiceWorker).toBe(`${site.url}/assets/sw.js`)
  await page.context().close()
})

test('a page that can’t start a worker measures on the main thread', async () => {
  const page = await site.visit('/')
  // Set after the page has loaded, so only the worker's script fails.
  site.host.faults = (path) => (path.startsWith('/assets/throughputWorker') ? 'cut' : undefined)
  await start(page)
  await page.getByRole('status').filter({ hasText: 'Testando upload' }).waitFor()
  // The upload has begun, so the download's figure, in the paragraph after its label, is already
  // there.
  const download = await page.locator('p:text-is("Download") + p').textContent()
  expect(Number(download!.replace(/\D/g, ''))).toBeGreaterThan(50)
  expect(page.workers()).toEqual([])
  await page.context().close()
})

test('visitors who leave during a download don’t have to wait for its end, and return to the same text', async () => {
  const page = await site.visit('/', { viewport: { width: 1440, height: 900 } })
  // The download never ends, so a page that waited for it before navigating would be noticed.
  site.host.faults = (path) => (path === '/api/test/download' ? 'stall' : undefined)
  await start(page)
  await page.getByRole('status').filter({ hasText: 'Testando download' }).waitFor()
  await page.getByRole('link', { name: 'English' }).click()
  await page.getByRole('status').filter({ hasText: 'Testing download' }).waitFor()
  const text = page.getByRole('heading', { name: 'How the test works' })
  await text.scrollIntoViewIfNeeded()
  const top = (await text.boundingBox())!.y
  // Stays true once an upload was requested. That would mean the download phase ended before the
  // visitor got away.
  let isUploading = false
  page.on('request', (request) => {
    isUploading ||= request.url().includes('/api/test/upload')
  })
  // `click()` would scroll the page before it presses a link in the sticky header.
  await page.getByRole('link', { name: 'Guides' }).first().dispatchEvent('click')
  await page.getByRole('heading', { name: 'Understand your internet, no complications' }).waitFor()
  await page.goBack()
  // A precision of -1 allows a difference of less than 5 pixels: from 400, 404 passes and 406
  // fails.
  await expect.poll(async () => (await text.boundingBox())?.y).toBeCloseTo(top, -1)
  expect(isUploading, 'the next page waited until the download ended').toBe(false)
})

test('a game whose code failed to load opens at the next try', async () => {
  const page = await site.visit('/')
  site.host.faults = (path) => (path.startsWith('/assets/GameScreen') ? 'cut' : undefined)
  await page.getByRole('button', { name: 'Jogar Zorbo Climb' }).click()
  await page.getByRole('button', { name: 'Voltar ao jogo' }).waitFor()
  // The next press must request the code again instead of reusing the failed attempt.
  site.host.faults = undefined
  await page.getByRole('button', { name: 'Voltar ao jogo' }).click()
  await page.getByRole('alert').waitFor({ state: 'detached' })
  await page.getByRole('button', { name: 'Fechar jogo' }).click()
})

test('a test server that never responds, or only with errors, leads to a message, and a new test can start', async () => {
  const page = await site.visit('/')
  // Both rounds use the same page, so the second also proves that a test can start after the
  // message of the first.
  for (const fault of ['stall', 503] as const) {
    site.host.faults = (path) => (/^\/(api\/test|cdn-cgi)\//.test(path) ? fault : undefined)
    await start(page)
    await page.getByRole('alert').filter({ hasText: 'Nenhum servidor de teste respondeu.' }).waitFor()
  }
})
