import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import { SupportTicketDialog } from './SupportTicketDialog.tsx'

beforeEach(() => localStorage.clear())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('lets players write even if their connection has silently died', async () => {
  vi.useFakeTimers()
  vi.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => {}))
  await render(<SupportTicketDialog onClose={() => {}} />)
  await vi.advanceTimersByTimeAsync(15_000)
  await expect.element(page.getByRole('textbox', { name: 'Escreva sua mensagem' })).toBeVisible()
})

test('tells a player if their network has sent too many messages, and keeps their text', async () => {
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (url) => {
    const isSent = String(url).includes(gameFunctionIds.openSupportTicket)
    return isSent ? Response.json({}, { status: 429 }) : Response.json({ ticket: null })
  })
  await render(<SupportTicketDialog onClose={() => {}} />)
  const message = page.getByRole('textbox', { name: 'Escreva sua mensagem' })
  await message.fill('Perdi as minhas cenouras')
  await page.getByRole('button', { name: 'Enviar chamado' }).click()
  await expect.element(page.getByText(/mensagens demais desta rede/)).toBeVisible()
  await expect.element(message).toHaveValue('Perdi as minhas cenouras')
})

test('keeps a refused message beside the open ticket', async () => {
  let ticket: object | null = null
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (url) => {
    if (String(url).includes(gameFunctionIds.supportLastTicket)) return Response.json({ ticket })
    ticket = {
      id: 't1',
      status: 'open',
      message: 'Escrevi em outra aba',
      reply: null,
      created_at: '2026-01-05',
    }
    return Response.json({ ok: false })
  })
  await render(<SupportTicketDialog onClose={() => {}} />)
  const message = page.getByRole('textbox', { name: 'Escreva sua mensagem' })
  await message.fill('Perdi as minhas cenouras')
  await page.getByRole('button', { name: 'Enviar chamado' }).click()
  await expect.element(page.getByText('Escrevi em outra aba')).toBeVisible()
  await expect.element(page.getByText(/Você já tem um chamado aberto/)).toBeVisible()
  await expect.element(message).toHaveValue('Perdi as minhas cenouras')
})

test('finds a ticket again if the host’s response was lost, and does not send it twice', async () => {
  const tickets = new Map<string, object>()
  let isLost = true
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    const { token, message } = JSON.parse(String(init?.body)).data
    if (String(url).includes(gameFunctionIds.supportLastTicket)) {
      return Response.json({ ticket: tickets.get(token) ?? null })
    }
    const ok = !tickets.has(token)
    if (ok) tickets.set(token, { id: 't1', status: 'open', message, reply: null, created_at: '2026-01-05' })
    if (!isLost) return Response.json({ ok, token })
    isLost = false
    throw new TypeError('Failed to fetch')
  })
  await render(<SupportTicketDialog onClose={() => {}} />)
  const message = page.getByRole('textbox', { name: 'Escreva sua mensagem' })
  await message.fill('Perdi as minhas cenouras')
  const send = page.getByRole('button', { name: 'Enviar chamado' })
  await send.click()
  await expect.element(page.getByText(/Não foi possível enviar/)).toBeVisible()
  await send.click()
  await expect.element(page.getByText('Aguardando resposta. Ela aparecerá aqui.')).toBeVisible()
  await expect.element(message).not.toBeInTheDocument()
  expect([tickets.size, [...tickets.keys()]]).toEqual([1, [localStorage.getItem('zorboclimb.support-token')]])
})

test('keeps the focus after a failure, and moves it to every new ticket', async () => {
  const tickets = [{ id: 't1', status: 'answered', message: 'Oi', reply: 'Olá', created_at: '2026-01-05' }]
  let isFailing = true
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    if (!String(url).includes(gameFunctionIds.openSupportTicket))
      return Response.json({ ticket: tickets.at(-1) })
    if (isFailing) return Response.json({}, { status: 500 })
    const { token, message } = JSON.parse(String(init?.body)).data
    tickets.push({ ...tickets[0]!, id: 't2', status: 'open', message })
    return Response.json({ ok: true, token })
  })
  await render(<SupportTicketDialog onClose={() => {}} />)
  await page.getByRole('textbox', { name: 'Escreva sua mensagem' }).fill('Perdi as minhas cenouras')
  const send = page.getByRole('button', { name: 'Enviar chamado' })
  await send.click()
  await expect.element(page.getByRole('alert')).toBeVisible()
  await expect.element(send).toHaveFocus()
  isFailing = false
  await send.click()
  await expect.element(page.getByRole('region', { name: 'Seu último chamado' })).toHaveFocus()
})
