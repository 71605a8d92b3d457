import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { FaqList } from './FaqList.tsx'

test('questions open and close independently', async () => {
  await render(
    <FaqList
      items={[
        { q: 'Um?', a: 'Sim' },
        { q: 'Dois?', a: 'Não' },
      ]}
    />,
  )
  const [first, second] = [
    page.getByRole('button', { name: 'Um?' }),
    page.getByRole('button', { name: 'Dois?' }),
  ]
  await first.click()
  await second.click()
  await expect.element(page.getByText('Sim')).toBeVisible()
  await expect.element(page.getByText('Não')).toBeVisible()
  await first.click()
  await expect.element(page.getByText('Sim')).not.toBeVisible()
  await expect.element(second).toHaveAttribute('aria-expanded', 'true')
})
