import { flushSync } from 'react-dom'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { afterCloudCheck } from '#game/account/cloud/afterCloudCheck.ts'
import { applyLiveConfig } from '#game/model/live/apply.ts'
import { getWardrobe } from '#game/model/progress/wardrobe.ts'
import '#shell/theme.css'
import { DailyRewardsDialog } from './DailyRewardsDialog.tsx'
import { DailyRewardsPill } from './DailyRewardsPill.tsx'

vi.mock('#game/account/cloud/afterCloudCheck.ts', { spy: true })

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse('2026-12-05T12:00Z') })
})
afterEach(() => {
  applyLiveConfig({})
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const dialog = page.getByRole('dialog', { name: 'Prêmios diários' })
const button = (name: string) => dialog.getByRole('button', { name, exact: true })
const pill = (state: string) => page.getByRole('button', { name: `Prêmios diários · ${state}` })
const hasClaimed = (claims: number, lastDay = '2026-12-04') =>
  localStorage.setItem('zorboclimb.daily.v1', JSON.stringify({ claims, lastDay }))

async function open(props: { onClose?: () => void } = {}) {
  const onReward = vi.fn()
  const view = (visible: boolean) => (
    <>
      <DailyRewardsPill />
      <DailyRewardsDialog visible={visible} onReward={onReward} {...props} />
    </>
  )
  const { rerender } = await render(view(true))
  return { onReward, show: (visible: boolean) => rerender(view(visible)) }
}

test('opens on its own once, and pays the reward of the day once', async () => {
  hasClaimed(2)
  const { onReward, show } = await open()
  await expect.element(dialog.getByText('Semana 1 · Dia 3 de 7')).toBeVisible()
  // The dialog opened on its own, so none of its buttons is focused.
  await expect.element(dialog).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  await show(false)
  await show(true)
  expect(dialog.elements()).toHaveLength(0)

  await pill('2/7 · Disponível').click()
  await button('Resgatar prêmio').dblClick()
  await expect.element(dialog.getByText('Prêmio resgatado!')).toBeVisible()
  expect([getWardrobe().coins, onReward.mock.calls.length]).toEqual([200, 1])
  await button('Continuar').click()
  await pill('3/7 · Amanhã').click()
  await expect.element(button('Volte amanhã')).toBeDisabled()
})

test('pays nothing if the dialog is closed during the cloud check', async () => {
  await open()
  let pay = () => {}
  vi.mocked(afterCloudCheck).mockImplementationOnce((_, claim) => {
    pay = claim
  })
  await button('Resgatar prêmio').click()
  await userEvent.keyboard('{Escape}')
  pay()
  expect(getWardrobe().coins).toBe(0)
  await pill('0/7 · Disponível').click()
  await button('Resgatar prêmio').click()
  await expect.element(dialog.getByText('Prêmio resgatado!')).toBeVisible()
})

test('ends a week with a piece of the set of the month, and begins the next week', async () => {
  hasClaimed(6)
  await open()
  await expect.element(dialog.getByText('peça 1 de 4', { exact: false })).toBeVisible()
  await button('Resgatar prêmio').click()
  await expect.element(dialog.getByText('Semana 2 · Dia 1 de 7')).toBeVisible()
  await expect.element(dialog.getByText('Semana concluída!', { exact: false })).toBeVisible()
  await expect.element(dialog.getByText('peça 2 de 4', { exact: false })).toBeVisible()
  expect(document.querySelectorAll('[data-claimed="true"]')).toHaveLength(6)
  // Still shows the piece that was just won, not the next one.
  await expect.element(dialog.getByText('Pelagem Noite de Cometas')).toBeVisible()
})

test('says if a reward could not be stored, and lets other pop-ups open if there is none', async () => {
  const onClose = vi.fn()
  const { onReward, show } = await open({ onClose })
  const storage = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  await button('Resgatar prêmio').click()
  await expect.element(dialog.getByText('Não foi possível guardar', { exact: false })).toBeVisible()
  expect(onReward).not.toHaveBeenCalled()
  storage.mockRestore()
  await button('Resgatar prêmio').click()
  await expect.element(dialog.getByText('Prêmio resgatado!')).toBeVisible()
  await button('Continuar').click()
  expect(onClose).toHaveBeenCalled()

  await show(false)
  onClose.mockClear()
  await show(true)
  expect(onClose).toHaveBeenCalled()
  await pill('1/7 · Amanhã').click()
  onClose.mockClear()
  flushSync(() => applyLiveConfig({ daily: { on: false } }))
  expect(onClose).toHaveBeenCalled()
  expect([dialog.elements().length, page.getByRole('button').elements().length]).toEqual([0, 0])
})
