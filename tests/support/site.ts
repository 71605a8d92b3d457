import { type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { startTestHost, type TestHost, type TestHostOptions } from '../../host/testHost.fixture.ts'
import { findBrowser } from '../../tools/browser.ts'

/** End-to-end tests open the site under this host name, because visits to a bare loopback address aren't counted. */
const siteName = 'zorbotest.com'
const panelName = 'adm.zorbotest.com'
/** Timeout for each step of a journey: twice the duration of a speed test. */
const timeoutMs = 60_000

/** The built site on a temporary host, with a browser to visit it. */
export interface Site {
  host: TestHost
  url: string
  panelUrl: string
  /** Opens a path or a full URL as a new visitor, with empty storage. */
  visit(path: string, visitor?: BrowserContextOptions): Promise<Page>
  close(): Promise<void>
}

export async function openSite(options?: TestHostOptions): Promise<Site> {
  const host = await startTestHost(options)
  const url = `http://${siteName}:${host.port}`
  const panelUrl = `http://${panelName}:${host.port}`
  const browser = await chromium.launch({
    executablePath: findBrowser(),
    // Enables the back/forward cache, as in people's browsers. `page.goBack()` doesn't support it.
    ignoreDefaultArgs: ['--disable-back-forward-cache'],
    args: [
      // Resolves every host name to this machine, so that the tests never reach the internet.
      '--host-resolver-rules=MAP * 127.0.0.1',
      `--unsafely-treat-insecure-origin-as-secure=${url},${panelUrl}`,
      '--disable-blink-features=AutomationControlled',
    ],
  })
  const userAgent = `Mozilla/5.0 (X11; Linux x86_64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/${browser.version()} Safari/537.36`
  return {
    host,
    url,
    panelUrl,
    async visit(path, visitor) {
      const context = await browser.newContext({ baseURL: url, userAgent, locale: 'pt-BR', ...visitor })
      context.setDefaultTimeout(timeoutMs)
      await context.addInitScript(removeNewerFeatures)
      const page = await context.newPage()
      await page.goto(path)
      return page
    },
    async close() {
      await browser.close()
      await host.close()
    },
  }
}

/** Waits until the page's scripts run. On a busy machine, that may be long after `networkidle`. */
export async function waitForScripts(page: Page): Promise<void> {
  await page.waitForFunction(() => window.__isAlive)
}

/**
 * Removes functions that the oldest supported browsers lack, so that journeys fail if a page uses one. The operators'
 * panel requires newer browsers than the public site.
 */
function removeNewerFeatures(): void {
  const newer: [object, ...string[]][] = [
    [URL, 'canParse', 'parse'],
    [Response, 'json'],
    [AbortSignal, 'any'],
    [Promise, 'withResolvers', 'try'],
    [Object, 'groupBy'],
    [Map, 'groupBy'],
    [Array, 'fromAsync'],
    [Set.prototype, 'union', 'intersection', 'difference', 'isSubsetOf', 'isSupersetOf', 'isDisjointFrom'],
  ]
  const isPanel = location.hostname.startsWith('adm.') || location.pathname.startsWith('/adm')
  if (!isPanel)
    newer.push(
      [Array.prototype, 'toSorted', 'toReversed', 'toSpliced', 'with'],
      [String.prototype, 'isWellFormed', 'toWellFormed'],
    )
  for (const [owner, ...names] of newer) for (const name of names) Reflect.deleteProperty(owner, name)
}
