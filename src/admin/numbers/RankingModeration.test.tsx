/*
 * Runs the moderation list in a browser against a small fake server made of `rows` and
 * `refusesDeletions`. Each test starts with an empty cache and two names, then changes these
 * variables or replaces `fetch` to bring about a failure, a delay or a lost connection. Both
 * rankings and both orders get the same rows, so the tests tell them apart by the buttons and not
 * by the names.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { clearAdminCache } from '#admin/cache/adminCache.ts'
import { requestAdminRefresh } from '#admin/cache/refresh.ts'
import { RankingModeration } from './RankingModeration.tsx'

/** The rows of both rankings. If undefined, requests fail. */
let rows: { id: string; name: string; height: number; created_at: string }[] | undefined
/**
 * If true, the server answers deletions with status 503 and keeps the row, while reading still
 * works.
 */
let refusesDeletions = false

beforeEach(async () => {
  // Names cached by an earlier test would otherwise show up in the next one.
  await clearAdminCache()
  rows = ['Zé', 'Bad name'].map((name, id) => ({
    ...{ id: String(id), name, height: 1234 },
    created_at: '2026-03-02T12:00:00Z',
  }))
  refusesDeletions = false
  // Answers the question before a deletion with yes, as nobody can press the button of a real
  // dialog here.
  vi.spyOn(window, 'confirm').mockReturnValue(true)
  vi.spyOn(window, 'fetch').mockImplementation(async (url, request) => {
    // A rejected `fetch` with a TypeError is what a browser gives without a connection, unlike the
    // 503 below, which is an answer from the server.
    if (!rows) throw new TypeError('Failed to fetch')
    if (request?.method !== 'DELETE') return Response.json(rows)
    if (refusesDeletions) return Response.json({ message: 'busy' }, { status: 503 })
    // The deleted row is recognised by the end of the URL, so the filter on the id must come last
    // in it.
    rows = rows.filter(({ id }) => !String(url).endsWith(`id=eq.${id}`))
    return new Response(null, { status: 204 })
  })
})
afterEach(() => vi.restoreAllMocks())

test('a deleted name disappears from every list, and a failed deletion is reported', async () => {
  const screen = await render(<RankingModeration />)
  // A locator searches the page again at each use, so `entry` also works after the order changes
  // and once the name is gone.
  const entry = screen.getByRole('listitem').filter({ hasText: 'Bad name' })
  await expect.poll(() => entry.element().textContent).toContain('Bad name · 1.234 m')
  await userEvent.click(screen.getByRole('button', { name: 'Maior altura' }))
  await expect.element(entry).toBeVisible()
  refusesDeletions = true
  await userEvent.click(entry.getByRole('button', { name: 'Apagar' }))
  await expect.element(entry.getByRole('alert')).toHaveTextContent('Não foi possível apagar.')
  refusesDeletions = false
  await userEvent.click(entry.getByRole('button', { name: 'Apagar' }))
  await expect.poll(() => entry.elements()).toEqual([])
  await userEvent.click(screen.getByRole('button', { name: 'Mais recentes' }))
  // Waits for the other name first. While the list is still loading, the check for the deleted
  // name would pass without proving anything.
  await expect.element(screen.getByText('Zé')).toBeVisible()
  await expect.poll(() => entry.elements()).toEqual([])
})

test('pressing again during a deletion does nothing, and cannot hit the next name when it moves up', async () => {
  const screen = await render(<RankingModeration />)
  const button = screen.getByRole('listitem').filter({ hasText: 'Zé' }).getByRole('button')
  await expect.element(button).toBeVisible()
  // Measured before the deletion, since the button goes away with its row.
  const { left, top } = button.element().getBoundingClientRect()
  // Resolves to whatever lies under the old place of the button at the moment the list changes.
  // This stands for a second press that arrives just as the next name moves up.
  const pressed = new Promise<Element | null>((resolve) => {
    const press = () => resolve(document.elementFromPoint(left + 9, top + 9))
    // Watches only the direct children of the list, so the new text on the button doesn't trigger
    // it, but the removal of a row does.
    new MutationObserver(press).observe(button.element().closest('ul')!, { childList: true })
  })
  const respond = vi.mocked(fetch).getMockImplementation()!
  // Holds back all responses until it is resolved, which keeps the deletion running while the test
  // presses again.
  const network = Promise.withResolvers<void>()
  vi.mocked(fetch).mockImplementation((...request) => network.promise.then(() => respond(...request)))
  await userEvent.click(button)
  await expect.element(button).toHaveTextContent('Apagando…')
  // The click has left the focus on the button, so Enter presses it a second time. A single call
  // of `confirm` shows that this had no effect.
  await userEvent.keyboard('{Enter}')
  expect(confirm).toHaveBeenCalledOnce()
  network.resolve()
  // No list item may be at that place, or the press would have hit the button for "Bad name".
  expect((await pressed)?.closest('li')).toBeNull()
})

test('keeps the chosen ranking during a visit to another section', async () => {
  const before = await render(<RankingModeration />)
  await userEvent.click(before.getByRole('button', { name: 'Roguelike' }))
  // Removes the component with its own state, so the choice has to be kept somewhere outside it.
  await before.unmount()
  const after = await render(<RankingModeration />)
  await expect.element(after.getByRole('button', { name: 'Roguelike', pressed: true })).toBeVisible()
})

test('hides an error while the data is loaded again', async () => {
  rows = undefined
  const screen = await render(<RankingModeration />)
  await expect.element(screen.getByRole('alert')).toBeVisible()
  // A request that never ends keeps the list loading. The error must therefore disappear when the
  // new load starts, not when it succeeds.
  vi.mocked(fetch).mockReturnValue(new Promise(() => {}))
  requestAdminRefresh()
  await expect.poll(() => screen.getByRole('alert').elements()).toEqual([])
})

test('keeps showing the cached names when the order changes offline', async () => {
  const screen = await render(<RankingModeration />)
  await expect.element(screen.getByText('Zé')).toBeVisible()
  // From here on requests fail, so the names can only come from what was loaded before. The notice
  // about the connection must appear along with them, not in their place.
  rows = undefined
  await userEvent.click(screen.getByRole('button', { name: 'Maior altura' }))
  await expect.element(screen.getByText(/^Sem internet/)).toBeVisible()
  await expect.element(screen.getByText('Zé')).toBeVisible()
})
