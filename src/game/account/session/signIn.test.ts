import { expect, test, vi } from 'vitest'
import { validSessionTokens } from './androidApp.ts'
import { isGoogleUser } from './signedIn.ts'
import { signInReturnUrl } from './signInUrls.ts'

test.each([
  ['https://z.com/es/faq?a=1#x', 'web', 'https://z.com/es/faq?a=1'],
  ['https://z.com/es/faq?canal=web&a=1', 'itch', 'https://z.com/es/jogo?canal=itch&a=1'],
  ['https://z.com/en', 'steam', 'https://z.com/jogo?canal=steam'],
  ['https://z.com/', 'google_play', 'https://z.com/jogo?canal=google_play'],
] as const)('a sign-in on %s in the build for %s returns to %s', (url, channel, expected) => {
  expect(signInReturnUrl(url, channel)).toBe(expected)
})

test('recognises users who have ever signed in with Google', () => {
  const users = [
    { app_metadata: { provider: 'google' } },
    { app_metadata: { provider: 'email', providers: ['email', 'google'] } },
    { identities: [{ provider: 'email' }, { provider: 'google' }] },
    { app_metadata: { provider: 'email' }, identities: null },
    null,
  ]
  expect(users.map(isGoogleUser)).toEqual([true, true, true, false, false])
})

test('passes a session only to the app, and only if it is valid', async () => {
  const session = { access_token: 'abc.d-e_f', refresh_token: '1234', user: {} }
  expect(validSessionTokens(session)).toEqual({ access_token: 'abc.d-e_f', refresh_token: '1234' })
  const odd = [{ access_token: 'abc' }, { access_token: 'a+bcd' }, { refresh_token: 'x'.repeat(4001) }]
  for (const changes of odd) expect(validSessionTokens({ ...session, ...changes })).toBeNull()

  const linkWith = async (packageId: string) => {
    vi.resetModules()
    vi.doMock('#shell/settings.ts', () => ({ apkPackageId: packageId }))
    return (await import('./androidApp.ts')).sessionIntentLink(session)
  }
  expect(await linkWith('')).toBeNull()
  expect(await linkWith('com.example.zorbo')).toBe(
    'intent://auth?access_token=abc.d-e_f&refresh_token=1234#Intent;scheme=zorboclimb;package=com.example.zorbo;end',
  )
  vi.doUnmock('#shell/settings.ts')
})
