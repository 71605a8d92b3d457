import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { LiveConfig } from '#game/model/live/state.ts'
import { hashPassword } from '../host/backend/passwords.ts'
import { openSite, type Site } from './support/site.ts'

const password = 'uma senha longa'
let site: Site
let resetLink: string

beforeAll(async () => {
  site = await openSite({
    deliverResetLink: (_, link) => {
      resetLink = link
    },
  })
  await site.host.database.admin.query(
    `with accounts as (insert into auth.users (email, encrypted_password)
       select name || '@example.com', $1 from unnest(array['ana', 'bia', 'player']) as name returning id, email)
     insert into public.user_roles (user_id, role)
       select id, 'admin' from accounts where email not like 'player%'`,
    [await hashPassword(password)],
  )
})
afterAll(() => site.close())

async function signIn(page: Page, name: string) {
  await page.goto('/adm/entrar')
  await enter(page, name)
  await openSeasons(page)
}
async function openSeasons(page: Page) {
  await page.getByRole('button', { name: 'Loja e eventos' }).click()
  await page.getByRole('button', { name: 'Eventos Temporadas' }).click()
}
async function enter(page: Page, name: string) {
  await page.getByLabel('E-mail').fill(`${name}@example.com`)
  await page.getByLabel('Senha', { exact: true }).fill(password)
  await page.getByRole('button', { name: 'Entrar' }).click()
}
const carrotsOf = (page: Page, day: number) =>
  page.getByRole('group', { name: `Dia ${day}` }).getByLabel('Laranja')

test('operators are asked before they discard unsaved work, never save another operator’s, and can save at the same time', async () => {
  const page = await site.visit('/', { viewport: { width: 1366, height: 680 } })
  await signIn(page, 'ana')
  await carrotsOf(page, 1).fill('1')
  const questions: string[] = []
  page.on('dialog', (dialog) => {
    questions.push(dialog.message())
    return questions.length === 1 ? dialog.dismiss() : dialog.accept()
  })
  const leave = page.getByRole('button', { name: 'Sair' })
  await leave.click()
  expect(await carrotsOf(page, 1).inputValue()).toBe('1')
  await leave.click()
  await page.waitForURL((url) => !url.pathname.startsWith('/adm'))
  expect(questions).toEqual(Array(2).fill(expect.stringMatching(/não salvas/)))

  await signIn(page, 'bia')
  const other = await site.visit('/', { viewport: { width: 1366, height: 680 } })
  await signIn(other, 'ana')
  await carrotsOf(page, 2).fill('222')
  await carrotsOf(other, 3).fill('333')
  const windows = [page, other]
  await Promise.all(windows.map((each) => each.getByRole('button', { name: 'Salvar' }).click()))
  await Promise.all(windows.map((each) => each.getByText('Salvo — já vale no jogo').waitFor()))
  const { rows } = await site.host.database.admin.query<{ data: LiveConfig }>('select data from game_config')
  expect(rows[0]?.data.daily?.days?.slice(0, 3).map(({ coins }) => coins)).toEqual([120, 222, 333])
})

test('operators who were signed out elsewhere sign in again and find their unsaved work', async () => {
  const page = await site.visit('/', { viewport: { width: 1366, height: 680 } })
  await signIn(page, 'ana')
  await carrotsOf(page, 4).fill('444')
  const note = page.getByText(/^Sua sessão terminou/)
  const loseSession = async () => {
    await site.host.database.admin.query('delete from auth.sessions')
    await page.getByRole('button', { name: 'Salvar' }).click()
    await note.waitFor()
  }
  await loseSession()
  const isRefused = page.waitForResponse(/has_role/)
  await enter(page, 'player')
  await isRefused
  await enter(page, 'ana')
  await carrotsOf(page, 4).waitFor()
  await page.locator('button:focus', { hasText: 'Salvar' }).waitFor()

  await loseSession()
  await page.getByRole('link', { name: 'ZorboTest' }).first().click()
  await page.waitForURL((url) => !url.pathname.startsWith('/adm'))
  await page.evaluate(() => setTimeout(() => history.back()))
  await note.waitFor()
  await enter(page, 'ana')
  await openSeasons(page)
  expect(await carrotsOf(page, 4).inputValue()).toBe('444')
  await page.getByRole('button', { name: 'Salvar' }).click()
  await page.getByText('Salvo — já vale no jogo').waitFor()
})

/**
 * Delays sign-in requests beyond the page's timeout. Returns a function that waits until they have reached the host.
 */
async function delayAccounts(page: Page) {
  await page.evaluate(() => {
    const endAfter = AbortSignal.timeout
    AbortSignal.timeout = () => endAfter(200)
  })
  const delivered: Promise<void>[] = []
  await page.route('**/auth/v1/**', (route) => {
    const late = new Promise((resolve) => setTimeout(resolve, 1000)).then(() => route.continue())
    delivered.push(late.catch(() => {}))
  })
  return async () => {
    await Promise.all(delivered)
    await page.unroute('**/auth/v1/**')
  }
}

