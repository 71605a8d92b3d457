import { expect, test } from 'vitest'
import { Busy } from '../responses.ts'
import { openServer } from '../server.ts'
import { withSignInPage } from './signInPage.ts'

test('signing in while the host is busy shows a message on the page, and keeps the typed e-mail address', async () => {
  const server = await openServer(
    {},
    withSignInPage(async (request) => {
      if (request.headers.has('x-read')) await request.text()
      throw new Busy()
    }),
  )
  const enter = async (path: string, headers = {}) => {
    const body = new URLSearchParams({ email: 'ana@example.com', password: 'uma senha longa' })
    const response = await fetch(server.url + path, { method: 'POST', body, headers })
    return [response.status, await response.text()]
  }
  const page = '/~oauth/initiate?redirect_uri=/jogo'
  expect(await enter(page, { 'Accept-Language': 'en' })).toEqual([
    503,
    expect.stringMatching(/The site is very busy.*value="ana@example.com"/s),
  ])
  expect(await enter(page, { 'X-Read': 'yes' })).toEqual([503, expect.stringContaining('muito ocupado')])
  expect(await enter(page + '&a'.repeat(1000))).toEqual([503, expect.stringMatching(/^{/)])
  expect(await enter('/auth/v1/token')).toEqual([503, expect.stringMatching(/^{/)])
  server.close()
})
