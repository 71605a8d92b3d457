/*
 * Drives the game in a real browser through keys, clicks, storage and viewport changes, and checks
 * what the player sees and what is stored. Tests open the game with `openGame`, and start any
 * watcher for an early moment before the step that causes it, then await it afterwards. The last
 * test renders the error boundary alone, around a component that fails on demand. Buttons are
 * found by their Portuguese names, so the tests depend on that language.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { restorePrefs } from '#game/account/cloud/localRecord.ts'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { loadAchievements } from '#game/model/achievements/record.ts'
import { progressResetEvent } from '#game/model/announce.ts'
import { currentSkin, setCurrentSkin } from '#game/model/catalog/skins.ts'
import { gemsKey, ownerKey, wardrobeKey } from '#game/model/progress/keys.ts'
import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import { storeRichPlayer } from '#game/model/richPlayer.fixture.ts'
import { gameClosedEvent, reloadBlocked } from '#shell/reloadGuard.ts'
import { markTestRunning } from '#shell/testRunning.ts'
import '#shell/theme.css'
import { GameController } from './control/gameController.ts'
import { GameErrorBoundary } from './GameErrorBoundary.tsx'
import { freezeRun, openGame, pauseAfterASecond, speedUpPage, waitForFirst } from './openGame.fixture.tsx'

// Undoes spies such as the one on `console.error`, even when a test fails halfway, so that they
// don't leak into the next test.
afterEach(() => vi.restoreAllMocks())

const button = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * `dispatchEvent` returns false once a listener has called `preventDefault`, so true here means
 * that the page would ask. The event must be cancelable, or that call would have no effect.
 */
const asksBeforeLeaving = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }))

test('can be played by keyboard, and pays a run when it is closed', async () => {
  const onPlay = vi.fn()
  const screen = await openGame({ onPlay })
  await expect.element(button('Escalar!')).toBeVisible()
  // The lobby can be left without a question, yet already blocks reloads. Only the first value
  // changes when the climb starts.
  expect([asksBeforeLeaving(), reloadBlocked()]).toEqual([false, true])
  const canvas = document.querySelector('canvas')!
  // Covers both the drawing buffer and the displayed height, so that the comparison after the
  // pause notices a resize of either.
  const size = () => [canvas.width, canvas.height, canvas.clientHeight]
  const sizeBefore = size()

  button('Escalar!').element().focus()
  const resumeRun = freezeRun()
  await userEvent.keyboard('{Enter}')
  await expect.element(button('Pausar')).toBeVisible()
  expect([onPlay.mock.calls.length, asksBeforeLeaving()]).toEqual([1, true])
  // Prepared while the run is still frozen, and awaited only after `resumeRun`.
  const pause = pauseAfterASecond()
  resumeRun()
  await pause
  await expect.element(button('Continuar').first()).toBeVisible()
  button('Encerrar partida').element().focus()
  await userEvent.keyboard('{Enter}')
  // Ending a run asks for confirmation with the focus on the harmless choice. Escape must return
  // the focus to the button that opened the question.
  await expect.element(button('Cancelar')).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  await expect.element(button('Encerrar partida')).toHaveFocus()
  await userEvent.keyboard('p')
  // `onPlay` counts resumes too: one call for the start and one for leaving the pause.
  await expect.poll(() => onPlay.mock.calls.length).toBe(2)
  expect(size()).toEqual(sizeBefore)

  const closed = vi.fn()
  window.addEventListener(gameClosedEvent, closed)
  await screen.unmount()
  // The run was still going when the screen was unmounted, so a count of 1 shows that closing
  // settles it.
  expect(loadAchievements().counters.classicRuns).toBe(1)
  expect(closed).toHaveBeenCalled()
  expect([asksBeforeLeaving(), reloadBlocked()]).toEqual([false, false])
  expect(document.body.style.overscrollBehaviorY).toBe('')
})

