/*
 * Tests the deletion of game data through its button, in a real browser with real localStorage.
 * The backend and the page reload are mocked, and `fetch` is replaced in the tests that expect
 * requests. Most checks compare three storage keys, which show how far a deletion got: progress,
 * session and the marker of a pending deletion. The order matters in the tests, because a failed
 * deletion must continue where it stopped when the player tries again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { deletion, endAbandonedDeletion } from '#game/account/cloud/deleteGameData.ts'
import { DeleteGameData } from './DeleteGameData.tsx'

const sessionKey = 'sb-test-auth-token'
/**
 * Vitest moves `vi.mock` calls above the imports, so the values that their factories use have to
 * be hoisted as well.
 */
const { reloadPage, auth } = vi.hoisted(() => ({
  reloadPage: vi.fn(),
  auth: {
    // Reads the session from storage at each call, so a test signs somebody in just by writing
    // this key.
    getSession: async () => ({
      data: { session: JSON.parse(localStorage.getItem('sb-test-auth-token') ?? 'null') },
      error: null,
    }),
    // Signing out succeeds at once, but the admin variant stays pending forever. A deletion that
    // waited for it would hang.
    signOut: async () => {},
    admin: { signOut: () => new Promise(() => {}) },
  },
}))
vi.mock('#shell/leaveQuestion.ts', () => ({ reloadPage }))
vi.mock('#shell/backend.ts', () => ({
  backend: async () => ({ auth }),
  backendSessionKey: () => 'sb-test-auth-token',
}))

// `deletion` lives outside the component and would carry a question or failure over into the next
// test. The stars stand for progress on the device.
beforeEach(() => {
  deletion.set(undefined)
  localStorage.clear()
  localStorage.setItem('zorboclimb.stars.v1', '9')
})
afterEach(() => {
  vi.restoreAllMocks()
  // This mock is no spy on an existing method, so its calls are cleared separately.
  reloadPage.mockClear()
})

const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
const failure = page.getByRole('alert')
const has = (key: string) => localStorage.getItem(key) !== null
/**
 * In this order: progress on the device, session, marker of a pending deletion.
 */
const progress = () => [has('zorboclimb.stars.v1'), has(sessionKey), has('zorboclimb.reset-pending')]

test('deletes the account first, and only once, then the data on the device', async () => {
  const session = { access_token: 'abcd', refresh_token: 'efgh', user: { id: 'ana' } }
  localStorage.setItem(sessionKey, JSON.stringify(session))
  localStorage.setItem('zorboclimb.owner', 'ana')
  localStorage.setItem('zorbovault.ana', '[]')
  // The first request fails as it does without a network. Later ones succeed.
  const host = vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError('Failed to fetch'))
  host.mockImplementation(async () => Response.json({ ok: true }))
  await render(<DeleteGameData />)
  await press('Excluir dados do jogo')
  await expect.element(page.getByText('Excluir conta e todos os dados?')).toBeVisible()
  await press('Excluir')
  await expect.element(failure).toBeVisible()
  // The account could not be deleted, so nothing on the device may be gone yet.
  expect(progress()).toEqual([true, true, false])

  // Makes opening the device's database fail once. The account is deleted anyway.
  vi.spyOn(indexedDB, 'open').mockImplementationOnce(() => {
    throw new Error('refused')
  })
  await press('Excluir')
  await expect.poll(() => host.mock.calls.length).toBe(2)
  await expect.element(failure).toBeVisible()
  // The account and its session are gone, but the progress is still there because the database
  // failed.
  expect(progress()).toEqual([true, false, false])
  // The third attempt has just the device left to do, so the number of requests stays at 2.
  await press('Excluir')
  await expect.poll(() => reloadPage.mock.calls.length).toBe(1)
  expect(host).toHaveBeenCalledTimes(2)
  expect(progress()).toEqual([false, false, false])
  expect(has('zorbovault.ana')).toBe(false)
})

