import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { markTestRunning, runPendingLoads } from '#shell/testRunning.ts'
import { EmbeddedGame } from './EmbeddedGame.tsx'

afterEach(() => vi.unstubAllGlobals())

const play = page.getByRole('button', { name: 'Escalar!' })

test('a game that was closed before its download failed doesn’t wait for the site', async () => {
  const { fetch } = window
  const download = Promise.withResolvers<Response>()
  const requests = vi.fn((url: string) => (url.includes('wordmark') ? download.promise : fetch(url)))
  vi.stubGlobal('fetch', requests)
  const game = await render(<EmbeddedGame testDone={false} />)
  await expect.poll(() => requests.mock.calls.length).toBe(1)
  await game.unmount()
  download.reject(new TypeError('Failed to fetch'))
  await new Promise((resolve) => setTimeout(resolve))
  expect(requests).toHaveBeenCalledOnce()
})

test('on a slow connection, the game says what it is waiting for and opens after the test', async () => {
  const { fetch } = window
  const slowBody = () => new ReadableStream({ start: (body) => void setTimeout(() => body.close(), 1500) })
  vi.stubGlobal('fetch', async (url: string) =>
    url.includes('/zorbotest-share') ? new Response(slowBody()) : fetch(url),
  )
  const end = markTestRunning()
  await render(<EmbeddedGame testDone={false} isTransferring />)
  await expect.element(page.getByText('O jogo abre na próxima pausa do teste.')).toBeVisible()
  await runPendingLoads()
  await expect.element(page.getByText('O jogo abre quando ele terminar.', { exact: false })).toBeVisible()
  expect(play.elements()).toEqual([])
  end()
  await expect.element(play).toBeVisible()
})
