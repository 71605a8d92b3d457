import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { insertAnonymously } from '#shell/backend.ts'
import { FeedbackCard } from './FeedbackCard.tsx'

vi.mock('#shell/backend.ts', { spy: true })

async function answerAll() {
  for (const name of ['5/5', '5/5', 'Ainda não joguei']) await page.getByRole('button', { name }).click()
}

test('the card keeps the focus when its last answer disappears', async () => {
  await render(<FeedbackCard />)
  await answerAll()
  await expect.element(page.getByRole('region', { name: 'Avalie o ZorboTest' })).toHaveFocus()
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
