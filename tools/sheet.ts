import { writeFileSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { createServer } from 'vite'
import { findBrowser } from './browser.ts'

/**
 * Draws a contact sheet, one of the modules in `sheets/`, into a PNG: what is drawn is judged by eye.
 *
 *   npm run sheet -- NAME FILE.png [ROW …] [--zoom=2] [--only=TITLE]
 *
 * With a part of their titles, only those columns are drawn.
 */
const options = process.argv.slice(2)
const optionOf = (option: string) =>
  options.find((text) => text.startsWith(`--${option}=`))?.slice(option.length + 3)
const zoom = Number(optionOf('zoom') ?? 1)
const only = optionOf('only') ?? ''
const [name, file, ...rows] = options.filter((option) => !option.startsWith('--'))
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
    async ({ painter, sheet, rows, zoom, only }) => {
      const { paintSheet } = await import(painter)
      const { default: describe } = await import(sheet)
      return paintSheet(await describe(rows), zoom, only)
    },
    { painter: '/tools/sheets/sheet.ts', sheet: `/tools/sheets/${name}.ts`, rows, zoom, only },
  )
  writeFileSync(file, Buffer.from(picture, 'base64'))
  for (const fault of faults) console.error(fault)
  process.exitCode = faults.length > 0 ? 1 : 0
} finally {
  await browser.close()
  await server.close()
}
