/*
 * Tests the update check directly and through the card, with stubs for both the site and the
 * Android app. The site is a mocked fetch that answers with the shared `info`, and the app is a
 * set of functions and flags on `window` plus the events it would send. Tests put these in place
 * before the code that reads them runs, and the hooks reset them in between.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { GAME_VERSION } from '#game/model/releases/newestRelease.data.ts'
import { checkApkUpdate, type ScreenUpdateStatus } from './apkUpdates.ts'
import { UpdateCard } from './UpdateCard.tsx'

/** What the site reports about the newest app, or the status of its error response. */
let info: object | number

beforeEach(() => {
  // The version code is read from this user agent, so 12204 counts as a newer app and 12203
  // doesn't.
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android ZorboClimbWebApk/12203')
  // Reads `info` when called, not when mocked, so a test can still replace it.
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () =>
    typeof info === 'number' ? new Response('', { status: info }) : Response.json(info),
  )
  info = { versionCode: 12203 }
})
afterEach(() => {
  vi.restoreAllMocks()
  // The progress listener in apkUpdates.ts stays registered and writes `__zorboApkPct` at every
  // progress event, so leftovers would reach the next test.
  delete window.ZorboScreenUpdate
  delete window.ZorboApkInstall
  delete window.__zorboUpdate
  delete window.__zorboScreenStatus
  delete window.__zorboApkPct
})

const dispatch = (name: string, detail?: unknown) => window.dispatchEvent(new CustomEvent(name, { detail }))
/**
 * Reports during the call itself, which works only because the check starts listening before it
 * asks the app.
 */
const updaterReporting = (state: ScreenUpdateStatus['state']) => ({
  checkUpdates: () => void dispatch('zorbo:screenstatus', { state }),
})

// Each row gives the site's answer, the state the app reports (null for an app without the
// function) and the expected result. With 99.0.0 announced, "latest" from the app contradicts the
// site and so becomes an error. With status 503 the check fails before it asks the app, so "ready"
// has no effect.
test.each([
  ['the app finds nothing newer', { screenVersion: GAME_VERSION }, 'latest', 'latest'],
  [
    'the app does not find the game that the site has announced',
    { screenVersion: '99.0.0' },
    'latest',
    'error',
  ],
  ['an old app cannot check for the newer game', { screenVersion: '99.0.0' }, null, 'legacy'],
  ['an old app does not need to check', { screenVersion: GAME_VERSION }, null, 'latest'],
  ['there is a newer game', {}, 'ready', 'found'],
  [
    'there is a newer app, regardless of what the check for a newer game finds',
    { versionCode: 12204 },
    'error',
    'found',
  ],
  ['the site responds with an error', 503, 'ready', 'error'],
] as const)('%s', async (_, siteInfo, state, result) => {
  info = siteInfo
  if (state) window.ZorboScreenUpdate = updaterReporting(state)
  expect(await checkApkUpdate()).toBe(result)
})

test('installs a newer app over the running one, and shows the progress', async () => {
  info = { versionCode: 12204, versionName: '1.22.4', url: 'https://elsewhere.example/downloads/new.apk' }
  // A download that failed before the card opened, hence the button to try again.
  window.__zorboApkPct = -2
  const installApk = vi.fn(() => true)
  const cancelApk = vi.fn(() => void dispatch('zorbo:apkprogress', -3))
  window.ZorboApkInstall = { installApk, cancelApk }
  await render(<UpdateCard />)
  await expect.element(page.getByText(/^Versão 1.22.4. Instala/)).toBeVisible()
  await page.getByRole('button', { name: 'Tentar de novo' }).click()
  // The URL's host is ignored, because packages come only from this site.
  expect(installApk).toHaveBeenCalledWith('/downloads/new.apk')
  await expect
    .element(page.getByRole('button', { name: 'Baixando atualização… 0%' }))
    .toHaveAttribute('aria-disabled', 'true')
  dispatch('zorbo:apkprogress', 57)
  await expect.element(page.getByRole('button', { name: /57%/ })).toHaveAttribute('aria-disabled', 'true')
  await page.getByRole('button', { name: 'Cancelar download' }).click()
  await page.getByRole('button', { name: 'Baixar e instalar' }).click()
  dispatch('zorbo:apkprogress', 100)
  await expect
    .element(page.getByRole('button', { name: 'Abrindo instalador…' }))
    .toHaveAttribute('aria-disabled', 'true')
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.element(page.getByRole('button', { name: 'Instalar novamente' })).toBeEnabled()
})

test('checks for a newer game on request, and offers to apply it', async () => {
  const checkUpdates = vi.fn()
  window.ZorboScreenUpdate = { checkUpdates }
  await render(<UpdateCard />)
  await page.getByRole('button', { name: 'Buscar atualizações' }).click()
  // The app is asked only after the site has answered, so the call has to be awaited.
  await expect.poll(() => checkUpdates.mock.calls.length).toBe(1)
  // Without a total, 91 files are assumed: 45 * 100 / 91 is 49.45, rounded down to 49.
  dispatch('zorbo:screenstatus', { state: 'downloading', downloaded: 45 })
  await expect
    .element(page.getByRole('button', { name: 'Baixando atualização… 49%' }))
    .toHaveAttribute('aria-disabled', 'true')
  // Also ends the pending check, which "downloading" leaves open.
  dispatch('zorbo:screenstatus', { state: 'cancelled' })
  await expect.element(page.getByText(/^Download cancelado/)).toBeVisible()
  // Set before the event, which carries no detail of its own.
  window.__zorboUpdate = 'ready'
  dispatch('zorbo:update')
  await expect.element(page.getByRole('button', { name: 'Aplicar atualização' })).toBeEnabled()
})
