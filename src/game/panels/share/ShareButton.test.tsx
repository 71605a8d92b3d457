/*
 * Tests how the share button delivers a run's picture: through the share sheet, the Android app, a
 * download, or a preview in which players save or copy it themselves. Drawing and saving are
 * mocked, and the browser's share and clipboard functions are replaced, so each test can make one
 * of them fail. The stored achievement counter `shares` and the calls to `saveFile` show which way
 * was taken and whether it counted as a share.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { loadAchievements } from '#game/model/achievements/record.ts'
import { isItch } from '#shell/channel.ts'
import { saveFile } from '#shell/saveFile.ts'
import { renderStoryImage, renderWideImage } from './drawShareImage.ts'
import { ShareButton } from './ShareButton.tsx'

vi.mock('./drawShareImage.ts')
vi.mock('#shell/saveFile.ts')
// Keeps the real functions but lets a test override `isItch`.
vi.mock('#shell/channel.ts', { spy: true })

const picture = new Blob(['picture'], { type: 'image/png' })
const stats = {
  height: 812,
  platforms: 610,
  carrots: 240,
  perfects: 150,
  mult: 1,
  score: 9200,
  time: 75,
  bestStreak: 0,
}
/**
 * Stand in for the browser's own functions. A test changes their results to choose a way of
 * sharing.
 */
const canShare = vi.fn<(data: ShareData) => boolean>()
const share = vi.fn<(data: ShareData) => Promise<void>>()
const copy = vi.fn<(text: string) => Promise<void>>()

beforeEach(() => {
  localStorage.clear()
  vi.mocked(renderStoryImage).mockResolvedValue(picture)
  vi.mocked(renderWideImage).mockResolvedValue(picture)
  canShare.mockReturnValue(true)
  // Must be configurable, because the properties are defined again before each test.
  Object.defineProperties(navigator, {
    canShare: { value: canShare, configurable: true },
    share: { value: share, configurable: true },
  })
  vi.spyOn(navigator.clipboard, 'writeText').mockImplementation(copy)
})
afterEach(() => {
  vi.resetAllMocks()
  vi.unstubAllGlobals()
})

/**
 * Reads the stored counter anew on each call, so it can be polled. Without an entry it is 0.
 */
const shares = () => loadAchievements().counters.shares ?? 0
const button = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * A locator searches the page when it is used, so it can be created before the button exists.
 */
const vertical = button('Compartilhar: Vertical')

async function openMenu() {
  const screen = await render(<ShareButton stats={stats} up />)
  await button('Compartilhar').click()
  // The button is enabled once its picture is ready, so the tests can press it right away.
  await expect.element(vertical).toBeEnabled()
  return screen
}

test('passes the picture and the challenge to the share sheet', async () => {
  // The first sheet is closed by the player, which browsers report as an `AbortError`. The second
  // one succeeds.
  share.mockRejectedValueOnce(new DOMException('', 'AbortError')).mockResolvedValueOnce()
  await openMenu()
  await vertical.click()
  await expect.element(vertical).toBeEnabled()
  // Closing the sheet neither counts as a share nor starts a download.
  expect([shares(), vi.mocked(saveFile).mock.calls.length]).toEqual([0, 0])
  await vertical.click()
  await expect.poll(shares).toBe(1)
  const { files, text } = share.mock.lastCall![0]
  expect([files?.[0]?.name, text]).toEqual([
    'zorbo-climb-vertical.png',
    expect.stringContaining('Subi 812 m no Zorbo Climb (9.200 pontos)!'),
  ])
})

test.each([
  ['there is none', () => canShare.mockReturnValue(false), 'Imagem baixada · desafio copiado'],
  [
    'it fails and the clipboard is closed',
    () => {
      share.mockRejectedValue(new Error('no permission'))
      copy.mockRejectedValue(new Error('no permission'))
    },
    'Imagem baixada',
  ],
])('downloads the picture instead of opening the share sheet if %s', async (_, prepare, status) => {
  prepare()
  await openMenu()
  await vertical.click()
  await expect.poll(() => page.getByRole('status').element().textContent).toBe(status)
  await expect.element(vertical).toHaveFocus()
  // The download counts as one share, even if the challenge couldn't be copied.
  expect([shares(), vi.mocked(saveFile).mock.calls.length]).toEqual([1, 1])
})