test('closes everything over a pause that ends by itself', async () => {
  const onPlay = vi.fn()
  await openGame({ onPlay })
  freezeRun()
  await button('Escalar!').click()
  await expect.element(button('Pausar')).toBeVisible()
  await userEvent.keyboard('p')
  await button('Configurações de som e visual').click()
  await page.getByRole('tab', { name: 'Mais' }).click()
  await button('Termos e privacidade').click()
  const dialog = page.getByRole('dialog')
  await expect.element(dialog).toHaveAccessibleName('Termos e privacidade')
  // Sped up only now, so that the pause is less likely to end before both dialogs have been
  // opened.
  speedUpPage(500)
  // The second call marks the resume, which no key or click has asked for.
  await expect.poll(() => onPlay.mock.calls.length, { timeout: 60_000 }).toBe(2)
  await expect.element(dialog).not.toBeInTheDocument()
})

test('removes a signed-out player’s progress before it opens, even during a speed test', async () => {
  localStorage.setItem(ownerKey, 'ana')
  localStorage.setItem(wardrobeKey, '{"coins":777,"owned":[]}')
  const stopTest = markTestRunning()
  const reload = vi.fn()
  // Listens only from `onOpen`, because the removal belongs before that moment. An event after it
  // would mean that progress was reset in the open game.
  await openGame({ besideTest: true, onOpen: () => window.addEventListener(progressResetEvent, reload) })
  await expect.element(button('Escalar!')).toBeVisible()
  expect([localStorage.getItem(ownerKey), readWardrobe().coins]).toEqual([null, 0])
  stopTest()
  expect(reload).not.toHaveBeenCalled()
  window.removeEventListener(progressResetEvent, reload)
})

test('shows full screen from the first paint', async () => {
  localStorage.setItem('zorboclimb.full', '1')
  // Watches from before the game opens and keeps the first class name found. A check made later
  // would also pass if full screen arrived late.
  const firstLooks = waitForFirst(() => document.querySelector('.zorbo-game')?.className)
  await openGame()
  expect(await firstLooks).toContain('zorbo-fullscreen')
})

test('accepts presses once the lobby is visible, and removes the lobby in a climb', async () => {
  speedUpPage()
  const opacity = () => document.querySelector<HTMLElement>('.zorbo-home')?.style.opacity
  const areButtonsPressable = () =>
    ['.zorbo-play-btn', '.zorbo-modes button', '.zorbo-dock button'].map(
      (name) => getComputedStyle(document.querySelector(name)!).pointerEvents !== 'none',
    )
  // Inline opacity is a string, and the array is truthy even when it holds only false values, so
  // this resolves as soon as the lobby exists at opacity 0.
  const behindSplash = waitForFirst(() => opacity() === '0' && areButtonsPressable())
  // Resolves with the opacity at the first moment when all three buttons are pressable. The string
  // '0' is truthy as well, so buttons that became pressable too early would yield '0' and fail the
  // check for '1'.
  const onceReady = behindSplash.then(() =>
    waitForFirst(() => areButtonsPressable().every(Boolean) && opacity()),
  )
  await openGame({}, { isStill: false, hasSplash: true })
  expect(await behindSplash).toEqual([false, false, false])
  expect(await onceReady).toBe('1')

  // During the intro, the climb's controls are already rendered, but must be invisible. The mocked `endIntro` keeps the
  // intro going until this has been checked.
  freezeRun()
  const arrival = vi.spyOn(GameController.prototype, 'endIntro').mockImplementation(() => {})
  // Starts looking before the click, and checks each control as soon as it exists. Without
  // `visibilityProperty`, an element with `visibility: hidden` would count as visible.
  const seen = ['.zorbo-score', '[aria-label="Pausar"]'].map(async (name) =>
    (await waitForFirst(() => document.querySelector(name))).checkVisibility({ visibilityProperty: true }),
  )
  await button('Escalar!').click()
  expect(await Promise.all(seen)).toEqual([false, false])
  arrival.mockRestore()
  await expect.element(button('Pausar')).toBeVisible()
  expect(document.querySelector('.zorbo-home, .zorbo-dock')).toBeNull()
})

test('shows the hero in his outfit, even if another tab changes it', async () => {
  storeRichPlayer()
  // Clears the skin in memory, so that the expected one must come from opening the game.
  setCurrentSkin(null)
  await openGame()
  await expect.poll(() => currentSkin()?.id).toBe('hr_eagle')
  const gems = JSON.parse(localStorage.getItem(gemsKey)!)
  localStorage.setItem(gemsKey, JSON.stringify({ ...gems, skin: 'r_cyber' }))
  // Browsers don't send `storage` events to the window that made the change, so the test sends the
  // event itself.
  window.dispatchEvent(new StorageEvent('storage', { key: gemsKey }))
  await expect.poll(() => currentSkin()?.id).toBe('r_cyber')
})

