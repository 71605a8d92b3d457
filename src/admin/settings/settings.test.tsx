import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { ChangePasswordForm } from '#admin/access/ChangePasswordForm.tsx'
import { clearAdminCache } from '#admin/cache/adminCache.ts'
import { loadChannelConfig } from '#admin/config/channelConfig.ts'
import { type ConfigBackend, serveConfigRows } from '#admin/config/configRows.fixture.ts'
import { backend } from '#shell/backend.ts'
import { AdminSettings } from './AdminSettings.tsx'
import { noticeDrafts } from './noticeDrafts.ts'

let config: ConfigBackend
let rows: ConfigBackend['rows']

beforeEach(async () => {
  noticeDrafts.forget()
  await clearAdminCache()
  const notice = { on: true, text: { pt: 'Só na web', en: 'Web only' }, until: '2030-01-01T00:00:00.000Z' }
  config = serveConfigRows([['live', { tabs: { acc: false }, notice }]])
  rows = config.rows
})
afterEach(() => vi.restoreAllMocks())

const open = () =>
  render(<AdminSettings theme="system" setTheme={() => {}} alerts={false} onAlerts={() => {}} />)

test("a channel's first notice contains nothing from the web's", async () => {
  const screen = await open()
  await userEvent.selectOptions(screen.getByRole('combobox', { name: 'Canal do aviso' }), 'live:itch')
  await userEvent.click(screen.getByRole('button', { name: 'Carregar aviso' }))
  await userEvent.fill(screen.getByRole('textbox', { name: 'PT' }), 'Oi')
  // Warns that saving gives the channel its own configuration.
  const warning = screen.getByText(/segue as configurações da Web/)
  await expect.element(warning).toBeVisible()
  await userEvent.click(screen.getByRole('button', { name: 'Salvar aviso' }))
  await expect.element(screen.getByText(/^Aviso salvo/)).toBeVisible()
  expect(warning.elements()).toEqual([])
  expect(rows.get('live:itch')).toEqual({ tabs: { acc: false }, notice: { on: false, text: { pt: 'Oi' } } })
})

test('on a new site, only the notices of other channels warn that a save separates them from the web channel', async () => {
  rows.clear()
  const screen = await open()
  const warning = screen.getByText(/segue as configurações da Web/)
  for (const key of ['live:itch', 'live']) {
    await userEvent.selectOptions(screen.getByRole('combobox', { name: 'Canal do aviso' }), key)
    await userEvent.click(screen.getByRole('button', { name: 'Carregar aviso' }))
    await expect.element(screen.getByRole('textbox', { name: 'PT' })).toBeEnabled()
    expect(warning.elements()).toHaveLength(key === 'live' ? 0 : 1)
  }
})

test("an old copy of the notice can't replace a newer one", async () => {
  await loadChannelConfig('live')
  rows.set('live', { notice: { on: true, text: { pt: 'Manutenção hoje às 22h' } } })
  const screen = await open()
  const load = screen.getByRole('button', { name: 'Carregar aviso' })
  const save = screen.getByRole('button', { name: 'Salvar aviso' })
  const warning = screen.getByText(/Esta é uma cópia antiga/)
  config.fault = 'no connection'
  await userEvent.click(load)
  await expect.element(warning).toBeVisible()
  await expect.element(save).toBeDisabled()
  config.fault = undefined
  await userEvent.click(load)
  await expect.element(screen.getByRole('textbox', { name: 'PT' })).toHaveValue('Manutenção hoje às 22h')
  await expect.element(save).toBeEnabled()
  expect(warning.elements()).toEqual([])
})

