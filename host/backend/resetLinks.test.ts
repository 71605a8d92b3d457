import { afterEach, expect, test, vi } from 'vitest'
import { runReturnPage, startTestHost } from '../testHost.fixture.ts'
import { startMailServer } from './mailServer.fixture.ts'
import { openResetLinks } from './resetLinks.ts'

afterEach(() => vi.restoreAllMocks())

test.each([
  [{ server: 'mail.example.com' }, 'SMTP_URL must look like'],
  [{ server: 'https://mail.example.com' }, 'SMTP_URL must look like'],
  // Browsers and mail libraries would take "ana" for the mail server.
  [{ server: 'smtps://ana:12/secret@mail.example.com' }, 'SMTP_URL must look like'],
  [{ server: 'smtps://ana:12#secret@mail.example.com' }, 'SMTP_URL must look like'],
  [{ server: 'smtps://ana:12?secret@mail.example.com' }, 'SMTP_URL must look like'],
  [{ server: 'smtps://mail.example.com', sender: 'ZorboTest' }, 'SMTP_FROM must be an e-mail address'],
])('a wrong mail setting is refused, without showing the password: %j', async (mail, message) => {
  const problem = await openResetLinks(mail, () => '').catch((error: Error) => error.message)
  expect(problem).toContain(message)
  expect(problem).not.toContain('secret')
})

test('players who have forgotten their password get back into the game with a link from an e-mail', async () => {
  const canAccept = Promise.withResolvers<boolean>()
  const mailServer = await startMailServer(() => canAccept.promise)
  const host = await startTestHost({ mail: { server: mailServer.url }, siteUrl: 'https://www.zorbo.example' })
  const send = (path: string, form: Record<string, string>, lang = 'en') => {
    const headers = { 'Accept-Language': lang }
    return fetch(host.url + path, { method: 'POST', body: new URLSearchParams(form), headers })
  }
  const signIn = (password: string, more = {}) =>
    send('/~oauth/initiate', { email: 'kim@example.com', password, ...more })
  await signIn('a senha esquecida', { create: '' })
  const page = await fetch(`${host.url}/~oauth/initiate?redirect_uri=/en/jogo`)
  expect(await page.text()).toContain('href="/~oauth/recover?redirect_uri=%2Fen%2Fjogo"')

  // The mail server accepts nothing yet, but both responses arrive, and they are the same.
  const recover = async (email: string) => (await send('/~oauth/recover', { email })).text()
  const response = await recover('kim@example.com')
  expect(response).toMatch(/If the email address exists, you’ll receive a link.*value="kim@example.com"/s)
  expect(await recover('nobody@example.com')).toBe(response.replace('kim@', 'nobody@'))
  canAccept.resolve(true)
  await expect.poll(() => mailServer.mails.length).toBe(1)
  const [mail] = mailServer.mails
  expect(mail).toMatchObject({ from: 'noreply@zorbo.example', to: ['kim@example.com'] })
  expect(mail!.text).toMatch(/valid for an hour/)
  const link = /^https:\/\/www\.zorbo\.example(\/\S+)$/m.exec(mail!.text.replaceAll('\r', ''))![1]!

  expect(await (await send(link, { password: 'curta' })).text()).toContain('value="kim@example.com"')
  // A double click. The browser only follows one response, and either may be the last.
  const press = () => send(link, { email: 'kim@example.com', password: 'a nova senha' })
  for (const response of await Promise.all([press(), press()])) {
    const { path, session } = await runReturnPage(response)
    expect(path).toBe('/en/jogo')
    const headers = { Authorization: `Bearer ${session.get('access_token')}` }
    expect(await (await fetch(`${host.url}/auth/v1/user`, { headers })).json()).toMatchObject({
      email: 'kim@example.com',
    })
  }
  expect([(await signIn('a senha esquecida')).status, (await signIn('a nova senha')).status]).toEqual([
    400, 200,
  ])
  // The next person at the browser goes back to the link.
  const next = await send(link, { email: 'kim@example.com', password: 'outra senha' })
  expect(await next.text()).toContain('invalid or has expired')

  // The panel asks for a link to its own page, in Portuguese. The address contains a Kelvin sign, so it isn't Kim's.
  const body = JSON.stringify({ email: '\u212Aim@example.com' })
  await fetch(`${host.url}/auth/v1/recover?redirect_to=/adm/nova-senha`, { method: 'POST', body })
  await expect.poll(() => mailServer.mails.length).toBe(2)
  expect(mailServer.mails[1]).toMatchObject({
    to: ['kim@example.com'],
    text: expect.stringMatching(/vale por uma hora/),
  })
  await host.database.admin.exec('update auth.recovery_tokens set expires_at = now()')
  const panelLink = /\/~oauth\S+/.exec(mailServer.mails[1]!.text)![0]
  const late = await fetch(host.url + panelLink, { method: 'POST', redirect: 'manual' })
  expect(late.headers.get('location')).toContain('otp_expired')

  // Strangers can't fill mailboxes.
  const ask = async (email: string) => (await send('/~oauth/recover', { email })).status
  expect([await ask('kim@example.com'), await ask('kim@example.com')]).toEqual([200, 429])
  const others = await Promise.all(Array.from({ length: 30 }, (_, at) => ask(`player${at}@example.com`)))
  expect(others).toContain(429)
  await host.close()
  mailServer.close()
})

test.each([
  ['accepts later', 2, 1, false],
  ['never accepts', 3, 0, true],
])(
  'an e-mail that the mail server %s is tried again, and its link isn’t lost',
  async (_, refusals, sent, isPrinted) => {
    const print = vi.spyOn(console, 'log').mockReturnValue()
    vi.spyOn(console, 'error').mockReturnValue()
    let attempts = 0
    const mailServer = await startMailServer(() => ++attempts > refusals)
    const deliver = await openResetLinks({ server: mailServer.url }, () => 'https://zorbo.example', [1, 1, 1])
    deliver('ana@example.com', 'https://zorbo.example/the-link', 'pt')
    await expect.poll(() => attempts).toBe(3)
    await expect.poll(() => mailServer.mails.length + print.mock.calls.length).toBe(1)
    expect(mailServer.mails).toHaveLength(sent)
    expect(print.mock.calls.join().includes('/the-link')).toBe(isPrinted)
    mailServer.close()
  },
)

test('the link of an account without a real address is printed, even with a mail server', async () => {
  const print = vi.spyOn(console, 'log').mockReturnValue()
  const deliver = await openResetLinks({ server: 'smtp://localhost' }, () => 'https://zorbo.example')
  deliver('admin@localhost', 'https://zorbo.example/the-link', 'pt')
  expect(print.mock.calls.join()).toContain('/the-link')
})