test('applies settings from another device while the game is open', async () => {
  await openGame()
  const canvas = () => document.querySelector<HTMLElement>('.zorbo-canvas')
  await expect.poll(() => canvas()?.dataset.fx).toBe('off')
  // Opens the sliders before the settings arrive, to show that controls already on the page follow
  // them.
  await button('Volume').click()
  restorePrefs({
    'zorboclimb.fx.v1': 'crt',
    'zorboclimb.screencolor.v1': 'cinza',
    'zorboclimb.audio.v1': JSON.stringify({ music: 0.25, sfx: 0.5, muted: false }),
  })
  await expect.poll(() => canvas()?.dataset.fx).toBe('crt')
  // The CRT effect has a filter of its own, which must not replace the grey one.
  expect(getComputedStyle(canvas()!).filter).toBe('grayscale(1)')
  const effects = page.getByRole('slider', { name: 'Efeitos' })
  await expect.element(effects).toHaveValue('50')
  await effects.fill('75')
  // Only the effects were moved, from 50 to 75. Music must keep the restored 0.25, which a stale
  // copy of the settings would overwrite.
  expect(audioEngine.getSettings()).toEqual({ music: 0.25, sfx: 0.75, muted: false })
})

test('adapts the screen format as soon as the player chooses automatic tuning', async () => {
  await openGame()
  const format = () => document.querySelector<HTMLElement>('.zorbo-game')?.dataset.uiFormat
  await button('Configurações de som e visual').click()
  await page.getByRole('radio', { name: 'PC' }).click()
  // Wide is forced first, so that the change to vertical below can only come from choosing
  // automatic.
  await expect.poll(format).toBe('wide')
  await page.getByRole('tab', { name: 'Sistema' }).click()
  await page.getByRole('radio', { name: 'Automático' }).click()
  await expect.poll(format).toBe('vertical')
})

test('keeps the place and the scrollbar of an open dialog when the phone is turned', async () => {
  await page.viewport(360, 640)
  await openGame()
  await button('Configurações de som e visual').click()
  await page.getByRole('tab', { name: 'Mais' }).click()
  await page.getByRole('button', { name: /^Sobre/ }).click()
  // The 61st item lies far down the list, so a lost scroll position would take it out of view.
  const line = page.getByRole('dialog').getByRole('listitem').nth(60)
  await expect.element(line).toBeInTheDocument()
  line.element().scrollIntoView({ block: 'center' })
  for (const [width, height] of [
    [640, 360],
    [360, 640],
    [640, 360],
  ] as const) {
    // Waits until the game has noticed the last change.
    await new Promise((resolve) => setTimeout(resolve, 300))
    await page.viewport(width, height)
    await expect.element(line).toBeInViewport()
    await expect.element(page.getByRole('scrollbar')).toBeVisible()
  }
  // Sets another size at the end, so that later tests don't inherit the turned phone.
  await page.viewport(414, 896)
})

test('offers a restart after an error, and logs the error', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  // A shared object rather than a prop value, so that the fault can be removed without rendering
  // the tree again.
  const fault = { isThere: true }
  await render(
    <GameErrorBoundary>
      <FaultyComponent fault={fault} />
    </GameErrorBoundary>,
  )
  await expect.element(page.getByRole('alert').getByText('Ops! O jogo tropeçou.')).toBeVisible()
  expect(log).toHaveBeenCalledWith('[zorbo-climb]', expect.objectContaining({ message: 'stumbled' }))
  // Must come before the click, or the remounted component would throw again.
  fault.isThere = false
  await button('Voltar ao jogo').click()
  await expect.element(page.getByText('lobby')).toBeVisible()
})

function FaultyComponent({ fault }: { fault: { isThere: boolean } }) {
  // Thrown while rendering, because error boundaries don't catch errors from event handlers.
  if (fault.isThere) throw new Error('stumbled')
  return <p>lobby</p>
}
