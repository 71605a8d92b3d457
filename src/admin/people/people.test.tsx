/*
 * Tests the players panel, the device merge form and the support desk in a browser, with `fetch`
 * replaced by a simulated host. Tests of server functions describe the host in `responses`, while
 * most tests of support tickets install their own `fetch`, which tells requests apart by method
 * and URL. Several tests hold a response back in a promise and release it after the operator has
 * moved on, to check that late results end up in the right place.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { adminCacheKey, adminMemoryCache, rememberVerifiedAdmin } from '#admin/cache/adminCache.ts'
import { requestAdminRefresh } from '#admin/cache/refresh.ts'
import { adminFunctionIds } from '#admin/functionIds.ts'
import { DeviceMergeForm } from './DeviceMerges.tsx'
import { PlayersSection } from './PlayersSection.tsx'
import { unsentReplies } from './replies.ts'
import { SupportDesk } from './SupportDesk.tsx'
import { replyToTicket, type SupportTicket } from './supportTickets.ts'

type Payload = Record<string, unknown>

/** The host's response to each server function. If it is undefined, the request fails as if there were no network. */
let responses: Partial<Record<keyof typeof adminFunctionIds, (payload: Payload) => unknown>>

// `responses` is not reset here, so a test that relies on the default `fetch` has to assign its
// own.
beforeEach(() => {
  // Each test has its own operator: a late response to an earlier test's request is then ignored, not shown in this one.
  rememberVerifiedAdmin(crypto.randomUUID())
  // Answers yes to every confirmation, so that a click on a button that asks first goes through.
  vi.spyOn(window, 'confirm').mockReturnValue(true)
  // Recognises the server function by the id at the end of the URL and hands its handler the
  // `data` of the JSON body. A handler may return a promise: the response then waits until the
  // test resolves it.
  vi.spyOn(window, 'fetch').mockImplementation(async (url, request) => {
    const name = Object.entries(adminFunctionIds).find(([, id]) => String(url).endsWith(id))?.[0]
    const response = await responses[name as keyof typeof responses]?.(JSON.parse(String(request?.body)).data)
    // A rejected `fetch` stands for a lost connection; an error response would mean that the host
    // had answered. Functions without a handler end here too.
    if (response === undefined) throw new TypeError('Failed to fetch')
    return Response.json(response)
  })
})
// Restoring the mocks also undoes what a test changed itself, such as its own `fetch` or the
// `navigator.onLine` spy. Clearing the storage removes drafts and the blocks written by
// `fillStorage`, which would otherwise affect the next test.
afterEach(() => {
  vi.restoreAllMocks()
  localStorage.clear()
})

const account = (short: string, coins: number, skins: string[] = []) => ({
  ...{ key: `user:${short}`, short, user_id: short, cloud: true, channels: ['web'], coins, skins },
})

