import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { FeedbackCard } from './FeedbackCard.tsx'

test('the card keeps the focus when its last answer disappears', async () => {
  await render(<FeedbackCard />)
  for (const name of ['5/5', '5/5', 'Ainda não joguei']) await page.getByRole('button', { name }).click()
  await expect.element(page.getByRole('region', { name: 'Avalie o ZorboTest' })).toHaveFocus()
})
