import { afterAll, beforeAll, expect, test } from 'vitest'
import { type GoogleServer, startGoogleServer } from '../host/backend/googleServer.fixture.ts'
import { closeUninvitedDialogs, openAccount, signInButton } from './support/account.ts'
import { openSite, type Site } from './support/site.ts'

const email = 'ana@example.com'
const right = 'bia@example.com'
let google: GoogleServer
let site: Site
beforeAll(async () => {
  google = await startGoogleServer({
    ana: { email, email_verified: true },
    bia: { email: right, email_verified: true },
  })
  site = await openSite({ googleClient: google.client })
  // The two servers need each other: the site starts with the client's data, and the client can be
  // registered once the site has a URL. Hence this order.
  google.register(site.url)
})
afterAll(async () => {
  await site.close()
  google.close()
})

test('the game’s button leads to Google and back to the lobby, even if another account is chosen after pressing Back', async () => {
  const page = await site.visit('/faq', { reducedMotion: 'reduce' })
  await closeUninvitedDialogs(page)
  await page.goto('/jogo')
  const backupCode = page.getByText('Código de backup')
  await openAccount(page, backupCode)
  // Starts waiting before the click, so that the request can't slip by. Its URL is needed later to
  // reopen the list.
  const [list] = await Promise.all([
    page.waitForRequest((request) => request.url().startsWith(`${google.client.issuer}/auth?`)),
    signInButton(page).click(),
  ])
  await page.getByText(email).click()
  await openAccount(page, page.getByText('Salvo na nuvem'))
  expect(await page.getByText(email).isVisible()).toBe(true)
  expect(await backupCode.isVisible()).toBe(false)

  // Google's list still works when the player goes back to it.
  await page.goto(list.url())
  await page.getByText(right).click()
  await openAccount(page, page.getByText(right))
})

test('in a frame, the game signs in through a pop-up', async () => {
  // A script's text, because the code of a page would remove the frame.
  const page = await site.visit('/sw.js', { reducedMotion: 'reduce' })
  await page.setContent('<iframe src="/jogo" width="1200" height="700"></iframe>')
  const game = page.frameLocator('iframe')
  await closeUninvitedDialogs(page, game)
  await openAccount(game, signInButton(game))
  const opening = page.waitForEvent('popup')
  // On a slow line, scripts that the game still needs may arrive after the pop-up has closed.
  const closing = opening.then((popup) => popup.waitForEvent('close'))
  // Applies to this page and its frame, not to the pop-up, whose own scripts load without delay.
  await page.route('**/*.js', (route) => closing.then(() => route.continue()))
  await signInButton(game).click()
  await (await opening).getByText(email).click()
  await openAccount(game, game.getByText('Salvo na nuvem'))
  expect(await game.getByText(email).isVisible()).toBe(true)
})