// The host stores the first gift but its response is lost, so the operator can't tell whether it
// arrived. Sending it again must repeat the first key, by which the host can recognise the gift.
// Only after a confirmed delivery may an equal gift get a new key.
test.each([
  ['with free storage', false],
  ['whose storage is full', true],
])(
  'on a device %s, a gift that got no response is delivered only once, even if it is sent again',
  async (_, isFull) => {
    // Storage is filled before the panel is rendered, so in this case the key for the second
    // attempt can't depend on being saved there.
    if (isFull) fillStorage()
    const sent: unknown[] = []
    // The arguments of `account` that follow the short id. They change when the gift arrives, so
    // later player lists show the new balance.
    let owned: [coins: number, skins?: string[]] = [10]
    responses = {
      listDeviceMerges: () => [],
      listPlayers: ({ q }) =>
        [account('G-A', ...owned), account('G-B', 5)].filter(({ key }) => !q || key.endsWith(`${q}`)),
      sendPlayerGift: ({ key }) => {
        sent.push(key)
        // The gift takes effect even on the first call, whose undefined result then makes the
        // request fail.
        owned = [110, ['pass_fairy']]
        return sent.length > 1 ? { ok: true, hadArrived: true } : undefined
      },
    }
    const screen = await render(<PlayersSection />)
    // Matches only a player who isn't open yet, so the click can't close one by mistake.
    const open = (short: string) =>
      userEvent.click(screen.getByRole('button', { name: new RegExp(short), expanded: false }))
    const give = async (reason: string, coins = '100') => {
      await userEvent.click(screen.getByRole('tab', { name: 'Presentear' }))
      await userEvent.fill(screen.getByLabelText('Motivo'), reason)
      await userEvent.fill(screen.getByLabelText('Cenouras'), coins)
      await userEvent.click(screen.getByRole('button', { name: 'Enviar presente' }))
    }
    await open('G-A')
    await expect.element(screen.getByText(/^10 cenouras/)).toBeVisible()
    await userEvent.click(screen.getByRole('tab', { name: 'Presentear' }))
    await userEvent.selectOptions(screen.getByRole('combobox', { name: 'Roupa' }), 'pass_fairy')
    await give('chamado')
    await expect.element(screen.getByText(/^Não foi possível enviar\. Envie de novo/)).toBeVisible()
    // Switch to another player and back, as an operator would to check whether the gift has arrived.
    await open('G-B')
    await open('G-A')
    // Without coins, only the outfit is left in the gift. The first attempt has already delivered
    // it, so nothing remains to be sent.
    await give('só a roupa', '')
    await expect
      .element(screen.getByText('Nada enviado: o jogador já tem o que foi escolhido.'))
      .toBeVisible()
    // The reason differs from that of the first attempt, yet this must still count as the same
    // gift.
    await give('chamado 12')
    await expect.element(screen.getByText(/^Este presente já tinha chegado/)).toBeVisible()
    // Two equal keys and no third: the attempt with only the outfit made no request.
    expect(sent).toEqual([sent[0], sent[0]])
    // Open another player to check that the form was cleared after the gift.
    await open('G-B')
    await userEvent.click(screen.getByRole('tab', { name: 'Presentear' }))
    // An empty number field has the value null, not an empty string.
    await expect.element(screen.getByLabelText('Cenouras')).toHaveValue(null)
    await open('G-A')
    await give('outro igual')
    // The previous gift was confirmed, so the same amount is now a new gift and needs a second
    // key.
    await expect.poll(() => new Set(sent).size).toBe(2)
    await open('G-B')
    await open('G-A')
    await expect.element(screen.getByText(/^110 cenouras/)).toBeVisible()
  },
)

/**
 * Fills localStorage almost to the last character by trying ever smaller blocks, each half as long
 * as the one before. If five million characters fit, 8,000,000 fails, 4,000,000 is stored,
 * 2,000,000 fails, and so on. The length is part of the key, so a block never replaces an earlier
 * one.
 */
function fillStorage(): void {
  let text = 'x'.repeat(8_000_000)
  while (text) {
    try {
      localStorage.setItem(`full ${text.length}`, text)
    } catch {}
    // The added 0.5 ends the loop: a single character is cut at 1, leaving nothing, whereas a cut
    // at 0.5 would round down to 0 and keep it forever.
    text = text.slice(text.length / 2 + 0.5)
  }
}

