/*
 * Tests the settings panel in a real browser with the game's styles, from the gear button to
 * closing. The panel gets its values as props and reports choices through callbacks, so the tests
 * with mocked callbacks redraw it with the new value, as the game would. Sound and screen effects
 * are checked directly in the audio engine and the graphics settings.
 */
import { createRef } from 'react'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { type FxMode, getFxLevels, getScreenFx, setScreenFx } from '#game/model/settings/graphics.ts'
import { CustomScrollbars } from '#game/screen/effects/CustomScrollbars.tsx'
import '#shell/theme.css'
import '#game/screen/stage/game.css'
import { SettingsPanel, type SettingsPanelProps } from './SettingsPanel.tsx'

// Settings in storage would otherwise carry over into the next test.
afterEach(() => localStorage.clear())

/**
 * Locators search the page each time they are used, so these constants remain valid when the panel
 * closes and opens again.
 */
const gear = page.getByRole('button', { name: 'Configurações de som e visual' })
const dialog = page.getByRole('dialog', { name: 'Configurações' })
const option = (group: string, name: string) =>
  page.getByRole('radiogroup', { name: group }).getByRole('radio', { name, exact: true })
const tab = (name: string) => page.getByRole('tab', { name }).click()

/**
 * Renders the panel and opens it with the gear. `redraw` puts its props over those given to
 * `open`, not over those of the redraw before, so a test has to repeat what should stay.
 */
async function open(props: Partial<SettingsPanelProps> = {}) {
  const draw = (more: Partial<SettingsPanelProps> = {}) => (
    <section className="zorbo-game">
      <SettingsPanel fx="off" onFx={() => {}} {...props} {...more} />
    </section>
  )
  const screen = await render(draw())
  await gear.click()
  return { ...screen, redraw: (more: Partial<SettingsPanelProps>) => screen.rerender(draw(more)) }
}

test('changes screen lines and pixel art separately, although they are stored as one setting', async () => {
  const onFx = vi.fn()
  const { redraw } = await open({ fx: 'crt', onFx })
  // The mock stores nothing, so each step first redraws with the mode it starts from. It returns
  // the mode that the choice reported.
  const choose = async (fx: FxMode, group: string, name: string) => {
    await redraw({ fx })
    await option(group, name).click()
    return onFx.mock.lastCall![0]
  }
  // The entries are evaluated in order, so each `getScreenFx()` sees the effect of the choice
  // above it. `crt` means pixel art with CRT lines, `vcrt` the lines alone and `pixel` the art
  // alone. Taking the art from `crt` therefore gives `vcrt`. LCD is stored separately as `prisma`,
  // which leaves `off` for the mode, and choosing CRT sets it back to `none`.
  expect([
    await choose('crt', 'Estilo visual', 'Padrão'),
    await choose('vcrt', 'Estilo visual', 'Pixel Art'),
    await choose('vcrt', 'Efeito de tela', 'LCD'),
    getScreenFx(),
    await choose('pixel', 'Efeito de tela', 'CRT'),
    getScreenFx(),
    await choose('crt', 'Efeito de tela', 'Nenhum'),
  ]).toEqual(['vcrt', 'crt', 'off', 'prisma', 'crt', 'none', 'pixel'])
})

test('shows the chosen strength, but stores at least 10%', async () => {
  // The slider for LCD needs this effect to be chosen.
  setScreenFx('prisma')
  await open()
  const slider = page.getByRole('slider', { name: 'Intensidade do LCD' })
  // The slider may show 0%, but the stored strength stops at 10. The strength of the other effect
  // stays at 100.
  await slider.fill('0')
  expect(getFxLevels()).toEqual({ crt: 100, prisma: 10 })
  await expect.element(dialog.getByText('0%', { exact: true })).toBeVisible()
})

test('cuts off no options when text is large', async () => {
  const root = document.documentElement
  // Registered before the first change, so that the size of text and window is restored even if a
  // check fails.
  onTestFinished(async () => {
    root.style.fontSize = ''
    await page.viewport(414, 896)
  })
  await page.viewport(1000, 700)
  await open({ onBgMode() {}, onRes() {} })
  // A group whose content is wider than its box is cut off. Returns the texts, so a failure names
  // the groups concerned.
  const cut = () =>
    [...document.querySelectorAll('.zorbo-options')]
      .filter(({ scrollWidth, clientWidth }) => scrollWidth > clientWidth)
      .map(({ textContent }) => textContent)
  root.style.fontSize = '150%'
  expect(cut()).toEqual([])
  root.style.fontSize = ''
  // Simulates a phone with very large text, which leaves few CSS pixels.
  await page.viewport(240, 430)
  await expect.poll(cut).toEqual([])
})

