/*
 * Runs a Vite server and a Chromium for as long as a callback needs a page, then closes both, even
 * if the callback throws.
 */
import { chromium, type Page } from 'playwright-core'
import { createServer } from 'vite'
import { provideBrowser } from './browser.ts'

/** Opens an empty page that can import the project's modules by path, such as `/tools/sheets/sheet.ts`. */
export async function withGamePage<T>(use: (page: Page) => Promise<T>): Promise<T> {
  const server = await createServer({
    configFile: false,
    envPrefix: 'ZORBO_',
    appType: 'custom',
    logLevel: 'warn',
    server: { host: '127.0.0.1', port: 5300, hmr: false, watch: null },
    optimizeDeps: { noDiscovery: true },
  })
  await server.listen()
  const browser = await chromium.launch({ executablePath: provideBrowser() })
  try {
    const origin = server.resolvedUrls!.local[0]!
    const page = await browser.newPage()
    page.on('console', (message) => console.log(message.text()))
    page.on('pageerror', (error) => console.error(error.stack))
    // Only the page's own address gets this empty document. Imports by path have the same origin
    // and still reach Vite. The route must be in place before `goto`.
    await page.route(origin, (route) => route.fulfill({ contentType: 'text/html', body: '<!doctype html>' }))
    await page.goto(origin)
    // Without `await`, the browser would close before the callback is done.
    return await use(page)
  } finally {
    await browser.close()
    await server.close()
  }
}