test("shows a gift's outcome only for its player, even if another one was open when it arrived", async () => {
  const response = Promise.withResolvers<unknown>()
  responses = {
    listDeviceMerges: () => [],
    listPlayers: () => [account('G-A', 10), account('G-B', 5)],
    sendPlayerGift: () => response.promise,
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
  // The gift to G-A is confirmed while G-B is open.
  response.resolve({ ok: true })
  // The button is enabled again once the request has ended. Checking for the message before that
  // would prove nothing, as it couldn't have appeared yet.
  await expect.element(screen.getByRole('button', { name: 'Enviar presente' })).toBeEnabled()
  expect(screen.getByText(/^Presente enviado/).elements()).toEqual([])
  // The outcome must not be lost either: it is shown when its own player is opened again.
  await openGift('G-A')
  await expect.element(screen.getByText(/^Presente enviado/)).toBeVisible()
})

test("does not show a device's progress once another id has been typed", async () => {
  const response = Promise.withResolvers<unknown>()
  responses = { previewDeviceMerge: () => response.promise }
  const screen = await render(<DeviceMergeForm userId="u1" onDone={() => {}} />)
  const id = screen.getByLabelText('ID do aparelho antigo')
  const previewButton = screen.getByRole('button', { name: 'Consultar' })
  await userEvent.fill(id, 'd-1a2b-3c4d')
  await userEvent.click(previewButton)
  // The field now names another device, while the answer for the first one is still on its way.
  await userEvent.fill(id, 'D-1A2B-3C4E')
  const add = { coins: 1200, ruby: 0, emerald: 0, diamond: 2, stars: 0 }
  response.resolve({ ok: true, add, newSkins: [], newItems: [], newRelics: [] })
  // Wait until the late answer has been handled; only then does the missing preview mean that it
  // was ignored.
  await expect.element(previewButton).toBeEnabled()
  expect(screen.getByText('Será somado à conta:').elements()).toEqual([])
  // The promise is already resolved, so this request, made for the id now in the field, is
  // answered at once. Amounts of zero are left out of the text.
  await userEvent.click(previewButton)
  await expect.element(screen.getByText('+1.200 cenouras · +2 diamantes')).toBeVisible()
})

test('the id of a device that was typed for a merge survives turning the tablet, but not a visit to another player', async () => {
  responses = { listDeviceMerges: () => [], listPlayers: () => [account('G-A', 10), account('G-B', 10)] }
  const screen = await render(<PlayersSection />)
  const open = (player: string) =>
    userEvent.click(screen.getByRole('button', { name: new RegExp(player), expanded: false }))
  // A locator searches the page anew each time it is used, so this one finds the field of
  // whichever player is open.
  const field = screen.getByLabelText('ID do aparelho antigo')
  await open('G-A')
  await userEvent.fill(field, 'D-1A2B')
  for (const [width, height] of [
    [1280, 800],
    [414, 896],
  ] as const) {
    // The typed id would be lost if the change between a wide and a narrow layout created the form
    // anew.
    await page.viewport(width, height)
    await expect.element(field).toHaveValue('D-1A2B')
  }
  // Going back to G-A must show an empty field as well: the id is dropped, not kept for its
  // player.
  for (const player of ['G-B', 'G-A']) {
    await open(player)
    await expect.element(field).toHaveValue('')
  }
})

test('a merge that ends late keeps the id that was typed for another player in the meantime', async () => {
  const response = Promise.withResolvers<unknown>()
  responses = {
    listDeviceMerges: () => [],
    listPlayers: () => [account('G-A', 10), account('G-B', 10)],
    previewDeviceMerge: () => ({ ok: true, add: { coins: 1 } }),
    applyDeviceMerge: () => response.promise,
  }
  const screen = await render(<PlayersSection />)
  const field = screen.getByLabelText('ID do aparelho antigo')
  await userEvent.click(screen.getByRole('button', { name: /G-A/, expanded: false }))
  await userEvent.fill(field, 'D-1A2B-3C4D')
  await userEvent.click(screen.getByRole('button', { name: 'Consultar' }))
  await userEvent.click(screen.getByRole('button', { name: 'Mesclar nesta conta' }))
  // Leaves G-A while its merge is still running, and starts typing an id for G-B.
  await userEvent.click(screen.getByRole('button', { name: /G-B/, expanded: false }))
  await userEvent.fill(field, 'D-5E6F')
  // Counted before the merge is released, so a higher number can only come from requests made
  // afterwards.
  const calls = vi.mocked(fetch).mock.calls.length
  response.resolve({ ok: true })
  // Once the merge has ended, the panel reloads the players.
  await expect.poll(() => vi.mocked(fetch).mock.calls.length).toBeGreaterThan(calls)
  // Clearing the form after G-A's merge must not touch what belongs to G-B.
  await expect.element(field).toHaveValue('D-5E6F')
})

// When the update changes no row, the outcome depends on the ticket as it is now. A stored reply
// equal to the trimmed text counts as sent, since an earlier attempt may have stored it.
test.each([
  ['the same reply', [{ reply: 'Oi!' }], 'sent'],
  ['another reply', [{ reply: 'Outra resposta' }], 'answered by another'],
  ['no ticket', [], 'deleted'],
])('a reply to a ticket that is no longer open reports what was found: %s', async (_, found, outcome) => {
  // Simulate a backend on which no ticket is open: updates limited to open tickets change no rows. All other requests
  // return `found`.
  vi.mocked(fetch).mockImplementation(async (url, request) =>
    Response.json(request?.method === 'PATCH' && /status=eq\.open/.test(String(url)) ? [] : found),
  )
  expect(await replyToTicket('t1', ' Oi! ')).toBe(outcome)
})

test('repeating an earlier search finds a restored player immediately', async () => {
  let isArchived = false
  responses = {
    // The player is in exactly one of the two lists: a request finds G-A only if it asks for the
    // list that G-A is in at that moment.
    listPlayers: ({ trash }) =>
      trash === isArchived ? [{ ...account('G-A', 10), archived_key: 'user:G-A' }] : [],
    setPlayerArchived: ({ archived }) => {
      isArchived = archived as boolean
      return { ok: true }
    },
  }
  const screen = await render(<PlayersSection />)
  const search = async () => {
    await userEvent.fill(screen.getByRole('searchbox'), 'g-a')
    await userEvent.click(screen.getByRole('button', { name: 'Buscar' }))
  }
  await search()
  await userEvent.click(screen.getByRole('button', { name: 'Excluir G-A' }))
  await expect.element(screen.getByText('Nenhum jogador encontrado.')).toBeVisible()
  await userEvent.click(screen.getByRole('tab', { name: 'Lixeira' }))
  await userEvent.click(screen.getByRole('button', { name: 'Restaurar G-A' }))
  await expect.element(screen.getByText('Jogador restaurado.')).toBeVisible()
  await userEvent.click(screen.getByRole('tab', { name: 'Ativos' }))
  // The last answer to this search was an empty list, because G-A was in the trash. Showing that
  // answer again would hide the restored player.
  await search()
  await expect.element(screen.getByRole('button', { name: 'Excluir G-A' })).toBeVisible()
})

test("a player in the trash doesn't return to the list while it reloads", async () => {
  let isArchived = false
  const reloaded = Promise.withResolvers<unknown>()
  responses = {
    // The first list and the trash are answered at once, but the list of active players stays
    // pending after the removal, which keeps the panel in the state to be tested.
    listPlayers: ({ trash }) => (isArchived && !trash ? reloaded.promise : [account('G-A', 10)]),
    setPlayerArchived: () => {
      isArchived = true
      return { ok: true }
    },
  }
  const screen = await render(<PlayersSection />)
  const remove = screen.getByRole('button', { name: 'Excluir G-A' })
  await userEvent.click(remove)
  // The trash list in the memory cache shows that the panel has got past the removal and begun to
  // reload.
  await expect.poll(() => adminMemoryCache.has(adminCacheKey('players:trash:'))).toBe(true)
  // Polling for the button's absence could succeed just before it wrongly came back, so give the
  // panel time to render first.
  await new Promise((rendered) => setTimeout(rendered, 50))
  expect(remove.elements()).toEqual([])
  reloaded.resolve([])
})

test("an unsent reply survives a reload and another operator's reply, until it is sent", async () => {
  const ticket = (id: string, status = 'open', reply: string | null = null) =>
    ({
      id,
      status,
      reply,
      message: `Pedido ${id}`,
      lang: 'pt',
      created_at: `2026-03-0${id}T12:00:00Z`,
    }) as SupportTicket
  let tickets = [ticket('2'), ticket('1')]
  let isHostResponding = true
  // Simulates the ticket table: an update changes a ticket only while it is open and returns the
  // changed rows, and a list request gets either the open tickets or the others.
  vi.mocked(fetch).mockImplementation(async (url, request) => {
    const { searchParams } = new URL(String(url))
    if (request?.method === 'PATCH') {
      // Never settles, unlike a failed request, so only a time limit in the client can end the
      // wait.
      if (!isHostResponding) return new Promise(() => {})
      const { reply } = JSON.parse(String(request.body))
      // Filters arrive with their operator, as in `eq.2`; what follows it is the id.
      const id = searchParams.get('id')!.slice('eq.'.length)
      const found = tickets.find((each) => each.id === id && each.status === 'open')
      tickets = tickets.map((each) => (each === found ? ticket(id, 'answered', reply) : each))
      return Response.json(found ? [{ id }] : [])
    }
    const wantsOpen = searchParams.get('status') === 'eq.open'
    return Response.json(tickets.filter(({ status }) => (status === 'open') === wantsOpen))
  })
  const cardOf = (screen: Awaited<ReturnType<typeof render>>, id: string) =>
    screen.getByRole('listitem').filter({ hasText: `Pedido ${id}` })
  const before = await render(<SupportDesk />)
  await userEvent.fill(cardOf(before, '2').getByRole('textbox'), 'Quase pronta')
  // Stands in for a reload: the draft survives only if it is kept outside the component.
  await before.unmount()
  tickets = [ticket('2', 'answered', 'Mais rápida'), ticket('1')]
  requestAdminRefresh()

  const after = await render(<SupportDesk />)
  await expect.element(after.getByRole('tab', { name: 'Abertos (1)' })).toBeVisible()
  await expect.element(cardOf(after, '2').getByText(/Mais rápida/)).toBeVisible()
  await expect.element(cardOf(after, '2').getByRole('textbox')).toHaveValue('Quase pronta')
  // Ticket 2 is now in neither list, but its draft must stay visible until the operator discards
  // it.
  tickets = [ticket('1')]
  requestAdminRefresh()
  // Found by the text of the draft, since the ticket's own message can no longer be loaded.
  const leftOver = after.getByRole('listitem').filter({ hasText: 'Quase pronta' })
  await expect.element(leftOver.getByText(/^Este chamado não está mais na lista/)).toBeVisible()
  await userEvent.click(leftOver.getByRole('button', { name: /^Descartar/ }))
  await expect.poll(() => leftOver.elements()).toEqual([])
  expect(unsentReplies.exists()).toBe(false)

  await userEvent.fill(cardOf(after, '1').getByRole('textbox'), 'Oi!')
  const send = cardOf(after, '1').getByRole('button', { name: /^Responder/ })
  isHostResponding = false
  // Replaces only these two functions, so the client's time limit can be skipped while dates and
  // intervals stay real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  ;(send.element() as HTMLElement).click()
  // The time limit must have started before the clock is moved, or advancing it would have no
  // effect on the request.
  await expect.poll(() => vi.getTimerCount()).toBeGreaterThan(0)
  await vi.advanceTimersByTimeAsync(8000)
  vi.useRealTimers()
  await expect.element(after.getByText('Não foi possível concluir. Tente novamente.')).toBeVisible()
  isHostResponding = true
  // Sends without typing again, which works only if the failed attempt kept the text.
  await userEvent.click(send)
  await expect.element(after.getByText('Resposta enviada.')).toBeVisible()
  await expect.poll(() => cardOf(after, '1').elements()).toEqual([])
})

test("a reply whose response is lost counts as sent, and its ticket leaves the open ones even if the list can't be loaded", async () => {
  const ids = ['1', '2', '3']
  const opened = { status: 'open', lang: 'pt', reply: null }
  const tickets = ids.map((id) => ({
    ...{ id, ...opened, message: `Pedido ${id}` },
    created_at: `2026-03-0${id}T12:00:00Z`,
  }))
  // The stored replies by ticket id, as sent in the body of each update.
  const found = new Map<string, object>()
  let canLoadList = true
  let canLoadReply = true
  vi.mocked(fetch).mockImplementation(async (url, request) => {
    const { searchParams } = new URL(String(url))
    const id = searchParams.get('id')?.slice('eq.'.length)
    // The reply is stored first and the request then fails below, because it is not a GET: the
    // host did the work but its response got lost.
    if (request?.method === 'PATCH') found.set(id!, JSON.parse(String(request.body)))
    // A GET with an id is the client checking what became of one ticket.
    if (request?.method === 'GET' && id && canLoadReply) return Response.json([found.get(id)])
    if (request?.method !== 'GET' || id || !canLoadList) throw new TypeError('Failed to fetch')
    // The stored update is laid over the ticket, so an answered one changes lists as soon as a
    // list can be loaded.
    const list = tickets.map((ticket) => ({ ...ticket, ...found.get(ticket.id) }))
    const wantsOpen = searchParams.get('status') === 'eq.open'
    return Response.json(list.filter(({ status }) => (status === 'open') === wantsOpen))
  })
  const screen = await render(<SupportDesk />)
  const sendReply = async () => {
    await userEvent.fill(screen.getByRole('textbox').first(), 'Oi!')
    await userEvent.click(screen.getByRole('button', { name: /^Responder e/ }).first())
  }
  const sent = screen.getByText('Resposta enviada.')
  await expect.element(screen.getByRole('tab', { name: 'Abertos (3)' })).toBeVisible()
  // From here on, the number of open tickets can only fall through the client's own bookkeeping,
  // not through a new list.
  canLoadList = false
  await sendReply()
  await expect.element(sent).toBeVisible()
  await expect.element(screen.getByRole('tab', { name: 'Abertos (2)' })).toBeVisible()

  // Also fail the request that checks whether the reply was stored, so that only reloading the list can show it.
  canLoadReply = false
  await sendReply()
  await expect.element(screen.getByText(/^Sem resposta do servidor/)).toBeVisible()
  canLoadList = true
  // The reloaded list contains the stored reply, which settles the uncertain outcome without
  // sending it again.
  requestAdminRefresh()
  await expect.element(sent).toBeVisible()
  await expect.element(screen.getByRole('tab', { name: 'Abertos (1)' })).toBeVisible()
  // Only the third ticket still has a field, and neither of the sent texts may have been left in
  // it.
  await expect.element(screen.getByRole('textbox')).toHaveValue('')
})

test('offline, operators read that nothing was changed', async () => {
  const ticket = {
    id: '1',
    status: 'open',
    lang: 'pt',
    message: 'Pedido',
    created_at: '2026-03-01T12:00:00Z',
  }
  responses = { listPlayers: () => [account('G-A', 10)] }
  // Keeps the default `fetch`, so that only requests for support tickets are answered differently.
  const answer = vi.mocked(fetch).getMockImplementation()!
  vi.mocked(fetch).mockImplementation((url, request) =>
    String(url).includes('support_tickets') ? Promise.resolve(Response.json([ticket])) : answer(url, request),
  )
  const players = await render(<PlayersSection />)
  const desk = await render(<SupportDesk />)
  const remove = players.getByRole('button', { name: 'Excluir G-A' })
  await expect.element(remove).toBeVisible()
  await userEvent.fill(desk.getByRole('textbox', { name: 'Resposta' }), 'Oi!')
  // Set only after both panels have loaded. The mock would still answer a ticket update, so the
  // desk's message depends on this flag.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  await userEvent.click(remove)
  await userEvent.click(desk.getByRole('button', { name: /^Responder e/ }))
  // An exact match rules out a longer message that merely contains these sentences.
  await expect
    .element(players.getByText('Não foi possível alterar o jogador. Tente novamente.', { exact: true }))
    .toBeVisible()
  await expect.element(desk.getByText('Não foi possível concluir. Tente novamente.')).toBeVisible()
})

test('scrolls back to the ticket whose player the operator opened', async () => {
  // Returned by both requests: the one for open tickets and the one for answered tickets.
  const tickets = Array.from({ length: 9 }, (_, id) => ({
    ...{ id: `t${id}`, player_id: `D-${id}`, status: 'open', lang: 'pt', message: `Pedido ${id}` },
    created_at: `2026-03-0${9 - id}T12:00:00Z`,
  }))
  vi.mocked(fetch).mockImplementation(async () => Response.json(tickets))
  const onPlayer = vi.fn()
  const before = await render(<SupportDesk onPlayer={onPlayer} />)
  await expect.element(before.getByRole('tab', { name: 'Abertos (9)' })).toBeVisible()
  // Counts from zero, so this is ticket `t7`, the eighth of nine and far enough down to need
  // scrolling.
  await userEvent.click(before.getByRole('button', { name: 'Ver prontuário' }).nth(7))
  expect(onPlayer).toHaveBeenCalledWith('D-7')
  await before.unmount()
  // Starts the new desk from the top, so that the ticket can't be in view merely because the page
  // was still scrolled.
  window.scrollTo(0, 0)
  const after = await render(<SupportDesk onPlayer={onPlayer} />)
  await expect.element(after.getByText('Pedido 7')).toBeInViewport()
})
