/*
 * Tests the ranking dialog in a real browser against mocked requests. By default the normal board
 * has 1000 entries and the Roguelike board has 3, with ids starting with c and r. Each test opens
 * the dialog with a highlighted entry, and then checks scrolling, the position message, the nested
 * dialogs, deletion or the offline message. Single tests replace the answer of one request where
 * they need a failure.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { deleteRankEntry, listRanking } from '#game/account/ranking/rankingRequests.ts'
import { addRankOwnership } from '#game/account/ranking/rankOwnership.ts'
import { readRankingRows } from '#game/model/requests/rankingRow.ts'
import '#game/kit/dialog.css'
import '#shell/theme.css'
import { RankingDialog } from './RankingDialog.tsx'

// Replaces the exports of the module with mocks, so no request leaves the test. Those without an
// implementation return undefined.
vi.mock('#game/account/ranking/rankingRequests.ts')

const onClose = vi.fn()
/**
 * Heights fall by one per entry, so the index gives the rank: c251 is Player 251 in place 251.
 * Only the Roguelike entries have cards.
 */
const board = (adv: boolean, length: number) =>
  Array.from({ length }, (_, index) => ({
    id: `${adv ? 'r' : 'c'}${index + 1}`,
    name: `Player ${index + 1}`,
    height: 12_000 - index,
    carrots: 12,
    score: 3456,
    created_at: new Date().toISOString(),
    accessory: 'bow_blue',
    color: 'fur_caramel',
    style: 'crt',
    ...(adv && { cards: { spring: 2 } }),
  }))

beforeEach(() => {
  localStorage.clear()
  // The rows pass through the real reader, so they have the form that the dialog gets in the game.
  vi.mocked(listRanking).mockImplementation(async ({ adv }) => ({
    rows: readRankingRows({ rows: board(adv, adv ? 3 : 1000) }),
  }))
})
afterEach(() => vi.restoreAllMocks())

const button = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * The fixed height leaves the list too little room for its rows, so that it has to scroll.
 */
const open = (id: string, pos: number, adv = false) =>
  render(
    <div className="zorbo-game" style={{ height: 600 }}>
      <RankingDialog onClose={onClose} highlight={{ id, pos, adv }} adv={adv} />
    </div>,
  )

test("opens at the player's entry, with its neighbours around it", async () => {
  await open('c251', 251)
  await expect.element(page.getByText('Você ficou em #251!')).toBeVisible()
  const list = page.getByRole('list').element()
  const own = list.querySelector('[data-own]')!
  // Only a part of the 1000 entries is rendered at first.
  expect([list.children.length, own.textContent]).toEqual([290, expect.stringContaining('Player 251')])
  const middle = (element: Element) => {
    const { top, height } = element.getBoundingClientRect()
    return top + height / 2
  }
  // The player's row may be off the centre of the list by less than 2 pixels.
  expect(Math.abs(middle(own) - middle(list))).toBeLessThan(2)
  list.scrollTo({ top: list.scrollHeight })
  // Reaching the end of the list adds another 100 rows.
  await expect.poll(() => list.children.length).toBe(390)
})

test.each([
  [1, 'NOVO RECORDE GLOBAL!'],
  [7, 'Top 10! Você ficou em #7'],
  [42, 'Você ficou em #42!'],
])('shows a position only on its own board (%i)', async (place, text) => {
  await open(`c${place}`, place)
  await expect.element(page.getByText(text)).toBeVisible()
  // The highlight belongs to the normal board, so on the other one neither the message nor a
  // marked row may appear.
  await page.getByRole('tab', { name: 'Roguelike' }).click()
  await expect.element(button('Ver deck').first()).toBeVisible()
  await expect.element(page.getByText(text)).not.toBeInTheDocument()
  expect(document.querySelector('[data-own]')).toBeNull()
})

test('shows what a player wore, and their cards', async () => {
  await open('r1', 1, true)
  await button('Ver visual de Player 2').click()
  const look = page.getByRole('dialog', { name: 'Visual de Player 2' })
  await expect.element(look.getByText('Pixel Art (CRT)')).toBeVisible()
  await expect.element(look.getByText('Laço Azul')).toBeVisible()
  // Escape may close only the dialog on top. The last line of the test checks that the ranking
  // itself stayed open.
  await userEvent.keyboard('{Escape}')
  await expect.element(look).not.toBeInTheDocument()
  await expect.element(button('Ver visual de Player 2')).toHaveFocus()
  // nth counts from 0, so this is the deck of Player 3.
  await button('Ver deck').nth(2).click()
  await expect.element(page.getByText('Deck de Player 3')).toBeVisible()
  await userEvent.keyboard('{Escape}')
  expect(onClose).not.toHaveBeenCalled()
})

test('deletes an entry of this device, and keeps it if that fails', async () => {
  // Only entries with a stored token can be deleted from this device. The second one is on the
  // other board and must not be the one that is sent.
  addRankOwnership('c2', false, 'token')
  addRankOwnership('c3', true, 'token')
  await open('c2', 2)
  const question = page.getByRole('alertdialog', { name: 'Excluir registro' })
  await button('Excluir meu registro').click()
  // The first attempt fails and the second succeeds, so one test covers both the error and the
  // retry.
  vi.mocked(deleteRankEntry).mockResolvedValueOnce({ ok: false }).mockResolvedValueOnce({ ok: true })
  await question.getByRole('button', { name: 'Excluir' }).click()
  await expect.element(question.getByRole('alert')).toBeVisible()
  await expect.element(question.getByRole('button', { name: 'Excluir' })).toHaveFocus()
  await question.getByRole('button', { name: 'Excluir' }).click()
  await expect.element(question).not.toBeInTheDocument()
  // The retry has to send the token and the board of the highlighted entry.
  expect(vi.mocked(deleteRankEntry).mock.lastCall).toEqual([{ id: 'c2', adv: false, token: 'token' }])
  await expect.element(page.getByText('Player 2', { exact: true })).not.toBeInTheDocument()
})

test('explains why there is no board, and tries again when the connection returns', async () => {
  // Fails only once. The next call gets the rows set up before each test.
  vi.mocked(listRanking).mockRejectedValueOnce(new Error('offline'))
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  await open('c1', 1)
  await expect.element(page.getByText(/precisa de internet/)).toBeVisible()
  online.mockReturnValue(true)
  // Changing the mocked property fires no event, so the test sends the one that a browser would.
  window.dispatchEvent(new Event('online'))
  await expect.element(page.getByText('Player 1', { exact: true })).toBeVisible()
})