test('still shows a running deletion, and then its failure, after the settings were closed', async () => {
  const session = { access_token: 'abcd', refresh_token: 'efgh', user: { id: 'rui' } }
  localStorage.setItem(sessionKey, JSON.stringify(session))
  // Keeps the request open, so that the deletion is still running when the settings close and open
  // again.
  const response = Promise.withResolvers<Response>()
  vi.spyOn(globalThis, 'fetch').mockReturnValue(response.promise)
  const settings = await render(<DeleteGameData />)
  await press('Excluir dados do jogo')
  await press('Excluir')
  await settings.unmount()
  await render(<DeleteGameData />)
  await expect.element(page.getByRole('button', { name: '…' })).toBeDisabled()
  response.reject(new TypeError('Failed to fetch'))
  await expect.element(failure).toBeVisible()
})

test('asks again if somebody has signed in since, and only ends the session of the deleted account', async () => {
  const host = vi.spyOn(globalThis, 'fetch')
  await render(<DeleteGameData />)
  await press('Excluir dados do jogo')
  await expect.element(page.getByText('Excluir todo o progresso?')).toBeVisible()
  // Writes the session straight to storage, as another tab would, without telling the component.
  const signInElsewhere = (id: string) => {
    const session = { access_token: 'abcd', refresh_token: 'efgh', user: { id } }
    localStorage.setItem(sessionKey, JSON.stringify(session))
  }
  signInElsewhere('eva')
  // The player agreed to delete the progress, not an account. The press therefore changes the
  // question and sends no request.
  await press('Excluir')
  await expect.element(page.getByText('Excluir conta e todos os dados?')).toBeVisible()
  expect([host.mock.calls.length, ...progress()]).toEqual([0, true, true, false])

  // Another player signs in while the request is under way. That session has to survive, which is
  // the `true` in the last check.
  host.mockImplementation(async () => {
    signInElsewhere('rui')
    return Response.json({ ok: true })
  })
  await press('Excluir')
  await expect.poll(() => reloadPage.mock.calls.length).toBe(1)
  expect(progress()).toEqual([false, true, false])
})

test('deletes the backup on the host too, as soon as there is a network', async () => {
  const identity = { code: 'ABCD-EFGH-JKLM', secret: 'S'.repeat(40) }
  localStorage.setItem('zorboclimb.backup-id.v1', JSON.stringify(identity))
  const host = vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError('Failed to fetch'))
  host.mockImplementation(async () => Response.json({ ok: true }))
  await render(<DeleteGameData />)
  await press('Excluir dados do jogo')
  await press('Excluir')
  // The page reloads although the backup on the host still exists. Its deletion is attempted
  // afterwards.
  await expect.poll(() => reloadPage.mock.calls.length).toBe(1)
  // Simulates what the page does after its reload.
  await endAbandonedDeletion()
  await expect.poll(() => host.mock.calls.length).toBe(1)
  // The first request failed, so this key remembers the deletion until the `online` event triggers
  // another attempt.
  await expect.poll(() => has('zorbobackup.deleted')).toBe(true)
  window.dispatchEvent(new Event('online'))
  await expect.poll(() => has('zorbobackup.deleted')).toBe(false)
  // The backup is overwritten with an empty payload, which needs its code and secret. They must
  // outlast the removal of the identity from the device.
  expect(JSON.parse(String(host.mock.lastCall?.[1]?.body))).toEqual({ data: { ...identity, payload: {} } })
  expect(has('zorboclimb.backup-id.v1')).toBe(false)
})

test('removes the marker of a deletion only when no deletion is running', async () => {
  localStorage.setItem('zorboclimb.reset-pending', '1')
  // The lock is held while the callback runs, just as during a deletion, so the marker has to
  // stay.
  await navigator.locks.request('zorboclimb-deletion', endAbandonedDeletion)
  expect(has('zorboclimb.reset-pending')).toBe(true)
  await endAbandonedDeletion()
  expect(has('zorboclimb.reset-pending')).toBe(false)
})
