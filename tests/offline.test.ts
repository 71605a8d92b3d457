import { appendFileSync, cpSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest'
import { openSite, type Site, waitForScripts } from './support/site.ts'

/** A copy of the build, so that a test can change its service worker. */
const buildFolder = mkdtempSync(join(tmpdir(), 'zorbotest-build-'))
let site: Site
beforeAll(async () => {
  const filter = (file: string) => !/\.(br|gz)$/.test(file)
  cpSync('dist/client', join(buildFolder, 'client'), { recursive: true, filter })
  site = await openSite({ buildFolder })
})
afterEach(() => {
  site.host.faults = undefined
})
afterAll(async () => {
  await site?.close()
  rmSync(buildFolder, { recursive: true })
})

test('a page that was opened once also opens and works offline', async () => {
  const page = await site.visit('/calculadora-mbps')
  await expect.poll(() => page.evaluate(isFullyCached)).toBe(true)
  const needed = ['/', '/fonts/fonts.css', '/fonts/manrope-latin.woff2']
  const findNeeded = (paths: string[]) =>
    Promise.all(paths.map(async (path) => Boolean(await caches.match(path))))
  await expect.poll(() => page.evaluate(findNeeded, needed)).toEqual([true, true, true])
  // The page and the service worker keep files in the same cache.
  const findFileCaches = async () => (await caches.keys()).filter((name) => name.startsWith('zq-files'))
  expect(await page.evaluate(findFileCaches)).toHaveLength(1)
  await forgetFiles(page)
  site.host.faults = () => 'cut'
  await page.reload()
  expect(await page.evaluate(() => document.fonts.load('1rem Manrope'))).not.toEqual([])
  await page.getByRole('button', { name: 'Só necessários' }).click()
  await page.getByLabel('Mbps (megabits por segundo)').fill('800')
  await expect.poll(() => page.getByLabel('MB/s (megabytes por segundo)').inputValue()).toBe('100')
  const logo = page.locator('header img').first()
  expect(await logo.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0)
  // The installed app starts on the home page, which must open offline although this visitor has never opened it.
  await page.goto('/')
  await page.getByRole('button', { name: 'INICIAR TESTE' }).click()
  await page.getByRole('alert').filter({ hasText: 'servidor' }).waitFor()
  await page.goto('/faq')
  await page.getByText('Esta página ainda não foi salva neste aparelho.').waitFor()
  site.host.faults = undefined
  await page.getByRole('heading', { name: 'Perguntas frequentes' }).waitFor()
})

test('a link pressed while the connection is down opens its page once it is back, and offline from then on', async () => {
  const page = await site.visit('/en', { locale: 'en-US' })
  await expect.poll(() => page.evaluate(isFullyCached)).toBe(true)
  // Cuts all connections, while the browser still reports being online.
  site.host.faults = () => 'cut'
  await page.getByRole('link', { name: 'Radar' }).click()
  await page.getByText('saved on this device yet').waitFor()
  site.host.faults = undefined
  const heading = page.getByRole('heading', { name: 'How long your internet takes' })
  await heading.waitFor()
  await expect.poll(() => page.evaluate(isFullyCached)).toBe(true)
  await forgetFiles(page)
  site.host.faults = () => 'cut'
  await page.reload()
  await heading.waitFor()
  await page.getByRole('button', { name: 'Start radar' }).click()
  await page.getByRole('button', { name: 'Cancel' }).waitFor()
})

test('offline, the way home leads to the home page in the same language, even if the visitor never opened it', async () => {
  const page = await site.visit('/faq')
  await expect.poll(() => page.evaluate(async () => Boolean(await caches.match('/en')))).toBe(true)
  site.host.faults = () => 'cut'
  await page.goto('/en/servidores')
  await page.getByRole('link', { name: 'Back to home' }).click()
  await page.getByRole('button', { name: 'START TEST' }).waitFor()
})

test('after a release, a page opened by a link is stored with its new files, or not at all', async () => {
  const page = await site.visit('/guias')
  await expect.poll(() => page.evaluate(isFullyCached)).toBe(true)
  // Simulates a release: the open page keeps working, but the site's files are no longer cached.
  const forgetStored = async () => {
    const names = (await caches.keys()).filter((name) => name.startsWith('zq-files'))
    await Promise.all(names.map((name) => caches.delete(name)))
  }
  const isPageKept = async () => Boolean(await caches.match(location.href))
  await forgetFiles(page)
  await page.evaluate(forgetStored)
  const missingFile = page.waitForResponse((response) => response.status() === 503)
  site.host.faults = (path) => (path.endsWith('.css') ? 502 : undefined)
  await page.getByRole('link', { name: 'Servidores' }).click()
  await missingFile
  site.host.faults = undefined
  // A quicker press on the next link would count as part of a double press.
  await page.waitForTimeout(600)
  await page.getByRole('link', { name: 'Calculadora Mbps', exact: true }).click()
  await expect.poll(() => page.evaluate(isPageKept)).toBe(true)

  await forgetFiles(page)
  site.host.faults = () => 'cut'
  await page.reload()
  await page.getByLabel('Mbps (megabits por segundo)').fill('800')
  await expect.poll(() => page.getByLabel('MB/s (megabytes por segundo)').inputValue()).toBe('100')
  expect(await page.evaluate(() => getComputedStyle(document.body).display)).toBe('flex')
  await page.goto('/servidores')
  await page.getByText('Esta página ainda não foi salva neste aparelho.').waitFor()
})

test('offline, a page whose files were deleted is missing, until the visitor opens it again, even by a link', async () => {
  const page = await site.visit('/calculadora-mbps')
  await expect.poll(() => page.evaluate(isFullyCached)).toBe(true)
  await expect.poll(() => page.evaluate(async () => Boolean(await caches.match('/')))).toBe(true)
  await page.evaluate(async () => {
    const script = document.querySelector<HTMLLinkElement>('link[href*="/assets/calculadora-mbps"]')!.href
    for (const name of await caches.keys()) await (await caches.open(name)).delete(script)
  })
  await forgetFiles(page)
  site.host.faults = () => 'cut'
  await page.reload()
  await page.getByText('Esta página ainda não foi salva neste aparelho.').waitFor()
  await page.getByRole('link', { name: 'Voltar ao início' }).click()
  await waitForScripts(page)
  site.host.faults = undefined
  await page.getByRole('link', { name: 'Calculadora Mbps', exact: true }).click()
  const speed = page.getByLabel('Mbps (megabits por segundo)')
  await speed.waitFor()
  await expect.poll(() => page.evaluate(isFullyCached)).toBe(true)
  await forgetFiles(page)
  site.host.faults = () => 'cut'
  await page.reload()
  await speed.waitFor()
})

test('a page that was opened once opens quickly even while the connection is down', async () => {
  const page = await site.visit('/calculadora-mbps')
  await expect.poll(() => page.evaluate(isFullyCached)).toBe(true)
  await forgetFiles(page)
  site.host.faults = () => 'stall'
  await page.reload({ waitUntil: 'commit' })
  await page.getByLabel('Mbps (megabits por segundo)').fill('800')
  await expect.poll(() => page.getByLabel('MB/s (megabytes por segundo)').inputValue()).toBe('100')
})

test('a guide whose code got lost on a silently dead connection opens by itself once the line is back', async () => {
  const page = await site.visit('/guias')
  // The service worker waits longer while other files arrive, such as those of the three home pages.
  const isHomeKept = async () => {
    const pages = await Promise.all(['/', '/en', '/es'].map((path) => caches.match(path)))
    return pages.every(Boolean)
  }
  await expect.poll(() => page.evaluate(isHomeKept)).toBe(true)
  site.host.faults = () => 'stall'
  const lost = page.waitForRequest(/o-que-e-ping/)
  await page.getByRole('link', { name: 'O que é ping e qual valor é bom?' }).click()
  await lost
  await page.waitForTimeout(1000)
  site.host.faults = undefined
  await page.getByRole('heading', { name: 'Ping é tempo, não velocidade' }).waitFor()
})

test('while a proxy responds for a host that is down, cached pages open, and others open once it is back', async () => {
  const page = await site.visit('/calculadora-mbps')
  await expect.poll(() => page.evaluate(isFullyCached)).toBe(true)
  await forgetFiles(page)
  const asked: string[] = []
  site.host.faults = (path, method) => {
    if (path === '/faq') asked.push(method)
    return path.startsWith('/api/') ? undefined : 502
  }
  await page.goto('/calculadora-mbps/?de=amigo')
  await page.getByRole('heading', { name: 'Mbps ou MB/s?' }).waitFor()
  expect(page.url()).toBe(`${site.url}/calculadora-mbps?de=amigo`)
  expect(await page.evaluate(() => document.fonts.load('1rem Manrope'))).not.toEqual([])
  await page.goto('/faq')
  await page.getByText('Esta página ainda não foi salva neste aparelho.').waitFor()
  // Waits until the offline page has checked several times whether `/faq` is available. It must not reload while these
  // checks fail.
  await expect.poll(() => asked.length).toBeGreaterThan(2)
  expect(asked.filter((method) => method === 'GET')).toHaveLength(1)
  site.host.faults = undefined
  await page.getByRole('heading', { name: 'Perguntas frequentes' }).waitFor()
})

test('a guide whose code is still missing when the site responds again opens after one reload', async () => {
  const page = await site.visit('/guias')
  await expect.poll(() => page.evaluate(isFullyCached)).toBe(true)
  site.host.faults = () => 502
  await page.getByRole('link', { name: 'O que é ping e qual valor é bom?' }).click()
  await page.getByRole('button', { name: 'Tentar de novo' }).waitFor()
  // Safari doesn't request a script again after a network error, so the service worker responds with status 503
  // instead.
  expect(await page.evaluate(() => fetch('/assets/missing.js').then(({ status }) => status))).toBe(503)
  // Keeps the guide's script failing. This has the same effect as in Firefox and Safari, which don't request a script
  // again after a failed download.
  site.host.faults = (path) => (path.startsWith('/assets/o-que-e-ping') ? 502 : undefined)
  let loads = 0
  page.on('load', () => loads++)
  await page.getByRole('heading', { name: 'Ping é tempo, não velocidade' }).waitFor()
  await expect.poll(() => loads).toBe(1)
  await page.waitForLoadState('networkidle')
  expect(loads).toBe(1)
})

test('a first page whose scripts a proxy couldn’t deliver works once the host is back', async () => {
  site.host.faults = (path) => (path.endsWith('.js') ? 502 : undefined)
  const page = await site.visit('/calculadora-mbps')
  const speed = page.getByLabel('MB/s (megabytes por segundo)')
  await page.getByLabel('Mbps (megabits por segundo)').fill('400')
  expect(await speed.inputValue()).not.toBe('50')
  site.host.faults = undefined
  await page.waitForEvent('load')
  await page.getByLabel('Mbps (megabits por segundo)').fill('800')
  await expect.poll(() => speed.inputValue()).toBe('100')
})

test('a speed test without a responding host loads no scripts: Firefox and Safari would never request them again', async () => {
  const page = await site.visit('/', { serviceWorkers: 'block' })
  await page.waitForLoadState('networkidle')
  const asked: string[] = []
  site.host.faults = (path) => {
    asked.push(path)
    return 502
  }
  const start = page.getByRole('button', { name: 'INICIAR TESTE' })
  await start.click()
  await page.getByRole('alert').filter({ hasText: 'Nenhum servidor de teste respondeu.' }).waitFor()
  expect(asked.filter((path) => /throughput|ResultView|FeedbackCard|GameScreen/.test(path))).toEqual([])
  site.host.faults = undefined
  await start.click()
  await page.getByRole('status').filter({ hasText: 'Testando download' }).waitFor()
  await page.context().close()
})

test('trying again without a network never leaves the site, even if nothing is cached', async () => {
  const page = await site.visit('/guias', { serviceWorkers: 'block' })
  await waitForScripts(page)
  await page.context().setOffline(true)
  await page.getByRole('link', { name: 'O que é ping e qual valor é bom?' }).click()
  const retry = page.getByRole('button', { name: 'Tentar de novo' })
  await retry.waitFor()
  // The button is where the link was, so a quicker press would count as part of a double press.
  await page.waitForTimeout(600)
  await retry.click()
  await page.waitForTimeout(500)
  expect(await retry.isVisible()).toBe(true)
  await page.context().setOffline(false)
  await page.getByRole('heading', { name: 'Ping é tempo, não velocidade' }).waitFor()
})

test('a page missing from the device is requested once when the site is back, even if no page comes back', async () => {
  const page = await site.visit('/calculadora-mbps')
  await expect.poll(() => page.evaluate(isFullyCached)).toBe(true)
  site.host.faults = () => 502
  await page.goto('/faq')
  const asked: string[] = []
  site.host.faults = (path, method) => {
    if (path !== '/faq') return
    asked.push(method)
    // With status 204, the browser stays on the current page, as it does for a download.
    return 204
  }
  await expect.poll(() => asked.length).toBeGreaterThan(4)
  expect(asked.filter((method) => method === 'GET')).toHaveLength(1)
})

test('a guide switches its language without a network, and keeps the reader’s place', async () => {
  const page = await site.visit('/guias/o-que-e-ping')
  await waitForScripts(page)
  site.host.faults = () => 'cut'
  await page.evaluate(() => scrollTo({ top: 900, behavior: 'instant' }))
  // Clicks by script, because a mouse click would first scroll to the sticky header's original position.
  await page.getByRole('link', { name: 'English' }).evaluate((link: HTMLElement) => link.click())
  await page.getByRole('heading', { name: 'What is ping, and what is a good value?' }).waitFor()
  expect(await page.evaluate(() => scrollY)).toBeGreaterThan(400)
})

test('a guide, a tool and a game that are missing from the device say so, and open once the network is back', async () => {
  const page = await site.visit('/guias', { reducedMotion: 'reduce' })
  await page.waitForLoadState('networkidle')
  const expectOfflineMessage = async (open: () => Promise<void>, apology: string) => {
    await page.context().setOffline(true)
    await open()
    await page.getByText(apology).waitFor()
    await page.context().setOffline(false)
  }
  await expectOfflineMessage(
    () => page.getByRole('link', { name: 'O que é ping e qual valor é bom?' }).click(),
    'Esta página ainda não foi salva neste aparelho.',
  )
  await page.getByRole('heading', { name: 'Ping é tempo, não velocidade' }).waitFor()

  await page.goto('/', { waitUntil: 'networkidle' })
  await expectOfflineMessage(
    () => page.getByRole('link', { name: 'Meu IP', exact: true }).first().click(),
    'Esta página ainda não foi salva neste aparelho.',
  )
  await page.getByRole('heading', { name: 'Seu endereço IP público' }).waitFor()

  await page.goto('/', { waitUntil: 'networkidle' })
  await expectOfflineMessage(
    () => page.getByRole('button', { name: 'Jogar Zorbo Climb agora' }).click(),
    'O jogo ainda não foi baixado neste aparelho.',
  )
  await page.getByRole('button', { name: 'Escalar!' }).waitFor()
  await page.context().close()
})

test('a climb that loses the network as it begins can be finished, and its score is kept', async () => {
  const page = await site.visit('/jogo', { reducedMotion: 'reduce' })
  // `Continuar` closes the dialogs about the climb. Which of them open depends on the day's goals.
  for (const name of ['Agora não', 'Fechar', 'Continuar']) {
    const button = page.getByRole('dialog').getByRole('button', { name, exact: true })
    // Doesn't wait for the button to disappear, because the next dialog has the same one.
    await page.addLocatorHandler(button, () => button.click(), { noWaitAfter: true })
  }
  const stored = (key: string) => page.evaluate((key) => localStorage.getItem(`zorboclimb.${key}`), key)
  await page.getByRole('button', { name: 'Escalar!' }).waitFor()
  await expect.poll(() => stored('rankingTickets.v1')).not.toBeNull()
  site.host.faults = () => 'cut'
  await page.getByRole('button', { name: 'Escalar!' }).click()
  // Nobody steers, so the climb soon ends.
  await page.getByLabel('Digite seu nome').fill('Ana')
  await page.getByRole('button', { name: 'Entrar no ranking' }).click()
  await page.getByText('Pontuação salva!').waitFor()
  expect(await stored('pending.v1')).toContain('"name":"Ana"')
})

test('the installed game opens offline after a single visit in any language, even after a release, months later', async () => {
  const page = await site.visit('/en/jogo')
  await expect.poll(() => page.evaluate(async () => Boolean(await caches.match('/jogo')))).toBe(true)
  // The release needs a file that doesn't arrive, as when the player leaves early.
  appendFileSync(join(buildFolder, 'client', 'jogo.html'), '<script src="/assets/late.js"></script>')
  await site.host.reloadBuild()
  await page.goto('/jogo')
  await page.waitForLoadState('networkidle')

  // Simulates that 90 days pass, by renaming the cache for files.
  await page.evaluate(async () => {
    const name = (await caches.keys()).find((name) => name.startsWith('zq-files-'))!
    const files = await caches.open(name)
    const aged = await caches.open(name.replace(/\d+/, (period) => String(Number(period) - 2)))
    for (const file of await files.keys()) await aged.put(file, (await files.match(file))!)
    await caches.delete(name)
  })
  const workers = await page.context().newCDPSession(page)
  await workers.send('ServiceWorker.enable')
  await workers.send('ServiceWorker.stopAllWorkers')
  await page.goto('/faq')
  const countFileCaches = async () =>
    (await caches.keys()).filter((name) => name.startsWith('zq-files')).length
  await expect.poll(() => page.evaluate(countFileCaches)).toBe(1)
  await forgetFiles(page)
  site.host.faults = () => 'cut'
  await page.goto('/jogo')
  await page.getByRole('button', { name: 'Escalar!' }).waitFor()
})

test('a device without space for a new release keeps the version of a page that it has stored', async () => {
  const page = await site.visit('/contato')
  await expect.poll(() => page.evaluate(isFullyCached)).toBe(true)
  const device = await page.context().newCDPSession(page)
  const { usage } = await device.send('Storage.getUsageAndQuota', { origin: site.url })
  await device.send('Storage.overrideQuotaForOrigin', { origin: site.url, quotaSize: usage + 500_000 })
  writeFileSync(join(buildFolder, 'client/assets/large.js'), ' '.repeat(1_000_000))
  appendFileSync(join(buildFolder, 'client/contato.html'), '<script src="/assets/large.js"></script>')
  await site.host.reloadBuild()
  await page.reload({ waitUntil: 'networkidle' })
  await forgetFiles(page)
  site.host.faults = () => 'cut'
  await page.reload()
  await page.getByRole('heading', { name: 'Contato' }).waitFor()
})

test('a reload requests a file again that got stuck on a dead connection', async () => {
  const page = await site.visit('/contato')
  await expect.poll(() => page.evaluate(isFullyCached)).toBe(true)
  // Without `no-store`, Chromium itself would hold the second request back for twenty seconds.
  const requestFile = () =>
    page.evaluate(async () => {
      const signal = AbortSignal.timeout(10_000)
      return (await fetch('/assets/stuck.js', { cache: 'no-store', signal })).status
    })
  let isStuck = false
  site.host.faults = (path) => {
    if (path !== '/assets/stuck.js') return
    isStuck = true
    return 'stall'
  }
  requestFile().catch(() => {})
  await expect.poll(() => isStuck).toBe(true)
  site.host.faults = undefined
  await page.reload()
  expect(await requestFile()).toBe(404)
})

test('an updated worker reloads an open page once, and never the panel', async () => {
  const panel = await site.visit('/en/adm')
  const isControlled = () => panel.evaluate(() => navigator.serviceWorker.controller !== null)
  await expect.poll(isControlled).toBe(true)
  await panel.reload({ waitUntil: 'networkidle' })
  const page = await panel.context().newPage()
  let loads = 0
  page.on('load', () => loads++)
  const workers = await page.context().newCDPSession(page)
  await workers.send('ServiceWorker.enable')
  await page.goto('/')
  // Waits for a button that only appears once the page's scripts run.
  await page.getByRole('button', { name: 'Só necessários' }).waitFor()

  const panelRequests: string[] = []
  panel.on('request', (request) => request.isNavigationRequest() && panelRequests.push(request.url()))
  const panelIsUpdated = panel.evaluate(
    () => new Promise((resolve) => navigator.serviceWorker.addEventListener('controllerchange', resolve)),
  )
  appendFileSync(join(buildFolder, 'client', 'sw.js'), '// The next version.\n')
  await site.host.reloadBuild()
  const loadsAfterUpdate = async () => {
    // `evaluate` fails if the page reloads during the call.
    const isWaiting = await page.evaluate(installUpdate).catch(() => false)
    // A new service worker waits while the old one is busy. Browsers soon stop the old one, but not during a test.
    if (isWaiting) await workers.send('ServiceWorker.stopAllWorkers')
    return loads
  }
  await expect.poll(loadsAfterUpdate).toBe(2)
  expect(await loadsAfterUpdate()).toBe(2)
  await panelIsUpdated
  expect(panelRequests).toEqual([])
})

/** Empties the browser's HTTP cache, so that cached files can only come from the service worker. */
async function forgetFiles(page: Page): Promise<void> {
  const network = await page.context().newCDPSession(page)
  await network.send('Network.clearBrowserCache')
}

/** Resolves with whether the site's caches contain the page and every script, style and font that it has loaded. */
async function isFullyCached(): Promise<boolean> {
  const resources = performance.getEntriesByType('resource').map(({ name }) => name)
  const files = resources.filter((url) => /\/(assets|fonts)\//.test(url))
  const kept = await Promise.all([location.href, ...files].map((url) => caches.match(url)))
  return kept.every(Boolean)
}

/** Updates the service worker. Resolves with whether the new one has to wait before it can take over. */
async function installUpdate(): Promise<boolean> {
  const registration = await navigator.serviceWorker.ready
  await registration.update()
  while (registration.installing) await new Promise((resolve) => setTimeout(resolve, 20))
  return registration.waiting !== null
}
