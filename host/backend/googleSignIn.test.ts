/*
 * Tests sign-ins with Google from the first button to the tokens that the game receives, against a
 * real host and a local provider. `begin` leads a browser to the list of accounts, `enter` also
 * chooses one, and `readArrival` reads what the return page hands over. The tests share one host,
 * its database, the accounts and the reset links, and they build on each other. The first one
 * registers the site with the provider, so it has to run before those that reach Google.
 */
import { createClient } from '@supabase/supabase-js'
import { type APIRequestContext, type APIResponse, request } from 'playwright-core'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import { runReturnPage, startTestHost, type TestHost } from '../testHost.fixture.ts'
import { type GoogleServer, startGoogleServer } from './googleServer.fixture.ts'
import { createGoogleSignIn } from './googleSignIn.ts'

const operator = { email: 'chefe@example.com', password: 'uma senha longa' }
/**
 * Each key becomes the Google account's id, so `bia` and `anotherBia` are two Google accounts with
 * the same address. Gmail addresses count as Google's own mailboxes, those at example.com don't.
 */
const accounts = {
  ana: { email: 'Ana@example.com', email_verified: true },
  bia: { email: 'bia@gmail.com', email_verified: true },
  anotherBia: { email: 'bia@gmail.com', email_verified: true },
  formerBia: { email: 'vendas@example.com', email_verified: true },
  caio: { email: 'caio@example.com', email_verified: true },
  davi: { email: 'davi@example.com', email_verified: false },
  eva: { email: 'eva@example.com', email_verified: true },
  operator: { email: operator.email, email_verified: true },
}
/**
 * The host adds a link for each reset e-mail, and tests take the newest with `pop`.
 */
const resetLinks: string[] = []
let google: GoogleServer
let host: TestHost

// The provider starts first, because the host needs its issuer. The site isn't registered yet, so
// that the first test finds Google failing.
beforeAll(async () => {
  google = await startGoogleServer(accounts)
  host = await startTestHost({
    administrator: operator,
    googleClient: google.client,
    deliverResetLink: (_email, link) => resetLinks.push(link),
    trustProxy: true,
  })
})
afterAll(async () => {
  await host.close()
  google.close()
})

/**
 * Each context has its own cookies and so acts as a separate browser.
 */
const openBrowser = (headers = {}) => request.newContext({ extraHTTPHeaders: headers })
const openClient = () =>
  createClient(host.url, 'local', { auth: { autoRefreshToken: false, persistSession: false } })

/** Opens the page behind the game's button. Resolves with the URL of Google's list of accounts. */
async function begin(browser: APIRequestContext, path = '/jogo?canal=itch'): Promise<string> {
  const query = new URLSearchParams({ redirect_uri: host.url + path, google: '' })
  return (await browser.get(`${host.url}/~oauth/initiate?${query}`)).url()
}

async function enter(account: keyof typeof accounts): Promise<APIResponse> {
  const browser = await openBrowser()
  return browser.get(`${await begin(browser)}/${account}`)
}

/** Resolves with what the game receives at the end of a sign-in. */
async function readArrival(response: APIResponse) {
  // The user is fetched with the access token, which shows that the token works. A page without
  // tokens gives empty strings.
  const { path, session } = await runReturnPage(response)
  const { access_token = '', refresh_token = '' } = Object.fromEntries(session)
  const { data } = await openClient().auth.getUser(access_token)
  return { path, access_token, refresh_token, user: data.user }
}

test('while Google is unreachable, players get the host’s own page, and afterwards they can sign in', async () => {
  // The failed attempt logs an error, which is expected here and counted below.
  const log = vi.spyOn(console, 'error').mockReturnValue()
  const browser = await openBrowser()
  const query = new URLSearchParams({ redirect_uri: `${host.url}/en/jogo` })
  const page = await (await browser.get(`${host.url}/~oauth/initiate?${query}`)).text()
  expect(page).toMatch(/wasn’t completed.*Sign in with Google/s)
  expect(log).toHaveBeenCalledOnce()
  log.mockRestore()

  // The host tries again with the same configuration object, because `configure` forgets a failed
  // discovery.
  google.register(host.url)
  expect(await readArrival(await enter('ana'))).toMatchObject({
    path: '/jogo?canal=itch',
    user: { email: 'ana@example.com', app_metadata: { provider: 'google' } },
  })
})