test('a switch that was flipped hides the last message, and leaves nothing unsaved if flipped back', async () => {
  const screen = await open()
  await userEvent.selectOptions(screen.getByRole('combobox', { name: 'Canal do aviso' }), 'live:itch')
  await userEvent.click(screen.getByRole('button', { name: 'Carregar aviso' }))
  const isActive = screen.getByRole('switch', { name: 'Aviso ativo' })
  await userEvent.click(isActive)
  expect(noticeDrafts.unsavedChannels()).toEqual(['live:itch'])
  await userEvent.click(isActive)
  expect(noticeDrafts.unsavedChannels()).toEqual([])
  await userEvent.click(screen.getByRole('button', { name: 'Salvar aviso' }))
  const outcome = screen.getByText(/^Aviso salvo/)
  await expect.element(outcome).toBeVisible()
  await userEvent.click(isActive)
  expect(outcome.elements()).toEqual([])
})

test.each([
  ['appears', { on: true }, /^Aviso salvo. Aparece no lobby/],
  ['is off', { on: false }, /^Aviso salvo. Está desligado/],
  ['has expired', { on: true, until: '2026-01-01T00:00:00.000Z' }, /^Aviso salvo. Este horário já passou/],
])('says after saving that a notice %s', async (_, notice, outcome) => {
  rows.set('live', { notice: { text: { pt: 'Oi' }, ...notice } })
  const screen = await open()
  await userEvent.click(screen.getByRole('button', { name: 'Carregar aviso' }))
  await userEvent.click(screen.getByRole('button', { name: 'Salvar aviso' }))
  await expect.element(screen.getByText(outcome)).toBeVisible()
})

test('closing a backup keeps the chosen channel, its unsaved notice, and the focus in the section', async () => {
  const screen = await open()
  const channels = [{ key: 'live:steam', data: {} }]
  const backup = { format: 'zorbo-adm-config', version: 1, exportedAt: '2026-12-01T00:00:00.000Z', channels }
  const file = new File([JSON.stringify(backup)], 'backup.json', { type: 'application/json' })
  await userEvent.upload(screen.getByLabelText('Importar backup'), file)
  const notice = screen.getByRole('combobox', { name: 'Canal do aviso' })
  await expect.element(notice).toHaveDisplayValue('steam')
  await userEvent.click(screen.getByRole('button', { name: 'Carregar aviso' }))
  await userEvent.fill(screen.getByRole('textbox', { name: 'PT' }), 'Oi')
  await userEvent.click(screen.getByRole('button', { name: 'Cancelar' }))
  expect(document.activeElement).not.toBe(document.body)
  expect(document.activeElement).toContainElement(screen.getByText('Exportar backup'))
  await expect.element(notice).toHaveDisplayValue('steam')
  await expect.element(screen.getByRole('textbox', { name: 'PT' })).toHaveValue('Oi')
})

test('shows the outcome of a save that was still running when the operator left the section', async () => {
  const screen = await open()
  await userEvent.click(screen.getByRole('button', { name: 'Carregar aviso' }))
  const save = screen.getByRole('button', { name: 'Salvar aviso' })
  await expect.element(save).toBeVisible()
  const hasLeft = Promise.withResolvers<void>()
  const respond = vi.mocked(fetch).getMockImplementation()!
  vi.mocked(fetch).mockImplementation((...request) => hasLeft.promise.then(() => respond(...request)))
  await userEvent.click(save)
  await screen.unmount()
  hasLeft.resolve()
  await expect.element((await open()).getByText(/^Aviso salvo/)).toBeVisible()
})

test('sends a new password only once if the button is pressed twice', async () => {
  const { auth } = await backend()
  const begin = vi.spyOn(auth, 'getSession').mockReturnValue(new Promise(() => {}))
  const screen = await render(<ChangePasswordForm />)
  await userEvent.fill(screen.getByLabelText('Senha atual'), 'uma senha longa')
  await userEvent.fill(screen.getByLabelText('Nova senha'), 'outra senha longa')
  await userEvent.dblClick(screen.getByRole('button', { name: 'Salvar nova senha' }))
  expect(begin).toHaveBeenCalledOnce()
})
