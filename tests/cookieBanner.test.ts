import type { Locator } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { phone } from './support/fingers.ts'
import { expectInView, isInView } from './support/inView.ts'
import { openSite, type Site } from './support/site.ts'

// Only first-time visitors see the banner, and it must not cover what they came for.

let site: Site
beforeAll(async () => {
  site = await openSite()
})
afterAll(() => site.close())

const laptop = { width: 1366, height: 650 }
const windows = [
  { width: 360, height: 560 },
  { width: 360, height: 740 },
  { width: 568, height: 320 },
  { width: 740, height: 290 },
  { width: 1024, height: 690 },
  { width: 1280, height: 593 },
  laptop,
]

test.each([
  ['/', 'INICIAR TESTE'],
  ['/teste-ping', 'INICIAR TESTE DE PING'],
  ['/teste-perda-pacotes', 'INICIAR TESTE'],
  ['/teste-estabilidade', 'INICIAR'],
  ['/radar', 'Iniciar radar'],
  ['/zorbo-climb', 'Aceitar o desafio'],
])('the main button of %s is never covered, in any window', async (path, name) => {
  const page = await site.visit(path)
  // Waits until the banner accepts presses. Before that, `isInView` ignores it.
  await page.getByRole('button', { name: 'Só necessários' }).click({ trial: true })
  const covered = []
  for (const size of windows) {
    await page.setViewportSize(size)
    if (!(await isInView(page.locator('main').getByText(name, { exact: true })))) covered.push(size)
  }
  expect(covered).toEqual([])
  await page.context().close()
})

test('on paper, neither the banner nor the header of a scrolled page covers text', async () => {
  const page = await site.visit('/guias/o-que-e-ping')
  const banner = page.getByRole('dialog', { name: 'Preferências de cookies' })
  await banner.waitFor()
  await page.evaluate(() => scrollTo(0, 800))
  await page.emulateMedia({ media: 'print' })
  expect(await banner.isVisible()).toBe(false)
  expect(await isInView(page.getByRole('link', { name: 'ZorboTest, início' }).first())).toBe(false)
  await page.context().close()
})

test.each([540, 640, 740])(
  'a first visitor with a screen %d pixels high can start a test immediately',
  async (height) => {
    const page = await site.visit('/', phone(360, height))
    const banner = await page.getByRole('dialog').boundingBox()
    const start = await page.getByRole('button', { name: 'INICIAR TESTE' }).boundingBox()
    expect(start!.y + start!.height).toBeLessThanOrEqual(banner!.y)
    await page.context().close()
  },
)

test.each([phone(360, 640), { viewport: laptop, reducedMotion: 'reduce' as const }])(
  'the outcome of a test scrolls into view in a window of $viewport.width × $viewport.height',
  async (visitor) => {
    const page = await site.visit('/', visitor)
    const press = async (button: Locator) => {
      // Looks at the page before each press. Quicker ones count as part of a double press.
      await page.waitForTimeout(600)
      await (visitor.hasTouch ? button.tap() : button.click())
    }
    const start = page.getByRole('button', { name: 'INICIAR TESTE' })
    const cancel = page.getByRole('button', { name: 'Cancelar' })
    const noAnswer = page.getByRole('alert').filter({ hasText: 'Nenhum servidor de teste respondeu.' })
    const fail = async () => {
      site.host.faults = (path) => (/^\/(api\/test|cdn-cgi)\//.test(path) ? 503 : undefined)
      await press(start)
      await expectInView(noAnswer)
      site.host.faults = undefined
    }
    await fail()
    await press(start)
    await press(cancel)
    await expectInView(page.getByText('Teste cancelado. Nenhum resultado foi salvo.'))
    await fail()

    await page.goto('/teste-ping')
    await press(start)
    await expectInView(cancel)
    await press(cancel)
    await expectInView(page.getByText('Teste cancelado.'))
    await fail()
    await page.context().close()
  },
)
