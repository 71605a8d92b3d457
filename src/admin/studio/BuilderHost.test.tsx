import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { clearAdminCache } from '#admin/cache/adminCache.ts'
import { BuilderHost } from './BuilderHost.tsx'
import { recordPublishedVersion } from './history/versions.ts'

const version = {
  id: 'v1',
  name: 'Natal',
  kind: 'draft',
  author_email: null,
  created_at: '2026-03-02T12:00:00Z',
}

beforeEach(async () => {
  await clearAdminCache()
  vi.spyOn(window, 'confirm').mockReturnValue(true)
  vi.spyOn(window, 'fetch').mockImplementation(async (url) => {
    if (String(url).includes('game_config')) return Response.json([{ key: 'live', data: {} }])
    if (String(url).includes('kind=eq.published')) return Response.json([])
    return Response.json([{ ...version, data: { farm: {} } }])
  })
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('reports a restored version only in its own channel', async () => {
  const screen = await render(<BuilderHost channel="web" />)
  await userEvent.click(screen.getByRole('tab', { name: 'Histórico de versões' }))
  await userEvent.click(screen.getByRole('button', { name: 'Restaurar' }))
  const message = screen.getByText('"Natal" restaurada no editor — publique para valer no jogo')
  await expect.element(message).toBeVisible()
  await screen.rerender(<BuilderHost channel="itch" />)
  await expect.element(screen.getByRole('button', { name: 'Restaurar' })).toBeVisible()
  expect(message.elements()).toEqual([])
})

test('asks about a version that has loaded in a background tab once the tab is in front again', async () => {
  const screen = await render(<BuilderHost channel="web" />)
  await userEvent.click(screen.getByRole('tab', { name: 'Histórico de versões' }))
  const isHidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  await userEvent.click(screen.getByRole('button', { name: 'Restaurar' }))
  await expect.poll(() => isHidden.mock.calls.length).toBeGreaterThan(0)
  expect(confirm).not.toHaveBeenCalled()
  isHidden.mockReturnValue(false)
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.element(screen.getByText(/^"Natal" restaurada/)).toBeVisible()
})

test("doesn't record an unchanged publication again if the last one takes long to load", async () => {
  const last = Promise.withResolvers<Response>()
  const request = vi.mocked(fetch).mockReturnValue(last.promise)
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const recorded = recordPublishedVersion('live', { farm: {} })
  await vi.waitUntil(() => request.mock.calls.length > 0)
  await vi.advanceTimersByTimeAsync(60_000)
  last.resolve(Response.json([{ data: { farm: {} } }]))
  await recorded
  expect(request).toHaveBeenCalledTimes(1)
})