test('a sign-in or password change that was reported as failed does not take effect later', async () => {
  const page = await site.visit('/adm/entrar', { viewport: { width: 1366, height: 680 } })
  const signInIsDelivered = await delayAccounts(page)
  await enter(page, 'bia')
  await page.getByText('Não foi possível concluir.').waitFor()
  await signInIsDelivered()
  await page.goto('/adm')
  await page.getByText('Página não encontrada').waitFor()

  await signIn(page, 'bia')
  await page.getByRole('button', { name: 'Ajustes' }).click()
  await page.getByLabel('Senha atual').fill(password)
  await page.getByLabel('Nova senha').fill('outra senha longa')
  const passwordIsDelivered = await delayAccounts(page)
  await page.getByRole('button', { name: 'Salvar nova senha' }).click()
  await page.getByText('Não foi possível alterar.').waitFor()
  await passwordIsDelivered()
  await signIn(await site.visit('/'), 'bia')
})

test('operators can change their password and sign out in a browser that blocks storage', async () => {
  const page = await site.visit('about:blank', { viewport: { width: 1366, height: 680 } })
  await page.addInitScript(() => {
    const get = () => {
      throw new DOMException('Blocked', 'SecurityError')
    }
    Object.defineProperty(window, 'localStorage', { get })
  })
  await signIn(page, 'bia')
  await page.getByRole('button', { name: 'Ajustes' }).click()
  await page.getByLabel('Senha atual').fill(password)
  await page.getByLabel('Nova senha').fill(password)
  await page.getByRole('button', { name: 'Salvar nova senha' }).click()
  await page.getByText('Senha alterada!').waitFor()
  await page.getByRole('button', { name: 'Sair' }).click()
  await page.getByRole('button', { name: 'INICIAR' }).waitFor()
  await page.evaluate(() => setTimeout(() => history.back()))
  await page.getByText('Página não encontrada').waitFor()
})

test.each([
  ['ana', 'Loja e eventos'],
  ['player', 'Escalar!'],
])('after choosing a new password, %s gets to the page that the account is for', async (name, button) => {
  const page = await site.visit('/adm/entrar', { reducedMotion: 'reduce' })
  await page.getByRole('button', { name: 'Esqueci minha senha' }).click()
  await page.getByLabel('E-mail').fill(`${name}@example.com`)
  await page.getByRole('button', { name: 'Enviar link' }).click()
  await page.getByText('Se o e-mail existir').waitFor()
  // The link leads to the site's own URL. Somebody else is signed in there.
  await page.goto(new URL('/adm/entrar', resetLink).href)
  await enter(page, 'bia')
  await page.getByRole('button', { name: 'Loja e eventos' }).waitFor()
  const signedIn = () => page.evaluate(() => JSON.stringify(localStorage).match(/\w+(?=@example.com)/)?.[0])
  const errors: string[] = []
  page.on('pageerror', ({ message }) => errors.push(message))
  await page.goto(resetLink)
  await page.getByText(`${name}@example.com`).waitFor()
  await page.getByLabel('Nova senha').fill(password)
  const save = page.getByRole('button', { name: 'Salvar senha' })
  // Drops the first response, so that the other account stays signed in until the form is submitted again.
  site.host.faults = (_, method) => (method === 'PUT' ? 'lost' : undefined)
  await save.click()
  await page.getByText('talvez a senha nova já valha').waitFor()
  expect(await signedIn()).toBe('bia')
  site.host.faults = undefined
  await save.click()
  await page.getByRole('button', { name: button }).waitFor()
  expect(await signedIn()).toBe(name)
  expect(errors).toEqual([])
})

test('after a used reset link, the form can’t change the password of an earlier link’s account', async () => {
  const askForLink = async (name: string) => {
    const body = JSON.stringify({ email: `${name}@example.com` })
    await fetch(`${site.host.url}/auth/v1/recover?redirect_to=/adm/nova-senha`, { method: 'POST', body })
    return resetLink
  }
  const used = await askForLink('bia')
  await fetch(used, { method: 'POST' })
  const page = await site.visit(await askForLink('ana'))
  await page.getByLabel('Nova senha').waitFor()
  await page.goto(used)
  await page.getByLabel('Nova senha').fill('a senha de outra pessoa')
  await page.getByRole('button', { name: 'Salvar senha' }).click()
  await page.getByText('Link inválido ou expirado. Peça um novo.').waitFor()
})

test('a reset link with a broken token opens the form, which refuses to save', async () => {
  const token = `.${btoa('{"email":{}}')}.`
  const page = await site.visit(`/adm/nova-senha#access_token=${token}&refresh_token=x&type=recovery`)
  await page.getByLabel('Nova senha').fill(password)
  await page.getByRole('button', { name: 'Salvar senha' }).click()
  await page.getByText('Link inválido ou expirado. Peça um novo.').waitFor()
})
