/*
 * Tests the submission form in a real browser, together with the queue, the ownership records and
 * the storage behind it. Only the network is replaced: fetch hands the data of each request to the
 * server mock and returns the mock's result as JSON. The tests follow a run through acceptance,
 * refusal, lost responses, missing tickets, being offline and leaving the page, and check what was
 * sent, stored and shown. They find elements by their Portuguese texts.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { addRankOwnership, readRankOwnership } from '#game/account/ranking/rankOwnership.ts'
import { pendingScoresKey, readPendingScores } from '#game/account/ranking/scoreQueue.ts'
import { copyAppearance } from '#game/model/appearance.ts'
import { localStore } from '#shell/storage.ts'
import { markTestRunning } from '#shell/testRunning.ts'
import { RankingSubmitForm } from './RankingSubmitForm.tsx'

/**
 * Receives the parsed data field of a request. A returned promise keeps the request pending, and a
 * thrown error makes fetch reject as if the network had failed.
 */
const server = vi.fn<(data: Record<string, unknown>) => unknown>()
const onDone = vi.fn()

// The nickname, the queue and the ownership records all live in localStorage, so leftovers from
// one test would change the next.
beforeEach(() => {
  localStorage.clear()
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) =>
    Response.json(await server(JSON.parse(body).data)),
  )
})
afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  server.mockReset()
  onDone.mockReset()
})

/**
 * Differs from the default look in two fields, which must both turn up in the submitted result.
 */
const look = { ...copyAppearance(), accessory: 'bow', style: 'crt' as const }
const stats = {
  height: 120,
  platforms: 40,
  carrots: 7,
  perfects: 3,
  mult: 1,
  score: 900,
  time: 61.4,
  bestStreak: 2,
}
/**
 * Without cards, this is a Classic run. The inputs and the time are chosen so that the first test
 * can see them being limited and rounded.
 */
const run = { stats, session: 'ticket', inputs: { real: 2e7, fake: 1 }, gems: 0, appearance: look, onDone }
/**
 * The form has a single button, so its role is enough to find it. Locators are resolved on use,
 * which is why this one can be defined before anything is rendered.
 */
const join = page.getByRole('button')
const typeName = (name: string) => page.getByRole('textbox', { name: 'Digite seu nome' }).fill(name)

test('sends the run with a tidied name, and remembers the name and the deletion token', async () => {
  server.mockReturnValue({ ok: true, id: 'e1', position: 7 })
  await render(<RankingSubmitForm {...run} cards={{ spring: 2 }} />)
  await expect.element(join).toBeDisabled()
  await typeName('  Ana!  Maria ')
  await join.click()
  await expect.poll(() => onDone.mock.calls).toEqual([['e1', 7]])
  // The token is random, so it is taken out and checked by its format.
  const { deletionToken, ...sent } = server.mock.lastCall![0]
  // The time of 61.4 is sent as 61, and the 2e7 real inputs are capped at 1e7. The cards make adv
  // true. The run's gems, mult and bestStreak are not sent.
  expect(sent).toEqual({
    v: 2,
    session: 'ticket',
    name: 'Ana Maria',
    height: 120,
    carrots: 7,
    platforms: 40,
    perfects: 3,
    score: 900,
    time: 61,
    real: 1e7,
    fake: 1,
    accessory: 'bow',
    adv: true,
    cards: { spring: 2 },
    relics: [],
    style: 'crt',
  })
  expect(deletionToken).toMatch(/^[0-9a-f]{64}$/)
  // The stored token must be the one that was sent, or the player couldn't delete the entry later.
  expect(readRankOwnership()).toEqual([{ id: 'e1', adv: true, token: deletionToken }])
  expect(localStore.read('zorboclimb.nick.v1')).toBe('Ana Maria')
})

test('keeps the result while the ranking cannot be reached, and says so if storage refuses it', async () => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  // Makes storage refuse the queue, so the result can be neither sent nor saved and the form has
  // to stay usable for the second attempt.
  const refusal = vi.spyOn(localStore, 'writeJson').mockReturnValue(false)
  await render(<RankingSubmitForm {...run} />)
  await typeName('Ana')
  await join.click()
  await expect.element(page.getByRole('alert')).toBeVisible()
  refusal.mockRestore()
  await join.click()
  await expect.element(page.getByText('Pontuação salva!')).toBeVisible()
  const key = readPendingScores()[0]!.key
  const settle = (detail: object) =>
    window.dispatchEvent(
      new CustomEvent('zorbo-pending-flushed', { detail: { id: null, position: null, ...detail } }),
    )
  // Reports the success of a different queued result. If the form ignored the key, it would call
  // onDone here, which the last assertion rules out.
  settle({ key: 'another', ok: true, id: 'e2', position: 2 })
  settle({ key, ok: false })
  await expect.element(page.getByText('Não foi possível validar este resultado.')).toBeVisible()
  expect(onDone).not.toHaveBeenCalled()
})

