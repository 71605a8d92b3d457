import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { clearAdminCache } from '#admin/cache/adminCache.ts'
import { adminFunctionIds } from '#admin/functionIds.ts'
import { DeviceMergeForm } from './DeviceMerges.tsx'
import { PlayersSection } from './PlayersSection.tsx'
import { replyToTicket } from './supportTickets.ts'

type Payload = Record<string, unknown>

/** What the host answers to each of its functions; without an answer there is no network. */
let answers: Partial<Record<keyof typeof adminFunctionIds, (payload: Payload) => unknown>>

beforeEach(async () => {
  await clearAdminCache()
  vi.spyOn(window, 'confirm').mockReturnValue(true)
  vi.spyOn(window, 'fetch').mockImplementation(async (address, request) => {
    const name = Object.entries(adminFunctionIds).find(([, id]) => String(address).endsWith(id))?.[0]
    const answer = await answers[name as keyof typeof answers]?.(JSON.parse(String(request?.body)).data)
    if (answer === undefined) throw new TypeError('Failed to fetch')
    return Response.json(answer)
  })
})
afterEach(() => vi.restoreAllMocks())

const account = (short: string, coins: number, skins: string[] = []) => ({
  ...{ key: `user:${short}`, short, user_id: short, cloud: true, channels: ['web'], coins, skins },
})

test('a gift without an answer is the same one when it is sent again, and shows once it has arrived', async () => {
  const sent: unknown[] = []
  let owned: [coins: number, skins?: string[]] = [10]
  answers = {
    listDeviceMerges: () => [],
    listPlayers: ({ q }) =>
      [account('G-A', ...owned), account('G-B', 5)].filter(({ key }) => !q || key.endsWith(`${q}`)),
    sendPlayerGift: ({ key }) => {
      sent.push(key)
      owned = [110, ['pass_fairy']]
      return sent.length > 1 ? { ok: true } : undefined
    },
  }
  const screen = await render(<PlayersSection />)
  const open = (short: string) =>
    userEvent.click(screen.getByRole('button', { name: new RegExp(short), expanded: false }))
  const give = async () => {
    await userEvent.click(screen.getByRole('tab', { name: 'Presentear' }))
    await userEvent.fill(screen.getByLabelText('Cenouras'), '100')
    await userEvent.click(screen.getByRole('button', { name: 'Enviar presente' }))
  }
  await open('G-A')
  await expect.element(screen.getByText(/^10 cenouras/)).toBeVisible()
  await userEvent.click(screen.getByRole('tab', { name: 'Presentear' }))
  await userEvent.selectOptions(screen.getByRole('combobox', { name: 'Roupa' }), 'pass_fairy')
  await give()
  await expect.element(screen.getByText('Não foi possível enviar.')).toBeVisible()
  // Has it arrived? A look at somebody else, and back.
  await open('G-B')
  await open('G-A')
  await give()
  await expect.element(screen.getByText(/^Presente enviado/)).toBeVisible()
  expect(sent).toEqual([sent[0], sent[0]])
  await open('G-B')
  await open('G-A')
  await expect.element(screen.getByText(/^110 cenouras/)).toBeVisible()
})

test('what came of a gift is not told of the player who was opened meanwhile', async () => {
  const answer = Promise.withResolvers<unknown>()
  answers = {
    listDeviceMerges: () => [],
    listPlayers: () => [account('G-A', 10), account('G-B', 5)],
    sendPlayerGift: () => answer.promise,
  }
  const screen = await render(<PlayersSection />)
  const openGift = async (short: string) => {
    await userEvent.click(screen.getByRole('button', { name: new RegExp(short), expanded: false }))
    await userEvent.click(screen.getByRole('tab', { name: 'Presentear' }))
  }
  await openGift('G-A')
  await userEvent.fill(screen.getByLabelText('Cenouras'), '100')
  await userEvent.click(screen.getByRole('button', { name: 'Enviar presente' }))
  await openGift('G-B')
  answer.resolve({ ok: true })
  await expect.element(screen.getByRole('button', { name: 'Enviar presente' })).toBeEnabled()
  expect(screen.getByText(/^Presente enviado/).elements()).toEqual([])
})

test('what is known of one device is not shown for the next, whose id was typed meanwhile', async () => {
  const answer = Promise.withResolvers<unknown>()
  answers = { previewDeviceMerge: () => answer.promise }
  const screen = await render(<DeviceMergeForm userId="u1" onDone={() => {}} />)
  const id = screen.getByLabelText('ID do aparelho antigo')
  const look = screen.getByRole('button', { name: 'Consultar' })
  await userEvent.fill(id, 'd-1a2b-3c4d')
  await userEvent.click(look)
  await userEvent.fill(id, 'D-1A2B-3C4E')
  const add = { coins: 1200, ruby: 0, emerald: 0, diamond: 2, stars: 0 }
  answer.resolve({ ok: true, add, newSkins: [], newItems: [], newRelics: [] })
  await expect.element(look).toBeEnabled()
  expect(screen.getByText('Será somado à conta:').elements()).toEqual([])
  await userEvent.click(look)
  await expect.element(screen.getByText('+1.200 cenouras · +2 diamantes')).toBeVisible()
})

test.each([
  ['Oi!', true],
  ['Outra resposta', false],
])('with "%s" as the reply that is there, this one was sent: %s', async (reply, isSent) => {
  // The ticket is no longer open.
  vi.mocked(fetch).mockImplementation(async (_address, request) =>
    Response.json(request?.method === 'PATCH' ? [] : [{ reply }]),
  )
  expect(await replyToTicket('t1', ' Oi! ')).toBe(isSent)
})
