import { flushSync } from 'react-dom'
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { insertAnonymously } from '#shell/backend.ts'
import { ignoreDoublePresses } from '#shell/kit/doublePress.ts'
import { longerThanDoublePress } from '#shell/kit/longerThanDoublePress.fixture.ts'
import { FeedbackCard } from './FeedbackCard.tsx'

vi.mock('#shell/backend.ts', { spy: true })

ignoreDoublePresses()

async function answerAll() {
  for (const name of ['5/5', '5/5', 'Ainda não joguei']) {
    await page.getByRole('button', { name }).click()
    await longerThanDoublePress()
  }
}

test('the card keeps the focus when its last answer disappears', async () => {
  await render(<FeedbackCard />)
  await answerAll()
  await expect.element(page.getByRole('region', { name: 'Avalie o ZorboTest' })).toHaveFocus()
})

test('a quick second press doesn’t answer the last question, whose additional button has just appeared', async () => {
  await render(<FeedbackCard />)
  const press = (name: string) => {
    const button = page.getByRole('button', { name }).element()
    const { left, top } = button.getBoundingClientRect()
    const place = { clientX: left + 5, clientY: top + 5, bubbles: true }
    dispatchEvent(new PointerEvent('pointerdown'))
    const tap = new PointerEvent('click', { ...place, detail: 1, pointerType: 'touch' })
    flushSync(() => button.dispatchEvent(tap))
  }
  press('1/5')
  await longerThanDoublePress()
  press('1/5')
  press('Ainda não joguei')
  await expect.element(page.getByText('3/4')).toBeVisible()
})

test('says if the line hangs, and stores the answers only once if they are sent again', async () => {
  let respond = (_isStored: boolean) => {}
  vi.mocked(insertAnonymously).mockReturnValue(new Promise((resolve) => (respond = resolve)))
  await render(<FeedbackCard />)
  await answerAll()
  for (const _ of 'ab') {
    vi.useFakeTimers()
    await page.getByRole('button', { name: 'Enviar' }).click()
    await vi.advanceTimersByTimeAsync(8000)
    vi.useRealTimers()
    await expect.element(page.getByText(/^Não foi possível enviar/)).toBeVisible()
  }
  respond(true)
  await expect.element(page.getByText('Obrigado pela sua opinião!')).toBeVisible()
  expect(insertAnonymously).toHaveBeenCalledOnce()
})