test('turns sound back on when a channel is unmuted', async () => {
  audioEngine.setSettings({ music: 0.6, sfx: 0.9, muted: false })
  await open()
  // Arrow keys move between tabs, so this reaches the audio tab from its neighbour.
  page.getByRole('tab', { name: 'Visual' }).element().focus()
  await userEvent.keyboard('{ArrowRight}')
  const music = page.getByRole('slider', { name: 'Volume da música' })
  await page.getByRole('switch', { name: 'Som' }).click()
  expect(audioEngine.getSettings().muted).toBe(true)
  await expect.element(music).toBeDisabled()
  // The music was not muted by itself, just by the main switch. Its button therefore has to turn
  // the main switch back on and leave both volumes as they were.
  await page.getByRole('button', { name: 'Silenciar música' }).click()
  expect(audioEngine.getSettings()).toEqual({ music: 0.6, sfx: 0.9, muted: false })
  await music.fill('35')
  expect(audioEngine.getSettings().music).toBe(0.35)
})

test('shows only settings with a callback, and remembers the tab', async () => {
  const onOpen = vi.fn()
  const onFpsCap = vi.fn()
  const { redraw } = await open({ onOpen })
  await tab('Sistema')
  // Neither `onFps` nor `onFpsCap` was given, so the tab has no switch yet.
  expect(page.getByRole('switch').elements()).toHaveLength(0)
  await redraw({ onFps: () => {}, onFpsCap })
  await page.getByRole('switch', { name: 'Limitar FPS' }).click()
  // Passes the reported cap back in, which turns the switch on and shows the choice of maximum.
  // The cap remains '60' after choosing 120, so the next press of the switch turns the limit off
  // and reports '0'.
  await redraw({ onFps: () => {}, onFpsCap, fpsCap: '60' })
  await option('Máximo', '120').click()
  await page.getByRole('switch', { name: 'Limitar FPS' }).click()
  expect(onFpsCap.mock.calls).toEqual([['60'], ['120'], ['0']])

  await userEvent.keyboard('{Escape}')
  await expect.element(dialog).not.toBeInTheDocument()
  // Closing by keyboard returns the focus to the gear, or keyboard users would lose their place.
  expect(document.activeElement).toBe(gear.element())
  await gear.click()
  await expect.element(page.getByRole('tab', { name: 'Sistema' })).toHaveAttribute('aria-selected', 'true')
  // Clicks near the left edge of the layer, outside the dialog.
  await userEvent.click(document.querySelector('.zorbo-settings-layer')!, { position: { x: 2, y: 400 } })
  await expect.element(dialog).not.toBeInTheDocument()
  // Counts one call for `open` and one for the second press of the gear.
  expect(onOpen).toHaveBeenCalledTimes(2)
})

test('closes for the dialogs that it opens, and reopens after them', async () => {
  const onOpen = vi.fn()
  await open({ onOpen })
  await tab('Mais')
  await page.getByRole('button', { name: 'Termos e privacidade' }).click()
  await expect.element(dialog).not.toBeInTheDocument()
  const terms = page.getByRole('dialog', { name: 'Termos e privacidade' })
  await expect.element(terms.getByRole('link')).toHaveAttribute('href', '/privacidade')
  await terms.getByRole('button', { name: 'Fechar' }).click()
  // The settings come back by themselves with the focus inside. This is no new opening, so
  // `onOpen` is not called a second time.
  await expect.element(dialog).toHaveFocus()
  expect(onOpen).toHaveBeenCalledTimes(1)
})

test('stays open while its scrollbar is used, and closes on a press outside', async () => {
  // A low window makes the panel too tall, so that a scrollbar appears.
  await page.viewport(740, 360)
  const root = createRef<HTMLElement>()
  await render(
    <section ref={root} className="zorbo-game zorbo-fullscreen">
      <SettingsPanel fx="off" onFx={() => {}} onRes={() => {}} onEdges={() => {}} />
      <CustomScrollbars root={root} />
    </section>,
  )
  await gear.click()
  await expect.element(page.getByRole('scrollbar')).toBeVisible()
  // Sends just the start of a press. It has to bubble to reach listeners further up the page.
  const press = (element: Element) =>
    element.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, cancelable: true }))
  // The scrollbar comes from a sibling of the panel, so a simple check for presses outside the
  // dialog could close it here.
  press(page.getByRole('scrollbar').element())
  await expect.element(dialog).toBeVisible()
  press(document.body)
  await expect.element(dialog).not.toBeInTheDocument()
})
