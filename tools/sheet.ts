import { writeFileSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { createServer } from 'vite'
import { findBrowser } from './browser.ts'

/**
 * Draws a contact sheet, one of the modules in `sheets/`, into a PNG: what is drawn is judged by eye.
 *
 *   npm run sheet -- NAME FILE.png [ROW …] [--zoom=2] [--only=TITLE]
 *
 * With a part of their titles, only those columns are drawn. Each module says which other options it has.
 */
const words = process.argv.slice(2)
const options = Object.fromEntries(
  words.filter((word) => /^--\w+=/.test(word)).map((word) => word.slice(2).split(/=(.*)/s)),
)
const [name, file, ...rows] = words.filter((word) => !word.startsWith('--'))
if (!name || !file) {
  console.error('npm run sheet -- NAME FILE.png [ROW …] [--zoom=2] [--only=TITLE]')
  process.exit(2)
}

const server = await createServer({
  configFile: false,
  envPrefix: 'ZORBO_',
  appType: 'custom',
  logLevel: 'warn',
  server: { host: '127.0.0.1', port: 5300, hmr: false, watch: null },
  optimizeDeps: { noDiscovery: true },
})
await server.listen()
const browser = await chromium.launch({ executablePath: findBrowser() })
try {
  const origin = server.resolvedUrls!.local[0]!
  const page = await browser.newPage()
  page.on('console', (message) => console.log(message.text()))
  page.on('pageerror', (error) => console.error(error.stack))
  await page.route(origin, (route) => route.fulfill({ contentType: 'text/html', body: '<!doctype html>' }))
  await page.goto(origin)
  const { picture, faults } = await page.evaluate(
    async ({ painter, sheet, rows, options }) => {
      const { paintSheet } = await import(painter)
      const { default: describe } = await import(sheet)
      return paintSheet(await describe(rows, options), Number(options.zoom ?? 1), options.only ?? '')
    },
    { painter: '/tools/sheets/sheet.ts', sheet: `/tools/sheets/${name}.ts`, rows, options },
  )
  writeFileSync(file, Buffer.from(picture, 'base64'))
  for (const fault of faults) console.error(fault)
  process.exitCode = faults.length > 0 ? 1 : 0
} finally {
  await browser.close()
  await server.close()
}
