import { randomUUID } from 'node:crypto'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startMailServer } from '../host/backend/mailServer.fixture.ts'
import { hashPassword } from '../host/backend/passwords.ts'
import { giveToPlayer } from '../host/functions/playerProgress.ts'
import { runReturnPage } from '../host/testHost.fixture.ts'
import { closeUninvitedDialogs, openAccount, signInButton } from './support/account.ts'
import { openSite, type Site } from './support/site.ts'

const email = 'ana@example.com'
const password = 'cenoura com mel'
let site: Site
let userId: string
let mailServer: Awaited<ReturnType<typeof startMailServer>>
beforeAll(async () => {
  mailServer = await startMailServer()
  site = await openSite({ mail: { server: mailServer.url } })
  const { rows } = await site.host.database.admin.query<{ id: string }>(
    'insert into auth.users (email, encrypted_password) values ($1, $2) returning id',
    [email, await hashPassword(password)],
  )
  userId = rows[0]!.id
})
afterAll(async () => {
  await site.close()
  mailServer.close()
})

/** Earns carrots on a device without an account, then signs in and returns to the game. */
async function playSignedIn(coins: number): Promise<Page> {
  const page = await visitAsGuest(coins)
  await page.goto('/~oauth/initiate?redirect_uri=/jogo')
  await enter(page)
  return page
}

async function enter(page: Page, typed = password): Promise<void> {
  await page.getByLabel('E-mail').fill(email)
  await page.getByLabel('Senha').fill(typed)
  await page.getByRole('button', { name: 'Entrar' }).click()
}

async function visitAsGuest(coins: number): Promise<Page> {
  // Reduced motion skips the game's splash screen, so the game is ready sooner.
  const page = await site.visit('/faq', { reducedMotion: 'reduce' })
  await closeUninvitedDialogs(page)
  await earn(page, coins)
  return page
}

async function goBack(page: Page): Promise<void> {
  const isThere = page.waitForEvent('framenavigated')
  await page.evaluate(() => setTimeout(() => history.back()))
  await isThere
}

const wardrobeKey = 'zorboclimb.wardrobe.v1'
const carrots = (page: Page) =>
  page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? '{}').coins ?? 0, wardrobeKey)

function earn(page: Page, coins: number): Promise<void> {
  return page.evaluate(
    ([key, earned]) => {
      const wardrobe = JSON.parse(localStorage.getItem(key) ?? '{"coins":0,"owned":[]}')
      localStorage.setItem(key, JSON.stringify({ ...wardrobe, coins: wardrobe.coins + earned }))
      window.dispatchEvent(new Event('zorbo-local-progress'))
    },
    [wardrobeKey, coins] as const,
  )
}

const comeOnline = (page: Page) => page.evaluate(() => window.dispatchEvent(new Event('online')))

test('two devices of one player share the same progress until one of them signs out', async () => {
  const phone = await playSignedIn(500)
  const readCloudCoins = async () => {
    const { rows } = await site.host.database.admin.query<{ coins: number }>(
      "select (data -> 'wardrobe' ->> 'coins')::int as coins from player_progress",
    )
    return rows[0]?.coins
  }
  await expect.poll(readCloudCoins).toBe(500)

  const desk = await playSignedIn(0)
  await expect.poll(() => carrots(desk)).toBe(500)
  await earn(desk, 60)
  await expect.poll(readCloudCoins).toBe(560)
  await earn(phone, 7)
  await expect.poll(() => carrots(phone)).toBe(567)

  // Makes the device check for gifts before the next one is sent: at its first check, a device treats all existing
  // gifts as seen.
  const look = () => {
    window.dispatchEvent(new CustomEvent('zorbo-purchase-applied', { detail: [] }))
    return JSON.stringify(localStorage)
  }
  await expect.poll(() => desk.evaluate(look)).toContain('gifts-seen')
  const gift = { id: randomUUID(), items: { coins: 1000, gift: true } }
  await site.host.database.admin.transaction((sql) => giveToPlayer(sql, userId, gift))
  await comeOnline(desk)
  await expect.poll(() => desk.locator('.zorbo-toasts').textContent()).toBe('Presente recebido1.000 cenouras')
  await expect.poll(() => carrots(desk)).toBe(1567)

  await openAccount(desk, desk.getByText('Salvo na nuvem'))
  await earn(desk, 3)
  await desk.getByRole('button', { name: 'Sair' }).click()
  await expect.poll(() => carrots(desk).catch(() => null)).toBe(0)
  await desk.getByText('O seu progresso está salvo na conta').waitFor()
  await openAccount(desk, signInButton(desk))
  expect(await readCloudCoins()).toBe(1570)

  await comeOnline(phone)
  await expect.poll(() => carrots(phone)).toBe(1570)
})

