import { afterEach, beforeEach, expect, type MockInstance, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { achievementsEvent } from '#game/model/achievements/record.ts'
import { announce } from '#game/model/announce.ts'
import { saveBestHeight } from '#game/model/progress/records.ts'
import { equipItem } from '#game/model/progress/wardrobe.ts'
import { storeRichPlayer } from '#game/model/richPlayer.fixture.ts'
import { seededRandom } from '#game/model/seededRandom.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
import '#shell/theme.css'
import { freezeRun, openGame, pauseAfterASecond, speedUpPage } from '#game/screen/openGame.fixture.tsx'

beforeEach(async () => {
  localStorage.clear()
  await page.viewport(390, 844)
  speedUpPage()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  document.documentElement.classList.remove('dark')
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const focused = () => document.activeElement?.textContent

test('leads from the lobby through a run and back', async () => {
  saveBestHeight(90)
  await openGame()
  await expect.element(page.getByRole('img', { name: 'Recorde pessoal: 90 m' })).toBeVisible()
  await expect.poll(focused).toBe('Escalar!')

  await button('Loja').click()
  await expect.element(page.getByRole('dialog', { name: 'Loja' })).toBeVisible()
  expect(button('Loja').element().ariaCurrent).toBe('true')
  await userEvent.keyboard('{Escape}')
  await expect.poll(focused).toBe('Loja')
  await button('Loja').click()
  await button('Ranking').click()
  await expect.element(page.getByRole('dialog', { name: 'Ranking global' })).toBeVisible()
  await userEvent.keyboard('{Escape}')
  await expect.poll(focused).toBe('Ranking')

  // Closing a panel must return the focus to the button that opened it.
  const season = page.getByRole('button', { name: /^Temporada · / })
  await season.click()
  await expect.element(page.getByRole('dialog', { name: 'Passe de Temporada' })).toBeVisible()
  await userEvent.keyboard('{Escape}')
  await expect.element(season).toHaveFocus()

  const pause = pauseAfterASecond()
  await button('Escalar!').click()
  await pause
  await expect.poll(focused).toBe('Continuar')
  await button('Encerrar partida').click()
  await button('Cancelar').click()
  await button('Encerrar partida').click()
  await button('Encerrar').click()

  const results = page.getByRole('article')
  await expect
    .element(results.getByText('Nova melhor pontuação!').or(results.getByText(/Faltaram só/)))
    .toBeVisible()
  // Dialogs about the run cover the results, and take the focus.
  await expect.poll(focused).toBe('Continuar')
  await expect
    .poll(async () => {
      if (focused() !== 'Jogar novamente') await userEvent.keyboard('{Enter}')
      return focused()
    })
    .toBe('Jogar novamente')
  await userEvent.keyboard('{Enter}')
  await expect.poll(focused).toBe('Escalar!')
})

test('a finger that is still steering when the run ends presses nothing that appears beneath it', async () => {
  await openGame()
  const resumeRun = freezeRun()
  await button('Escalar!').click()
  await expect.element(button('Pausar')).toBeVisible()
  const finger = { bubbles: true, cancelable: true, pointerType: 'touch' }
  const press = (target: Element) => target.dispatchEvent(new PointerEvent('pointerdown', finger))
  /** Lifts the finger, which clicks `target`. Returns false if the game ignored the click. */
  const lift = (target: Element) => target.dispatchEvent(new PointerEvent('click', { ...finger, detail: 1 }))
  press(document.querySelector('.zorbo-canvas')!)
  resumeRun()

  // This button appears when the run ends. Without steering, that takes only two jumps.
  const again = button('Jogar novamente')
  await expect.element(again).toBeVisible()
  expect(lift(again.element())).toBe(false)
  press(again.element())
  expect(lift(again.element())).toBe(true)
  await expect.poll(focused).toBe('Escalar!')
  // The hero hardly left the ground, so the lobby still says how to steer.
  await expect.element(page.getByText('O Zorbo pula sozinho', { exact: false })).toBeVisible()
})

const phones = [
  [360, 640],
  [740, 360],
  [568, 320],
] as const
const windows = [...phones, [390, 740], [1366, 680]] as const

test.each<[string, { isRich?: boolean; besideTest?: boolean; isStill?: boolean }]>([
  ['a newcomer', {}],
  ['a newcomer with reduced motion', { isStill: true }],
  ['a rich player', { isRich: true }],
  ['a newcomer beside a speed test', { besideTest: true }],
  ['a rich player beside a speed test', { isRich: true, besideTest: true }],
])('in the lobby of %s, nothing overlaps the hero or anything else', async (_, look) => {
  const { isRich, besideTest, isStill = false } = look
  if (isRich) fillPills()
  const drawing = vi.spyOn(GameWorld.prototype, 'draw')
  await openGame({ besideTest }, { isStill })
  await expect.element(button('Clássico')).toBeVisible()
  const lobby =
    '.zorbo-opening-brand, .zorbo-home-controls > *, .zorbo-home-news > *, .zorbo-pills > *, .zorbo-dock'
  for (const [width, height] of windows) {
    await page.viewport(width, height)
    for (const mode of ['Clássico', 'Roguelike']) {
      ;(button(mode).element() as HTMLElement).click()
      const faults = () => [...controlsOverHero(drawing), ...overlaps(lobby)]
      await expect.poll(faults, { message: `${mode}, ${width} × ${height}` }).toEqual([])
    }
  }
})

test.each([
  ['with a set on', false],
  ['that offers the rest of a set, beside a speed test,', true],
])('on a phone, nothing in a wardrobe %s overlaps, and the set’s name is complete', async (_, besideTest) => {
  fillPills()
  if (besideTest) equipItem('bow_blue')
  await openGame({ besideTest })
  await button('Visual').click()
  await expect.element(button('Guardar tudo')).toBeVisible()
  const wardrobe =
    '.zorbo-key, .zorbo-perks-compact, .zorbo-perks-line, .zorbo-visual-wear, .zorbo-visual-top, .zorbo-visual-row, .zorbo-visual-zoom, .zorbo-visual-store, .zorbo-dock'
  for (const [width, height] of phones) {
    await page.viewport(width, height)
    await expect.poll(() => overlaps(wardrobe), { message: `${width} × ${height}` }).toEqual([])
    const setName = document.querySelector('.zorbo-perks-line b')!
    expect(setName.scrollWidth, `${width} × ${height}`).toBe(setName.clientWidth)
  }
})

test.each([
  [740, 280, false],
  [851, 313, false],
  [360, 560, true],
  [1024, 600, true],
])(
  'shop and achievements show at least one whole row in a window of %i × %i (beside a speed test: %s)',
  async (width, height, besideTest) => {
    await page.viewport(width, height)
    storeRichPlayer()
    const { container } = await openGame({ besideTest })
    // Leaves the space that the site's header takes up on the home page.
    if (besideTest) container.style.paddingTop = '5rem'
    for (const name of ['Loja', 'Conquistas']) {
      await button(name).click()
      const panel = page.getByRole('dialog', { name })
      const isFirstRowVisible = () => {
        const row = panel.element().querySelector('.zorbo-tile')!.getBoundingClientRect()
        return row.bottom <= panel.element().getBoundingClientRect().bottom
      }
      await expect.element(panel).toBeVisible()
      expect(isFirstRowVisible()).toBe(true)
      await expectNotCoveredByToast('.zorbo-tabs, .zorbo-dialog-header button')
      await panel.getByRole('button', { name: /^Fechar/ }).click()
    }
  },
)

test('on the home page of a small phone, every Roguelike card fits into its list', async () => {
  await page.viewport(360, 640)
  const { container } = await openGame({ besideTest: true })
  container.style.padding = '5rem 1rem'
  await button('Roguelike').click()
  await button('Cartas').click()
  await expect.element(page.getByRole('heading', { name: 'Super Mola' })).toBeVisible()
  const wheel = document.querySelector('.zorbo-cards-wheel')!
  const tallCards = [...wheel.children].filter((card) => card.clientHeight > wheel.clientHeight)
  expect(tallCards.map((card) => card.querySelector('h3')!.textContent)).toEqual([])
})

test.each([
  [360, 640],
  [740, 360],
])(
  'a climb scrolls into view when it begins in a window of %i × %i, and when the phone is rotated',
  async (width, height) => {
    await page.viewport(width, height)
    await openGame()
    await expect.element(button('Escalar!')).toBeVisible()
    freezeRun()
    window.scrollTo({ top: 60, behavior: 'instant' })
    expect(scrollY).toBe(60)
    ;(button('Escalar!').element() as HTMLElement).click()
    const top = () => document.querySelector('.zorbo-canvas')!.getBoundingClientRect().top
    await expect.poll(top).toBe(0)

    await expect.element(button('Pausar')).toBeVisible()
    // Waits for the scroll event. If the phone were rotated in the same frame, browsers would ignore the game's attempt
    // to scroll back to the climb.
    const scrolled = new Promise((resolve) => window.addEventListener('scroll', resolve, { once: true }))
    window.scrollTo({ top: 60, behavior: 'instant' })
    await scrolled
    await page.viewport(height, width)
    await expect.poll(top).toBe(0)
  },
)

test('rotating the phone does not scroll away from what is being read below a paused climb', async () => {
  await page.viewport(360, 640)
  const { container } = await openGame({ besideTest: true })
  container.style.paddingBottom = '3000px'
  freezeRun()
  await button('Escalar!').click()
  await expect.element(button('Pausar')).toBeVisible()
  await userEvent.keyboard('p')
  await expect.element(button('Continuar').first()).toBeVisible()

  window.scrollTo({ top: 2000, behavior: 'instant' })
  // Waits until a new `IntersectionObserver` is notified. By then, the game's own observer has been notified too.
  await new Promise((resolve) => new IntersectionObserver(resolve).observe(container))
  const scrollIntoView = vi.spyOn(Element.prototype, 'scrollIntoView')
  const turned = new Promise((resolve) => window.addEventListener('resize', resolve, { once: true }))
  await page.viewport(640, 360)
  await turned
  expect(scrollIntoView).not.toHaveBeenCalled()
})

test('a climb that begins out of view scrolls into view, even if the phone is rotated immediately', async () => {
  await page.viewport(360, 640)
  const { container } = await openGame({ besideTest: true })
  container.style.paddingBottom = '3000px'
  freezeRun()
  await expect.element(button('Escalar!')).toBeVisible()
  // The game doesn't take the focus, because a visitor of the speed test may be using the keyboard on the page.
  expect(focused()).not.toBe('Escalar!')
  ;(button('Escalar!').element() as HTMLElement).focus()
  window.scrollTo({ top: 2000, behavior: 'instant' })
  await new Promise((resolve) => new IntersectionObserver(resolve).observe(container))
  const scrollIntoView = vi.spyOn(Element.prototype, 'scrollIntoView').mockImplementation(() => {})
  await userEvent.keyboard('{Enter}')
  await expect.poll(() => scrollIntoView.mock.calls.length).toBe(1)

  await page.viewport(640, 360)
  await expect.poll(() => scrollIntoView.mock.calls.length).toBe(2)
})

test('nothing overlaps the buttons and the score of a climb', async () => {
  freezeRun()
  const expectNoOverlaps = async (selector: string) => {
    for (const [width, height] of windows) {
      await page.viewport(width, height)
      await expect.poll(() => overlaps(selector), { message: `${width} × ${height}` }).toEqual([])
    }
  }
  await openGame()
  await button('Volume').click()
  await expect.element(page.getByRole('button', { name: 'Música: silenciar' })).toBeVisible()
  await expectNoOverlaps('.zorbo-volume-popover, .zorbo-dock')

  await button('Roguelike').click()
  await button('Escalar!').click()
  await expect.element(page.getByRole('dialog', { name: 'Escolha sua carta inicial' })).toBeVisible()
  await expect
    .poll(() => {
      document.querySelector<HTMLElement>('.zorbo-draft .zorbo-card')?.click()
      return button('Pausar').elements().length
    })
    .toBe(1)
  const climb = '.zorbo-score, .zorbo-controls .zorbo-key, .zorbo-next-card'
  await expectNoOverlaps(climb)
  await userEvent.keyboard('p')
  await expect.element(button('Continuar').first()).toBeVisible()
  await expectNoOverlaps(`${climb}, .zorbo-pause-clock > p, .zorbo-pause-screen .zorbo-play-btn`)
  const long: Record<string, string> = { time: '12:34', height: '12.345', score: '123.456', carrots: '1.234' }
  for (const number of document.querySelectorAll<HTMLElement>('[data-number]')) {
    number.querySelector('b')!.textContent = long[number.dataset.number!] ?? '34'
  }
  await expectNoOverlaps('[data-number], .zorbo-controls .zorbo-key')
})

test('on a small phone, the toast for a badge covers no button and no title', async () => {
  await page.viewport(360, 640)
  fillPills()
  await openGame()
  await expect.element(button('Escalar!')).toBeVisible()
  await expectNotCoveredByToast('.zorbo-controls .zorbo-key, .zorbo-pills > *')
  for (const name of [/^Prêmios diários/, /^Temporada · /, /^Configurações/, 'Loja']) {
    await page.getByRole('button', { name }).first().click()
    await expectNotCoveredByToast('[role="dialog"] h2')
    await userEvent.keyboard('{Escape}')
  }
  await expectNotCoveredByToast('.zorbo-controls .zorbo-key, .zorbo-pills > *')

  freezeRun()
  await button('Escalar!').click()
  await expect.element(button('Pausar')).toBeVisible()
  await expectNotCoveredByToast('.zorbo-controls .zorbo-key')
})

test.each([1, 2])('keeps working regardless of what is pressed (%i)', async (seed) => {
  const log = vi.spyOn(console, 'error')
  const random = seededRandom(seed)
  const pick = <T,>(list: readonly T[]) => list[Math.floor(random() * list.length)]
  const pressed: string[] = []
  const lastPresses = () => pressed.slice(-12).join(', ')
  const dialogs = () => document.querySelectorAll('[aria-modal="true"]')
  const screen = await openGame({}, { hasNews: true })
  await expect.element(button('Escalar!')).toBeVisible()

  for (let step = 0; step < 50; step++) {
    const control = pick(reachableControls())
    if (control && random() < 0.8) {
      pressed.push(control.ariaLabel ?? control.textContent ?? '')
      control.click()
    } else {
      const key = pick(['Escape', 'p', 'ArrowLeft'])!
      pressed.push(key)
      document.activeElement!.dispatchEvent(
        new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }),
      )
    }
    await new Promise((resolve) => setTimeout(resolve, pick([0, 20, 60, 400])))
    expect(log.mock.calls, lastPresses()).toEqual([])
    expect(dialogs().length, lastPresses()).toBeLessThan(2)
    // While the hero falls at the end of a run, a dialog and the pause button may be visible together, but only
    // briefly.
    await expect
      .poll(() => dialogs().length > 0 && button('Pausar').elements().length > 0, { message: lastPresses() })
      .toBe(false)
  }

  // These buttons must lead back into a climb, regardless of what is open.
  const buttonsBackToClimb = ['Agora não', 'Fechar', 'Jogar novamente', 'Continuar', 'Escalar!', 'Jogar']
  await expect
    .poll(
      () => {
        if (button('Pausar').elements().length > 0) return true
        const controls = reachableControls()
        const nextButton = buttonsBackToClimb
          .map((name) => controls.find((control) => nameOf(control)?.startsWith(name)))
          .find(Boolean)
        ;(nextButton ?? controls.find(({ className }) => className === 'zorbo-card'))?.click()
        return false
      },
      { interval: 100 },
    )
    .toBe(true)
  await screen.unmount()
})

/** Fills the lobby with as many pills as possible: three collections are on sale, and the hero wears a whole set. */
function fillPills(): void {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-10-05T15:00Z') })
  storeRichPlayer()
}

/** Returns the names of the controls that cover the hero where he was last drawn. */
function controlsOverHero({ mock }: MockInstance<GameWorld['draw']>): string[] {
  const [, width, height, , , pose] = mock.lastCall!
  const world = mock.contexts.at(-1) as GameWorld
  const { x, y, s } = world.zorboScreen(width, height, { ...pose, hop: 0 })
  const picture = document.querySelector('.zorbo-canvas')!.getBoundingClientRect()
  const perPixel = height / picture.height
  if (Math.abs(width / perPixel - picture.width) > 1) return ['not drawn at this size yet']
  const [left, right] = [x - 15 * s, x + 15 * s].map((edge) => picture.left + edge / perPixel)
  const [top, bottom] = [y - 50 * s, y].map((edge) => picture.top + edge / perPixel)
  const controls = '.zorbo-home :is(.zorbo-chip, button), .zorbo-pills > *, .zorbo-key, .zorbo-dock'
  return [...document.querySelectorAll<HTMLElement>(controls)]
    .filter((element) => {
      const box = element.getBoundingClientRect()
      return box.left < right! && box.right > left! && box.top < bottom! && box.bottom > top!
    })
    .map((element) => element.textContent || element.className)
}

/** Expects a badge's toast to cover none of these elements. Announces the badge again until the toast appears. */
async function expectNotCoveredByToast(selector: string): Promise<void> {
  const toast = '[data-achievement-toast="rankings-1"]'
  const covers = () => {
    announce(achievementsEvent, { newlyUnlocked: ['rankings-1'] })
    const isThere = document.querySelector(toast) && document.querySelector(selector)
    return isThere ? overlaps(`${toast}, ${selector}`) : ['not there yet']
  }
  await expect.poll(covers, { message: selector }).toEqual([])
}

/** Returns which visible elements overlap, or extend beyond the window. */
function overlaps(selector: string): string[] {
  const boxes = [...document.querySelectorAll<HTMLElement>(selector)]
    .map((element) => ({
      element,
      name: element.className || nameOf(element),
      box: element.getBoundingClientRect(),
    }))
    .filter(({ box }) => box.width > 0)
  return boxes.flatMap(({ element, name, box }, at) => {
    const isInside = box.top >= 0 && box.left >= 0 && box.right <= innerWidth && box.bottom <= innerHeight
    const others = boxes.slice(at + 1).filter(({ element: beside, box: other }) => {
      if (element.contains(beside)) return false
      const across = Math.min(box.right, other.right) - Math.max(box.left, other.left)
      return across > 1 && Math.min(box.bottom, other.bottom) - Math.max(box.top, other.top) > 1
    })
    return [...(isInside ? [] : [`${name} ends`]), ...others.map((other) => `${name} × ${other.name}`)]
  })
}

const nameOf = (control: HTMLElement) => control.ariaLabel ?? control.textContent

/** Returns the controls that a finger could press. */
function reachableControls(): HTMLElement[] {
  const controls = document.querySelectorAll<HTMLElement>('.zorbo-game :is(button:enabled, input:enabled)')
  return [...controls].filter((control) => {
    const { left, top, width, height } = control.getBoundingClientRect()
    const hit = document.elementFromPoint(left + width / 2, top + height / 2)
    // Skips the buttons in confirmation dialogs: the one that deletes all data would reload the page.
    const isLeft = control.closest('[inert], .zorbo-install, [role="alertdialog"]')
    return width > 0 && !isLeft && control.contains(hit)
  })
}