test('an account follows its Google account to a new address, and a deleted account stays deleted', async () => {
  const first = await readArrival(await enter('ana'))
  // This link goes to the old address. It must stop working once the account has moved to the new
  // one.
  await openClient().auth.resetPasswordForEmail('ana@example.com')
  accounts.ana.email = 'ana.nova@example.com'
  const second = await readArrival(await enter('ana'))
  expect(second.user).toMatchObject({ id: first.user!.id, email: 'ana.nova@example.com' })
  // Redirects aren't followed, so that the error can be read from the `location` header.
  const link = await fetch(resetLinks.pop()!, { method: 'POST', redirect: 'manual' })
  expect(link.headers.get('location')).toContain('otp_expired')

  const deletion = await fetch(`${host.url}/_serverFn/${gameFunctionIds.deleteAccount}`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${second.access_token}` },
    body: '{}',
  })
  expect(deletion.status).toBe(200)
  // The same Google account now gets a new account with another id, instead of reviving the
  // deleted one.
  const { user } = await readArrival(await enter('ana'))
  expect(user).toMatchObject({ email: 'ana.nova@example.com', id: expect.not.stringMatching(first.user!.id) })
})

test('an account that somebody had created for another person’s address belongs to that person after their sign-in', async () => {
  // Somebody else signs up with Bia's address and keeps three ways in: a session, a password and a
  // reset link. Her sign-in with Google has to end all of them while the account keeps its id.
  const credentials = { email: accounts.bia.email, password: 'senha de outro' }
  const form = { method: 'POST', body: new URLSearchParams({ ...credentials, create: '' }) }
  const { session } = await runReturnPage(await fetch(`${host.url}/~oauth/initiate`, form))
  const { auth } = openClient()
  const { data: former } = await auth.getUser(session.get('access_token')!)
  await auth.resetPasswordForEmail(credentials.email)

  const { user } = await readArrival(await enter('bia'))
  expect(user!.id).toBe(former.user!.id)
  const refresh_token = session.get('refresh_token')!
  expect((await auth.refreshSession({ refresh_token })).error).toMatchObject({ status: 400 })
  expect((await auth.signInWithPassword(credentials)).error).toMatchObject({ status: 400 })
  // Takes the newest link at each call, so the first call gets the link from before Bia's sign-in
  // and the next one a fresh link.
  const follow = () => fetch(resetLinks.pop()!, { method: 'POST', redirect: 'manual' })
  expect((await follow()).headers.get('location')).toContain('otp_expired')

  // The account has no password now. A new reset link can set one.
  await auth.resetPasswordForEmail(credentials.email)
  const { session: recovery } = await runReturnPage(await follow())
  await auth.setSession({
    access_token: recovery.get('access_token')!,
    refresh_token: recovery.get('refresh_token')!,
  })
  const password = 'a senha da bia'
  expect((await auth.updateUser({ password })).error).toBeNull()
  expect((await auth.signInWithPassword({ ...credentials, password })).error).toBeNull()
  // Setting a password doesn't cut the tie to her Google account.
  expect((await readArrival(await enter('bia'))).user!.id).toBe(user!.id)
})

// The `anotherBia` row relies on the previous test, in which `bia` has taken the account with that
// address.
test.each([
  ['an operator’s account', 'operator', 'só abre com a senha'],
  ['the account of another Google account with the same address', 'anotherBia', 'só abre com a senha'],
  ['an existing account whose address may have changed hands', 'formerBia', 'só abre com a senha'],
  ['an account for an unverified address', 'davi', 'ainda não verificou'],
] as const)('Google doesn’t open %s', async (_, account, sentence) => {
  // Creates the account that the `formerBia` row needs. Its address isn't a mailbox of Google, so
  // unlike Bia's, a verified e-mail isn't enough to take the account over.
  const form = new URLSearchParams({
    email: accounts.formerBia.email,
    password: 'uma senha longa',
    create: '',
  })
  await fetch(`${host.url}/~oauth/initiate`, { method: 'POST', body: form })
  const response = await enter(account)
  expect([response.status(), await response.text()]).toEqual([403, expect.stringContaining(sentence)])
  expect(await response.text()).not.toContain('access_token')
})

test('operators can enter their password instead, and Google no longer opens the account of a player who becomes one', async () => {
  const form = { method: 'POST', body: new URLSearchParams(operator) }
  // The refusal page's URL still knows where the game was, so posting the password to it leads
  // back to `/jogo?canal=itch`.
  const response = await fetch((await enter('operator')).url(), form)
  expect(await runReturnPage(response)).toMatchObject({ path: '/jogo?canal=itch' })

  const { user } = await readArrival(await enter('eva'))
  // Eva has already signed in with Google as a player, so this checks that the role is looked at
  // on each sign-in, not just the first.
  await host.database.admin.query("insert into user_roles (user_id, role) values ($1, 'admin')", [user!.id])
  expect((await enter('eva')).status()).toBe(403)
})

test('two tabs can sign in at the same time, and each return from Google only works once, in its own browser', async () => {
  const browser = await openBrowser()
  // The second `begin` reuses the key in the browser's cookie. With a new key, the first tab's
  // `state` would no longer match.
  const lists = [await begin(browser, '/jogo'), await begin(browser, '/en/jogo')]
  const responses = await Promise.all(lists.map((list) => browser.get(`${list}/caio`)))
  const [first, second] = await Promise.all(responses.map(readArrival))
  expect([first!.path, second!.path]).toEqual(['/jogo', '/en/jogo'])
  expect(second!.user!.id).toBe(first!.user!.id)

  const list = await begin(browser)
  let url = `${list}/caio`
  // Follows the redirects by hand and stops at the host's return URL without opening it, so that
  // the code in it is still unused.
  while (!url.startsWith(host.url)) {
    const { location } = (await browser.get(url, { maxRedirects: 0 })).headers()
    url = new URL(location!, url).href
  }
  const stranger = await openBrowser()
  // The order matters: the stranger comes first and gets 400, yet the code still works once in the
  // browser that began the sign-in.
  const statuses = [await stranger.get(url), await browser.get(url), await browser.get(url)]
  expect(statuses.map((response) => response.status())).toEqual([400, 200, 400])
  // The trailing slash is the list's link for cancelling.
  const cancelled = await browser.get(`${await begin(browser)}/`)
  expect([cancelled.status(), await cancelled.text()]).toEqual([
    400,
    expect.stringContaining('não foi concluído'),
  ])
})

// The request itself always arrives over HTTP. In the second row, the path is resolved against the
// site's HTTPS URL. In the third, `evil.example` isn't the requested host, so the request's own
// origin stays.
test.each([
  ['https://zorbo.example/jogo', 'http://localhost:3000', 'https://zorbo.example'],
  ['/jogo', 'https://zorbo.example', 'https://zorbo.example'],
  ['https://evil.example/jogo', 'http://localhost:3000', 'http://zorbo.example'],
])(
  'if a proxy hides HTTPS, and the sign-in leads to %s on the site %s, Google returns to %s',
  async (redirect_uri, siteUrl, origin) => {
    const { begin } = createGoogleSignIn(google.client, () => siteUrl)!
    const query = new URLSearchParams({ redirect_uri })
    const { headers } = (await begin(new Request(`http://zorbo.example/~oauth/initiate?${query}`)))!
    const target = new URL(headers.get('location')!).searchParams.get('redirect_uri')
    expect(target).toBe(`${origin}/~oauth/google`)
    // Browsers don't accept a `Secure` cookie from a plain HTTP site, so the attribute has to
    // follow the origin.
    expect(headers.get('set-cookie')!.includes('Secure')).toBe(origin.startsWith('https:'))
  },
)

test('players who come back from Google without signing in can choose another way', async () => {
  const browser = await openBrowser()
  // A finished sign-in doesn't count.
  await browser.get(`${await begin(browser)}/caio`)
  // Leaves out the `google` parameter, so the host decides by the cookie. The first press goes to
  // Google and marks the player as away, and the second therefore stays on the host.
  const press = async () => (await browser.get(`${host.url}/~oauth/initiate?redirect_uri=/jogo`)).url()
  expect([await press(), await press()]).toEqual([
    expect.stringContaining('/choose/'),
    expect.stringContaining(host.url),
  ])
  // So can those who look for their password.
  const recover = await (await openBrowser()).get(`${host.url}/~oauth/new-password`)
  // The link is cut out of an HTML attribute, so its ampersands have to be unescaped.
  const back = host.url + /\/~oauth\/initiate[^"]+/.exec(await recover.text())![0].replaceAll('&amp;', '&')
  // A fresh browser has no cookie, so it's the link itself that keeps the player on the host's
  // page.
  expect((await (await openBrowser()).get(back)).url()).toBe(back)
})

test('players can visit Google often, from pages with long URLs, and a late return still leads back there', async () => {
  // In base64url, the 3000 letters alone take 4000 characters of the `state`. The cookie holds
  // just the key, so it doesn't grow with the URL or the number of visits.
  const path = `/en/jogo?from=${'x'.repeat(3000)}`
  const query = new URLSearchParams({ redirect_uri: host.url + path, google: '' })
  const browser = await openBrowser()
  const start = `${host.url}/~oauth/initiate?${query}`
  for (let turn = 0; turn < 6; turn++) await browser.get(start)
  const list = (await browser.get(start)).url()
  expect(await readArrival(await browser.get(`${list}/caio`))).toMatchObject({ path })

  const lateList = (await browser.get(start)).url()
  // Acts like a player who takes longer than the cookie's 30 minutes. The provider's cookies stay,
  // so the choice still goes through, and the host finds the way back in the `state`.
  await browser.clearCookies({ path: '/~oauth/' })
  expect((await browser.get(`${lateList}/caio`)).url()).toBe(`${start}&message=unfinished`)
})

test('another site that opens Google’s return URL doesn’t use up its visitor’s limit', async () => {
  const headers = { 'X-Forwarded-For': '203.0.113.80' }
  for (let turn = 0; turn < 301; turn++) {
    // These requests carry no cookie, as no sign-in was begun. They share their address with the
    // form below, which must still be accepted.
    await fetch(`${host.url}/~oauth/google?code=x&state=x`, { headers, redirect: 'manual' })
  }
  const form = { method: 'POST', headers, body: new URLSearchParams(operator) }
  expect((await fetch(`${host.url}/~oauth/initiate`, form)).status).toBe(200)
})

test('a host doesn’t start with only one of the two Google settings', async () => {
  // An id without a secret is an error at the start, whereas a host with neither runs without
  // Google.
  await expect(startTestHost({ googleClient: { id: 'zorbo' } })).rejects.toThrow('GOOGLE_CLIENT_SECRET')
})