test('a reward that one device has claimed is not paid again on another one that was left open', async () => {
  const devices = [await playSignedIn(0), await playSignedIn(0)]
  const claim = (page: Page) => page.getByRole('button', { name: 'Resgatar prêmio' })
  const ownerOn = (page: Page) => page.evaluate(() => localStorage.getItem('zorboclimb.owner'))
  for (const device of devices) {
    await expect.poll(() => ownerOn(device)).toBe(userId)
    await device.removeLocatorHandler(device.locator('.zorbo-uninvited').first())
    await expect
      .poll(async () => {
        await device.evaluate(() => window.dispatchEvent(new Event('zorboclimb:daily-open')))
        return claim(device).isVisible()
      })
      .toBe(true)
  }
  const [phone, desk] = devices as [Page, Page]
  await claim(phone).click()
  const paid = `select (data -> 'wardrobe' -> 'coins')::int as coins from player_progress
    where data -> 'daily' -> 'claims' = '1'`
  const readCloudCoins = async () =>
    (await site.host.database.admin.query<{ coins: number }>(paid)).rows[0]?.coins
  await expect.poll(readCloudCoins).toBeGreaterThan(0)
  await claim(desk).click()
  await desk.getByText('Volte amanhã').waitFor()
  expect(await carrots(desk)).toBe(await readCloudCoins())
})

const storedSessionKeys = (page: Page) =>
  page.evaluate(() =>
    Object.keys({ ...localStorage, ...sessionStorage }).filter((key) => /^sb-|auth|sign/.test(key)),
  )

test('a session that somebody else sends in a link is ignored, and leaves no trace', async () => {
  const response = await fetch(`${site.host.url}/~oauth/initiate?redirect_uri=/jogo&state=theirs`, {
    method: 'POST',
    body: new URLSearchParams({ email: 'sender@example.com', password, create: '' }),
    redirect: 'manual',
  })
  const page = await visitAsGuest(500)
  await page.goto(`/jogo#${(await runReturnPage(response)).session}`)
  expect(new URL(page.url()).hash).toBe('')
  await expect.poll(() => storedSessionKeys(page)).toEqual([])
  await openAccount(page, signInButton(page))
  expect(await carrots(page)).toBe(500)
})

test('an offline sign-out ends the session later, in every tab, and Back doesn’t restore it', async () => {
  const page = await visitAsGuest(0)
  await page.goto('/jogo')
  await openAccount(page, signInButton(page))
  await signInButton(page).click()
  await enter(page)
  await expect.poll(() => page.evaluate(() => localStorage.getItem('zorboclimb.owner'))).toBe(userId)
  const other = await page.context().newPage()
  await closeUninvitedDialogs(other)
  await other.goto('/jogo')
  await openAccount(other, other.getByText(email))
  const { rows: before } = await site.host.database.admin.query('select id from auth.sessions')

  await openAccount(page, page.getByText('Salvo na nuvem'))
  await page.context().setOffline(true)
  const reloaded = page.waitForEvent('framenavigated')
  await page.getByRole('button', { name: 'Sair' }).click()
  await expect.poll(() => storedSessionKeys(other).catch(() => null)).toEqual(['zq:sign-outs'])
  await reloaded
  await page.context().setOffline(false)
  await page.goto('/faq')
  await expect
    .poll(async () => {
      const { rows } = await site.host.database.admin.query('select id from auth.sessions')
      return rows.length
    })
    .toBe(before.length - 1)
  for (let step = 0; step < 4; step += 1) {
    await goBack(page)
    expect(page.url()).not.toContain('token')
  }
  await openAccount(other, signInButton(other))
})

test('after signing in from the game, players find their account there even if they go back to the earlier page', async () => {
  const page = await visitAsGuest(0)
  await page.goto('/jogo')
  await page.evaluate(() => Object.assign(window, { isKept: true }))
  await openAccount(page, signInButton(page))
  await signInButton(page).click()
  await enter(page, 'uma senha errada')
  await page.getByText('Confira o e-mail e a senha').waitFor()
  // Only the password has to be entered again.
  await page.locator('[name=password]:focus').fill(password)
  await page.keyboard.press('Enter')
  await openAccount(page, page.getByText('Salvo na nuvem'))
  // Goes back to both sign-in pages. They must not keep the password, or others could use it.
  for (let pages = 0; pages < 2; pages++) {
    await goBack(page)
    expect(await page.getByLabel('Senha').inputValue()).toBe('')
  }
  await goBack(page)
  await openAccount(page, page.getByText('Salvo na nuvem'))
  expect(await page.evaluate(() => 'isKept' in window)).toBe(true)
})

test('players who have forgotten their password get back to their account with the link from an e-mail', async () => {
  const page = await visitAsGuest(0)
  await page.goto('/~oauth/initiate?redirect_uri=/jogo')
  await page.getByRole('link', { name: 'Esqueci minha senha' }).click()
  await page.getByLabel('E-mail').fill(email)
  await page.getByRole('button', { name: 'Enviar link' }).click()
  await page.getByText('Se o e-mail existir').waitFor()
  await expect.poll(() => mailServer.mails.length).toBe(1)
  await page.goto(/\/~oauth\S+/.exec(mailServer.mails[0]!.text)![0])
  await page.getByLabel('Nova senha').fill(password)
  await page.getByRole('button', { name: 'Salvar senha' }).dblclick()
  await expect.poll(() => page.evaluate(() => localStorage.getItem('zorboclimb.owner'))).toBe(userId)
})