test('gives the Android app the prepared picture, and uses the share sheet if the app fails', async () => {
  // Only the first call reports success.
  const shareImage = vi.fn().mockReturnValueOnce(true)
  vi.stubGlobal('ZorboApk', { shareImage })
  await openMenu()
  await vertical.click()
  await expect.poll(shares).toBe(1)
  const text = expect.stringContaining('Duvido')
  // The app receives the bytes of the picture as Base64 text.
  expect(shareImage).toHaveBeenCalledWith(btoa('picture'), 'zorbo-climb-vertical.png', text)
  shareImage.mockImplementation(() => {
    throw new Error('old app')
  })
  await vertical.click()
  // An app without `shareImage` must lead to the share sheet too. Together with the failed call
  // before, that makes two sheets and three shares.
  vi.stubGlobal('ZorboApk', {})
  await vertical.click()
  await expect.poll(shares).toBe(3)
  expect(share).toHaveBeenCalledTimes(2)
})

test('can share again after a share sheet that never reported its end', async () => {
  // Later holds the function that ends the first share sheet, which stays open until the test
  // calls it.
  let settle = () => {}
  share.mockImplementationOnce(() => new Promise((resolve) => (settle = resolve)))
  await openMenu()
  await vertical.click()
  await expect.element(page.getByRole('status')).toHaveTextContent('Compartilhando…')
  await expect.element(vertical).toBeDisabled()
  // Closing the menu gives up waiting for the first sheet, so the button works again after
  // reopening.
  await button('Fechar').click()
  await expect.element(vertical).not.toBeInTheDocument()
  await button('Compartilhar').click()
  await vertical.click()
  await expect.poll(shares).toBe(1)
  // The first sheet still counts when it ends late.
  settle()
  await expect.poll(shares).toBe(2)
})

test('lets players from the game store save or copy the picture themselves', async () => {
  vi.mocked(isItch).mockReturnValue(true)
  canShare.mockReturnValue(false)
  await openMenu()
  await vertical.click()
  await expect.element(page.getByRole('img', { name: 'Resultado da partida' })).toBeInTheDocument()
  // Showing the picture is not a share yet.
  expect(shares()).toBe(0)
  await button('Salvar imagem').click()
  copy.mockRejectedValueOnce(new Error('no permission'))
  await button('Copiar desafio').click()
  await expect.element(page.getByText(/não permitiu copiar/)).toBeVisible()
  await button('Copiar desafio').click()
  await expect.element(page.getByText('Desafio copiado')).toBeVisible()
  // Saving and the successful copy count as one share each, the refused copy doesn't.
  expect([shares(), vi.mocked(saveFile).mock.calls.length]).toEqual([2, 1])
})

test('says if a picture cannot be drawn, draws again for another run, and releases the pictures', async () => {
  const [made, released] = [vi.spyOn(URL, 'createObjectURL'), vi.spyOn(URL, 'revokeObjectURL')]
  // Only the first wide picture fails. The next one uses the result set before each test.
  vi.mocked(renderWideImage).mockResolvedValueOnce(null)
  const screen = await openMenu()
  await expect.element(page.getByText(/Não foi possível preparar a imagem/)).toBeVisible()
  await expect.element(button('Compartilhar: Horizontal')).toBeDisabled()
  // A new object with the same values is still the same run, so nothing is drawn again.
  await screen.rerender(<ShareButton stats={{ ...stats }} up />)
  expect(renderStoryImage).toHaveBeenCalledTimes(1)
  // The changed place requires new pictures, and the story picture receives it as its third
  // argument.
  await screen.rerender(<ShareButton stats={stats} pos={3} up />)
  await expect.element(button('Compartilhar: Horizontal')).toBeEnabled()
  expect(vi.mocked(renderStoryImage).mock.lastCall?.[2]).toBe(3)
  await expect.element(vertical).toBeEnabled()
  await screen.unmount()
  // Each object URL must be released by the time the button is gone, including those of the first
  // run.
  expect(released.mock.calls.length).toBe(made.mock.calls.length)
})
