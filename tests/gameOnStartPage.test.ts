import { afterAll, beforeAll, expect, test } from 'vitest'
import { expectInSight, isInSight } from './support/inSight.ts'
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
  'in a window of %i × %i, a first visitor finds the game and all that it asks him',
  async (width, height) => {
    const isPhone = width < 1000
    const page = await site.visit('/', {
      viewport: { width, height },
      isMobile: isPhone,
      hasTouch: isPhone,
      // Without a splash the lobby greets him sooner.
      reducedMotion: 'reduce',
    })
    const button = (name: string) => page.getByRole('button', { name })
    await button('INICIAR TESTE').click()
    await expectInSight(button('Enquanto mede, jogar Zorbo Climb'))
    await button('Cancelar').click()

    await button('Jogar Zorbo Climb').click()
    await expectInSight(button('Escalar!'))
    // News of collections and of the season's pass, and at last the reward of the day.
    const greeting = page.getByRole('dialog').and(page.locator('[aria-modal="true"]'))
    const claim = greeting.getByRole('button', { name: 'Resgatar prêmio' })
    const answer = greeting.getByRole('button', { name: 'Agora não' }).or(claim)
    await expectInSight(answer)
    await answer.hover()
    const before = await page.evaluate(() => scrollY)
    await page.mouse.wheel(0, -60)
    await expect.poll(() => page.evaluate(() => scrollY)).toBeLessThan(before)

    const goOn = greeting.getByRole('button', { name: 'Continuar' })
    // A press in a window's first moment doesn't count: he may have meant what stood there before.
    const pressUntilOver = async () => {
      if ((await answer.isVisible()) && (await isInSight(answer))) await answer.click()
      return goOn.isVisible()
    }
    await expect.poll(pressUntilOver, { timeout: 60_000 }).toBe(true)
    await expectInSight(goOn)
    await page.context().close()
  },
)
