import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { suspensionFigures } from '#engine/figures.ts'
import { openSlowLine } from '../tools/bench/slowLine.ts'
import { startLineProcess } from '../tools/bench/speedTest.ts'
import { openSite, type Site } from './support/site.ts'

let site: Site
beforeAll(async () => {
  site = await openSite()
})
afterAll(() => site.close())

const start = (page: Page) => page.getByRole('button', { name: 'INICIAR TESTE' }).click()
const storedTests = (page: Page) => page.evaluate(() => localStorage.getItem('qx:history:v1'))

/** Opens the site over a simulated connection, and starts a test. */
async function visitAndStartTest({ port }: { port: number }): Promise<Page> {
  const page = await site.visit(site.url.replace(String(site.host.port), String(port)))
  await start(page)
  return page
}

test.concurrent.each([
  ['Medindo latência', /queda de conexão\.$|não respondeu/],
  ['Testando download', /queda de conexão\. Antes disso medimos: ping \d+\sms\.$/],
  ['Testando upload', /queda de conexão\. Antes disso medimos: ping \d+\sms, download \d+,\d\sMbps\.$/],
])('a connection that drops at "%s" leads to a message, and nothing is stored', async (phase, words) => {
  const line = await openSlowLine(site.host.port, 50)
  const page = await visitAndStartTest(line)
  await page.getByRole('status').filter({ hasText: phase }).waitFor()
  line.die()
  await page.getByRole('alert').filter({ hasText: words }).waitFor()
  expect(await storedTests(page)).toBeNull()
  line.close()
})

test.concurrent('a slow connection is measured correctly while the page is busy, and its result doesn’t move the text being read', async () => {
  // Simulates the connection in a separate process, because the tests running in parallel keep this process busy.
  const line = await startLineProcess(site.host.port, 4, 4)
  const page = await visitAndStartTest(line)
  await page.getByRole('status').filter({ hasText: 'Testando download' }).waitFor()
  // Keeps the page busy for longer than `maxGap`. The speed test must not mistake this for a device that was asleep.
  await page.evaluate((ms) => {
    const end = Date.now() + ms
    while (Date.now() < end);
  }, suspensionFigures.maxGap + 1000)
  const text = page.getByRole('heading', { name: 'Como o teste funciona' })
  await text.scrollIntoViewIfNeeded()
  const top = (await text.boundingBox())!.y
  await page.getByRole('heading', { name: 'Resultado técnico' }).waitFor()
  expect((await text.boundingBox())!.y).toBeCloseTo(top, -1)
  const [{ download, upload }] = JSON.parse((await storedTests(page))!)
  expect(download).toBeGreaterThan(3)
  expect(download).toBeLessThan(4.4)
  expect(upload).toBeGreaterThan(2)
  expect(upload).toBeLessThan(4.4)
  line.close()
})

test.concurrent('a ping test that fails doesn’t move the text being read below it', async () => {
  const page = await site.visit('/teste-ping')
  await page.getByRole('button', { name: 'INICIAR TESTE DE PING' }).click()
  await page.getByRole('progressbar').waitFor()
  const text = page.getByRole('heading', { name: 'Ping e jitter em linguagem simples' })
  await text.evaluate((heading) => heading.scrollIntoView({ behavior: 'instant' }))
  const top = (await text.boundingBox())!.y
  await page.context().setOffline(true)
  await page.getByRole('alert').waitFor()
  // The page would scroll to the message only after two frames.
  await page.waitForTimeout(500)
  expect((await text.boundingBox())!.y).toBeCloseTo(top, -1)
})

test.concurrent('a test without a download is shown but not rated, and not reported as saved if storage is full', async () => {
  const page = await site.visit('/')
  await page.route('**/api/test/download*', (route) => route.abort())
  await page.evaluate(() => {
    Storage.prototype.setItem = () => {
      throw new DOMException('full', 'QuotaExceededError')
    }
  })
  await start(page)
  await page.getByRole('heading', { name: 'Não conseguimos avaliar sua conexão' }).waitFor()
  expect(await page.getByText('Dados insuficientes', { exact: true }).count()).toBe(5)
  expect(await page.getByText('Dados insuficientes para o gráfico de download.').count()).toBe(1)
  expect(await page.getByText('Teste salvo').count()).toBe(0)
})

test.concurrent('a second tab waits until the first one has finished measuring', async () => {
  const first = await site.visit('/')
  const second = await first.context().newPage()
  await second.goto('/')
  await start(first)
  await first.getByRole('status').filter({ hasText: 'Medindo latência' }).waitFor()
  await start(second)
  await second.getByText('Esperando outra aba terminar de medir').waitFor()
  await first.getByRole('button', { name: 'Cancelar' }).click()
  await second.getByRole('status').filter({ hasText: 'Medindo latência' }).waitFor()
})

test('a device that slept during a test says so instead of showing a wrong figure', async () => {
  const page = await site.visit('/')
  await start(page)
  await page.getByRole('status').filter({ hasText: 'Testando download' }).waitFor()
  const browser = await page.context().browser()!.newBrowserCDPSession()
  const { processInfo } = await browser.send('SystemInfo.getProcessInfo')
  const pages = processInfo.filter(({ type }) => type === 'renderer').map(({ id }) => id)
  for (const id of pages) process.kill(id, 'SIGSTOP')
  await new Promise((awake) => setTimeout(awake, suspensionFigures.maxGap + 1000))
  for (const id of pages) process.kill(id, 'SIGCONT')
  await page.getByRole('alert').filter({ hasText: 'a tela apagou' }).waitFor()
  expect(await storedTests(page)).toBeNull()
})