test('notices a result that another tab has sent', async () => {
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  await render(<RankingSubmitForm {...run} />)
  await typeName('Ana')
  await join.click()
  await expect.element(page.getByText('Pontuação salva!')).toBeVisible()
  online.mockReturnValue(true)
  // Must be read before the queue is emptied below, because the token is what links this run to
  // its entry.
  const token = readPendingScores()[0]!.deletionToken!
  // The entry e1 is at index 1, so the form should report position 2.
  const board = { rows: [{ id: 'e0' }, { id: 'e1' }] }
  vi.stubGlobal('fetch', async () => Response.json(board))
  localStorage.setItem(pendingScoresKey, '[]')
  // Browsers send storage events only to other documents, so a change made in this one has to be
  // announced by hand.
  window.dispatchEvent(new StorageEvent('storage', { key: pendingScoresKey }))
  // Simulates the other tab, which stores the entry's deletion token only after it has emptied the queue.
  addRankOwnership('e1', false, token)
  await expect.poll(() => onDone.mock.calls).toEqual([['e1', 2]])
})

test('submits immediately during a speed test, even without a ticket, and lets the player change a refused name', async () => {
  // A request without data asks for a ticket and gets the id "another". A request with data is the
  // result itself, whose name is refused.
  server.mockImplementation((result) => (result ? { ok: false, error: 'name' } : { id: 'another' }))
  const endTest = markTestRunning()
  await render(<RankingSubmitForm {...run} session={null} lateSession={() => null} />)
  await typeName('Ana')
  await join.click()
  await expect.element(page.getByText('Nome não permitido. Escolha outro apelido.')).toBeVisible()
  expect(server.mock.lastCall![0]).toMatchObject({ session: 'another', name: 'Ana' })
  await expect.element(join).toBeEnabled()
  // The speed test ends only here, so everything above happened while it was running.
  endTest()
})

test('says immediately that a run has no ticket and will not get one', async () => {
  // There is no lateSession either, so no ticket can be expected and the form must not wait or
  // contact the server.
  await render(<RankingSubmitForm {...run} session={null} />)
  await typeName('Ana')
  await join.click()
  await expect.element(page.getByText(/não tinha uma ficha reservada/)).toBeVisible()
  expect(server).not.toHaveBeenCalled()
})

test('sends a result again under the same token if the response was lost', async () => {
  // With storage refusing the result, the failed request can't turn into a queued one, and the
  // player has to press the button again.
  vi.spyOn(localStore, 'writeJson').mockReturnValue(false)
  server.mockImplementationOnce(() => {
    throw new Error('lost')
  })
  server.mockReturnValue({ ok: true, id: 'e1', position: 7 })
  await render(<RankingSubmitForm {...run} />)
  await typeName('Ana')
  await join.click()
  await expect.element(page.getByRole('alert')).toBeVisible()
  await join.click()
  await expect.poll(() => onDone).toHaveBeenCalledOnce()
  const [first, second] = server.mock.calls.map(([data]) => data.deletionToken)
  expect(second).toBe(first)
})

test('submits the result even if the player leaves the form before the ticket arrives', async () => {
  server.mockReturnValue({ ok: true, id: 'e1', position: 7 })
  // Stays null until the form is gone, which proves that the waiting submission outlives the
  // component.
  let ticket: string | null = null
  const screen = await render(<RankingSubmitForm {...run} session={null} lateSession={() => ticket} />)
  await typeName('Ana')
  await join.click()
  await screen.unmount()
  ticket = 'late'
  await expect.poll(() => readRankOwnership()).toHaveLength(1)
  expect(server.mock.lastCall![0]).toMatchObject({ session: 'late', name: 'Ana' })
})

test('keeps the result if the player leaves the page before the response', async () => {
  const { promise, resolve } = Promise.withResolvers()
  server.mockReturnValue(promise)
  await render(<RankingSubmitForm {...run} />)
  await typeName('Ana')
  await join.click()
  await expect.poll(() => server).toHaveBeenCalledOnce()
  // Fired twice to check that leaving repeatedly still queues the result only once.
  window.dispatchEvent(new Event('pagehide'))
  window.dispatchEvent(new Event('pagehide'))
  const { deletionToken } = server.mock.lastCall![0]
  expect(readPendingScores()).toEqual([expect.objectContaining({ session: 'ticket', deletionToken })])
  // The late acceptance must not call onDone, since the result has already been handed to the
  // queue.
  resolve({ ok: true, id: 'e1', position: 7 })
  await expect.element(page.getByText('Pontuação salva!')).toBeVisible()
  expect(onDone).not.toHaveBeenCalled()
})

test.each([
  [{ stats: { ...stats, height: 0.5 } }, /^$/],
  [{ appearance: { ...look, custom: true } }, /Construtor/],
  [{ appearance: { ...look, relics: ['relic_dice'] } }, /com relíquias/],
])('shows no form for %j', async (props, text) => {
  // The props of the case come last, so they override those of the valid run.
  const { container } = await render(<RankingSubmitForm {...run} {...props} />)
  expect(container.textContent).toMatch(text)
  expect(container.querySelector('form')).toBeNull()
})
